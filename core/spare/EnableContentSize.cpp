/*
 * Each activation switches the fitter off, then on again after the delay.
 */
#include "core/spare/EnableContentSize.h"

void EnableContentSize::onActive() {
  if (thiscontent) start(enableContent());
}

Sequence EnableContentSize::enableContent() {
  thiscontent->setEnabled(false);
  co_await engine::seconds(delay);
  thiscontent->setEnabled(true);
}
