#pragma once

#include <QByteArray>

struct TSystemInput;
struct TSimulationResult;

// The document that the program imports for one system.
QByteArray WriteResultDocument(const TSystemInput& aInput, const TSimulationResult& aResult);

// The short document of a system that was not simulated.
QByteArray WriteRejectedDocument(int aId, int aCode);
