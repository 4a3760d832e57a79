// How texts are read, ordered, cut into lines and drawn, in all scripts.

#include <thread>

#include "app/Game.h"
#include "engine/platform/Window.h"
#include "engine/render/PixelImage.h"
#include "engine/text/ArabicForms.h"
#include "engine/text/Characters.h"
#include "engine/text/GlyphPainter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Outline.h"
#include "engine/ui/Text.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

class TextTest : public EngineTest {
 protected:
  TextTest() : EngineTest(withFonts()) {}
  static engine::Setup withFonts() {
    engine::Setup setup;
    setup.assets = gameSetup().assets;
    setup.width = 400;
    setup.height = 200;
    return setup;
  }

  Text& makeText(std::string string, std::string_view font = "Fredoka") {
    if (!canvas) {
      canvas = Object::make("Canvas");
      canvas->add<Canvas>();
      canvas->add<CanvasScaler>().setReference({400, 200});
    }
    Text& text = Object::make("Text", canvas.get())->add<Text>();
    text.setFont(resources().load<Font>(font));
    text.setString(std::move(string));
    return text;
  }
  float widthOf(const std::string& string, std::string_view font = "Fredoka") {
    Text& text = makeText(string, font);
    const float width = text.preferredSize().x;
    destroyNow(text.object());
    return width;
  }
  /// The characters from left to right, as they are drawn.
  static std::string drawn(const std::string& string) {
    const ShapedText text(string, *resources().load<Font>("Fredoka"), 30, false, true);
    std::u32string order;
    text.visitLine(0, text.count(), [&](const Glyph& glyph, float) {
      order.push_back(text.markup().shown[static_cast<std::size_t>(glyph.character)]);
    });
    return utf8(order);
  }

  Ref<Object> canvas;
};

/// From the last character to the first, as the game turns words round; marks among the forms keep their
/// order.
std::string turned(std::string_view formed) {
  const std::u32string from = characters(formed);
  std::u32string result, waiting;
  for (auto c = from.rbegin(); c != from.rend(); ++c) {
    if (*c < 0xFB50) {
      waiting.insert(0, 1, *c);
      continue;
    }
    result += std::exchange(waiting, {}) + *c;
  }
  return utf8(result + waiting);
}

/// Glyphs and places of a word, to compare two ways of writing it.
std::vector<std::pair<std::uint32_t, int>> glyphsOf(const std::string& string,
                                                    std::string_view font = "Baloo Bhaijaan 2") {
  const ShapedText text(string, *resources().load<Font>(font), 30, false, true);
  std::vector<std::pair<std::uint32_t, int>> glyphs;
  text.visitLine(0, text.count(), [&](const Glyph& glyph, float x) {
    glyphs.emplace_back(glyph.id, static_cast<int>((x + glyph.offset.x) * 1000));
  });
  return glyphs;
}

}  // namespace

TEST(Characters, AreCountedOneByOneAndSurviveBrokenBytes) {
  const struct {
    std::string_view text;
    std::u32string_view characters;
  } cases[] = {{"7×8", U"7×8"},
               {"हिं", U"हिं"},
               {"🎈!", U"🎈!"},
               {"a\xC3", U"a\xFFFD"},
               {"\x80z", U"\xFFFDz"},
               {"\xC0\xAF", U"\xFFFD\xFFFD"},
               {"\xED\xA0\x80", U"\xFFFD"}};
  for (const auto& c : cases) EXPECT_EQ(characters(c.text), c.characters) << c.text;
  EXPECT_EQ(utf8(characters("7×8 हिं 🎈")), "7×8 हिं 🎈");
}

TEST(ArabicForms, FollowTheNeighboursAndKeepAllElse) {
  const struct {
    std::string_view text;
    DigitStyle digits;
    std::string_view formed;
  } cases[] = {
      {"بيت", DigitStyle::AsTheyAre, "\uFE91\uFEF4\uFE96"},
      {"سلام", DigitStyle::AsTheyAre, "\uFEB3\uFEFC\uFEE1"},  // lam and alef are one, and join on one side
      {"لَا", DigitStyle::AsTheyAre, "\uFEFB\u064E"},
      {"مُحَمَّد", DigitStyle::AsTheyAre, "\uFEE3\u064F\uFEA4\u064E\uFEE4\u064E\u0651\uFEAA"},
      {"گچ پژ", DigitStyle::AsTheyAre, "\uFB94\uFB7B \uFB58\uFB8B"},
      {"ٹھیک ہے", DigitStyle::AsTheyAre, "\uFB68\uFBAD\uFBFF\uFB8F \uFBA8\uFBAF"},
      {"7 × 8 <b>a</b>!", DigitStyle::AsTheyAre, "7 × 8 <b>a</b>!"},
      {"24", DigitStyle::Arabic, "٢٤"},
      {"24", DigitStyle::Persian, "۲۴"},
      {"24", DigitStyle::Urdu, "۲۴"},
  };
  for (const auto& c : cases) EXPECT_EQ(correct(c.text, c.digits), c.formed) << c.text;
}

