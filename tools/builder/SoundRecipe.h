#pragma once

#include <map>
#include <memory>

#include "tools/builder/Speech.h"
#include "tools/builder/XmlFile.h"

namespace builder {

/// What the sounds have in common: who speaks how, and the instruments that their tunes are played on.
struct Orchestra {
  std::map<std::string, Speaker, std::less<>> speakers;
  std::map<std::string, std::string, std::less<>> instruments;  // elements as they are written
};
void readOrchestra(const XmlFile& file, Orchestra& orchestra);

/// One sound as its source describes it: layers that sound together.
///
///   <sound name="Good Job">Good job!</sound>
///   <sound name="whistle" loudness="-22" room=".2">
///     <say speaker="pemmi" at=".1" volume="-6" tune="4 2 0">la la la</say>
///     <play instrument="flute" beat=".2">c6 e6>g6:2</play>
///     <noise pitch="900 2500" width=".5" length=".3" attack=".05"/>
///   </sound>
///
/// All layers are equally loud unless they have a `volume` in decibels. Each can start `at` several times or
/// be `scattered`: so many times within so many seconds, each a little different, as a crowd is. A `tune`
/// gives each word its pitch.
class SoundRecipe {
 public:
  SoundRecipe(std::shared_ptr<const XmlFile> file, pugi::xml_node element,
              std::shared_ptr<const Orchestra> orchestra);

  std::string name() const { return element_.attribute("name").value(); }
  double loudness() const;
  /// All that the result depends on.
  std::string print() const;
  /// What has to be spoken for it, in order.
  const std::vector<Speech>& speeches() const { return speeches_; }
  /// `spoken` holds the sounds of those speeches.
  Samples make(const std::vector<Samples>& spoken) const;

 private:
  void collectSpeeches(pugi::xml_node element);
  std::string inherited(pugi::xml_node element, const char* attribute) const;
  Samples say(pugi::xml_node layer, std::vector<Samples>::const_iterator& spoken) const;
  Samples play(pugi::xml_node layer) const;
  Samples noise(pugi::xml_node layer) const;
  void place(pugi::xml_node layer, const Samples& part, Samples& sound) const;

  std::shared_ptr<const XmlFile> file_;
  pugi::xml_node element_;
  std::shared_ptr<const Orchestra> orchestra_;
  std::vector<Speech> speeches_;
};

}  // namespace builder
