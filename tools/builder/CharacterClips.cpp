/*
 * Turns the clips that an XML file describes into clips of one character's skeleton. Base phrases
 * are laid end to end first, and an optional lead back to the start closes them; their sum becomes
 * the clip's length. Overlays and events come after, as they are measured against that length and
 * taken from those phrases. Motions are placed in the skeleton when first asked for, so making a
 * clip changes the skeleton too. A maker moves its clip out at the end and is good for one clip.
 */
#include "tools/builder/CharacterClips.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Log.h"

namespace builder {

using engine::SkeletonData;
using Phrase = SkeletonData::Phrase;

namespace {

constexpr double rounding = 1e-4;
/// How long what lies over a motion takes to come and go.
constexpr float softly = .12f;
/// Speech over another motion moves these.
constexpr const char* speakingParts = "mouth eye brow";
/// While a motion waits, he breathes with these.
constexpr const char* breathingParts = "body head arm forearm tail";

/// One clip of one character in the making.
class ClipMaker {
 public:
  ClipMaker(const XmlFile& file, const MotionBook& motions, SkeletonData& skeleton)
      : file_(file), motions_(motions), skeleton_(skeleton) {}

  SkeletonData::Clip make(pugi::xml_node element, std::string name) {
    clip_.name = std::move(name);
    clip_.voice = element.attribute("voice").value();
    file_.expect(element, "name length voice join motion from speed mirrored only without",
                 "play over talk event");
    const double join = file_.number(element, "join", 0), wanted = file_.number(element, "length", 0);
    if (element.attribute("motion")) play(element, wanted - join);
    for (pugi::xml_node part : element.children("play")) {
      file_.expect(part, "motion length from speed mirrored blend only without");
      const bool last = !part.next_sibling("play");
      // The last part gets what is left: 2.5 s for a length of 5, a join of .5 and 2 s already
      // played. Without a clip length, or with nothing left, this is 0 or less and stands for the
      // motion's own length; in the second case the check below reports it.
      play(part, file_.number(part, "length", last ? wanted - join - end_ : 0));
    }
    if (clip_.phrases.empty()) throw file_.fault(element, "a clip without a motion");
    if (join > 0) leadBack(join);
    clip_.length = end_;
    if (wanted > 0 && std::abs(wanted - end_) > rounding)
      throw file_.fault(element, engine::log::join("its motions last ", end_, " s"));
    for (pugi::xml_node part : element.children()) addDetail(part);
    finishEvents(element);
    // Added only now, so that "each" events and blendIn() meet base phrases alone.
    clip_.phrases.insert(clip_.phrases.end(), over_.begin(), over_.end());
    return std::move(clip_);
  }

  Phrase speech(pugi::xml_node element) {
    Phrase phrase = phraseOf(element, "talk");
    phrase.kind = Phrase::Kind::Replaces;
    phrase.parts = partsOf(speakingParts);
    phrase.blend = softly;
    return phrase;
  }

 private:
  // What he does, one after the other

  /// `length` of 0 or less: as long as the motion is.
  void play(pugi::xml_node element, double length) {
    Phrase phrase = phraseOf(element, file_.text(element, "motion"));
    phrase.mirrored = file_.flag(element, "mirrored");
    // One element may become several phrases; only the first meets what came before and may need a
    // fade.
    const std::size_t first = clip_.phrases.size();
    follow(element, phrase, length);
    blendIn(element, first);
  }

  Phrase phraseOf(pugi::xml_node element, const std::string& motion) {
    Phrase phrase;
    phrase.motion = motions_.placeIn(skeleton_, motion, file_, element);
    phrase.from = static_cast<float>(file_.number(element, "from", 0));
    phrase.speed = static_cast<float>(file_.number(element, "speed", 1));
    phrase.parts = ~partsOf(element, element.attribute("without").value());
    if (element.attribute("only")) phrase.parts &= partsOf(element, element.attribute("only").value());
    if (phrase.speed < .05f || phrase.speed > 20) throw file_.fault(element, "a speed is 0.05 to 20");
    return phrase;
  }

  /// Fills the length: a loop goes round, others wait at their moment for it or lead on to the next motion.
  void follow(pugi::xml_node element, Phrase phrase, double length) {
    // Not to be used after placeIn(), which may add to skeleton_.motions and move this string; the
    // motion below belongs to the book and stays.
    const std::string& name = skeleton_.motions[phrase.motion].name;
    const Motion& motion = *motions_.find(name);
    // In clip time: a motion of 2 s from .5 at speed 1.5 lasts 1 s.
    const double whole = (motion.length - phrase.from) / phrase.speed;
    if (whole <= 0) throw file_.fault(element, engine::log::join(name, " lasts ", motion.length, " s"));
    if (length <= 0) length = whole;
    const double missing = length - whole;
    if (motion.loops || missing < rounding) return append(phrase, length);
    // Runs to the hold, stands, then plays the rest: 2 s with a hold at 1.2, asked to fill 5 s,
    // become 1.2 + 3 + .8. wait() works on a copy, so the last phrase still has its speed.
    if (motion.hold >= phrase.from) {
      append(phrase, (motion.hold - phrase.from) / phrase.speed);
      phrase.from = static_cast<float>(motion.hold);
      wait(element, phrase, missing);
      return append(phrase, (motion.length - motion.hold) / phrase.speed);
    }
    if (motion.next.empty())
      throw file_.fault(element, engine::log::join(name, " is over after ", whole, " s"));
    append(phrase, whole);
    // The next motion keeps the parts and the mirroring but starts afresh at normal speed. What is
    // missing is above 0 here, so it isn't taken for the motion's own length.
    phrase.motion = motions_.placeIn(skeleton_, motion.next, file_, element);
    phrase.from = 0;
    phrase.speed = 1;
    follow(element, phrase, missing);
  }

