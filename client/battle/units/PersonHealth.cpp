/*
 * Keeps a battle unit's armour parts, its total durability and its energies in step with what the
 * screen shows. Changes to the parts in CombatProfile->Common end in ReCalcTotalDurability, which
 * refreshes the total before listeners and display are told; AddHealthCoefOnePice goes the other
 * way, from the total to the chest. Coef is a share, with 1 as full. Three readers answer 1 while
 * CombatProfile is null, but the other methods that use the profile need it set. Energy changes
 * are signed sums, so a loss is a negative amount.
 */
#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/HitInoEffectsSystem.h"
#include "client/battle/hits/HitSigns.h"
#include "client/battle/units/HeroHealth.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/Font.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(HeroHealth)

    namespace
    {
        constexpr float SecondsAPercent = 0.3f; // of a hero's healing while he is away
        constexpr float ShieldEffectSeconds = 5;
        constexpr float LargestShieldEffect = 2;
        constexpr float RescuedFuryAndMorale = 25;

        std::string WithOneDecimal(float value)
        {
            return fmt::format("{0}", RoundHalfEven(static_cast<double>(value), 1));
        }

        // Empty slots are skipped, and the separator depends on text already gathered, so no comma
        // leads. An empty result tells WatchArmorParts that there is nothing to show.
        std::string SignsOfModules(const ArmorPart& part)
        {
            std::string signs;
            for (const auto& module : part.Modules)
                if (module)
                    signs.append(signs.empty() ? "" : ", ").append(HitSigns::Of(*module));
            return signs;
        }
    }

    float Person::GetHealthCoef() const
    {
        return CombatProfile ? CombatProfile->Common.GetHealthCoef() : 1;
    }

    float Person::GetHumanoidHealthAvgCoef() const
    {
        return CombatProfile->Common.GetHumanoidHealthAvgCoef();
    }

    float Person::GetFullHealth() const
    {
        return CombatProfile ? CombatProfile->Common.GetFullHealth() : 1;
    }

    // With a back part in use the weaker of back and chest counts: back 40 and chest 70 give 40. A
    // Back.V of 0 means the back is left out, otherwise such a unit would read as having no
    // health.
    float Person::GetCurrentHealth() const
    {
        if (!CombatProfile)
            return 1;
        const auto& body = CombatProfile->Common;
        return body.Back.V > 0 ? std::min(body.Back.GetValue(), body.Chest.GetValue()) : body.Chest.GetValue();
    }

    // A part the unit lacks is logged and nothing changes, not even the total.
    void Person::SetHealth(EArmorPart part, float hp)
    {
        auto* found = CombatProfile->GetArmorPart(part);
        if (!found)
            return Log::Error(GetObject().Name + " No armor part: " + NameOf(part));
        found->SetHp(hp);
        ReCalcTotalDurability();
    }

    void Person::SetHealthCoef(float coef)
    {
        for (auto* part : CombatProfile->Common.ArmorParts())
            part->Coef = coef;
        ReCalcTotalDurability();
    }

    // In force: BuildingFrontController::ApplyBuffs; the next profile undoes this.
    void Person::SetProfileHealthProcent(int percent)
    {
        // This scales V in place, so calls multiply: 150 percent twice gives 2.25 times the first
        // value, not 2 times.
        CombatProfile->Common.Chest.V *= static_cast<float>(percent) / 100;
        ReCalcTotalDurability();
    }

    void Person::AddHealthCoefOnePice(float coef)
    {
        auto& common = CombatProfile->Common;
        // The total is changed first and its result becomes the chest's Coef.
        // ReCalcTotalDurability is not used here, so the two notifications below have to be made
        // by hand.
        common.Chest.Coef = common.TotalDurability.AddCoefClamp(coef);
        OnChangeHealth();
        ShowHealth(common.Chest.Coef);
    }

    void Person::AddHealthToMostDamagedPart(float add, HitIconInfoE icon)
    {
        // The smallest Coef wins, not the smallest hp, and the first one wins a tie: 0.9, 0.4, 0.4
        // heals the second part. The unit must have at least one part, because the found element
        // is used at once.
        const auto parts = CombatProfile->Common.ArmorParts();
        (*std::ranges::min_element(parts, {}, &Atribute::Coef))->AddValueClamp(add);
        ReCalcTotalDurability();
        // The sign shows the amount asked for, even when the clamp let the part take less.
        HitInoEffectsSystem::ShowHitInfo(WithOneDecimal(add), HitInfoTypeE::Heal, {}, GetTopPoint(), icon);
    }

    void Person::ReCalcTotalDurability()
    {
        CombatProfile->Common.ReCalcTotalDurability();
        OnChangeHealth();
        ShowHealth();
    }

    void Person::ShieldFor(float seconds)
    {
        // A running shield is only ever lengthened. One of 5 seconds begun at 10 ends at 15; at
        // 11, a call for 3 would end at 14 and is ignored, while a call for 6 moves the end to 17.
        if (shieldEnd_.IsRunning() && shieldedUntil_ >= Times::TimeFromStartup + seconds)
            return;
        IsNoDamage = true;
        shieldedUntil_ = Times::TimeFromStartup + seconds;
        // The earlier timer has to go, or it would clear IsNoDamage at its own end, in the middle
        // of the longer shield.
        shieldEnd_.Stop();
        shieldEnd_ = FrameLoop::Hub().Delay(seconds, Lifetime(this).Guard([this] { IsNoDamage = false; }));
    }

    void Person::Rescue()
    {
        Vitality->Add(PersonEnergy::Max);
        Morale->Add(RescuedFuryAndMorale);
        Fury->Add(RescuedFuryAndMorale);
        SetHealthCoef(1);
    }

    // A sign over the unit tells when a limb or its modules break or mend.
    void Person::WatchArmorParts()
    {
        for (auto* part : CombatProfile->Common.ArmorParts())
        {
            part->OnDamageModules.Add(this,
                                      [this](ArmorPartCombat& changed)
                                      {
                                          if (!changed.Part)
                                              return;
                                          // The profile was calculated anew, with or without those modules.
                                          CombatProfile->DistributeHp(CurPersonRace);
                                          LayBuffsAgain();
                                          if (const auto signs = SignsOfModules(*changed.Part);
                                              !signs.empty() && changed.PartName != EArmorPart::Chest)
                                              ShowInfoExt::ShowHitInfoIcoText(
                                                  *this,
                                                  StringExtensions::InColor(signs, changed.GetModulesDamagedColor()));
                                      });
            // The chest keeps only the module handler above, which recalculates but shows no sign
            // for it.
            if (part->PartName == EArmorPart::Chest)
                continue;
            part->OnDamage.Add(this,
                               [this](ArmorPartCombat& changed)
                               {
                                   const std::string sign(Common::Font::GetSymbol(changed.PartName));
                                   ShowInfoExt::ShowHitInfoIcoText(
                                       *this, StringExtensions::InColor(sign, HitSigns::ColorOf(changed)));
                               });
        }
    }

    // ---- a hero's health between two visits ----

    HeroHealth Person::GetPartsHealth() const
    {
        HeroHealth health{.Time = Times::Now, .HealthProcents = {}};
        // Percentages are stored by position alone, so the order of ArmorParts must be the same
        // when SetHealth reads them back. A Coef of 0.456 is kept as 46.
        for (const auto* part : CombatProfile->Common.ArmorParts())
            health.HealthProcents.push_back(ToIntHalfAway(part->Coef * 100));
        return health;
    }

    void Person::SetHealth(const HeroHealth& health)
    {
        if (health.HealthProcents.empty())
            return;
        // A saved time later than now counts as no absence, so health can't shrink.
        const float away = static_cast<float>(std::max(int64_t{Times::Now} - health.Time, int64_t{0}));
        // For example, 15 seconds away heal 50 points, so a part saved at 30 returns at 80, a Coef
        // of 0.8.
        const float healed = away / SecondsAPercent;
        const auto parts = CombatProfile->Common.ArmorParts();
        for (size_t i = 0; i < parts.size(); ++i)
        {
            // Past 100 points every part is full, even one with no saved number. Below that, parts
            // beyond the saved list keep the Coef they have.
            if (healed > 100)
                parts[i]->Coef = 1;
            else if (i < health.HealthProcents.size())
                parts[i]->Coef = Clamp01((healed + static_cast<float>(health.HealthProcents[i])) / 100);
        }
        ReCalcTotalDurability();
    }

    // ---- energies ----

    void Person::DamageVitality(float amount, HitIconInfoE icon)
    {
        DamageEnergy(*Vitality, amount, HitInfoTypeE::DamageVitality, icon);
    }

    void Person::DamageEnergy(EEnergy type, float amount)
    {
        const auto hitType = type == EEnergy::Fire  ? HitInfoTypeE::DamageFury
                             : type == EEnergy::Ice ? HitInfoTypeE::DamageMorale
                                                    : HitInfoTypeE::DamageVitality;
        DamageEnergy(GetEnergy(type), amount, hitType, HitIconInfoE::No);
    }

    void Person::DamageEnergy(PersonEnergy& energy, float amount, HitInfoTypeE hitType, HitIconInfoE icon)
    {
        energy.Add(amount);
        ShowInfoExt::ShowHitInfo(&GetTransform(), WithOneDecimal(amount), hitType, icon);
    }

    int Person::EnergyDamage(EAttackType attackType, EEnergy type, Vector3 from, int damageShields, float damageEnergy)
    {
        // A KineticEvasion of 30 evades about 30 hits in 100. The special return value lets the
        // caller tell an evaded hit from one that drained 0.
        if (CombatProfile->Common.KineticEvasion.GetValue() > Chance::Source().Between(0, 100))
        {
            CombatLogic2::ShowHitInfoEvasion(*this, HitSigns::KineticEvasion);
            return PlayerInCalc::DamageEvasionMagicNumber;
        }

        auto& energy = GetEnergy(type);
        const float shieldLeft = energy.Shield.AddValueClamp(static_cast<float>(-damageShields));
        // The effect appears only when the shield's Coef is below MaxShieldShow and grows with the
        // lack: at half of MaxShieldShow the size is 1, at an empty shield 2, and a slight lack
        // rounds to 0.
        if (const float lack = MaxShieldShow - energy.Shield.Coef; lack > 0)
            ShowShields(ToIntHalfAway(std::min(lack / MaxShieldShow, 1.0f) * LargestShieldEffect), attackType,
                        energy.Type, from);
        // A shield that still holds stops the whole drain. Once it gives way, damageEnergy is
        // applied in full, without subtracting what the shield took.
        if (shieldLeft > 0)
            return 0;
        const int drained = ToIntHalfAway(damageEnergy);
        energy.Add(static_cast<float>(-drained));
        return drained;
    }

    void Person::ShowShields(int size, EAttackType attackType, EEnergy type, Vector3 from)
    {
        const bool isMelee = attackType == EAttackType::Melee;
        // A melee effect sits at the unit's centre, others stand off it by Size towards the
        // source. Being a child of the unit, the effect moves along with it.
        auto* effect =
            Clone(isMelee ? PrefabExt::GetPrefabMelee(type, size) : PrefabExt::GetPrefab(type, size),
                  {.Parent = &GetObject(), .Position = isMelee ? GetCenter() : GetPositionNearPerson(from, Size)});
        if (!effect)
            return;
        effect->GetTransform().LookAt(from);
        effect->Destroy(ShieldEffectSeconds);
    }
}
