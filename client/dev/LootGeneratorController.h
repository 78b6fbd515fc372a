#pragma once

#include <string>

#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    struct ChatUserResult;
}

namespace Trelvane::Client
{
    // Asks for the prizes of a battle that was made up, or sends somebody a box of them.
    struct LootGeneratorController : Component
    {
        Required<TextInput> Razmah, CP, Black, Gold, Luck, Mastery, Multikill, Message;
        Required<Text> ToText;
        Required<Button> GenerateButton, GenerateToButton;
        float Interval = 0.5F; // between two looks at who is chosen

        FIELDS_AFTER(Component, Razmah, CP, Black, Gold, Luck, Mastery, Multikill, Message, ToText, GenerateButton,
                     GenerateToButton, Interval)

        static Ref<ChatUserResult> GetUser(); // who is chosen in the chat; none when nobody is

        void LootGenerateClick();
        void LootGenerateToClick();

        void OnWake() override;
        void OnFrame() override;

    private:
        FrameSkiper _fs;
    };
}
