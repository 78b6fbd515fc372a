/*
 * Gathers the numbers with which one side enters a contest and turns its outcome into an animation
 * and log texts. The constructor reads the combat profile, lets the attack type choose the defence
 * and the setter for the attack values, and halves the defence against enemies beyond what stamina
 * covers. The setters can be called again to switch hands. The text methods read result fields
 * that are filled in after construction.
 */
#include "client/battle/hits/PlayerInCalc.h"

#include <fmt/format.h>

#include "client/battle/hits/CalcResult2.h"
#include "client/battle/hits/HitSigns.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/Person.h"
#include "common/equipment/weapons/Font.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr double DynamicChance = 0.3;
        constexpr float StandingSqrSpeed = 0.2f;

        int Rounded(const Atribute& attribute)
        {
            return ToIntHalfEven(attribute.GetValue());
        }

        // A unit defends in full against as many of its strongest besiegers as its stamina allows.
        bool EnemyInTop3Cp(Person& player, const Person& enemy)
        {
            // With stamina 2 and besiegers of power 50, 70, 70 and 40, the two with 70 meet the
            // full defence and the others half of it.
            const auto& besiegers = player.BoundedPersons();
            const int count = Rounded(player.CombatProfile->Common.Stamina);
            if (std::ssize(besiegers) <= count)
                return true;
            // An enemy who isn't among the besiegers meets half the defence once there are more of
            // them than stamina covers.
            const auto place = std::ranges::find(besiegers, &enemy, &Link<Person>::Get);
            if (place == besiegers.end())
                return false;
            const auto power = [](const Person& person)
            { return person.CombatProfile->Common.CombatPotential.GetValue(); };
            int ahead = 0;
            // Among equals the earlier in the list goes first. Without this tie-break more enemies
            // than stamina allows could count as the strongest.
            for (auto other = besiegers.begin(); other != besiegers.end(); ++other)
                ahead += power(**other) > power(enemy) || (power(**other) == power(enemy) && other < place);
            return ahead < count;
        }
    }

    PlayerInCalc::PlayerInCalc(Person& player, const Person& enemy, EAttackType attackType, EHand hand)
        : Player(&player)
    {
        // Without a profile just Player is set: the numbers stay at zero and Hand stays empty, so
        // AnAttack can't be used for a humanoid.
        if (!player.CombatProfile)
            return;
        const auto& common = player.CombatProfile->Common;
        Hand = {player.CombatProfile, &player.GetHand(hand)};
        Zaryad = player.IsMeleeActive();
        Initiative = Rounded(common.Initiative);
        TotalDurability = Rounded(common.TotalDurability);
        Energy = Hand->Energy.V;
        switch (attackType)
        {
        case EAttackType::Magic:
            Protect = Rounded(common.MagicDefence);
            SetAttackParametersRanged(hand);
            // SetAttackParametersRanged leaves the speed alone, so both cases that use it set
            // their own. A hand without range gets 0.
            AttackSpeed = Hand->RangeHolder.GetValue() > 0 ? Hand->GetAttackSpeedMagic() : 0;
            break;
        case EAttackType::Ranged:
            Protect = Rounded(common.RangeDefence);
            SetAttackParametersRanged(hand);
            AttackSpeed = Hand->RangeAttackSpeed.GetValue();
            break;
        case EAttackType::Melee:
            Protect = Rounded(common.MeleeDefence);
            SetAttackParametersMelee(hand);
            break;
        default: EngineLog::Error(enemy.GetObject().Name + " Profile error attackType=" + NameOf(attackType));
        }
        // Has to follow the switch, which sets Protect. Halves round to the even number: 5 becomes
        // 2, and 7 becomes 4.
        if (!EnemyInTop3Cp(player, enemy))
            Protect = ToIntHalfEven(static_cast<float>(Protect) / 2);
    }

    void PlayerInCalc::SetAttackParametersMelee(EHand hand)
    {
        const auto& attack = Player->CombatProfile->Attack;
        Hand = {Player->CombatProfile, &Player->GetHand(hand)};
        Damage = Hand->MeleeDamage.GetValue();
        // Damage 20 with critical damage 30 gives 1.5. The test avoids a division by zero and
        // leaves the coefficient as it was.
        if (Damage != 0)
            CriticalCoef = Hand->MeleeCriticalDamage.GetValue() / Damage;
        Attack = Rounded(attack.MeleeAttack);
        AttackSpeed = attack.AttackSpeed.GetValue();
    }

    void PlayerInCalc::SetAttackParametersRanged(EHand hand)
    {
        Hand = {Player->CombatProfile, &Player->GetHand(hand)};
        Damage = Hand->RangeDamage.GetValue();
        if (Damage != 0)
            CriticalCoef = Hand->RangeCriticalDamage.GetValue() / Damage;
        Attack = Rounded(Player->CombatProfile->Attack.RangeMagicAttack);
    }

    void PlayerInCalc::AnAttack(const CalcResult2& result, const Person& attacked) const
    {
        if (!Player->CombatHumanoidAnim)
            return Player->CombatAnim->AnAttackMelee();

        // Who stands, and would push the other aside, lunges now and then.
        const NavAgent* own = Player->Agent;
        const NavAgent* his = attacked.Agent;
        // The random number is drawn first, so a humanoid's swing uses one up whatever the agents
        // say. The squared limit 0.2 means a speed of about 0.45.
        const bool isDynamic = Chance::Source().NextDouble() < DynamicChance && own && his &&
                               own->Priority < his->Priority && own->Velocity().SqrLength() < StandingSqrSpeed;
        Player->CombatHumanoidAnim->AnAttackMelee(Hand->HandType, result.TwoTargetVictim, isDynamic);
    }

    // ---- texts of the log ----

    std::string PlayerInCalc::GetDamageText() const
    {
        std::string text;
        for (const float change : TotalDurabilityChanges)
        {
            const int shown = ToIntUp(change);
            text += text.empty() ? "" : " ";
            // Gains need their plus written out, while losses bring their own minus; a change
            // shown as 0 is red.
            text += shown > 0 ? fmt::format("<color=lime>+{0}</color>", shown)
                              : fmt::format("<color=red>{0}</color>", shown);
        }
        return text;
    }

    std::string PlayerInCalc::GetEnergyDamageText() const
    {
        // Lost energy goes before lost shield, so when both fell just the energy is shown: 4
        // appears as -4.
        if (EnergyDamageToEnergy >= 1)
            return Common::Font::InColor(Energy, fmt::format("{0}{1}", HitSigns::EnergyDrained, -EnergyDamageToEnergy));
        if (EnergyDamageToShield == 0)
            return "";
        // Must come before the shield text, which would turn the -1 of an evasion into a loss of
        // "1".
        if (EnergyDamageToShield == DamageEvasionMagicNumber || EnergyDamageToEnergy == DamageEvasionMagicNumber)
            return std::string(HitSigns::KineticEvasion);
        return Common::Font::InColor(Energy, fmt::format("{0}{1}", HitSigns::ShieldDrained, -EnergyDamageToShield));
    }

    std::string PlayerInCalc::ToString() const
    {
        return Player ? Player->GetObject().Name : "";
    }
}
