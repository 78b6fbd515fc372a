#pragma once

#include <span>
#include <string>

#include "base/Ref.h"
#include "base/Result.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Character;
    struct Player;

    constexpr int HeroDeletesPerWeek = 3;

    // What a player chooses for a hero who is yet to be made.
    struct NewHero
    {
        std::string Name;
        EMob Hero{};
        EHeroClass HeroClass = EHeroClass::None;
        EStartHeroBonus Bonus = EStartHeroBonus::Null; // the kind of his first weapon; Null: his own

        // What is on offer besides the heroes of HeroTypeData.
        static std::span<const EHeroClass> IntrClass(); // three of each characteristic line, line by line
        static std::span<const EStartHeroBonus> IntrGenesis();

        bool IsOnOffer() const;

        // He joins the player's heroes as the selected one; or why he cannot.
        Result<Ref<Character>> AddTo(Player& player) const;
    };
}
