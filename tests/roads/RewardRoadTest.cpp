// What the player is told and given: a level, a chest, a coat of arms, warnings, and the end of a mission.

#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/lobby/rewards/LobbyWinPriseController.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/windows/LootgetController.h"
#include "client/ui/windows/WinnerController.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Adds nothing to the common road; it gives these tests a suite name of their own to be
        // run under.
        class RewardRoadTest : public WorldRoad
        {
        };
    }

    // Walks through the windows one after another in a single game. Each must be gone before the
    // next is called up, since a window left open would still be there for the following taps and
    // pictures.
    TEST_P(RewardRoadTest, ALevelAChestAWarningAndAMissionsEnd)
    {
        MakeHero(
            [](auto& profile)
            {
                constexpr int untilTheNextStep = 600;

                Calm(profile);
                auto& map = profile.Map->Edit();
                const auto boss = map.SetBoss(EMob::BossBaron, {Field(map).X, Field(map).Y + 1});
                boss->Force = 3;
                // The running countdown starts at the full interval, so the boss begins with a
                // whole wait before his next action.
                boss->TimeToAction = boss->CurTimeToAction = untilTheNextStep;
                boss->AddProgress(boss->Target, 13);
                map.Players.at(0)->Targets->FinishDay = 2;
                auto& hero = *profile.Player->GetCurrentCharacter();
                // One point short of the next level: if that takes 100, he has 99, and the single
                // kill below is enough.
                hero.Experience = hero.NextLevelExperience() - 1;
            });
        ASSERT_TRUE(PlayInWorld(
            [](Newcomer& player)
            {
                FixTheDice();
                player.Look("AttackingBosses");

                // The hero is named as the killer, so the experience goes to him and the level
                // window opens by itself.
                Summon(EMob::BugWarrior, 3).Person->Death(&HeroUnit(), false);
                player.Await("#LevelupController(Clone)");
                player.Look("Level", 0.7F);
                player.AwaitGone("#LevelupController(Clone)");

                // The chest is opened directly with a fixed content of three different kinds, an
                // item, a collection piece and money, so the pictures do not depend on what a
                // battle would drop.
                UIObjects::Lootget()->Show({.Items = {AnyItem(EBonus::HealBox, 2), AnyItem(ECollection::T1Ether, 5),
                                                      AnyItem(ECurrency::Gold, 300)}});
                player.Await("#Box");
                player.Wait(1);
                player.Tap("#Box");
                player.Look("Chest", 2.5F);
                player.Tap("#Box");
                player.Look("MoreOfIt", 1.5F);
                // The third tap closes the box. If a tap were lost or one more were needed, the
                // wait for it to go would fail.
                player.Tap("#Box");
                player.AwaitGone("#Box");

                UIObjects::Winner()->Show({.Type = EGerb::Boss});
                player.Look("CoatOfArms", 3);
                // Nothing is tapped here: the coat of arms leaves by itself, and the current
                // sub-screen tells when it has.
                player.PlayUntil("the world again",
                                 [] { return UIController::I->SubScreen() != ESubScreen::OuterWinner; });
                player.Wait(1);

                UIController::I->GoToLobby(ESubScreen::LobbyLobby, 0);
                player.Await(LocalText::Get("Продолжить"));
                // The end of the mission is asked of the server from the lobby, so the flag has to
                // be awaited and not expected at once.
                ServerController::Game->SendAddBonus(EServerCommand::EndOfGame);
                player.Await("#Flag");
                player.Look("MissionComplete", 3);
                player.Tap("#Flag");
                player.Look("Prizes", 2);
                // The prizes are there only after the flag was tapped. Each is pressed at the
                // place of its own title, so the loop fits any number of them and any screen size.
                for (const auto& prize : UIObjects::LobbyWin()->Prises.Instances)
                    player.Press(UIImages::PixelOf(*prize->Title));
                player.Await("#Flag"); // back when the last one is uncovered
                player.Tap("#Cover");
                player.Look("Uncovered", 2);
                player.Tap("#Flag");
                player.AwaitGone("#Flag");
                // The button seen before the mission's end shows that the player is back in the
                // lobby.
                player.Await(LocalText::Get("Продолжить"));
            }));
        // Looks into the profile after the game has ended: the level must have been kept, not
        // merely announced by a window.
        Arrange([](auto& profile) { EXPECT_EQ(profile.CurrentHero()->Level, 1); });
    }

    WALK(RewardRoadTest, Twice)
}
