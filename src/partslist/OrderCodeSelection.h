#pragma once

// The order codes of the input project, and the options that the user has chosen for its components.

void InitOrderCodeOptionNames();  // complete codes that a project brings along become the chosen options
void ClearOrderCodeSelections();
