#include "engine/audio/Mixer.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <sys/mman.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdlib>
#include <filesystem>

#include "engine/object/Log.h"

namespace engine {

namespace {

/// How far the decoders are ahead of what is heard: this many pieces of this many frames.
constexpr int pieces = 4;
constexpr std::size_t pieceFrames = 4096;
/// How long a change of volume may wait to be heard.
constexpr std::chrono::milliseconds pace(15);

/// While there is no loudspeaker, how often one is looked for; and how rarely at last, where one seems to be
/// there that can't be opened: with every try, the system's libraries complain at length.
constexpr std::chrono::seconds patience(1), mostPatience(60);

/// Sound may follow to another output while the game runs: when headphones are pulled out, or somebody
/// chooses so. OpenAL is told by a file alone; this one stands in memory.
void letSoundMove() {
  constexpr std::string_view settings = "[pulse]\nallow-moves = true\n";
  const int file = memfd_create("sound", MFD_CLOEXEC);
  if (file < 0 || write(file, settings.data(), settings.size()) < 0) return;
  setenv("ALSOFT_CONF", ("/proc/self/fd/" + std::to_string(file)).c_str(), 0);
}

/// Whether there is a sound server, or a card that we may play on. OpenAL looks for the system's ways to
/// sound only once, and complains at length where there are none: it is asked no earlier.
bool mayBeHeard() {
  namespace fs = std::filesystem;
  std::error_code failure;
  for (const auto& entry : fs::directory_iterator("/dev/snd", failure)) {
    const std::string name = entry.path().filename();
    if (name.starts_with("pcm") && name.ends_with('p') && access(entry.path().c_str(), W_OK) == 0)
      return true;
  }
  const char* const session = std::getenv("XDG_RUNTIME_DIR");
  return std::getenv("PULSE_SERVER") ||
         (session && (fs::exists(fs::path(session) / "pulse/native", failure) ||
                      fs::exists(fs::path(session) / "pipewire-0", failure)));
}

template <class Function>
Function extension(ALCdevice* device, const char* name) {
  return reinterpret_cast<Function>(alcGetProcAddress(device, name));
}

}  // namespace

/// What the mix goes to: the loudspeaker, or memory.
struct Mixer::Output {
  explicit Output(bool inMemory) {
    if (!inMemory && !mayBeHeard()) return;
    device = inMemory ? extension<LPALCLOOPBACKOPENDEVICESOFT>(nullptr, "alcLoopbackOpenDeviceSOFT")(nullptr)
                      : alcOpenDevice(nullptr);
    if (!device) return;
    // Effects for headphones would colour the voices.
    const std::array<ALCint, 9> settings = {ALC_HRTF_SOFT,
                                            ALC_FALSE,
                                            ALC_FREQUENCY,
                                            hearingRate,
                                            ALC_FORMAT_CHANNELS_SOFT,
                                            ALC_STEREO_SOFT,
                                            ALC_FORMAT_TYPE_SOFT,
                                            ALC_FLOAT_SOFT,
                                            0};
    const std::array<ALCint, 3> plain = {ALC_HRTF_SOFT, ALC_FALSE, 0};
    context = alcCreateContext(device, inMemory ? settings.data() : plain.data());
    alcMakeContextCurrent(context);
  }
  ~Output() {
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
  }

  /// False once the device was unplugged, or switched off: it doesn't come back by itself.
  bool isConnected() const {
    ALCint connected = 0;
    if (context) alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    return connected;
  }

  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
};

/// A voice with its samples: a queue of pieces that is filled up as they are played.
struct Mixer::Sounding {
  Sounding(std::shared_ptr<Voice> itsVoice, std::unique_ptr<SoundStream> itsStream)
      : voice(std::move(itsVoice)), stream(std::move(itsStream)) {}
  ~Sounding() { leaveDevice(); }
  void leaveDevice() {
    if (!source) return;
    alDeleteSources(1, &source);
    alDeleteBuffers(pieces, buffers.data());
    source = 0;
  }

