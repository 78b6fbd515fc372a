#pragma once

#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A cloud of speech that reads its text aloud when it appears.
    struct VoiceCloudInQuest : Component
    {
        Required<Text> mainText;

        FIELDS_AFTER(Component, mainText)

        void OnStart() override;
    };
}
