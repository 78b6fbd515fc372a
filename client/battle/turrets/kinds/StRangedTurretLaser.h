#pragma once

#include "client/battle/turrets/StBase.h"

namespace Trelvane::Platform
{
    class LineRenderer;
    class SoundSource;
}

namespace Trelvane::Client
{
    // The ray of a laser, on the effect that belongs to its muzzle.
    struct SettingsRangedTurretLaser : Component
    {
        Required<LineRenderer> MainTrail, GlowTrail;
        Link<SoundSource> CurAudioSource;
        Vector3 FireOut, Target; // its ends

        FIELDS_AFTER(Component, MainTrail, GlowTrail, CurAudioSource)

        void ResetLaserPosition();
        void Mute(bool isMuted);

        void OnEnable() override;
        void OnStart() override;
        void OnLateFrame() override;
    };

    // A ray that sweeps after its bullets. It is only seen: the bullets do the damage.
    struct StRangedTurretLaser : StBase
    {
        Link<SettingsRangedTurretLaser> CurSettings;
        float MaxDistance = 50;

        FIELDS_AFTER(StBase)

        void Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand) override;
        void ShotDown() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        Routine Sweep(Vector3 from, Vector3 to, float seconds);
        void ShineAt(Vector3 point);

        Link<Object> extraHitEffect_;
        RoutineLink sweep_;
        Vector3 prevMainTargetWithShift_;
    };
}
