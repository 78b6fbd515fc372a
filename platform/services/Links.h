#pragma once

#include "base/Event.h"
#include "platform/services/ServiceAnswer.h"

namespace Trelvane::Platform
{
    // An address that leads into the game, and what others see of it before they open it.
    struct InvitationLink
    {
        std::string Target;
        std::string Title;
        std::string Description;
        std::string Picture; // its address
    };

    // Links that open the game. Without a service for them an invitation is its plain target, and none comes in.
    class Links
    {
    public:
        static std::string LongLink(const InvitationLink& link) { return link.Target; }
        static void MakeShortLink(const InvitationLink& link, ServiceHandler<std::string> then);

        static inline Event<const std::string&> OnLink; // the game was opened with this address
    };

    // Messages that reach the device while the game is closed. The token may come on any thread.
    class PushMessages
    {
    public:
        static inline Event<const std::string&> OnToken;
        static inline Event<const std::string&> OnMessage;
    };
}
