/*
 * Adds up the distance that the agent above it walks and plays a step each time a stride is full.
 * Riding switches the whole object off, and with it the counting.
 */
#include "client/battle/units/looks/StepSound.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/EMob.h"
#include "platform/navigation/NavAgent.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    RECORDS(StepSound)

    void StepSound::OnStart()
    {
        walker_ = GetComponentAbove<NavAgent>();
        source_ = &GetObject().AddComponent<SoundSource>();
        GameEvents::PlayerDoTransport.Add(this, [this](bool isRiding) { NoSteps(isRiding); });
    }

    void StepSound::OnFrame()
    {
        constexpr float standing = 0.1f, stride = 1.4f, volume = 0.4f;
        // Without an agent above, the speed is 0 and no step is heard.
        const float speed = walker_ ? walker_->Velocity().Length() : 0;
        if (speed <= standing)
            return;
        // At a speed of 3.5 a stride of 1.4 is full after 0.4 s. Standing still returns before
        // this line and keeps the part already walked.
        walked_ += speed * Clock::FrameSeconds();
        if (walked_ < stride)
            return;
        // The surplus is dropped, so a long frame gives one step and not several.
        walked_ = 0;
        AudioCollection::PlayMobStepSound(*source_, EMob::No, volume);
    }
}
