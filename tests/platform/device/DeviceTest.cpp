/*
 * Checks what the platform layer tells of the machine, how one screen size steps to the next, and
 * which environment variable decides the language of texts. The first test holds an offscreen
 * window open while it asks; the other two run tables of cases through static functions and need
 * none.
 */
#include <cstdlib>

#include <gtest/gtest.h>

#include "platform/device/Culture.h"
#include "platform/device/Device.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Screen.h"
#include "platform/screen/Window.h"

namespace Trelvane::Platform
{
    TEST(DeviceInfoTest, ItTellsOfTheMachineAndKeepsItsSecret)
    {
        const auto window = Window::Open({.Width = 64, .Height = 64, .IsOffscreen = true});
        ASSERT_TRUE(window) << window.Error();
        const auto info = DeviceInfo::Get();
        EXPECT_EQ(info.Id.size(), 32u);
        EXPECT_EQ(info.Id, DeviceInfo::Get().Id);
        EXPECT_EQ(info.SystemFamily, "Linux");
        EXPECT_GT(info.Memory, 100);
        EXPECT_GT(info.ProcessorCount, 0);
        EXPECT_FALSE(info.Graphics.empty());
        EXPECT_GE(info.LargestTexture, 2048);
        EXPECT_GT(Device::MemoryInUse(), 1'000'000);
    }

    TEST(ScreenTest, AStepLeadsToTheNextSize)
    {
        // A size outside the list steps to its neighbour in the given direction: 1000 by 600 goes
        // up to 1280 by 720 and down to 640 by 480. At either end a step leads nowhere.
        const std::vector<ScreenSize> sizes{{640, 480}, {1280, 720}, {1920, 1080}};
        struct
        {
            ScreenSize From;
            int By;
            ScreenSize To;
        } const cases[] = {{{640, 480}, 1, {1280, 720}},  {{1000, 600}, 1, {1280, 720}},
                           {{1000, 600}, -1, {640, 480}}, {{1920, 1080}, 1, {1920, 1080}},
                           {{640, 480}, -1, {640, 480}},  {{320, 200}, 1, {640, 480}},
                           {{1280, 720}, -1, {640, 480}}, {{2560, 1440}, -1, {1920, 1080}}};
        for (const auto& [from, by, to] : cases)
            EXPECT_EQ(Screen::Next(sizes, from, by), to) << from.Width << ' ' << by;
        EXPECT_EQ(Screen::Next({}, {5, 5}, 1), (ScreenSize{5, 5}));
    }

    TEST(CultureTest, TheOwnersChoiceCounts)
    {
        // LC_ALL goes before LC_MESSAGES and that before LANG, and an empty value counts as unset.
        // What follows a dot or an at sign is dropped, so en_GB@euro becomes en-GB.
        struct
        {
            const char* All;
            const char* Texts;
            const char* Rest;
            const char* Culture;
        } const cases[] = {{"", "", "ru_RU.UTF-8", "ru-RU"},
                           {"", "zh_CN.UTF-8", "ru_RU.UTF-8", "zh-CN"},
                           {"en_GB@euro", "zh_CN", "", "en-GB"},
                           {"C", "", "", "en"},
                           {"", "", "", "en"}};
        for (const auto& [all, texts, rest, culture] : cases)
        {
            ::setenv("LC_ALL", all, 1);
            ::setenv("LC_MESSAGES", texts, 1);
            ::setenv("LANG", rest, 1);
            EXPECT_EQ(Culture::OfTexts(), culture);
        }
    }
}
