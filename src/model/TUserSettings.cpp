#include "model/TUserSettings.h"

#include <QVector>

int TUserSettings::ReadResListDefaultColWidth_Lin(int aColumn) {
    return QVector{22, 24, 30, 136, 41, 103, 174, 70, 75, 45, 53, 50, 61, 68}.value(aColumn, 64);
}

int TUserSettings::ReadResListDefaultColWidth_Rot(int aColumn) {
    return QVector{25, 40, 150, 80, 150, 80, 70, 90, 90, 90, 90}.value(aColumn, 64);
}
