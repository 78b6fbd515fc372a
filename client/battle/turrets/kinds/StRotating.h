#pragma once

#include "client/battle/turrets/StBase.h"

namespace Trelvane::Client
{
    // A gun on a mount: it fires only once it has turned to its target.
    struct StRotating : StBase
    {
        FIELDS_AFTER(StBase)

        void ShotDown() override {}

    protected:
        // Both answer whether it may fire now.
        bool RotateToTarget(const Person* target);        // mount and barrel, as fast as its unit turns
        bool RotateToTargetOnePart(const Person* target); // the mount alone, slowly
    };

    // Its shots need no time to fly.
    struct StRotatingTurret : StRotating
    {
        FIELDS_AFTER(StRotating)

        void OnFrame() override;

    protected:
        void Hitscan(Person& target);

    private:
        Routine Burst(Vector3 point, float radius);
    };

    struct StMachineGun : StRotatingTurret
    {
        FIELDS_AFTER(StRotatingTurret)

        void OnFrame() override;
    };

    struct StRotatingLaser : StRotating
    {
        FIELDS_AFTER(StRotating)

        void OnFrame() override;
    };

    struct StRotatingMortir : StRotating
    {
        FIELDS_AFTER(StRotating)

        void OnFrame() override;
    };

    struct StRotatingShotgun : StRotating
    {
        FIELDS_AFTER(StRotating)

        void OnFrame() override;
    };
}
