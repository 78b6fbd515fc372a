#pragma once

#include "common/social/SocialPerson.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EHelp : int;
}

namespace Trelvane::Client
{
    // How many people of one sort the player can spend.
    struct ProgressTreeCitizensController : Component
    {
        Required<Image> Ico;
        Required<Text> Count;
        Required<Platform::Button> Button;
        Required<Image> Progress; // until the next citizen
        EAchiverPersons Person{};

        FIELDS_AFTER(Component, Ico, Count, Button, Progress, Person)

        void Show();
        EHelp GetHelp() const;

        void OnWake() override;
        void OnEnable() override;
    };
}
