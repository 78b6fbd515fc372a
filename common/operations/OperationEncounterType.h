#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/operations/EOperationEncounter.h"
#include "common/util/Count.h"

namespace Trelvane::Common
{
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EMob : int;
    enum class ETrigger : int;
    enum class EWeapon : int;

    // A kind of encounter: who defends it and what lies there.
    struct OperationEncounterType
    {
        EOperationEncounter Id = EOperationEncounter::None;
        EOperationEncounterGroup Group = EOperationEncounterGroup::None;
        float AtkLvl = 1; // an enemy's strike grows by these with each level and each unit of his stack
        float DefLvl = 1; // the two Def are for display
        float AtkCount = 1;
        float DefCount = 1;
        std::vector<EMob> Enemies;
        std::vector<Count<EMob>> Bosses;
        std::vector<Count<ECollection>> Collections; // loot, a player
        std::vector<Count<ECurrency>> Currencies;
        std::vector<Count<ETrigger>> Elements;
        std::vector<Count<EWeapon>> Items;
        int Trofey = 0;
        int ForceLimit = 0; // percent of a party's hit points that one enemy party may have

        std::string BonusInfoDebug() const;
    };

    struct OperationEncounterTypeData
    {
        static const OrderedMap<EOperationEncounter, Ref<const OperationEncounterType>>& Encounters();
        static const OperationEncounterType* Type(
            EOperationEncounter id); // none, and a line in the log, for an unknown one
    };
}
