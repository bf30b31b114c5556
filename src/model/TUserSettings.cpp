#include "model/TUserSettings.h"

#include <QVector>

int TUserSettings::ReadResListDefaultColWidth_Lin(int aColumn) {
    return QVector{25, 25, 30, 120, 40, 80, 64, 64, 80, 80, 80, 80, 80, 80}.value(aColumn, 64);
}

int TUserSettings::ReadResListDefaultColWidth_Rot(int aColumn) {
    return QVector{25, 30, 120, 80, 64, 64, 64, 64, 80, 80, 80}.value(aColumn, 64);
}
