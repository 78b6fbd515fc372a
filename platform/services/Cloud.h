#pragma once

#include <optional>

#include "platform/services/ServiceAnswer.h"

namespace Trelvane::Platform
{
    struct CloudUser
    {
        std::string Id;
        std::string Name;
        std::string Email;
    };

    // The account of the player in the cloud. Who answers is the system's ServiceProvider.
    class Cloud
    {
    public:
        // Checks what the services need, and mends it where it can.
        static void Prepare(ServiceHandler<bool> then);
        static bool IsReady();

        static void SignInWithToken(const std::string& idToken, ServiceHandler<CloudUser> then);
        static void SignInWithServerCode(const std::string& code, ServiceHandler<CloudUser> then);
        static std::optional<CloudUser> User();
        static void SignOut();
    };

    // What the device's own account tells the game.
    struct PlatformIdentity
    {
        std::string Name;
        std::string IdToken;
        std::string ServerCode;
    };

    // The account that the device itself is signed in with.
    class PlatformAccount
    {
    public:
        struct Settings
        {
            std::string ClientId;
            bool AsksForIdToken = false;
            bool AsksForServerCode = false;
            bool IsForGames = false; // the account of the games service
        };

        static void Configure(const Settings& settings);
        static void SignIn(ServiceHandler<PlatformIdentity> then);
        static void SignInSilently(ServiceHandler<PlatformIdentity> then); // without any question to the player
        static void SignOut();
        static void Disconnect();
    };
}
