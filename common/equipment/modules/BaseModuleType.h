#pragma once

#include <string>

#include "base/Ref.h"
#include "common/equipment/BaseEquipmentType.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/EModuleType.h"

namespace Trelvane::Common
{
    struct BaseModule;

    // A kind of armour module.
    struct BaseModuleType : BaseEquipmentType
    {
        EModuleType Type = EModuleType::None;
        EParamType ImpactType = EParamType::None; // the stat that it raises
        EParamGroup ImpactGroup = EParamGroup::Style;
        bool IsEnabled = true;
        std::vector<EModuleInsertTo> AllowedPlace;
        int Biom = 0; // difficulty of the social map's biomes that yield it
        std::vector<EParamType> Recomended;
        std::vector<EAttackType> RecomAttack;
        std::vector<EArmorType> RecomArmor;
        float Procent = 0; // either this
        float Ball = 0;    // or this for each step of rarity
        ERarety MinRarety = ERarety::Regular;

        FIELDS_AFTER(BaseEquipmentType, Type, ImpactType, ImpactGroup, IsEnabled, AllowedPlace, Biom, Recomended,
                     RecomAttack, RecomArmor, Procent, Ball, MinRarety)

        bool IsProcent() const { return Ball == 0; }
        std::string ToString() const { return NameOf(Type) + ": " + NameOf(ImpactType); }

        Ref<BaseModule> ToModule(ERarety rarety, int prok) const;
        static Ref<BaseModule> GenerateModule(ERarety chanceGroup, ERarety rarety, ERarety luck);
    };
}
