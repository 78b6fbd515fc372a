/*
 * Checks a player's choice of a new hero and, when it holds, builds him and adds him to the
 * player. AddTo first tests the offer, the name and the free slots, so a refusal by these leaves
 * the player untouched. It then arms a copy of the hero's row, creates the hero from it, gives him
 * his owner and selects him.
 */
#include "common/player/heroes/NewHero.h"

#include <algorithm>
#include <vector>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/HeroTypeData.h"

namespace Trelvane::Common
{
    namespace
    {
        // Every characteristic line must have at least this many classes, since IntrClass copies
        // that many without checking the length.
        constexpr int StartClassesOfLine = 3;

        // Null for a bonus that is no weapon, EStartHeroBonus::Null included; Armed then leaves
        // the hero's own weapons alone.
        const BaseWeaponType* PlainWeapon(EStartHeroBonus bonus)
        {
            switch (bonus)
            {
            case EStartHeroBonus::MeleeWeapon: return &BaseWeaponTypes::ResonatorSword();
            case EStartHeroBonus::MagicWeapon: return &BaseWeaponTypes::Leveler();
            case EStartHeroBonus::RangedWeapon: return &BaseWeaponTypes::Gladiator();
            default: return nullptr;
            }
        }

        // A hero keeps his own weapons when they are of the chosen kind.
        HeroType Armed(HeroType type, EStartHeroBonus bonus)
        {
            // Kinds are compared by the right-hand weapon's AttackType alone.
            const auto* plain = PlainWeapon(bonus);
            if (!plain || plain->AttackType == BaseWeaponTypes::Type(type.WeaponR)->AttackType)
                return type;
            type.WeaponR = plain->Id;
            // The left hand is emptied too, so a hero such as Atrox does not keep his Silencerod
            // beside a weapon of another kind.
            type.WeaponL = EWeapon::NoWeapon;
            return type;
        }
    }

    std::span<const EHeroClass> NewHero::IntrClass()
    {
        // Built once, on the first call; being static, it outlives the spans handed out.
        static const auto classes = []
        {
            std::vector<EHeroClass> all;
            for (const auto& line : CharacteristicType::CharacteristicLines())
                all.insert(all.end(), line.Classes.begin(), line.Classes.begin() + StartClassesOfLine);
            return all;
        }();
        return classes;
    }

    std::span<const EStartHeroBonus> NewHero::IntrGenesis()
    {
        static constexpr EStartHeroBonus bonuses[] = {EStartHeroBonus::MeleeWeapon, EStartHeroBonus::MagicWeapon,
                                                      EStartHeroBonus::RangedWeapon};
        return bonuses;
    }

    bool NewHero::IsOnOffer() const
    {
        // The hero must have a row, because GetHeroType would quietly answer with NoHero for
        // others. Hero and class are checked separately, so any offered class goes with any hero.
        return std::ranges::count(HeroTypeData::Heroes(), Hero, &HeroType::Hero) &&
               std::ranges::count(IntrClass(), HeroClass) &&
               (Bonus == EStartHeroBonus::Null || std::ranges::count(IntrGenesis(), Bonus));
    }

    Result<Ref<Character>> NewHero::AddTo(Player& player) const
    {
        if (!IsOnOffer())
            return Failure{"such a hero is not on offer"};
        // Names must differ within one player, as the new hero is selected by name below.
        if (std::ranges::count(player.Characters, Name, [](const auto& hero) { return hero->Name; }))
            return Failure{"a hero of this player has that name"};
        // With 3 slots, a player with 2 heroes may add one and a player with 3 may not.
        if (std::ssize(player.Characters) >= player.GetFeatureValue(EShopItem::HeroSlots))
            return Failure{"there is no room for another hero"};
        const auto hero =
            player.Characters.emplace_back(Armed(HeroTypeData::GetHeroType(Hero), Bonus).Create(Name, HeroClass));
        hero->OwnerId = player._id;
        // The hero has to be in the list by now to be found by name. The answer of the selection
        // is the answer of AddTo.
        return player.ChangeSelectedCharacterTo(Name);
    }
}
