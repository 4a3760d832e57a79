// asset-builder ASSETS MODULES TARGET: turns the sources of pictures, sounds, letters and templates into
// bundles.

#include <cstdio>

#include "tools/builder/Build.h"

int main(int count, char** arguments) {
  // The program's own name counts as the first argument. Wrong usage ends with 2, any failure
  // later with 1.
  if (count != 4) {
    std::fprintf(stderr, "usage: asset-builder ASSETS MODULES TARGET\n");
    return 2;
  }
  try {
    builder::Build build(arguments[1], arguments[2], arguments[3]);
    // These only add jobs; the work is done in run(), so all must come before it.
    builder::addPictures(build);
    builder::addSheets(build);
    builder::addEmojis(build);
    builder::addFonts(build);
    builder::addCharacters(build);
    builder::addSounds(build);
    builder::addTexts(build);
    builder::addFilms(build);
    // The checks follow a successful run, and the first that fails ends the chain.
    return build.run() && builder::checkPacks(build) && builder::checkStrings(build) &&
                   builder::checkTemplates(build)
               ? 0
               : 1;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
