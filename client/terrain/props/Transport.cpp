/*
 * Seats a person in a chariot by means of a buff. Create clones the chariot under the person and
 * calls Enter, which copies the chariot's numbers into the buff and listens for the rider's death.
 * That death leads to Explode, which shows a blast, lets the rider out through GetOut and destroys
 * the chariot.
 */
#include "client/terrain/props/Transport.h"

#include "base/Records.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buffs/kinds/StatBuffs.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/looks/Blast.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"

namespace Trelvane::Client
{
    RECORDS(Transport)

    Transport* Transport::Create(Person& person)
    {
        const auto& original = *PrefabExt::GetPrefab<Transport>(EEnviroment::Chariot);
        // Offset is read from the prefab because the clone does not exist yet; at 0.3 the chariot
        // starts 0.3 below the person.
        auto* chariot = Clone(&original, {.Parent = &person.GetObject(),
                                          .Position = person.Position() - Vector3::Up * original.Offset,
                                          .Rotation = person.GetTransform().Rotation()});
        chariot->Enter(person);
        return chariot;
    }

    void Transport::Enter(Person& person)
    {
        // There is one rider at a time: a further Enter does nothing until GetOut has cleared
        // person_.
        if (person_)
            return;
        person_ = &person;
        person.OnDie.Add(this, [this](Person&, Person*) { Explode(); });

        const auto ride = MakeRef<BuffInTransport>();
        ride->ArmorBonus = ArmorBonus;
        ride->ChargeBonus = static_cast<float>(ChargeBonus);
        ride->MovementBonus = static_cast<float>(MovementBonus);
        ride->AutonomyBonus = static_cast<float>(AutonomyBonus);
        ride->Offset = Offset;
        ride->Acceleration = Acceleration;
        ride->RotateSpeed = static_cast<float>(RotateSpeed);
        ride->StoppingDist = static_cast<float>(StoppingDist);
        ride->AutoBtaking = AutoBtaking;
        // The buff is added for ever, so GetOut has to remove it.
        person.AddBuff(
            MakeRef<PersonBuff>(EBuff::BuffInTransport, PersonBuff::ForEver, ride, EBuffStack::Replace, false),
            &person);
        GameEvents::RisePlayerInTransport(true);
    }

    void Transport::GetOut()
    {
        // The rider is cleared before anything else, so a second call returns here and does not
        // raise the event again.
        const auto rider = std::exchange(person_, nullptr);
        if (!rider)
            return;
        rider->RemoveBuff(EBuff::BuffInTransport);
        GameEvents::RisePlayerInTransport(false);
    }

    void Transport::Explode()
    {
        Blast::Show(EVisualEffect::ExplosionChariot, GetTransform().Position(), 1);
        GetOut();
        DestroyObject();
    }
}
