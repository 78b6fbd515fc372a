/*
 * Passes each request for the cloud or the device's account to the ServiceProvider that is current
 * at that moment. Nothing is kept here, so after ServiceProvider::Use the next call goes to the
 * new provider, which knows only what it was told itself. Handlers are moved on and called by the
 * provider, while IsReady and User answer at once.
 */
#include "platform/services/Cloud.h"

#include "platform/services/ServiceProvider.h"

namespace Trelvane::Platform
{
    void Cloud::Prepare(ServiceHandler<bool> then)
    {
        ServiceProvider::Current().PrepareCloud(std::move(then));
    }

    bool Cloud::IsReady()
    {
        return ServiceProvider::Current().IsCloudReady();
    }

    void Cloud::SignInWithToken(const std::string& idToken, ServiceHandler<CloudUser> then)
    {
        ServiceProvider::Current().SignInWithToken(idToken, std::move(then));
    }

    void Cloud::SignInWithServerCode(const std::string& code, ServiceHandler<CloudUser> then)
    {
        ServiceProvider::Current().SignInWithServerCode(code, std::move(then));
    }

    std::optional<CloudUser> Cloud::User()
    {
        return ServiceProvider::Current().User();
    }

    void Cloud::SignOut()
    {
        ServiceProvider::Current().SignOut();
    }

    void PlatformAccount::Configure(const Settings& settings)
    {
        ServiceProvider::Current().ConfigureAccount(settings);
    }

    // Both ways to sign in share one method of the provider; its first argument says whether the
    // player must be left unasked.
    void PlatformAccount::SignIn(ServiceHandler<PlatformIdentity> then)
    {
        ServiceProvider::Current().SignInToAccount(false, std::move(then));
    }

    void PlatformAccount::SignInSilently(ServiceHandler<PlatformIdentity> then)
    {
        ServiceProvider::Current().SignInToAccount(true, std::move(then));
    }

    void PlatformAccount::SignOut()
    {
        ServiceProvider::Current().SignOutOfAccount();
    }

    void PlatformAccount::Disconnect()
    {
        ServiceProvider::Current().DisconnectAccount();
    }
}
