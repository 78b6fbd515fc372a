#include "client/toolkit/looks/Blast.h"

#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"

namespace Trelvane::Client
{
    void Blast::Show(EVisualEffect effect, Vector3 place, float seconds)
    {
        if (auto* shown = PrefabExt::ShowEffect(effect, place, seconds))
            AudioCollection::PlayOuterSoundBindTarget(*shown, effect);
    }
}
