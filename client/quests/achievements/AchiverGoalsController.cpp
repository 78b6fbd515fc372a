/*
 * Shows the player's rank, the two ranks that come next and a row for each goal. A rank follows
 * from two counts, the flags of the hero and the goals of the player, so Show raises one of them
 * at a time to find where each way leads. It runs on enabling and after each update of the goals,
 * and hands each goal to its own row. The row picks its parts by the state of the goal and sends
 * the request for the reward.
 */
#include "client/quests/achievements/AchiverGoalsController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/AchiverProgressController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/quests/goals/GoalType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(AchiverGoalsController, AchiverGoalController)

    void AchiverGoalsController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateGoals, [this] { Show(); });
        Show();
    }

    void AchiverGoalsController::Show()
    {
        constexpr float pointsForRank = 25;
        constexpr int firstFactor = 2;

        auto& player = *PlayerModel::I->Player;
        const auto& hero = *PlayerModel::I->Character;
        const auto& rating = player.Rating;
        const int goals = rating.Goals.Value, flags = hero.Rating.Flags.Value;
        // These are the counts at which the next step is reached, and they also serve as the upper
        // ends of the two bars.
        const int nextFlags = PlayerRating::FlagsProgress().GetNextCount(flags);
        const int nextGoals = PlayerRating::GoalsProgress().GetNextCount(goals);
        const auto now = player.GetZvanie();
        // One count is moved to its next step while the other stays as it is, so each shield tells
        // what that way alone would bring.
        const auto byFlags = PlayerRating::GetZvanie(nextFlags, goals);
        const auto byGoals = PlayerRating::GetZvanie(flags, nextGoals);

        ProgressFlags->Show(TextResource::Флаги, static_cast<float>(flags), static_cast<float>(nextFlags));
        ProgressGoals->Show(TextResource::Цели, static_cast<float>(goals), static_cast<float>(nextGoals));
        ShieldCurrent->Sprite = ImageExt::GetSprite(now);
        ShieldNextFlags->Sprite = ImageExt::GetSprite(byFlags);
        ShieldNextGoals->Sprite = ImageExt::GetSprite(byGoals);
        ZvanieCurrent->Content = TextLocalExt::Name(now) + "\n" + hero.Name;
        // The points belong to the next personal rank, hence the + 1: from rank 2 the text names
        // (2 + 1) * 25 = 75.
        ZvanieNextFlags->Content = fmt::format(
            "{0}\n{1}", TextLocalExt::Name(byFlags),
            LocalText::Get("QuestRankPoints", static_cast<float>(hero.Rating.GetZvanieLich() + 1) * pointsForRank));
        // The factor grows with the colour of the rank, from X2 at colour 0 to X3 at colour 1.
        ZvanieNextGoals->Content = fmt::format("{0}\nX{1} {2}", TextLocalExt::Name(byGoals),
                                               rating.GetZvanieColor() + firstFactor, LocalText::Get("QuestArtefacts"));
        Race->Sprite = ImageExt::GetSpriteBig(hero.RaceType);
        Goals.ShowAll(PlayerModel::I->TerraPlayer->Goals->Goals, *GoalsPrefab, *GoalsRoot,
                      [](const Ref<Goal>& goal, AchiverGoalController& row) { row.Show(*goal); });
    }

    // The same row can be shown again for another state, so each part is switched off as well as
    // on. A started goal has the flag, a completed one the button, and a taken one the Gerb in
    // place of the box.
    void AchiverGoalController::Show(const Goal& goal)
    {
        TitleText->Content = TextLocalExt::GetName(goal.Id);
        ProgressText->Content = fmt::format("{0} / {1}", goal.GetFlags(), Goal::MaxFlags);
        Progress->FillAmount = goal.GetProgress();
        Fon->Sprite = ImageExt::GetSpriteGoalFon(goal.Id);
        const bool isTaken = goal.State == EDaylikState::Taked;
        Flag->SetActive(goal.State == EDaylikState::Started);
        Box->SetActive(!isTaken);
        // The fade runs only when the Gerb is about to appear. This has to be asked before
        // SetActive below; a later redraw finds it active and leaves it alone.
        if (isTaken && !Gerb->IsActive())
        {
            Gerb->Sprite = ImageExt::GetSpriteGerb(goal.Id);
            Gerb->SetAlpha(0);
            Tweens::Fade(*Gerb, 1, 1);
        }
        Gerb->SetActive(isTaken);
        TakeButton->SetActive(goal.State == EDaylikState::Completed);
        // The description gives way to the button, so the button must have been set first.
        WhatText->SetActive(!TakeButton->IsActive());
        WhatText->Content = TextLocalExt::LoadInfo(goal.Id).Description;
        // The handler holds a copy of the goal, because the reference ends with this call while
        // the tap comes later.
        SceneComponentsExt::SetOnClick(*TakeButton,
                                       [this, goal]
                                       {
                                           // The row does not mark the goal as taken by itself; it
                                           // changes when Show is called with the new state.
                                           ServerController::Game->SendTakeGoal(goal);
                                           ReplyWait::Begin(*TakeButton, OperationCode::GoalTake);
                                           UIImages::ShowUIFloatUpAnimation(GetTransform().Position().XY(),
                                                                            "UI/InnerUI/screen_take_full");
                                           AudioCollection::CraftPrize();
                                       });
    }
}
