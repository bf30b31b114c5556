#include "model/TUserSettings.h"

#include <QVector>

int TUserSettings::ReadResListDefaultColWidth_Lin(int aColumn) {
    return QVector{25, 25, 36, 104, 36, 66, 163, 66, 64, 68, 68, 68, 72, 78}.value(aColumn, 64);
}

int TUserSettings::ReadResListDefaultColWidth_Rot(int aColumn) {
    return QVector{25, 40, 150, 80, 150, 80, 70, 90, 90, 90, 90}.value(aColumn, 64);
}
