/*
 * Holds the provider in use and gives the answers of a system without services. Cloud,
 * PlatformAccount and Links ask Current for each call; until Use has set another, they reach a
 * plain ServiceProvider whose requests end as NotAvailable.
 */
#include "platform/services/ServiceProvider.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Made at its first use, so that Use also works while other static objects are still being
        // set up.
        Ref<ServiceProvider>& Used()
        {
            static Ref<ServiceProvider> provider;
            return provider;
        }
    }

    ServiceProvider& ServiceProvider::Current()
    {
        // This fallback spares callers a test for null.
        static ServiceProvider none;
        return Used() ? *Used() : none;
    }

    void ServiceProvider::Use(Ref<ServiceProvider> provider)
    {
        Used() = std::move(provider);
    }

    // The handler's type decides the type of the answer, whose Value keeps its default.
    void ServiceProvider::PrepareCloud(ServiceHandler<bool> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void ServiceProvider::SignInWithToken(const std::string&, ServiceHandler<CloudUser> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void ServiceProvider::SignInWithServerCode(const std::string&, ServiceHandler<CloudUser> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void ServiceProvider::SignInToAccount(bool, ServiceHandler<PlatformIdentity> then)
    {
        AnswerNotAvailable("a platform account", std::move(then));
    }

    void ServiceProvider::MakeShortLink(const InvitationLink&, ServiceHandler<std::string> then)
    {
        AnswerNotAvailable("a service for short links", std::move(then));
    }
}
