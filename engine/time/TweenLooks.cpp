// Tweens of what is seen and heard: the component itself is the target.
#include "engine/audio/AudioSource.h"
#include "engine/time/TweenState.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"

namespace engine {

namespace {

using Values = TweenProperty::Values;

// All four channels move as one value, so this tween also writes the alpha and competes with a
// tweenAlpha on the same graphic.
constexpr TweenProperty colour{
    [](Referable& target, Values& values) {
      const Colour now = static_cast<Graphic&>(target).colour();
      values = {now.r, now.g, now.b, now.a};
    },
    [](Referable& target, const Values& values) {
      static_cast<Graphic&>(target).setColour({values[0], values[1], values[2], values[3]});
    }};
/// One number of a component.
template <class C, auto get, void (C::*set)(float)>
constexpr TweenProperty number{
    // std::invoke takes a member function as well as a lambda, which the alpha of a graphic needs.
    // The cast isn't checked: the target must really be a C.
    [](Referable& target, Values& values) { values = {std::invoke(get, static_cast<const C&>(target))}; },
    [](Referable& target, const Values& values) { (static_cast<C&>(target).*set)(values[0]); }};

// Read out of the colour but written through setAlpha, so the tween doesn't write back red, green
// and blue.
constexpr auto& alpha = number<Graphic, [](const Graphic& g) { return g.colour().a; }, &Graphic::setAlpha>;
constexpr auto& groupAlpha = number<CanvasGroup, &CanvasGroup::alpha, &CanvasGroup::setAlpha>;
constexpr auto& fill = number<Image, &Image::fillAmount, &Image::setFillAmount>;
constexpr auto& scrollX =
    number<ScrollView, &ScrollView::horizontalPosition, &ScrollView::setHorizontalPosition>;
constexpr auto& scrollY = number<ScrollView, &ScrollView::verticalPosition, &ScrollView::setVerticalPosition>;
constexpr auto& value = number<Slider, &Slider::value, &Slider::setValue>;
constexpr auto& volume = number<AudioSource, &AudioSource::volume, &AudioSource::setVolume>;

}  // namespace

Tween tweenColour(Ref<Graphic> target, Colour to, double seconds) {
  return startTween(*target, colour, {to.r, to.g, to.b, to.a}, seconds);
}
Tween tweenAlpha(Ref<Graphic> target, float to, double seconds) {
  return startTween(*target, alpha, {to}, seconds);
}

Tween tweenAlpha(Ref<CanvasGroup> target, float to, double seconds) {
  return startTween(*target, groupAlpha, {to}, seconds);
}
// The eased number goes to the setter as it is; an ease that overshoots goes beyond the goal for a
// while.
Tween tweenFill(Ref<Image> target, float to, double seconds) {
  return startTween(*target, fill, {to}, seconds);
}
Tween tweenMaterial(Ref<Graphic> target, std::string name, float to, double seconds) {
  // Asks for the material at each call instead of keeping one. A graphic without a material of its
  // own starts from a default one.
  const auto now = [target] { return target->material().value_or(Material()); };
  // The start number is looked up when the tween begins, not here, so changes during a delay
  // count.
  return tweenNumber([now, name] { return now().number(name); }, to, seconds,
                     target->bind([target, now, name](float value) {
                       // Takes a fresh copy, changes the one number and sets it again, so tweens
                       // of other numbers of the same material don't undo each other.
                       Material changed = now();
                       changed.setNumber(name, value);
                       target->setMaterial(changed);
                     }));
}
Tween tweenHorizontalScroll(Ref<ScrollView> target, float to, double seconds) {
  return startTween(*target, scrollX, {to}, seconds);
}
Tween tweenVerticalScroll(Ref<ScrollView> target, float to, double seconds) {
  return startTween(*target, scrollY, {to}, seconds);
}
Tween tweenValue(Ref<Slider> target, float to, double seconds) {
  return startTween(*target, value, {to}, seconds);
}
Tween tweenVolume(Ref<AudioSource> target, float to, double seconds) {
  return startTween(*target, volume, {to}, seconds);
}

}  // namespace engine
