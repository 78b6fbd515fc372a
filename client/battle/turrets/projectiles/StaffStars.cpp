/*
 * Steers a star towards one unit and hurts it on arrival. Init must come before the first frame,
 * since a star without a living target destroys itself; it also limits the star's life to five
 * seconds. OnFrame then turns and moves it, with a sideways swing and a drift drawn once.
 */
#include "client/battle/turrets/projectiles/StaffStars.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(StaffStars)

    namespace
    {
        constexpr float LifeSeconds = 5;
        constexpr float StarSpeed = 7, StarTurn = 600;
        constexpr float Waver = 0.5f;
    }

    void StaffStars::Init(Person& target, Person& caster, EStarsDirect direct, float damage)
    {
        attacker_ = &caster;
        target_ = &target;
        direct_ = direct;
        randomVector_ = {Chance::Source().Between(-Waver, Waver), 0, Chance::Source().Between(-Waver, Waver)};
        damage_ = damage != 0 ? damage : caster.CombatProfile->GetDamageCoef30();
        GetObject().Destroy(LifeSeconds);
    }

    void StaffStars::OnFrame()
    {
        if (damaged_)
            return;
        if (!target_ || target_->IsDead())
            return DestroyObject();
        auto& place = GetTransform();
        const auto side = direct_ == EStarsDirect::Right  ? place.Right()
                          : direct_ == EStarsDirect::Left ? -place.Right()
                          : direct_ == EStarsDirect::Up   ? place.Up()
                                                          : Vector3::Zero;
        // The sum is not normalised: without drift, a straight star makes 7 a second and one
        // swinging right about 9.9.
        const auto step = (place.Forward() + side + randomVector_) * (StarSpeed * Clock::FrameSeconds());
        const auto way = target_->GetCenter() - place.Position();
        // Counting the coming step keeps a long frame from carrying the star past its target.
        if (way.Length() < step.Length() + target_->Size)
        {
            // Set first, so that no further frame can deal the damage again.
            damaged_ = true;
            DestroyObject();
            CombatLogic2::DirectDamage(*target_, attacker_, damage_);
            return;
        }
        place.SetRotation(
            Quaternion::TurnTowards(place.Rotation(), Quaternion::Look(way), StarTurn * Clock::FrameSeconds()));
        place.Move(step);
    }
}
