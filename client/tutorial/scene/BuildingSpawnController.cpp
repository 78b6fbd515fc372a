/*
 * Puts up a building for the player at this object's position, Delay seconds after the start.
 * OnStart clears the children and sets the timer, then Place fills in the building and picks one
 * of two ways to raise it.
 */
#include "client/tutorial/scene/BuildingSpawnController.h"

#include "base/Records.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"

namespace Trelvane::Client
{
    RECORDS(BuildingSpawnController)

    void BuildingSpawnController::OnStart()
    {
        GetObject().DestroyChildren(); // what shows its place while the scene is made
        // The field Delay hides the method of that name, hence the Component:: before it.
        Component::Delay(static_cast<float>(Delay), [this] { Place(); });
    }

    void BuildingSpawnController::Place()
    {
        const auto building = MakeRef<Building>();
        building->Id = Id;
        building->Form = Form;
        building->Owner = PlayerModel::Id();
        ServerComponentsExt::SetPosition(*building, GetTransform().Position());
        // State only picks the way here and is not written into the building.
        if (State == EBuildingState::Build)
            ServerController::Game->SendBuildingComand(building, EBuildingComand::Land);
        else
            CapsuleManager::I->QuickBuild(building);
    }
}
