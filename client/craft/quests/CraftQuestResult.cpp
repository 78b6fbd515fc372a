// From the server's answer to the result window.

#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/board/CraftBackGroundPartController.h"
#include "client/craft/precraft/StarRow.h"
#include "client/craft/quests/QuestScene.h"
#include "client/craft/quests/result/CraftQuestStageResoultWin.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Utils.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftInfo.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/heroes/PlayerSkill.h"

namespace Trelvane::Client
{
    using namespace QuestScene;

    namespace
    {
        // Both endings fade the image under the panel to this value, and ClearBoardForPrize later
        // takes it back to 0.
        constexpr float Dimmed = 0.6f;
    }

    // Result is 1 for a win and -1 for a lost puzzle. Stars and Exp are read from the members, so
    // EndQuest has to set them before it calls this.
    void CraftQuestController::TellStatistics(int result)
    {
        CraftInfo info;
        info.Result = result;
        info.Reciept = Quest;
        info.Stars = Stars;
        info.exp = Exp;
        info.SessionTime = Times::Now - Field().SessionTime;
        info.Help = Field().Help;
        GameEvents::OnCraftQuest(info);
    }

    // Prefers the result already noted for this quest in the player's record; a missing entry and
    // a null one both fall back to the answer. The reference returned points into the record or at
    // the argument, so it must not outlive either.
    const CraftResult& CraftQuestController::FirstWin(const CraftResult& answer) const
    {
        const auto* noted = PlayerModel::I->Player->QuestReciepts.TryGet(Quest->Name);
        return noted && *noted ? **noted : answer;
    }

    void CraftQuestController::EndQuest(const CraftResult& answer)
    {
        // For a puzzle the test stops before the exchange and leaves hasEnded_ alone.
        // EndPuzzleReciept uses the same flag and would return at once if it were set here.
        if (IsPuzzle() || std::exchange(hasEnded_, true)) // a puzzle has an event of its own
            return;
        isAwaitingResult_ = false;
        const auto& res = WasWon ? answer : FirstWin(answer);
        // InitStar uses this number to index StarList through at(), which throws past the end, so
        // a larger count is cut to MostStars.
        Stars = std::min(res.Stars, MostStars);
        Exp = res.Experience;
        Prize = res;
        Tweens::Fade(*Panel().FadeImageUnder, Dimmed, 1);
        TellStatistics(1);
        Panel().SwitchPanelState(LeftPanelState::FullOpenCoverdown, nullptr, true);
        Panel().SwitchPanelState(LeftPanelState::Lock);
        InitStar(Stars, 0);
    }

    // Shows the stars one after another: the callback given to each falling animation lights its
    // star and calls this again with the next index. With stars = 2 it runs for 0 and 1, and the
    // call with 2 goes on to the bar. No stars means the bar starts at once.
    void CraftQuestController::InitStar(int stars, int curstar)
    {
        if (curstar >= stars)
            return InitQuestBar();
        Hear("Craft/StarFall");
        auto& star = *Panel().StarList.at(static_cast<size_t>(curstar));
        // The counters are copied because the callback runs after this call has returned; star
        // refers to the panel's own object.
        const auto next = [=, this, &star]
        {
            star.SetActive(true);
            InitStar(stars, curstar + 1);
        };
        auto& fall = GlobalTime::CreateAnimationForAtlass(
            PlaceOf(star.GetObject()), *Panel().EffectOn, "Craft/Animations/Quest/StarFall",
            {.Speed = 1.2f, .IsDestroyOnEnd = true}, Lifetime(this).Guard(next));
        fall.GetTransform().SetScale(2);
        Tweens::Scale(fall.GetTransform(), 1, 2);
    }

    void CraftQuestController::InitQuestBar()
    {
        // The cast keeps the share fractional. QuestStage is read again when the fill is done, and
        // the prize gets it counted from zero: stage 3 passes 2.
        Tweens::Fill(*Panel().ProgressBar, static_cast<float>(QuestStage) / QuestLine::ChainLength, 1)
            .OnDone(this, [this] { PlayStageResoultPrizeAnimation(QuestStage - 1); });
    }

