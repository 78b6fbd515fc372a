/*
 * Holds two flat records of a finished forging, one for recipes and one for weapons. They carry
 * outcome, costs and the stats reached, along with a reference to the thing forged. They have no
 * methods that compute or check these values; whoever creates a record fills it.
 */
#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/combat/EParamType.h"

namespace Trelvane::Common
{
    // A declaration is enough for a Ref; code that reads the recipe or weapon must include its
    // header.
    struct BaseReciept;
    struct BaseWeaponType;

    // How the forging of an armour, a melt or a quest recipe went, for statistics.
    struct CraftInfo
    {
        OrderedMap<std::string, int> dictionary;
        // Shared with its other holders, not a copy: later changes to the recipe show here too.
        Ref<BaseReciept> Reciept;
        int Result = 0;
        int Saldo = 0;
        int zatraty = 0; // costs
        int exp = 0;
        int SessionTime = 0;
        int Help = 0;
        int Stars = 0;
        ERarety rarety = ERarety::Regular;
        std::string ItemId;
        std::string PromotionID;
        int Slots = 0;
        int Durab = 0;
        int Shields = 0;
        int Casing = 0;
        int Anomality = 0;
        std::string ArmorName;
        int count = 0;

        FIELDS(dictionary, Reciept, Result, Saldo, zatraty, exp, SessionTime, Help, Stars, rarety, ItemId, PromotionID,
               Slots, Durab, Shields, Casing, Anomality, ArmorName, count)
    };

    // The same for a weapon.
    struct CraftWeaponInfo
    {
        OrderedMap<std::string, int> dictionary;
        Ref<BaseWeaponType> weapon;
        int result = 0;
        int saldo = 0;
        int zatraty = 0;
        int SessionTime = 0;
        // The braces set the zero value of the enum, so an unfilled stat is not left undefined.
        // Each stat belongs with the statVal of the same number.
        EParamType stat1{};
        EParamType stat2{};
        EParamType stat3{};
        int statVal1 = 0;
        int statVal2 = 0;
        int statVal3 = 0;
        std::string ItemId;
        std::string PromotionID;

        FIELDS(dictionary, weapon, result, saldo, zatraty, SessionTime, stat1, stat2, stat3, statVal1, statVal2,
               statVal3, ItemId, PromotionID)
    };
}
