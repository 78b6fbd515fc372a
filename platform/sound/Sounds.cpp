/*
 * Starts sounds for callers that have no source of their own: Play puts a new object with a
 * SoundSource below a holder on the frame loop's hub, and that object destroys itself when its
 * clip has ended. The pointer that comes back is therefore good only until then, and null if the
 * sound was skipped.
 */
#include "platform/sound/Sounds.h"

#include "platform/scenes/Scenes.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        // They outlive every scene.
        Object& Holder()
        {
            auto& hub = FrameLoop::Hub().GetObject();
            auto* holder = hub.Child("Sounds");
            return holder ? *holder : Object::Create("Sounds", &hub);
        }
    }

    SoundSource* Sounds::Play(std::string_view path, const OneShot& shot)
    {
        const auto clip = SoundClip::Get(path);
        // Names carry no folders, so clips of one name from two folders count as the same.
        if (shot.SkipsWhilePlaying)
            for (const auto* source : Holder().GetComponentsBelow<SoundSource>())
                if (source->IsPlaying(clip->Name()))
                    return nullptr;

        auto& source = Object::Create(clip->Name(), &Holder()).AddComponent<SoundSource>();
        source.Clip = clip;
        source.Group = shot.Group;
        source.Volume = shot.Volume;
        source.Pitch = shot.Pitch;
        source.DestroysAtEnd = true;
        source.Play();
        return &source;
    }

    SoundSource* Sounds::PlayAt(std::string_view path, Vector3 point, float maxDistance, const OneShot& shot)
    {
        auto* source = Play(path, shot);
        if (!source)
            return nullptr;
        // Still in time after Play, since the source makes its voice in OnLateFrame.
        source->GetTransform().SetPosition(point);
        source->Blend = 1;
        source->MaxDistance = maxDistance;
        return source;
    }
}
