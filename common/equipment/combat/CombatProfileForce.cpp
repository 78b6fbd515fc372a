/*
 * Scales a fighter's combat profile in place to match how strong it should be. The entry points
 * for enemies, demons, allies and buildings turn the current league and their own inputs into
 * factors, then hand these to smaller methods that multiply one group of stats each. The league is
 * shared state read from LeagueData, so the same inputs give other results once the league
 * changes. The factors multiply what the profile already holds, so base values must be in place
 * first.
 */
#include <fmt/format.h>

#include "common/equipment/combat/CombatProfile.h"
#include "common/player/progress/League.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

// How fighters grow: with the league, the force of the place, their levels, forms and melts.
namespace Trelvane::Common
{
    namespace
    {
        using MathExtensions::CompoundInterest;

        int LeagueIndex()
        {
            // CurrentLeague is dereferenced directly, so it must be set before a fighter is given
            // force.
            return LeagueData::CurrentLeague->Index;
        }

        // What a form and the melts in it add to damage and durability.
        double FormAndMelt(int form, int melt)
        {
            // Melt counts only through form: form 2 with melt 3 gives 1 + 0.4 + 0.18 = 1.58, while
            // form 0 gives 1 whatever the melt.
            return 1 + 0.2 * form + 0.03 * melt * form;
        }

        // Takes pointers so that the profile's own fields are changed rather than copies in the
        // list.
        void Multiply(std::initializer_list<Atribute*> atributes, double factor)
        {
            for (auto* atribute : atributes)
                Util::Mul(*atribute, factor);
        }
    }

    void CombatProfile::AddForceToEnemy(int terraForce, int nabeg)
    {
        // Force counts from 1: a terraForce of 1 passes 0 steps to CompoundInterest, and 5 passes
        // 4.
        const int league = LeagueIndex(), force = terraForce - 1;
        AddForceToAttakDefence(CompoundInterest(0.3, league) * CompoundInterest(0.08, force));
        AddForceToWeight(CompoundInterest(0.15, league) * CompoundInterest(0.08, force));
        // The only place where nabeg counts; the strongest stat grows with it instead of with the
        // force of the place.
        AddForceToMaxStat(CompoundInterest(0.1, league) * CompoundInterest(0.05, nabeg));
        AddForceToDamageAndDurability(CompoundInterest(0.7, league) * CompoundInterest(0.25, force));
        AddForceToCp(CompoundInterest(0.13, force));
    }

    // Uses the hero's level as it is, without the step down by one that enemies get, and lets it
    // drive all five groups, the strongest stat included.
    void CombatProfile::AddForceToDemon(int heroLevel)
    {
        const int league = LeagueIndex();
        AddForceToAttakDefence(CompoundInterest(0.3, league) * CompoundInterest(0.07, heroLevel));
        AddForceToWeight(CompoundInterest(0.15, league) * CompoundInterest(0.05, heroLevel));
        AddForceToMaxStat(CompoundInterest(0.1, league) * CompoundInterest(0.03, heroLevel));
        AddForceToDamageAndDurability(CompoundInterest(0.7, league) * CompoundInterest(0.2, heroLevel));
        AddForceToCp(CompoundInterest(0.1, heroLevel));
    }

    void CombatProfile::AddForceToAlly(const PlayerAlly& ally)
    {
        AddForceToAlly(ally.Form, ally.Lvl, ally.Melt);
    }

    // Form raises attack, weight, damage, durability and combat potential, but not the strongest
    // stat. Melt reaches only damage and durability, through FormAndMelt.
    void CombatProfile::AddForceToAlly(int form, int level, int melt)
    {
        constexpr int lastLevel = 12;
        // Levels above 12 add nothing: level 15 is reckoned as 12. There is no lower bound here.
        const int league = LeagueIndex(), levels = std::min(level, lastLevel);
        AddForceToAttakDefence(CompoundInterest(0.3, league) * CompoundInterest(0.04, levels) *
                               CompoundInterest(0.1, form));
        AddForceToWeight(CompoundInterest(0.15, league) * CompoundInterest(0.2, form));
        AddForceToMaxStat(CompoundInterest(0.1, league) * CompoundInterest(0.05, levels));
        AddForceToDamageAndDurability(FormAndMelt(form, melt) * CompoundInterest(0.7, league) *
                                      CompoundInterest(0.12, levels));
        AddForceToCp(CompoundInterest(0.7, league) * CompoundInterest(0.1, levels) * CompoundInterest(0.35, form));
    }

    void CombatProfile::AddForceToBuilding(const Building& building)
    {
        AddForceToBuilding(building.Id, building.Form, building.Up, building.Melt);
    }