    // The puzzle's counterpart of EndQuest. It has no stars to show and so goes straight to the
    // bar.
    void CraftQuestController::EndPuzzleReciept(bool result)
    {
        if (std::exchange(hasEnded_, true))
            return;
        isAwaitingResult_ = false;
        // Kept in a member because PlayStageResoultPrizeAnimation needs it only after the bar has
        // filled.
        IsVzlom = result;
        // This has to be asked before the status changes below, or the board would always count as
        // finished and the tips would never be dropped.
        if (!IsFinished()) // the blur over a solved one would go with them
            Panel().DropTyps();
        Field().ChangeGameStatus(GameStatus::IsFinished);
        Tweens::Fade(*Panel().FadeImageUnder, Dimmed, 1);
        auto& skill = *PlayerModel::I->Player->Skill;
        // Both branches name a member, so the increment changes the chosen counter itself and not
        // a copy.
        ++(result ? skill.WinsInCraft : skill.LooseInCraft);
        TellStatistics(result ? 1 : -1);
        InitQuestBar();
    }

    void CraftQuestController::OnGetTopList(const CraftRecieptTopList& top)
    {
        // An answer about another quest is ignored. A matching list is stored even while no window
        // exists, and a window already open is filled again at once, except for a puzzle.
        if (top.Name != Quest->Name)
            return;
        TopList = top;
        if (StageResoultWin && !IsPuzzle())
            StageResoultWin->FillTopList();
    }

    void CraftQuestController::PlayStageResoultPrizeAnimation(int questNumber)
    {
        ClearBoardForPrize();
        auto& window = Make<CraftQuestStageResoultWin>("Quests/Result", *Panel().EffectOn);
        StageResoultWin = &window;
        // The type of the quest decides here, and a puzzle leaves early: it uses neither
        // questNumber nor the two characters.
        if (const auto* puzzle = dynamic_cast<const BasePuzzleReciept*>(Quest.get()))
        {
            // A lost puzzle shows 0 experience and sends nothing to the server.
            const int experience = IsVzlom ? QuestLine::ExperienceFor(*puzzle) : 0;
            if (IsVzlom)
                ServerController::Game->SendSetExperience(experience);
            return window.InitForPuzzle(experience, IsVzlom);
        }
        GoodHero().GetObject().SetParent(window.GoodPlace, EPose::Zero);
        // The face is kept in EvilHeroLeft so that PlayCharacterWinAnimation can find it and let
        // it vanish; without the perk that step is skipped.
        if (Field().HasPerkWith(Abilities::PerkAbilitys))
            Panel().EvilHeroLeft = &GlobalTime::CreateAnimationForAtlass(
                PlaceOf(*window.EvilPlace), *window.EvilPlace, "Craft/Animations/Quest/EvilPinkFace", {.IsLoop = true});
        window.Init(questNumber);
    }

    void CraftQuestController::ClearBoardForPrize()
    {
        if (CraftBackGroundPartController::I)
        {
            CraftBackGroundPartController::I->Close();
            Field().BlurCover->SetActive(false); // it is to be seen
        }
        Field().ClearMarks();
        Field().ClearSpells();
        Utils::FadeAndHide(*UILinks::I->MainUI, 1);
        Tweens::Fade(*Panel().FadeImageUnder, 0, 1);
        Panel().Withdraw();
    }

    void CraftQuestController::PlayCharacterWinAnimation()
    {
        constexpr float Sinks = -100, Rises = 200;
        Hear("Craft/InCraft/Quest/Good/GoodWin", 0.5f);
        if (const auto& evil = Panel().EvilHeroLeft)
        {
            evil->NewAnimationForAtlass("Craft/Animations/Quest/EvilGrowDissapear", {.IsDestroyOnEnd = true});
            Tweens::MoveLocal(evil->GetTransform(), EAxis::Y, Sinks, 2);
        }
        // Without a CraftHero the good hero plays his winning animation in place; otherwise he
        // rises and fades out over the same time.
        if (!State().CraftHero)
            return GoodHero().PlayAnimation(EGoodAnimState::Win);
        Tweens::MoveLocal(GoodHero().GetTransform(), EAxis::Y, Rises, 2);
        Utils::FadeAndHide(GoodHero().GetObject(), 2);
    }
}
