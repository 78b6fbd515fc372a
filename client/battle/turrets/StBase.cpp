/*
 * Runs a unit's ranged weapon or staff: the pace of fire, the magazine and its reloading, the aim,
 * and the shot itself as a bullet, a shell or a direct strike. Init has to come first. After that
 * ShootReadyCheck should be asked once a frame, because it counts time in frame lengths; when it
 * says yes, one of the shot methods follows, and CountShot takes the charge and clears ShotReady.
 * A bullet reports back through Damage, which sets BulletHit and so lets a staff fire its next
 * bolt.
 */
#include "client/battle/turrets/StBase.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/projectiles/BulletMortir.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Client
{
    RECORDS(StBase)

    namespace
    {
        constexpr float LeastVelocity = 0.001f, UsualVelocity = 10;
        constexpr float WidestScatter = 4; // metres, at full range and without any accuracy

        // The unit itself is the first candidate, so there is a result even without any parts.
        // Heights are compared in the world, and of equal ones the first stays.
        Object& HighestPartOf(Object& unit)
        {
            Object* highest = &unit;
            unit.Walk(false,
                      [&](Object& part)
                      {
                          if (part.GetTransform().Position().Y > highest->GetTransform().Position().Y)
                              highest = &part;
                      });
            return *highest;
        }

        // Radii are kept as classes; the small ones stand for less than they say.
        float AreaOf(float radius)
        {
            // The class is found by cutting off the fraction: 2.7 counts as 2 and gives 1.5, 3.9
            // gives 3, while 4.5 stays 4.5.
            const int whole = ToIntTruncated(radius);
            return whole == 2 ? 1.5f : whole == 3 ? 3 : radius;
        }
    }

    // ---- set-up ----

    void StBase::Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand)
    {
        Player = &player;
        WeaponParameters = &wp;
        FireOutIndex = fireOutIndex;
        hand_ = hand;
        player.OnOffEffectsEnableForce(false);
        AttackEffect = PrefabExt::GetPrefab(wp.ShotType);
        Init();
        // Set last, so that ShootReadyCheck refuses to fire until the muzzle and the reload time
        // are known.
        isInit_ = true;
    }

    void StBase::Init()
    {
        // This is a reference into the weapon's own list, so a muzzle found below is also there
        // for others who use these parameters. An index beyond the list throws.
        auto& muzzle = WeaponParameters->FireOuts.at(static_cast<size_t>(FireOutIndex));
        if (!muzzle)
        {
            Log::Error(fmt::format("{0} FireOuts[{1}]=null", Name(), FireOutIndex));
            muzzle = &HighestPartOf(GetObject());
        }
        fireout_ = &muzzle->GetTransform();
        // This and the ricochet count are read once, here; range, accuracy, holder and velocity
        // are read from the hand whenever they are needed.
        ReloadTimeMax = GetHand().RangeReloading.GetValue();
        RicoshetCount = ToIntUp(GetHand().RangePereskok.GetValue());
        Timer = 0;
        ShotReady = IsReloading = false;
        // No bolt has flown yet that could report a hit, so without this a staff would never fire
        // its first.
        BulletHit = true;
    }

    // ---- values ----

    Hand& StBase::GetHand() const
    {
        return Player->GetHand(hand_);
    }

    bool StBase::IsArmed() const
    {
        return Player && WeaponParameters && fireout_;
    }

    bool StBase::IsInUse() const
    {
        // A unit may carry weapons of several attack types; only those of the type it uses at
        // present may fire.
        return IsArmed() && Player->AllowedAttackType == WeaponParameters->AttackType;
    }

    float StBase::AttackRange() const
    {
        return GetHand().RangeAttackRange.GetValue();
    }

    float StBase::Accuracy() const
    {
        return GetHand().RangeAccuracy.GetValue();
    }

    int StBase::Holder() const
    {
        // The fraction is cut off, so 4.9 gives 4 shots. Below 1 the magazine counts as empty all
        // the time and the weapon never fires.
        return ToIntTruncated(GetHand().RangeHolder.GetValue());
    }

    float StBase::TimeBetweenShots() const
    {
        return Player->CombatProfile->GetAttackSpeed(GetHand(), WeaponParameters->AttackType);
    }

    float StBase::GetVelocity() const
    {
        const auto& hand = GetHand();
        const float told = hand.RangeBulletVelocity.GetValue();
        const float velocity = told < LeastVelocity ? UsualVelocity : told;
        const float pause = hand.RangeAttackSpeed.GetValue();
        // A pause of zero would divide by zero, so the plain velocity stays. Otherwise, with a
        // velocity of 10, a type's AttackSpeed of 2 and a present pause of 1, the bolt flies at 20
        // and lands in half the time.
        if (hand.AttackType != EAttackType::Magic || !hand.Weapon || pause <= 0)
            return velocity;
        // A staff fires as soon as its last bolt has landed: what raises its rate of fire makes them faster.
        return velocity * hand.Weapon->Type()->AttackSpeed / pause;
    }

    int StBase::GetRicoshetParts() const
    {
        return ToIntTruncated(GetHand().RangeRicoshet.GetValue());
    }

    // ---- pace and magazine ----

    bool StBase::ShootReadyCheck(bool rotate)
    {
        if (!isInit_ || !Player)
        {
            EngineLog::Once(ELogLevel::Warning, (isInit_ ? "No Player in St " : "Not inited St ") + Class().Name);
            return false;
        }
        // The order matters: Reloading is asked before IsInUse, so a weapon that is set aside
        // still goes on filling its magazine.
        if (!IsArmed() || (IsReloading && Reloading()) || !IsInUse())
            return false;

        const bool isMagic = WeaponParameters->AttackType == EAttackType::Magic;
        // An empty magazine only starts the reload in this call. A staff skips the lowering and
        // the animation, since its charges come back one by one while it stays raised.
        if (BulletsUsed >= Holder())
        {
            ReloadTime = 0;
            IsReloading = true;
            if (!isMagic)
            {
                ShotDown();
                ReloadingWeapon();
            }
            return false;
        }

        Timer -= Clock::FrameSeconds();
        // Others wait for the timer, a staff for its last bolt to land. The exchange uses up that
        // landing, so each one allows a single shot.
        if (!isMagic)
            CheckTimeBetweenShoots();
        else if (std::exchange(BulletHit, false))
            ShotReady = true;
        if (rotate)
        {
            MainTarget = GetMainTarget();
            if (!MainTarget) // the last one has fallen, and the unit's tick has not noticed yet
                return false;
            RotateWeaponForce(MainTarget->GetCenter());
        }
        // If the unit may not attack just now, ShotReady stays set and the shot goes out as soon
        // as it may.
        return ShotReady && Player->IsCanAttack;
    }

    void StBase::CheckTimeBetweenShoots()
    {
        if (Timer > 0)
            return;
        // The next pause runs from this moment and not from the shot. ShotReady is a mere flag, so
        // however long a shot is held back, no second one piles up behind it.
        ShotReady = true;
        Timer = TimeBetweenShots();
    }

    // True while it may not fire.
    bool StBase::Reloading()
    {
        if (ReloadTime < ReloadTimeMax)
        {
            ReloadTime += Clock::FrameSeconds();
            return WeaponParameters->AttackType != EAttackType::Magic || StuffReload();
        }
        // The call that ends the reload still returns true, so firing begins with the next one;
        // the cleared timer makes that first shot wait no longer.
        IsReloading = false;
        Timer = 0;
        BulletsUsed = 0;
        BulletHit = true; // a full magazine waits for none, also when the staff was not in use as it filled
        Player->OnOffEffectsEnable(Player->AllowedAttackType != EAttackType::None);
        if (Player->AllowedAttackType == EAttackType::Magic)
            ShotReady = true;
        return true;
    }

    // A staff in use fires each charge as soon as it has come back.
    bool StBase::StuffReload()
    {
        // A staff that is not in use gets no single charges, but fills up as a whole once
        // ReloadTimeMax has passed.
        if (Player->AllowedAttackType != EAttackType::Magic)
            return true;
        // The charges still missing follow from the time left, rounded up. With a holder of 5 and
        // 10 seconds for all, 1 second leaves 4.5, that is 5, and nothing is ready; at 2 seconds 4
        // are missing, and one may be fired.
        BulletsUsed = ToIntUp((ReloadTimeMax - ReloadTime) * static_cast<float>(Holder()) / ReloadTimeMax);
        if (BulletsUsed >= Holder())
            return true;
        ShotReady = true;
        // The next charge has to wait its full share again. IsReloading stays set, so the
        // following call goes on from here.
        ReloadTime = 0;
        return false;
    }

    void StBase::ForceReload()
    {
        // A full magazine needs no reload, and a holder below 1 would divide by zero in the next
        // step.
        if (BulletsUsed == 0 || Holder() < 1)
            return;
        IsReloading = true;
        // Shots that are left count as time already served: with 3 of 10 used and 2 seconds for
        // all, it starts at 1.4 and takes 0.6 more.
        ReloadTime = ReloadTimeMax * static_cast<float>(Holder() - BulletsUsed) / static_cast<float>(Holder());
        ReloadingWeapon();
    }

    void StBase::ReloadingWeapon()
    {
        if (Player->CombatHumanoidAnim)
            Player->CombatHumanoidAnim->AnReload();
    }

    void StBase::ShotDown()
    {
        WeaponParameters->ResetRotation();
    }

    // ---- aiming ----

    // Several muzzles spread over the first targets, and share them when those are few.
    Person* StBase::GetMainTarget() const
    {
        if (!IsArmed())
            return nullptr;
        const auto targets = Player->TargetsList->GetTargetsByAttackType(WeaponParameters->AttackType);
        // Muzzle 3 with two targets takes 3 % 2 = 1, the second of them. The check for an empty
        // list also keeps the remainder from dividing by zero.
        return targets.empty() ? nullptr : targets[static_cast<size_t>(FireOutIndex) % targets.size()].Get();
    }

    Person* StBase::GetTargetInView() const
    {
        // The first match in the list's order wins, not the nearest. The view is tested as for a
        // ranged attack, whatever this weapon's own type is.
        for (const auto& target : Player->TargetsList->Targets())
            if (target.AllowRangeAttack && target.IsPresent() &&
                Player->TargetInView(*target.Person, EAttackType::Ranged))
                return target.Person;
        return nullptr;
    }

    void StBase::RotateWeapon(Vector3 target)
    {
        if (IsInUse())
            RotateWeaponForce(target);
    }

    void StBase::RotateWeaponForce(Vector3 target)
    {
        if (WeaponParameters->WeaponObject)
            WeaponParameters->WeaponObject->GetTransform().LookAt(target);
    }

    Vector3 StBase::BulletShift(Transform& bullet, Vector3 from, Vector3 to, float attackRange) const
    {
        // The aim lies at full range on the line through the target, so a target 5 metres away
        // with a range of 20 gives a point 15 metres behind it.
        auto aim = from + (to - from).Unit() * attackRange;
        if (WeaponParameters->AttackType == EAttackType::Ranged && attackRange > 0)
        {
            const float miss = std::max(1 - Accuracy(), 0.0f); // modules raise it far above 1
            // The scatter grows with the distance to the target: at 5 of 20 metres and an accuracy
            // of 0.5 it is 4 * 0.5 * 5 / 20 = 0.5. An accuracy of 1 or more gives none.
            const auto scatter = Chance::InCircle(WidestScatter * miss * Vector3::Distance(from, to) / attackRange);
            aim += Vector3{scatter.X, scatter.Y, 0};
        }
        // The bullet has to be in place first, as LookAt turns it from where it stands.
        bullet.SetPosition(from);
        bullet.LookAt(aim);
        return aim;
    }

    // ---- firing ----

    void StBase::CountShot()
    {
        ShotReady = false;
        ++BulletsUsed;
        if (Player->GetBaseWeapon(hand_)) // others shoot with what they are, and would sound like a fist
            AudioCollection::PlayAttackSound(*Player, hand_);
    }

    BulletTargetV2* StBase::Launch(Object* parent, Person* target)
    {
        auto* bullet = EffectsDb::I ? Clone(EffectsDb::I->BulletPrefab, {.Parent = parent}) : nullptr;
        if (bullet)
            bullet->Init(*this, FireOut(), target);
        return bullet;
    }

    BulletTargetV2* StBase::CreateBullet(Person* target)
    {
        // Counted before the bullet is made, so the charge is spent even if there is no scene or
        // template to make one from.
        CountShot();
        return Launch(EffectsDb::Bullets(), target);
    }

    BulletTargetV2* StBase::CurShot(bool animate, Person* target)
    {
        auto* bullet = CreateBullet(target);
        if (animate && Player->CombatHumanoidAnim)
            Player->CombatHumanoidAnim->AnAttackRangedMagic(hand_);
        else if (animate)
            Player->CombatAnim->AnAttackRange();
        return bullet;
    }

    void StBase::MortirShot(Person& target)
    {
        Player->CombatAnim->AnAttackRange();
        CountShot();
        AttackEffect.ShowExt(FireOut());
        auto* shell =
            Clone(EffectsDb::I ? EffectsDb::I->BulletMortirPrefab.Get() : nullptr,
                  {.Parent = EffectsDb::Bullets(), .Position = FireOut().Position(), .Rotation = FireOut().Rotation()});
        if (!shell)
            return;
        Clone(AttackEffect.FlyEffect, {.Parent = &shell->GetObject(), .Pose = EPose::Zero});
        // The shell flies to where the target stood at the shot, and 30 metres at a velocity of 10
        // take 3 seconds. The handler keeps copies of what it needs instead of this component, and
        // asks for the owner again on landing: if he is gone, the hit is shown but harms nobody.
        shell->Throw(
            target.Position(), 1, Player->GetDistance(target) / GetVelocity(),
            [owner = Player, effect = AttackEffect, hand = hand_, type = WeaponParameters->AttackType](Vector3 point)
            {
                effect.ShowHit(point);
                if (owner)
                    CombatLogic2::RangeDamage(*owner, hand, point, type,
                                              owner->GetHand(hand).RangeDamageRadius.GetValue(), nullptr, 1);
            });
    }

    void StBase::DirectShot(int targets)
    {
        CountShot();
        AttackEffect.ShowExt(GetTransform());
        // Whom he may strike he reaches, though the middle of a large body, or of one below him, is farther than that.
        const auto* main = GetMainTarget();
        // The 0.01 keeps the main target inside the reach despite rounding: with a range of 5 and
        // a target at 5.4, the strike reaches 5.41. Without a target the plain range holds.
        const float toMain = main ? Vector3::Distance(Player->GetCenter(), main->Position()) + 0.01F : 0;
        CombatLogic2::MagicDamage(*Player, hand_, std::max(AttackRange(), toMain), targets,
                                  [effect = AttackEffect](const CalcResult2& result)
                                  {
                                      if (const Person* struck = result.Player2.Player)
                                          effect.ShowHit(struck->GetCenter());
                                  });
    }

    Ref<CalcResult2> StBase::Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float damagecoef)
    {
        // During a reload a staff goes by its returning charges, not by landings, and Reloading
        // sets this itself once the magazine is full.
        if (!IsReloading)
            BulletHit = true;
        // Above 1 the hit strikes an area, even if the bullet met nobody; otherwise only the one
        // it met is harmed, and without him there is no result.
        if (const float radius = GetHand().RangeDamageRadius.GetValue(); radius > 1)
            return CombatLogic2::RangeDamage(*Player, hand_, attackPoint, WeaponParameters->AttackType, AreaOf(radius),
                                             shoted, damagecoef);
        if (!shoted)
            return nullptr;
        return CombatLogic2::Damage(*Player, shoted, hand_, WeaponParameters->AttackType, CombatLogic2::NoSplash,
                                    bullet.RicoshetCount, damagecoef);
    }
}
