#include "tools/builder/SoundRecipe.h"

#include <numbers>
#include <random>
#include <sstream>

#include "tools/builder/Notes.h"

namespace builder {

namespace {

constexpr double pi = std::numbers::pi;
double hertz(double pitch) { return 440 * std::pow(2, (pitch - 69) / 12); }

/// The same sound gets the same chance each time it is built.
class Chance {
 public:
  explicit Chance(const std::string& name)
      : engine_(static_cast<std::uint32_t>(std::hash<std::string>()(name))) {}
  double real(double low, double high) { return low + (high - low) * engine_() / 4294967295.0; }

 private:
  std::mt19937 engine_;
};

/// Noise of one colour: it lets a band pass whose middle can move.
class Band {
 public:
  Band(int rate, double width) : rate_(rate), damping_(std::clamp(width, .02, 2.)) {}
  double operator()(double x, double middle) {
    const double g = std::tan(pi * std::min(middle / rate_, .45));
    const double band = (band_ + g * (x - low_)) / (1 + g * (g + damping_));
    const double low = low_ + g * band;
    band_ = 2 * band - band_;
    low_ = 2 * low - low_;
    return band * damping_;
  }

 private:
  double rate_, damping_, low_ = 0, band_ = 0;
};

/// The way of a value through evenly spread points, `part` going from 0 to 1.
double along(const std::vector<double>& points, double part) {
  const double place = std::clamp(part, 0., 1.) * static_cast<double>(points.size() - 1);
  const auto i = std::min(static_cast<std::size_t>(place), points.size() - 1);
  const double next = points[std::min(i + 1, points.size() - 1)];
  return points[i] + (next - points[i]) * (place - static_cast<double>(i));
}

/// How an instrument sounds. Its partials are struck and die away, or are held as long as the note.
struct Instrument {
  struct Partial {
    double ratio, volume, decay;
  };
  std::vector<Partial> partials;
  double attack, release, knock, breath;
  std::vector<double> vibrato;

  void add(Samples& sound, const Note& note, double start, double length, Chance& chance) const {
    const double low = hertz(note.pitch), high = hertz(note.end);
    const double ringing = std::sqrt(440 / low);  // small bars stop sooner
    const double volume = factor(chance.real(-1, 0));
    const auto from = static_cast<std::size_t>(start * sound.rate);
    const auto envelope = [&](double t, double decay) {
      const double in = std::min(t / attack, 1.);
      if (decay > 0) return in * std::exp(-t / (decay * ringing));
      return in * std::clamp((length + release - t) / release, 0., 1.);
    };
    for (const Partial& partial : partials) {
      const double lasts = partial.decay > 0 ? 7 * partial.decay * ringing : length + release;
      if (low * partial.ratio > sound.rate * .45) continue;
      const auto frames = static_cast<std::size_t>(lasts * sound.rate);
      if (sound.data.size() < from + frames) sound.data.resize(from + frames);
      double phase = 0;
      for (std::size_t i = 0; i < frames; ++i) {
        const double t = static_cast<double>(i) / sound.rate;
        const double sway = vibrato[1] * std::sin(2 * pi * vibrato[0] * t) * std::min(t * 3, 1.);
        const double bend = std::pow(high / low, std::min(t / length, 1.)) * std::pow(2, sway / 12);
        phase += 2 * pi * low * partial.ratio * bend / sound.rate;
        sound.data[from + i] +=
            static_cast<float>(volume * partial.volume * envelope(t, partial.decay) * std::sin(phase));
      }
    }
    addNoise(sound, from, low, length, chance, envelope);
  }

