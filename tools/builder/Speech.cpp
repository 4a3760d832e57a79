#include "tools/builder/Speech.h"

#include <cstdlib>
#include <sstream>

namespace builder {

namespace fs = std::filesystem;

namespace {

/// Holds what goes between us and the speaking programs.
class Workshop {
 public:
  Workshop() {
    std::string pattern = (fs::temp_directory_path() / "speech-XXXXXX").string();
    if (!mkdtemp(pattern.data())) throw std::runtime_error("no room for interim files");
    folder_ = pattern;
  }
  ~Workshop() {
    std::error_code failure;
    fs::remove_all(folder_, failure);
  }
  Path file(const std::string& name) const { return folder_ / name; }
  Path sound(std::size_t number) const { return file(std::to_string(number) + ".wav"); }

 private:
  Path folder_;
};

void run(const std::string& command) {
  if (std::system(command.c_str()) != 0) throw std::runtime_error("failed: " + command);
}

double speed(const Speaker& speaker) { return std::pow(2, speaker.pitch / 12); }

std::string quoted(const std::string& text) {
  std::string quoted = "\"";
  for (char c : text) {
    if (c == '"' || c == '\\') quoted += '\\';
    quoted += c;
  }
  return quoted + '"';
}

/// The voice's file with another ALPHA, by which the frequencies of its mouth are stretched. Playing faster
/// for a higher pitch makes the mouth smaller as well; this sets its size apart from that.
Path voiceOfSize(const Workshop& workshop, const Speaker& speaker) {
  constexpr const char* original =
      "/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice";
  constexpr double ownAlpha = .45;
  const double stretch = (1 + ownAlpha) / (1 - ownAlpha) * speaker.size * speed(speaker);
  char alpha[8];
  std::snprintf(alpha, sizeof alpha, "%.2f", (stretch - 1) / (stretch + 1));
  const Path file = workshop.file(std::string("alpha") + alpha);
  if (fs::exists(file)) return file;
  std::string voice = readFile(original);
  const std::size_t place = voice.find("ALPHA=0.45");
  if (place == std::string::npos) throw std::runtime_error("an unknown kind of festival voice");
  voice.replace(place + 6, 4, alpha);
  writeFile(file, voice);
  return file;
}

void speakEnglish(const Workshop& workshop, const std::vector<Speech>& speeches) {
  std::ostringstream script;
  script << "(voice_cmu_us_slt_arctic_hts)\n";
  for (std::size_t i = 0; i < speeches.size(); ++i) {
    const Speech& speech = speeches[i];
    if (speech.language != "en") continue;
    script << "(set! hts_engine_params (list (list \"-m\" " << voiceOfSize(workshop, speech.speaker)
           << ") '(\"-g\" 0.0) '(\"-b\" 0.0) '(\"-u\" 0.5) '(\"-r\" "
           << speech.speaker.pace / speed(speech.speaker) << ")))\n"
           << "(utt.save.wave (utt.synth (Utterance Text " << quoted(speech.text) << ")) "
           << workshop.sound(i) << ")\n";
  }
  writeFile(workshop.file("script.scm"), script.str());
  run("festival -b '" + workshop.file("script.scm").string() + "'");
}

void speakOther(const Workshop& workshop, std::size_t number, const Speech& speech) {
  const Path text = workshop.file("text");
  writeFile(text, speech.text);
  const auto wordsPerMinute = std::lround(150 * speech.speaker.pace / speed(speech.speaker));
  run("espeak-ng -v " + speech.language + "+f2 -s " + std::to_string(wordsPerMinute) + " -w '" +
      workshop.sound(number).string() + "' -f '" + text.string() + "'");
}

}  // namespace

std::vector<Samples> speak(const std::vector<Speech>& speeches) {
  const Workshop workshop;
  const auto isEnglish = [](const Speech& speech) { return speech.language == "en"; };
  if (std::any_of(speeches.begin(), speeches.end(), isEnglish)) speakEnglish(workshop, speeches);
  std::vector<Samples> sounds;
  for (std::size_t i = 0; i < speeches.size(); ++i) {
    if (!isEnglish(speeches[i])) speakOther(workshop, i, speeches[i]);
    Samples sound = atSpeed(readSound(workshop.sound(i)), speed(speeches[i].speaker));
    trim(sound);
    sounds.push_back(std::move(sound));
  }
  return sounds;
}

}  // namespace builder
