#pragma once

#include <optional>
#include <string>

#include "base/Ref.h"
#include "platform/services/Cloud.h"
#include "platform/services/Links.h"

namespace Trelvane::Platform
{
    // Who answers for the services of the system that the game runs on. This system has none of them, and the answers
    // here say so. A port derives from it, and so does a test that plays a service.
    class ServiceProvider
    {
    public:
        virtual ~ServiceProvider() = default;

        static ServiceProvider& Current();
        static void Use(Ref<ServiceProvider> provider); // none: this system again

        virtual void PrepareCloud(ServiceHandler<bool> then);
        virtual bool IsCloudReady() const { return false; }
        virtual void SignInWithToken(const std::string& idToken, ServiceHandler<CloudUser> then);
        virtual void SignInWithServerCode(const std::string& code, ServiceHandler<CloudUser> then);
        virtual std::optional<CloudUser> User() const { return std::nullopt; }
        virtual void SignOut() {}

        virtual void ConfigureAccount(const PlatformAccount::Settings&) {}
        virtual void SignInToAccount(bool isSilent, ServiceHandler<PlatformIdentity> then);
        virtual void SignOutOfAccount() {}
        virtual void DisconnectAccount() {}

        virtual void MakeShortLink(const InvitationLink& link, ServiceHandler<std::string> then);
    };
}
