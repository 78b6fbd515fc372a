#pragma once

#include <array>
#include <span>

#include "common/player/EHeroRace.h"
#include "common/player/EStartHeroBonus.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EHeroClass : uint8_t;
    enum class EWeapon : int;

    // One of the heroes that a player can create.
    struct HeroType
    {
        EMob Hero{};
        EHeroRace Race = EHeroRace::Admar;
        EHeroClass Class{}; // that he starts with
        std::array<EStartHeroBonus, 2> Bonuses{};
        EArmorType Armor{};
        EWeapon WeaponR{};
        EWeapon WeaponL{};
        int Cost = 0; // read by no rule
    };
}

namespace Trelvane::Common::HeroTypeData
{
    std::span<const HeroType> Heroes();
    const HeroType& Prisoner(); // for units that are no heroes

    const HeroType& GetHeroType(EMob type);
}
