/*
 * Shows the advisor's tip for the open page and makes room for his desk. CheckNeedForHint takes
 * the key of a new page and brings its tip once, with Preferences as the memory; ShowHelper
 * repeats it on demand. Changes of room go through LeaveRoom, often step by step from MakeRoom's
 * tween, and show_ holds the running sequence, which must be killed before another starts. While
 * the desk is lent, a call for the page's tip is only noted in isWaiting_ and carried out by
 * TakeDeskBack. As long as tips are shown, their labels follow the parts they belong to.
 */
#include "client/heroes/menu/HelperController.h"

#include <algorithm>
#include <vector>

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/heroes/menu/HelpTag.h"
#include "client/heroes/menu/SmallUiTyp.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/GameTexts.h"
#include "platform/files/Preferences.h"
#include "platform/interface/Interface.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(HelperController)

    namespace
    {
        constexpr float DeskRoom = 128, LentDeskRoom = 160; // the captain has more to say, and a button
        constexpr float MoveSeconds = 0.25f, TypeSeconds = 3;

        bool IsUpright()
        {
            const auto screen = Interface::Current().Size();
            return screen.Y > screen.X;
        }
    }

    void HelperController::OnEnable()
    {
        wasUpright_ = IsUpright();
    }

    void HelperController::OnFrame()
    {
        if (const bool isUpright = IsUpright(); std::exchange(wasUpright_, isUpright) != isUpright)
            Run(FollowTurn());
        if (!hasTips_)
            return;
        for (const auto& tag : HelpTag::ActiveHelpTags)
            if (tag->UiTip)
                tag->Place(*TipsRoot);
        // Place has just put the labels back beside their parts, so overlaps must be resolved
        // again in each frame.
        MoveToRight();
    }

    // On a turned screen the page has other room to give, and its parts stand elsewhere.
    Routine HelperController::FollowTurn()
    {
        constexpr float untilPartsStand = 0.1F;

        co_await NextFrame();
        LeaveRoom(room_);
        co_await Seconds{untilPartsStand};
        ShowTips();
    }

    void HelperController::CheckNeedForHint(const std::string& key)
    {
        if (std::exchange(currentHintKey_, key) != key)
            HideHelper();
        if (Preferences::Has(key))
            return;

        // Noted before the tip is seen, so a page left during the delay doesn't bring it again by
        // itself.
        Preferences::SetInt(key, 1);
        // The page makes room while it opens: later it would move away under the finger.
        LeaveRoom(DeskRoom);
        // Only the first tip waits, for 3 seconds; the -1 left behind lets later ones come at
        // once.
        if (startDelay_ > 0)
            Dock::SetDelay(this, std::exchange(startDelay_, -1.0f), [this] { ShowHelper(); });
        else
            ShowHelper();
    }

    void HelperController::ShowHelper()
    {
        if (currentHintKey_.empty())
            return; // no page has opened yet
        isWaiting_ = isLent_;
        if (isLent_)
            return;
        ShowHelper(TextLocalExt::LoadTip(currentHintKey_), true);
        GameEvents::OnShowInfo(currentHintKey_);
    }

    void HelperController::ShowHelper(const Info& tip, bool animate)
    {
        SetActive(true);
        show_.Kill();
        // The typing starts when show_ is done and isn't part of it, so it has to be stopped on
        // its own.
        Tweens::Kill(*HintText);
        HintText->VisibleSigns = -1;
        if (!animate)
        {
            DeskAnim->GetTransform().SetScale(1); // it may have been unfolding
            HelperAnim->SetAlpha(1);
            HintText->Content = tip.Description;
            return ShowTips();
        }

        HintText->Content.clear();
        DeskAnim->GetTransform().SetScale({1, 0, 1});
        HelperAnim->SetAlpha(0);
        // Tips are placed once the page has its final size; then the desk unfolds, and the typing
        // comes last, after two moves of 0.25 seconds.
        show_ = Sequence()
                    .Append(MakeRoom(DeskRoom))
                    .Call(this, [this] { ShowTips(); })
                    .Append(Tweens::Scale(DeskAnim->GetTransform(), 1, MoveSeconds))
                    .Join(Tweens::Fade(*HelperAnim, 1, MoveSeconds))
                    .OnDone(this, [this, words = tip.Description]
                            { Tweens::Type(*HintText, words, TypeSeconds).SetEase(EEase::Linear); });
    }

    void HelperController::HideHelper()
    {
        isWaiting_ = false;
        if (isLent_)
            return;
        // CheckNeedForHint makes room before the desk appears, so an inactive desk alone doesn't
        // mean that there is nothing to undo.
        if (!GetObject().IsActiveSelf() && room_ == 0)
            return;
        show_.Kill();
        HideTips();
        show_ = MakeRoom(0);
        SetActive(false);
    }

    void HelperController::LendDesk()
    {
        if (isLent_)
            return;
        // Read before HideHelper, which switches the object off. That call must also precede
        // isLent_ = true, or it would return early, and isWaiting_ is set after it because it
        // clears the flag.
        const bool isSpeaking = GetObject().IsActiveSelf();
        HideHelper();
        show_.Kill();
        show_ = MakeRoom(LentDeskRoom);
        isLent_ = true;
        isWaiting_ = isSpeaking;
    }

    void HelperController::TakeDeskBack()
    {
        // The flag falls first, else ShowHelper would only note the wish again.
        if (!std::exchange(isLent_, false))
            return;
        if (std::exchange(isWaiting_, false))
            return ShowHelper();
        show_.Kill();
        show_ = MakeRoom(0);
    }

    Tween HelperController::MakeRoom(float height)
    {
        return Tweens::To(
            *this, [this] { return room_; }, [this](float room) { LeaveRoom(room); }, height, MoveSeconds);
    }

    // The page gets lower, and all of it stays within reach. Only where it is as low as it was drawn for it shrinks
    // towards its lower edge: its words are to stay readable.
    void HelperController::LeaveRoom(float height)
    {
        constexpr float leastWide = 744, leastUpright = 1206;

        const auto corner = ViewsRoot->UpperRight(), other = ViewsRoot->LowerLeft();
        // Earlier changes are taken off to get the full size, so repeated calls don't add up.
        const float whole = ViewsRoot->Height() + lowered_, width = ViewsRoot->Width() - 2 * widened_;
        const bool isMap = currentHintKey_ == NameOf(ESubScreen::InnerMap); // it would be cut
        const float least = isMap ? whole : IsUpright() ? leastUpright : leastWide;
        const float lowered = std::clamp(whole - least, 0.0f, height);
        // With a full height of 800, a least of 744 and 128 to give, the page is lowered by 56 and
        // scaled by 672/744, about 0.9: it then covers 672, which is 800 less 128.
        const float scale = (whole - height) / (whole - lowered);
        const float widened = isMap ? (width / scale - width) / 2 : 0; // its picture reaches both edges all the same
        ViewsRoot->SetUpperRight({corner.X + widened - widened_, corner.Y + lowered_ - lowered});
        ViewsRoot->SetLowerLeft({other.X - widened + widened_, other.Y});
        ViewsRoot->GetTransform().SetScale(scale);
        room_ = height;
        lowered_ = lowered;
        widened_ = widened;
    }

    void HelperController::ShowTips()
    {
        for (const auto& tag : HelpTag::ActiveHelpTags)
            tag->Show(*TipPrefab, *TipsRoot);
        hasTips_ = true;
        MoveToRight();
    }

    void HelperController::HideTips()
    {
        hasTips_ = false;
        SceneComponentsExt::ShowHideChilds(*TipsRoot, false);
    }

    void HelperController::MoveToRight()
    {
        std::vector<Rectangle*> labels;
        for (const auto& tag : HelpTag::ActiveHelpTags)
            if (tag->UiTip)
                labels.push_back(tag->UiTip->GetComponent<Rectangle>());
        // From the top down, so each label is compared only with those above it, which already
        // stand. One at Y 90 below one at 100, both 40 high, goes to 60.
        std::ranges::stable_sort(labels, std::greater(), [](const Rectangle* label) { return label->Position().Y; });
        for (auto label = labels.begin(); label != labels.end(); ++label)
            for (auto above = labels.begin(); above != label; ++above)
            {
                const auto place = (*label)->Position(), other = (*above)->Position(), size = (*label)->Size();
                if (std::abs(place.X - other.X) < size.X && std::abs(place.Y - other.Y) < size.Y)
                    (*label)->SetPosition({place.X, other.Y - size.Y});
            }
    }
}
