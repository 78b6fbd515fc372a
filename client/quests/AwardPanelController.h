#pragma once

#include <functional>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct SocialReward;
}

namespace Trelvane::Client
{
    // A reward of the pyramid of awards: how far it is, whether it can be taken, or that it is taken.
    struct AwardPanelController : Component
    {
        using OnPress =
            std::function<void(const Ref<SocialReward>& reward, std::function<void()> onTaken, bool isReady)>;

        Ref<Common::SocialReward> SocialReward;
        bool IsClose = false;              // it is ready or taken
        std::function<void()> OnGetReward; // runs when the reward has been taken

        Required<Image> Progress;
        Required<Button> Banner;
        Required<Object> Light;
        Required<Text> Capacity, OkText;
        Required<Object> OkImage;
        Required<Image> RewardImage;

        FIELDS_AFTER(Component, Progress, Banner, Light, Capacity, OkText, OkImage, RewardImage)

        void Init(OnPress p); // the first call counts
        void ChangeProgressbar(float share) { Progress->FillAmount = share; }
        void Backlight(bool on) { Light->SetActive(on); }
        void Ok(bool isTaken);
        void Received();
        void Ready();
        void Close() { IsClose = true; }

    private:
        std::string Name() const; // of the reward

        bool isInited_ = false;
        bool canTake_ = false;
    };
}
