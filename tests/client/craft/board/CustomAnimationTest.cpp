/*
 * Plays picture sheets through CustomAnimation and records what its callbacks tell: the pictures,
 * the start, the triggers and the end. The frames are run by hand with fixed lengths, so the
 * callbacks can be counted exactly. Animations are queued, looped, killed, replaced from within
 * their own end, and made from a sheet that doesn't exist.
 */
#include "client/craft/animation/CustomAnimation.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/craft/animation/GlobalTime.h"

namespace Trelvane::Client
{
    class CustomAnimationTest : public testing::Test
    {
    protected:
        static constexpr auto Sheet = "Craft/Animations/StatsUp/Red"; // six pictures

        // At twenty pictures a second, a tick of 0.05 seconds is the time of one picture.
        void Ticks(int count)
        {
            while (count-- > 0)
                loop.RunFrame(0.05f);
        }

        CustomAnimation& Make(CustomAnimation::How how, const char* sheet = Sheet)
        {
            return GlobalTime::CreateAnimationForAtlass({}, Object::Create(), sheet, std::move(how));
        }

        FrameLoop loop{0.05f};
    };

    TEST_F(CustomAnimationTest, ItTellsItsPicturesAndItsEndAndGoes)
    {
        // A Link, since the player destroys itself at its end: the Link then tests as false, where
        // a reference would dangle.
        const Link<CustomAnimation> player = &Make({.IsDestroyOnEnd = true, .TimeDelay = 2});
        std::vector<int> told;
        player->ActiveAnimation->OnFrame = [&](int frame) { told.push_back(frame); };
        player->ActiveAnimation->OnEnd = [&] { told.push_back(-1); };
        Ticks(3);
        EXPECT_TRUE(told.empty());
        Ticks(6);
        // The six pictures are numbered from 0, and the first isn't told. The -1 comes from OnEnd
        // and must be last.
        EXPECT_THAT(told, testing::ElementsAre(1, 2, 3, 4, 5, -1));
        EXPECT_FALSE(player);
    }

    TEST_F(CustomAnimationTest, ALoopFollowsTheOneBeforeItAndNeverEnds)
    {
        auto& player = Make({.IsReverse = true, .IsForwardBackward = true});
        std::string names;
        // The last character of a picture's name is its number, so the string shows the order:
        // backward first, then forward, with 0 twice in the middle.
        for (const auto& picture : player.ActiveAnimation->AnimationList)
            names += picture->Name.back();
        EXPECT_EQ(names, "543210012345");

        int starts = 0, thirds = 0, ends = 0;
        const auto next = player.AddAnimationForAtlass(
            Sheet, {.IsLoop = true, .Triggers = {CustomAnimation::AtFrameDelegate(3, [&] { ++thirds; })}});
        next->OnStart = [&] { ++starts; };
        next->OnEnd = [&] { ++ends; };
        // The twelve pictures above go first. The 3 * 6 is three rounds of the loop, and picture 3
        // comes once in each.
        Ticks(13 + 1 + 3 * 6);
        EXPECT_EQ(std::tuple(starts, thirds, ends), std::tuple(1, 3, 0));
        // A loop has no end of its own, but killing the player still calls its OnEnd.
        player.Kill();
        EXPECT_EQ(ends, 1);
    }

    TEST_F(CustomAnimationTest, AnEndThatStartsSomethingNewKeepsThePlayer)
    {
        const Link<CustomAnimation> player = &Make({.IsDestroyOnEnd = true});
        // The new loop starts inside the callback of the old end, so IsDestroyOnEnd must not take
        // the player away afterwards. Twenty ticks are well past the six pictures.
        player->ActiveAnimation->OnEnd = [&] { player->NewAnimationForAtlass(Sheet, {.IsLoop = true}); };
        Ticks(20);
        EXPECT_TRUE(player);
    }

    TEST_F(CustomAnimationTest, ItKeepsItsPaceHoweverLongTheGameRuns)
    {
        constexpr float day = 86'400, frame = 1.0f / 60;
        auto& player = Make({.IsLoop = true});
        int rounds = 0;
        player.ActiveAnimation->OnFrame = [&](int picture) { rounds += picture == 1; };
        // After a day, the steps between floats are 1/128 of a second. A sum of seconds kept in a
        // float would take each frame of 1/60 as 2/128 and run about six per cent slow: some 94
        // rounds, outside the allowed 2. Thirty seconds at twenty pictures make 600, or 100 rounds
        // of six.
        loop.RunFrame(day);
        for (int i = 0; i < 60 * 30; ++i)
            loop.RunFrame(frame);
        EXPECT_NEAR(rounds, 100, 2); // of six pictures, at twenty a second
    }

    TEST_F(CustomAnimationTest, AMissingSheetHasPicturesAndEnds)
    {
        ExpectError("Craft/NoSuchSheet");
        bool hasFlashed = false, hasEnded = false;
        // Whoever waits for a trigger or an end must get it even without the pictures, here up to
        // picture 17.
        auto& player =
            Make({.Triggers = {CustomAnimation::AtFrameDelegate(17, [&] { hasFlashed = true; })}}, "Craft/NoSuchSheet");
        player.ActiveAnimation->OnEnd = [&] { hasEnded = true; };
        Ticks(60);
        EXPECT_TRUE(hasFlashed && hasEnded);
    }
}
