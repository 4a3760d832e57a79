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
/// over as arguments of their own, never through a shell, and only HTTPS links are opened.
///
/// Other programs do the work. Whoever wants to know gets the answer in a later frame, when the program has
/// ended: whether there was one, and it did what it was asked.
class Outside {
 public:
  explicit Outside(bool isQuiet) : quiet(isQuiet) {}
  virtual ~Outside() = default;

  /// Only logs, and counts everything as done: so it begins in tests and tools without a window.
  bool quiet;

  /// Store links ("market://details?id=…") become links to the store's address in the settings. False when
  /// the link isn't one that may be opened.
  virtual bool openLink(const std::string& link, Action<bool> then = nullptr);
  virtual bool isInstalled(std::string_view app);
  virtual bool launch(const std::string& app);
  /// The share sheet opens at the end of the frame.
  void share(Sharing what, Action<bool> then = nullptr);
  /// A picture, as large as the paper allows.
  virtual void print(const std::string& file, const std::string& job, bool landscape,
                     Action<bool> then = nullptr);
  /// In the program that the system has for such files.
  virtual void openFile(const std::string& file, Action<bool> then = nullptr);
  /// Asks the store whether it has a form for reviews, and shows it. On a desktop there is none.
  virtual void askForReview(Action<bool> then);
  virtual void showReview(Action<bool> then);

  /// The link that started the app, or nothing; later ones come as an event.
  std::string startLink;
  Event<std::string> onLink;

  /// At the end of a frame: opens share sheets, and tells how programs have ended.
  void step();

 protected:
  virtual void openShareSheet(const Sharing& what, Action<bool> then);
  /// Starts a program with these arguments; false when there is none of that name.
  bool run(const std::vector<std::string>& command, Action<bool> then = nullptr);

 private:
  struct Running {
    int id;
    std::string name;
    Action<bool> then;
  };
  std::vector<std::pair<Sharing, Action<bool>>> sheets_;
  std::vector<Running> running_;
};

Outside& outside();

}  // namespace engine
