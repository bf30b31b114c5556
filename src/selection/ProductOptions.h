#pragma once

#include <QStringList>

#include "core/GlobalTypes.h"

class TOptionList;

// Names of options and families, also those of older project files, and options in order codes. Case never matters.

QStringList CreateGantryAxisSeriesList();  // series whose preferred variants are for horizontal mounting only

// Adds to aBits what an option's name of older project files stands for; aList gives the bits of the current ones.
void AddBitValue_ByOldName(int& aBits, const QString& aName, const TOptionList* aList, TInputCategory aCategory);
QString GetFamilyName_ByOldName(const QString& aName, TInputCategory aCategory);  // "" when the name is no old one
bool IsScrewTechnologySelected(int aTechnologyBits, const QString& aName, TInputCategory aCategory);

bool ContainsOptionCode(const QString& aOption, const QString& aOrderCode);  // anywhere in it
bool IsOptionP0(const QString& aOrderCode);
bool IsOptionF1OrPU1(const QString& aOrderCode);
bool IsOptionP3(const QString& aOrderCode);
bool IsOptionS1(const QString& aOrderCode);
bool IsOptionPU2(const QString& aOrderCode);
QString WithoutDomain(QString aOrderCode);  // of an axis: as of the standard design
