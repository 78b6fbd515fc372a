#pragma once

#include "client/quests/TaskMapControllerSmall.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    enum class ECodex : int;
    struct DialogEffect;
}

namespace Trelvane::Client
{
    struct TaskMapQuestControllerSingle;

    // The window of the story: its map, the achievements in the same frame, or a narrow column of bricks beside a
    // conversation.
    struct TaskMapControllerBig : TaskMapControllerSmall
    {
        Required<Object> TopPanelBigGlass, CloseButton, TasksButton;
        Required<Button> CodexButton;
        Required<Object> TotalMap; // moves aside
        Required<TaskMapQuestControllerSingle> QuestPanel;
        int OpenSize = 1240, CloseSize = 520; // widths
        int OpenSizeTopPanel = 1240, CloseSizeTopPanel = 520;
        int MaskSizeOpenX = 1240, MaskSizeOpenY = 900, MaskSizeCloseX = 520, MaskSizeCloseY = 900;
        int UprightWidth = 1420, UprightHeight = 900; // of all, and of the map, on an upright screen

        FIELDS_AFTER(TaskMapControllerSmall, TopPanelBigGlass, CloseButton, TasksButton, CodexButton, TotalMap,
                     QuestPanel, OpenSize, CloseSize, OpenSizeTopPanel, CloseSizeTopPanel, MaskSizeOpenX, MaskSizeOpenY,
                     MaskSizeCloseX, MaskSizeCloseY, UprightWidth, UprightHeight)
        OPERATIONS(&TaskMapControllerBig::SwichMap, &TaskMapControllerBig::OpenBigMap,
                   &TaskMapControllerBig::OnClickChooseButton, &TaskMapControllerBig::OnClickBackButton,
                   &TaskMapControllerBig::ShowCodex)

        void OnWake() override;
        void OnLateFrame() override;

        // ---- its status ----

        void SwichView(MapStatus status, int lvl);
        void SwichMap(); // between map and achievements; from a conversation back to where it was opened
        void OpenBigMap(bool sounded);
        void SetStatus(MapStatus status) { Status = status; }
        void ShowAchiver() override;
        void OnClickChooseButton();
        void OnClickBackButton() { ToBigMap(1, true); }
        void OnClickDestroyMap() override;
        void ToSmallMap(int tasklvl);
        void ShowInCraft();

        // ---- the conversation ----

        void OpenQuestPanel(int lvl);
        void ShowDialog(std::function<void(TaskMapQuestControllerSingle&)> onOpen);
        void ShowDialog(ECodex codex);
        void ShowCodex();

        // ---- bricks ----

        void DrawBricks() override { Clear(); }
        TaskBrick& AddBrick();
        void DrawBricksQuests();
        void DrawBrickResult(const DialogEffect& effect);
        TaskBrick& DrawBrickResult(const std::string& effect);

        // ---- the map ----

        void ScrollToTask(const Common::Task& t);
        virtual void ChooseTargets(); // the task in the middle of the window blinks
        void OnMoveSlider() override;

    protected:
        void Resize(float seconds, float width, float panelWidth, Vector2 mask, float x, std::function<void()> then);
        void Close();
        void ShowGlass();
        bool IsUpright() const; // the screen; there a conversation takes the place of the map
        float OpenHeight() const;
        Ref<Common::Task> TaskOf(int lvl) const;
        int LastDone() const;    // the number of the last completed task, else 0
        virtual void OnTurned(); // the screen has got its other shape

    private:
        void FitScreen();
        void Change(MapStatus status);
        void ToBigMap(float duration, bool sounded);
        void ToBigMapFinish();
        void ToSmallMap(std::function<void()> onComplete, float duration);
        void InstQuestPanel();
        void PlaceQuestPanel();
        void SetButtonTrigger(Button& b, const Ref<Common::Task>& task);

        bool isUpright_ = false; // when its parts were placed
    };
}
