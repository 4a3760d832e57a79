#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "engine/text/Font.h"
#include "engine/text/TextLines.h"
#include "engine/ui/Alignment.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Words on a canvas, in any script the game speaks. They are shaped when they change and kept; the string
/// itself stays exactly as it was set, since the game compares what its labels say.
class Text : public Graphic {
 public:
  const std::string& string() const { return string_; }
  void setString(std::string string);
  /// None is the game's usual font.
  const Asset<Font>& font() const { return font_; }
  void setFont(Asset<Font> font) { set(font_, std::move(font)); }
  /// Height of the letters' square, in layout units; digits are some two thirds as high.
  float size() const { return size_; }
  void setSize(float size) { set(size_, std::max(1.f, size)); }
  bool bold() const { return bold_; }
  void setBold(bool on) { set(bold_, on); }
  /// <b>, <i>, <size=30> and <color=#FF0000> change letters; off, they are shown as they are.
  bool readsTags() const { return readsTags_; }
  void setReadsTags(bool on) { set(readsTags_, on); }

  Alignment alignment() const { return alignment_; }
  void setAlignment(Alignment alignment) { place(alignment_, alignment); }
  /// Aligned by what is seen of the letters, not by the room that lines take.
  bool alignsByShape() const { return alignsByShape_; }
  void setAlignsByShape(bool on) { place(alignsByShape_, on); }
  /// 1 is the font's own.
  float lineSpacing() const { return lineSpacing_; }
  void setLineSpacing(float factor) { place(lineSpacing_, factor); }
  /// Off, lines only end at line feeds.
  bool wraps() const { return wraps_; }
  void setWraps(bool on) { place(wraps_, on); }
  /// Off, lines that don't fit in the rectangle's height are left out, but for the first.
  bool overflows() const { return overflows_; }
  void setOverflows(bool on) { place(overflows_, on); }
  /// The letters are as large as fits in the rectangle, within these sizes.
  bool bestFit() const { return bestFit_; }
  void setBestFit(bool on) { place(bestFit_, on); }
  float smallest() const { return smallest_; }
  void setSmallest(float size) { place(smallest_, size); }
  float largest() const { return largest_; }
  void setLargest(float size) { place(largest_, size); }

  /// Shapes and lays out everything anew, on an inactive text too.
  void refresh();
  /// Where each line begins, as laid out now, counted in characters of the string.
  std::vector<int> lineStarts() const;
  /// The size that the letters have in the present rectangle.
  float shownSize() const { return arranged().size; }
  /// Where a caret stands that comes before this character of the string: its middle, in the rectangle's own
  /// coordinates.
  Vec2 caret(int character) const;

  Colour shownColour() const override;
  void draw(Mesh& mesh, float pixelsPerUnit) override;
  void drawShape(Mesh& mesh, float pixelsPerUnit, float widened) override;
  Vec2 preferredSize() const override;

 protected:
  void onActive() override { refresh(); }
  Crisp crisp() const override { return Crisp::Pivot; }

 private:
  /// The lines as they stand in a rectangle, and where each begins in it.
  struct Arrangement {
    Rect room;
    float size = 0;
    TextLines lines;
    std::vector<Vec2> starts;
  };

  /// For what changes the glyphs, and for what only moves them.
  template <class T>
  void set(T& field, T value) {
    if (std::exchange(field, value) != value) refresh();
  }
  template <class T>
  void place(T& field, T value) {
    if (std::exchange(field, value) != value) arrangeAnew();
  }
  void arrangeAnew();

  const ShapedText* shaped() const;
  const Arrangement& arranged() const;
  TextLines linesAt(const ShapedText& text, float size, Vec2 room) const;
  TextLines balanced(const ShapedText& text, float size, Vec2 room) const;
  float fittingSize(const ShapedText& text, Vec2 room) const;
  std::vector<Vec2> startsOf(const ShapedText& text, const Arrangement& arranged) const;
  void drawLetters(Mesh& mesh, float pixelsPerUnit, float widened, bool coloured);

  std::string string_;
  Asset<Font> font_;
  float size_ = 30, lineSpacing_ = 1, smallest_ = 10, largest_ = 40;
  Alignment alignment_ = Alignment::MiddleCentre;
  bool bold_ = false, readsTags_ = true, alignsByShape_ = false, wraps_ = true, overflows_ = true;
  bool bestFit_ = false;
  // Made when they are first asked for.
  mutable std::optional<ShapedText> shaped_;
  mutable std::optional<Arrangement> arranged_;
};

}  // namespace engine
