#include "core/ResolutionDetector.h"

// Every screen counts as a normal one so far.
void ResolutionDetector::onCreate() {}
void ResolutionDetector::onActive() {}
void ResolutionDetector::onFirstFrame() {}
void ResolutionDetector::onPause(bool) {}
void ResolutionDetector::onFocus(bool) {}
