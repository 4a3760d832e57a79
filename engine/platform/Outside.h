#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Action.h"
#include "engine/object/Event.h"

namespace engine {

/// What the share sheet is given; everything but the text may be empty.
struct Sharing {
  std::string file, subject, title, text, app;
};

/// The world outside the game: links, other apps, sharing, printing, the store's review. Everything is handed
/// over as arguments of their own, never through a shell, and only HTTPS links are opened. Tests and tools
/// without a window use a quiet one that only logs.
class Outside {
 public:
  explicit Outside(bool quiet) : quiet_(quiet) {}
  virtual ~Outside() = default;

  /// Store links ("market://details?id=…") become links to the store's address in the settings. False when
  /// the link isn't one that may be opened.
  virtual bool openLink(const std::string& link);
  virtual bool isInstalled(std::string_view app);
  virtual bool launch(const std::string& app);
  /// Opens the link in that app; when the app is there but fails, the plain link opens.
  virtual bool openLinkIn(const std::string& app, const std::string& link);
  virtual bool canShareTo(std::string_view app) { return isInstalled(app); }
  /// The share sheet opens at the end of the frame; there is no result.
  void share(Sharing what);
  virtual void print(const std::string& file, const std::string& job, bool landscape);
  /// Asks the store for its review form, then shows it; a failure counts as done.
  virtual void askForReview(Action<bool> then);
  virtual void showReview(Action<bool> then);

  /// The link that started the app, or nothing; later ones come as an event.
  std::string startLink;
  Event<std::string> onLink;

  /// Step 12 of a frame.
  void openSheets();

 protected:
  virtual void openShareSheet(const Sharing& what);
  /// Starts a program with these arguments; false when there is none of that name.
  bool run(const std::vector<std::string>& command);

 private:
  bool quiet_;
  std::vector<Sharing> sheets_;
};

Outside& outside();

}  // namespace engine
