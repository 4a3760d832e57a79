#include "tools/builder/Score.h"

#include <fluidsynth.h>

#include <map>
#include <sstream>

namespace builder {

namespace {

constexpr int rate = 44100;
/// The frames in which the end of a pass turns into the beginning.
constexpr std::size_t blend = rate / 20;
constexpr const char* instruments = "/usr/share/sounds/sf2/TimGM6mb.sf2";

const std::map<std::string, std::vector<int>, std::less<>> chordKinds = {
    {"", {0, 4, 7}},         {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}},    {"m6", {0, 3, 7, 9}}, {"sus4", {0, 5, 7}},
    {"sus2", {0, 2, 7}},     {"add9", {0, 2, 4, 7}}, {"9", {0, 2, 4, 10}}, {"dim", {0, 3, 6}},
};

bool playsIn(pugi::xml_node part, const std::string& section) {
  const std::string in = part.attribute("in").value();
  return in.empty() || (" " + in + " ").find(" " + section + " ") != std::string::npos;
}

std::string keyName(int key) {
  constexpr const char* names[] = {"c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"};
  return names[key % 12] + std::to_string(key / 12 - 1);
}

}  // namespace

Score::Score(std::shared_ptr<const XmlFile> file) : file_(std::move(file)) {
  const pugi::xml_node root = file_->root();
  name_ = root.attribute("name").value();
  tempo_ = file_->number(root, "tempo", 100);
  beats_ = file_->number(root, "beats", 4);
  swing_ = file_->number(root, "swing", 0);
  loudness_ = file_->number(root, "loudness", -25);
  std::istringstream order(root.attribute("order").value());
  for (std::string name; order >> name;) {
    Section section{length_, 0, name, root.find_child_by_attribute("section", "name", name.c_str()), {}};
    if (!section.element) throw file_->fault(root, "no section \"" + name + "\"");
    section.chords = readChords(section.element, section.length);
    length_ += section.length;
    sections_.push_back(std::move(section));
  }
  for (const pugi::xml_node element : root.children()) {
    Part part{element, {}};
    if (std::string_view(element.name()) == "part") {
      file_->expect(element, "name program volume pan from pattern in");
      readTunes(part);
      if (element.attribute("pattern")) readPattern(part);
    } else if (part.isDrum()) {
      file_->expect(element, "key steps bars volume pan in");
      readSteps(part);
    } else {
      continue;
    }
    parts_.push_back(std::move(part));
  }
}

std::vector<Score::Chord> Score::readChords(pugi::xml_node section, double& length) const {
  std::vector<Chord> chords;
  std::istringstream bars(section.attribute("chords").value());
  for (std::string bar; std::getline(bars, bar, '|'); length += beats_) {
    std::istringstream names(bar);
    const std::vector<std::string> all{std::istream_iterator<std::string>(names), {}};
    if (all.empty()) throw file_->fault(section, "a bar without a chord");
    for (std::size_t i = 0; i < all.size(); ++i) {
      const std::string& name = all[i];
      const std::size_t rootEnd = name.size() > 1 && (name[1] == '#' || name[1] == 'b') ? 2 : 1;
      const std::size_t slash = std::min(name.find('/'), name.size());
      const auto pitchClass = [&](std::string text) {
        text[0] = static_cast<char>(std::tolower(text[0]));
        return static_cast<int>(readPitch(text + "4")) % 12;
      };
      const auto kind = chordKinds.find(name.substr(rootEnd, slash - rootEnd));
      if (kind == chordKinds.end()) throw file_->fault(section, "no chord \"" + name + "\"");
      const int root = pitchClass(name.substr(0, rootEnd));
      Chord chord{length + beats_ * static_cast<double>(i) / static_cast<double>(all.size()), root, {}};
      for (int step : kind->second) chord.steps.push_back((root + step) % 12);
      if (slash < name.size()) chord.bass = pitchClass(name.substr(slash + 1));
      chords.push_back(std::move(chord));
    }
  }
  return chords;
}

void Score::readTunes(Part& part) {
  const std::string name = part.element.attribute("name").value();
  for (const Section& section : sections_) {
    const pugi::xml_node element = section.element.find_child_by_attribute("tune", "part", name.c_str());
    if (!element) continue;
    try {
      const Tune tune = readTune(element.text().get(), beats_);
      if (std::abs(tune.length - section.length) > 1e-6)
        throw engine::DataError("the tune has " + std::to_string(tune.length) + " beats, its section " +
                                std::to_string(section.length));
      for (const Note& note : tune.notes) {
        checkHarmony(section, note);
        add(part, section, note, 0);
      }
    } catch (const engine::DataError& failure) {
      throw file_->fault(element, failure.what());
    }
  }
}

