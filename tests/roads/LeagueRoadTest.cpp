// What opens with each league behind the first one, on the land and in the hero menu.

#include "client/core/player/PlayerModel.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/ESubScreen.h"
#include "roads/WorldRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        class LeagueRoadTest : public WorldRoad
        {
        };

        void RiseTo(Trelvane::Server::Profile& profile, int league)
        {
            auto& player = *profile.Player;
            auto& hero = *player.GetCurrentCharacter();
            hero.League = league;
            hero.Level = std::min(Common::LeagueData::GetLeague(league).NeededLevel + 6, 60);
            player.Results.TotalCitizensCount = Common::LeagueData::GetLeague(league).NeededCitizensCount;
        }
    }

    TEST_P(LeagueRoadTest, EachLeagueOpensItsBuildingsAndClasses)
    {
        MakeHero(&MakeRich);
        for (const int league : {1, 3, 5})
        {
            Arrange([league](auto& profile) { RiseTo(profile, league); });
            ASSERT_TRUE(PlayInWorld(
                [league](ScriptedPlayer& player)
                {
                    const auto look = [&](const std::string& picture)
                    { player.Look(fmt::format("{}{}", picture, league)); };
                    EXPECT_EQ(Common::LeagueData::CurrentLeague->Index, league);
                    for (const auto& [page, name] :
                         {std::pair(ESubScreen::ShopDefence, "Defence"), std::pair(ESubScreen::ShopEconomy, "Economy"),
                          std::pair(ESubScreen::OuterRestore, "Quick")})
                    {
                        UIPlayController::I->ShowShopWithCategory(page);
                        player.Wait(1);
                        look(name);
                    }
                    UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDefence);
                    player.Wait(1);
                    player.Tap("#Guns1");
                    player.Tap(LocalText::Get("BaseForms"));
                    look("Forms");
                    UIPlayController::I->CloseCurrentUI();
                    player.Wait(1);

                    UIPlayController::I->ShowInnerUI();
                    player.Await(
                        "the menu", []
                        { return LeftPanelController::I && LeftPanelController::I->CurrentView != ESubScreen::None; });
                    for (const int tab : {3, 4})
                    {
                        player.Tap(fmt::format("#Page{}", tab));
                        player.Wait(1);
                        look(tab == 3 ? "Abilities" : "Classes");
                    }
                }));
        }
    }

    WALK(LeagueRoadTest, Once)
}
