#pragma once

#include <string>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"

namespace Trelvane::Client
{
    // Messages to the device while the game is closed: keeps the token by which it is reached.
    class PushMessagingSystem : public Subscriber
    {
    public:
        static PushMessagingSystem& I();

        void Init();
        void GameDisable() {}

        static const std::string& Token() { return token_; } // empty until one has come

    private:
        void OnTokenReceived(const std::string& token) { token_ = token; }

        static inline std::string token_;
        static inline Ref<PushMessagingSystem> i_;
        static inline const Statics resets_{Statics::EScope::Run, token_, i_};
    };
}