void Score::checkHarmony(const Section& section, const Note& note) const {
  for (std::size_t i = 0; i < section.chords.size(); ++i) {
    const Chord& chord = section.chords[i];
    const double end = i + 1 < section.chords.size() ? section.chords[i + 1].at : section.length;
    const double together = std::min(note.at + note.length, end) - std::max(note.at, chord.at);
    const auto holds = [&](int key) {
      return std::count(chord.steps.begin(), chord.steps.end(), key % 12) > 0;
    };
    const int key = static_cast<int>(note.pitch);
    if (together > .7 && !holds(key) && holds(key - 1))
      throw engine::DataError(keyName(key) + " rubs against the chord in bar " +
                              std::to_string(static_cast<int>(std::max(note.at, chord.at) / beats_) + 1));
  }
}

int Score::keyOf(const Chord& chord, int from, int rung) {
  const auto fits = [&](int key) {
    if (rung == 0) return key % 12 == chord.bass;
    return std::count(chord.steps.begin(), chord.steps.end(), key % 12) > 0;
  };
  for (int left = std::max(rung, 1);; ++from)
    if (fits(from) && --left == 0) return from;
}

void Score::readPattern(Part& part) {
  const pugi::xml_node element = part.element;
  try {
    const int from = static_cast<int>(readPitch(file_->text(element, "from")));
    const Tune pattern = readTune(element.attribute("pattern").value(), 0, engine::data::number);
    if (pattern.length <= 0) throw engine::DataError("an empty pattern");
    for (const Section& section : sections_) {
      if (!playsIn(element, section.name)) continue;
      for (double at = 0; at < section.length - 1e-6; at += pattern.length)
        for (Note note : pattern.notes) {
          note.at += at;
          if (note.at > section.length - 1e-6) continue;
          const auto next = std::find_if(section.chords.begin(), section.chords.end(),
                                         [&](const Chord& chord) { return chord.at > note.at + 1e-6; });
          note.pitch = keyOf(*std::prev(next), from, static_cast<int>(note.pitch));
          add(part, section, note, 0);
        }
    }
  } catch (const engine::DataError& failure) {
    throw file_->fault(element, failure.what());
  }
}

void Score::readSteps(Part& part) {
  const std::string steps = file_->text(part.element, "steps");
  const double key = file_->number(part.element, "key");
  const double step = beats_ * file_->number(part.element, "bars", 1) / static_cast<double>(steps.size());
  for (const Section& section : sections_) {
    if (!playsIn(part.element, section.name)) continue;
    for (std::size_t i = 0; static_cast<double>(i) * step < section.length - 1e-6; ++i) {
      const char strength = steps[i % steps.size()];
      if (strength == '.') continue;
      const double volume = strength == 'X' ? 4 : strength == 'x' ? 0 : -6;
      add(part, section, {static_cast<double>(i) * step, step, key, key}, volume);
    }
  }
}

void Score::add(Part& part, const Section& section, const Note& note, double volume) const {
  // The first beat of a bar weighs most, then the others; what falls between them is lightest.
  const double inBar = std::fmod(note.at, beats_), inBeat = note.at - std::floor(note.at + 1e-6);
  const int weight = inBar < 1e-6 ? 8 : inBeat < 1e-6 ? 2 : -6;
  // No two strokes of a hand are quite alike.
  const int uneven = static_cast<int>(part.tones.size() * 7919 % 9) - 4;
  const int strength = static_cast<int>((88 + weight + uneven) * std::pow(10, volume / 40));
  // Swung, the second half of a beat comes late.
  const auto swung = [&](double beat) {
    const double whole = std::floor(beat + 1e-6), rest = beat - whole;
    return whole + (rest < .5 ? rest * (1 + 2 * swing_) : 1 - (1 - rest) * (1 - 2 * swing_));
  };
  const double start = swung(section.start + note.at);
  part.tones.push_back({start, swung(section.start + note.at + note.length) - start,
                        static_cast<int>(note.pitch), std::clamp(strength, 1, 127)});
}

std::size_t Score::passFrames() const {
  return static_cast<std::size_t>(std::lround(length_ * 60 / tempo_ * rate));
}

