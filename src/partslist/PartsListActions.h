#pragma once

void AddPartsListActions();  // the messages for the parts list that need no page
