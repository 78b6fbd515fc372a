/*
 * Turns a kind of buff into a ready object. GetBuff makes the bare effect, from its switch or else
 * from the catalogue, while GetPersonBuff takes effect, time, stacking and looks from the
 * catalogue row alone. StartBuff is the whole path of a cast: build, note the hand, show the
 * effects, add to the target. A kind without a row where one is needed ends in std::out_of_range,
 * and HasPersonBuff tells beforehand.
 */
#include "client/battle/buffs/BuffExt.h"

#include "client/battle/buffs/BuffCatalogue.h"
#include "client/battle/buffs/kinds/AreaBuffs.h"
#include "client/battle/buffs/kinds/SpellBuffs.h"
#include "client/battle/buffs/kinds/StatBuffs.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"

namespace Trelvane::Client
{
    namespace
    {
        // A function rather than a reference goes into the buff, so that the attribute can be
        // looked up in whichever profile is passed in.
        Atribute& MovementOf(CombatProfile& profile)
        {
            return profile.Common.Movement;
        }

        Atribute& AttackSpeedOf(CombatProfile& profile)
        {
            return profile.Attack.AttackSpeed;
        }

        const BuffCatalogue::Row& RowOf(EBuff eBuff)
        {
            const auto* row = BuffCatalogue::Find(eBuff);
            if (!row)
                throw std::out_of_range("eBuff: " + NameOf(eBuff));
            return *row;
        }
    }

    Ref<IBuff> BuffExt::GetBuff(EBuff eBuff)
    {
        switch (eBuff)
        {
        case EBuff::Energon: return MakeRef<BuffGrassInvisible>();
        case EBuff::DamageX: return MakeRef<BuffDamageX>();
        case EBuff::Speedup:
        case EBuff::Net: return MakeRef<BuffSpeedup>();
        case EBuff::MeleeAttack: return MakeRef<BuffAddMeleeAttack>();
        case EBuff::MagicAttack: return MakeRef<BuffAddMagicAttack>();
        case EBuff::RangeAttack: return MakeRef<BuffAddRangeAttack>();
        case EBuff::Acid: return MakeRef<BuffAcidArea>();
        case EBuff::Heal: return MakeRef<BuffHeal>();
        case EBuff::IronconDomeAttack: return MakeRef<BuffIronconeDomeAttack>();
        case EBuff::IronconeLaserBeam: return MakeRef<BuffIronconeLaserBeam>();
        case EBuff::IronconSpecial: return MakeRef<BuffIronconeSpecial>();
        case EBuff::PirateRisen: return MakeRef<BuffPirateRisen>();
        case EBuff::PirateHeal: return MakeRef<BuffPirateHeal>();
        case EBuff::LightningLine: return MakeRef<BuffLightningLine>();
        case EBuff::PowerWave: return MakeRef<BuffPowerWave>();
        case EBuff::BuffDotDamage: return MakeRef<BuffDotDamage>();
        // The same getter and 0.5 as for MovementSlow; only the visual effect differs.
        case EBuff::BuffChangeAtribute: return MakeRef<BuffChangeAtribute>(MovementOf, 0.5f, EVisualEffect::LootHarv);
        case EBuff::BigSpeedup: return MakeRef<BuffChangeAtribute>(MovementOf, 2.0f, EVisualEffect::TrailWind);
        case EBuff::MovementSlow: return MakeRef<BuffChangeAtribute>(MovementOf, 0.5f, EVisualEffect::None);
        case EBuff::AttackSlow: return MakeRef<BuffChangeAtribute>(AttackSpeedOf, 0.75f, EVisualEffect::TrailWind);
        default: return RowOf(eBuff).Create();
        }
    }

    bool BuffExt::HasPersonBuff(EBuff eBuff)
    {
        return BuffCatalogue::Find(eBuff);
    }

    // The effect comes from the row and not from GetBuff, so a kind that only the switch knows
    // throws here.
    Ref<PersonBuff> BuffExt::GetPersonBuff(EBuff eBuff)
    {
        const auto& row = RowOf(eBuff);
        // The time starts to run here, in the constructor, not when the buff is added to a unit.
        auto buff = MakeRef<PersonBuff>(eBuff, row.Seconds, row.Create(), row.Stack, row.IsImunCheck);
        buff->BuffType = row.Type;
        buff->Anima = row.Pose;
        buff->Delay = row.Delay;
        buff->Distance = row.Distance;
        // A look placed at No gets no container, so ShowEffects has nothing to show for it.
        for (const auto& look : row.Looks)
            if (look.Place != EeffectPos::No)
                buff->EffectContainers.push_back({look.Effect, look.Place});
        return buff;
    }

    Ref<PersonBuff> BuffExt::StartBuff(EBuff eBuff, Person& targetPerson, Person& caster, EHand eHand)
    {
        auto buff = GetPersonBuff(eBuff);
        // For a buff that does not depend on a hand the cast gives null, and this step is passed
        // over.
        if (auto* special = dynamic_cast<IBuffSpecial*>(buff->Buff.get()))
            special->CasterEHand = eHand;
        buff->ShowEffects(caster, targetPerson, eHand, EffectSeconds); // also of one that is resisted or renewed
        targetPerson.AddBuff(buff, &caster);
        return buff;
    }

    // Takes the enemies within the radius of the caster's centre, then drops those whose own
    // target list lacks him: with five near and two after him, two are left.
    std::vector<Link<Person>> BuffExt::GetTargets(const Person& caster, float radius)
    {
        auto enemies = PersonList::I().GetEnemies(caster, caster.GetCenter(), radius);
        std::erase_if(enemies, [&caster](const Person* enemy) { return !enemy->TargetsList->Contains(caster); });
        return enemies;
    }
}
