/*
 * Checks colours that are read from text and written to it, curves between their keys and outside
 * them, and gradients that keep colour and opacity in separate lists of keys.
 */
#include <gtest/gtest.h>

#include "platform/maths/Curve.h"
#include "platform/maths/Gradient.h"

namespace Trelvane::Platform
{
    TEST(ColorTest, ReadsWhatPeopleWrite)
    {
        struct Case
        {
            const char* Text;
            std::optional<Color> Expected;
        };
        // "#12 456" and "#-1-1-1" have the right number of characters, but a lenient number reader
        // would accept the space or the minus, so length alone isn't enough to refuse them.
        const Case cases[] = {{"#fff", Color::White},
                              {"#FF8000", Color::FromBytes(255, 128, 0)},
                              {"#ff800040", Color::FromBytes(255, 128, 0, 64)},
                              {"Yellow", Color::Yellow},
                              {"GREY", Color::Gray},
                              {"", std::nullopt},
                              {"#", std::nullopt},
                              {"#12345", std::nullopt},
                              {"#12 456", std::nullopt},
                              {"#-1-1-1", std::nullopt},
                              {"mauve", std::nullopt}};
        for (const auto& one : cases)
            EXPECT_EQ(Color::Parse(one.Text), one.Expected) << one.Text;
        EXPECT_EQ(Color::Parse(Color::FromBytes(1, 20, 255, 7).ToText()), Color::FromBytes(1, 20, 255, 7));
        // Shares are cut to between 0 and 1: 2 gives ff, -1 gives 00, and 0.5 * 255 = 127.5 is
        // rounded up to 128, which is 80.
        EXPECT_EQ((Color{2, -1, 0.5f, 1}).ToText(), "#ff0080ff");
    }

    TEST(ColorTest, CurvesPassThroughTheirKeysAndAreLevelOutside)
    {
        const Curve curve{{{1, 10, 0, 0}, {2, 20, 0, 0}, {4, 0, 0, 0}}};
        const std::pair<float, float> points[] = {{0, 10}, {1, 10}, {1.5f, 15}, {2, 20}, {3, 10}, {4, 0}, {9, 0}};
        for (const auto& [time, value] : points)
            EXPECT_NEAR(curve.At(time), value, 0.001f) << time;
        // From 2 at time 0 to 4 at time 10: a quarter of the way is 2 + 0.5.
        EXPECT_NEAR(Curve::Straight(0, 2, 10, 4).At(2.5f), 2.5f, 0.001f);
        EXPECT_EQ(Curve().At(0.3f), 0.3f);
    }

    TEST(ColorTest, GradientsMixColourAndOpacityApart)
    {
        const Gradient gradient{{{0, Color::Red}, {1, Color::Blue}}, {{0.5f, 1}, {1, 0}}};
        EXPECT_EQ(gradient.At(0.25f), (Color{0.75f, 0, 0.25f, 1}));
        // Colour is three quarters of the way from 0 to 1, opacity only halfway from 0.5 to 1.
        EXPECT_EQ(gradient.At(0.75f), (Color{0.25f, 0, 0.75f, 0.5f}));
        EXPECT_EQ(Gradient().At(0.5f), Color::White);
    }
}
