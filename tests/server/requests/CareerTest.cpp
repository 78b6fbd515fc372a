/*
 * Checks what a player carries from one stage of his career to the next. One test spoils a profile
 * so that it looks older and logs in twice to see it mended; the other wins a map, compares the
 * profile before and after, and then tries to enter further locations. In both, the profile is
 * prepared through Arrange, and the server does its work only at the request that follows, so the
 * order of arranging, asking and reading must be kept.
 */
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/WinResult.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        // Adds nothing to the base; it gives the suite its name and, being in an unnamed
        // namespace, stays local to this translation unit.
        class CareerTest : public ServerTest
        {
        };
    }

    // What an earlier server has never counted follows from what it has; what it put into the wrong list moves.
    TEST_F(CareerTest, AnOlderProfileIsMendedOnce)
    {
        auto& anna = PlayOnMap("anna");
        Arrange(anna,
                [](Profile& profile)
                {
                    auto& player = *profile.Player;
                    // Zero marks the profile as not yet mended; without it the login would leave
                    // the rest as it is.
                    profile.Ledger->Mended = 0;
                    // Two kinds of entries share one list: plain ones, and others stored as their
                    // complement. The complement makes 0 tell apart as well, since ~0 is -1.
                    // Mending splits them: 7 stays in Raised, while 0 and 12 go to Carried.
                    profile.Ledger->Raised = {7, ~0, ~12};
                    player.Results = {};
                    player.Results.TotalDays = 150;
                    player.Unlock.Days = 0;
                    player.Unlock.Builds.Progress.resize(3);
                    player.Achivements.ChangeAchivement({40, EAchivement::PerformTasks});
                    player.Achivements.ChangeAchivement({500, EAchivement::DestroyBugs});
                    player.Achivements.ChangeAchivement({7, EAchivement::BuildDefenses});
                    player.Bonuses.Add(EBonus::USturdySole, 11);
                    player.Bonuses.Add(EBonus::D3ArkAccelerator, 2);
                    player.Bonuses.Add(EBonus::BPrimanka, 1);
                    player.Currencies.AddMoney(ECurrency::ChaosTrigger, 2);
                    player.Locations->Finish(ELocation::L5Kovcheg1, 20);
                    player.GetCurrentCharacter()->Equipment->Armor->Price = 99999; // with modules that are out
                });
        Player mended;
        // The second login must find the very same numbers. A mend that ran again and added up
        // would show, for example, 1000 enemies in place of 500.
        for (int login = 0; login < 2; ++login)
        {
            Reconnect(anna);
            ASSERT_EQ(Login(anna, "anna", "password"), EErrorCode::Ok);
            mended = ProfileOf(anna);
            // The counters were emptied and are worked out from what is left: 150 days and 40
            // tasks make 150 + 3 * 40 = 270 citizens, while enemies and buildings are taken over
            // from the achievements as they are.
            EXPECT_EQ(mended.Results.TotalCitizensCount, 150 + 3 * 40);
            EXPECT_EQ(mended.Results.Enemies, 500);
            EXPECT_EQ(mended.Results.Buildings, 7);
            // Days follow from TotalDays, but stop at 100 although he has played 150.
            EXPECT_EQ(mended.Unlock.Days, 100);
            EXPECT_LT(mended.GetCurrentCharacter()->Equipment->Armor->Price, 99999);
            // Of the 11 that lay among the bonuses none stay there, and the collection counts 3.
            // The kinds below change one for one: 2 accelerators, 1 shield, 2 cubes.
            EXPECT_EQ(mended.Unlock.Count(EBonus::USturdySole), 3);
            EXPECT_FALSE(mended.Bonuses.GetBonus(EBonus::USturdySole));
            EXPECT_EQ(mended.Bonuses.Count(EBonus::UskorCitizen), 2);
            EXPECT_EQ(mended.Bonuses.Count(EBonus::B08RaidShield), 1);
            EXPECT_EQ(mended.Currencies.GetMoney(ECurrency::CyberCube), 2);
            EXPECT_EQ(mended.Currencies.GetMoney(ECurrency::Power), 12);
            EXPECT_TRUE(mended.Unlock.Builds.Contains(EBuilding::DLaser)) << "no window offers its forms";
        }
        Arrange(anna,
                [](Profile& profile)
                {
                    EXPECT_EQ(profile.Ledger->Raised, std::vector{7});
                    EXPECT_EQ(profile.Ledger->Carried, (std::vector{0, 12}));
                });
    }

    // What he has won is told before the map is left, and paid to him; the great locations open at their level.
    TEST_F(CareerTest, AWonPlaceOpensTheWay)
    {
        auto& anna = PlayOnMap("anna");
        Arrange(anna,
                [](Profile& profile)
                {
                    auto& targets = *profile.Map->EditHolding().Targets;
                    // Both targets at their maximum make the map a won one; FinishDay 3 is early
                    // enough to count as quick.
                    targets.TargetMain = targets.TargetSave = PlayerTargets::MaxProgress;
                    targets.FinishDay = 3;
                    profile.Map->EditHolding().Counters.Enemies = 40;
                    profile.Player->Rating.Goals.Set(3); // the first colour doubles the pieces
                    profile.Player->GetCurrentCharacter()->Level = 19;
                });
        // Taken before the command, because the rewards are checked as differences: a new player
        // may own some of these things already.
        const auto before = ProfileOf(anna);
        ASSERT_EQ(Command(anna, EServerCommand::EndOfGame), EErrorCode::Ok);
        const auto won = anna.Event<WinResult>(EventCode::WinResult);
        const auto after = ProfileOf(anna);
        int pieces = 0;
        for (const auto& prize : won.Prizes)
        {
            pieces += prize.Count;
            // The growth of each kind must equal the Count of its prize, so this also requires
            // that no two prizes name the same bonus.
            EXPECT_EQ(after.Unlock.Count(prize.GetBonus()) - before.Unlock.Count(prize.GetBonus()), prize.Count);
        }
        EXPECT_EQ(pieces, 5 * 6); // he was quick
        EXPECT_EQ(won.BigPrizes.size(), 3u);
        EXPECT_EQ(after.Bonuses.Count(EBonus::PSecretKnowledge), before.Bonuses.Count(EBonus::PSecretKnowledge) + 4);
        EXPECT_EQ(after.Currencies.GetMoney(ECurrency::Power), before.Currencies.GetMoney(ECurrency::Power) + 12);
        // The enemies counted on the holding are added to the player's results when the game ends.
        EXPECT_EQ(after.Results.Enemies, 40);

        GetTerraCommand eden{"", ELocation::L5Edem};
        eden.StartBonuses = {EStartMapBonus::ExtraClone}; // what his last place gave him, as the lobby sends it back
        EXPECT_NE(AskWith(anna, OperationCode::GetTerra, eden), EErrorCode::Ok) << "his hero is of level 19";
        Arrange(anna,
                [](Profile& profile)
                {
                    profile.Player->GetCurrentCharacter()->Level = 20;
                    profile.Ledger->PlaceBonus = EStartMapBonus::ExtraClone;
                    profile.Player->Achivements.FirstBonuses = {EStartMapBonus::ExtraClone};
                });
        // Read from the snapshot made before the refused attempt. One life less after the
        // successful one therefore also shows that the refusal cost nothing.
        const int lives = after.Currencies.GetLifes();
        EXPECT_EQ(AskWith(anna, OperationCode::GetTerra, eden), EErrorCode::Ok) << LastReply.DebugText;
        EXPECT_EQ(ProfileOf(anna).Currencies.GetLifes(), lives - 1);
        // Level 20 opens L5Edem but not every great location: the same hero is still turned away
        // from L5Kovcheg.
        EXPECT_NE(AskWith(anna, OperationCode::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg}), EErrorCode::Ok);
    }
}