TEST_F(TextTest, FormsTurnedRoundLookLikeTheWordItself) {
  for (const std::string word : {"سلام", "مرحبا", "آفرین", "ٹھیک", "الأرقام", "مَرْحَبًا", "مُحَمَّد", "گچ"})
    EXPECT_EQ(glyphsOf(turned(correct(word))), glyphsOf(word)) << word;
}

TEST_F(TextTest, DigitsLookAsTheLanguageWritesThem) {
  for (const std::string digit : {"۴", "۶", "۷"})
    EXPECT_NE(glyphsOf(digit, "Baloo Bhaijaan 2 Persian"), glyphsOf(digit)) << digit;
  EXPECT_EQ(glyphsOf("10", "ZCOOL KuaiLe"), glyphsOf("10", "Fredoka")) << "no empty box in Chinese";
}

TEST_F(TextTest, LettersStandInTheOrderOfTheirScript) {
  const struct {
    std::string_view why;
    std::string string, drawn;
  } cases[] = {
      {"left to right", "7 × 8 = 56", "7 × 8 = 56"},
      {"right to left", "שלום", "םולש"},
      {"words within each other", "אב cd 12 גד", "דג cd 12 בא"},
      {"numbers in a sentence", "אב 12, 34 גד", "דג 34 ,12 בא"},
      {"a sentence that begins in Latin", "Ab אב גד!", "Ab דג בא!"},
      {"brackets turn", "(אב)", ")בא("},
      {"digits alone never turn", "٣ × ٤ = ١٢", "٣ × ٤ = ١٢"},
      {"forms stay as they stand", "\uFE91 12 \uFE96 a", "\uFE91 12 \uFE96 a"},
      {"and so does what is told to", "\u202Dאב גד\u202C", "אב גד"},
      {"vowel signs before their letters", "कि", "कक"},
  };
  for (const auto& c : cases) EXPECT_EQ(drawn(c.string), c.drawn) << c.why;
}

TEST_F(TextTest, TagsChangeLettersAndAllElseIsText) {
  const struct {
    std::string string, shown;
    /// b, i, s or c for each character that a tag changes.
    std::string looks;
  } cases[] = {
      {"a<b>b</b>c", "abc", ".b."},
      {"<B>a</b><I>b</I>", "ab", "bi"},
      {"<b>a<i>b</b>c</i>", "abc", "bbi"},
      {"<size=50>a</size><COLOR=#FF0000>b</color>c", "abc", "sc."},
      {"<color=red>a", "a", "c"},
      {"3 < 4 <u>x</u>", "3 < 4 <u>x</u>",
       "......"
       "........"},
      {"a</b> <size=> <b", "a</b> <size=> <b", "................"},
  };
  for (const auto& c : cases) {
    const Markup markup(characters(c.string), true);
    EXPECT_EQ(utf8(markup.shown), c.shown);
    std::string looks;
    for (int i = 0; i < static_cast<int>(markup.shown.size()); ++i) {
      const LetterLook& look = markup.look(i);
      looks += look.bold ? 'b' : look.slanted ? 'i' : look.size > 0 ? 's' : look.colour ? 'c' : '.';
    }
    EXPECT_EQ(looks, c.looks) << c.string;
  }
}

TEST_F(TextTest, LinesBreakAtWordsAndTellWhereTheyBegin) {
  const struct {
    std::string_view why;
    std::string string, fits;
    std::vector<int> starts;
    std::string_view font = "Fredoka";
  } cases[] = {
      {"words", "one two three", "one two", {0, 8}},
      {"blanks at the end take no room", "one    two", "two", {0, 7}},
      {"tags are counted", "<b>o</b>ne two", "onee", {0, 11}},
      {"line feeds", "a\n\nb\n", "long enough", {0, 2, 3, 5}},
      {"a word that is too long", "abcdefgh", "abcde", {0, 5}},
      {"no blanks in Thai", "สวัสดีครับยินดี", "สวัสดีครับยิน", {0, 10}, "Mali"},
      {"nor in Burmese", "မြန်မာဘာသာစကား", "မြန်မာဘာသာ", {0, 10}, "Noto Sans Myanmar"},
      {"Burmese syllables stay whole", "ပျော်စရာဂိမ်း", "ပျော်စရာဂိ", {0, 8}, "Noto Sans Myanmar"},
      {"even on a line that is too narrow", "ဂိမ်း", "ဂိ", {0}, "Noto Sans Myanmar"},
      {"a repeated Thai word has its sign beside it", "ให้เพื่อน ๆ", "ให้เพื่อน", {0, 3}, "Mali"},
      {"Japanese phrases", "かけ算の九九を", "かけ算の九九", {0, 4}, "M PLUS Rounded 1c"},
      {"or what has blanks between them",
       "メッセージが たすかります",
       "メッセージが た",
       {0, 7},
       "M PLUS Rounded 1c"},
      {"Korean words", "함께 놀아요", "함께 놀아", {0, 3}, "Jua"},
      {"words in drawing order are read from the end", "\uFE8F \uFE91\uFE8F a", "\uFE91\uFE8F a", {2, 0}},
      {"a closing quotation mark", "Da „Wie?“ Ihr", "Da „Wie?", {0, 3, 10}},
      {"nothing", "", "a", {0}},
  };
  for (const auto& c : cases) {
    Text& text = makeText(c.string, c.font);
    text.setAlignment(Alignment::MiddleLeft);
    text.placement().setSize({widthOf(c.fits, c.font), 100});
    EXPECT_EQ(text.lineStarts(), c.starts) << c.why;
  }
}

