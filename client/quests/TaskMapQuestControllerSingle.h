#pragma once

#include <set>
#include <vector>

#include "common/quests/goals/EMainTarget.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ECodex : int;
    enum class ECodexNotify : int;

    class DialogLogic;
    struct Daylik;
    struct DaylikAction;
    struct Dialog;
    struct DialogCommand;
    struct DialogEffect;
    struct DialogLine;
    struct QuestPerson;
    struct QuestPersonEvent;
    struct Task;
}

namespace Trelvane::Client
{
    enum class ESpeak : int;

    struct ChangeInformerController;
    struct CustomAnimation;
    struct DialogRightPanelController;

    // Where the player talks with people: a line of a dialog with its answers, a daily quest, a task of the story, a
    // page of the codex. The window of the task map has one of its own for wide screens.
    struct TaskMapQuestControllerSingle : Component
    {
        enum class EViewState
        {
            None,
            Dialog,
            Task,
            Daylik,
            Finish,
            Name, // a caption before the line
            Codex
        };

        static constexpr const char* CodexTitlesPath = "Codex"; // under which the open entries are saved

        static inline Link<TaskMapQuestControllerSingle> I; // the one that was opened last

        Required<DialogRightPanelController> RightPanel;
        Required<Text> DialogTitle, DialogText;
        Required<Image> DialogTextFon, DialogImage;
        Required<Object> DialogArrow;
        Required<Image> EventImage;
        Required<Button> NextDialogButton, LeftDialogButton, RightDialogButton;
        Required<Text> NextDialogButtonText, LeftDialogButtonText, RightDialogButtonText;
        Required<ChangeInformerController> LeftReward, RightReward;
        Required<Image> TrastProgressImage;
        std::vector<Link<Image>> RewardImages; // what trust brings, the dearest first
        Required<Text> TrastText;
        Required<Object> TrastProgressGroup, DialogButtonsGroup, TaskGroup;
        Required<Text> TaskName;
        Required<Button> CenterButton; // of a task
        Required<Button> NoSpeechBtn;

        FIELDS_AFTER(Component, RightPanel, DialogTitle, DialogText, DialogTextFon, DialogImage, DialogArrow,
                     EventImage, NextDialogButton, LeftDialogButton, RightDialogButton, NextDialogButtonText,
                     LeftDialogButtonText, RightDialogButtonText, LeftReward, RightReward, TrastProgressImage,
                     RewardImages, TrastText, TrastProgressGroup, DialogButtonsGroup, TaskGroup, TaskName, CenterButton,
                     NoSpeechBtn)

        EViewState State{};

        // ---- what it shows ----

        static bool IsDialogShown() { return I && I->IsActive() && I->IsEnabled(); }
        void ShowDialog(const DialogCommand& d); // one step of a dialog, as the server tells it
        void ShowDialog(const Ref<Daylik>& daylik);
        bool IsAbout(const Daylik& daylik) const;
        void ShowDialog(const Ref<Dialog>& dialog); // from where the hero stopped in it
        void ShowTask(const Ref<Common::Task>& task);
        void ShowOpros();

        void SelectAnswer(int number);
        static void Close();

        // ---- the codex (Codex.cpp) ----

        static std::vector<ECodex>& CodexTitles(); // the open entries, in the order in which they were opened
        static std::vector<ECodex> LoadCodex();
        static bool TryAddToCodexInner(ECodex codex); // false for one that is open already
        static void TryAddToCodexInner(const std::vector<ECodex>& codex);
        static void TryAddToCodex(ECodex codex, ECodexNotify notify); // opens the entry and tells the player
        void ShowCodexStart(ECodex codex);
        void ShowCodexBrick(ECodex codex);
        void ShowCodexDialog(ECodex codex, int page);
        void NextCodexPage();
        void NextCodex();

        ECodex LastCodex{};
        int CodexPage = 0;
        std::set<ECodex> ShownCodex;

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;

    private:
        static Common::DialogLogic& DialogLogic();

        void ShowDialogText(const std::string& text, ESpeak speak, const std::string& title);
        void ShowButtons(bool one);
        void ShowImage(const Ref<Sprite>& s);
        void ShowTask(bool task);
        void ShowTrast(const Ref<QuestPerson>& npc, const std::vector<const QuestPersonEvent*>& line);
        void ShowTrastAdd(int add);
        void ShowSpeech();
        void SwichSpeech();
        void OnEffect(const DialogEffect& eff);
        void OnUpdateDaylik(const DaylikAction& action);

        bool CanBeHarder(const Daylik& daylik) const;
        void ShowSidePanel(const Ref<Daylik>& daylik);
        void ShowCaption(const DialogLine& replica);
        void ShowAnswers(const std::vector<Ref<DialogLine>>& answers);
        void ShowReplicaParameters(const DialogLine& replica);
        void ShowSpeaker(const DialogLine& replica);
        void ApplyEffectOnce(const DialogLine& replica);
        void SetFinish();
        void AnswerDaylik(int number);
        void AnswerDialog(int number);

        Ref<QuestPerson> npc_;
        std::vector<const QuestPersonEvent*> shownLine_; // of his rewards
        Ref<Daylik> daylik_;
        std::string visibleText_;
        ESpeak lastSpeak_{};
        std::string captionSeen_; // the line whose caption has been read
        std::string applied_;     // the line whose effects are in force here
    };
}
