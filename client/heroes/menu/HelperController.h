#pragma once

#include <string>

#include "common/texts/Info.h"
#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    struct SmallUiTyp;

    // The advisor: says once by himself what a page is for, and again whenever he is asked.
    struct HelperController : Component
    {
        Required<Image> HelperAnim; // his portrait
        Required<Rectangle> DeskAnim;
        Required<Text> HintText;
        Required<Rectangle> ViewsRoot; // the page, which makes room for the desk
        Required<Object> TipsRoot;
        Required<SmallUiTyp> TipPrefab;

        FIELDS_AFTER(Component, HelperAnim, DeskAnim, HintText, ViewsRoot, TipsRoot, TipPrefab)
        OPERATIONS(&HelperController::HideHelper)

        void CheckNeedForHint(const std::string& key); // the page has changed
        void ShowHelper();                             // the tip of the page
        void ShowHelper(const Info& tip, bool animate);
        void HideHelper();

        // The captain speaks at his desk: the page makes room for it, and the advisor waits until the captain is done.
        void LendDesk();
        void TakeDeskBack();

        void OnEnable() override;
        void OnFrame() override;

    private:
        Routine FollowTurn();
        void ShowTips();
        void HideTips();
        void MoveToRight(); // labels that cover each other part
        Tween MakeRoom(float height);
        void LeaveRoom(float height);

        std::string currentHintKey_;
        float startDelay_ = 3;         // before the first tip that comes by itself
        float room_ = 0, lowered_ = 0; // above the page, and what its height has given for it
        float widened_ = 0;            // on each side
        bool isLent_ = false, isWaiting_ = false;
        bool wasUpright_ = false;
        bool hasTips_ = false;
        Tween show_;
    };
}
