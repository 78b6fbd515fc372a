/*
 * Leads a reward's panel from progress through ready to taken. Init fills the panel and wires the
 * button; Ready offers the reward, and Received shows it as taken. OnGetReward, once wrapped by
 * Init, is what moves the panel to the taken state.
 */
#include "client/quests/AwardPanelController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/social/SocialReward.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(AwardPanelController)

    std::string AwardPanelController::Name() const
    {
        return SocialReward ? TextLocalExt::LoadInfo(SocialReward->RewardType, 1).Name : "";
    }

    void AwardPanelController::Init(OnPress p)
    {
        // A second pass would wrap OnGetReward again and add another click handler.
        if (std::exchange(isInited_, true))
            return;
        if (!SocialReward)
            return Log::Error("SocialReward is null");
        // The callback set from outside runs first, while the panel still shows the reward as
        // untaken.
        OnGetReward = [this, then = std::move(OnGetReward)]
        {
            if (then)
                then();
            Received();
            canTake_ = false;
        };
        Banner->OnClick.Add(this,
                            [this, p = std::move(p)]
                            {
                                // canTake_ is read at the click, not at Init, so p learns the
                                // present state.
                                if (p)
                                    p(SocialReward, OnGetReward, canTake_);
                                GameEvents::OnShowInfo(NameOf(SocialReward->RewardType));
                            });
        OkText->Content = Name();
        RewardImage->Sprite = ImageExt::GetPiramidSprite(SocialReward->RewardType);
        Banner->SetInteractable(true);
        Capacity->Content = std::to_string(SocialReward->Сapacity);
    }

    void AwardPanelController::Ok(bool isTaken)
    {
        OkImage->SetActive(isTaken);
        OkText->SetActive(isTaken);
        OkText->Content = Name();
        RewardImage->SetActive(!isTaken);
    }

    void AwardPanelController::Received()
    {
        ChangeProgressbar(1);
        Backlight(false);
        Ok(true);
        Close();
    }

    void AwardPanelController::Ready()
    {
        ChangeProgressbar(1);
        // Set by both Ready and Received, so a reward already taken is not offered again.
        if (IsClose)
            return;
        Backlight(true);
        OkText->Content = TextResource::Получить;
        OkText->SetActive(true);
        canTake_ = true;
        Close();
    }
}
