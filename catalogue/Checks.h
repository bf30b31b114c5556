#pragma once

#include "catalogue/Dictionary.h"
#include "catalogue/ProductFile.h"

// Raises TAKyrelException with table, row and rule when the complete file breaks one of the rules that the program relies on.
void CheckProductFile(TProductFile& aFile, const TDictionary& aDictionary);
