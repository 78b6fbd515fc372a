#pragma once

#include "client/ui/floats/InfoMessageController.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct DetectorPlayer;
    struct Person;
    struct PlayerOriginal;

    // Over a copy of a hero: the damage that it has taken and its targets have taken, renewed every minute. It also
    // leads the copy to its target.
    struct CloneDebugInfo : Component
    {
        Link<Person> person, mainTarget;
        Link<DetectorPlayer> Detector;

        FIELDS_AFTER(Component)

        void Init(PlayerOriginal& clone);

        void OnFrame() override;
        void OnDestroy() override;

    private:
        struct Damage
        {
            float Total = 0;
            float Shown = 0; // as of the last full minute
        };

        void ShowText() const;
        void ChooseTarget();

        Link<InfoMessageController> message_;
        Damage self_, toTarget_;
        float second_ = 0; // of the present minute
        int minute_ = 0;
    };
}
