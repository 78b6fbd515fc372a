#pragma once

#include <functional>

#include "client/ui/LocalText.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Says that the connection was lost. It closes by a touch or by itself after a minute; when the player goes on on
    // another device, it says that, and closes by a touch alone: to come back from here throws him out there.
    struct DisconnectController : Component
    {
        static constexpr float ShowSeconds = 60;

        static inline bool IsReplaced = false; // by another device

        Link<Platform::Button> Button;
        Required<LocalText> Title, Text;

        FIELDS_AFTER(Component, Button, Title, Text)
        OPERATIONS(&DisconnectController::Close)

        void Show(std::function<void()> onClose);
        void Close();

        void OnDisable() override;
        void OnQuit() override { onClose_ = nullptr; }

    private:
        Routine CloseByItself();

        std::function<void()> onClose_;
    };
}
