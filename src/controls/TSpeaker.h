#pragma once

class QWidget;

// Tells screen readers role, name and value of the controls that the toolkit doesn't know. Once, before the first widget.
void InstallSpeaker();
void TellName(QWidget& aWidget);  // it has another one than before: readers remember names
