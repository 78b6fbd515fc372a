/*
 * Opens the info panel of a player's turret, taps the upgrade button twice and expects a single
 * BuildingAction request. Before Init the test prepares a hero, a wallet, a land and a Building
 * with its view and owner. No answer is delivered between the taps, so the client has to hold back
 * the second one by itself.
 */
#include "client/base/info/InfoImagesControllerUniversal.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/Arena.h"
#include "client/core/server/RequestCounts.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/OuterCanvases.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/ELocation.h"
#include "common/terra/buildings/Building.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using InfoImagesControllerUniversalTest = Arena;

    TEST_F(InfoImagesControllerUniversalTest, ASecondTapDoesNotPayForTheStepAfterTheNext)
    {
        PutHero({});
        // Enough for more than one step, so that it is not an empty wallet that stops the second
        // tap.
        Model().Player->Currencies.Gold = Model().Player->Currencies.DronRed = 100'000;
        PlayerModel::Params.Terra = MakeRef<BaseTerra>();
        PlayerModel::Params.Terra->Location = ELocation::T0Start;
        auto& turret = Put(EFraction::Player, {3, 0, 0}, Plain(), EPersonRace::Turret);
        auto& view = turret.GetObject().AddComponent<BuildingFrontController>();
        view.Person = &turret;
        view.Building = MakeRef<Building>();
        view.Building->Id = EBuilding::DTurret;
        view.Building->Owner = PlayerModel::Id();

        auto& canvases = *OuterCanvases::I;
        canvases.Free = canvases.ButtonsCanvas;
        auto& panel = *Clone(&Templates::Get<InfoImagesControllerUniversal>("UI/Base/BuildingInfo"),
                             {.Parent = &canvases.ButtonsCanvas->GetObject()});
        panel.Init(view, true);
        // The panel has several images with buttons, so the right one is found by the name of its
        // button's object and not by its position.
        const auto raise = std::ranges::find(panel.Images, "UpgradeForm",
                                             [](const auto& item) { return item->Button->GetObject().Name; });
        ASSERT_NE(raise, panel.Images.end());
        // Kept apart from the iterator, which could become invalid if the first click changed
        // Images.
        const auto button = (*raise)->Button;
        button->Click();
        button->Click();
        EXPECT_EQ(RequestCounts::Counts[OperationCode::BuildingAction].Sent, 1);
    }
}
