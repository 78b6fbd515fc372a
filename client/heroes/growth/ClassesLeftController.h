#pragma once

#include <vector>

#include "client/heroes/widgets/AnimatedButtonControler.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One of the hero's five places for a class.
    struct ClassSlot : Component
    {
        Required<Platform::Button> Button;
        Required<AnimatedButtonControler> Free;
        Required<Image> Icon;
        Required<Object> Lock;
        Required<Text> Title, Note;

        FIELDS_AFTER(Component, Button, Free, Icon, Lock, Title, Note)
    };

    // The classes that the hero holds, and when he gets the next.
    struct ClassesLeftController : Component
    {
        static inline Link<ClassesLeftController> I;

        std::vector<Required<ClassSlot>> AnimButtons;

        FIELDS_AFTER(Component, AnimButtons)

        void Init();
        void Invite(bool isInviting); // the next free place would take the class that is viewed

        void OnWake() override;
        void OnEnable() override;

    private:
        void OnClassButtonClick(size_t slot);
    };
}
