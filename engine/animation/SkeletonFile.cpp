// The file of a skeleton. One description of it serves reading and writing, so that the two can't differ.

#include <cmath>
#include <cstring>

#include "engine/animation/SkeletonData.h"

namespace engine {

namespace {

// Written lowest byte first, as on a little-endian machine, it stands in the file as 5a 53 4b 31.
constexpr std::uint32_t signature = 0x314b535a;  // "ZSK1"

// Takes the same calls as Reader, so that one transfer() serves both. That is why its methods ask
// for changeable references, though it only reads from them.
class Writer {
 public:
  template <class T>
  void operator()(T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    const auto* from = reinterpret_cast<const std::byte*>(&value);
    bytes.insert(bytes.end(), from, from + sizeof value);
  }
  void operator()(std::string& text) {
    count(text);
    for (char& letter : text) (*this)(letter);
  }
  template <class List>
  void count(List& list) {
    // The count is cut to 16 bits and compared with the real one: 65535 items pass, while 65536
    // would become 0 and is refused.
    auto size = static_cast<std::uint16_t>(list.size());
    if (size != list.size()) throw DataError("a skeleton with too many of something");
    (*this)(size);
  }
  Bytes bytes;
};

class Reader {
 public:
  explicit Reader(const Bytes& bytes) : at_(bytes.data()), left_(bytes.size()) {}
  template <class T>
  void operator()(T& value) {
    static_assert(std::is_trivially_copyable_v<T>);
    if (left_ < sizeof value) throw DataError("a skeleton's file that ends too early");
    std::memcpy(&value, at_, sizeof value);
    at_ += sizeof value;
    left_ -= sizeof value;
    // The comparison is negated so that NaN, which is less than nothing, is refused along with
    // infinity and numbers that are too large.
    if constexpr (std::is_floating_point_v<T>)
      if (!(std::abs(value) < 1e5)) throw DataError("a skeleton with a number out of bounds");
  }
  void operator()(std::string& text) {
    count(text);
    for (char& letter : text) (*this)(letter);
  }
  template <class List>
  void count(List& list) {
    std::uint16_t size = 0;
    (*this)(size);
    // Every item takes a byte at least, so a wrong number can't ask for much memory.
    if (size > left_) throw DataError("a skeleton's file that ends too early");
    // The items are made here, and filled in place by the caller afterwards.
    list.resize(size);
  }
  // Goes by way of a whole number, because a bool that holds a byte other than 0 or 1 is undefined
  // behaviour.
  void operator()(bool& value) {
    std::uint8_t byte = 0;
    (*this)(byte);
    if (byte > 1) throw DataError("a skeleton with neither yes nor no");
    value = byte == 1;
  }
  bool done() const { return left_ == 0; }

 private:
  const std::byte* at_;
  std::size_t left_;
};

// `last` has to be the enum's highest value: one added behind it is refused, in writing as in
// reading, until the call names it. The check comes before the cast back, so no unknown value gets
// into the data.
template <class File, class Choice>
void choice(File& file, Choice& value, Choice last) {
  auto number = static_cast<std::uint8_t>(value);
  file(number);
  if (number > static_cast<std::uint8_t>(last)) throw DataError("a skeleton with an unknown choice");
  value = static_cast<Choice>(number);
}
// The overloads for the items stand further down. They are found all the same, because Writer and
// Reader live in this unnamed namespace and the lookup by argument searches it when the template
// is used.
template <class File, class Item>
void transfer(File& file, std::vector<Item>& list) {
  file.count(list);
  for (Item& item : list) transfer(file, item);
}
template <class File>
void transfer(File& file, Curve& curve) {
  std::vector<Curve::Key> keys = curve.keys();
  file.count(keys);
  for (Curve::Key& key : keys) {
    // Times are kept as whole thousandths in 16 bits, thus from 0 to 65.535: 0.3337 becomes 334
    // and is read as 0.334. The writer rounds its own keys too, so both sides end with the same
    // curve.
    auto thousandths = static_cast<std::uint16_t>(std::lround(key.time * 1000));
    file(thousandths);
    key.time = static_cast<float>(thousandths) / 1000;
    file(key.value);
    choice(file, key.ease, Ease::Hold);
  }
  curve = Curve(std::move(keys));
}
template <class File>
void transfer(File& file, Track& track) {
  file(track.part);
  file(track.property);
  transfer(file, track.curve);
}
template <class File>
void transfer(File& file, KeyedEvent& event) {
  file(event.time);
  file(event.name);
}
template <class File>
void transfer(File& file, Rect& rect) {
  // The order in the braces is the order in the file.
  for (float* value : {&rect.x, &rect.y, &rect.width, &rect.height}) file(*value);
}
template <class File>
void transfer(File& file, SkeletonData::Look& look) {
  file(look.shape);
  file(look.picture);
  transfer(file, look.place);
}
template <class File>
void transfer(File& file, SkeletonData::Part& part) {
  file(part.name);
  file(part.parent);
  for (float* value : {&part.joint.x, &part.joint.y, &part.order, &part.shiftScale}) file(*value);
  transfer(file, part.looks);
}
template <class File>
void transfer(File& file, SkeletonData::Motion& motion) {
  file(motion.name);
  file(motion.length);
  file(motion.loops);
  transfer(file, motion.tracks);
}
template <class File>
void transfer(File& file, SkeletonData::Phrase& phrase) {
  choice(file, phrase.kind, SkeletonData::Phrase::Kind::Adds);
  file(phrase.motion);
  for (float* value : {&phrase.begin, &phrase.length, &phrase.from, &phrase.speed, &phrase.blend})
    file(*value);
  file(phrase.mirrored);
  file(phrase.parts);
  file(phrase.voice);
}
template <class File>
void transfer(File& file, SkeletonData::Clip& clip) {
  file(clip.name);
  file(clip.length);
  file(clip.voice);
  transfer(file, clip.phrases);
  transfer(file, clip.events);
}
// The order and the types of the fields, here and in the overloads above, are the file's format:
// whoever changes them can't read the files written before. When writing, the signature's check
// passes by itself; when reading, `sign` has been replaced by what the file holds.
template <class File>
void transfer(File& file, SkeletonData& skeleton) {
  std::uint32_t sign = signature;
  file(sign);
  if (sign != signature) throw DataError("not a skeleton's file");
  file(skeleton.size);
  transfer(file, skeleton.parts);
  transfer(file, skeleton.motions);
  transfer(file, skeleton.clips);
  transfer(file, skeleton.speech);
}

}  // namespace

// Takes a copy, because both prepare() and transfer() may change what they are given.
Bytes writeSkeleton(SkeletonData skeleton) {
  skeleton.prepare();
  Writer file;
  transfer(file, skeleton);
  // A member isn't moved out by itself on return, so without the move all bytes would be copied.
  return std::move(file.bytes);
}

// Throws DataError for a file that is cut short, too long or out of bounds; the half-filled
// skeleton is dropped then. prepare() runs only once everything has been read.
std::shared_ptr<SkeletonData> readSkeleton(const Bytes& bytes) {
  const auto skeleton = std::make_shared<SkeletonData>();
  Reader file(bytes);
  transfer(file, *skeleton);
  if (!file.done()) throw DataError("a skeleton's file with more in it than there should be");
  skeleton->prepare();
  return skeleton;
}

}  // namespace engine