namespace {

/// A synthesiser with its instruments. Several may play at once, but the library's store of instruments takes
/// only one thread at a time: without the lock it damages memory now and then.
class Synth {
 public:
  Synth() {
    const std::lock_guard lock(mutex_);
    settings_ = new_fluid_settings();
    fluid_settings_setnum(settings_, "synth.sample-rate", rate);
    fluid_settings_setint(settings_, "synth.chorus.active", 0);
    fluid_settings_setnum(settings_, "synth.reverb.room-size", .5);
    fluid_settings_setnum(settings_, "synth.reverb.damp", .5);
    synth_ = new_fluid_synth(settings_);
    if (fluid_synth_sfload(synth_, instruments, 1) != FLUID_FAILED) return;
    end();
    throw std::runtime_error(std::string("can't read ") + instruments);
  }
  ~Synth() {
    const std::lock_guard lock(mutex_);
    end();
  }
  Synth(const Synth&) = delete;
  fluid_synth_t* get() const { return synth_; }

 private:
  void end() {
    delete_fluid_synth(synth_);
    delete_fluid_settings(settings_);
  }
  static inline std::mutex mutex_;
  fluid_settings_t* settings_ = nullptr;
  fluid_synth_t* synth_ = nullptr;
};

}  // namespace

std::vector<float> Score::play(const Part& part) const {
  const Synth synth;
  const int channel = part.isDrum() ? 9 : 0;
  if (!part.isDrum())
    fluid_synth_program_change(synth.get(), channel, part.element.attribute("program").as_int());
  fluid_synth_cc(synth.get(), channel, 10, 64 + part.element.attribute("pan").as_int());
  fluid_synth_cc(synth.get(), channel, 91, 50);

  struct Stroke {
    std::size_t at;
    int key, strength;  // 0 ends it
  };
  std::vector<Stroke> strokes;
  const double beat = 60 / tempo_ * rate;
  for (std::size_t pass = 0; pass < 3; ++pass)
    for (const Tone& tone : part.tones) {
      const std::size_t at = pass * passFrames() + static_cast<std::size_t>(tone.at * beat);
      const auto length = static_cast<std::size_t>(std::max(tone.length * .95, .05) * beat);
      strokes.push_back({at, tone.key, tone.strength});
      strokes.push_back({at + length, tone.key, 0});
    }
  std::stable_sort(strokes.begin(), strokes.end(), [](const Stroke& a, const Stroke& b) {
    return a.at < b.at || (a.at == b.at && a.strength < b.strength);
  });

  const std::size_t end = 2 * passFrames() + blend;
  std::vector<float> sound(2 * end);
  std::size_t done = 0;
  const auto playTo = [&](std::size_t frame) {
    fluid_synth_write_float(synth.get(), static_cast<int>(frame - done), sound.data(),
                            static_cast<int>(2 * done), 2, sound.data(), static_cast<int>(2 * done + 1), 2);
    done = frame;
  };
  for (const Stroke& stroke : strokes) {
    if (stroke.at >= end) break;
    if (stroke.at > done) playTo(stroke.at);
    if (stroke.strength > 0)
      fluid_synth_noteon(synth.get(), channel, stroke.key, stroke.strength);
    else
      fluid_synth_noteoff(synth.get(), channel, stroke.key);
  }
  playTo(end);
  return sound;
}

// Of two passes the second is taken: it begins with what the first still rings.
Samples Score::play() const {
  const std::size_t pass = 2 * passFrames();
  Samples all{rate, 2, std::vector<float>(pass)};
  for (const Part& part : parts_) {
    const std::vector<float> played = play(part);
    Samples one{rate,
                2,
                {played.begin() + static_cast<std::ptrdiff_t>(pass),
                 played.begin() + static_cast<std::ptrdiff_t>(2 * pass)}};
    // What would come after the end turns into the beginning.
    for (std::size_t i = 0; i < 2 * blend; ++i) {
      const float share = static_cast<float>(i / 2) / static_cast<float>(blend);
      one.data[i] = one.data[i] * share + played[2 * pass + i] * (1 - share);
    }
    const double wanted = -24 + file_->number(part.element, "volume", 0);
    const auto volume = static_cast<float>(factor(wanted - builder::loudness(one)));
    for (std::size_t i = 0; i < pass; ++i) all.data[i] += volume * one.data[i];
  }
  return all;
}

}  // namespace builder
