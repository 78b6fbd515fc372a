// The course of a quest: its set-up, stages and goals, and the report of its end.

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/Base.h"
#include "client/craft/board/CraftBackGroundPartController.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/craft/quests/QuestGoal.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/panel/CraftQuestTimerController.h"
#include "client/craft/quests/tips/CraftQuestTyps.h"
#include "client/craft/quests/tips/CraftQuestTypsCloudController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/Extension.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/TextResource.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(CraftQuestController)

    using namespace QuestScene;

    namespace
    {
        constexpr float IdleSeconds = 120;
        // Passed to ActivateEvil as the number of blows, not as the strength of one: 99 gives a
        // first blow and 98 to follow.
        constexpr int IdleStrikes = 99;
        constexpr float EvilComesAnyway = 9999; // seconds

        // A stat that the player has not been told of yet.
        void Mask(Text& stat)
        {
            // The text is made transparent rather than switched off, and the image below it shows
            // the unknown sign instead.
            stat.SetAlpha(0);
            stat.GetComponentBelow<Image>(true)->Sprite = Field().UnknownStat;
        }
    }

    void CraftQuestController::OnWake()
    {
        if (!I)
            I = this;
    }

    bool CraftQuestController::IsLastStage() const
    {
        // Stages count from 0, so with three of them the last is 2. The signed size makes an empty
        // list give -1 instead of wrapping round.
        return StageNumber == std::ssize(Quest->StageList) - 1;
    }

    bool CraftQuestController::IsPuzzle() const
    {
        return Quest->ReceptType == ReceptTypes::Puzzle;
    }

    const CraftQuestController::Goals& CraftQuestController::GoalList() const
    {
        // A quest without an entry gets this shared empty list, so the returned reference stays
        // valid and callers can loop without a check.
        static const Goals none;
        const auto found = Base::I->QuestsGoals.find(Quest->Name);
        return found == Base::I->QuestsGoals.end() ? none : found->second;
    }

    // Quest has to be set first, since IsPuzzle and GoalList read it. The handlers are added
    // before the progress bar starts, because the first Recalculate comes when the bar is full and
    // CheckQuest must hear it.
    void CraftQuestController::Init(const Ref<BaseQuestReciept>& mquest)
    {
        Quest = mquest;
        Quest->FakeHammers = 0;
        PlayerLevel = PlayerModel::I->Character->Level;
        const auto* won = PlayerModel::I->Player->QuestReciepts.TryGet(Quest->Name);
        // An entry alone does not count as a win: its value must be true as well.
        WasWon = won && *won;
        // A puzzle leaves a single point of health, so the first blow that no armour takes ends
        // it.
        State().GoodHeroHealth = IsPuzzle() ? 1 : PreCraftController::FullHealth;
        IsNulevyeQuests = std::ranges::count(CraftData::QuestLevel().front(), Quest->Name) > 0;
        const auto chain = CraftCommon::CalculateQuestQuene(Quest);
        // The place in the chain from 1: the third quest gets 3. A name that is not found would
        // give one more than the length of the chain.
        QuestStage = 1 + static_cast<int>(std::ranges::find(chain, Quest->Name, &IEntity::Name) - chain.begin());
        // The goals belong to Base and outlive this controller, so marks from an earlier try must
        // be wiped.
        for (const auto& goal : GoalList())
            goal->IsCompleted = false;

        Field().OnRecalculate.Add(this, &CraftQuestController::CheckQuest);
        Field().OnMoveElement.Add(&Panel(), &CraftRightPanelController::CheckTyps);
        Field().OnCreateElement.Add(&Panel(), &CraftRightPanelController::CheckTyps);
        auto& game = *ServerController::Game;
        game.OnGetCraftTopListEvent.Add(this, &CraftQuestController::OnGetTopList);
        game.OnGetRecieptFailed.Add(this, [this](EErrorCode) { OnReportFailed(); });
        PlayerModel::I->OnUpdatePlayerProfile.Add(this, &CraftQuestController::ReportAgain);
        if (IsPuzzle())
            game.OnFinishPazzle.Add(this, &CraftQuestController::EndPuzzleReciept);

        UIController::I->LockInput(0); // until the good hero has come
        Panel().UpdateHealthStats();
        HideStats();
        ShowTitle();
        InitGoals();
        if (IsLastStage())
            InitBackground();
        Panel().EvilAppear = EvilTimer(EvilComesAnyway);
        // The bar shows the quests before this one: at stage 3 of a chain of five it would fill to
        // 2 / 5 = 0.4. The cast keeps the division from being done in whole numbers.
        Tweens::Fill(*Panel().ProgressBar, static_cast<float>(QuestStage - 1) / QuestLine::ChainLength, 1)
            .OnDone(this, [] { Field().Recalculate(); });
    }

    // Only the stat that the quest is about is shown.
    void CraftQuestController::HideStats()
    {
        std::optional<EStat> asked;
        // The first goal that collects a stat decides; later ones are ignored. Without such a goal
        // asked stays empty and matches no stat below.
        for (const auto& goal : GoalList())
            if (const auto* stat = dynamic_cast<const CraftQuestGoalCollectStat*>(goal.get()); stat && !asked)
                asked = stat->Stat;
        for (const auto& [stat, widget] : Field().StatsList)
        {
            // These three stay hidden in the list even when a goal asks for them; ThreeLine is
            // shown in any case.
            const bool isNeverShown = stat == EStat::Weight || stat == EStat::Slot || stat == EStat::Anomality;
            widget->SetActive(stat == EStat::ThreeLine || (stat == asked && !isNeverShown));
        }
        // The three checks open the top stats step by step. At required level 2 with no stat asked
        // for, durability is readable while anomality and strength are still masked.
        if (asked != EStat::Durability && Quest->RequiredLevel <= 1)
            Mask(*Field().TopDurability);
        if (asked != EStat::Anomality && Quest->RequiredLevel <= 2)
            Mask(*Field().TopAnamality);
        if (asked != EStat::Strength && Quest->RequiredLevel <= 3)
            Mask(*Field().TopPower);
    }

    void CraftQuestController::ShowTitle()
    {
        auto& bar = *NavigationTopPanelController::I;
        bar.RecieptSteps->SetActive(!IsPuzzle());
        // Lights the one mark that belongs to this stage. Children count from 0 and QuestStage
        // from 1, hence the minus one.
        for (int place = 0; place < QuestLine::ChainLength; ++place)
            bar.RecieptSteps->Child(place)->SetActive(place == QuestStage - 1);
        bar.SvitokIm->SetActive(true);
        bar.SvitokIm->Sprite = IsPuzzle() ? bar.svitokPuzzle : bar.svitokQuest;
        bar.RecieptName->Content = fmt::format(" {}", Quest->numQuest);
        Panel().BitTargetLabel->Content = TextResource::QuestGoals;
    }

    void CraftQuestController::InitGoals()
    {
        std::span goals(GoalList());
        // Too many goals for one stage are split: the first goal is shown on the stages before the
        // last, the others on the last one. A list that fits is shown whole.
        if (goals.size() > QuestGoal::MostOnAStage)
            goals = IsLastStage() ? goals.subspan(1) : goals.first(1);
        Panel().ShowGoals(goals);
        Panel().CheckGoal();
    }

    void CraftQuestController::InitBackground()
    {
        const auto& back = Quest->Background;
        // Both Init and NextSmallStage may come here for the last stage, so an existing background
        // is kept and not cloned twice.
        if (!back || CraftBackGroundPartController::I)
            return;
        const auto* original =
            Templates::Find<CraftBackGroundPartController>("Craft/Prefabs/Background/" + back->Name + "Pref");
        if (auto* parts = Clone(original, {.Parent = UILinks::I->BackGroundUI, .Pose = EPose::Zero}))
        {
            parts->LeftPart->SetPosition(Field().CellView({back->Part1X, back->Part1Y}).GetTransform().Position());
            parts->RightPart->SetPosition(Field().CellView({back->Part2X, back->Part2Y}).GetTransform().Position());
        }
    }

    void CraftQuestController::NextSmallStage(int stage, bool firstDraw)
    {
        // With StageNumber at 1, the arguments (0, false) lead to 2, (0, true) lay 1 again and (3,
        // false) jumps to 3. A number past the end makes at() throw below.
        StageNumber = stage != 0 ? stage : firstDraw ? StageNumber : StageNumber + 1;
        Field().StageNumber = StageNumber;
        const auto& board = *Quest->StageList.at(static_cast<size_t>(StageNumber));
        // While the board is being laid, CheckQuest must not judge it: a half-filled board could
        // pass for a finished stage. The flag falls before Recalculate, so that the new board does
        // get its check.
        isLaying_ = true;
        Field().InitField(board);
        Field().DrawFieldCorner(board.BorderList);
        isLaying_ = false;
        if (IsLastStage())
        {
            InitBackground();
            InitGoals();
        }
        CraftQuestTimerController::I->BeginHistory();
        Field().Recalculate();
        if (Panel().ActiveTyp)
            Panel().ActiveTyp->Check();
    }

    void CraftQuestController::CheckQuest()
    {
        // Comes before the early return, so any recalculation puts off the check for a stuck
        // board, even while a stage is being laid.
        AwaitRest();
        if (!Field().Initiated || isLaying_ || IsFinished())
            return;
        const bool isDone = Panel().CheckGoal();
        // The exchange is reached only when the last stage is done, and it lets CompleteQuest run
        // once however often the board is recalculated after that.
        if (IsLastStage() && isDone && !std::exchange(isReported_, true))
            CompleteQuest(*Quest);
        else if (!IsLastStage() && Field().Fill.FinishPercent <= 0)
        {
            // Not in the middle of the move that has filled it.
            isLaying_ = true;
            // isLaying_ is already set when this is queued. Otherwise a second recalculation
            // before the delayed call would queue another one and skip a stage.
            Delay(0, [this] { NextSmallStage(0, false); });
        }
    }

    void CraftQuestController::AwaitRest()
    {
        // Restarting the wait means _CalculateEvil runs after the board has been quiet for
        // DelayBeforeCalculateEvil, not once for each move.
        stuckCheck_.Stop();
        stuckCheck_ = Delay(DelayBeforeCalculateEvil, [this] { _CalculateEvil(); });
    }

    void CraftQuestController::CompleteQuest(BaseQuestReciept& quest)
    {
        // The status changes first, so that CheckQuest and further blows find the quest finished
        // and return.
        Field().ChangeGameStatus(GameStatus::IsFinished);
        Panel().DropTyps();
        Panel().ClearDeathReasonsPointers();
        if (Panel().EvilState != EvilActions::EvilSleep)
            StopEvil();
        Field().BlurCover->SetActive(true);
        Run(Extension::FadeBlur(Field().BlurCover, 3, false));
        Field().OpenLeftPerks(false);
        // Report reads this mark to tell a solved puzzle from a lost one, so it must be set before
        // the delayed call. Die clears it for a loss.
        if (auto* puzzle = dynamic_cast<BasePuzzleReciept*>(&quest))
            puzzle->IsOpenZamok = true;
        // The hammers of the last line are counted after its elements.
        Delay(0, [this] { Report(); });
    }

    void CraftQuestController::Report()
    {
        constexpr float Patience = 20; // seconds; the answer may still come later
        // Stays set when patience runs out, so ReportAgain can still send the report after the
        // player was let go. A refusal clears it in OnReportFailed.
        isAwaitingResult_ = true;
        patience_.Stop();
        patience_ = Delay(Patience, [this] { isAwaitingResult_ ? LetGo() : void(); });
        const auto* puzzle = dynamic_cast<const BasePuzzleReciept*>(Quest.get());
        const bool isLost = puzzle && !puzzle->IsOpenZamok;
        // A lost puzzle is reported with zeros for damage and stage. An ordinary quest comes here
        // after a win, as Die sends no report for it.
        CraftCommon::EndReciept(*Quest, isLost ? 0 : ReceivedDamage, isLost ? 0 : QuestStage);
    }

    // The profile comes anew after a lost connection, and the answer may have been lost with it.
    void CraftQuestController::ReportAgain()
    {
        if (isAwaitingResult_)
            Report();
    }

    void CraftQuestController::OnReportFailed()
    {
        // The event may concern a request made elsewhere, so it counts only while a result is
        // awaited.
        if (std::exchange(isAwaitingResult_, false))
            LetGo();
    }

    // From now on the way out is open.
    void CraftQuestController::LetGo()
    {
        mayLeave_ = true;
        Panel().ShowText(LocalText::Get("QuestNotTaken"));
    }

    bool CraftQuestController::IsResultComing() const
    {
        return IsFinished() && !mayLeave_;
    }

    void CraftQuestController::RestartLevel(bool spendLife)
    {
        // Read before the status changes, for the next line would make the quest look finished. In
        // a finished one no life is taken here, since Die has already charged for a lost quest.
        const bool isPaid = spendLife && !IsFinished();
        Field().ChangeGameStatus(GameStatus::IsFinished);
        if (isPaid)
        {
            CountDefeat();
            ServerController::Game->SendChangeCurrency(-1, ECurrency::Life);
        }
        if (!State().CraftHero) // a hired one stays for another try
            State().ResetHeroHealthGlobal();
        // The profile hears of the payment only with the server's answer.
        if (PlayerModel::I->Player->Currencies.GetLifes() > (isPaid ? 1 : 0))
            CraftCommon::StartCraft(Base::FindReciept(Quest->Name));
        else
            UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerCraftTasks, true);
    }

    void CraftQuestController::CountDefeat()
    {
        ServerController::Game->SendAddBonus(EServerCommand::CraftDefeatInQuest);
        ++PlayerModel::I->Player->Skill->LooseInCraft;
    }

    void CraftQuestController::OnFrame()
    {
        Lopata += Clock::FrameSeconds();
        const auto status = Field().CurrentGameStatus;
        const bool isPlaying = status == GameStatus::IsUnstarted || status == GameStatus::InProgress;
        // The timer stands last in the condition, so it grows only while the game is being played
        // and idling counts at all. After 120 seconds it starts again from 0 and the long row of
        // blows is sent.
        if (MainConstants::IsOnDeahtForCraft && !IsNulevyeQuests && isPlaying &&
            (EndGameTimer += Clock::FrameSeconds()) >= IdleSeconds)
        {
            EndGameTimer = 0;
            IsDeadHero = true;
            ActivateEvil(IdleStrikes, SlowCharge);
        }
        if (Input::WentUp(EKey::B) && Base::IsDeveloper())
            ActivateEvil(1, QuickCharge);
    }
}
