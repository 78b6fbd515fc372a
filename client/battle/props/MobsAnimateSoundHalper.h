#pragma once

#include "client/battle/props/IEffectFromAnimation.h"
#include "common/terra/EMob.h"
#include "platform/objects/Component.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    // Turns what a mob's animator asks for into his sounds. The numbers are those of SoundType.
    struct MobsAnimateSoundHalper : Component, IEffectFromAnimation
    {
        EMob Type = EMob::No; // whose sounds; No: his own
        float Volume = 1;     // of his steps

        FIELDS_AFTER(Component, Type, Volume)

        void SpawnEffect(int number) override;

    private:
        Link<SoundSource> stepSource_;
    };
}
