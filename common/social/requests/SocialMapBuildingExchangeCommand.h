#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct SocialMapBuilding;

    ENUM(ESocialMapsBuildingCommand, int, SpacePortLevelUp, ClearMineOrLair, IgnoreMineOrLair,
         MonsterStrengthDownByPlayer, MonsterStrengthDownByTower, MonsterStrengthDownBySpaceport,
         MonsterStrengthDownByTitan, TellAboutMonster, SpacePortStrenght)

    // Raises, repairs or clears a thing on the map, or strikes a monster. The server works out damage and price itself.
    struct SocialMapBuildingExchangeCommand
    {
        Ref<SocialMapBuilding> BiomData; // the thing
        ESocialMapsBuildingCommand Command = ESocialMapsBuildingCommand::SpacePortLevelUp;
        int LevelBuildingData = 0; // of the building that strikes
        Ref<AnyItem> Item;         // units spent
        int Demage = 0;

        FIELDS(BiomData, Command, LevelBuildingData, Item, Demage)

        std::string ToString() const;
    };
}
