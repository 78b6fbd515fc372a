#pragma once

#include "client/quests/TaskMapControllerBig.h"

namespace Trelvane::Client
{
    // The story beside the result of a craft quest: a small picture of it, which a touch makes large.
    struct TaskSmallMapControllerQuest : TaskMapControllerBig
    {
        static inline Link<TaskSmallMapControllerQuest> I;

        Required<Object> Arrow;               // at the chosen brick
        int OpenWight = 512, OpenHight = 900; // of the border

        FIELDS_AFTER(TaskMapControllerBig, Arrow, OpenWight, OpenHight)
        OPERATIONS(&TaskSmallMapControllerQuest::Open, &TaskSmallMapControllerQuest::Close,
                   &TaskSmallMapControllerQuest::OnClickNext)

        static void ShowIn(Object& layer); // unless the hero has no story yet

        void Open();
        void Close(bool instate); // at once?
        void OnClickNext();       // what was done last is told

        void OnWake() override;
        void DrawBricks() override;
        void DrawIcons() override { DrawBricks(); }
        void ChooseLvl(int lvl) override;
        void ChooseTargets() override {}

    protected:
        void OnTurned() override;

    private:
        void Tell(int lvl);
        void Fit(Vector2 place, Vector2 border, Vector2 view, float scale, float seconds, std::function<void()> then);
    };
}
