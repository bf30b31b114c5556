#pragma once

// Namespace of the calculation-tool documents: project files, simulation inputs and results. Stored files hold it.
inline constexpr char CalcToolNamespace[] = "http://velmora/VantoCalcTool";
