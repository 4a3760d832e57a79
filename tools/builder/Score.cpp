#include "tools/builder/Score.h"

#include <fluidsynth.h>

#include <memory>
#include <sstream>

namespace builder {

namespace {

constexpr int drums = 9;
constexpr int rate = 44100;
constexpr const char* instruments = "/usr/share/sounds/sf2/TimGM6mb.sf2";

const std::map<std::string, std::vector<int>, std::less<>> chordKinds = {
    {"", {0, 4, 7}},         {"m", {0, 3, 7}},       {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
    {"maj7", {0, 4, 7, 11}}, {"6", {0, 4, 7, 9}},    {"m6", {0, 3, 7, 9}}, {"sus4", {0, 5, 7}},
    {"sus2", {0, 2, 7}},     {"add9", {0, 2, 4, 7}}, {"9", {0, 2, 4, 10}}, {"dim", {0, 3, 6}},
};

double rung(std::string_view text) { return engine::data::number(text); }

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
  int channel = 0;
  for (const pugi::xml_node part : root.children("part")) {
    readPart(part, channel);
    channel += channel == drums - 1 ? 2 : 1;
  }
  for (const pugi::xml_node drum : root.children("drum")) readDrum(drum);
  checkClashes();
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

void Score::readPart(pugi::xml_node part, int channel) {
  const double volume = file_->number(part, "volume", 0);
  channels_[channel] = {part.attribute("program").as_int(), static_cast<int>(100 * std::pow(10, volume / 40)),
                        64 + part.attribute("pan").as_int()};
  const std::string name = part.attribute("name").value();
  pugi::xml_node place = part;
  try {
    const Tune pattern = readTune(part.attribute("pattern").value(), 0, rung);
    for (const Section& section : sections_) {
      if (!playsIn(part, section.name)) continue;
      place = section.element.find_child_by_attribute("tune", "part", name.c_str());
      const Tune tune = readTune(place.text().get(), beats_);
      if (place && std::abs(tune.length - section.length) > 1e-6)
        throw engine::DataError("the tune has " + std::to_string(tune.length) + " beats, its section " +
                                std::to_string(section.length));
      for (const Note& note : tune.notes) add(section, note, channel, 0, place);
      place = part;
      if (pattern.length <= 0) continue;
      const int lowest = static_cast<int>(readPitch(part.attribute("from").value()));
      for (double at = 0; at < section.length - 1e-6; at += pattern.length)
        for (Note note : pattern.notes) {
          note.at += at;
          if (note.at > section.length - 1e-6) continue;
          const Chord* chord = &section.chords.front();
          for (const Chord& next : section.chords)
            if (next.at <= note.at + 1e-6) chord = &next;
          int key = lowest;
          const auto fits = [&](int k) {
            return note.pitch == 0 ? k % 12 == chord->bass
                                   : std::count(chord->steps.begin(), chord->steps.end(), k % 12) > 0;
          };
          for (int left = std::max(1, static_cast<int>(note.pitch)); !fits(key) || --left > 0;) ++key;
          note.pitch = key;
          add(section, note, channel, 0, part);
        }
    }
  } catch (const engine::DataError& failure) {
    throw file_->fault(place, failure.what());
  }
}

void Score::readDrum(pugi::xml_node drum) {
  const std::string steps = drum.attribute("steps").value();
  if (steps.empty()) throw file_->fault(drum, "a drum without steps");
  const double step = beats_ * drum.attribute("bars").as_int(1) / static_cast<double>(steps.size());
  channels_[drums] = {0, 100, 64};
  for (const Section& section : sections_) {
    if (!playsIn(drum, section.name)) continue;
    for (std::size_t i = 0; static_cast<double>(i) * step < section.length - 1e-6; ++i) {
      const char strength = steps[i % steps.size()];
      if (strength == '.') continue;
      const double volume = strength == 'X' ? 4 : strength == 'x' ? 0 : -6;
      const double key = drum.attribute("key").as_int();
      add(section, {static_cast<double>(i) * step, step, key, key}, drums,
          volume + file_->number(drum, "volume", 0), drum);
    }
  }
}

void Score::add(const Section& section, const Note& note, int channel, double volume,
                pugi::xml_node element) {
  // The first beat of a bar weighs most, then the others; what falls between them is lightest.
  const double inBar = std::fmod(note.at, beats_), inBeat = note.at - std::floor(note.at + 1e-6);
  const int weight = inBar < 1e-6 ? 8 : inBeat < 1e-6 ? 2 : -6;
  // No two strokes of a hand are quite alike.
  const int uneven = static_cast<int>(tones_.size() * 7919 % 9) - 4;
  const int strength = static_cast<int>((88 + weight + uneven) * std::pow(10, volume / 40));
  // Swung, the second half of a beat comes late.
  const auto swung = [&](double beat) {
    const double whole = std::floor(beat + 1e-6), part = beat - whole;
    return whole + (part < .5 ? part * (1 + 2 * swing_) : 1 - (1 - part) * (1 - 2 * swing_));
  };
  const double start = swung(section.start + note.at);
  tones_.push_back({start, swung(section.start + note.at + note.length) - start, channel,
                    static_cast<int>(note.pitch), std::clamp(strength, 1, 127), element});
}

void Score::checkClashes() const {
  for (const Tone& a : tones_)
    for (const Tone& b : tones_) {
      const int distance = b.key - a.key;
      const double together = std::min(a.at + a.length, b.at + b.length) - std::max(a.at, b.at);
      if (a.channel == drums || b.channel == drums || (distance != 1 && distance != 13) || together < .7)
        continue;
      throw file_->fault(b.element, keyName(a.key) + " and " + keyName(b.key) + " rub in bar " +
                                        std::to_string(static_cast<int>(b.at / beats_) + 1));
    }
}

Samples Score::play() const {
  using Settings = std::unique_ptr<fluid_settings_t, void (*)(fluid_settings_t*)>;
  using Synth = std::unique_ptr<fluid_synth_t, void (*)(fluid_synth_t*)>;
  const Settings settings(new_fluid_settings(), delete_fluid_settings);
  fluid_settings_setnum(settings.get(), "synth.sample-rate", rate);
  fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
  fluid_settings_setnum(settings.get(), "synth.reverb.room-size", .5);
  fluid_settings_setnum(settings.get(), "synth.reverb.damp", .5);
  fluid_settings_setnum(settings.get(), "synth.gain", .5);
  const Synth synth(new_fluid_synth(settings.get()), delete_fluid_synth);
  if (fluid_synth_sfload(synth.get(), instruments, 1) == FLUID_FAILED)
    throw std::runtime_error(std::string("can't read ") + instruments);
  for (const auto& [number, channel] : channels_) {
    fluid_synth_program_change(synth.get(), number, channel.program);
    fluid_synth_cc(synth.get(), number, 7, channel.volume);
    fluid_synth_cc(synth.get(), number, 10, channel.pan);
    fluid_synth_cc(synth.get(), number, 91, 50);
  }

  // Played twice: the second pass begins with what the first still rings.
  struct Stroke {
    std::size_t at;
    int channel, key, strength;  // 0 ends it
  };
  const double beat = 60 / tempo_ * rate;
  const auto pass = static_cast<std::size_t>(std::lround(length_ * beat));
  std::vector<Stroke> strokes;
  for (std::size_t start : {std::size_t{0}, pass, 2 * pass})
    for (const Tone& tone : tones_) {
      const std::size_t at = start + static_cast<std::size_t>(tone.at * beat);
      const auto length = static_cast<std::size_t>(std::max(tone.length * .95, .05) * beat);
      strokes.push_back({at, tone.channel, tone.key, tone.strength});
      strokes.push_back({at + length, tone.channel, tone.key, 0});
    }
  std::stable_sort(strokes.begin(), strokes.end(), [](const Stroke& a, const Stroke& b) {
    return a.at < b.at || (a.at == b.at && a.strength < b.strength);
  });

  const std::size_t blend = rate / 20, end = 2 * pass + blend;
  std::vector<float> all(2 * end);
  std::size_t done = 0;
  const auto renderTo = [&](std::size_t frame) {
    frame = std::min(frame, end);
    if (frame <= done) return;
    fluid_synth_write_float(synth.get(), static_cast<int>(frame - done), all.data(),
                            static_cast<int>(2 * done), 2, all.data(), static_cast<int>(2 * done + 1), 2);
    done = frame;
  };
  for (const Stroke& stroke : strokes) {
    renderTo(stroke.at);
    if (stroke.strength > 0)
      fluid_synth_noteon(synth.get(), stroke.channel, stroke.key, stroke.strength);
    else
      fluid_synth_noteoff(synth.get(), stroke.channel, stroke.key);
  }
  renderTo(end);

  Samples sound{rate,
                2,
                {all.begin() + static_cast<std::ptrdiff_t>(2 * pass),
                 all.begin() + static_cast<std::ptrdiff_t>(4 * pass)}};
  // What would come after the end turns into the beginning.
  for (std::size_t i = 0; i < 2 * blend; ++i) {
    const float part = static_cast<float>(i / 2) / static_cast<float>(blend);
    sound.data[i] = sound.data[i] * part + all[4 * pass + i] * (1 - part);
  }
  return sound;
}

}  // namespace builder
