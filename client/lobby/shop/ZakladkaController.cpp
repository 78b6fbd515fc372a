/*
 * Fills the card from one award and, when the player takes it, sends the claim and calls back
 * whoever opened the card. Take relies on the award and the callback that the last Show has
 * stored.
 */
#include "client/lobby/shop/ZakladkaController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(ZakladkaController)

    void ZakladkaController::Show(const SocialReward& award, std::function<void()> onGetReward, bool isReady)
    {
        award_ = award.RewardType;
        onGetReward_ = std::move(onGetReward);
        const auto info = TextLocalExt::LoadInfo(award_, 1);
        Title->Content = info.Name;
        Discriptions->Content = info.Description;
        Kartinka->Sprite = ImageExt::GetPiramidBanner(award_);
        GetBtn->SetActive(isReady);
        // The same card serves again, and an earlier Take has left its button disabled.
        GetBtn->SetInteractable(true);
        SetActive(true);
        AudioCollection::StandardClick();
    }

    void ZakladkaController::Take()
    {
        constexpr float Pressed = 0.8f; // seconds for which the button stays
        GetBtn->SetInteractable(false);
        ServerController::Game->SendRewards(award_);
        // The button goes only if it is still disabled: a Show during the delay enables it again
        // for the next award, and it then stays.
        Dock::SetDelay(this, Pressed, [this] { GetBtn->SetActive(GetBtn->IsActive() && GetBtn->IsInteractable); });
        if (onGetReward_)
            onGetReward_();
    }
}
