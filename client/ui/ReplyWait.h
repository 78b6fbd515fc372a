#pragma once

#include <functional>
#include <string>
#include <vector>

#include "common/protocol/OperationCode.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // Waits for the server's reply to the request that was just sent, and to no other of its kind. A button shows its
    // ring meanwhile and takes no second tap; any other owner may wait for several. A refusal is told to the player, in
    // words of its own where no retry would help; a lost connection ends the wait quietly.
    struct ReplyWait : Component
    {
        using Then = std::function<void(bool isDone)>;

        FIELDS_AFTER(Component)

        // The owner is a button or any other component; `then` is not called once it is gone.
        static void Begin(Component& owner, OperationCode request, Then then = {},
                          std::string refusal = "RequestRefused");

        // What a tap of the button does, which may ask the server for this or not.
        static void During(Button& button, OperationCode request, const std::function<void()>& tap);

    private:
        struct Wait
        {
            OperationCode Request;
            int Number; // of the request among those of its kind
            Link<Platform::Button> Button;
            ReplyWait::Then Then;
            std::string Refusal; // the key of its words
        };

        void OnReply(OperationCode answered, bool isDone);
        void End(const std::vector<Wait>& over, bool isDone);

        std::vector<Wait> waits_;
        bool isJoined_ = false;
    };
}
