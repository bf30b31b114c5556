#pragma once

#include <QImage>
#include <QPixmap>
#include "core/GlobalTypes.h"

class TVantoImage;

// The picture tables of the product database.
enum TPictureTable : int { PicGlobal = 1, PicAxis = 2, PicMotor = 3, PicController = 5 };

QImage GetGraphicFromDb(int aTableKind, int aImageId);                    // null when there is none
void LoadImageFromDb(int aTableKind, TVantoImage& aImage, int aImageId);  // leaves it empty without a picture
QImage LoadImageRotated(int aTableKind, int aImageId, double aAngle);     // 0 or less: as it is
QImage LoadImageAsMounted(int aImageId);                                  // turned to the mounting position
QImage RotateBitmap(const QImage& aPicture, double aAngle);  // degrees to the left; as large as needed, corners white

// Speed over time with the signs of the step table; the product data have no picture of it.
QPixmap SpeedTrapezePicture(bool aIsRotary);

// Picture ids of product families; -1: the family has none.
int GetImageIdMotorFamily(TProductFamilyType aFamily);
int GetImageIdControllerFamily(TProductFamilyType aFamily);
int GetImageIdAxisTechnology(int aBits);               // of the selected construction
int GetImageIdAxisFamily(TProductFamilyType aFamily);  // as the selected construction and guide show it
