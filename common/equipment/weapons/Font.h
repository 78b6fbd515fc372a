#pragma once

#include <string>
#include <string_view>

#include "common/equipment/EArmorPart.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/CalcResultTypes2.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/equipment/weapons/FontSymbols.h"
#include "common/player/heroes/EHeroRace.h"

namespace Trelvane::Common
{
    // The pictograms in the game's texts: characters of an icon font, and the colours of the three energies.
    // What has no symbol gets "-".
    struct Font
    {
#define FONT_CONSTANT(Name, Text) static constexpr std::string_view Name = Text;
        FONT_SYMBOLS(FONT_CONSTANT)
#undef FONT_CONSTANT

        static const std::string EnergyIce, EnergyFire, EnergyElectro;
        static const std::string EnergyDamageIce, EnergyDamageFire, EnergyDamageElectro;
        static const std::string EnergyShieldIce, EnergyShieldFire, EnergyShieldElectro;

        static std::string_view GetSymbol(EParamType stat);
        static std::string_view GetSymbol(EPersonTarget target);
        static std::string_view GetSymbol(ETrigger trigger);
        static std::string_view GetSymbol(EEnergyType type);
        static std::string_view GetSymbol(EBuff buff);
        static std::string_view GetSymbol(EAbility ability);
        static std::string_view GetSymbol(EAttackType type);
        static std::string_view GetSymbolBack(EAttackType type); // of the struck side
        static std::string_view GetSymbol(EArmorPart part);
        static std::string_view GetSymbol(EArmorType type);
        static std::string_view GetSymbol(EHeroRace race);
        static std::string_view GetSymbol(EWeapon weapon);

        // One exchange of blows in the hit log: the attacker's side or the other, seen by the player or not.
        static std::string_view GetAttackSymbol(EAttackType type, CalcResultTypes2 calcResult, bool playerAttak,
                                                bool player);

        static std::string InColor(EEnergy energy, std::string_view text);
        static std::string GetDebugAll(); // every constant with its name
    };
}