 private:
  /// The mallet's knock, and the breath in a flute.
  template <class Envelope>
  void addNoise(Samples& sound, std::size_t from, double tone, double length, Chance& chance,
                const Envelope& envelope) const {
    Band knocking(sound.rate, 1), breathing(sound.rate, .4);
    for (std::size_t i = 0; from + i < sound.data.size(); ++i) {
      const double t = static_cast<double>(i) / sound.rate, white = chance.real(-1, 1);
      if (t > length + release && t > .1) return;
      const double knocked = knock * std::exp(-t / .006) * knocking(white, std::min(tone * 2.5, 2500.));
      const double breathed = breath * envelope(t, 0) * breathing(white, tone * 2);
      sound.data[from + i] += static_cast<float>(knocked + breathed);
    }
  }
};

Instrument readInstrument(const std::string& text) {
  pugi::xml_document document;
  document.load_string(text.c_str());
  const pugi::xml_node element = document.document_element();
  const auto volume = [&](const char* name) {
    const pugi::xml_attribute set = element.attribute(name);
    return set ? factor(set.as_double()) : 0;
  };
  Instrument instrument{{},
                        element.attribute("attack").as_double(.002),
                        element.attribute("release").as_double(.05),
                        volume("knock"),
                        volume("breath"),
                        {0, 0}};
  std::istringstream partials(element.attribute("partials").value());
  for (double ratio, level, decay; partials >> ratio >> level >> decay;)
    instrument.partials.push_back({ratio, factor(level), decay});
  std::istringstream vibrato(element.attribute("vibrato").value());
  vibrato >> instrument.vibrato[0] >> instrument.vibrato[1];
  return instrument;
}

std::vector<std::string> wordsOf(const std::string& text) {
  std::istringstream in(text);
  return {std::istream_iterator<std::string>(in), {}};
}

}  // namespace

void readOrchestra(const XmlFile& file, Orchestra& orchestra) {
  for (const pugi::xml_node one : file.root().children("speaker"))
    orchestra.speakers[one.attribute("name").value()] = {
        file.number(one, "pitch", 0), file.number(one, "size", 1), file.number(one, "pace", 1),
        file.number(one, "lively", 1)};
  for (const pugi::xml_node one : file.root().children("instrument"))
    orchestra.instruments[one.attribute("name").value()] = written(one);
}

SoundRecipe::SoundRecipe(std::shared_ptr<const XmlFile> file, pugi::xml_node element,
                         std::shared_ptr<const Orchestra> orchestra)
    : file_(std::move(file)), element_(element), orchestra_(std::move(orchestra)) {
  constexpr const char* placed = "at volume scattered ";
  file_->text(element_, "name");
  file_->expect(element_, "name speaker voice loudness room tune beat", "say play noise");
  if (!element_.first_child()) throw file_->fault(element_, "nothing is heard");
  if (*element_.text().get()) collectSpeeches(element_);
  for (const pugi::xml_node layer : element_.children("say")) {
    file_->expect(layer, placed + std::string("speaker tune beat"));
    collectSpeeches(layer);
  }
  for (const pugi::xml_node layer : element_.children("play")) {
    file_->expect(layer, placed + std::string("instrument beat"));
    if (const std::string name = file_->text(layer, "instrument"); !orchestra_->instruments.contains(name))
      throw file_->fault(layer, "no instrument \"" + name + "\"");
    try {
      readTune(layer.text().get());
    } catch (const engine::DataError& failure) {
      throw file_->fault(layer, failure.what());
    }
  }
  for (const pugi::xml_node layer : element_.children("noise")) {
    file_->expect(layer, placed + std::string("pitch width length attack fall flutter"));
    file_->text(layer, "pitch");
  }
}

std::string SoundRecipe::inherited(pugi::xml_node element, const char* attribute) const {
  while (element && !element.attribute(attribute)) element = element.parent();
  return element.attribute(attribute).value();
}

double SoundRecipe::loudness() const {
  const std::string set = inherited(element_, "loudness");
  return set.empty() ? -18 : engine::data::number(set);
}

void SoundRecipe::collectSpeeches(pugi::xml_node element) {
  const std::string name = inherited(element, "speaker");
  const auto speaker = orchestra_->speakers.find(name);
  if (speaker == orchestra_->speakers.end()) throw file_->fault(element, "no speaker \"" + name + "\"");
  std::string language = inherited(element, "voice");
  if (language.empty()) language = inherited(element, "language");
  if (language.empty()) language = "en";
  const std::string text = element.text().get();
  if (!element.attribute("tune")) {
    speeches_.push_back({text, language, speaker->second});
    return;
  }
  const std::vector<double> tune = file_->numbers(element, "tune");
  const std::vector<std::string> words = wordsOf(text);
  if (tune.size() != words.size()) throw file_->fault(element, "a tune has one pitch for each word");
  for (std::size_t i = 0; i < words.size(); ++i) {
    speeches_.push_back({words[i], language, speaker->second});
    speeches_.back().speaker.pitch += tune[i];
  }
}

std::string SoundRecipe::print() const {
  std::ostringstream text;
  text << written(element_);
  for (const Speech& speech : speeches_)
    text << speech.language << speech.speaker.pitch << ' ' << speech.speaker.size << ' '
         << speech.speaker.pace << (speech.endsOnEight() ? " with its t" : "");
  for (const pugi::xml_node layer : element_.children("play"))
    text << orchestra_->instruments.find(layer.attribute("instrument").value())->second;
  return std::move(text).str();
}

Samples SoundRecipe::make(const std::vector<Samples>& spoken) const {
  Samples sound;
  auto next = spoken.begin();
  if (*element_.text().get()) {
    sound = say(element_, next);
  } else {
    for (const pugi::xml_node layer : element_.children()) {
      const std::string_view kind = layer.name();
      if (kind.empty()) continue;
      Samples part = kind == "say" ? say(layer, next) : kind == "play" ? play(layer) : noise(layer);
      setLoudness(part, -24);
      place(layer, part, sound);
    }
  }
  if (const double room = file_->number(element_, "room", 0); room > 0) addRoom(sound, room);
  // Silence before the first layer is meant.
  trim(sound, bool(*element_.text().get()));
  return sound;
}

/// Puts a layer where it belongs, as often as it is wanted.
void SoundRecipe::place(pugi::xml_node layer, const Samples& part, Samples& sound) const {
  const double volume = file_->number(layer, "volume", 0);
  std::vector<double> starts = file_->numbers(layer, "at");
  if (starts.empty()) starts = {0};
  const std::vector<double> scattered = file_->numbers(layer, "scattered");
  if (scattered.size() == 2) {
    Chance chance(name() + written(layer));
    for (int i = 0; i < scattered[0]; ++i)
      mixIn(sound, atSpeed(part, chance.real(.88, 1.16)), starts[0] + chance.real(0, scattered[1]),
            volume + chance.real(-6, 0));
    return;
  }
  for (double at : starts) mixIn(sound, part, at, volume);
}

Samples SoundRecipe::say(pugi::xml_node layer, std::vector<Samples>::const_iterator& spoken) const {
  if (!layer.attribute("tune")) return *spoken++;
  const double beat = file_->number(layer, "beat", 0);
  Samples all;
  double at = 0;
  for (std::size_t i = file_->numbers(layer, "tune").size(); i > 0; --i) {
    const Samples& word = *spoken++;
    mixIn(all, word, at);
    at += beat > 0 ? beat : word.length();
  }
  return all;
}

Samples SoundRecipe::play(pugi::xml_node layer) const {
  const Instrument instrument =
      readInstrument(orchestra_->instruments.find(layer.attribute("instrument").value())->second);
  const double beat = file_->number(layer, "beat", .25);
  Samples sound;
  Chance chance(name());
  for (const Note& note : readTune(layer.text().get()).notes)
    instrument.add(sound, note, note.at * beat, note.length * beat, chance);
  return sound;
}

Samples SoundRecipe::noise(pugi::xml_node layer) const {
  const std::vector<double> pitch = file_->numbers(layer, "pitch"),
                            flutter = file_->numbers(layer, "flutter");
  const double length = file_->number(layer, "length", .1), width = file_->number(layer, "width", .7);
  const double attack = file_->number(layer, "attack", .002), fall = file_->number(layer, "fall", 2);
  Samples sound;
  sound.data.resize(static_cast<std::size_t>(length * sound.rate));
  Chance chance(name());
  Band first(sound.rate, width), second(sound.rate, width);
  for (std::size_t i = 0; i < sound.data.size(); ++i) {
    const double t = static_cast<double>(i) / sound.rate, middle = along(pitch, t / length);
    double volume = std::min(t / attack, 1.) * std::pow(1 - std::max(t - attack, 0.) / length, fall);
    if (flutter.size() == 2) volume *= 1 - flutter[1] * (.5 + .5 * std::cos(2 * pi * flutter[0] * t));
    sound.data[i] = static_cast<float>(volume * second(first(chance.real(-1, 1), middle), middle));
  }
  return sound;
}

}  // namespace builder
