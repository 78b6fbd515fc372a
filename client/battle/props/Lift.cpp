/*
 * Carries a unit to TargetPoint if he stays near the pad while it charges. OnPersonNear starts
 * Charge, which pulses the image and checks his distance after each pulse; Rest ends every charge,
 * whether he was carried, walked off or the pad was disabled.
 */
#include "client/battle/props/Lift.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(Lift)

    void Lift::OnWake()
    {
        startPos_ = Image->GetTransform().LocalPosition();
        Image->Tint = JumpDown ? Color::Red : Color::Blue;
    }

    void Lift::OnPersonNear(Person& person)
    {
        const auto* terra = ServerComponentsExt::GetTerra(person.Position());
        // One charge runs at a time, and a pad on a terra whose ColorTerra is missing or inactive
        // stays idle.
        if (isActivating_ || Effect == ELiftEffect::No ||
            (terra && !SceneComponentsExt::IsNotNullAndActive(terra->ColorTerra)))
            return;
        Run(Charge(&person));
    }

    // Pulses that come faster and faster, until their lengths add up to its time.
    Routine Lift::Charge(Link<Person> person)
    {
        constexpr float firstShare = 1.0f / 3, quickening = 0.7f, radius = 1.2f;

        isActivating_ = true;
        if (Effect == ELiftEffect::Move)
            AudioCollection::PlayOuterSoundBindTarget(person->GetObject(), AudioCollection::GameTeleport);
        // With a Time of 3 the pulses last 1, 0.7, 0.49 seconds and so on, seven in all and about
        // 3.06 seconds. The first share must stay above 0.3, or the shrinking lengths would never
        // add up to Time.
        for (float elapsed = 0, interval = Time * firstShare; elapsed < Time;
             elapsed += interval, interval *= quickening)
        {
            Pulse(interval);
            co_await Seconds{interval};
            // He may be gone after the wait, so the link is tested before his distance.
            if (person && person->GetDistance(*this) <= radius)
                continue;
            if (person && Effect == ELiftEffect::Move)
                AudioCollection::StopResumePlaySound(person->GetObject(), false);
            co_return Rest();
        }
        person->Teleport(TargetPoint->Position());
        Rest();
    }

    void Lift::Pulse(float seconds)
    {
        if (Effect == ELiftEffect::Invis)
            return Image->SetEnabled(!Image->IsEnabled());
        auto& place = Image->GetTransform();
        const auto above = startPos_ + Vector3::Up;
        // The last pulse must not go on pulling at the image once it is set back.
        Tweens::Kill(place);
        place.SetLocalPosition(JumpDown ? above : startPos_);
        Tweens::MoveLocal(place, JumpDown ? startPos_ : above, seconds);
    }

    void Lift::Rest()
    {
        // A pad that is not charging has nothing to put back, so OnDisable may call this at any
        // time.
        if (!std::exchange(isActivating_, false) || !Image)
            return;
        Tweens::Kill(Image->GetTransform());
        Image->GetTransform().SetLocalPosition(startPos_);
        Image->SetEnabled(true);
    }
}
