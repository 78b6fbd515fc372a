// What lies over the world: the bars, the menu and the windows that end a battle.

#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/rewards/LootboxInfoController.h"
#include "client/lobby/rewards/LootboxItemController.h"
#include "client/lobby/rewards/LootboxUIController.h"
#include "client/quests/map/TaskMapController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/TargetGroupController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Walks a hero through what is drawn over the world and checks that each window gives way
        // to the next. The first test plays one long session: its helpers share one hero and one
        // screen, so each puts back what it changed or leaves the screen as the following one
        // needs it, and the defeat comes last. The second test changes the battle's state while a
        // window is open and checks that the window stays in charge. Profiles are prepared before
        // the session starts, and what is gained or spent in it is awaited from the server.
        class HudRoadTest : public WorldRoad
        {
        };

        // Gives the profile two boxes, one made with 12 for luck, mastery and multikill and one
        // with 0 for each. It has to run while the hero is being made, before the session loads
        // him.
        void AddBoxes(Trelvane::Server::Profile& profile)
        {
            for (const int coins : {12, 0})
            {
                const auto box = BattleBox::Make(
                    {.Luck = coins, .Mastery = coins, .Multykill = coins, .GoldCoins = 2, .BlackCoins = 3}, 30'000,
                    100);
                box->NewId();
                box->ServerInit(*profile.Player);
                // The date lies one unit further back than the whole opening time: a box that
                // needs 100 is dated Now - 101, so it can be opened at once.
                box->Date = Times::Now - box->GetOpenTimeAll() - 1;
                // Prizes are numbered 0, 1, 2 and so on within their own box, because the counter
                // starts again with each one.
                for (int id = 0; auto& prize : box->Items)
                    prize.PrizeId = id++;
                profile.Boxes->List.push_back(box);
            }
            // Both counters must match the number of boxes pushed above. OpenABox relies on it
            // too: it expects 1 to be left after one is opened.
            profile.Player->Lootboxes = profile.Player->LootboxesOpen = 2;
        }

        // A kill tells of it only by the number.
        void SeeExperienceGrow(ScriptedPlayer& player)
        {
            auto& hero = *PlayerModel::I->Character;
            // The old value is kept while half the need is written in. With a need of 1000 the
            // hero gets 500, and the bar has to settle at 0.5.
            const int before = std::exchange(hero.Experience, hero.NextLevelExperience() / 2);
            player.Wait(1.5F);
            EXPECT_NEAR(UIPlayController::I->TargetGroup->ExpProgress->FillAmount, 0.5F, 0.01F);
            // Put back so that the steps after this one see the hero's own experience again.
            hero.Experience = before;
        }

        // The hero has grown since the menu was last seen.
        void SeeLockOpen(ScriptedPlayer& player)
        {
            constexpr int grown = 7;

            // Called with the menu already open. The entry has to be locked at first, or its
            // opening below would prove nothing.
            EXPECT_FALSE(player.CanTap("#Tournament"));
            auto& level = PlayerModel::I->Character->Level;
            const int before = std::exchange(level, grown);
            // The same button closes and opens the menu. The first tap closes it and the second
            // opens it anew, which is when the entry has to take notice of the new level.
            player.Tap("#OpenMenu");
            player.Wait(1);
            player.Tap("#OpenMenu");
            player.Await("the open entry", [&] { return player.CanTap("#Tournament"); });
            level = before;
        }

        // Starts with the menu closed and leaves it closed, whichever of the pages closes it on
        // the way.
        void SeePages(ScriptedPlayer& player)
        {
            player.Tap("#OpenMenu");
            player.Look("Menu");
            SeeLockOpen(player);
            player.Tap("#Settings");
            player.Look("Settings");
            player.Tap("#CloseWindow");
            player.Wait(1);
            // A blind tap would close a menu that is still open, so the button is tapped just when
            // the entry cannot be reached.
            if (!player.CanTap("#Imperium"))
                player.Tap("#OpenMenu");
            player.Tap("#Imperium");
            player.Look("Imperium");
            player.Tap("#Close");
            player.Wait(1);
            // The other way round: if the entry can still be tapped, the menu is open and has to
            // be closed for the next step.
            if (player.CanTap("#Imperium"))
                player.Tap("#OpenMenu");
        }

        // Without a rescue capsule, the lever leads to where they are sold.
        void SeeOptionsAndRescue(ScriptedPlayer& player)
        {
            if (UIPlayController::IsHorisontal) // an upright screen has no room for it
            {
                UIPlayController::I->OnSwowChatArmor();
                player.Wait(1.5F);
                player.Tap("#OptionsTab");
                player.Look("ChatOptions");
                UIPlayController::I->OnShowChatClick(); // an open one closes
                player.Wait(1.5F);
            }
            UIPlayController::I->OnCapsuleLandButtonClick();
            player.Look("RescueCapsules", 2.5F);
            player.Tap("#CloseWindow");
            player.Wait(1);
        }

        // Needs the two boxes of AddBoxes: one is opened and its prizes taken, the other must be
        // offered afterwards.
        void OpenABox(ScriptedPlayer& player)
        {
            // Noted before the box is opened. The prize's size is not fixed here, so the check
            // below asks just for more gold than this.
            const int gold = Money(ECurrency::Gold);
            player.Tap("#Loot");
            player.Await("#Melt");
            player.Look("Boxes");
            player.Tap("#Open");
            player.Await("#Expand");
            player.Look("Victory", 0.8F);
            player.Tap("#Buy");
            player.Look("Prizes");
            // Cards without an active info button are passed over, so the loop holds for any mix
            // of prizes.
            for (const auto& card : UIObjects::Lootbox()->Items)
                if (card->InfoButton->IsActive())
                    player.Press(UIImages::PixelOf(*card->InfoButton));
            player.Look("AboutPrizes", 2);
            player.Tap("#Take");
            player.AwaitGone("#Take");
            player.AwaitServer([&] { return Money(ECurrency::Gold) > gold; });
            EXPECT_EQ(PlayerModel::I->Player->Lootboxes, 1);
            player.Await("#Melt"); // the other box is offered
            player.Wait(1);
            player.Tap("#Close");
        }

        // Needs at least one life, which the test's profile provides. The life is paid on the
        // defeat screen and the server has to count exactly one less.
        void FallAndReturn(ScriptedPlayer& player)
        {
            const int lives = Money(ECurrency::Life);
            PlayerLinks::PlayerPerson->Death(nullptr, false);
            player.Await("#Essence");
            player.Look("Defeat", 3);
            player.Tap("#Life");
            player.AwaitGone("#Essence");
            player.AwaitServer([&] { return Money(ECurrency::Life) == lives - 1; });
            player.Look("Back");
        }
    }

    TEST_P(HudRoadTest, PagesBoxesAndADefeat)
    {
        // The two lives are for FallAndReturn, which spends one of them, and the boxes are for
        // OpenABox.
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Player->Currencies.AddMoney(ECurrency::Life, 2);
                std::erase_if(profile.Player->Bonuses.Bonuses,
                              [](const auto& bonus) { return bonus.Id == EBonus::HealBox; });
                AddBoxes(profile);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                player.Look("Hud");
                // The planned attacks are swapped for an empty list, so the timer has to show no
                // text. The 1.5 seconds give the screen time to follow, and the list is put back
                // right after the check.
                const auto planned = std::exchange(ReverseAttackSystem::AttackList().Attacks, {});
                player.Wait(1.5F);
                EXPECT_EQ(UIPlayController::I->TargetGroup->ReversTimer->Content, "") << "no wave is planned";
                ReverseAttackSystem::AttackList().Attacks = planned;
                EXPECT_FALSE(UIImages::I->noCurrencies) << "gains fly from the landing on";
                SeeExperienceGrow(player);
                SeePages(player);
                SeeOptionsAndRescue(player);
                OpenABox(player);
                FallAndReturn(player);
            }));
    }

    // Also when the fight ends meanwhile, or the chat beside it is closed.
    TEST_P(HudRoadTest, TheWorldRestsBehindAWindow)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto isFight = [] { return PlayerLinks::IsBattle; };
                auto& screen = *UIPlayController::I;
                // The summoned bugs must not kill him while the map is open. It is taken back just
                // before he is killed on purpose.
                HeroUnit().IsImmortal = true;
                Summon(EMob::BugWarrior, 2);
                player.Await("a fight", isFight);
                // The map is opened in the middle of the fight, and the battle is then ended by
                // hand with the bugs still there. The end must neither bring the game back to the
                // front nor close the map nor set the camera to battle.
                screen.OpenTaskMap(MapStatus::Achiver);
                player.Wait(1);
                PlayerLinks::BattleFinish();
                player.Wait(1);
                EXPECT_FALSE(UIController::IsInGame());
                EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::OuterMap);
                EXPECT_NE(CameraSystem::I->ViewMode(), ECameraMode::BattleMode);

                screen.CloseCurrentUI();
                // Nothing new is summoned: the bugs from before have to start this fight once the
                // map is closed.
                player.Await("the next fight", isFight);
                screen.OnSwowChatArmor();
                player.Await("#LogsTab");
                player.Look("Logs");
                HeroUnit().IsImmortal = false;
                HeroUnit().Death(nullptr, false);
                player.Await("#Essence");
                // Closing the chat must not be taken for a return to the game: the defeat screen
                // has to stay as the current one.
                player.Tap("#Back/Close");
                player.AwaitGone("#LogsTab");
                EXPECT_FALSE(UIController::IsInGame());
                EXPECT_EQ(UIController::I->SubScreen(), ESubScreen::OuterDefeat);
            }));
    }

    WALK(HudRoadTest, Twice)
}
