#pragma once

#include "client/battle/turrets/StBase.h"
#include "common/timers/FrameSkiper.h"

namespace Trelvane::Client
{
    struct KvoshBeamData;

    // A beam that hurts for as long as it stays on one target; a new target costs it a shot.
    struct StKvoshBeam : StBase
    {
        FIELDS_AFTER(StBase)

        void Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand) override;
        void DisableLasers();

        void OnLateFrame() override;
        void OnDisable() override;

    protected:
        void CheckShoot(bool rotate);
        void LaserSoot();

    private:
        void Draw(Vector3 start, Vector3 end);
        void ShowBeam(bool isShown);

        Link<KvoshBeamData> parts_;
        Link<Person> persistentTarget_;
        Vector3 spot_, wantedSpot_; // on the target, from its middle
        FrameSkiper wander_;
    };

    // The fortress's beam: it turns slowly, and cannot reach who stands at its foot.
    struct STStronghold : StKvoshBeam
    {
        FIELDS_AFTER(StKvoshBeam)

        void OnLateFrame() override;
    };
}
