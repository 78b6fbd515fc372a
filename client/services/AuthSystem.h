#pragma once

#include <string>
#include <vector>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"
#include "platform/services/Cloud.h"

namespace Trelvane::Client
{
    // Signs the player in with the device's own account, by way of the cloud, and hands who he is to the registration
    // page. Each step is told on the start menu.
    class AuthSystem : public Subscriber
    {
    public:
        static constexpr size_t MostLines = 5;

        static void Init();
        static AuthSystem& I();

        void OnPlatformSignIn(); // with the account of the platform
        void OnGamesSignIn2();   // with that of its games service
        void OnSignInSilently(); // with the former, without any question
        void OnSignOut();
        void OnDisconnect();

        void AddStatusText(const std::string& text, bool neu = false); // neu: in place of the others

        const std::string& Email() const { return email_; }

    private:
        using Identity = ServiceAnswer<PlatformIdentity>;
        using User = ServiceAnswer<CloudUser>;

        void CheckCloudDependencies();
        void OnAuthenticationFinished(const Identity& answer);
        void SignInWithPlatformAccount(const std::string& idToken);
        void SignInWithPlatformGames(const std::string& serverCode);
        void OnAuth();
        static void Configure(bool isForGames);

        std::vector<std::string> messages_;
        std::string email_;
        bool isCloudReady_ = false;

        static inline Ref<AuthSystem> i_;
        static inline const Statics resets_{Statics::EScope::Run, i_};
    };
}