TEST_F(TextTest, NoWordIsLeftOverForTheLastLine) {
  Text& text = makeText("one two three four", "Fredoka");
  text.placement().setSize({widthOf("one two three fou", "Fredoka"), 100});
  EXPECT_EQ(text.lineStarts(), (std::vector{0, 8}));
  text.setAlignment(Alignment::MiddleLeft);
  EXPECT_EQ(text.lineStarts(), (std::vector{0, 14})) << "written from the side, a line is filled first";
}

TEST_F(TextTest, ArabicLinesLeaveRoomForUnjoinedLetters) {
  const std::string words = "هيا نلعب مع الأرقام ونتعلم الضرب";
  Text& text = makeText(words, "Baloo Bhaijaan 2");
  text.placement().setSize({text.preferredSize().x, 100});
  EXPECT_EQ(text.lineStarts().size(), 1u) << "what fits as a whole stays whole";
  text.placement().setSize({widthOf("هيا نلعب مع الأرقام", "Baloo Bhaijaan 2"), 100});
  ASSERT_GE(text.lineStarts().size(), 2u);
  EXPECT_LT(text.lineStarts()[1], 20) << "the words that fit when joined don't when they aren't";
}

TEST_F(TextTest, BestFitIsTheLargestSizeThatFits) {
  const struct {
    std::string string;
    Vec2 room;
    float smallest, largest;
  } cases[] = {{"56", {100, 60}, 10, 200},
               {"Learn the tables step by step", {200, 80}, 10, 200},
               {"Multiplication table", {90, 200}, 2, 60},
               {"small enough", {380, 100}, 2, 20},
               {"no whole number", {380, 100}, 2, 20.5f},
               // At one of the sizes in between, a line is as wide as the room to a hair.
               {"There are 5 little trees. 3 mangos hang on each tree. How many mangos are there?",
                {358, 306},
                16,
                38},
               {"too long for such a tiny box", {30, 10}, 12, 40},
               {"at its smallest", {380, 100}, 7.1f, 5}};
  for (const auto& c : cases) {
    Text& text = makeText(c.string);
    text.placement().setSize(c.room);
    text.setBestFit(true);
    text.setSmallest(c.smallest);
    text.setLargest(c.largest);
    const auto fits = [&](float size) {
      Text& same = makeText(c.string);
      same.placement().setSize(c.room);
      same.setSize(size);
      float widest = 0;
      for (std::size_t at = 0; at < c.string.size();) {  // no word may be cut
        const std::size_t end = std::min(c.string.find(' ', at), c.string.size());
        same.setString(c.string.substr(at, end - at));
        widest = std::max(widest, same.preferredSize().x);
        at = end + 1;
      }
      same.setString(c.string);
      return widest <= c.room.x && same.preferredSize().y <= c.room.y;
    };
    const float size = text.shownSize();
    EXPECT_TRUE(size == c.smallest || fits(size)) << c.string << " at " << size;
    EXPECT_TRUE(size + 1 > c.largest || !fits(size + 1)) << c.string << " at " << size;
  }
}

namespace {

/// How many pixels of a picture have this colour.
int count(const PixelImage& image, std::uint32_t rgb) {
  const std::uint32_t stored = (rgb & 0xFF) << 16 | (rgb & 0xFF00) | rgb >> 16 | 0xFF000000;
  return static_cast<int>(std::count(image.pixels.begin(), image.pixels.end(), stored));
}

}  // namespace

