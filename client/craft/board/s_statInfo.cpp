/*
 * Shows one stat beside the board and plays the scene in which its key is earned. Number and bar
 * are set separately, and two flags, one for a star's flash and one for an arriving key, decide
 * together whether they can be seen. ActivateKey drives the scene from the frames of the glass
 * animation, and its last step leaves the widget in the same resting state that ShowKeyAtRest
 * gives directly to a key earned earlier.
 */
#include "client/craft/board/s_statInfo.h"

#include "base/Records.h"
#include "client/craft/session/CraftController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"

namespace Trelvane::Client
{
    RECORDS(s_statInfo)

    namespace
    {
        const std::string Sheets = "Craft/Animations/StatsUp/";
    }

    std::string s_statInfo::IconPath(EStat stat)
    {
        // Modules have no icon name of their own here and borrow the slot's.
        return "Craft/CraftIcons/" + NameOf(stat == EStat::Modules ? EStat::Slot : stat) + "Icon";
    }

    void s_statInfo::OnWake()
    {
        Icon->Sprite = Resources::Load<Sprite>(IconPath(Stat));
        if (Stat != EStat::ThreeLine)
            Caption->Content = LocalText::Get("BoardStat" + NameOf(Stat));
    }

    void s_statInfo::OnLateFrame()
    {
        constexpr float WidthForCaption = 160;
        // Checked each frame, so the caption follows any change of the widget's width; at exactly
        // 160 it is shown.
        Caption->SetActive(GetComponent<Rectangle>()->Size().X >= WidthForCaption);
    }

    void s_statInfo::SetValue(int val)
    {
        Value = static_cast<float>(val);
        statLabel->Content = std::to_string(val);
    }

    void s_statInfo::SetFilled(float fil)
    {
        // An unchanged share returns early and lets a running fill finish instead of restarting
        // it.
        if (std::exchange(Filled, fil) == fil)
            return;
        Tweens::Kill(*CoverFirst);
        Tweens::Fill(*CoverFirst, fil, 0.4f);
    }

    void s_statInfo::ShowBar(bool isShown)
    {
        CoverSecond->SetActive(isShown);
        ShowNumberAndBar();
    }

    void s_statInfo::ShowCloseStat(bool state)
    {
        // A false state starts the flash and true ends it; ThreeLine never gives way.
        isFlashing_ = !state && Stat != EStat::ThreeLine;
        ShowNumberAndBar();
    }

    void s_statInfo::ShowNumberAndBar()
    {
        const bool isShownAnyway = CraftController::I && CraftController::I->IsShowDigits;
        // Either flag hides number and bar, unless the controller asks for digits, which overrides
        // both. Alpha is used so that ShowBar's active state for the track stays untouched.
        const float alpha = (isFlashing_ || isKeyComing_) && !isShownAnyway ? 0 : 1;
        statLabel->SetAlpha(alpha);
        CoverFirst->SetAlpha(alpha);
        CoverSecond->SetAlpha(alpha);
    }

    void s_statInfo::ActivateKey()
    {
        constexpr int InnerAt = 7, KeyAt = 11, ShrinksAt = 14, AuraAt = 17; // pictures of the glass
        const auto playOnce = [](Link<CustomAnimation> player, const char* name, std::function<void()> then)
        {
            player->SetActive(true);
            const auto animation = player->NewAnimationForAtlass(Sheets + name);
            animation->OnEnd = [player, then]
            {
                player->SetActive(false);
                if (then)
                    then();
            };
            return animation;
        };
        IsKeyActivate = isKeyComing_ = true;
        ShowNumberAndBar();
        AudioCollection::CraftPrize();
        // The glass sets the pace: the inner animation starts at frame 7, the key fades in at 11,
        // shrinks from 14, and the aura follows at 17. The handler copies playOnce, because it
        // runs after this method has returned.
        playOnce(KeyGlass, "KeyAppearGlass", nullptr)->OnFrame = [=, this](int frame)
        {
            // The end of this animation, not of the glass, puts the key to rest and brings the
            // number back.
            if (frame == InnerAt)
                playOnce(KeyIn, "KeyInn", [this] { DissapearKey(); });
            else if (frame == KeyAt)
                KeyAppear();
            else if (frame == ShrinksAt)
                StartResize();
            else if (frame == AuraAt)
                playOnce(KeyAura, "KeyAura", nullptr);
        };
    }

    void s_statInfo::KeyAppear()
    {
        Key->SetActive(true);
        Key->SetAlpha(0);
        Key->GetTransform().SetScale(2);
        Tweens::Fade(*Key, 1, 1);
    }

    void s_statInfo::StartResize()
    {
        Tweens::Scale(Key->GetTransform(), 1.1f, 0.3f);
    }

    void s_statInfo::DissapearKey()
    {
        Key->SetActive(false);
        // Cleared before ShowKeyAtRest, which recomputes the visibility and would otherwise keep
        // the number hidden.
        isKeyComing_ = false;
        ShowKeyAtRest();
    }

    void s_statInfo::ShowKeyAtRest()
    {
        IsKeyActivate = true;
        KeyBack->SetActive(true);
        CoverFirst->Color = *Color::Parse("Main");
        ShowNumberAndBar();
    }
}
