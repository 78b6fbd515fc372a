#pragma once

#include <array>
#include <span>
#include <string>

#include "base/Ref.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EHeroClass : uint8_t;
    enum class EWeapon : int;
    struct Character;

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

        // A new hero of this kind in his first gear, for a player who has chosen a name and a class.
        Ref<Character> Create(const std::string& name, EHeroClass firstClass) const;
    };
}

namespace Trelvane::Common::HeroTypeData
{
    std::span<const HeroType> Heroes();
    const HeroType& Prisoner(); // for units that are no heroes

    const HeroType& GetHeroType(EMob type);
}
