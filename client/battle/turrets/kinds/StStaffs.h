#pragma once

#include "client/battle/turrets/StBase.h"

namespace Trelvane::Platform
{
    class Lightning;
}

namespace Trelvane::Client
{
    // Gathers charges while it rests, and spends them all in one hit.
    struct StMagicOneShot : StBase
    {
        FIELDS_AFTER(StBase)

        void Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand) override;
        Ref<CalcResult2> Damage(Person* shoted, BulletTargetV2& bullet, Vector3 attackPoint, float damagecoef) override;
        void OnFrame() override;

    private:
        int charges_ = 0;
        float charging_ = 0; // seconds
    };

    // Strikes several enemies around at once, without anything that flies. A haze also slows them all.
    struct StMagicDirect : StBase
    {
        FIELDS_AFTER(StBase)

        void ShotDown() override;
        void OnFrame() override;

    protected:
        virtual void OnDirectBuff();
    };

    struct StPrime : StMagicDirect
    {
        FIELDS_AFTER(StMagicDirect)

    protected:
        void OnDirectBuff() override {}
    };

    // Glows while a bolt is ready.
    struct StMagicLighting : StBase
    {
        FIELDS_AFTER(StBase)

        void OnFrame() override;
    };

    // Draws a lightning through its targets while its bolt does the damage.
    struct StMagicLightingVisible : StBase
    {
        Link<Lightning> ActiveLightning; // below its second effect

        FIELDS_AFTER(StBase)

        void Init(Person& player, Client::WeaponParameters& wp, int fireOutIndex, EHand hand) override;
        void ShotDown() override;
        void OnFrame() override;
    };

    // The pyramid's: its light swells with each shot.
    struct StMagicMahapela : StBase
    {
        FIELDS_AFTER(StBase)

        void OnFrame() override;

    private:
        static Routine Pulse(Link<Transform> light);
    };
}
