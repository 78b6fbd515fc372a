/*
 * Passes the wish for a short link on to the ServiceProvider that is current at that moment.
 */
#include "platform/services/Links.h"

#include "platform/services/ServiceProvider.h"

namespace Trelvane::Platform
{
    void Links::MakeShortLink(const InvitationLink& link, ServiceHandler<std::string> then)
    {
        ServiceProvider::Current().MakeShortLink(link, std::move(then));
    }
}
