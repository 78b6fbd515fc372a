#pragma once

#include <functional>

#include "common/player/bonuses/EBonus.h"
#include "common/social/SocialReward.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The card of one award of the pyramid of invitations. A tap on it puts it away.
    struct ZakladkaController : Component
    {
        Required<Image> Kartinka;
        Required<Text> Title, Discriptions;
        Required<Button> GetBtn;

        FIELDS_AFTER(Component, Kartinka, Title, Discriptions, GetBtn)
        OPERATIONS(&ZakladkaController::Dismiss, &ZakladkaController::Take)

        void Show(const SocialReward& award, std::function<void()> onGetReward, bool isReady);
        void Dismiss() { SetActive(false); }
        void Take();

    private:
        EBonus award_{};
        std::function<void()> onGetReward_;
    };
}
