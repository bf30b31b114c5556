#include "model/TUserSettings.h"

#include <QVector>

int TUserSettings::ReadResListDefaultColWidth_Lin(int aColumn) {
    return QVector{25, 25, 34, 131, 40, 103, 173, 69, 75, 46, 53, 50, 60, 65}.value(aColumn, 64);
}

int TUserSettings::ReadResListDefaultColWidth_Rot(int aColumn) {
    return QVector{25, 40, 150, 80, 150, 80, 70, 90, 90, 90, 90}.value(aColumn, 64);
}
