#pragma once

#include "client/craft/quests/result/CraftQuestResoultPrize.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

namespace Trelvane::Client
{
    struct CustomAnimation;

    // The end of a won quest: its prize goes into a chest, then the table shows experience, the best players and
    // where to go on. A puzzle gets only a word and the way out.
    struct CraftQuestStageResoultWin : Component
    {
        static inline Link<CraftQuestStageResoultWin> I;

        Required<Image> FinishPrize, FinishPrizeToChest, PuzzleReward, Chest, BoxLight;
        Required<Text> FinishPrizeLabel, FinishPrizeDisctiption, RecivedXp, LowLvlWarning;
        Required<Object> Particles, Stages, StarRow, MainWindow, LeftTopPanel, LeftTopList, MyTop, LvlUp, XP;
        Required<Object> LoadingAnimation, GoodPlace, EvilPlace;
        Required<CraftQuestResoultPrize> Stage1Prize, Stage2Prize;
        Required<Button> NextQuestBut, AgainQuestBut, ExitQuestBut;

        Event<> OnNextStage;
        bool IsTopOpen = false;
        bool IsForceWin = false; // the table is shown
        bool IsPuzzle = false;
        bool IsExitNow = false; // a button was used

        FIELDS_AFTER(Component, FinishPrize, FinishPrizeToChest, PuzzleReward, Chest, BoxLight, FinishPrizeLabel,
                     FinishPrizeDisctiption, RecivedXp, LowLvlWarning, Particles, Stages, StarRow, MainWindow,
                     LeftTopPanel, LeftTopList, MyTop, LvlUp, XP, LoadingAnimation, GoodPlace, EvilPlace, Stage1Prize,
                     Stage2Prize, NextQuestBut, AgainQuestBut, ExitQuestBut)
        OPERATIONS(&CraftQuestStageResoultWin::OnClickTopOpen, &CraftQuestStageResoultWin::Click_Again,
                   &CraftQuestStageResoultWin::Click_Exit, &CraftQuestStageResoultWin::Click_NextStage,
                   &CraftQuestStageResoultWin::ShowTable)

        void Init(int questNumber); // the quest's place in its chain, from 0
        void InitForPuzzle(int exp, bool isSolved);
        void ShowResult(); // what the prize is
        void ShowAndChestPrize();
        void ShowTable();
        void FillTopList();
        void OnClickTopOpen();

        void Click_Again();
        void Click_NextStage();
        void Click_NextQuest();
        void Click_Exit();

        void OnWake() override;

    private:
        Routine PutIntoChest();
        void ShowStats();
        void ShowResource(const std::string& kind);
        void ShowItem(const std::string& name);
        void Start(const Ref<BaseReciept>& recipe);

        bool hasResult_ = false;
    };
}