  void append(Phrase phrase, double length) {
    phrase.begin = static_cast<float>(end_);
    phrase.length = static_cast<float>(length);
    clip_.phrases.push_back(phrase);
    end_ += length;
  }

  void wait(pugi::xml_node element, Phrase phrase, double length) {
    Phrase breath;
    breath.kind = Phrase::Kind::Adds;
    breath.motion = motions_.placeIn(skeleton_, "idle", file_, element);
    breath.begin = static_cast<float>(end_);
    breath.length = static_cast<float>(length);
    // At most half the wait, so that coming and going don't overlap: .25 s for a wait of .5 s.
    breath.blend = std::min(.4f, breath.length / 2);
    breath.parts = partsOf(breathingParts);
    over_.push_back(breath);
    phrase.speed = 0;
    append(phrase, length);
  }

  /// Fades in from the pose before, unless the motion goes on from there anyway.
  void blendIn(pugi::xml_node element, std::size_t number) {
    if (number == 0) return;
    Phrase& phrase = clip_.phrases[number];
    const Phrase& before = clip_.phrases[number - 1];
    const Motion& motion = *motions_.find(skeleton_.motions[phrase.motion].name);
    // Compares one moment twice, without the new phrases and with them, so they must already be in
    // clip_.
    SkeletonData::Clip until = clip_;
    until.phrases.resize(number);
    const SkeletonData::Pose last = skeleton_.pose(&until, phrase.begin),
                             next = skeleton_.pose(&clip_, phrase.begin);
    const bool differs =
        element.attribute("blend") || phrase.mirrored != before.mirrored || !alike(last, next);
    if (differs) phrase.blend = static_cast<float>(file_.number(element, "blend", motion.blend));
  }

  bool alike(const SkeletonData::Pose& a, const SkeletonData::Pose& b) const {
    for (std::size_t i = 0; i < skeleton_.parts.size(); ++i)
      for (int property = 0; property < SkeletonData::Shape; ++property) {
        // Leans on the numbering of Property: those before Scale may differ by .5, those from
        // Scale up to Shape by .005. Shape and what is numbered after it don't count.
        const bool scale = property >= SkeletonData::Scale;
        if (std::abs(a.parts[i][property] - b.parts[i][property]) > (scale ? .005f : .5f)) return false;
      }
    return true;
  }

  void leadBack(double length) {
    // The first pose, standing still and fading in over the whole length, so the clip ends as it
    // began. With a length of 4 and a join of .5 it runs from 3.5 to 4.
    Phrase phrase = clip_.phrases.front();
    phrase.speed = 0;
    phrase.blend = static_cast<float>(length);
    append(phrase, length);
  }

  // What lies over it

  void addDetail(pugi::xml_node element) {
    const std::string_view kind = element.name();
    if (kind == "event") addEvents(element);
    if (kind == "over" || kind == "talk") layOver(element, kind == "talk");
  }

  void layOver(pugi::xml_node element, bool talk) {
    file_.expect(element, talk ? "at length voice from speed blend"
                               : "motion at length from speed blend only without add");
    Phrase phrase = talk ? speech(element) : phraseOf(element, file_.text(element, "motion"));
    phrase.voice = element.attribute("voice").value();
    phrase.kind = file_.flag(element, "add") ? Phrase::Kind::Adds : Phrase::Kind::Replaces;
    phrase.begin = static_cast<float>(file_.number(element, "at", 0));
    const SkeletonData::Motion& motion = skeleton_.motions[phrase.motion];
    const double rest = clip_.length - phrase.begin;
    // By default a loop fills the clip to its end, while another motion stops with itself or with
    // the clip: 2 s of motion laid at 3 in a clip of 4 s get 1 s.
    const double whole =
        motion.loops ? rest : std::min<double>(rest, (motion.length - phrase.from) / phrase.speed);
    phrase.length = static_cast<float>(file_.number(element, "length", whole));
    phrase.blend = static_cast<float>(file_.number(element, "blend", softly));
    if (phrase.length <= 0 || phrase.length > rest + rounding)
      throw file_.fault(element, "it doesn't fit into the clip");
    over_.push_back(phrase);
  }

