#pragma once

#include <functional>
#include <optional>

#include "common/craft/CraftResult.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct BaseQuestReciept;
}

namespace Trelvane::Client
{
    struct CraftQuestGoals;
    struct CraftQuestStageResoultWin;
    struct Stuck;

    // Runs a quest or a puzzle on the craft board: its stages and goals, the evil character who strikes when the board
    // is stuck, and its end. It exists only while one is played.
    struct CraftQuestController : Component
    {
        using Goals = std::vector<Ref<CraftQuestGoals>>;

        static constexpr int QuickCharge = 3, SlowCharge = 20;      // seconds; the slow one leaves time to hire a hero
        static constexpr float CalmSeconds = 10;                    // at the start, without the evil character
        static constexpr const char* TutorBuyHelp = "TutorBuyHelp"; // saved once hiring a hero was explained

        static inline Link<CraftQuestController> I;

        Ref<BaseQuestReciept> Quest;
        int QuestStage = 1;     // its place in its chain, from 1
        int StageNumber = 0;    // of the board among those of the quest
        int Damage = 1;         // of the next strike; from 100 on it kills
        int Speed = SlowCharge; // seconds in which the evil character charges
        int StrikesToCome = 0;
        bool IsEvilActive = false;
        int ReceivedDamage = 0;
        float Lopata = 0;             // seconds since the start
        float EndGameTimer = 0;       // seconds since the last move
        bool IsNulevyeQuests = false; // of the first chain, where nobody is hurried
        bool IsDeadHero = false;      // the strike for idling is on its way
        float DelayBeforeCalculateEvil = 2;
        Ref<BaseCraftHero> storageHero;          // whom the player should hire now
        std::function<void()> AfterStrikeAction; // the good hero's deed when he has survived

        int PlayerLevel = 0; // at the start
        bool WasWon = false; // before: the prize is given once
        int Stars = 0;
        int Exp = 0;
        bool IsVzlom = false; // the puzzle is solved
        CraftResult Prize;
        std::optional<CraftRecieptTopList> TopList;
        Link<CraftQuestStageResoultWin> StageResoultWin;

        FIELDS_AFTER(Component, DelayBeforeCalculateEvil)

        // ---- the course of a quest ----

        void Init(const Ref<BaseQuestReciept>& mquest);
        void NextSmallStage(int stage, bool firstDraw); // stage 0: the next one, or with firstDraw the same again
        void InitBackground();
        void InitGoals();
        void CheckQuest();
        void CompleteQuest(BaseQuestReciept& quest);
        void RestartLevel(bool spendLife);
        void Revive(); // time was turned back
        bool IsLastStage() const;
        bool IsPuzzle() const;
        const Goals& GoalList() const;

        // ---- its end ----

        void EndQuest(const CraftResult& res);
        // What the first win has brought: when its answer was lost, that to the repeated report names no prize.
        const CraftResult& FirstWin(const CraftResult& answer) const;
        void EndPuzzleReciept(bool result);
        bool IsReported() const { return isReported_; } // it is won
        bool IsResultComing() const; // what has been reported stands, whatever the player does meanwhile
        void OnGetTopList(const CraftRecieptTopList& top);
        void PlayStageResoultPrizeAnimation(int questNumber);
        void PlayCharacterWinAnimation();

        // ---- the evil character ----

        void _CalculateEvil();
        bool ActivateEvil(int damage, int speed); // false when he may not come now
        void SpeedUpEvil();
        void StopEvil();
        void GoodHeroTakeDamage();
        void OpenBuyHeroPanelIfNeeded(int damage);
        Object* ChooseSiutableHero(int needValue); // his slot
        void ForceHammers();

        void OnWake() override;
        void OnFrame() override;

    private:
        void HideStats();
        void ShowTitle();
        void AwaitRest();
        void Report();
        void ReportAgain();
        void OnReportFailed();
        void LetGo();
        void CountDefeat();
        void TellStatistics(int result);
        void InitStar(int stars, int curstar);
        void InitQuestBar();
        void ClearBoardForPrize();

        RoutineLink EvilTimer(float seconds); // then he comes, whatever happens on the board
        void SendEvil(const Stuck& stuck);
        void EvilAngry();
        void Charge();
        void EvilStrike();
        void LandStrike();
        void SendEvilAway();
        void StrikeArmor();
        void RecieveDamageResult();
        void Die();
        void AfterStrike();
        void DoDeed(const Stuck& stuck);

        RoutineLink stuckCheck_;
        RoutineLink strike_;    // the next of a row, or the deed after the last
        bool isLaying_ = false; // the next stage
        bool isReported_ = false;
        bool isAwaitingResult_ = false;
        bool mayLeave_ = false; // the result was refused, or is late
        RoutineLink patience_;
        bool hasEnded_ = false;
    };
}
