/*
 * Answers cloud and account requests with the outcomes a test has set beforehand. Requests that
 * take a handler pass their result to Answer, which calls the handler through the frame loop
 * instead of from within the request. A test therefore has to run frames before it sees a reply.
 */
#pragma once

#include "platform/services/ServiceProvider.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    // The services of a phone, which do what the test says.
    struct ScriptedServices : ServiceProvider
    {
        EService Account = EService::Done, SignIn = EService::Done;
        bool HasCloud = true;
        bool IsSignedIn = false;
        CloudUser Player{"u1", "Ann", "ann@here.net"};
        std::vector<std::string> Said; // to the services

        template <class T>
        void Answer(EService end, T value, const ServiceHandler<T>& then)
        {
            // The value goes along on failure too, so only the state and the text tell the handler
            // that it was refused. All is captured by copy, since the caller's arguments need not
            // live that long.
            FrameLoop::Hub().Delay(0, [=] { then({end, end == EService::Done ? "" : "why", value}); });
        }

        void PrepareCloud(ServiceHandler<bool> then) override
        {
            Answer(HasCloud ? EService::Done : EService::Failed, HasCloud, then);
        }
        void SignInToAccount(bool, ServiceHandler<PlatformIdentity> then) override
        {
            Answer(Account, PlatformIdentity{"Ann", "token", "code"}, then);
        }
        void SignInWithToken(const std::string& idToken, ServiceHandler<CloudUser> then) override
        {
            Said.push_back(idToken);
            // Changes at once, before the handler hears of it. A failed attempt also ends an
            // earlier sign-in.
            IsSignedIn = SignIn == EService::Done;
            Answer(SignIn, Player, then);
        }
        void SignInWithServerCode(const std::string& code, ServiceHandler<CloudUser> then) override
        {
            SignInWithToken(code, then);
        }
        std::optional<CloudUser> User() const override { return IsSignedIn ? std::optional(Player) : std::nullopt; }
        void MakeShortLink(const InvitationLink& link, ServiceHandler<std::string> then) override
        {
            Said.push_back(link.Target);
            Answer(EService::Done, std::string("https://short.example/1"), then);
        }
    };
}
