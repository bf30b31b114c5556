#pragma once

// Tells screen readers role, name and value of the controls that the toolkit doesn't know. Once, before the first widget.
void InstallSpeaker();
