/*
 * Works out strength, damage, wounds and load for one stack or leader. A stack is Count units of
 * Hp each, and Dmg is the wound of one of them, which Damage keeps below Hp. A leader is a stack
 * of one with multiplied Hp; a player's hero also carries a type of his own in Hero, while others
 * are looked up by Id.
 */
#include "common/operations/OperationPartyMember.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/operations/OperationPartyCommander.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/heroes/Character.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(OperationPartyMember, OperationPartyCommander)

    OperationPartyMember::OperationPartyMember(int liderCoef, Character& character)
    {
        // Has to run before the profile, CP and level are read below. They are copied, so later
        // changes to the hero do not reach the party.
        character.Update();
        const auto& profile = *character.CombatProfile;
        Id = character.HeroType;
        Hp = liderCoef * character.CP;
        Lvl = character.Level;
        Count = 1;
        Hero = MakeRef<OperationPartyMemberType>();
        Hero->Id = Id;
        Hero->Cp = character.CP;
        Hero->PersonGroup = EPersonTarget::Player;
        Hero->DamageBonuses = profile.DamageBonuses;
        Hero->ArmorBonuses = profile.ArmorBonuses;
        Hero->Initiative = MathExtensions::Round(profile.Common.Initiative.V);
        Hero->HeroName = character.Name;
    }

    OperationPartyMember::OperationPartyMember(int liderCoef, EMob id)
        : Id(id), Hp(liderCoef * OperationPartyMemberTypeData::GetPartyMemberType(id)->Cp), Count(1)
    {
    }

    // Each level adds a tenth of the base: Cp 50 at level 3 gives 50 * 13 / 10 = 65. Multiplying
    // first keeps the tenths in integer arithmetic.
    OperationPartyMember::OperationPartyMember(EMob id, int lvl, int count)
        : Id(id), Hp(OperationPartyMemberTypeData::GetPartyMemberType(id)->Cp * (lvl + 10) / 10), Lvl(lvl), Count(count)
    {
    }

    Ref<OperationPartyMemberType> OperationPartyMember::Type() const
    {
        return Hero ? Hero : OperationPartyMemberTypeData::GetPartyMemberType(Id);
    }

    Ref<OperationPartyMember> OperationPartyMember::Copy() const
    {
        auto copy = MakeRef<OperationPartyMember>(*this);
        // Without this both stacks would refer to one and the same load.
        copy->Item = nullptr;
        copy->CountReverseAttack = copy->CountParamUklon = copy->CountParamDamage = 0;
        return copy;
    }

    float OperationPartyMember::GetCp() const
    {
        // Three units of 100 with Dmg 40 give 260.
        return static_cast<float>(Count * Hp - Dmg);
    }

    float OperationPartyMember::GetLiderCp() const
    {
        if (IsDead() || Hp == 0)
            return 0;
        // The product is taken in 64 bits so that it cannot overflow an int. Cp 100 with Hp 700
        // and Dmg 350 gives 50.
        return static_cast<float>(static_cast<int64_t>(Type()->Cp) * (Hp - Dmg) / Hp);
    }

    float OperationPartyMember::GetDamage() const
    {
        // A tenth of the strength left, but at least a twentieth of one unit: with Hp 100, three
        // fresh units deal 30, and a last one with 30 left deals 5, not 3.
        return std::max(static_cast<float>(Hp) * 0.05f, GetCp() * 0.1f);
    }

    int OperationPartyMember::GetUklon() const
    {
        // Falls as the stack grows: at level 2, three units get 36 / 3 = 12, twelve get 3.
        return Count == 0 ? 0 : (Lvl * 3 + 30) / Count;
    }

    bool OperationPartyMember::IsDron() const
    {
        return EnumsExtensions::IsDron(Id);
    }

    bool OperationPartyMember::IsBuild() const
    {
        return EnumsExtensions::GetGroup(Id) == EPersonGoup::Building;
    }

    float OperationPartyMember::HpDmgCoef() const
    {
        return static_cast<float>(Dmg) / static_cast<float>(Hp);
    }

    void OperationPartyMember::Damage(int dmg)
    {
        Dmg += dmg;
        // One blow can kill several units. With Hp 100, Count 3 and Dmg 40, a blow of 180 makes
        // 220, which costs two units and leaves Dmg 20.
        while (Count > 0 && Dmg >= Hp)
        {
            --Count;
            Dmg -= Hp;
        }
        if (IsDead())
            Dmg = 0;
    }

    void OperationPartyMember::Regen()
    {
        // Heals a tenth of one unit's Hp, whatever the Count, and brings back no dead unit.
        Dmg = std::max(0, ToIntUp(static_cast<float>(Dmg) - 0.1f * static_cast<float>(Hp)));
    }

    void OperationPartyMember::TakeItems(AnyItem& item)
    {
        // One piece per unit, and one kind per stack: five units holding 3 pieces take 2 more of
        // the same and nothing else.
        const int room = std::min(GetFreeInventory(), item.Count);
        if (room <= 0 || (Item && !Item->IsEqual(item)))
            return;
        const auto part = item.TakePart(room);
        if (Item)
            Item->Count += part.Count;
        else
            Item = MakeRef<AnyItem>(part);
    }

    int OperationPartyMember::GetFreeInventory() const
    {
        // Negative once units have died under their load; DropOverLoot reads the surplus from
        // that.
        return Item ? Count - Item->Count : Count;
    }

    std::string OperationPartyMember::ToString() const
    {
        return fmt::format("{0} {1} ({2}/{3})", NameOf(Id), Count, Hp - Dmg, Hp);
    }

    Ref<OperationPartyMemberType> OperationPartyCommander::Type() const
    {
        return OperationPartyMemberTypeData::GetPartyMemberType(Id);
    }
}
