/*
 * Moves a shot in a straight line to where its target's middle was at launch, and calls its action
 * once, there or at the first thing in the way. Init fixes the aim, so a target that walks off
 * isn't followed; OnFrame casts a ray along each step before taking it.
 */
#include "client/battle/turrets/projectiles/BulletProjectile.h"

#include "base/Records.h"
#include "client/battle/turrets/projectiles/BulletTargetV2.h"
#include "client/battle/units/Person.h"

namespace Trelvane::Client
{
    RECORDS(BulletProjectile)

    void BulletProjectile::Init(Person& caster, Person& target, std::function<void()> action, float speed)
    {
        attacker_ = &caster;
        target_ = &target;
        OnEffectAndDamage = std::move(action);
        Speed = speed;
        aim_ = target.GetCenter();
        GetTransform().LookAt(aim_);
    }

    void BulletProjectile::OnFrame()
    {
        if (damaged_)
            return;
        auto& place = GetTransform();
        const auto from = place.Position();
        const auto to = Vector3::MoveTowards(from, aim_, Speed * Clock::FrameSeconds());
        // A step of no length has no direction to cast along.
        const auto reached = from == to
                                 ? to
                                 : BulletTargetV2::WhereHitRaycasting(attacker_ ? attacker_->GetTransform() : place,
                                                                      from, to, Vector3::Distance(from, to));
        place.SetPosition(reached);
        constexpr float same = 0.001f;
        // It flies on only if the step ends short of the aim and nothing has cut it.
        if (to != aim_ && Vector3::Distance(reached, to) < same)
            return;
        damaged_ = true;
        DestroyObject();
        if (OnEffectAndDamage)
            OnEffectAndDamage();
    }
}
