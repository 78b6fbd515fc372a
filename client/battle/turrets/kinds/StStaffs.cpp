/*
 * Fires staffs that differ mostly in what goes with the shot: stored charges that strengthen one
 * hit, strikes without a bullet, a lightning drawn through the targets, a light that pulses. The
 * OnFrame methods ask ShootReadyCheck and launch the shot if it agrees. A bullet's damage comes
 * later, when the bullet calls its weapon's Damage on contact, and that is where the charged staff
 * empties its store.
 */
#include "client/battle/turrets/kinds/StStaffs.h"

#include "base/Records.h"
#include "client/battle/buffs/BuffExt.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/world/effects/Lightning.h"

namespace Trelvane::Client
{
    RECORDS(StMagicOneShot, StMagicDirect, StPrime, StMagicLighting, StMagicLightingVisible, StMagicMahapela)

    namespace
    {
        constexpr float DischargeSeconds = 2;
        constexpr float HazeSeconds = 3;
        constexpr int LightningBeyondJumps = 3; // targets that it is drawn through without hurting them
        constexpr size_t LightningPoints = 5;   // at least
        constexpr float PulseScale = 1.2f, PulseSeconds = 0.5f;
    }

    // ---- the charged staff ----

    void StMagicOneShot::Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand)
    {
        StBase::Init(player, wp, fireOutIndex, hand);
        charges_ = Holder();
    }

    void StMagicOneShot::OnFrame()
    {
        if (!IsArmed())
            return;
        // Holder may shrink, and the store is cut down with it.
        charges_ = std::min(charges_, Holder());
        // With ReloadTimeMax 6 and Holder 3 a charge takes 2 seconds. At a full store the first
        // test fails, so no time is banked; at Holder 0 it also spares the division by zero.
        if (charges_ < Holder() && (charging_ += Clock::FrameSeconds()) >= ReloadTimeMax / static_cast<float>(Holder()))
        {
            charging_ = 0;
            ++charges_;
        }
        if (ShootReadyCheck(true))
            CurShot(true, nullptr);
    }

    // The incoming coefficient is ignored and charges + 1 is passed on instead: 3 charges give 4,
    // none gives 1. A hit on something other than a unit returns before the store is emptied, so a
    // wall costs no charges.
    Ref<CalcResult2> StMagicOneShot::Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float)
    {
        BulletHit = true;
        if (!shoted)
            return nullptr;
        const auto charges = static_cast<float>(std::exchange(charges_, 0));
        if (charges > 0)
        {
            // A full store shows at scale 1.5, one charge of three at about 0.83.
            if (auto* blast =
                    PrefabExt::ShowEffect(EVisualEffect::MagicLightningExplosionBig, attackPoint, DischargeSeconds))
                blast->GetTransform().SetScale(charges / static_cast<float>(Holder()) + 0.5f);
            BulletsUsed = Holder();
        }
        return StBase::Damage(shoted, bullet, attackPoint, charges + 1);
    }

    // ---- direct magic ----

    void StMagicDirect::OnFrame()
    {
        if (ShootReadyCheck(true))
        {
            // The strike may lead to this staff being destroyed. The link then turns null, and no
            // member may be touched any more.
            const Link<StMagicDirect> self(this);
            Timer = TimeBetweenShots();
            DirectShot(ToIntTruncated(GetHand().RangePereskok.GetValue()));
            if (self)
                OnDirectBuff();
        }
        else if (IsInUse())
            CheckTimeBetweenShoots();
    }

    void StMagicDirect::OnDirectBuff()
    {
        if (AttackEffect.ShotType != EShot::MagicHaze)
            return;
        for (const auto& enemy : PersonList::I().GetEnemies(*Player, AttackRange()))
            enemy->AddBuff(MakeRef<PersonBuff>(EBuff::MovementSlow, HazeSeconds, BuffExt::GetBuff(EBuff::MovementSlow),
                                               EBuffStack::Replace, false),
                           Player);
    }

    void StMagicDirect::ShotDown()
    {
        Player->OnOffEffectsEnable(false);
    }

    // ---- lightnings ----

    void StMagicLighting::OnFrame()
    {
        const bool fires = ShootReadyCheck(true);
        if (!IsInUse())
            return;
        Player->OnOffEffectsEnable(ShotReady);
        if (fires)
            CurShot(false, nullptr);
    }

    void StMagicLightingVisible::Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand)
    {
        StBase::Init(player, wp, fireOutIndex, hand);
        // The lightning is optional here: without a second effect the link stays null, and OnFrame
        // still shoots but draws nothing.
        if (wp.OnOffEffects.size() > 1 && wp.OnOffEffects[1])
            ActiveLightning = wp.OnOffEffects[1]->GetComponentBelow<Lightning>(true);
    }

    void StMagicLightingVisible::OnFrame()
    {
        const bool fires = ShootReadyCheck(true);
        if (!IsArmed())
            return;
        if (!IsInUse() || !MainTarget || IsReloading)
            Player->OnOffEffectsEnable(false);
        if (!fires)
            return;
        CurShot(true, nullptr);
        if (!ActiveLightning)
            return;

        Player->OnOffEffectsEnable(true);
        auto& points = ActiveLightning->Targets;
        points.assign(1, &FireOut());
        // Each listed target uses up a place even if it is then skipped, because the count drops
        // before the other tests. With RangePereskok 3 the first 6 listed are tried.
        int count = ToIntTruncated(GetHand().RangePereskok.GetValue()) + LightningBeyondJumps;
        for (const auto& target : Player->TargetsList->Targets())
            if (count-- > 0 && target.IsPresent() && target.AllowMagicAttack)
                points.emplace_back(&target.Person->GetChest());
        // The last point is repeated to make 5: a muzzle and one chest become the muzzle and four
        // times that chest.
        if (points.size() < LightningPoints)
            points.resize(LightningPoints, Link<Transform>(points.back()));
    }

    void StMagicLightingVisible::ShotDown()
    {
        if (!ActiveLightning)
            return Log::Error("Недонастроен посох: ActiveLightning==null");
        ActiveLightning->Targets.assign(LightningPoints - 1, &FireOut());
        Player->OnOffEffectsEnable(false);
    }

    // ---- the pyramid ----

    void StMagicMahapela::OnFrame()
    {
        if (!ShootReadyCheck(true))
            return;
        CountShot();
        FireOut().LookAt(MainTarget->GetCenter());
        Launch(EffectsDb::Effects(), nullptr);
        if (const auto& effects = WeaponParameters->OnOffEffects; !effects.empty() && effects.front())
            Run(Pulse(&effects.front()->GetTransform()));
    }

    // It is static and touches no member of the staff while it waits. The light is tested again
    // after each wait, as it may be gone by then. Growing and shrinking use the same factor, so
    // two overlapping pulses still return to the start size: 1, 1.2, 1.44, 1.2, 1.
    Routine StMagicMahapela::Pulse(Link<Transform> light)
    {
        co_await Seconds{Chance::Source().Between(0.1f, 0.4f)};
        if (light)
            light->SetScale(light->Scale() * PulseScale);
        co_await Seconds{PulseSeconds};
        if (light)
            light->SetScale(light->Scale() / PulseScale);
    }
}
