// A tour through every page and window of the game, with a hero who owns nothing and with one who has come far.

#include "client/base/windows/BuildAllController.h"
#include "client/base/windows/BuyButtonController.h"
#include "client/chat/mail/LetterBox.h"
#include "client/chat/mail/MailUIController.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/lobby/rewards/LevelupController.h"
#include "client/quests/map/TaskMapController.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/windows/WinnerController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/operations/AchivementType.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "roads/HeroRoad.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Open is a plain function pointer, so an entry's lambda can capture nothing; that is what
        // lets the table below be constexpr. Name serves both the picture of the window and the
        // message of the wait for its closing.
        struct Stop
        {
            const char* Name;
            void (*Open)();
        };

        // What no page leads to: it comes by itself, or over another window.
        // clang-format off
        constexpr Stop Windows[]{
            {"Target",         [] { UIPlayController::I->ShowMainTarget(); }},
            {"TaskMap",        [] { UIPlayController::I->OpenTaskMap(MapStatus::Achiver); }},
            {"Codex",          [] { UIPlayController::I->ShowCodex(); }},
            {"DayReport",      [] { UIPlayController::I->ShowReport(DayReport(nullptr, *PlayerModel::I->TerraPlayer, *PlayerModel::I->Terra)); }},
            {"CrystalBox",     [] { UIPlayController::I->KristallButtonClick(); }},
            {"Mail",           [] { UIPlayController::I->ShowWindow(ESubScreen::OuterReport, UIObjects::Mail()->GetObject()); }},
            {"BuildAll",       [] { UIObjects::BuildAll()->Show(); }},
            {"Level",          [] { UIObjects::Levelup()->Show(5); }},
            {"CoatOfArms",     [] { UIObjects::Winner()->Show({.Type = EGerb::Boss}); }},
            {"Question",       [] { UIObjects::BuyButton()->Show("?", "?", 100, nullptr); }},
        };
        // clang-format on

        bool IsPageOfWorld(ESubScreen page)
        {
            // The range goes by the order of the enumerators: a page added between ShopDefence and
            // OuterMarket joins the tour by itself, and moving either end changes what is seen.
            // OuterBuild is left out and TutorialSkip let in by name, wherever they stand.
            return (page >= ESubScreen::ShopDefence && page <= ESubScreen::OuterMarket &&
                    page != ESubScreen::OuterBuild) ||
                   page == ESubScreen::TutorialSkip;
        }

        // Needs a hero already out in the world. Pages share one call that takes the page's value;
        // the windows each open in their own way, so they come from the table.
        void SeeWorld(ScriptedPlayer& player)
        {
            // Each stop is closed before the next one opens, or windows would lie over one another
            // in the pictures. If the game does not become normal again, the awaited place tells
            // which window stayed.
            const auto leave = [&](const std::string& place)
            {
                UIPlayController::I->CloseCurrentUI();
                player.Await("the way out of " + place, [] { return UIController::I->IsNormalGame(); });
                player.Wait(1);
            };
            for (const auto page : ValuesOf<ESubScreen>())
                if (IsPageOfWorld(page))
                {
                    UIPlayController::I->ShowShopWithCategory(page);
                    player.Look(std::string(NameOf(page)), 2);
                    leave(std::string(NameOf(page)));
                }
            for (const auto& window : Windows)
            {
                window.Open();
                player.Look(window.Name, 2);
                leave(window.Name);
            }
        }

        // Days, deeds and honours lie behind him.
        void Age(Player& player)
        {
            player.Results.TotalDays = 120;
            player.Results.TotalTerraCount = 400;
            player.Results.Enemies = 5000;
            player.Results.Buildings = 700;
            player.Results.TotalCitizensCount = 60;
            player.Results.AddMedal(EMedal::TargetMain);
            // The remainder picks one of the first three levels, so deeds with neighbouring
            // numbers stand at different ones: number 4 takes Levels[1], 5 takes Levels[2], 6
            // takes Levels[0]. Each type must therefore have at least three levels.
            for (const auto& [deed, type] : AchivementTypeData::Achivements())
                player.Achivements.ChangeAchivement({type.Levels[ToNumber(deed) % 3], deed});
            auto& hero = *player.GetCurrentCharacter();
            hero.KillCount = 5000;
            hero.DeathCount = 90;
        }

        // Its sections are the hero, the craft and the planet's map.
        void SeeHeroMenu(ScriptedPlayer& player)
        {
            // The menu must be open already. A section's name builds both selector and picture:
            // "Hero" taps #HeroSection, and its page 3 gives the picture Hero3. Both sections need
            // #Page1 to #Page6.
            for (const std::string section : {"Hero", "Craft"})
            {
                player.Tap("#" + section + "Section");
                for (int page = 1; page <= 6; ++page)
                {
                    player.Tap(fmt::format("#Page{}", page));
                    player.Look(fmt::format("{}{}", section, page), 2);
                }
            }
            player.Tap("#MapSection");
            player.Look("Planet", 3);
        }

        // Empty, because TEST_P takes the suite's name from the class: parameters given to this
        // suite reach only its own tests, not other roads built on WorldRoad.
        class WorldTourRoadTest : public WorldRoad
        {
        };
        class MenuTourRoadTest : public HeroRoad
        {
        };
    }

    TEST_P(WorldTourRoadTest, WhoHasNothing)
    {
        MakeHero();
        ASSERT_TRUE(PlayInWorld(&SeeWorld));
    }

    TEST_P(WorldTourRoadTest, WhoHasComeFar)
    {
        // MakeHero runs this after the map is made and levelled, which MakeRich needs: it edits
        // the holding and goes through all cells.
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                MakeRich(profile);
                Age(*profile.Player);
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Two letters in each category, put in before the tour so that the Mail window
                // opens on a filled box. The box is the client's, so this happens in the run and
                // not in the profile.
                for (const auto category : ValuesOf<EMailCategory>())
                    for (const auto* title : {"Orm", "Veledra"})
                        LetterBox::Add(category, title, title);
                SeeWorld(player);
            }));
    }

    TEST_P(MenuTourRoadTest, WhoHasNothing)
    {
        MakeVeteran("Veledra", [](Player&, PlayerInventory&) {});
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenMenu(player);
                SeeHeroMenu(player);
            }));
    }

    TEST_P(MenuTourRoadTest, WhoHasComeFar)
    {
        MakeVeteran("Veledra",
                    [](Player& player, PlayerInventory& inventory)
                    {
                        AddHoard(inventory);
                        // One element of each listed kind goes in on top of the hoard, so a kind
                        // added to the list is tried here too without a change to the test.
                        for (const auto* kind : BaseElementTypes::ElementsTypesList())
                            inventory.TryAddToInventory(MakeRef<BaseElement>(kind->GetNewElement(40)));
                        Age(player);
                    });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                OpenMenu(player);
                SeeHeroMenu(player);
            }));
    }

    WALK(WorldTourRoadTest, Settings)
    WALK(MenuTourRoadTest, Settings)
}
