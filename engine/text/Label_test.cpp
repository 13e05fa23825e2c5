#include "engine/text/Label.h"

#include <random>

#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/text/Font_testing.h"
#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/ui/Canvas.h"

namespace Engine {
namespace {

using testing::ElementsAre;

class LabelTest : public SceneTest {
  protected:
    LabelTest() {
        object.Parent()->Add<Canvas>();
        object.SetSize({300, 200});
        label.Set(&TextFormat::font, TestFont());
        label.Set(&TextFormat::size, 40);
    }
    ~LabelTest() override { Font::ClearFallbacks(); }

    const std::vector<PlacedGlyph>& Glyphs(const std::string& text) {
        label.SetText(text);
        return label.Layout().glyphs;
    }
    std::vector<std::string> Lines(const std::string& text) {
        label.SetText(text);
        std::vector<std::string> lines;
        for (const TextLine& line : label.Layout().lines)
            lines.push_back(text.substr(line.begin, line.end - line.begin));
        return lines;
    }

    SceneObject& object = SceneObject::Create("label", &SceneObject::Create("canvas"));
    Label& label = object.Add<Label>();
};

TEST_F(LabelTest, HidesTheTagsThatItKnowsAndShowsAllOthersAsText) {
    for (auto [text, count] : {std::pair{"<b>a</b><i>b</i><u><s>c", 3},
                               {"<color=#f00>a</color></color>", 1},
                               {"<em>a", 5},
                               {"a < b <b>c", 7},
                               {"<color=mauve>", 13},
                               {"<size=nan>", 10},
                               {"<sprite=0>", 10},
                               {"<b", 2},
                               {"a\r\n\x01"
                                "b",
                                2},
                               {"a\xff\xc3", 3}})
        EXPECT_EQ(Glyphs(text).size(), size_t(count)) << text;
}

TEST_F(LabelTest, TagsNest) {
    auto glyphs = Glyphs(
        "<color=\"#ff0000\">a<color=blue><size=50%><b>b</b></size></color><size=+4>c</color><size=9>d");
    ASSERT_EQ(glyphs.size(), 4u);
    EXPECT_EQ(glyphs[1].color, (Color{0, 0, 1, 1}));
    EXPECT_EQ(glyphs[2].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(glyphs[3].color, std::nullopt);
    EXPECT_TRUE(glyphs[1].style.Has(FontStyle::Bold));
    EXPECT_FALSE(glyphs[2].style.Has(FontStyle::Bold));
    EXPECT_THAT((std::vector{glyphs[0].size, glyphs[1].size, glyphs[2].size, glyphs[3].size}),
                ElementsAre(40, 20, 44, 9));
}

TEST_F(LabelTest, ShowsTagsAsTextIfMarkupIsOff) {
    label.Set(&TextFormat::markup, false);
    EXPECT_THAT(Glyphs("<size=900>a"),
                testing::AllOf(testing::SizeIs(11), testing::Each(testing::Field(&PlacedGlyph::size, 40))));
    label.SetText("<link=x>a</link>");
    EXPECT_THAT(label.Layout().links, testing::IsEmpty());
}

TEST_F(LabelTest, BreaksLinesWhereReadersExpectIt) {
    EXPECT_THAT(Lines("Plant the well-known bow\n\nnow\n"),
                ElementsAre("Plant the well-", "known bow", "", "now", ""));
    EXPECT_THAT(Lines("mmmmmmmmmmmm"), ElementsAre("mmmmmmmm", "mmmm"));
    EXPECT_FALSE(label.Layout().fits);
    object.SetSize({label.PreferredWidth(), label.PreferredHeightAt(label.PreferredWidth())});
    EXPECT_TRUE(label.Layout().fits);

    label.SetText("가나 다라");
    object.SetSize({label.PreferredWidth() - 1, 200});
    EXPECT_THAT(Lines("가나 다라"), ElementsAre("가나 ", "다라"));

    label.SetText("One Three ");
    object.SetSize({label.PreferredWidth() + 1, 200});
    EXPECT_EQ(Lines("One Three — and").at(0), "One ") << "no dash begins a line";

    label.SetText("Репьёв в ");
    object.SetSize({label.PreferredWidth() + 1, 200});
    EXPECT_THAT(Lines("Репьёв в нос"), ElementsAre("Репьёв ", "в нос"));
}

TEST_F(LabelTest, NoWordIsLeftAloneInTheLastLine) {
    const auto shareOfLastLine = [&](TextAlign align, bool isTyped = false) {
        label.Set(&TextFormat::align, align);
        label.Set(&TextFormat::markup, !isTyped);
        const auto& lines = label.Layout().lines;
        EXPECT_EQ(lines.size(), 2u);
        return lines[1].rect.width / lines[0].rect.width;
    };
    label.SetText("Is ready at once, and sows more of itself");
    label.Object().SetSize({label.PreferredWidth() - 1, 400});
    EXPECT_GT(shareOfLastLine(TextAlign::Center), 0.7f);
    EXPECT_GT(shareOfLastLine(TextAlign::Left), 0.4f);
    EXPECT_LT(shareOfLastLine(TextAlign::Left, true), 0.2f) << "it would jump while somebody types";

    label.Object().SetSize({label.PreferredWidth() * 0.7f, 400});
    EXPECT_EQ(shareOfLastLine(TextAlign::Left), shareOfLastLine(TextAlign::Left, true))
        << "no word is left alone";
}

TEST_F(LabelTest, AnOutlineWidensTheSpacesBetweenWords) {
    const auto outline = std::make_shared<FontMaterial>();
    outline->outlineWidth = 0.1f;
    for (const char* text : {"Level 7", "Level\u00a07"}) {
        label.SetMaterial(nullptr);
        label.SetText(text);
        const float plain = label.PreferredWidth();
        label.SetMaterial(outline);
        EXPECT_NEAR(label.PreferredWidth(), plain + 4, 0.01f);
    }
}

TEST_F(LabelTest, AlignsWithinItsMargins) {
    label.Set(&TextFormat::margins, {10, 20, 30, 40});
    label.Set(&TextFormat::align, TextAlign::Right);
    label.Set(&TextFormat::verticalAlign, TextVerticalAlign::Top);
    label.Set(&TextFormat::lineSpacing, 50);
    label.SetText("one \ntwo");
    auto lines = label.Layout().lines;
    EXPECT_NEAR(Distance(lines[0].rect.Max(), {120, 80}), 0, 0.01f);
    EXPECT_NEAR(lines[0].rect.y - lines[1].rect.Max().y, 20, 0.01f);
    EXPECT_NEAR(label.PreferredHeight(), 2 * lines[0].rect.height + 20 + 60, 0.01f);
}

TEST_F(LabelTest, ShrinksToFitAndThenEndsInAnEllipsis) {
    object.SetSize({300, 60});
    label.SetFormat({.font = TestFont(),
                     .autoSize = true,
                     .minSize = 20,
                     .maxSize = 44,
                     .overflow = TextOverflow::Ellipsis});
    label.SetText("Play");
    EXPECT_EQ(label.FontSize(), 44);
    label.SetText("Continue the battle");
    EXPECT_NEAR(label.Layout().lines.at(0).rect.width, 300, 2);
    EXPECT_FALSE(label.Layout().isCut);

    label.SetText("Continue the battle with all the plants that you have, and with some that you lack");
    EXPECT_EQ(label.FontSize(), 20);
    EXPECT_TRUE(label.Layout().isCut);
    ASSERT_EQ(label.Layout().lines.size(), 2u);
    EXPECT_LE(label.Layout().lines[1].rect.width, 300);
    uint32_t last = label.Layout().glyphs.back().index;
    EXPECT_EQ(last, Glyphs("…").at(0).index);
}

TEST_F(LabelTest, ChangesTheCase) {
    uint32_t capital = Glyphs("Ñ").at(0).index;
    label.Set(&TextFormat::style, {FontStyle::SmallCaps});
    EXPECT_EQ(Glyphs("ñ").at(0).index, capital);
    EXPECT_LT(Glyphs("ñ").at(0).size, 40);
}

TEST_F(LabelTest, TakesMissingCharactersFromTheFallbackFonts) {
    EXPECT_EQ(Glyphs("aЖ").at(1).index, 0u);
    Font::AddFallback(TestFallbackFont());
    EXPECT_EQ(label.Layout().glyphs[0].font, TestFont().get());
    EXPECT_EQ(label.Layout().glyphs[1].font, TestFallbackFont().get());
    EXPECT_THROW(Font::FromBytes("no font"), ContentError);
}

TEST_F(LabelTest, AnEmojiIsOneGlyphHoweverManyCodePointsItHas) {
    Font::AddFallback(TestFallbackFont());
    Font::AddFallback(TestEmojiFont());
    for (std::string emoji : {"😀", "❤️", "🇪🇸", "👍🏽", "👨‍👩‍👧‍👦", "1️⃣"}) {
        label.SetText("a" + emoji + "b");
        const TextLayout& layout = label.Layout();
        size_t seen = std::ranges::count_if(layout.glyphs, [](auto& glyph) { return glyph.advance > 0; });
        EXPECT_EQ(seen, 3u) << emoji;
        EXPECT_EQ(layout.glyphs[1].font, TestEmojiFont().get()) << emoji;
        for (float x = 0; x < 300; x += 5) {
            size_t offset = layout.OffsetAt({x - 150, 0});
            EXPECT_TRUE(offset <= 1 || offset > emoji.size()) << emoji << offset;
        }
    }
    EXPECT_EQ(Glyphs("❤")[0].font, TestFallbackFont().get());

    auto picture = TestEmojiFont()->Face().Draw(Glyphs("❤️")[0].index, 20, false, 0);
    const uint8_t* middle = &picture.pixels[4 * (picture.height / 2 * picture.width + picture.width / 2)];
    EXPECT_GT(middle[0], 200);
    EXPECT_LT(middle[2], 100);
    EXPECT_EQ(middle[3], 255);
    EXPECT_NEAR(picture.width, 25, 2);
}

TEST_F(LabelTest, HebrewIsReadFromRightToLeftButLatinWordsWithinItAreNot) {
    Font::AddFallback(TestFallbackFont());
    label.Set(&TextFormat::align, TextAlign::Left);
    auto order = [&](const std::string& text) {
        std::string seen;
        for (const PlacedGlyph& glyph : Glyphs(text))
            seen += std::to_string(glyph.offset) + " ";
        return seen;
    };
    EXPECT_EQ(order("אבג ab"), "7 8 6 4 2 0 ");
    EXPECT_EQ(order("אב abc"), "2 0 4 5 6 7 ");  // most letters are Latin, so the line begins at the left
    EXPECT_EQ(order("abc אב"), "0 1 2 3 6 4 ");
    EXPECT_EQ(order("ab\nאב"), "0 1 5 3 ");

    label.SetText("אבג ");
    const TextLayout& layout = label.Layout();
    EXPECT_GT(layout.CaretAt(0).x, layout.CaretAt(2).x);
    EXPECT_GT(layout.CaretAt(2).x, layout.CaretAt(6).x);
    EXPECT_NEAR(layout.CaretAt(6).x, layout.lines[0].rect.x, 0.01f);
    for (size_t offset : {0, 2, 4, 6, 7})
        EXPECT_EQ(layout.OffsetAt(layout.CaretAt(offset).Center()), offset);
    EXPECT_EQ(layout.RectsOf(2, 6).size(), 1u);
}

TEST_F(LabelTest, FindsAndRecoloursLinks) {
    auto glyphs = Glyphs("a<link=\"terms\">b</link><link=x>c</link>");
    auto onScreen = [&](int glyph) { return object.ToWorld(glyphs[glyph].position + Vector2{5, 5}).XY(); };
    EXPECT_EQ(label.LinkAt(onScreen(0)), -1);
    EXPECT_EQ(label.LinkId(label.LinkAt(onScreen(1))), "terms");
    EXPECT_EQ(label.LinkAt(onScreen(2) + Vector2{0, 90}), -1);

    label.HighlightLink(1, kBlack);
    EXPECT_EQ(label.Mesh().Vertices()[4].color, kWhite);
    EXPECT_EQ(label.Mesh().Vertices()[8].color, kBlack);
}

TEST_F(LabelTest, APointOnACaretLeadsBackToTheCaretsOffset) {
    label.SetText("fiñe day for a walk\n\nx ");
    for (size_t offset : {0, 1, 2, 4, 9, 16, 20, 21, 22, 24})
        EXPECT_EQ(label.Layout().OffsetAt(label.Layout().CaretAt(offset).Center()), offset);
}

TEST_F(LabelTest, BuildsItsMeshAgainOnlyWhenItWouldDiffer) {
    int changes = 0;
    label.TextChanged.Listen([&] { ++changes; });
    label.SetText("a");
    label.Mesh();
    int64_t built = Graphic::MeshesBuilt();
    label.SetText("a");
    object.SetAnchoredPosition({5, 5});
    label.Mesh(1.01f);
    EXPECT_EQ(Graphic::MeshesBuilt(), built);
    EXPECT_EQ(changes, 1);

    label.Mesh(2);
    Font::ClearGlyphs();
    label.Mesh(2);
    EXPECT_EQ(Graphic::MeshesBuilt(), built + 2);
}

TEST_F(LabelTest, NoTextCausesAnErrorOrGrowsTheAtlasWithoutBound) {
    Font::AddFallback(TestFallbackFont());
    const std::string pieces[] = {"<",
                                  ">",
                                  "</",
                                  "<b>",
                                  "<i>",
                                  "<u>",
                                  "</size>",
                                  "<size=99999>",
                                  "<size=-70>",
                                  "<size=1e38%>",
                                  "<color=",
                                  "#12",
                                  "\"",
                                  "<link=",
                                  "<sprite=",
                                  "\n",
                                  " ",
                                  "\xe2\x80",
                                  "\xf0\x9f\x8c\xbb",
                                  "\xcc\x81",
                                  "ab",
                                  "שלום"};
    std::mt19937 random(1);
    for (int round = 0; round < 300; ++round) {
        std::string text;
        for (int i = random() % 40; i > 0; --i)
            text += pieces[random() % std::size(pieces)];
        label.SetFormat({.font = TestFont(),
                         .autoSize = round % 2 == 0,
                         .wraps = round % 3 > 0,
                         .overflow = TextOverflow(round % 5 > 2)});
        object.SetSize({float(round % 7) * 60 - 60, 100});
        label.SetText(text);
        label.Mesh();
        EXPECT_LE(label.Layout().OffsetAt(label.Layout().CaretAt(text.size() / 2).Center()), text.size());
    }

    std::string many = "<size=99999>";
    for (int i = 0; i < 100'000; ++i) {
        int code = 0x100 + i % 0x700;
        many += {char(0xc0 | code >> 6), char(0x80 | (code & 63))};
    }
    label.SetFormat({.font = TestFont()});
    label.SetText(many);
    EXPECT_GT(label.Mesh().Vertices().size(), 100'000u);
    EXPECT_LE(GlyphAtlas::TextureCount(), 6);

    Step(0.1f);
    label.SetText("<size=120>Qz");
    EXPECT_EQ(label.Mesh().Vertices().size(), 8u);
}

}  // namespace
}  // namespace Engine
