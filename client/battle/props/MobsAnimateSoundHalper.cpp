/*
 * Plays a mob's sound for a number that his clip sends. Steps go through a source of their own,
 * all other sounds straight to the collection.
 */
#include "client/battle/props/MobsAnimateSoundHalper.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    RECORDS(MobsAnimateSoundHalper)

    void MobsAnimateSoundHalper::SpawnEffect(int number)
    {
        const auto* unit = GetComponent<Person>();
        // A set Type wins over the unit's own kind; without a unit it stays No.
        const auto type = Type == EMob::No && unit ? unit->Id : Type;
        if (const auto sound = static_cast<SoundType>(number); sound != SoundType::Step)
            return AudioCollection::ExperementalPlaySound(GetObject(), type, sound);
        // Made at the first step and kept for the later ones.
        if (!stepSource_) // on the model: the unit's own source is for his voice
        {
            stepSource_ = &GetObject().Child(0)->AddComponent<SoundSource>();
            AudioCollection::Set3dParametrs(*stepSource_, AudioCollection::BugMoveDistance());
        }
        AudioCollection::PlayMobStepSound(*stepSource_, type, Volume);
    }
}
