/*
 * Lets a developer pick a building and place it through CapsuleManager. OnWake wires the fixed
 * buttons, Show checks the rights and fills the list on its first use, and AddButton gives each
 * entry a click that starts the placing. Land, turn and close then act on whatever CapsuleManager
 * holds at that moment.
 */
#include "client/base/windows/BuildAllController.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperToggle.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(BuildAllController)

    void BuildAllController::OnWake()
    {
        SceneComponentsExt::SetOnClick(*Build, [] { CapsuleManager::I->LandBuilding(); });
        SceneComponentsExt::SetOnClick(*Rotate, [] { CapsuleManager::I->RotationCapsule(); });
        SceneComponentsExt::SetOnClick(*Close,
                                       [this]
                                       {
                                           // Closing also drops the building that is being placed
                                           // and leaves the building mode, which a click on an
                                           // entry has entered.
                                           SetActive(false);
                                           CapsuleManager::I->Cancel();
                                           UIPlayController::I->SetNormalMode();
                                       });
    }

    void BuildAllController::Show()
    {
        SetActive(DeveloperToggle::HasRights());
        if (!DeveloperToggle::HasRights())
            return;
        // Sent at every opening, so it stands before the check that skips a filled list.
        ServerController::Game->SendAddBonus(EServerCommand::Bonuses);
        // The buttons depend on the building table alone, not on the player, so they are made once
        // and kept.
        if (Root->ChildCount() > 0)
            return;
        // The bound is inclusive: a kind without upgrades gets one button, for form 0, and with a
        // MaxForm of 3 an upgraded kind would get four.
        for (const auto& [kind, type] : BuildingTypeData::Buildings())
            for (int form = 0; form <= (EnumsExtensions::IsUpgraded(kind) ? Construction::MaxForm : 0); ++form)
                AddButton(kind, form);
    }

    void BuildAllController::AddButton(EBuilding kind, int form)
    {
        auto& view = *Clone(BuildButtonPrefab, {.Parent = Root});
        // The place of the count shows the form as counted from one, so form 0 reads "1". False
        // keeps the number white.
        view.Show(kind, form + 1, form, false);
        // Set after view.Show, which puts its own click handler on the same button.
        SceneComponentsExt::SetOnClick(*view.Button,
                                       [kind, form]
                                       {
                                           // A new object for each click, so that two placings
                                           // never share one.
                                           const auto building = MakeRef<Building>();
                                           building->Id = kind;
                                           building->Form = form;
                                           UIPlayController::I->SetBuildingMode(false);
                                           CapsuleManager::I->SetTurret(building, true);
                                           // Asks for the building's cost in its own currency, for
                                           // the chosen form, which is why Form is set before.
                                           ServerController::Game->SendChangeCurrency(building->GetCost(),
                                                                                      building->Type()->Currency);
                                       });
    }
}
