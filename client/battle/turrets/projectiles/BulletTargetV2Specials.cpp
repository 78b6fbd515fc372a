/*
 * Adds what certain kinds of shot do beyond flying and hurting. PrepareSpecial reads the weapon's
 * ShotType and either changes the flight or stores one handler in onHit_; unlisted kinds keep the
 * defaults. A handler receives the touch as HitEventArgs and sets IsCancel when the common
 * treatment should not follow. OnDamage deals with the outcome and looks at onHit_ again, because
 * a blood shot shows its effect elsewhere.
 */
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/props/EffectParts.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/terrain/props/SwarmBlood.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float StuckSeconds = 60, HookedSeconds = 0.5f;
        constexpr float PullForce = -4;
        constexpr float PoisonSeconds = 5;
        constexpr int PoisonTicks = 5;
        constexpr float FrostFactor = 1.5f;
        constexpr float BloodAPoint = 0.15f;
    }

    void BulletTargetV2::PrepareSpecial()
    {
        switch (weapon_->AttackEffect.ShotType)
        {
        case EShot::RangedChronograph:
        case EShot::RangedCracker:
        case EShot::BossSharp: flight_ = EFlight::Homing; break;
        case EShot::MagicZeroInverter: flight_ = EFlight::Growing; break;
        case EShot::RangedCyberdisk: onHit_ = &BulletTargetV2::Stick; break;
        case EShot::RangedHook: onHit_ = &BulletTargetV2::Pull; break;
        case EShot::RangedPulsar: onHit_ = &BulletTargetV2::Poison; break;
        case EShot::RangedShotgunDvach: onHit_ = &BulletTargetV2::Knock; break;
        case EShot::MagicSwarm: onHit_ = &BulletTargetV2::DrawBlood; break;
        case EShot::MagicMembrane:
        case EShot::MagicMembraneWater: ChooseMembrane(); break;
        default: break;
        }
    }

    // Ice against one enemy, water against several.
    void BulletTargetV2::ChooseMembrane()
    {
        // No target counts as one: 0 or 1 give ice, 2 or more give water.
        const bool isIce = weapon_->Player->TargetsList->Targets().size() < 2;
        // The choice is written to the weapon and so stays there after this bullet. PrepareSpecial
        // sends both membrane kinds here, so that the next bullet can choose anew.
        weapon_->AttackEffect = PrefabExt::GetPrefab(isIce ? EShot::MagicMembrane : EShot::MagicMembraneWater);
        if (const auto* looks = weapon_->WeaponParameters->GetComponentBelow<MembraneEffectsHelper>(true))
        {
            // Both are set each time, since the looks may still show what an earlier bullet chose.
            looks->IceEffect->SetActive(isIce);
            looks->WatrerEffect->SetActive(!isIce);
        }
        if (isIce)
            onHit_ = &BulletTargetV2::Freeze;
    }

    void BulletTargetV2::OnDamage(const CalcResult2* result) const
    {
        // Blood shots have already shown their hit in DrawBlood, so here they only heal. 200 final
        // damage against a durability of 1000 gives Regen 0.03; the lower bounds keep out a
        // negative amount and a division by zero.
        if (onHit_ != &BulletTargetV2::DrawBlood)
            weapon_->AttackEffect.ShowHit(GetTransform().Position());
        else if (Person* drinker = result ? result->Attacker->Player.Get() : nullptr; drinker && !drinker->IsDead())
            drinker->Regen(BloodAPoint * std::max(result->Attacker->DamageFinal, 0.0f) /
                           std::max(drinker->CombatProfile->Common.TotalDurability.V, 1.0f));
    }

    void BulletTargetV2::CatchOn(HitEventArgs& e, float seconds)
    {
        flight_ = EFlight::Over;
        e.IsCancel = true;
        // As a child of what it struck, the bullet moves along with it until its time is up.
        if (e.Hited)
            GetObject().SetParent(&e.Hited->GetObject());
        GetObject().Destroy(seconds);
    }

    void BulletTargetV2::Stick(HitEventArgs& e)
    {
        if (!e.Shoted)
            CatchOn(e, StuckSeconds);
    }

    // A hook that misses has a second try as a common bullet.
    void BulletTargetV2::Pull(HitEventArgs& e)
    {
        if (!e.Shoted)
            return;
        const auto result = weapon_->Damage(e.Shoted, *this, e.Hited->Position(), 1);
        // The weapon is asked for again after Damage, as the link may have gone empty meanwhile.
        // Only then is a failed pull cancelled; otherwise the common hit follows.
        if (!weapon_ || !result || !result->IsShoted())
        {
            e.IsCancel = !weapon_;
            return;
        }
        // Opposite in sign to the push in Knock and four times as strong.
        Impact(e, PullForce);
        CatchOn(e, HookedSeconds);
    }

    void BulletTargetV2::Poison(HitEventArgs& e)
    {
        auto& shooter = *weapon_->Player;
        // The area lies around the chosen target while there is one, even if the bullet touched
        // something else.
        const auto center = target_ ? target_->GetCenter() : e.TargetCentr;
        for (Person* enemy : PersonList::I().GetEnemies(shooter, center, weapon_->GetHand().RangeDamageRadius.V))
            if (enemy)
                enemy->AddBuff(PersonBuff::DotDamage(PoisonSeconds, PoisonTicks, false), &shooter);
    }

    void BulletTargetV2::Freeze(HitEventArgs& e)
    {
        if (!e.Shoted)
            return;
        isClosed_ = e.IsCancel = true;
        const auto result =
            CombatLogic2::InitDamage(*weapon_->Player, *e.Shoted, EAttackType::Magic, weapon_->HandType());
        // The factor comes between InitDamage and RealizeAndOutputResults, so that the raised
        // figure is realised: 100 becomes 150. A miss is realised too, but without factor or
        // effect.
        if (result->IsShoted())
        {
            result->Attacker->Damage *= FrostFactor;
            weapon_->AttackEffect.ShowHit(GetTransform().Position());
        }
        Land(); // or the staff would wait for this bullet for ever
        CombatLogic2::RealizeAndOutputResults(result);
        End();
    }

    void BulletTargetV2::DrawBlood(HitEventArgs& e)
    {
        if (!e.Shoted)
            return;
        SwarmBlood::Create(*e.Shoted, *weapon_->Player);
        weapon_->AttackEffect.ShowHit(e.Shoted->GetCenter());
    }
}
