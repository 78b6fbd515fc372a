#pragma once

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
            InRightPanel
        };

        static inline Link<CraftQuestTypsCloudController> I;

        Required<Image> Cloud; // the frame
        Required<Rectangle> CenterPanelCloudPosition, RightPanelCloudPosition;

        Link<CraftQuestTypsCloud> CurrentCloud;
        Status CurStatus = Status::None;

        FIELDS_AFTER(Component, Cloud, CenterPanelCloudPosition, RightPanelCloudPosition)
        OPERATIONS(&CraftQuestTypsCloudController::OnClick)

        void CreateCloud(const CraftQuestTypsCloud& original);
        void ToCenter();
        void ToRightPanel();
        void OnClick();
        void DestroyCloud();          // the next one follows, if one is due
        void DropCloud();             // at once, and none follows
        void MakeRoom(bool isNeeded); // for the options, beside which it stands
        const Rectangle& PlaceOf(bool isInCenter) const;

        // A pulsing sign on a cell; none for the kinds that have no sign.
        static Object* CreatePointer(TypsPointerType type, Position cell, Object& layer);

        void OnWake() override;
        void OnLateFrame() override;

    private:
        void BeginStep(TypsDestroyIssue issue, TypsPointerType pointer, std::vector<Position> cells);
        void Follow(TypsDestroyIssue issue);
        void OnCellDone(Position cell);
        void SkipFilled();
        void EndStep();
        void Detach();
        void MoveTo(Status place);

        TypsDestroyIssue issue_{};
        Link<Object> step_;                                   // the board is listened to while it lives
        std::vector<std::pair<Position, Link<Object>>> open_; // cells of this step, with their pointers
        RoutineLink timeOut_;
        float lockedUntil_ = 0;
        bool isFirstRun_ = true;
    };
}
