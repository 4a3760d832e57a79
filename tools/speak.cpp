// speak VOICE SCRIPT: speaks texts with espeak-ng, each into a WAV file of its own. The script has four
// fields for each, which all end with a zero character: words per minute, pitch, file and text.
//
// The library goes on from where the last text left its voice, so that a text would sound a little different
// after each other one. Hence every text has a process of its own: a copy of this one, since getting the
// library ready takes many times as long as speaking.

#include <espeak-ng/speak_lib.h>
#include <sndfile.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>
#include <string>
#include <vector>

namespace {

std::vector<short> heard;

int hear(short* samples, int count, espeak_EVENT*) {
  if (samples) heard.insert(heard.end(), samples, samples + count);
  return 0;
}

bool write(const std::string& file, int rate) {
  SF_INFO info{};
  info.samplerate = rate;
  info.channels = 1;
  info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  SNDFILE* const out = sf_open(file.c_str(), SFM_WRITE, &info);
  const auto count = static_cast<sf_count_t>(heard.size());
  return out && sf_write_short(out, heard.data(), count) == count && sf_close(out) == 0;
}

bool speak(const std::array<std::string, 4>& fields, int rate) {
  const auto& [speed, pitch, file, text] = fields;
  espeak_SetParameter(espeakVOLUME, 60, 0);
  espeak_SetParameter(espeakRATE, std::stoi(speed), 0);
  espeak_SetParameter(espeakPITCH, std::stoi(pitch), 0);
  constexpr unsigned flags = espeakCHARS_AUTO | espeakPHONEMES | espeakENDPAUSE;
  return espeak_Synth(text.c_str(), text.size() + 1, 0, POS_CHARACTER, 0, flags, nullptr, nullptr) == EE_OK &&
         write(file, rate);
}

bool speakAside(const std::array<std::string, 4>& fields, int rate) {
  const pid_t aside = fork();
  if (aside == 0) _exit(speak(fields, rate) ? 0 : 1);
  int result = 0;
  return aside > 0 && waitpid(aside, &result, 0) == aside && result == 0;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: speak VOICE SCRIPT\n");
    return 2;
  }
  const int rate = espeak_Initialize(AUDIO_OUTPUT_SYNCHRONOUS, 0, nullptr, 0);
  if (rate <= 0 || espeak_SetVoiceByName(arguments[1]) != EE_OK) {
    std::fprintf(stderr, "no voice \"%s\"\n", arguments[1]);
    return 1;
  }
  espeak_SetSynthCallback(hear);
  std::ifstream script(arguments[2], std::ios::binary);
  std::array<std::string, 4> fields;
  const auto next = [&] {
    return std::all_of(fields.begin(), fields.end(),
                       [&](std::string& field) { return bool(std::getline(script, field, '\0')); });
  };
  while (next())
    if (!speakAside(fields, rate)) {
      std::fprintf(stderr, "%s can't say \"%s\"\n", arguments[1], fields.back().c_str());
      return 1;
    }
  return 0;
}
