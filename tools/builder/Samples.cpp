#include "tools/builder/Samples.h"

#include <sndfile.h>

extern "C" {
#include <libavutil/channel_layout.h>
#include <libswresample/swresample.h>
}

#include <array>
#include <memory>

namespace builder {

namespace {

struct Close {
  void operator()(SNDFILE* file) const { sf_close(file); }
  void operator()(SwrContext* converter) const { swr_free(&converter); }
};

/// One step of a filter with two poles and two zeros.
class Filter {
 public:
  Filter(std::array<double, 3> b, std::array<double, 3> a) : b_(b), a_(a) {}
  double operator()(double x) {
    const double y = (b_[0] * x + z1_) / a_[0];
    z1_ = b_[1] * x - a_[1] * y + z2_;
    z2_ = b_[2] * x - a_[2] * y;
    return y;
  }

 private:
  std::array<double, 3> b_, a_;
  double z1_ = 0, z2_ = 0;
};

// The ear's weighting, as broadcasters measure it (ITU-R BS.1770): a shelf that lifts what the head lifts,
// and less of the lowest tones.
Filter headShelf(int rate) {
  const double k = std::tan(M_PI * 1681.974450955533 / rate), q = 0.7071752369554196;
  const double high = factor(3.999843853973347), band = std::pow(high, 0.4996667741545416);
  return {{high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k},
          {1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k}};
}
Filter lowCut(int rate) {
  const double k = std::tan(M_PI * 38.13547087602444 / rate), q = 0.5003270373238773;
  return {{1, -2, 1}, {1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k}};
}

}  // namespace

Samples readSides(const Path& file) {
  SF_INFO info{};
  const std::unique_ptr<SNDFILE, Close> in(sf_open(file.c_str(), SFM_READ, &info));
  if (!in) throw Fault(file, 1, sf_strerror(nullptr));
  Samples sound{info.samplerate, info.channels, {}};
  sound.data.resize(static_cast<std::size_t>(info.frames * info.channels));
  sf_readf_float(in.get(), sound.data.data(), info.frames);
  return sound;
}

Samples readSound(const Path& file) {
  const Samples all = readSides(file);
  Samples sound{all.rate, 1, std::vector<float>(all.frames())};
  const auto channels = static_cast<std::size_t>(all.channels);
  for (std::size_t i = 0; i < all.data.size(); ++i)
    sound.data[i / channels] += all.data[i] / static_cast<float>(channels);
  return sound;
}

void writeSound(const Path& file, const Samples& sound, double quality) {
  SF_INFO info{};
  info.samplerate = sound.rate;
  info.channels = sound.channels;
  info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  const std::unique_ptr<SNDFILE, Close> out(sf_open(file.c_str(), SFM_WRITE, &info));
  if (!out) throw Fault(file, 1, sf_strerror(nullptr));
  sf_command(out.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
  // The encoder takes what it is given at once onto its stack.
  constexpr std::size_t piece = 4096;
  for (std::size_t at = 0; at < sound.frames(); at += piece)
    sf_writef_float(out.get(), &sound.data[at * static_cast<std::size_t>(sound.channels)],
                    static_cast<sf_count_t>(std::min(piece, sound.frames() - at)));
  if (sf_error(out.get()) != SF_ERR_NO_ERROR) throw Fault(file, 1, sf_strerror(out.get()));
}

Samples atSpeed(const Samples& sound, double speed) {
  Samples result;
  AVChannelLayout mono;
  av_channel_layout_default(&mono, 1);
  SwrContext* made = nullptr;
  swr_alloc_set_opts2(&made, &mono, AV_SAMPLE_FMT_FLT, result.rate, &mono, AV_SAMPLE_FMT_FLT,
                      static_cast<int>(std::lround(sound.rate * speed)), 0, nullptr);
  const std::unique_ptr<SwrContext, Close> converter(made);
  if (!converter || swr_init(converter.get()) < 0) throw std::runtime_error("can't change a sound's speed");
  const auto room = static_cast<int>(sound.length() / speed * result.rate) + 1000;
  result.data.resize(static_cast<std::size_t>(room));
  const auto* from = reinterpret_cast<const std::uint8_t*>(sound.data.data());
  auto* to = reinterpret_cast<std::uint8_t*>(result.data.data());
  const int got = swr_convert(converter.get(), &to, room, &from, static_cast<int>(sound.frames()));
  to += sizeof(float) * static_cast<std::size_t>(got);
  const int rest = swr_convert(converter.get(), &to, room - got, nullptr, 0);
  result.data.resize(static_cast<std::size_t>(got + rest));
  return result;
}

void mixIn(Samples& into, const Samples& sound, double at, double decibels) {
  const auto start = static_cast<std::size_t>(std::lround(at * into.rate));
  const auto volume = static_cast<float>(factor(decibels));
  if (into.data.size() < start + sound.data.size()) into.data.resize(start + sound.data.size());
  for (std::size_t i = 0; i < sound.data.size(); ++i) into.data[start + i] += volume * sound.data[i];
}

void trim(Samples& sound, bool start) {
  float peak = 0;
  for (float sample : sound.data) peak = std::max(peak, std::abs(sample));
  const auto heard = [&](float sample) { return std::abs(sample) > peak * .006f; };
  const auto first = start ? std::find_if(sound.data.begin(), sound.data.end(), heard) : sound.data.begin();
  const auto last = std::find_if(sound.data.rbegin(), sound.data.rend(), heard).base();
  if (first >= last) return;
  sound.data.erase(last, sound.data.end());
  sound.data.erase(sound.data.begin(), first);
  // The ends come and go softly, or they click.
  const std::size_t in = std::min<std::size_t>(sound.data.size() / 8, 32);
  const std::size_t out = std::min<std::size_t>(sound.data.size() / 4, 480);
  for (std::size_t i = 0; i < in; ++i) sound.data[i] *= static_cast<float>(i) / static_cast<float>(in);
  for (std::size_t i = 0; i < out; ++i)
    sound.data[sound.data.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(out);
}

double loudness(const Samples& sound) {
  const auto window = static_cast<std::size_t>(sound.rate / 3);
  const auto channels = static_cast<std::size_t>(sound.channels);
  std::vector<double> energy(sound.frames() + 1);
  for (std::size_t channel = 0; channel < channels; ++channel) {
    Filter shelf = headShelf(sound.rate), cut = lowCut(sound.rate);
    double sum = 0;
    for (std::size_t i = 0; i < sound.frames(); ++i) {
      const double heard = cut(shelf(sound.data[i * channels + channel]));
      energy[i + 1] += sum += heard * heard;
    }
  }
  double loudest = 0;
  for (std::size_t i = 1; i < energy.size(); ++i)
    loudest = std::max(loudest, energy[i] - energy[i > window ? i - window : 0]);
  return decibels(std::sqrt(loudest / static_cast<double>(window)));
}

void setLoudness(Samples& sound, double decibels) {
  constexpr float knee = .6f, rest = .95f - knee;
  const auto volume = static_cast<float>(factor(decibels - loudness(sound)));
  for (float& sample : sound.data) {
    sample *= volume;
    const float size = std::abs(sample);
    if (size > knee) sample = std::copysign(knee + rest * std::tanh((size - knee) / rest), sample);
  }
}

void brighten(Samples& sound) {
  Filter shelf = headShelf(sound.rate);
  for (float& sample : sound.data) sample = static_cast<float>(shelf(sample));
}

void addRoom(Samples& sound, double share) {
  // Four echoes that feed themselves, of lengths that have nothing in common, then two that blur them.
  const auto frames = [&](double milliseconds) {
    return static_cast<std::size_t>(milliseconds * sound.rate / 1000);
  };
  sound.data.resize(sound.data.size() + frames(400));
  std::vector<float> wet(sound.data.size());
  for (double length : {23.7, 29.3, 31.1, 37.9}) {
    std::vector<float> echo(frames(length));
    float soft = 0;
    for (std::size_t i = 0; i < wet.size(); ++i) {
      float& old = echo[i % echo.size()];
      wet[i] += old * .25f;
      soft += (old - soft) * .45f;
      old = sound.data[i] + soft * .72f;
    }
  }
  for (double length : {5.1, 1.7}) {
    std::vector<float> echo(frames(length));
    for (std::size_t i = 0; i < wet.size(); ++i) {
      float& old = echo[i % echo.size()];
      const float in = wet[i] + old * .6f;
      wet[i] = old - in * .6f;
      old = in;
    }
  }
  for (std::size_t i = 0; i < wet.size(); ++i) sound.data[i] += wet[i] * static_cast<float>(share);
}

}  // namespace builder
