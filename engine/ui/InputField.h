#pragma once

#include "engine/object/Bindings.h"
#include "engine/object/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

class Text;

/// A line to write in: a child's name, or what a parent wants to tell. A press or an enter key opens it; an
/// enter key, Escape or a press elsewhere ends the writing. While it is open, no other query sees the keys.
/// One that is `ready` opens by itself as soon as somebody types: the only one of its screen.
class InputField : public Selectable,
                   public PointerClickHandler,
                   public SubmitHandler,
                   public DeselectHandler {
 public:
  const std::string& text() const { return text_; }
  /// The same text again raises nothing.
  void setText(std::string text);
  /// As a template has it, before anybody listens.
  void beginText(std::string text) { text_ = std::move(text); }
  bool open() const { return open_; }
  void finish();

  /// Shows the text; where it is wanted, with something instead while there is none. One that doesn't wrap
  /// fills its parent, and moves so that the caret is always seen there.
  Ref<Text> label;
  Ref<Object> placeholder;
  /// A child of the label, which stands where the next character comes.
  Ref<Object> caret;
  bool ready = false;
  /// In characters; 0 is without end.
  int longest = 0;
  /// Asked about every character that is typed: gives it back, or another one, or 0 to drop it.
  std::function<char32_t(char32_t)> filter;

  // Each hands over the text. A change by the user raises the first two, an enter key the last two.
  Bindings onChange, onUserChange, onEnd, onEnter;
  Event<std::string> changed, changedByUser, ended;

  void onPointerClick(PointerEvent& event) override;
  void onSubmit() override { begin(); }
  void onDeselect() override { finish(); }
  /// What was typed in this frame, or composed so far.
  void takeKeys();

 protected:
  void onActive() override;
  void onInactive() override;
  void onFrame() override;

 private:
  void begin();
  /// By the user.
  void change(std::string text);
  /// Writes at the caret what the field takes of it.
  void write(std::string_view text);
  void show();
  void scroll();
  int caretShown() const;
  void pressBegins(Ref<Object> at);

  std::string text_;
  std::string composed_;     // shown at the caret, and not yet part of the text
  std::size_t caretAt_ = 0;  // characters before it
  double blinkFrom_ = 0;
  bool open_ = false;
};

}  // namespace engine
