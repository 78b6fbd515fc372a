#pragma once

#include "platform/services/ServiceProvider.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    // The services of a phone, which do what the test says.
    struct ScriptedServices : Platform::ServiceProvider
    {
        Platform::EService Account = Platform::EService::Done, SignIn = Platform::EService::Done;
        bool HasCloud = true;
        bool IsSignedIn = false;
        Platform::CloudUser Player{"u1", "Ann", "ann@here.net"};
        std::vector<std::string> Said; // to the services

        template <class T>
        void Answer(Platform::EService end, T value, const Platform::ServiceHandler<T>& then)
        {
            Platform::FrameLoop::Hub().Delay(0,
                                             [=] {
                                                 then({end, end == Platform::EService::Done ? "" : "why", value});
                                             });
        }

        void PrepareCloud(Platform::ServiceHandler<bool> then) override
        {
            Answer(HasCloud ? Platform::EService::Done : Platform::EService::Failed, HasCloud, then);
        }
        void SignInToAccount(bool, Platform::ServiceHandler<Platform::PlatformIdentity> then) override
        {
            Answer(Account, Platform::PlatformIdentity{"Ann", "token", "code"}, then);
        }
        void SignInWithToken(const std::string& idToken, Platform::ServiceHandler<Platform::CloudUser> then) override
        {
            Said.push_back(idToken);
            IsSignedIn = SignIn == Platform::EService::Done;
            Answer(SignIn, Player, then);
        }
        void SignInWithServerCode(const std::string& code, Platform::ServiceHandler<Platform::CloudUser> then) override
        {
            SignInWithToken(code, then);
        }
        std::optional<Platform::CloudUser> User() const override
        {
            return IsSignedIn ? std::optional(Player) : std::nullopt;
        }
        void MakeShortLink(const Platform::InvitationLink& link, Platform::ServiceHandler<std::string> then) override
        {
            Said.push_back(link.Target);
            Answer(Platform::EService::Done, std::string("https://short.example/1"), then);
        }
    };
}
