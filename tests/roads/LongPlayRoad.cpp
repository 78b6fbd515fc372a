/*
 * Leads a player through days of play on a server that runs by the game clock. Land takes a
 * newcomer through hero and story to his first land, and GoOn brings him back to the land he has;
 * both call Begin first, while a play that uses FlyTo from elsewhere has to call it itself.
 * HoldOut is meant to be asked again and again during a wait, as it does one thing at a time.
 * NextLand only chooses a place and leaves the taking to the caller.
 */
#include "roads/LongPlayRoad.h"

#include <fstream>
#include <iostream>

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/info/InfoImagesControllerUniversal.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/tutorial/skip/TutorialSkipController.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/EScreen.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Construction.h"
#include "common/texts/TextLocalExt.h"
#include "roads/BattleRoad.h"
#include "roads/Newcomer.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    using namespace Client;

    // He enters the story's world only to leave it. It ends with the press on play, so the caller
    // still has to wait for the world that follows.
    static void SkipTheStory(Newcomer& player)
    {
        EnterWorld(player);
        player.Await("the offer to skip", [] { return Shown<TutorialSkipController>(); });
        player.Wait(3); // in which he reads it; a tap at once is meant for the land
        player.Tap("#Leave/Go");
        player.Tap("#Sure/Yes");
        player.PressPlay();
    }

    LongPlayRoad::LongPlayRoad()
    {
        Server.Newcomers = "story";
        // The function keeps this and reaches the clock through it, so it may be called only while
        // the road lives.
        Server.Program = [this](const std::string& folder, int port) { Time.Serve(folder, port); };
    }

    // A road that fails shows what the server has said.
    void LongPlayRoad::TearDown()
    {
        // The log is read before the base class takes anything down, and is printed only if it
        // could be opened.
        if (std::ifstream log(GameClock::Log(Server.Folder())); HasFailure() && log)
            std::cerr << log.rdbuf();
        ForgeRoad::TearDown();
    }

    void LongPlayRoad::Begin()
    {
        AllowError("Param "); // he looks at his levels, and a new hero has abilities that are still 0
        for (const auto* words : {"force enable Armor", "able TransportShip", "Destroy TransportShip",
                                  "No simulyant for remove daylik"}) // who gave it has fallen
            AllowError(words); // the first is told of every new hero, the others of a ghost
        Time.Follow();
    }

    void LongPlayRoad::Land(Newcomer& player)
    {
        Begin();
        player.MakeFirstHero();
        SkipTheStory(player);
        EnterWorld(player);
    }

    void LongPlayRoad::GoOn(Newcomer& player)
    {
        Begin();
        player.PressPlay();
        EnterWorld(player);
    }

    bool HoldOut(Newcomer& player)
    {
        if (UIController::I->ActiveUI() == EScreen::LobbyUI)
        {
            // One minute longer than a life needs to come back: a restore time of 30 minutes gives
            // a limit of 31. The wait ends as soon as he has one.
            AwaitLong(player, "a new life", Times::RestoreLifeTime / Times::Minute + 1,
                      [] { return PlayerModel::I->Player->Currencies.IsHasLife(); });
            // True even if the button could not be tapped: he is still in the lobby, and the
            // caller has to ask again.
            if (player.TryTap("#StartButton"))
                EnterWorld(player);
            return true;
        }
        // Each step may find nothing: no capsule, no view of it, no signs over it, or no sign for
        // repair. All of these end as no sign, which means that nothing is to be mended.
        const auto capsule = PlayerModel::I->Landing();
        const auto* view = capsule ? BuildingExt::GetView(*capsule) : nullptr;
        const auto* signs = view ? UIImages::I->GetFloatImage(*view) : nullptr;
        const auto* sign = signs ? signs->GetObject().FindBelow("Repair") : nullptr;
        if (!sign || !sign->IsActive())
            return false;
        const auto price = Construction::GetRepairCost(*capsule, *PlayerModel::I->Player);
        // False also when he cannot pay, so the caller goes on with other things and does not wait
        // here for money.
        return PlayerModel::I->CanBuy(price.Currency, price.Ammount) && player.PressOpenly(sign->GetTransform());
    }

    void LongPlayRoad::FlyTo(Newcomer& player, ELocation place)
    {
        // The way has two steps, first the plate of L5Kovcheg and then that of the place itself.
        // Each begins only when the name can be seen, with some seconds more before the tap.
        player.Await(TextLocalExt::Name(ELocation::L5Kovcheg));
        player.Wait(4);
        player.Tap("#L5Kovcheg/Plate");
        player.Wait(2);
        player.Tap("#Challenge");
        player.Await(TextLocalExt::Name(place));
        player.Wait(4);
        player.Tap("#" + NameOf(place) + "/Plate");
        player.Look("Mission", 3);
        // Read before the tap that sends him off, while it still tells whether he has a land. Only
        // then is there one more question to answer.
        const bool leavesLand = !PlayerModel::I->Player->CurrentTerra.empty();
        player.Tap("#Challenge");
        if (leavesLand)
            player.Tap(LocalText::Get("CenterLand"));
        EnterWorld(player);
        EXPECT_EQ(PlayerModel::I->Terra->Location, place);
        player.Look("Landed", 2);
    }

    MapPos LongPlayRoad::NextLand(int stronger)
    {
        auto lands = GlobalMapGenerator2::Model->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id());
        // What remains is land of the plain kind without an owner.
        std::erase_if(lands, [](const auto& land) { return land->T != ETerraType::Terra || !land->Owner.empty(); });
        // This must come before the remainder below, which cannot be taken by zero.
        if (lands.empty())
            throw std::runtime_error("there is no land to take");
        // Lands of the same level keep the order in which the map gave them. The number then wraps
        // around: with three lands, 0, 1, 2 and 3 choose the first, second, third and first again.
        std::ranges::stable_sort(lands, {}, [](const auto& land) { return land->TL; });
        return lands[static_cast<size_t>(stronger) % lands.size()]->GetPosition();
    }

    void LongPlayRoad::ExpectNoCutClaims() const
    {
        std::ifstream log(GameClock::Log(Server.Folder()));
        // Without this, a log that cannot be opened would have no lines and pass as a good one.
        ASSERT_TRUE(log);
        for (std::string line; std::getline(log, line);)
            EXPECT_EQ(line.find(" claims "), line.npos) << line;
    }
}
