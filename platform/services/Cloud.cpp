#include "platform/services/Cloud.h"

namespace Trelvane::Platform
{
    void Cloud::Prepare(ServiceHandler<bool> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void Cloud::SignInWithToken(const std::string&, ServiceHandler<CloudUser> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void Cloud::SignInWithServerCode(const std::string&, ServiceHandler<CloudUser> then)
    {
        AnswerNotAvailable("the cloud", std::move(then));
    }

    void PlatformAccount::SignIn(ServiceHandler<PlatformIdentity> then)
    {
        AnswerNotAvailable("a platform account", std::move(then));
    }

    void PlatformAccount::SignInSilently(ServiceHandler<PlatformIdentity> then)
    {
        AnswerNotAvailable("a platform account", std::move(then));
    }
}
