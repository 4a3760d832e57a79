#pragma once

#include <memory>

#include "tools/builder/Notes.h"
#include "tools/builder/Samples.h"
#include "tools/builder/XmlFile.h"

namespace builder {

/// A piece of music that begins again where it ends.
///
///   <music name="GamePlayMusic" tempo="112" beats="4" swing=".1" order="A A B A">
///     <section name="A" chords="C Am | F G">                 chords share their bar evenly
///       <tune part="melody">e5:1 g5:.5 ...</tune>            as Notes.h tells
///     </section>
///     <part name="melody" program="12" pan="-20"/>
///     <part name="bass" program="32" from="e2" pattern="0:1.5 2:.5 0:1 -" in="A"/>
///     <drum key="70" steps="x.o.x.o."/>
///   </music>
///
/// `program` is the instrument's number in General MIDI, from 0. A pattern is played over and over on the
/// chords: 0 is the chord's lowest note at or above `from`, 1, 2, 3 … all its notes from there upwards. Steps
/// fill a bar: "X" loud, "x", "o" soft. `in` names the sections in which something plays. All that plays is
/// equally loud unless it has a `volume` in decibels. A long note just above one of its chord is a fault: it
/// rubs, and whoever writes it may not be able to hear it.
class Score {
 public:
  explicit Score(std::shared_ptr<const XmlFile> file);

  const std::string& name() const { return name_; }
  double loudness() const { return loudness_; }
  /// One pass, which joins on to itself.
  Samples play() const;

 private:
  struct Chord {
    double at;
    int bass;
    std::vector<int> steps;
  };
  struct Section {
    double start = 0, length = 0;
    std::string name;
    pugi::xml_node element;
    std::vector<Chord> chords;
  };
  struct Tone {
    double at, length;
    int key, strength;
  };
  struct Part {
    pugi::xml_node element;
    std::vector<Tone> tones;
    bool isDrum() const { return std::string_view(element.name()) == "drum"; }
  };

  std::vector<Chord> readChords(pugi::xml_node section, double& length) const;
  /// What a number in a pattern stands for.
  static int keyOf(const Chord& chord, int from, int rung);
  void readTunes(Part& part);
  void readPattern(Part& part);
  void readSteps(Part& part);
  void add(Part& part, const Section& section, const Note& note, double volume) const;
  void checkHarmony(const Section& section, const Note& note) const;
  /// One part alone, both sides in turn, from the first pass to a little beyond the second.
  std::vector<float> play(const Part& part) const;
  std::size_t passFrames() const;

  std::shared_ptr<const XmlFile> file_;
  std::string name_;
  double tempo_, beats_, swing_, loudness_, length_ = 0;
  std::vector<Section> sections_;  // in the order in which they are played
  std::vector<Part> parts_;
};

}  // namespace builder
