/*
 * Sets up the SoundSource of its object on waking, adding one if there is none. Env and FX also
 * get the distance and channel of their kind; other channels leave both alone.
 */
#include "client/toolkit/audio/SoundPrefabHelper.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/sound/SoundSource.h"

namespace Trelvane::Client
{
    RECORDS(SoundPrefabHelper)

    void SoundPrefabHelper::OnWake()
    {
        auto& source = GetObject().GetOrAddComponent<SoundSource>();
        if (Channel == EChannel::Env || Channel == EChannel::FX)
        {
            AudioCollection::Set3dParametrs(source, Channel == EChannel::Env ? AudioCollection::EnvDistance()
                                                                             : AudioCollection::CombatDistance());
            AudioCollection::SetChannel(source, Channel);
        }
        source.Volume = volume;
        // Comes last, so that an explosion's distance replaces the one set above.
        if (IsExplosion)
            AudioCollection::Set3dParametrs(source, AudioCollection::ExplosionDist());
    }
}
