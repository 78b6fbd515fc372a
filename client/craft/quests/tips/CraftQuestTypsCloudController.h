#pragma once

#include <functional>
#include <memory>

#include "client/craft/quests/tips/CraftQuestTypsCloud.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // Shows one cloud at a time: first in the middle of the screen, then at the panel until the player has done what it
    // asks, with pointers on the cells that it speaks of.
    struct CraftQuestTypsCloudController : Component
    {
        enum class Status
        {
            None,
            InCenter,
            InRightPanel,
            InHide
        };

        static inline Link<CraftQuestTypsCloudController> I;

        Required<Image> Cloud;     // the frame
        Required<Image> ClickArea; // the whole screen
        Required<Rectangle> CenterPlace, PanelPlace;

        Link<CraftQuestTypsCloud> CurrentCloud;
        Status CurStatus = Status::InHide;
        bool IsClickLook = false;

        FIELDS_AFTER(Component, Cloud, ClickArea, CenterPlace, PanelPlace)
        OPERATIONS(&CraftQuestTypsCloudController::OnClick)

        void CreateCloud(const CraftQuestTypsCloud& original);
        void ToCenter();
        void ToRightPanel();
        void OnClick();
        void DestroyCloud(); // the next one follows, if one is due
        void DropCloud();    // at once, and none follows

        // A pulsing sign on a cell; none for the kinds that have no sign.
        static Object* CreatePointer(TypsPointerType type, Position cell, Object& layer);

        void OnWake() override;

    private:
        void BeginStep(TypsDestroyIssue issue, TypsPointerType pointer, std::vector<Position> cells);
        void Follow(TypsDestroyIssue issue);
        void OnCellDone(Position cell);
        void EndStep();
        void Close();
        void Detach();
        void ClickLock(float seconds);
        void FadeFrame(float alpha, std::function<void()> onEnd);

        std::shared_ptr<char> step_;                          // the board is listened to while it lives
        std::vector<std::pair<Position, Link<Object>>> open_; // cells of this step, with their pointers
        RoutineLink unlock_, timeOut_, fade_;
        bool isFirstRun_ = true;
        bool isEnding_ = false;
    };
}
