#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Building;

    ENUM(EBuildingComand, int, TakeGold, TakeElement, Change, Land, Destroy, DestroyToGold, Upgrade, UpgradeSpeedup,
         TerraSpecial, HP, Rotate, Repair, OnOff, Restore, AddPlates, Synergy, SuperUseTimer, BuildFinish, AddForm,
         Speedup, AddGold, SuperUse, DestroyAndSave, TrapReset, AddMelt)

    // What is to be done with a building, or has been done: the payload of the building request and event.
    struct BuildingComand
    {
        Ref<Common::Building> Building;
        EBuildingComand Action = EBuildingComand::TakeGold;

        FIELDS(Building, Action)

        BuildingComand() = default;
        BuildingComand(Ref<Common::Building> building, EBuildingComand action);

        std::string ToString() const;
    };
}
