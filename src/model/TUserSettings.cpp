#include "model/TUserSettings.h"

#include <QVector>

int TUserSettings::ReadResListDefaultColWidth_Lin(int aColumn) {
    return QVector{25, 25, 34, 130, 34, 76, 165, 68, 62, 60, 60, 62, 70, 78}.value(aColumn, 64);
}

int TUserSettings::ReadResListDefaultColWidth_Rot(int aColumn) {
    return QVector{25, 40, 150, 80, 150, 80, 70, 90, 90, 90, 90}.value(aColumn, 64);
}
