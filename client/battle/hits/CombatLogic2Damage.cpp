/*
 * Turns a won blow or shot into lost hit points on an armour part, and into the texts that show
 * it. InitDamage is the path from a contest: it rolls the attacker's damage, lets hooks on both
 * units change the result, applies evasion and armour, and hands the number to DirectDamage.
 * DirectDamage can also be called without a contest; it takes the hit points, may set off a death
 * and returns the signs of what broke. Hooks and deaths may remove a unit, so the links to units
 * are tested again after them.
 */
#include <fmt/format.h>

#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/HitInoEffectsSystem.h"
#include "client/battle/hits/HitSigns.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/SpellCast.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float LeastSpread = 0.8f;
        constexpr float BrokenBelow = 0.5f;   // hit points
        constexpr float CleaveCharge = 0.25f; // of a swing, for each metre of the blade's radius

        // The share of the damage, in percent, that the n-th further target or armour part takes.
        int PercentForFurther(int n, EAttackType type, const Person& defender)
        {
            // The first target takes the full blow whatever the type, so this test comes before
            // the one for Ranged.
            if (n == 0)
                return 100;
            if (type == EAttackType::Ranged)
                return 70;
            // A humanoid, or the target of a spell, takes 20 points less with each step: n = 2
            // leaves 60, and from n = 5 on nothing is left. The floor keeps a large n from turning
            // the damage negative.
            if (type == EAttackType::Magic || defender.CurPersonRace == EPersonRace::Humanoid)
                return std::max(100 - 20 * n, 0);
            return n == 1 ? 50 : n == 2 ? 30 : 100;
        }

        // Up to the hooks, which may change all of it.
        void RollDamage(PlayerInCalc& defender, PlayerInCalc& attacker, CalcResult2& result)
        {
            const auto &striking = *attacker.Player->CombatProfile, &struck = *defender.Player->CombatProfile;
            // FirstTarget is the n of the share, so a splash has to set it before it calls
            // InitDamage.
            attacker.Damage *=
                static_cast<float>(PercentForFurther(result.FirstTarget, result.AttackType, *defender.Player)) / 100;
            attacker.IsCrit = striking.Common.Critical.IsChance();
            attacker.DamageFinal = attacker.Damage * (attacker.IsCrit ? attacker.CriticalCoef : 1);
            if (attacker.IsCrit)
                attacker.AdditionInfo += HitSigns::Critical;
            if (MainConstants::IsLockEnabled)
                attacker.DamageFinal *= Chance::Source().Between(LeastSpread, 1);
            attacker.DamageFinal *= EnumsExtensions::GetBonus(striking.DamageBonuses, struck.PersonGroup) *
                                    EnumsExtensions::GetBonus(struck.ArmorBonuses, striking.PersonGroup);

            // Armour and evasion are only stored here. InitDamage applies them after the hooks,
            // which can still change them.
            defender.Armor = struck.Common.GetArmor(result.AttackType);
            // The value is a percentage: 25 evades when the roll is below 25, and 0 cannot evade.
            defender.KineticEvasion =
                static_cast<double>(struck.Common.KineticEvasion.GetValue()) > Chance::Source().NextDouble() * 100;
            result.ArmorPart = CombatLogic2::ArmorPartForDamage(*attacker.Player, *defender.Player, result)->PartName;
        }

        // A wide blade that kills swings on.
        void Cleave(const PlayerInCalc& attacker)
        {
            const auto& hand = *attacker.Hand;
            const float radius = hand.RangeDamageRadius.GetValue();
            const Person* unit = attacker.Player;
            // A radius of 1 or less does not cleave, nor does a hand with RangeDamage of its own.
            // The unit may be gone by now, because the hit has already run its hooks.
            if (!unit || !unit->MeleeCombat || hand.AttackType != EAttackType::Melee || radius <= 1 ||
                hand.RangeDamage.V != 0)
                return;
            // With a radius of 2 and an AttackSpeed of 1.5 the gain is 2 * 1.5 * 0.25 = 0.75, on
            // top of what Charge holds.
            unit->MeleeCombat->Charge += radius * unit->CombatProfile->Attack.AttackSpeed.GetValue() * CleaveCharge;
            ShowInfoExt::ShowHitInfo(unit, radius > 2 ? TextResource::ВеликоеРазрубание : TextResource::Разрубание);
        }

        std::string SignsOfChange(const ArmorPartCombat& part, bool wasDamaged, bool wereModulesDamaged)
        {
            std::string text, modules;
            // The flags are compared with their values from before the hit, so a part that was
            // already damaged gives no second sign.
            if (part.IsDamaged != wasDamaged)
                text = StringExtensions::InColor(std::string(Common::Font::GetSymbol(part.PartName)),
                                                 HitSigns::ColorOf(part));
            if (part.IsModulesDamaged != wereModulesDamaged && part.Part)
                for (const auto& module : part.Part->Modules)
                    if (module)
                        modules += fmt::format("{0}{1}", module->Value, HitSigns::Of(*module));
            return modules.empty() ? text : text + StringExtensions::InColor(modules, part.GetModulesDamagedColor());
        }
    }

    void CombatLogic2::InitDamageMeleeSplash(PlayerInCalc& defender, PlayerInCalc& attacker, CalcResult2& result)
    {
        const float area = attacker.Player->CombatProfile->Attack.AttackArea.GetValue();
        // An area below 2 means one plain hit; CurAttack and FirstTarget stay as they were.
        if (area < 2)
            return InitDamage(defender, attacker, result);

        result.CurAttack.emplace();
        InitDamage(defender, attacker, result);
        // Half of the summed initiatives limits the luck in each roll: 10 and 14 give a range of
        // 13.
        const int range = (defender.Initiative + attacker.Initiative) / 2 + 1;
        // An area of 3 gives i = 1 and 2, so up to three hits together with the first; 2.5 gives
        // the same two steps.
        for (int i = 1; static_cast<float>(i) < area; ++i)
        {
            result.FirstTarget = i;
            const int dodge = defender.Initiative + Chance::Source().Next(1, range);
            // On a tie the defender gets away. A defender killed by an earlier step is still
            // rolled for, but InitDamage then returns at once.
            if (dodge < attacker.Initiative + Chance::Source().Next(1, range))
                InitDamage(defender, attacker, result);
        }
    }

    void CombatLogic2::InitDamage(PlayerInCalc& defender, PlayerInCalc& attacker, CalcResult2& result)
    {
        // Asked twice, since the hooks in between may remove a unit or kill the defender.
        // Capturing by reference makes the second call see the current state.
        const auto areFighting = [&] { return attacker.Player && defender.Player && !defender.Player->IsDead(); };
        if (!areFighting())
            return;
        RollDamage(defender, attacker, result);
        defender.Player->OnPreDamageSelf(result);
        if (attacker.Player)
            attacker.Player->OnPreDamageOther(result);
        if (!areFighting())
            return;

        // An evaded hit goes on with zero damage, so it still passes through DirectDamage and gets
        // its entry in the record.
        if (defender.KineticEvasion)
        {
            attacker.DamageFinal = 0;
            defender.AdditionInfo += HitSigns::KineticEvasion;
            ShowHitInfoEvasion(*defender.Player, HitSigns::KineticEvasion);
        }
        // Armor is a percentage: 30 lets 0.7 through, so 100 damage becomes 70. Above 100 the
        // factor stops at 0, and a negative Armor raises the damage.
        if (defender.Armor != 0)
        {
            attacker.DamageFinal *= std::max(1 - defender.Armor / 100, 0.0f);
            AudioCollection::PlayShieldSound(*defender.Player);
        }
        defender.AdditionInfo += DirectDamage(*defender.Player, attacker.Player, attacker.DamageFinal, result.ArmorPart,
                                              attacker.IsCrit ? HitIconInfoE::Agility : HitIconInfoE::No);
        // Losses are recorded as negative numbers; Recover records gains as positive ones.
        defender.TotalDurabilityChanges.push_back(-std::max(attacker.DamageFinal, 0.0f));
        // An emptied link counts as a kill too, because a death may remove the unit.
        if (!defender.Player || defender.Player->IsDead())
            Cleave(attacker);
    }

    // ---- without a contest ----

    std::string CombatLogic2::DirectDamage(Person& defender, Person* damager, float damage, HitIconInfoE icon)
    {
        if (!defender.CombatProfile)
            return "";
        const auto parts = defender.CombatProfile->Common.ArmorParts();
        return DirectDamage(defender, damager, damage, Chance::Source().Pick(parts), icon);
    }

    std::string CombatLogic2::DirectDamage(Person& defender, Person* damager, float damage, EArmorPart armorPart,
                                           HitIconInfoE icon)
    {
        // The defender must have a CombatProfile here. A part that is not found is dealt with in
        // the next overload.
        return DirectDamage(defender, damager, damage, defender.CombatProfile->GetArmorPart(armorPart), icon);
    }

    std::string CombatLogic2::DirectDamage(Person& defender, Person* damager, float damage, ArmorPartCombat* part,
                                           HitIconInfoE icon)
    {
        if (defender.IsDead())
            return "";
        // The damage moves to a part picked by chance instead of being lost.
        if (!part)
        {
            Log::Error(defender.GetObject().Name + " no armor part ");
            return DirectDamage(defender, damager, damage, icon);
        }

        damage = std::max(damage, 0.0f); // no hit heals
        // Counted before NoDamage is looked at, so a unit that loses no hit points can still have
        // its cast worn down.
        if (defender.Cast)
            defender.Cast->SpellBreakDamage -= damage;
        // A reference cannot tell that its unit is gone, but a link turns empty, so struck is what
        // gets tested after OnPreDie and Death.
        const Link<Person> struck(&defender), from(damager);
        const auto profile = defender.CombatProfile; // holds the part, whatever a death sets off
        float hp = part->Hp() - (MainConstants::NoDamage || defender.IsNoDamage ? 0 : damage);
        // A part left with 0.4 counts as broken and ends at exactly 0, while one left with 0.5
        // holds.
        if (hp < BrokenBelow)
        {
            defender.OnPreDie();
            // Only a broken Chest or Back brings death here; with another part the unit lives on.
            if (struck && (part->PartName == EArmorPart::Chest || part->PartName == EArmorPart::Back))
            {
                // This return comes before SetHp, so the hit that would have killed is not written
                // to the part.
                if (defender.TryAvoidDeath())
                    return std::string(HitSigns::DeathEvasion);
                defender.Death(from, false);
            }
            hp = 0;
        }
        if (!struck)
            return "";

        // Taken before SetHp, because SignsOfChange needs the old state to compare with.
        const bool wasDamaged = part->IsDamaged, wereModulesDamaged = part->IsModulesDamaged;
        part->SetHp(hp);
        defender.ReCalcTotalDurability();
        // Without a damager the defender stands in for it, so the text has a point to start from.
        // The number is the incoming damage, even when NoDamage has kept the hit points.
        ShowHitInfo(defender, from ? *from : defender, std::to_string(ToIntHalfAway(damage)), icon);
        return SignsOfChange(*part, wasDamaged, wereModulesDamaged);
    }

    // ---- hit texts ----

    void CombatLogic2::ShowHitInfo(Person& defender, const Person& attacker, const std::string& damage,
                                   HitIconInfoE icon)
    {
        auto type = attacker.IsMainPlayer ? HitInfoTypeE::PlayerDamageEnemy : HitInfoTypeE::OtherDamageEnemey;
        // Being hit outweighs hitting: when the main player is on both sides, the text is that of
        // the one who is struck.
        if (defender.IsMainPlayer)
            type = icon == HitIconInfoE::HalfSize ? HitInfoTypeE::Block : HitInfoTypeE::EnemyDamagePlayer;
        ShowHitInfo(defender, attacker, damage, type, icon);
    }

    void CombatLogic2::ShowHitInfo(Person& defender, const Person& attacker, const std::string& damage,
                                   HitInfoTypeE type, HitIconInfoE icon)
    {
        HitInoEffectsSystem::ShowHitInfo(damage, type, attacker.GetTopPoint(), defender.GetTopPoint(), icon);
        defender.OutlineHit();
    }

    void CombatLogic2::ShowHitInfoEvasion(Person& defender, std::string_view ico)
    {
        ShowHitInfo(defender, defender, std::string(ico) + " " + TextResource::Уклонение, HitIconInfoE::HalfSize);
    }
}
