/*
 * Declares the level announcement, whose medals and times are data fields and whose closing by
 * click or by timer meets in Hide().
 */
#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Announces a new level with a few medals, and goes by itself.
    struct LevelupController : Component
    {
        Required<Text> LevelText;
        std::vector<Ref<Sprite>> MedalsSprite;
        std::vector<Link<Image>> Medals;
        float LifeTime = 3, ShowTimeMultiplier = 1.5f;

        FIELDS_AFTER(Component, LevelText, MedalsSprite, Medals, LifeTime, ShowTimeMultiplier)
        OPERATIONS(&LevelupController::OnClick)

        void Show(int level);
        void OnShowFinished();
        void OnClick() { Hide(); }
        void Hide();

    private:
        // True until the first Show(), so a Hide() before it has no effect.
        bool isHided_ = true;
    };
}
