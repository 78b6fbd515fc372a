/*
 * Turns a held object into a physics projectile and back again. Throw remembers the thrower and
 * the present parent, moves the object under the bullets and gives it a push; the first contact
 * with anything but the thrower stops it where it is, and Take brings it back to the remembered
 * parent. Take therefore depends on an earlier Throw having set dock_.
 */
#include "client/battle/bosses/BossCyborgToporController.h"

#include "base/Records.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "platform/maths/Chance.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(BossCyborgToporController)

    void BossCyborgToporController::Activate(bool active)
    {
        Body->SetKinematic(!active);
        Blade->SetEnabled(active);
    }

    void BossCyborgToporController::Throw(Person& attacker, const Person& target)
    {
        constexpr float strength = 100, ahead = 5, upwards = 4;

        attacker_ = &attacker;
        dock_ = GetObject().Parent();
        GetObject().SetParent(EffectsDb::Bullets());
        GetTransform().SetScale(attacker.GetTransform().Scale());
        // Comes before the push, since a kinematic body does not answer to forces.
        Activate(true);
        const auto way = (target.Position() - GetTransform().Position()).Unit();
        Body->AddTorque(Vector3::Up * strength);
        Body->AddForce((way * ahead + Vector3::Up * upwards + Chance::InBall()) * strength);
        IsNotInHand = true;
    }

    void BossCyborgToporController::OnTriggerEnter(Collider& other)
    {
        auto* struck = other.GetComponentAbove<Person>();
        if (struck == attacker_) // it leaves his own hand
            return;
        // A collider without a Person above it takes no damage but still ends the flight below.
        if (struck && attacker_)
            CombatLogic2::RangeDamage(*attacker_, EHand::Right, other.GetTransform().Position(), EAttackType::Melee, 1,
                                      struck, 1);
        Activate(false);
    }

    void BossCyborgToporController::Take()
    {
        constexpr float seconds = 0.3f;

        GetObject().SetParent(dock_);
        Activate(false);
        IsNotInHand = false;
        GetTransform().SetScale(1);
        Tweens::MoveLocal(GetTransform(), Vector3::Zero, seconds);
    }
}
