/*
 * Raises, sets or multiplies the attributes of a unit, switches some of its states, and heals. The
 * work is done on the target's CombatProfile, partly through helpers such as AddValue and SetCoef,
 * partly by hand with an Undo beside it. Where OnInitProfile exists, AddToPerson calls it for the
 * first laying, and what was laid is kept in a member, so that the Undo can take back just that.
 * BuffHeal works once and registers nothing to be undone.
 */
#include "client/battle/buffs/kinds/StatBuffs.h"

#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/animation/Animator.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr const char* NoGetter = "BuffChangeAtribute GetAtribute == null";
        constexpr float HealEffectSeconds = 2;
        constexpr float MendLegsInterval = 10;
        constexpr Vector3 TrailPlace{0, 0.5f, 0};
        constexpr float ImmortalAuraScale = 1.5f;
    }

    // ---- any attribute ----

    BuffAddAtribute::BuffAddAtribute(PersonBuff::AttributeOf get, float add, EVisualEffect effect)
        : GetAtribute(std::move(get)), Add(add), Effect(effect)
    {
    }

    // The profile is remembered before OnInitProfile is called, which compares against it and
    // would otherwise lay nothing. Without a getter the buff logs an error and has no effect.
    void BuffAddAtribute::AddToPerson(Person& target, Person*)
    {
        if (!GetAtribute)
            return Log::Error(NoGetter);
        profile_ = target.CombatProfile;
        OnInitProfile(target);
        ShowOn(target, Effect);
        Undo([this] { bonus_.TakeBack(); });
    }

    void BuffAddAtribute::OnInitProfile(Person& target)
    {
        // If the unit has been given another profile since, the call changes nothing.
        if (target.CombatProfile == profile_) // its getter may know that one only
            bonus_.Lay(profile_, {&GetAtribute(*profile_)}, Add);
    }

    BuffChangeAtribute::BuffChangeAtribute(PersonBuff::AttributeOf get, float coefMul, EVisualEffect effect)
        : GetAtribute(std::move(get)), CoefMul(coefMul), Effect(effect)
    {
    }

    void BuffChangeAtribute::AddToPerson(Person& target, Person*)
    {
        if (!GetAtribute)
            return Log::Error(NoGetter);
        // The number is handed over as the coefficient itself and not multiplied with the one in
        // place: with 1.5, an attribute at 0.8 is set to 1.5.
        SetCoef(target.CombatProfile, GetAtribute(*target.CombatProfile), CoefMul);
        ShowOn(target, Effect);
    }

    void BuffBigChangeAtribute::AddToPerson(Person& target, Person*)
    {
        if (!GetAtribute)
            return Log::Error(NoGetter);
        for (auto* attribute : GetAtribute(*target.CombatProfile))
            SetCoef(target.CombatProfile, *attribute, attribute->Coef * CoefMul);
        ShowOn(target, Effect);
    }

    // ---- single attributes ----

    void BuffAddValue::AddToPerson(Person& target, Person*)
    {
        // A subclass may answer null from Of, and then nothing is added.
        if (auto* attribute = Of(*target.CombatProfile))
            AddValue(target.CombatProfile, *attribute, Buf);
    }

    // An unknown type gives null, which BuffAddValue passes over.
    Atribute* BuffAddAttack::Of(CombatProfile& profile) const
    {
        auto& attack = profile.Attack;
        return TypeAtack == 1   ? &attack.MeleeAttack
               : TypeAtack == 2 ? &attack.MagicAttack
               : TypeAtack == 3 ? &attack.RangeAttack
                                : nullptr;
    }

    void BuffAddAttack::AddToPerson(Person& target, Person* caster)
    {
        BuffAddValue::AddToPerson(target, caster);
        const auto& profile = target.CombatProfile;
        // With a matching combination the mixed attack gets the same amount again: type 2 and a
        // Buf of 10 give 10 to MagicAttack and 10 to RangeMagicAttack.
        if ((TypeAtack == 2 && profile->IsStuffCombination()) || (TypeAtack == 3 && profile->IsRiffleCombination()))
            AddValue(profile, profile->Attack.RangeMagicAttack, Buf);
    }

    Atribute* BuffAddRegen::Of(CombatProfile& profile) const
    {
        return &profile.Common.Regen;
    }

    // Most units have none of their own, so there is nothing whose coefficient could rise: they get its share of 1.
    void BuffAddRegen::AddToPerson(Person& target, Person* caster)
    {
        const auto profile = target.CombatProfile;
        auto& regen = *Of(*profile);
        if (regen.V != 0)
            return BuffAddValue::AddToPerson(target, caster);
        // Buf is read as a percentage here: 50 gives a regen of 0.5.
        regen.V = Buf / 100;
        // Zero is the right value to go back to, because this branch is reached only from zero.
        // The attribute lies inside the profile, so the profile is captured along with it.
        Undo([profile, &regen] { regen.V = 0; });
    }

    Atribute* BuffChargeX::Of(CombatProfile& profile) const
    {
        return &profile.Common.Charge;
    }

    void BuffArmorX::AddToPerson(Person& target, Person*)
    {
        OnInitProfile(target);
        Undo([this] { bonus_.TakeBack(); });
    }

    void BuffArmorX::OnInitProfile(Person& target)
    {
        bonus_.LayOnArmors(target.CombatProfile, Buf);
    }

    void BuffAddTotalDurability::AddToPerson(Person& target, Person*)
    {
        OnInitProfile(target);
        // First the parts get their old values, then the total is counted again from them. The
        // unit may be gone by then, so it is held by a link.
        Undo(
            [this, unit = Link<Person>(&target)]
            {
                TakeBack();
                if (unit)
                    unit->CombatProfile->Common.ReCalcTotalDurability();
            });
    }

    // Every hit counts the total anew from the parts, so a factor on the total alone would be gone with the first.
    void BuffAddTotalDurability::OnInitProfile(Person& target)
    {
        // Takes off the earlier growth first, so a second call on the same profile does not
        // multiply twice: with a factor of 2, a part of 100 goes to 200 and never to 400.
        TakeBack();
        profile_ = target.CombatProfile;
        float sum = 0;
        for (auto* part : profile_->Common.ArmorParts())
        {
            // Keeps the value before and after the change. The second is the mark by which
            // TakeBack knows its own work, so it has to be the same product as the line below
            // stores.
            grown_.push_back({part, part->V, part->V * X});
            part->V *= X;
            sum += part->GetValue();
        }
        // The sum is made of GetValue and not of V, so the total follows what the parts are worth
        // now and not their bare values.
        profile_->Common.TotalDurability.SetValue(sum);
    }

    // A new calculation may have done so already.
    void BuffAddTotalDurability::TakeBack()
    {
        // The list is emptied before the loop, so a further call finds nothing to do. A part grown
        // from 100 to 150 goes back to 100 only if it still stands at 150.
        for (const auto& [part, from, to] : std::exchange(grown_, {}))
            if (part->V == to)
                part->V = from;
    }

    void BuffDamageX::AddToPerson(Person& target, Person*)
    {
        const auto& profile = target.CombatProfile;
        // Four values in all: melee and ranged damage of both hands.
        for (auto* hand : {&profile->RightHand, &profile->LeftHand})
            for (auto* damage : {&hand->MeleeDamage, &hand->RangeDamage})
                MulCoef(profile, *damage, X);
    }

    void BuffSpeedup::AddToPerson(Person& target, Person*)
    {
        AddValue(target.CombatProfile, target.CombatProfile->Common.Movement, Speed);
        if (auto* trail = ShowOn(target, Effect))
            trail->GetTransform().SetLocalPosition(TrailPlace);
    }

    // ---- states ----

    void BuffGrassInvisible::AddToPerson(Person& target, Person*)
    {
        // The look depends on the materials being loaded, but the flag below is set either way.
        if (Materials::I)
            target.SetMaterial(Materials::I->BuildPosible);
        target.IsInvisibleForRange = true;
        Undo(Lifetime(&target).Guard(
            [&target]
            {
                target.IsInvisibleForRange = false;
                target.ResetMaterial();
            }));
        // With this combination the ranged damage of both hands gains 1 on its coefficient, on top
        // of the hiding.
        if (const auto& profile = target.CombatProfile; profile->IsStuffCombination())
            for (auto* hand : {&profile->RightHand, &profile->LeftHand})
                AddCoef(profile, hand->RangeDamage, 1);
    }

    void BuffHeal::AddToPerson(Person& target, Person* caster)
    {
        if (target.CurPersonRace == EPersonRace::Humanoid) // of him the chest is only a quarter
            target.Regen(Coef);
        else
            target.AddHealthCoefOnePice(Coef);
        PrefabExt::ShowEffect(EVisualEffect::HealOnce, target.Position(), HealEffectSeconds);
        if (caster)
            caster->CombatAnim->Animation("Heal");
    }

    void BuffImmortal::AddToPerson(Person& target, Person*)
    {
        target.IsImmortal = true;
        Undo(Lifetime(&target).Guard([&target] { target.IsImmortal = false; }));
        // Every 10 seconds both legs are made whole and the total is counted again. An inactive
        // unit is passed over until the next turn. The mending is not undone when the buff ends.
        Every(MendLegsInterval, Lifetime(&target).Guard(
                                    [&target]
                                    {
                                        if (!target.IsActive())
                                            return;
                                        auto& common = target.CombatProfile->Common;
                                        common.LeftLeg.Coef = common.RightLeg.Coef = 1;
                                        target.ReCalcTotalDurability();
                                    }));
        if (auto* aura = ShowOn(target, EVisualEffect::BuffOvercharge))
            aura->GetTransform().SetScale(ImmortalAuraScale);
    }

    void BuffInfinityShields::AddToPerson(Person& target, Person*)
    {
        const auto profile = target.CombatProfile;
        auto& common = profile->Common;
        for (auto* shield : {&common.ElectricityShield, &common.FireShield, &common.IceShield})
        {
            // The coefficient is read as the lambda is made, before the shield is filled. A shield
            // at 0.4 is therefore back at 0.4 afterwards, whatever it went through meanwhile.
            Undo([profile, shield, before = shield->Coef] { shield->Coef = before; });
            shield->SetMaxValue();
            // With an interval of 0 the shield is filled again and again, so what a hit drains
            // does not last.
            Every(0, [profile, shield] { shield->SetMaxValue(); });
        }
    }

    void BuffInTransport::AddToPerson(Person& target, Person* caster)
    {
        BuffSelf::AddToPerson(target, caster);
        const auto& profile = target.CombatProfile;
        AddValue(profile, profile->Common.Charge, ChargeBonus);
        AddValue(profile, profile->Common.Movement, MovementBonus);
        AddValue(profile, profile->Common.Autonomy, AutonomyBonus);
        OnInitProfile(target);
        // The armour bonus is kept in a member and needs its own way back.
        Undo([this] { bonus_.TakeBack(); });
        Mount(target);
    }

    void BuffInTransport::Mount(Person& rider)
    {
        rider.IsNotMoveAnimate = true;
        Undo(Lifetime(&rider).Guard([&rider] { rider.IsNotMoveAnimate = false; }));
        if (Animator* animator = rider.CurAnimator)
        {
            // The rider must not be carried along by his own walking animation, so root motion
            // goes off, the speed is set to 0 and the legs layer loses its weight.
            animator->UsesRootMotion = false;
            animator->SetFloat("Speed", 0);
            animator->SetLayerWeight(CombatHumanoidAnimation::LegsLayer, 0);
            Undo(Lifetime(animator).Guard([animator] { animator->UsesRootMotion = true; }));
        }
        NavAgent* agent = rider.Agent;
        if (!agent)
            return;
        // Returns references to the agent's five settings, so the same call serves for reading
        // them and for assigning to them.
        const auto pace = [agent]
        {
            return std::tie(agent->BaseOffset, agent->Brakes, agent->Acceleration, agent->AngularSpeed,
                            agent->StoppingDistance);
        };
        // The tuple is typed with plain values, which makes it a copy taken before the next
        // statement. Held as references, it would only give the riding values back to themselves.
        Undo(Lifetime(agent).Guard([pace, onFoot = std::tuple<float, bool, float, float, float>(pace())]
                                   { pace() = onFoot; }));
        // The right side is built in full before anything is assigned, so the offset adds to the
        // one on foot: 0.1 and an Offset of 0.5 give 0.6.
        pace() = std::tuple(agent->BaseOffset + Offset, AutoBtaking, Acceleration, RotateSpeed, StoppingDist);
    }

    void BuffInTransport::OnInitProfile(Person& target)
    {
        bonus_.LayOnArmors(target.CombatProfile, static_cast<float>(ArmorBonus));
    }
}
