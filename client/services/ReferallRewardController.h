#pragma once

#include "client/core/Statics.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/SimpleBonusButton.h"
#include "common/player/bonuses/PlayerBonus.h"

namespace Trelvane::Common
{
    struct ReferalCodeRequest;
}

namespace Trelvane::Client
{
    // What came of the code with which the player was invited: his presents, or why there are none. Once in a run.
    struct ReferallRewardController : Component
    {
        Required<Text> Title, Message;
        Required<SimpleBonusButton> BonusPrefab;
        Required<Object> BonusRoot;

        FIELDS_AFTER(Component, Title, Message, BonusPrefab, BonusRoot)

        static void Show(const ReferalCodeRequest& code);

        void OnEnable() override { taken_ = 0; }

    private:
        void OnReferalCode(const ReferalCodeRequest& code);
        void OnTake();
        static std::string MessageOf(const ReferalCodeRequest& code);

        PoolInstancer<PlayerBonus, SimpleBonusButton> bonuses_;
        int taken_ = 0;

        static inline bool wasUsed_ = false;
        static inline const Statics resets_{Statics::EScope::Run, wasUsed_};
    };
}
