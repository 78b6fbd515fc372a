/*
 * Flies a weapon's bullet by casting a sphere along each frame's step, so that a fast one doesn't
 * skip thin things. Init aims it, StartMoveUpdate sets speed, direction and range, and OnFrame
 * moves it straight, homing or growing until its range runs out or a touch ends it. Touch decides
 * whether a hit counts, has the weapon deal the damage, then ends the bullet, sends it on to
 * another enemy or breaks it up. Shoteds lists whom it has met, the shooter first, so that nobody
 * is hurt twice by it.
 */
#include "client/battle/turrets/projectiles/BulletTargetV2.h"

#include "base/Records.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/toolkit/Layers.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    RECORDS(BulletTargetV2)

    namespace
    {
        constexpr float GrowingPace = 1.3f;
        constexpr float HomingTurn = 200; // degrees a second, at full accuracy
        constexpr float GlanceAway = 4;
        constexpr float LastStep = 0.001f; // by rounding, the last step may leave a trace of the range that never ends
        constexpr float TooHeavy = 1000, HealthAKnock = 20; // a hit of a twentieth of its health knocks a unit back

        Search Solids(float length)
        {
            return {.Length = length, .Layers = static_cast<LayerMask>(Layers::AttackMask)};
        }
    }

    // ---- launch ----

    // A unit looks from the middle of its body. Whom it sees it can hit, also when an edge stands right before its
    // muzzle, which is farther ahead and to the side.
    bool BulletTargetV2::IsBarred(Vector3 muzzle, Vector3 aim) const
    {
        static std::vector<Hit> hits; // kept for its memory
        Physics::CastSphere({muzzle, (aim - muzzle).Unit()}, Radius, hits, Solids(Vector3::Distance(muzzle, aim)));
        const auto& shooter = weapon_->Player->GetObject(); // a muzzle may lie within his body
        const auto first =
            std::ranges::find_if(hits, [&](const Hit& hit) { return !hit.GetObject().IsBelow(shooter); });
        // Only something that isn't a unit bars the shot; a unit in front, friend or foe, doesn't.
        return first != hits.end() && !first->GetObject().GetComponentAbove<Person>();
    }

    void BulletTargetV2::Init(StBase& shotTypeClass, const Transform& fireOut, Person* target)
    {
        weapon_ = &shotTypeClass;
        accuracy_ = weapon_->Accuracy();
        target_ = target ? target : weapon_->GetMainTarget();
        PrepareSpecial();
        weapon_->BulletHit = false;
        // The shooter counts as met already, so his own bullet passes through him.
        Shoteds.assign(1, weapon_->Player);
        weapon_->AttackEffect.ShowExt(fireOut);
        const auto aim = target_ ? target_->GetCenter() : fireOut.Position() + weapon_->GetTransform().Forward();
        const bool isBarred = target_ && IsBarred(fireOut.Position(), aim);
        StartMoveUpdate(isBarred ? weapon_->Player->GetFireoutPos() : fireOut.Position(), aim, weapon_->AttackRange());
    }

    void BulletTargetV2::StartMoveUpdate(Vector3 from, Vector3 to, float attackRange)
    {
        const auto aim = weapon_->BulletShift(GetTransform(), from, to, attackRange);
        // The laser turret's ray follows TargetWithShift, so a splinter must not move it.
        if (!isSplinter_)
            weapon_->TargetWithShift = aim;
        Velocity = weapon_->GetVelocity();
        Forward = (aim - from).Unit();
        CurrentRange = attackRange;
        if (!flyObject_)
            flyObject_ = Clone(weapon_->AttackEffect.FlyEffect, {.Parent = &GetObject(), .Pose = EPose::Zero});
    }

    void BulletTargetV2::SetShotTipe(StBase& shotTypeClass)
    {
        weapon_ = &shotTypeClass;
    }

    void BulletTargetV2::ChangeDirectionTo(Vector3 target)
    {
        ChangeDirection(target - GetTransform().Position());
    }

    void BulletTargetV2::ChangeDirection(Vector3 direction)
    {
        if (direction == Vector3::Zero)
            return;
        Forward = direction.Unit();
        GetTransform().SetRotation(Quaternion::Look(Forward));
    }

    // ---- flight ----

    void BulletTargetV2::OnFrame()
    {
        if (flight_ == EFlight::Over)
            return;
        if (CurrentRange < LastStep)
            return FlyFinish();
        const float length = Clock::FrameSeconds() * Velocity;
        if (flight_ == EFlight::Homing)
            return Home(length);
        // The last step is cut to the range that is left, so that the bullet bursts right at its
        // end.
        if (flight_ == EFlight::Straight)
            return Advance(Forward * std::min(length, CurrentRange));
        Advance(Forward * (length * GrowingPace));
        // The scale grows by the length of the step, and Advance multiplies the radius of its
        // sphere by it: a step of 1.3 metres turns scale 1 into 2.3.
        GetTransform().SetScale(GetTransform().Scale() + Vector3::One * (length * GrowingPace));
    }

    void BulletTargetV2::Home(float length)
    {
        if (!target_ || target_->IsDead())
            return End();
        const auto way = target_->GetCenter() - GetTransform().Position();
        const float angle = Vector3::Angle(Forward, way);
        const float turn = accuracy_ * HomingTurn * Clock::FrameSeconds();
        // At accuracy 0.5 and 0.02 seconds a frame it may turn 2 degrees; with 10 to go, that is
        // 0.2 of the way. An angle of 0 takes the first branch, so nothing is divided by it.
        ChangeDirection(turn >= angle ? way : Vector3::Slerp(Forward, way.Unit(), turn / angle));
        Advance(Forward * length);
        // Advance may have ended the bullet, or GlanceOff may have made it a straight one with
        // range of its own, so the kind of flight is tested again. A homing bullet out of range
        // ends here without a burst.
        if (flight_ == EFlight::Homing && CurrentRange <= 0)
            End();
    }

    // As far as the step goes, or to the first thing that stops or turns it.
    void BulletTargetV2::Advance(Vector3 step)
    {
        static std::vector<Hit> hits; // kept for its memory: no touch moves another bullet
        auto& place = GetTransform();
        const auto from = place.Position();
        const auto heading = Forward;
        // Touch may change direction and range, so the loop measures from copies taken before the
        // first hit.
        const float length = step.Length(), range = CurrentRange;
        hits.clear();
        if (!isClosed_ && length > 0)
            Physics::CastSphere({from, heading}, Radius * place.Scale().X, hits, Solids(length));
        for (const auto& hit : hits)
        {
            // An earlier touch in this loop may have destroyed it.
            if (!hit.Collider)
                continue;
            // Place and range are set before Touch, which works with both: with 10 metres left and
            // a hit at 3, a ricochet starts from the hit with 7.
            place.SetPosition(from + heading * hit.Distance);
            CurrentRange = range - hit.Distance;
            Touch(*hit.Collider);
            // Once it has ended or turned, the remaining hits lie on a path it no longer takes.
            // After a touch that was ignored it goes on to the next hit.
            if (flight_ == EFlight::Over || Forward != heading)
                return;
        }
        place.SetPosition(from + step);
        CurrentRange = range - length;
    }

    void BulletTargetV2::FlyFinish()
    {
        // A bullet still open bursts where its range ends. A growing one only lands, since it
        // deals its damage in passing.
        const bool bursts = !std::exchange(isClosed_, true) && flight_ != EFlight::Growing;
        if (weapon_ && weapon_->IsArmed() && (bursts || flight_ == EFlight::Growing))
        {
            Land();
            if (bursts)
                Resolve(nullptr, GetTransform().Position());
        }
        End();
    }

    void BulletTargetV2::Land()
    {
        if (weapon_ && !weapon_->IsReloading)
            weapon_->BulletHit = true;
    }

    void BulletTargetV2::End()
    {
        // Set before the object is destroyed, so that Advance and OnFrame leave the bullet alone
        // from here on.
        flight_ = EFlight::Over;
        DestroyObject();
    }

    // ---- contact ----

    bool BulletTargetV2::IsNewVictim(Person& unit)
    {
        if (unit.IsDead() || !unit.CombatProfile ||
            std::ranges::find(Shoteds, &unit, &Link<Person>::Get) != Shoteds.end())
            return false;
        // A friend is listed too before he is turned down, so he also takes up a place in the
        // limit of TouchInPassing.
        Shoteds.emplace_back(&unit);
        return weapon_->WeaponParameters->FriendlyFire || !FractionExt::IsFriendOf(*weapon_->Player, unit);
    }

    void BulletTargetV2::Touch(const Collider& other)
    {
        if (isClosed_ || !weapon_ || !weapon_->IsArmed())
            return;
        // A link, because the damage below may destroy the unit; it is tested again before
        // GlanceOff.
        const Link<Person> unit = other.GetComponentAbove<Person>();
        const bool isUnit = unit;
        // The middle of the ground or of a long wall may lie far from where it was hit.
        const auto center = isUnit ? other.Box().Center : GetTransform().Position();
        if (flight_ == EFlight::Growing)
            return TouchInPassing(unit, center);
        // The dead, friends and those already met don't stop the bullet: it flies on through them.
        if (isUnit && !IsNewVictim(*unit))
            return;
        HitEventArgs e{.Shoted = unit, .Hited = &other.GetTransform(), .TargetCentr = center};
        if (onHit_)
            (this->*onHit_)(e);
        if (e.IsCancel)
            return;

        // Closed before the damage is dealt, so this bullet can't hit again while that runs.
        // TryRicochet and GlanceOff open it again.
        isClosed_ = true;
        const auto result = Resolve(unit, center);
        if (!isUnit && weapon_ && (isSplinter_ || onHit_ == &BulletTargetV2::DrawBlood)) // the others have shown it
            weapon_->AttackEffect.ShowHit(GetTransform().Position());
        if (!isUnit || !weapon_ || !weapon_->IsArmed())
            return End();
        if (TryRicochet(result.get()))
            return;
        if (unit && result && !result->IsShoted() && weapon_->GetRicoshetParts() > 0)
            return GlanceOff(*unit, center);
        End();
    }

    void BulletTargetV2::TouchInPassing(Person* unit, Vector3 center)
    {
        if (!unit)
            return;
        // The shooter has a place in the list, so RangePereskok 3 lets it hurt two units and the
        // next touch closes it. At 0 or 1 the second test still lets it hurt one. Once closed, it
        // flies on without casting.
        if (static_cast<float>(Shoteds.size()) >= weapon_->GetHand().RangePereskok.GetValue() && Shoteds.size() > 1)
            isClosed_ = true;
        else if (IsNewVictim(*unit))
            weapon_->Damage(unit, *this, center, 1);
    }

    Ref<CalcResult2> BulletTargetV2::Resolve(Person* unit, Vector3 point)
    {
        auto result = weapon_->Damage(unit, *this, point, 1);
        // The damage may have taken the weapon away, so the link is tested again.
        if (weapon_ && !isSplinter_)
            OnDamage(result.get());
        return result;
    }

    bool BulletTargetV2::TryRicochet(CalcResult2* result)
    {
        // The touch is counted before it is compared: a weapon's count of 3 allows two ricochets,
        // and 0 or 1 allows none.
        if (++RicoshetCount >= weapon_->RicoshetCount || !result)
            return false;
        auto enemies = PersonList::I().GetEnemies(*weapon_->Player, weapon_->AttackRange());
        std::erase_if(enemies, [this](const Person* enemy)
                      { return std::ranges::find(Shoteds, enemy, &Link<Person>::Get) != Shoteds.end(); });
        const auto next =
            std::ranges::min_element(enemies, {}, [this](const Person* enemy) { return enemy->GetDistance(*this); });
        if (next == enemies.end())
            return false;
        result->Ricoshet = true;
        isClosed_ = false;
        target_ = *next;
        ChangeDirectionTo(target_->GetCenter());
        // It gets at least half the attack range for the new way: with a range of 20 and 4 left,
        // it goes on with 10.
        CurrentRange = std::max(weapon_->AttackRange() / 2, CurrentRange);
        return true;
    }

    // The dice have missed whom it touched: it is thrown aside, in pieces.
    void BulletTargetV2::GlanceOff(Person& unit, Vector3 center)
    {
        const auto position = GetTransform().Position();
        isClosed_ = false;
        flight_ = EFlight::Straight;
        CurrentRange /= 2;
        // The new way leads from the unit's middle out past the bullet: one that is 0.5 to the
        // left of it heads for a point 2 to the left, give or take the random part.
        ChangeDirectionTo(center + (position - center) * GlanceAway + Chance::InBall());
        // The bullet itself is one of the parts, so 3 parts make two splinters. A splinter doesn't
        // split again.
        for (int i = 1; i < weapon_->GetRicoshetParts() && !isSplinter_; ++i)
        {
            auto& splinter = *Clone(EffectsDb::I->BulletPrefab, {.Parent = EffectsDb::Bullets()});
            splinter.GetObject().Name = "Oskolok";
            splinter.isSplinter_ = true;
            splinter.weapon_ = weapon_;
            // The unit just missed is listed with the shooter, so the splinters, which start right
            // beside it, pass through both.
            splinter.Shoteds = {weapon_->Player, &unit};
            splinter.StartMoveUpdate(position, position + Chance::InBall(), CurrentRange);
        }
    }

    void BulletTargetV2::Impact(const HitEventArgs& e, float force) const
    {
        Person* unit = e.Shoted;
        // A unit with 200 health is pushed from RangeDamage 10 up, as 200 / 20 = 10. The push is
        // level, whatever the bullet's slope.
        if (unit && unit->CombatProfile->Common.TotalWeight.GetValue() < TooHeavy &&
            unit->GetFullHealth() / HealthAKnock <= weapon_->GetHand().RangeDamage.GetValue())
            unit->DoImpact({Forward.X, 0, Forward.Z}, force);
    }

    // The point `to` gives only the direction: the ray runs on to maxDistance, so the result may
    // lie beyond `to`. Without a hit it is the end of the ray.
    Vector3 BulletTargetV2::WhereHitRaycasting(const Transform& owner, Vector3 from, Vector3 to, float maxDistance)
    {
        static std::vector<Hit> hits;
        const Ray ray{from, (to - from).Unit()};
        Physics::CastAll(ray, hits, Solids(maxDistance));
        // The first hit outside the owner is taken as the nearest, which relies on the hits being
        // in order of distance.
        for (const auto& hit : hits)
            if (!hit.GetObject().IsBelow(owner.GetObject()))
                return hit.Point;
        return ray.At(maxDistance);
    }
}
