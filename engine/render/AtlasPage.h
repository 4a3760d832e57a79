#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/Texture.h"

namespace engine {

class Bundle;

/// A large texture on which the builder has packed many pictures. It exists in several densities (pixels for
/// a layout unit): the one that fits the window is loaded when the page is first drawn, and exchanged in the
/// background when the window has become much larger or smaller.
class AtlasPage : public Texture, public std::enable_shared_from_this<AtlasPage> {
 public:
  /// The page that all pictures on it share. Its size is in layout units.
  static std::shared_ptr<AtlasPage> of(const Bundle& bundle, const std::string& file, int width, int height,
                                       std::vector<int> densities);
  AtlasPage(const Bundle& bundle, std::string file, int width, int height, std::vector<int> densities);

  SDL_Texture* native() const override;
  void prepare() const override;
  bool load() const override;
  /// Gives its memory back until it is drawn or loaded again, unless somebody has asked for it since the last
  /// call.
  void rest() const;

 private:
  struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint32_t> rows;
  };
  /// What a worker needs to read the page, which may be gone by then.
  struct Source {
    const Bundle& bundle;  // bundles stay for the whole run
    std::string file;
    int width, height;
    /// Throws DataError on a broken file.
    Pixels read(int density) const;
  };
  void exchange(int density) const;
  void take(Pixels pixels) const;
  /// Hands on the next rows to the graphics side, about so many pixels.
  void hand(std::size_t pixels) const;

  Source source_;
  std::vector<int> densities_;
  mutable int density_ = 0;  // loaded, or on its way
  mutable bool wanted_ = false;
  mutable std::future<Pixels> coming_;
  mutable Pixels read_;  // and not all handed on yet
  mutable int handed_ = 0;
  mutable std::unique_ptr<Texture> half_, loaded_;
};

}  // namespace engine
