#include "platform/services/Links.h"

namespace Trelvane::Platform
{
    void Links::MakeShortLink(const InvitationLink&, ServiceHandler<std::string> then)
    {
        AnswerNotAvailable("a service for short links", std::move(then));
    }
}
