#pragma once

#include <functional>
#include <optional>

#include "common/craft/CraftResult.h"
#include "common/craft/Position.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct BaseCraftHero;
    struct BaseQuestReciept;
}

namespace Trelvane::Client
{
    struct CraftQuestGoalCollectStat;
    struct CraftQuestStageResoultWin;
    struct ElementCover;

    // Runs a quest or a puzzle on the craft board: its stages and goals, the evil character who strikes when the board
    // is stuck, and its end. It exists only while one is played.
    struct CraftQuestController : Component
    {
        static constexpr const char* TutorBuyHelp = "TutorBuyHelp"; // saved once hiring a hero was explained

        static inline Link<CraftQuestController> I;

        // What the look at a resting board has found.
        struct Scan
        {
            bool IsFullField = false;            // on the last stage
            bool CanMove = false;                // some element has a place to go to
            bool CanAdd = false;                 // there is a place, an element and the perk for it
            std::vector<Position> MoveBlockList; // empty cells to move into that nothing can reach
            std::vector<Position> BlockList;     // obstacles beside elements
        };

        Ref<BaseQuestReciept> Quest;
        int QuestStage = 1;  // its place in its chain, from 1
        int StageNumber = 0; // of the board among those of the quest
        int Damage = 1;      // of the next strike; from 100 on it kills
        int Speed = 20;      // seconds in which the evil character charges
        int StrikesToCome = 0;
        bool IsEvilActive = false;
        int ReceivedDamage = 0;
        float Lopata = 0;             // seconds since the start
        float EndGameTimer = 0;       // seconds since the last move
        bool IsNulevyeQuests = false; // of the first chain, where nobody is hurried
        bool IsDeadHero = false;      // the strike for idling is on its way
        float DelayBeforeCalculateEvil = 2;
        std::function<void()> AfterStrikeAction; // the good hero's deed when he has survived

        int PlayerLevel = 0; // at the start
        int Stars = 0;
        int Exp = 0;
        bool IsVzlom = false; // the puzzle is solved
        CraftResult Prize;
        std::optional<CraftRecieptTopList> TopList;
        Ref<Sprite> finalPrize3D;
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

        // ---- its end ----

        void EndQuest(const CraftResult& res);
        void EndPuzzleReciept(bool result);
        void OnGetTopList(const CraftRecieptTopList& top);
        void PlayStageResoultPrizeAnimation(int questNumber);
        void PlayCharacterWinAnimation();

        // ---- the evil character ----

        void _CalculateEvil();
        bool MakeDeathResolution(const Scan& scan); // true when the board is stuck and he was sent for
        bool ActivateEvil(int damage, int speed);   // false when he may not come now
        void SpeedUpEvil();
        void StopEvil();
        void GoodHeroTakeDamage();
        void OpenBuyHeroPanelIfNeeded(int damage);
        Object* ChooseSiutableHero(int needValue); // his slot
        void ForceHammers();
        static ElementCover* GetRandomElement(); // the first sleeper that no spell covers
        void DoMagicGoodAwake(ElementCover& element);

        void OnWake() override;
        void OnFrame() override;

    private:
        using Deed = std::function<void()>;

        void HideStats();
        void AddGoalRow(const struct CraftQuestGoals& goal, bool isRight);
        void Report();
        void OnReportFailed();
        void TellStatistics(int result);
        void InitStar(int stars, int curstar);
        void InitQuestBar();
        void ClearBoardForPrize();
        void ShowQuestPrize(int questNumber);

        void EvilAngry();
        void Charge();
        void EvilStrike();
        void LandStrike();
        void RecieveDamageResult();
        void Die();
        void AfterStrike();

        Scan ScanBoard() const;
        bool ResolveStatGoal(const CraftQuestGoalCollectStat& goal, const Scan& scan, bool hasFreeCell);
        bool SendEvil(const std::string& sentence, Deed deed, int strikes = 1);
        Deed PowerContest(bool skipsCovered);
        Deed CasingDeed();
        Deed Wake(ElementCover* element);

        RoutineLink stuckCheck_, strike_;
        bool isReported_ = false;
        bool isAwaitingResult_ = false;
        bool isLifeSpent_ = false;
    };
}
