#include "common/player/PlayerOptions.h"

#include <gtest/gtest.h>

#include "common/HeardLog.h"
#include "common/MemorySave.h"

namespace Trelvane::Common
{
    class PlayerOptionsTest : public testing::Test
    {
    protected:
        void SetUp() override { Saver::I = MakeRef<MemorySave>(); }
        void TearDown() override { Saver::I.reset(); }
    };

    TEST_F(PlayerOptionsTest, WhatIsStoredIsLoaded)
    {
        HeardLog log;
        auto options = PlayerOptions::Load();
        // Nothing is stored yet: Load reports that and returns the defaults.
        EXPECT_EQ(log.Errors, "PlayerOptions == NULL\n");
        EXPECT_EQ(options.AutoLogin, EAutoLogin::StartGame);
        EXPECT_TRUE(options.NoShadows);

        // A distance of 10 comes back raised to 25, while 20 stays as it is.
        for (const auto& [stored, loaded] : {std::pair(10.0f, 25.0f), {20.0f, 20.0f}})
        {
            options.CameraClipDistance = stored;
            options.Vibrate = false; // true in a record that nobody stored
            options.ResolutionSaved = MapPos(800, 600);
            options.Save();
            const auto read = PlayerOptions::Load();
            EXPECT_EQ(read.CameraClipDistance, loaded);
            EXPECT_FALSE(read.Vibrate);
            EXPECT_EQ(read.ResolutionSaved, MapPos(800, 600));
        }
    }

    TEST_F(PlayerOptionsTest, PresetsSetTheGraphics)
    {
        PlayerOptions options;
        options.QualityPreset = 2;
        options.Language = "Ru";
        options.SetGraphic();
        // Loading without a call of Save shows that SetGraphic has stored the options itself.
        options = PlayerOptions::Load();
        EXPECT_TRUE(options.FPS60 && options.HBAO && !options.NoShadows);
        EXPECT_EQ(options.Render + options.Shadow, 4);
        options.QualityPreset = 7;
        options.DefaultGraphic();
        EXPECT_TRUE(options.HBAO);
        // SetDefault resets the preset and the graphics but keeps the chosen language.
        options.SetDefault();
        EXPECT_EQ(options.QualityPreset, 0);
        EXPECT_FALSE(options.HBAO);
        EXPECT_EQ(options.Language, "Ru");
    }
}
