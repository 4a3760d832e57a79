#pragma once

namespace engine {

/// The window comes before all others, also when it was minimised. A system that doesn't let it pass marks it
/// in its list of windows.
void comeForward();

}  // namespace engine