  std::shared_ptr<Voice> voice;
  std::unique_ptr<SoundStream> stream;
  ALuint source = 0;
  std::array<ALuint, pieces> buffers{};
  std::vector<ALuint> free;
  float rest = 1;  // of its volume, once it has been stopped
  bool hushed = false;
};

Mixer::Mixer(bool silent) : deaf_(silent) {
  if (silent) return;
  letSoundMove();
  thread_ = std::thread([this] { serve(); });
}

Mixer::~Mixer() {
  {
    const std::lock_guard lock(mutex_);
    ending_ = true;
  }
  wake_.notify_one();
  if (thread_.joinable()) thread_.join();
}

std::shared_ptr<Voice> Mixer::play(std::unique_ptr<SoundStream> stream, float volume, bool looping) {
  auto voice = std::make_shared<Voice>();
  voice->volume = volume;
  voice->looping = looping;
  {
    const std::lock_guard lock(mutex_);
    if (deaf_) return voice;
    begun_.push_back(std::make_unique<Sounding>(voice, std::move(stream)));
  }
  wake_.notify_one();
  return voice;
}

void Mixer::setPaused(bool paused) {
  {
    const std::lock_guard lock(mutex_);
    paused_ = paused;
  }
  wake_.notify_one();
}

void Mixer::serve() {
  output_ = std::make_unique<Output>(false);
  rest_ = patience;
  nextTry_ = std::chrono::steady_clock::now() + rest_;
  if (!output_->isConnected()) log::warning("no loudspeaker: the game is silent until there is one");
  std::unique_lock lock(mutex_);
  bool halted = false;
  while (!ending_) {
    if (halted != paused_) {
      halted = paused_;
      extension<LPALCDEVICEPAUSESOFT>(output_->device,
                                      halted ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT")(output_->device);
    }
    lock.unlock();
    const bool hasDevice = halted || keepDevice();
    const bool more = !halted && hasDevice && turn();
    lock.lock();
    const auto changes = [&] { return ending_ || halted != paused_; };
    const auto news = [&] { return changes() || (!halted && !begun_.empty()); };
    if (!hasDevice)
      wake_.wait_for(lock, patience, changes);
    else if (more)
      wake_.wait_for(lock, pace, news);
    else
      wake_.wait(lock, news);
  }
}

/// Opens another device when there is none, or no more; false while none is to be had. Music goes on then,
/// what was said meanwhile is over.
bool Mixer::keepDevice() {
  if (output_->isConnected()) return true;
  for (auto& one : sounding_) one->leaveDevice();
  if (isTryDue()) {
    output_.reset();
    output_ = std::make_unique<Output>(false);
    if (output_->isConnected()) {
      rest_ = patience;
      return true;
    }
  }
  takeBegun();
  std::erase_if(sounding_, [](const auto& one) { return !one->voice->looping || one->voice->stopped; });
  return false;
}

bool Mixer::isTryDue() {
  const auto now = std::chrono::steady_clock::now();
  if (!mayBeHeard()) {
    // That costs nothing, and one that comes is tried at once.
    rest_ = patience;
    nextTry_ = now;
    return true;
  }
  if (now < nextTry_) return false;
  nextTry_ = now + rest_;
  rest_ = std::min(rest_ * 2, mostPatience);
  return true;
}

void Mixer::takeBegun() {
  const std::lock_guard lock(mutex_);
  for (auto& one : begun_) sounding_.push_back(std::move(one));
  begun_.clear();
}

/// Moves every voice on; false when none is left.
bool Mixer::turn() {
  takeBegun();
  std::erase_if(sounding_, [this](const auto& one) { return !advance(*one); });
  return !sounding_.empty();
}

/// False once the voice is over.
bool Mixer::advance(Sounding& s) {
  if (!s.source) {
    alGetError();
    alGenSources(1, &s.source);
    if (alGetError() != AL_NO_ERROR) return false;  // more at once than anybody can tell apart
    alGenBuffers(pieces, s.buffers.data());
    s.free.assign(s.buffers.begin(), s.buffers.end());
  }
  // Music that breaks off sounds like a fault, as does a motor.
  constexpr float fading = 1 / 25.f;
  const bool isSoft = s.voice->looping || s.voice->soft;
  if (s.voice->stopped) s.rest = isSoft ? std::max(s.rest - fading, 0.f) : 0;
  const bool hush = s.rest == 0 || s.voice->paused;
  alSourcef(s.source, AL_GAIN, hush ? 0 : s.rest * s.voice->volume);
  if (hush) {
    // One turn at volume 0 before the end: a wave cut off in the middle clicks.
    if (!std::exchange(s.hushed, true)) return true;
    if (s.voice->stopped) return false;
    alSourcePause(s.source);
    return true;
  }
  s.hushed = false;
  refill(s);
  ALint state = 0, queued = 0;
  alGetSourcei(s.source, AL_SOURCE_STATE, &state);
  if (state == AL_PLAYING) return true;
  alGetSourcei(s.source, AL_BUFFERS_QUEUED, &queued);
  if (queued > 0) alSourcePlay(s.source);
  return queued > 0;
}

void Mixer::refill(Sounding& s) {
  ALint played = 0;
  alGetSourcei(s.source, AL_BUFFERS_PROCESSED, &played);
  for (; played > 0; --played) {
    s.free.emplace_back();
    alSourceUnqueueBuffers(s.source, 1, &s.free.back());
  }
  const auto channels = static_cast<std::size_t>(s.stream->channels());
  std::array<std::int16_t, 2 * pieceFrames> samples;
  while (!s.free.empty()) {
    const std::span<std::int16_t> wanted(samples.data(), pieceFrames * channels);
    std::size_t got = s.stream->read(wanted);
    while (got < wanted.size() && s.voice->looping && s.stream->rewind()) {
      const std::size_t more = s.stream->read(wanted.subspan(got));
      if (more == 0) break;
      got += more;
    }
    if (got == 0) return;
    alBufferData(s.free.back(), channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(got * sizeof samples[0]), s.stream->rate());
    alSourceQueueBuffers(s.source, 1, &s.free.back());
    s.free.pop_back();
  }
}

void Mixer::listen() {
  output_ = std::make_unique<Output>(true);
  deaf_ = false;
}

std::vector<float> Mixer::hear(double seconds) {
  const auto render = extension<LPALCRENDERSAMPLESSOFT>(output_->device, "alcRenderSamplesSOFT");
  std::vector<float> heard(static_cast<std::size_t>(std::lround(seconds * hearingRate)) * 2);
  if (paused_) return heard;
  constexpr std::size_t step = hearingRate / 100 * 2;
  for (std::size_t at = 0; at < heard.size(); at += step) {
    turn();
    render(output_->device, &heard[at], static_cast<ALCsizei>(std::min(step, heard.size() - at) / 2));
  }
  return heard;
}

}  // namespace engine
