#pragma once

#include <functional>

#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Says that the connection was lost. It closes by a touch or by itself after a minute.
    struct DisconnectController : Component
    {
        static constexpr float ShowSeconds = 60;

        Link<Platform::Button> Button;

        FIELDS_AFTER(Component, Button)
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
