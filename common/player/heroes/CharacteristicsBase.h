/*
 * Plain data for older characteristics: each entry is a separately allocated item with a value and
 * two skill figures. A new record has six items whose Value is 1.
 */
#pragma once

#include "base/Ref.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct CharacteristicItem
    {
        int Value = 1;
        int SkillPercent = 0;
        int SkillValue = 0;

        FIELDS(Value, SkillPercent, SkillValue)
    };

    // Characteristics as old records hold them.
    struct CharacteristicsBase : IEntity
    {
        Ref<CharacteristicItem> Speed = MakeRef<CharacteristicItem>();
        Ref<CharacteristicItem> Power = MakeRef<CharacteristicItem>();
        Ref<CharacteristicItem> Intellect = MakeRef<CharacteristicItem>();
        Ref<CharacteristicItem> Wisdom = MakeRef<CharacteristicItem>();
        Ref<CharacteristicItem> Endurance = MakeRef<CharacteristicItem>();
        Ref<CharacteristicItem> Dexterity = MakeRef<CharacteristicItem>();
        // Starts as null, unlike the other six, so it has to be checked before it is read through.
        Ref<CharacteristicItem> Evasion;

        FIELDS_AFTER(IEntity, Speed, Power, Intellect, Wisdom, Endurance, Dexterity, Evasion)
    };
}
