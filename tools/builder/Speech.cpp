#include "tools/builder/Speech.h"

#include <cstdlib>
#include <cstring>
#include <map>
#include <sstream>

#include "tools/play/TemporaryFolder.h"

namespace builder {

namespace {

/// Holds what goes between us and the speaking programs.
class Workshop {
 public:
  Path file(const std::string& name) const { return Path(folder_.path) / name; }
  Path sound(std::size_t number, const char* part = "") const {
    return file(std::to_string(number) + part + ".wav");
  }

 private:
  TemporaryFolder folder_;
};

void run(const std::string& command) {
  if (std::system(command.c_str()) != 0) throw std::runtime_error("failed: " + command);
}

double speed(const Speaker& speaker) { return std::pow(2, speaker.pitch / 12); }
bool isEnglish(const Speech& speech) { return speech.language == "en"; }

std::string quoted(const std::string& text) {
  std::string quoted = "\"";
  for (char c : text) {
    if (c == '"' || c == '\\') quoted += '\\';
    quoted += c;
  }
  return quoted + '"';
}

/// How much the voice goes up and down stands in its file as the wished variance of its pitch, with one entry
/// for each length of sentence.
void enliven(std::string& voice, double lively) {
  constexpr std::string_view entry = "GV_PDF[LF0]:", data = "[DATA]\n";
  const std::size_t start =
      voice.find(data) + data.size() + std::stoul(voice.substr(voice.find(entry) + entry.size()));
  std::uint32_t count = 0;
  std::memcpy(&count, &voice.at(start), sizeof count);
  for (std::uint32_t i = 0; i < count; ++i) {
    float variance = 0;
    char* place = &voice.at(start + sizeof count + i * 2 * sizeof variance);
    std::memcpy(&variance, place, sizeof variance);
    variance *= static_cast<float>(lively * lively);
    std::memcpy(place, &variance, sizeof variance);
  }
}

/// The voice's file, changed to the speaker. By ALPHA the frequencies of the mouth are stretched: playing
/// faster for a higher pitch makes the mouth smaller as well, and this sets its size apart from that.
Path voiceOf(const Workshop& workshop, const Speaker& speaker) {
  constexpr const char* original =
      "/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice";
  constexpr double ownAlpha = .45;
  const double stretch = (1 + ownAlpha) / (1 - ownAlpha) * speaker.size * speed(speaker);
  const auto alpha = std::to_string(std::lround(100 * (stretch - 1) / (stretch + 1)));
  const Path file = workshop.file("voice-" + alpha + "-" + std::to_string(std::lround(100 * speaker.lively)));
  if (std::filesystem::exists(file)) return file;
  std::string voice = readFile(original);
  const std::size_t place = voice.find("ALPHA=0.45");
  if (place == std::string::npos || alpha.size() != 2)
    throw std::runtime_error("no voice for such a speaker");
  voice.replace(place + 8, 2, alpha);
  enliven(voice, speaker.lively);
  writeFile(file, voice);
  return file;
}

/// A vowel after it lets a t be heard. As the voice's own dictionary has them, "six" is taken for "seven" or
/// "ten", and "eighty" for "ninety". With each recording goes a list of its sounds and where they end.
constexpr const char* clearNumbers = R"((lex.add.entry '("eighta" n (((ey) 1) ((t ax) 0))))
(lex.add.entry '("six" nil (((s ih k) 1) ((s) 0))))
(lex.add.entry '("eighty" nil (((ey t) 1) ((t iy) 0))))
(define (say words file)
  (let ((spoken (utt.synth words)) (ends (fopen (string-append file ".ends") "w")))
    (utt.save.wave spoken file)
    (mapcar (lambda (sound) (format ends "%s %f\n" (item.name sound) (item.feat sound 'end)))
            (utt.relation.items spoken 'Segment))
    (fclose ends)))
)";

/// Where the last such sound ends.
double endOf(const std::string& sound, const Path& recording) {
  std::istringstream list(readFile(recording.string() + ".ends"));
  std::string name;
  double end = 0, found = 0;
  while (list >> name >> end)
    if (name == sound) found = end;
  return found;
}

/// The vowel is its own, the t that of "eighta". Between them the mouth is shut.
Samples eight(const Workshop& workshop, std::size_t number) {
  constexpr double fading = .03, shut = .03, share = .5;
  const Path own = workshop.sound(number), other = workshop.sound(number, "-t");
  Samples word = readSound(own);
  const Samples donor = readSound(other);
  const auto frame = [&word](double time) { return static_cast<std::ptrdiff_t>(time * word.rate); };
  word.data.resize(static_cast<std::size_t>(frame(endOf("ey", own) + fading + shut)));
  for (auto i = frame(endOf("ey", other) + fading); i < frame(endOf("t", other)); ++i)
    word.data.push_back(donor.data.at(static_cast<std::size_t>(i)) * static_cast<float>(share));
  return word;
}

void speakEnglish(const Workshop& workshop, const std::vector<Speech>& speeches) {
  std::ostringstream script;
  script << "(voice_cmu_us_slt_arctic_hts)\n" << clearNumbers;
  for (std::size_t i = 0; i < speeches.size(); ++i) {
    const Speech& speech = speeches[i];
    if (!isEnglish(speech)) continue;
    const Path voice = voiceOf(workshop, speech.speaker);
    // The engine reads the voice's file anew only when the voice has another name.
    script << "(set! current-voice '" << voice.stem().string() << ")\n"
           << "(set! hts_engine_params (list (list \"-m\" " << voice
           << ") '(\"-g\" 0.0) '(\"-b\" 0.0) '(\"-u\" 0.5) '(\"-r\" "
           << speech.speaker.pace / speed(speech.speaker) << ")))\n"
           << "(say (Utterance Text " << quoted(speech.text) << ") " << workshop.sound(i) << ")\n";
    if (speech.endsOnEight())
      script << "(say (Utterance Text \"eighta\") " << workshop.sound(i, "-t") << ")\n";
  }
  writeFile(workshop.file("script.scm"), script.str());
  run("festival -b '" + workshop.file("script.scm").string() + "'");
}

/// Played faster than it was spoken, a mouth gets smaller; the rest of the pitch is the program's own matter.
double otherSpeed(const Speaker& speaker) { return 1 / speaker.size; }

void speakOthers(const Workshop& workshop, const std::vector<Speech>& speeches) {
  std::map<std::string, std::string> scripts;  // by language
  for (std::size_t i = 0; i < speeches.size(); ++i) {
    if (isEnglish(speeches[i])) continue;
    const Speaker& speaker = speeches[i].speaker;
    const auto wordsPerMinute = std::lround(160 * speaker.pace / otherSpeed(speaker));
    // As the program counts it, 50 make an octave; at 20 its voice is as high as the English one.
    const auto pitch = std::lround(20 + 50 * std::log2(speed(speaker) / otherSpeed(speaker)));
    for (const std::string& field :
         {std::to_string(wordsPerMinute), std::to_string(std::clamp(pitch, 0L, 99L)),
          workshop.sound(i).string(), speeches[i].text})
      scripts[speeches[i].language] += field + '\0';
  }
  for (const auto& [language, script] : scripts) {
    writeFile(workshop.file("script"), script);
    run(SPEAK_PROGRAM " " + language + "+Andrea '" + workshop.file("script").string() + "'");
  }
}

}  // namespace

std::vector<Samples> speak(const std::vector<Speech>& speeches) {
  const Workshop workshop;
  const auto english = std::count_if(speeches.begin(), speeches.end(), isEnglish);
  if (english > 0) speakEnglish(workshop, speeches);
  if (english < std::ssize(speeches)) speakOthers(workshop, speeches);
  std::vector<Samples> sounds;
  for (std::size_t i = 0; i < speeches.size(); ++i) {
    const Speaker& speaker = speeches[i].speaker;
    const Samples spoken = speeches[i].endsOnEight() ? eight(workshop, i) : readSound(workshop.sound(i));
    Samples sound = atSpeed(spoken, isEnglish(speeches[i]) ? speed(speaker) : otherSpeed(speaker));
    // The English voice is duller than anybody's, and its consonants drown in music.
    if (isEnglish(speeches[i])) brighten(sound);
    trim(sound);
    sounds.push_back(std::move(sound));
  }
  return sounds;
}

}  // namespace builder
