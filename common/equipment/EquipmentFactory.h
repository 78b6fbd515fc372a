#pragma once

#include "common/equipment/BaseArmor.h"

namespace Trelvane::Common
{
    struct BaseCustomReciept;

    // Makes armour that is not purely random.
    struct EquipmentFactory
    {
        static Ref<BaseArmor> CreateArmor(const BaseCustomReciept& reciept, bool isScheme); // of a finished craft
        static Ref<BaseArmor> CreateTutorArmor();
        static Ref<BaseArmor> GetArmorTypeByLuck(ERarety luck, ERarety armorRare, int prok, EHeroRace race);
    };
}
