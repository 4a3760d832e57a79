#include "engine/object/Types.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GraphicType.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Outline.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Shadow.h"
#include "engine/ui/Text.h"

namespace engine {

namespace {

void registerCanvases(Types& types) {
  types.add<Canvas>("Canvas")
      .field("overridesSorting", &Canvas::overridesSorting, &Canvas::setOverridesSorting)
      .field("order", &Canvas::order, &Canvas::setOrder)
      .field("layer", &Canvas::layer, &Canvas::setLayer)
      .field("offScreen", &Canvas::offScreen, &Canvas::setOffScreen);
  types.add<CanvasScaler>("CanvasScaler")
      .field("reference", &CanvasScaler::reference, &CanvasScaler::setReference)
      .field("match", &CanvasScaler::match, &CanvasScaler::setMatch);
  types.add<Raycaster>("Raycaster");
  types.add<Mask>("Mask");
  types.add<CanvasGroup>("CanvasGroup")
      .field("alpha", &CanvasGroup::alpha, &CanvasGroup::setAlpha)
      .field("interactable", &CanvasGroup::interactable, &CanvasGroup::setInteractable)
      .field("blocksTouches", &CanvasGroup::blocksTouches, &CanvasGroup::setBlocksTouches);
}

void registerImages(Types& types) {
  using Style = Image::Style;
  types.values<Style>({{"Whole", Style::Whole},
                       {"Tiled", Style::Tiled},
                       {"FromLeft", Style::FromLeft},
                       {"FromRight", Style::FromRight},
                       {"FromBottom", Style::FromBottom},
                       {"FromTop", Style::FromTop},
                       {"Clockwise", Style::Clockwise},
                       {"CounterClockwise", Style::CounterClockwise}});
  addGraphic<Image>(types, "Image")
      .field("picture", &Image::picture, &Image::setPicture)
      .field("style", &Image::style, &Image::setStyle)
      .field("keepsAspect", &Image::keepsAspect, &Image::setKeepsAspect)
      .field("fillAmount", &Image::fillAmount, &Image::setFillAmount);
  addGraphic<RawImage>(types, "RawImage").field("window", &RawImage::window, &RawImage::setWindow);
}

void registerTexts(Types& types) {
  addGraphic<Text>(types, "Text")
      .field("string", &Text::string, &Text::setString)
      .field("font", &Text::font, &Text::setFont)
      .field("size", &Text::size, &Text::setSize)
      .field("bold", &Text::bold, &Text::setBold)
      .field("readsTags", &Text::readsTags, &Text::setReadsTags)
      .field("alignment", &Text::alignment, &Text::setAlignment)
      .field("alignsByShape", &Text::alignsByShape, &Text::setAlignsByShape)
      .field("lineSpacing", &Text::lineSpacing, &Text::setLineSpacing)
      .field("wraps", &Text::wraps, &Text::setWraps)
      .field("overflows", &Text::overflows, &Text::setOverflows)
      .field("bestFit", &Text::bestFit, &Text::setBestFit)
      .field("smallest", &Text::smallest, &Text::setSmallest)
      .field("largest", &Text::largest, &Text::setLargest);
  const auto addEffect = [&types]<class T>(T*, std::string name) {
    addGraphic<T>(types, std::move(name))
        .field("distance", &T::distance, &T::setDistance)
        .field("fadesAlong", &T::fadesAlong, &T::setFadesAlong);
  };
  addEffect(static_cast<Outline*>(nullptr), "Outline");
  addEffect(static_cast<Shadow*>(nullptr), "Shadow");
}

template <class T>
Description<T> addGroup(Types& types, std::string name) {
  return types.add<T>(std::move(name))
      .field("spacing", &T::spacing, &T::setSpacing)
      .field("padding", &T::padding, &T::setPadding)
      .field("alignment", &T::alignment, &T::setAlignment)
      .field("reversed", &T::reversed, &T::setReversed);
}

void registerLayouts(Types& types) {
  types.values<Alignment>({{"UpperLeft", Alignment::UpperLeft},
                           {"UpperCentre", Alignment::UpperCentre},
                           {"UpperRight", Alignment::UpperRight},
                           {"MiddleLeft", Alignment::MiddleLeft},
                           {"MiddleCentre", Alignment::MiddleCentre},
                           {"MiddleRight", Alignment::MiddleRight},
                           {"LowerLeft", Alignment::LowerLeft},
                           {"LowerCentre", Alignment::LowerCentre},
                           {"LowerRight", Alignment::LowerRight}});
  using Corner = GridLayout::Corner;
  types.values<Corner>({{"UpperLeft", Corner::UpperLeft},
                        {"UpperRight", Corner::UpperRight},
                        {"LowerLeft", Corner::LowerLeft},
                        {"LowerRight", Corner::LowerRight}});
  addGroup<HorizontalLayout>(types, "HorizontalLayout");
  addGroup<VerticalLayout>(types, "VerticalLayout");
  addGroup<GridLayout>(types, "GridLayout")
      .field("cell", &GridLayout::cell, &GridLayout::setCell)
      .field("columns", &GridLayout::columns, &GridLayout::setColumns)
      .field("start", &GridLayout::start, &GridLayout::setStart);
  types.add<LayoutElement>("LayoutElement")
      .field("minimum", &LayoutElement::minimum, &LayoutElement::setMinimum)
      .field("preferred", &LayoutElement::preferred, &LayoutElement::setPreferred)
      .field("flexible", &LayoutElement::flexible, &LayoutElement::setFlexible)
      .field("ignored", &LayoutElement::ignored, &LayoutElement::setIgnored);
  types.add<ContentSizeFitter>("ContentSizeFitter")
      .field("fitsWidth", &ContentSizeFitter::fitsWidth, &ContentSizeFitter::setFitsWidth)
      .field("fitsHeight", &ContentSizeFitter::fitsHeight, &ContentSizeFitter::setFitsHeight);
}

}  // namespace

void registerUiTypes(Types& types) {
  registerCanvases(types);
  registerImages(types);
  registerTexts(types);
  registerLayouts(types);
}

}  // namespace engine
