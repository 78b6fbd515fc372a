#pragma once

#include "client/craft/rules/Board.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // Remembers the board at every third step, and lets the player buy his way back to one of those moments.
    struct CraftQuestTimerController : Component
    {
        static constexpr int StepsInARecord = 3;
        static constexpr int CrystalsForAHammer = 1;

        static inline Link<CraftQuestTimerController> I;

        Required<Image> TopTimerCover, DownTimerCover;
        Required<Text> TimerLabel, HammerLabel, CrystalLabel, StepLabel, HealthText;
        Required<Button> TimerYesButton;
        Required<Object> TimerNoButtom;

        std::vector<GameBoardRecord> HistoryList; // the oldest first
        GameBoardRecord InitialGameBoardState;    // of this stage
        int Steps = 0;                            // since the last record
        bool IsShowing = false;                   // a record lies over the board
        bool IsRestartNow = false;
        bool IsReversTime = false;
        int needMoneyHummer = 0; // of the price that is shown
        int needMoneyCrystals = 0;

        FIELDS_AFTER(Component, TopTimerCover, DownTimerCover, TimerLabel, HammerLabel, CrystalLabel, StepLabel,
                     HealthText, TimerYesButton, TimerNoButtom)
        OPERATIONS(&CraftQuestTimerController::MoveTimerSlider, &CraftQuestTimerController::LestTurnBackTime,
                   &CraftQuestTimerController::DenideTimer)

        void Init();
        void BeginHistory(); // the board as it stands is the start, whatever was done before
        void StepOn();
        void SaveToHistory();
        bool IsMoveMade() const;

        void OpenTimerDialog();
        void MoveTimerSlider();
        void ShowTurnSteps(int steps); // records back
        void Clear();                  // the preview
        void LestTurnBackTime();
        void TurnBackTime(int steps);
        void ReversTime(int steps);
        void DenideTimer(); // begins anew instead

        void OnWake() override;

    private:
        void RefreshDialog();
        int Chosen() const;   // records back
        static bool IsOver(); // what has been reported stands
        bool IsRestartPaid() const;
        bool CanRestart() const;
        const GameBoardRecord& RecordAt(int steps) const;

        std::vector<Link<Object>> fakeElements_;
        bool hasMoved_ = false;
    };
}