TEST_F(TextTest, TagsGiveLettersAColourOfTheirOwn) {
  Text& text = makeText("<color=#FF0000>8</color>8");
  text.setSize(100);
  text.setColour(Colour::hex(0x0000FF));
  frames(1);
  const PixelImage blue = canvases().capture();
  EXPECT_GT(count(blue, 0xFF0000), 1000);
  EXPECT_GT(count(blue, 0x0000FF), 1000);
  text.setColour(Colour::hex(0x00FF00, 0.5f));
  const PixelImage faded = canvases().capture();
  EXPECT_EQ(count(faded, 0x800000), count(blue, 0xFF0000)) << "fades with the rest";
  EXPECT_EQ(count(faded, 0x008000), count(blue, 0x0000FF));
  text.setMaterial(Material::grey());
  text.setColour(Colour::hex(0x0000FF));
  EXPECT_GE(count(canvases().capture(), 0x1C1C1C), count(blue, 0x0000FF)) << "as bright as blue looks";
}

TEST_F(TextTest, OutlinesStandBehindTheirWordsAndFollowThem) {
  Text& text = makeText("8");
  Outline& outline = text.object().add<Outline>();
  text.setSize(100);
  frames(1);
  const int letter = count(canvases().capture(), 0xFFFFFF);
  outline.setColour(Colour::hex(0xFF0000));
  outline.setDistance({5, -5});
  PixelImage picture = canvases().capture();
  EXPECT_EQ(count(picture, 0xFFFFFF), letter) << "nothing covers the letter";
  const int rim = count(picture, 0xFF0000);
  EXPECT_GT(rim, 500);
  text.setString("88");
  EXPECT_GT(count(canvases().capture(), 0xFF0000), rim * 3 / 2);
  text.setEnabled(false);
  EXPECT_EQ(count(canvases().capture(), 0xFF0000), 0);
}

TEST_F(TextTest, SizesComeAndGoWithoutDisturbingWhatIsShown) {
  Text& stays = makeText("Stay 56");
  Text& changes = makeText("Abcdefgh");
  changes.setAlpha(0.001f);
  frames(1);
  const PixelImage before = canvases().capture();
  for (float size = 20; size < 380; size += 3) {
    changes.setSize(size);
    canvases().capture();
  }
  EXPECT_EQ(canvases().capture().pixels, before.pixels);
  stays.refresh();
  EXPECT_EQ(canvases().capture().pixels, before.pixels);
}

TEST_F(TextTest, TurnedLettersShowNothingOfTheirNeighbours) {
  Text& turned = makeText("?");
  turned.setSize(100);
  turned.placement().setRotation(5);
  frames(1);
  const PixelImage before = canvases().capture();
  turned.setString("");
  Text& others = makeText("HHHHHH");
  for (float size = 90; size < 130; size += 1) {
    others.setSize(size);
    canvases().capture();
  }
  others.setString("");
  turned.setString("?");
  EXPECT_EQ(canvases().capture().pixels, before.pixels);
}

TEST_F(TextTest, LettersMeetThePixelsAtEveryWindowSize) {
  Text& text = makeText("8");
  text.placement().setAnchoredPosition({13.3f, 7.7f});
  const Face& face = *text.font()->face('8', false);
  const ShapedText shaped("8", *text.font(), 30, false, false);
  std::uint32_t id = 0;
  shaped.visitLine(0, 1, [&](const Glyph& glyph, float) { id = glyph.id; });
  for (const int height : {200, 317, 453, 720}) {
    window().resize(height * 2, height);
    frames(3);
    std::vector<std::uint8_t> seen;
    for (const std::uint32_t pixel : canvases().capture().pixels)
      if ((pixel & 255) != 0) seen.push_back(static_cast<std::uint8_t>(pixel));
    const auto isSeen = [&](int quarter) {
      std::vector<std::uint8_t> drawn =
          paintGlyph(face, id, {std::round(240 * static_cast<float>(height) / 200) / 8, quarter}).opacities;
      std::erase(drawn, 0);
      const auto alike = [](int a, int b) { return std::abs(a - b) < 3; };
      return std::equal(drawn.begin(), drawn.end(), seen.begin(), seen.end(), alike);
    };
    EXPECT_TRUE(isSeen(0) || isSeen(1) || isSeen(2) || isSeen(3)) << height;
  }
}

TEST_F(TextTest, FontsOpenAndCloseOnManyThreadsAtOnce) {
  std::ifstream in(gameSetup().assets + "/font-fredoka/fredoka-latin-600-normal.woff2", std::ios::binary);
  const std::string read{std::istreambuf_iterator<char>(in), {}};
  const auto* const start = reinterpret_cast<const std::byte*>(read.data());
  const Bytes file(start, start + read.size());
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i)
    threads.emplace_back([&file] {
      for (int again = 0; again < 200; ++again) EXPECT_TRUE(Face(file).has('7'));
    });
  for (std::thread& thread : threads) thread.join();
}
