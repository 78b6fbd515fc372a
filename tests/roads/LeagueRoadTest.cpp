// What opens with each league behind the first one, on the land and in the hero menu.

#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/holding/TerraPlayer.h"
#include "roads/BattleRoad.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Adds nothing to WorldRoad; it gives the tests below a suite of their own, which WALK
        // sets going at the end.
        class LeagueRoadTest : public WorldRoad
        {
        };

        // Writes the league into both places that keep it, the hero and the holding, together with
        // the level and the citizens that go with it, so that the profile does not contradict
        // itself. It changes the current character only.
        void RiseTo(Trelvane::Server::Profile& profile, int league)
        {
            auto& player = *profile.Player;
            auto& hero = *player.GetCurrentCharacter();
            hero.League = league;
            // Six levels above what the league needs, but never above 60: a needed level of 20
            // gives 26, and one of 57 gives 60 instead of 63.
            hero.Level = std::min(Common::LeagueData::GetLeague(league).NeededLevel + 6, 60);
            player.Results.TotalCitizensCount = Common::LeagueData::GetLeague(league).NeededCitizensCount;
            profile.Map->EditHolding().Counters.League = league; // he has landed since
        }
    }

    // One rich hero is made once and then raised from league to league, with a new play for each.
    // A play that fails ends the test, so the higher leagues are not tried after it.
    TEST_P(LeagueRoadTest, EachLeagueOpensItsBuildingsAndClasses)
    {
        MakeHero(&MakeRich);
        for (const int league : {1, 2, 3, 4, 5})
        {
            Arrange([league](auto& profile) { RiseTo(profile, league); });
            ASSERT_TRUE(PlayInWorld(
                [league](ScriptedPlayer& player)
                {
                    // The league goes into the name of each picture, so "Defence" becomes
                    // "Defence3" in the third and no league overwrites another's.
                    const auto look = [&](const std::string& picture)
                    { player.Look(fmt::format("{}{}", picture, league)); };
                    // Shows that the change to the profile has reached the client; otherwise the
                    // pictures below would bear the number of a league that is not the one shown.
                    EXPECT_EQ(Common::LeagueData::CurrentLeague->Index, league);
                    for (const auto& [page, name] :
                         {std::pair(ESubScreen::ShopDefence, "Defence"), std::pair(ESubScreen::ShopEconomy, "Economy"),
                          std::pair(ESubScreen::OuterRestore, "Quick")})
                    {
                        UIPlayController::I->ShowShopWithCategory(page);
                        player.Wait(1);
                        look(name);
                    }
                    // The loop has ended on another page, so defence is opened again before a gun
                    // of it is tapped.
                    UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDefence);
                    player.Wait(1);
                    player.Tap("#Guns1");
                    player.Tap(LocalText::Get("BaseForms"));
                    look("Forms");

                    UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopDrones);
                    player.Wait(1);
                    look("Drones");
                    constexpr auto yellow = Common::ECurrency::DronYellow;
                    const auto& drone = PlayerModel::I->TerraPlayer->Drons.GetDronType(yellow);
                    // Read before the order goes out, as both the wait and the difference start
                    // from it. With 1000 before and a price of 40, the wait ends above 1000 and
                    // the check wants exactly 40. An order of -1 is the sale of one.
                    const int gold = PlayerModel::I->GetMoney(Common::ECurrency::Gold);
                    ServerController::Game->SendOrderDrons(yellow, -1);
                    player.Await("the sale",
                                 [gold] { return PlayerModel::I->GetMoney(Common::ECurrency::Gold) > gold; });
                    EXPECT_EQ(PlayerModel::I->GetMoney(Common::ECurrency::Gold) - gold,
                              drone.GetSellPrice(PlayerModel::I->League()))
                        << "he gets what he is shown";
                    UIPlayController::I->ShowShopWithCategory(ESubScreen::ShopAllies);
                    player.Wait(1);
                    look("Allies");
                    UIPlayController::I->CloseCurrentUI();
                    player.Wait(1);

                    UIPlayController::I->ShowInnerUI();
                    // The controller is tested for null before its view is read, since the
                    // question is asked from the start, when the panel may not be there yet. A tab
                    // is tapped only once some view is chosen.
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

    // They are stronger, as he is, and bring more: but not more of them.
    TEST_P(LeagueRoadTest, AWaveIsAsLargeInAnyLeague)
    {
        MakeHero(&Calm);
        // The first number is the league of the holding, the second that of the hero. They differ
        // only in the last pair.
        for (const auto& [league, ofHero] : {std::pair(0, 0), {4, 4}, {4, 0}}) // the last one is his second hero
        {
            Arrange(
                [&](auto& profile)
                {
                    // The order matters: RiseTo sets the holding to the league of the hero, and
                    // the next line puts the wanted one in its place. The other way round, the
                    // pair 4 and 0 would end as 0 and 0.
                    RiseTo(profile, ofHero);
                    profile.Map->EditHolding().Counters.League = league;
                });
            ASSERT_TRUE(PlayInWorld(
                [league, ofHero](ScriptedPlayer& player)
                {
                    AwaitLand(player);
                    FixTheDice();
                    PutHero(player, FieldCentre());
                    // He stands in the middle of the field and must outlast the wait and the
                    // picture.
                    HeroUnit().IsImmortal = true;
                    for (const auto& ally : PersonList::I().Allies()) // the wave is to be counted whole
                        ally->IsCanAttack = false;
                    // The wait below asks this same list, and front() is read only after it, when
                    // somebody is there.
                    const auto& wave = Field().SpawnPoint()->LivingMobs();
                    player.Await("enemies", [&] { return !wave.empty(); });
                    // The same bounds, from 2 to 15, hold for all three pairs; that is how the
                    // size is shown not to follow the league.
                    EXPECT_GT(wave.size(), 1U);
                    EXPECT_LT(wave.size(), 16U);
                    const int worth = wave.front()->Person->CP();
                    // Two truths are compared, so it fails both ways: a hero of league 4 must meet
                    // enemies worth more than 50, and one of league 0 must meet enemies worth 50
                    // or less, even where the holding has league 4.
                    EXPECT_EQ(worth > 50, ofHero == 4) << worth;
                    player.Look(fmt::format("Wave{}{}", league, ofHero), 3);
                }));
        }
    }

    WALK(LeagueRoadTest, Once)
}
