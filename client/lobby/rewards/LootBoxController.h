#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Lootbox;
}

namespace Trelvane::Client
{
    struct AuraRotatorController;

    // The tile of one stored box.
    struct LootBoxController : Component
    {
        Required<Button> OpenButton, SelectButton;
        Required<Text> TimeText, CpText, X2Text, InfoText, OpenText;
        Required<Object> PartsBox; // the grades of a battle's box
        Required<Image> RaretyImage, SizeImage, SizeImageBack, LuckImage, DelayImage;
        Required<AuraRotatorController> Aura; // behind a free one

        FIELDS_AFTER(Component, OpenButton, SelectButton, TimeText, CpText, X2Text, InfoText, OpenText, PartsBox,
                     RaretyImage, SizeImage, SizeImageBack, LuckImage, DelayImage, Aura)

        Ref<Lootbox> Loot;
        int OpenTime = 0;       // global second
        bool IsMelting = false; // on its way to gold, until the list is shown anew

        void Show(const Ref<Lootbox>& loot);
        void ShowImage(const Lootbox& loot);
        void ShowTime();
        bool IsReady() const;
        bool IsSelected() const { return isSelected_; }
        void SetSelected(bool isSelected);
        void ToGold(); // how it looks when it melts

    private:
        bool isSelected_ = false;
    };
}
