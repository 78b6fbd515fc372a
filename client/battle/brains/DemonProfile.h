#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"
#include "platform/sound/SoundSource.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Common
{
    enum class EMob : int;
}

namespace Trelvane::Client
{
    struct Person;

    // A demon of the night: he burns under the open sky, leaves when the hero does, and falls apart into smaller ones.
    struct DemonProfile : Component
    {
        static constexpr int TimeToDeactivate = 2; // seconds that he waits for a hero who is out of reach

        Required<ParticleSystem> Fire;
        Required<ParticleSystem> HitEffekt;
        int CurTimeToDeactivate = TimeToDeactivate;

        FIELDS_AFTER(Component, Fire, HitEffekt)

        static float BurnRate(EMob demon);                                     // share of his durability, in a second
        static void InstantiateDemons(Vector3 position, int count, int level); // the level falls now and then

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        static void OnDie(Person& killed, Person* killer);
        bool IsHeroOutOfReach() const;
        void Burn(bool isBurning);

        Link<Person> person_;
        Link<SoundSource> burning_;
        FrameSkiper second_;
    };
}
