/*
 * Checks how tagged text is parsed and how it is laid out in lines. RichText::Parse takes the tags
 * out and leaves the signs, each with a look; TextLayout then breaks the signs into lines, aligns
 * them and converts between an index and a place. The layout tests share the fixture's Settings,
 * and whatever a test changes there holds for its later layouts.
 */
#include "platform/drawing/TextLayout.h"

#include <gmock/gmock.h>

#include "base/Utf8.h"
#include "platform/interface/Theme.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;

    TEST(RichTextTest, TagsSetColourSizeAndWeight)
    {
        // The colour ends while the bold part inside it is still open, so tags need not close in
        // the reverse order. The short #f80 doubles each digit to ff8800, which is 255, 136, 0.
        const auto rich = RichText::Parse("a<color=#f80>b<b>c</color>d</b><size=12>e</size>");
        EXPECT_EQ(rich.Signs, U"abcde");
        const auto look = [&](size_t at) { return rich.Looks[rich.LookOf[at]]; };
        const Color orange = Color::FromBytes(255, 136, 0);
        EXPECT_EQ(look(0), RichText::Look{});
        EXPECT_EQ(look(1), (RichText::Look{orange, {}, false}));
        EXPECT_EQ(look(2), (RichText::Look{orange, {}, true}));
        EXPECT_EQ(look(3), (RichText::Look{{}, {}, true})); // the colour has ended, the bold part goes on
        EXPECT_EQ(look(4), (RichText::Look{{}, 12, false}));
    }

    TEST(RichTextTest, WhatIsNoTagStaysAsItIsWritten)
    {
        // Unknown names and colours, an end without a start, sizes out of range and tags cut short
        // all have to come back sign for sign.
        for (const char* text :
             {"a < b > c", "<color=nothing>a", "</b>", "<size=-4>a", "<size=201>a", "<i>a</i>", "a<", "<color=#ff"})
            EXPECT_EQ(ToUtf8(RichText::Parse(text).Signs), text);
        // With false even a proper tag is left as text.
        EXPECT_EQ(ToUtf8(RichText::Parse("<b>a</b>", false).Signs), "<b>a</b>");
    }

    class TextLayoutTest : public testing::Test
    {
    protected:
        TextLayout::Settings Settings{.Font = Theme::Current().TextOf("Text").Font, .Size = 20};

        // What stands in each line.
        std::vector<std::string> Lines(const std::string& text, float width)
        {
            // The width stays in Settings after the call, so a later WidthOf measures under it.
            Settings.Width = width;
            const TextLayout layout(text, Settings);
            const auto signs = RichText::Parse(text).Signs;
            std::vector<std::string> lines;
            for (const auto& line : layout.Lines())
            {
                // From and To count signs without tags, not bytes, and To is one past the end.
                // That is why the parsed signs are cut here and not the text itself.
                lines.push_back(
                    ToUtf8(signs.substr(static_cast<size_t>(line.From), static_cast<size_t>(line.To - line.From))));
                EXPECT_LE(line.Right - line.Left, width > 0 ? width : 1e9f) << lines.back();
            }
            return lines;
        }

        float WidthOf(const std::string& text) { return TextLayout(text, Settings).Size().X; }
    };

    TEST_F(TextLayoutTest, LinesBreakWhereAReaderExpectsIt)
    {
        const float width = WidthOf("Сервер не отвечает");
        EXPECT_THAT(Lines("Сервер не отвечает. Проверьте связь.", width + 10),
                    ElementsAre("Сервер не отвечает. ", "Проверьте связь."));
        // The line is too narrow for all three words, and the no-break space forbids parting the
        // last two, so both move down together.
        EXPECT_THAT(Lines("Сервер не\u00a0отвечает", width - 10), ElementsAre("Сервер ", "не\u00a0отвечает"));
        // A line break at the very end opens one more, empty line. Width 0 sets no limit.
        EXPECT_THAT(Lines("a\n\nb\n", 0), ElementsAre("a", "", "b", ""));
        EXPECT_THAT(Lines("бело-зелёный", WidthOf("бело-зел")), ElementsAre("бело-", "зелёный"));
        EXPECT_THAT(Lines("Автоматизация", WidthOf("Автомат")), ElementsAre("Автомат", "изация")); // longer than a line
        EXPECT_THAT(Lines("", 100), ElementsAre(""));
    }

    TEST_F(TextLayoutTest, AWordStandsInTheMiddleAlsoWithBlanksAroundIt)
    {
        Settings.Align = EAlign::Middle;
        const TextLayout word("Forging", Settings), padded("      Forging      ", Settings);
        // Six blanks stand before the F, so its index is 6 in the padded text and 0 in the other.
        EXPECT_NEAR(padded.Signs()[6].At.X, word.Signs()[0].At.X, 0.01f);
    }

    TEST_F(TextLayoutTest, SizesAndFontsMixInALine)
    {
        const TextLayout plain("12 480", Settings), mixed("12 <size=40>480</size> \ue950★", Settings);
        EXPECT_GT(mixed.Lines()[0].Top - mixed.Lines()[0].Bottom,
                  (plain.Lines()[0].Top - plain.Lines()[0].Bottom) * 1.8f);
        // Signs of size 20 and 40 stand on one base line, although the line has grown with the
        // larger ones.
        for (const auto& sign : mixed.Signs())
            EXPECT_EQ(sign.At.Y, mixed.Lines()[0].Base);
        const auto& signs = mixed.Signs();
        // The tags do not count: 12, a blank, 480 and another blank take 0 to 6, so the two icons
        // are 7 and 8.
        EXPECT_NE(signs[0].Face, signs[7].Face); // icons come from another font
        EXPECT_EQ(signs[7].Face, signs[8].Face);
        EXPECT_EQ(WidthOf("111"), WidthOf("888")); // numbers in a column line up
    }

    TEST_F(TextLayoutTest, ASignThatFitsNoPageIsNothingToDraw)
    {
        const auto& face = *Settings.Font->Regular;
        const auto sign = face.Shape(U"M").at(0).Number;
        EXPECT_GT(face.PictureOf(sign, 40 * FontFace::Parts, 0, 0).Size.X, 0);
        // A sign too large gives a picture without width instead of a failure.
        for (const int size : {3000, 16'000})
            EXPECT_EQ(face.PictureOf(sign, size * FontFace::Parts, 0, 0).Size.X, 0) << size;
    }

    TEST_F(TextLayoutTest, AWritingMarkFindsItsPlace)
    {
        Settings.Align = EAlign::End;
        const TextLayout layout("Ёж и\nуж", Settings);
        // Seven signs, the line break among them, have eight places, since the mark can also stand
        // after the last. The small shift moves the point off the exact place and up into the
        // line.
        for (int index = 0; index <= layout.Count(); ++index)
            EXPECT_EQ(layout.IndexAt(layout.PlaceOf(index) + Vector2{0.1f, 5}), index);
        EXPECT_EQ(layout.IndexAt({-1000, 0}), 0);
        // Y grows upwards, so this point is below the last line and right of it, which gives the
        // end of the text.
        EXPECT_EQ(layout.IndexAt({1000, -1000}), 7);
        EXPECT_NEAR(layout.PlaceOf(4).X, 0, 0.01f); // lines end there
    }
}
