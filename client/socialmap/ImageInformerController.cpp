/*
 * Fills a list entry and ends its button's cool-down. Every Show ends in the one with the picture
 * alone, which decides on the button.
 */
#include "client/socialmap/ImageInformerController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"

namespace Trelvane::Client
{
    RECORDS(ImageInformerController)

    void ImageInformerController::Show(const Ref<Sprite>& sprite, Action onClick)
    {
        InfoImage->Sprite = sprite;
        // An entry without a button drops its click.
        if (!Button)
            return;
        // Asked before the move below, which takes the action away.
        Button->SetActive(onClick != nullptr);
        if (onClick)
            SceneComponentsExt::SetOnClick(*Button, std::move(onClick));
    }

    void ImageInformerController::Show(const std::string& val, const Ref<Sprite>& sprite, Action onClick)
    {
        Updates(val);
        Show(sprite, std::move(onClick));
    }

    void ImageInformerController::Show(const std::string& val, const Ref<Sprite>& sprite, Color col_text,
                                       Action onClick)
    {
        Show(val, sprite, std::move(onClick));
        InfoText->Color = col_text;
    }

    void ImageInformerController::Show(const Ref<Sprite>& sprite, const std::string& price, const std::string& count,
                                       bool vis, Action onClick)
    {
        // Kept for OnFrame, which hands it to the button after the cool-down; nothing changes at
        // once.
        visible = vis;
        PriceText->Content = price;
        CountText->Content = count;
        Show(price, sprite, std::move(onClick));
    }

    void ImageInformerController::Updates(const std::string& val)
    {
        InfoText->Content = val;
    }

    Text& ImageInformerController::Subtext()
    {
        // Made once under this object, then reused and shown again at each call.
        if (!_subtext)
            _subtext = Clone(&Templates::Get<Text>("UI/Base/Subtext"), {.Parent = &GetObject()});
        _subtext->SetActive(true);
        return *_subtext;
    }

    float ImageInformerController::ProgressFill() const
    {
        constexpr float coolDown = 5;
        // Not limited: 2 seconds give 0.4, 10 give 2, hence the clamp in OnFrame.
        return static_cast<float>(Times::Now - LastUseTime) / coolDown;
    }

    void ImageInformerController::OnFrame()
    {
        if (!Click)
            return;
        Fon->FillAmount = std::clamp(ProgressFill(), 0.0F, 1.0F);
        if (Fon->FillAmount < 1)
            return;
        // An entry shown with vis false stays locked even now.
        Button->IsInteractable = visible;
        Click = false;
    }
}