    void CombatProfile::AddForceToBuilding(EBuilding building, int form, int upgrade, int melt)
    {
        const int league = LeagueIndex();
        const double melted = FormAndMelt(form, melt);
        // Buildings without ranged damage in the right hand skip attack and damage, and gain only
        // durability and combat potential. The test reads the value before AddForceToDamage
        // changes it.
        if (RightHand.RangeDamage.V > 0)
        {
            Multiply({&Attack.MeleeAttack, &Attack.RangeMagicAttack},
                     CompoundInterest(0.3, league) * CompoundInterest(0.05, upgrade) * CompoundInterest(0.1, form));
            // For DLaser form lowers this factor until melt makes up for it: form 2 gives 0.5 at
            // melt 0 and 1 at melt 9. Other buildings use the usual form and melt bonus, which at
            // form 2 and melt 0 is 1.4. Durability below uses the usual bonus for both.
            const double kind = building == EBuilding::DLaser ? 1 + form * (melt * 0.25 / 9 - 0.25) : melted;
            AddForceToDamage((1 + 0.4 * form) * CompoundInterest(0.7, league) * CompoundInterest(0.25, upgrade) * kind);
        }
        AddForceToDurability(melted * CompoundInterest(0.7, league) * CompoundInterest(0.15, upgrade));
        AddForceToCp(BuildingCpCoefficient(form, upgrade, league));
    }

    // Takes the league as an argument and changes nothing in the profile, so the coefficient can
    // be had for a league other than the current one.
    double CombatProfile::BuildingCpCoefficient(int form, int upgrade, int league)
    {
        return CompoundInterest(0.7, league) * CompoundInterest(0.13, upgrade) * CompoundInterest(0.35, form);
    }

    // Here and in the methods below procent is a plain factor, not a percentage: 1.3 means 30%
    // more.
    void CombatProfile::AddForceToAttakDefence(double procent)
    {
        Multiply({&Attack.MeleeAttack, &Attack.RangeMagicAttack, &Common.MeleeDefence, &Common.RangeDefence,
                  &Common.MagicDefence},
                 procent);
    }

    void CombatProfile::AddForceToWeight(double procent)
    {
        Multiply({&Common.TotalAnomaly, &Common.TotalWeight}, procent);
    }

    void CombatProfile::AddForceToMaxStat(double procent)
    {
        // A larger immunity is a weaker one on the game's scale: for fighters that live by it, force is a burden.
        const std::pair<float, Atribute*> stats[] = {
            {Common.GetVision100(), &Common.Vision},         {Common.GetMovement100(), &Common.Movement},
            {Common.GetImmunity100(), &Common.Immunity},     {Common.GetCharge100(), &Common.Charge},
            {Common.GetInitiative100(), &Common.Initiative}, {Common.GetStamina100(), &Common.Stamina}};
        // Only the single highest stat is raised. On a tie max_element keeps the first, so Vision
        // wins over Movement when both are equal.
        const auto& best = *std::ranges::max_element(stats, {}, [](const auto& stat) { return stat.first; });
        Util::Mul(*best.second, procent);
    }

    void CombatProfile::AddForceToDamageAndDurability(double procent)
    {
        AddForceToDamage(procent);
        AddForceToDurability(procent);
    }

    void CombatProfile::AddForceToDamage(double procent)
    {
        for (auto* hand : {&RightHand, &LeftHand})
            Multiply({&hand->MeleeDamage, &hand->RangeDamage, &hand->MeleeCriticalDamage, &hand->RangeCriticalDamage},
                     procent);
    }

    void CombatProfile::AddForceToDurability(double procent)
    {
        Multiply({&Common.TotalDurability, &Common.FireShield, &Common.IceShield, &Common.ElectricityShield}, procent);
    }

    void CombatProfile::AddForceToCp(double procent)
    {
        // Changes the value directly and leaves the coefficient alone. Repeated calls compound:
        // 1.1 twice gives 1.21.
        Common.CombatPotential.V *= static_cast<float>(procent);
    }

    void CombatProfile::AddForceToArmor(double procent)
    {
        Multiply({&Common.MagicArmor, &Common.RangeArmor, &Common.MeleeArmor}, procent);
    }

    // Raises all six stats alike, unlike AddForceToMaxStat, which picks one of them.
    void CombatProfile::AddForceToStats(double procent)
    {
        Multiply(
            {&Common.Vision, &Common.Movement, &Common.Immunity, &Common.Charge, &Common.Initiative, &Common.Stamina},
            procent);
    }

    void CombatProfile::AddArmor(int armorBonus)
    {
        Common.AddAllArmors(armorBonus);
        // Logged after the bonus is applied, with melee armor standing for all the armors.
        CLOG(Info, fmt::format("AddArmor: {0}", Common.MeleeArmor.GetValue()));
    }

    void CombatProfile::AddDamage(int damageBonus)
    {
        for (auto* hand : {&RightHand, &LeftHand})
        {
            // The bonus is in percent and is added to the coefficient, so two bonuses of 25 add
            // 0.5 in total instead of compounding. The cast comes before the division because 25 /
            // 100 in integers would be 0.
            hand->MeleeDamage.Coef += static_cast<float>(damageBonus) / 100;
            hand->RangeDamage.Coef += static_cast<float>(damageBonus) / 100;
        }
    }
}
