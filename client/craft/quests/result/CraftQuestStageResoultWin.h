#pragma once

#include "client/craft/quests/result/CraftQuestResoultPrize.h"
#include "client/craft/quests/result/PrizeChest.h"
#include "client/craft/widgets/CraftWidgets.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct BaseReciept;
}

namespace Trelvane::Client
{
    // One player in the list of the best.
    struct CraftQuestTopRow : Component
    {
        Required<Text> Place, Hero, Hammers;
        Required<Image> Race;

        FIELDS_AFTER(Component, Place, Hero, Hammers, Race)
    };

    // The end of a won quest: its prize goes into a chest, then the table shows experience, the best players and
    // where to go on. A puzzle gets only a word and the way out.
    struct CraftQuestStageResoultWin : Component
    {
        static inline Link<CraftQuestStageResoultWin> I;

        Required<PrizeChest> Show;
        Required<Text> FinishPrizeLabel, FinishPrizeDisctiption, RecivedXp, LowLvlWarning, StarText;
        Required<Object> LvlUp, XP; // the sign beside the experience
        Required<Object> Stages, MainWindow, LeftTopPanel, LeftTopList, GoodPlace, EvilPlace, PartPlace;
        Required<CraftQuestTopRow> MyTop;
        Required<Rectangle> TopBack; // behind them; short while only the player's own place is shown
        Required<CraftQuestResoultPrize> Stage2Prize;
        Required<Button> NextQuestBut, AgainQuestBut, ExitQuestBut;
        Required<s_WinSystem> WinSystem; // behind the table

        Event<> OnNextStage;
        bool IsTopOpen = false;
        bool IsForceWin = false; // the table is shown
        bool IsPuzzle = false;
        bool IsExitNow = false; // a button was used

        FIELDS_AFTER(Component, Show, FinishPrizeLabel, FinishPrizeDisctiption, RecivedXp, LowLvlWarning, StarText,
                     LvlUp, XP, Stages, MainWindow, LeftTopPanel, LeftTopList, GoodPlace, EvilPlace, PartPlace, MyTop,
                     TopBack, Stage2Prize, NextQuestBut, AgainQuestBut, ExitQuestBut, WinSystem)
        OPERATIONS(&CraftQuestStageResoultWin::OnClickTopOpen, &CraftQuestStageResoultWin::Click_Again,
                   &CraftQuestStageResoultWin::Click_Exit, &CraftQuestStageResoultWin::Click_NextStage,
                   &CraftQuestStageResoultWin::ShowTable)

        void Init(int questNumber); // the quest's place in its chain, from 0
        void InitForPuzzle(int exp, bool isSolved);
        void ShowTable();
        void FillTopList();
        void OnClickTopOpen();

        void Click_Again();
        void Click_NextStage();
        void Click_Exit();

        void OnWake() override;

    private:
        void ShowResult(); // what the prize is
        void ShowArmorPart(const std::string& id);
        Routine ShowAndChestPrize();
        void DrawTopBack(float seconds);
        Ref<BaseReciept> NextRecipe() const;
        void Start(const Ref<BaseReciept>& recipe, Button& pressed);

        Ref<Sprite> finalPrize3D_; // the prize as it flies into the shield
    };
}
