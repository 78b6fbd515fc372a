#pragma once

#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct SocialButtonController;

    // A big prize of a mission under its golden cover. One that opens step by step can be pushed on with the points
    // that the player has for coming back. A place without a prize invites to share the news.
    struct LobbyBigPriseController : Component
    {
        Required<Text> OpenText, InfoText, ProgressText, ItemText, ShareText;
        Required<Image> PrizeImage, CoverImage;
        Required<Button> TakeButton, ShareButton;

        FIELDS_AFTER(Component, OpenText, InfoText, ProgressText, ItemText, ShareText, PrizeImage, CoverImage,
                     TakeButton, ShareButton)

        AnyItem Prize; // of the type None for the share place

        void OnWake() override;
        void OnEnable() override;

        void Show(const AnyItem& prize);
        void ShowProgress();
        void ShowProgressOrInfo(bool pro);
        void ShowImage();
        void ShowShare();
        void TakeEffect();

    private:
        bool IsSharePlace() const { return Prize.Type == EVictoryPrizeType::None; }
        void OnShareClick();
    };
}
