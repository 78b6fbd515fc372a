#pragma once

#include <functional>
#include <optional>

#include "common/protocol/OperationCode.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Waits for the server's reply to the request that was just sent, and to no other of its kind. A button shows its
    // ring meanwhile and takes no second tap. A refusal is told to the player; a lost connection ends the wait quietly.
    struct ReplyWait : Component
    {
        using Then = std::function<void(bool isDone)>;

        FIELDS_AFTER(Component)

        // The owner is a button or any other component; `then` is not called once it is gone.
        static void Begin(Component& owner, OperationCode request, Then then = {});

        // What a tap of the button does, which may ask the server for this or not.
        static void During(Button& button, OperationCode request, const std::function<void()>& tap);

    private:
        void End(bool isDone);

        std::optional<OperationCode> request_;
        int number_ = 0; // of the request among those of its kind
        Link<Button> button_;
        Then then_;
        bool isJoined_ = false;
    };
}
