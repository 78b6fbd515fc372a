#pragma once

#include <string>
#include <vector>

#include "base/Lifetime.h"
#include "base/Ref.h"
#include "client/core/Statics.h"

namespace Trelvane::Client
{
    // The links that bring friends into the game: makes them with the player's code, and takes the code out of one that
    // the game was opened with.
    class DeepSystem : public Subscriber
    {
    public:
        static constexpr const char* CodeName = "ReferalCode"; // in the address
        static constexpr size_t MostErrors = 5;

        static DeepSystem& I();

        void Init(); // once
        bool CloudIsReady() const { return isCloudReady_; }

        // Hands an invitation to others. What can't be made short is sent as it is.
        void SendLink(bool s) { CreateDinamicLink(s, true); }
        void CreateDinamicLink(bool shorLink, bool createMetaParans);

        // The address of the game's page with the player's code, whatever he has chosen for one.
        std::string InvitationAddress() const;

    private:
        void Follow();
        void OnDynamicLink(const std::string& link);
        void Share(const std::string& link);
        void ShowErors(const std::string& text);

        std::vector<std::string> messages_;
        bool isInited_ = false;
        bool isCloudReady_ = false;

        static inline Ref<DeepSystem> i_;
        static inline const Statics resets_{Statics::EScope::Run, i_};
    };
}
