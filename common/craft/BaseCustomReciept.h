/*
 * Extends the common recipe with what belongs to a player's own armour: placed parts, charges,
 * progress, author and the choices of race, type and structure. Triggers are stored as plain enum
 * values, and GetTriggers builds the full objects from them on request.
 */
#pragma once

#include "common/craft/BaseReciept.h"
#include "common/craft/EStat.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/player/heroes/EHeroRace.h"

namespace Trelvane::Common
{
    // Only declared here: code that calls GetTriggers or looks into a part must include the full
    // type itself.
    struct ArmorPart;
    struct EquipmentTrigger;

    // An armour recipe that a player made or bought.
    struct BaseCustomReciept : BaseReciept
    {
        std::vector<Ref<ArmorPart>> PartsPosition; // none until the parts are placed
        int Charges = 0;
        int Expirience = 0;
        float Progress = 0;
        std::string AutorName;
        int StarsForCraft = 0;
        std::vector<ETrigger> Triggers;
        std::vector<EStat> ReceptKeys;
        ERarety Rarity = ERarety::Regular;
        // Admar and Light are also what CraftCommon::GetHeroRace and GetArmorType fall back to.
        EHeroRace Race = EHeroRace::Admar;
        EArmorType ArmorType = EArmorType::Light;
        EArmorStructure Structure = EArmorStructure::Metall;
        int SessionTime = 0;

        FIELDS_AFTER(BaseReciept, PartsPosition, Charges, Expirience, Progress, AutorName, StarsForCraft, Triggers,
                     ReceptKeys, Rarity, Race, ArmorType, Structure, SessionTime)

        std::vector<EquipmentTrigger> GetTriggers() const;
    };
}
