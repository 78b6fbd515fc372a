#include "client/toolkit/looks/Blast.h"

#include "client/core/Statics.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "platform/sound/SoundListener.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float Carries = 40; // metres, farther than any gun; rocks that are cleared away are heard from near

        struct
        {
            int Frame = -1;
            float Distance = 0;
        } nearest;
    }

    RESETS(Run, nearest)

    void Blast::Show(EVisualEffect effect, Vector3 place, float seconds)
    {
        auto* shown = PrefabExt::ShowEffect(effect, place, seconds);
        // A whole fortress falls with its champion: only what comes nearer than the others is heard, or they would
        // drown all else together.
        const float distance = SoundListener::WayTo(place).Length();
        if (!shown || (nearest.Frame == Clock::Frame() && distance >= nearest.Distance))
            return;
        nearest = {Clock::Frame(), distance};
        AudioCollection::PlayOuterSoundBindTarget(*shown, AudioCollection::SoundOf(effect), Carries);
    }
}