  void addEvents(pugi::xml_node element) {
    file_.expect(element, "t each name");
    const std::string name = file_.text(element, "name");
    if (!element.attribute("each")) {
      clip_.events.push_back({file_.number(element, "t"), name});
      return;
    }
    const std::size_t before = clip_.events.size();
    for (const Phrase& phrase : clip_.phrases) addEach(phrase, element.attribute("each").value(), name);
    if (clip_.events.size() == before) throw file_.fault(element, "its motions bring no such event");
  }

  void addEach(const Phrase& phrase, const std::string& wanted, const std::string& name) {
    // A standing phrase passes no events, and its 0 must not reach the divisions.
    if (phrase.speed <= 0) return;
    const Motion& motion = *motions_.find(skeleton_.motions[phrase.motion].name);
    for (const engine::KeyedEvent& event : motion.events) {
      if (event.name != wanted) continue;
      double time = (event.time - phrase.from) / phrase.speed;
      const double round = motion.length / phrase.speed;
      // Moves the time into the first round: an event at .2 in a loop of 1 s, entered at .5, comes
      // at -.3 and so at .7, then at 1.7 and so on. In other motions a time below 0 has gone by
      // and brings nothing.
      if (motion.loops) time -= std::floor(time / round) * round;
      for (; time >= 0 && time < phrase.length; time += round) {
        clip_.events.push_back({phrase.begin + time, name});
        if (!motion.loops) break;
      }
    }
  }

  void finishEvents(pugi::xml_node element) {
    auto& events = clip_.events;
    // Stable, so events of one moment keep their order; once sorted, the first and last stand for
    // all in the check.
    std::stable_sort(events.begin(), events.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
    if (!events.empty() && (events.front().time < 0 || events.back().time > clip_.length))
      throw file_.fault(element, "an event outside the clip");
  }

  // Names

  std::uint64_t partsOf(pugi::xml_node element, std::string_view names) const {
    // Asks the book, not the skeleton: a character may lack a part that others have, but a name
    // that no motion moves is a mistake.
    for (const std::string_view name : engine::data::split(names, ' '))
      if (!motions_.moves(name)) throw file_.fault(element, "no motion moves \"" + std::string(name) + "\"");
    return partsOf(names);
  }
  std::uint64_t partsOf(std::string_view names) const {
    // Bit i is skeleton_.parts[i], so a mask is only good for this skeleton. Names it lacks add no
    // bit.
    std::uint64_t parts = 0;
    for (const std::string_view name : engine::data::split(names, ' '))
      for (std::size_t i = 0; i < skeleton_.parts.size(); ++i)
        if (belongs(skeleton_.parts[i].name, name)) parts |= std::uint64_t{1} << i;
    return parts;
  }

  const XmlFile& file_;
  const MotionBook& motions_;
  SkeletonData& skeleton_;
  SkeletonData::Clip clip_;
  std::vector<Phrase> over_;
  double end_ = 0;
};

/// How a clip is called by this character, by the words of `for`; nothing when it isn't his.
std::optional<std::string> nameFor(const std::string& character, std::string_view who, std::string name) {
  // With "cat dog=Dog_", the cat keeps "Zo_wave" and the dog gets "Dog_wave"; the first word that
  // fits decides.
  for (const std::string_view one : engine::data::split(who, ' ')) {
    const std::size_t equals = one.find('=');
    if (one.substr(0, equals) != character) continue;
    if (equals == std::string_view::npos) return name;
    // The step of one keeps a replacement that starts with "Zo_" itself from being found again at
    // the same place.
    for (std::size_t at = 0; (at = name.find("Zo_", at)) != std::string::npos; ++at)
      name.replace(at, 3, one.substr(equals + 1));
    return name;
  }
  return std::nullopt;
}

}  // namespace

void addClips(const XmlFile& file, const MotionBook& motions, const std::string& character,
              SkeletonData& skeleton, const std::set<std::string>& taken) {
  if (motions.find("talk")) skeleton.speech = ClipMaker(file, motions, skeleton).speech(file.root());
  for (pugi::xml_node group : file.root().children("clips"))
    for (pugi::xml_node element : group.children("clip")) {
      const auto name = nameFor(character, file.text(group, "for"), file.text(element, "name"));
      if (!name || taken.contains(*name)) continue;
      // The clips stay sorted by name, and the search needs those already there to be so.
      const auto place =
          std::lower_bound(skeleton.clips.begin(), skeleton.clips.end(), *name,
                           [](const auto& clip, const std::string& n) { return clip.name < n; });
      if (place != skeleton.clips.end() && place->name == *name)
        throw file.fault(element, "there is another clip of this name");
      // make() adds to the motions but not to the clips, so the place found above still holds.
      skeleton.clips.insert(place, ClipMaker(file, motions, skeleton).make(element, *name));
    }
}

bool hasClips(const XmlFile& file, const std::string& character) {
  const auto groups = file.root().children("clips");
  // The "for" of a group decides, even if it holds no clip; the empty name only serves to get an
  // answer.
  return std::any_of(groups.begin(), groups.end(), [&](pugi::xml_node group) {
    return nameFor(character, group.attribute("for").value(), "").has_value();
  });
}

}  // namespace builder
