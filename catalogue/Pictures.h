#pragma once

#include "catalogue/ProductFile.h"
#include "catalogue/SourceFile.h"

// The picture tables, as pictures.txt says.
void WritePictures(TProductFile& aFile, const TSourceTables& aSource);
QByteArray NewProductsPicture();  // some axes, shown while the program installs its data
