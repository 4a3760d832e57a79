#pragma once

#include "tools/builder/Build.h"

namespace builder {

/// A bundle that isn't installed with the game, and how to tell that it hasn't changed.
struct Pack {
  std::string name;
  Path bundle;
  /// A fingerprint of all that the bundle holds.
  std::string contents;
};

/// Fills the folder from which the game fetches packs, here or at an HTTPS address:
///   packs.tsv     a line for each pack: name, size in bytes and SHA-256 of its archive, between tabs. Packs
///                 that older games can't read get a number as a fourth column, which counts from 1.
///   NAME.pack     a ZIP archive of the bundle's folder, with its index.tsv at the top
/// Packs that haven't changed since are left as they are; `stamps` remembers them.
void writePacks(const std::vector<Pack>& packs, const Path& folder, const Path& stamps);

}  // namespace builder
