/*
 * Shows one task of a location: its goals, a bar, its hardness and its bonuses. Whether
 * PlayerTargets is passed decides the mode: with it the texts and the bar follow the player's
 * progress and bonuses can be taken, without it the task can be selected for a landing. Selection
 * goes to CenterRatingController, by a tap or by itself for the next task in line. A tap on a
 * bonus either asks the server for it or puts its description where the goals stood, until Show
 * writes them anew.
 */
#include "client/socialmap/center/LocationTargetController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/socialmap/center/CenterRatingController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/hud/TargetMedalController.h"
#include "common/player/Player.h"
#include "common/player/goods/AnyItem.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/Serialization.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/MainTargetExt.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LocationTargetController)

    namespace
    {
        // Converts progress points into the number of deeds for one goal, rounded down. With
        // progress 10, a sub-progress of 3 and a bonus of 4 it gives 30 / 4 = 7; dividing first
        // would lose more. A bonus of zero gives 0 instead of a division by zero.
        int Deeds(int progress, EMainTarget target)
        {
            const int bonus = MainTargetExt::GetBonus(target);
            return bonus == 0 ? 0 : progress * MainTargetExt::GetSubProgress(target) / bonus;
        }

        // The levels that the player has passed on a location.
        int LevelsPassed(const Location& location)
        {
            const auto known = PlayerModel::I->Player->Locations->Get(location.Id);
            const auto last =
                known && known->LastTask != ETask::None ? LocationTasksData::GetLocationTask(known->LastTask) : nullptr;
            // Levels count from zero, so a last task of level 1 means two levels passed, and the
            // result is also the level that comes next. A location not yet known, or one without a
            // last task, gives 0.
            return last ? last->Level + 1 : 0;
        }
    }

    void LocationTargetController::Show(const Location& location, const Ref<const LocationTask>& task,
                                        const PlayerTargets* targets)
    {
        Task = task;
        TargetMedalController::Animate(*TargetImage, location);
        // ShowInfo may have left a bonus picture here from an earlier tap.
        InfoImage->SetActive(false);
        ShowTargets(location, targets);
        ShowHardness(location, targets != nullptr);
        ShowBonuses(location, targets);
    }

    // ---- the goals ----

    void LocationTargetController::ShowTargets(const Location& location, const PlayerTargets* targets)
    {
        constexpr const char* star = "\u2605";

        // The points that this task asks for; each goal below turns the same points into its own
        // count of deeds.
        const int need = location.GetTargetCount(Task.get());
        std::string lines;
        for (const auto target : location.Targets)
        {
            const auto name = TextLocalExt::GetText(target);
            const int amount = Deeds(need, target);
            lines += star;
            lines += targets
                         ? fmt::format("{0}: {1}/{2}\n", name, Deeds(targets->GetProgress(location), target), amount)
                         : fmt::format("{0}: {1}\n", name, amount);
        }
        LocationTargets->Content = lines + star + LocalText::Get("PlanetReachIn", location.TargetDays, TextResource::д);

        const auto group = TextLocalExt::GetText(location.GetTargetGroup());
        if (targets)
        {
            // In the game a full bar is the player's own target count. Before a landing it is
            // MaxProgress, so the bar then shows how large the task is, not how far he has come.
            const auto most = static_cast<float>(targets->GetTargetCount(location));
            MainTarget->Content = fmt::format("{}: {}", TextResource::ПрогрессМиссии, group);
            return ShowProgress(static_cast<float>(targets->GetProgress(location)), most, most / BlockWidth);
        }
        constexpr float most = PlayerTargets::MaxProgress;
        MainTarget->Content = Task ? fmt::format("{} {}: {}", TextResource::Миссия,
                                                 Serialization::ToRim(Task->Level + 1), TextLocalExt::Name(Task->Id))
                                   : fmt::format("{}: {}", TextResource::Миссия, group);
        ShowProgress(static_cast<float>(need), most, most / BlockWidth);
    }

    void LocationTargetController::ShowProgress(float cur, float max, float step)
    {
        constexpr float frame = 18;
        // A maximum of zero makes a step of zero, which must not be divided by; the bar then keeps
        // its size.
        if (step <= 0)
            return;
        // Since both callers pass max / BlockWidth as the step, a full bar is always 28.56 * 23 =
        // 656.88 units wide and half the progress gives 328.44. Progress beyond the maximum is cut
        // off, and the back is wider by the frame.
        Tweens::Resize(Progress->Area(), EAxis::X, std::min(cur, max) / step * X1, 1);
        Tweens::Resize(ProgressBack->Area(), EAxis::X, max / step * X1 + frame, 1);
    }

    std::string LocationTargetController::GetLevelHard(int level)
    {
        switch (level)
        {
        case 0: return TextResource::Новичок;
        case 1: return TextResource::Ветеран;
        case 2: return TextResource::Мастер;
        default: return TextResource::Эксперт;
        }
    }

    void LocationTargetController::ShowHardness(const Location& location, bool isInGame)
    {
        // With two levels passed, the tasks of levels 0, 1 and 2 can be selected and level 3 shows
        // the lock. In the game neither lock nor selection is offered.
        const int passed = Task ? LevelsPassed(location) : 0;
        HardText->Content = Task ? GetLevelHard(Task->Level) : "";
        HardLock->SetActive(Task && passed < Task->Level && !isInGame);
        SelectButton->SetInteractable(Task && passed >= Task->Level && !isInGame);
        if (!Task || !CenterRatingController::I)
            return;
        SceneComponentsExt::SetOnClick(*SelectButton, [this] { CenterRatingController::I->SelectTarget(*this, 1); });
        // Only the first task not yet passed goes on to scroll into view and select itself. Once
        // the last level is passed, no task matches and none is chosen for him.
        if (passed != Task->Level)
            return;
        Delay(0, // when all of them stand there: he must see for which one he lands
              [this]
              {
                  if (auto* list = GetObject().GetComponentAbove<ScrollView>())
                      list->ScrollTo(GetObject());
              });
        Delay(1,
              [this]
              {
                  // Looked up again because the panel may be gone by the time the delay ends. The
                  // time is 0 here, against 1 for a tap.
                  if (CenterRatingController::I)
                      CenterRatingController::I->SelectTarget(*this, 0);
              });
    }

    // ---- what the task brings ----

    void LocationTargetController::ShowBonuses(const Location& location, const PlayerTargets* targets)
    {
        const bool hasTask = Task && Task->Id != ETask::None;
        BonusesRoot->SetActive(hasTask);
        if (!hasTask)
            return;
        const auto before = PlayerModel::I->Player->Locations->Get(location.Id);
        const bool isCurrent = targets && targets->LocationTask == Task->Id;
        // Something can be taken only from the task he is on now, and only while the count of open
        // bonuses is above zero.
        const bool canTake = isCurrent && targets->GetTargetBonusesOpenCount(location, before.get()) > 0;
        int number = 0;
        Bonuses.ShowInExists(Task->Bonuses, *BonusesRoot,
                             [&](const AnyItem& bonus, ImageInformerController& view)
                             {
                                 // Counted from one to match TakedBonuses: with two taken, bonuses
                                 // 1 and 2 are gone and 3 is still shown.
                                 ++number;
                                 const bool isTaken = isCurrent && targets->TakedBonuses >= number;
                                 ShowBonus(view, bonus, canTake,
                                           isTaken || !Task->IsCanTakeBonus(before.get(), number));
                             });
    }

    void LocationTargetController::ShowBonus(ImageInformerController& view, const AnyItem& bonus, bool canTake,
                                             bool isGone)
    {
        constexpr float grown = 1.1F, swing = 0.4F;
        constexpr int pulses = 3;

        // The bonus is copied because the tap comes long after the loop over the bonuses has
        // ended; the view is held by reference and must outlive its click. canTake is fixed here
        // as well, so a change in progress needs a new Show.
        const auto click = [this, &view, bonus, canTake]
        {
            if (!canTake)
                return ShowInfo(bonus);
            // The command names no bonus; which one is granted is not chosen on this side.
            ServerController::Game->SendAddBonus(EServerCommand::TakeLocationBonus);
            UIImages::ShowUIAnimationGexaedr(UIImages::PixelOf(view));
        };
        view.Show(isGone ? Sprites::Get(&Sprites::Invisible) : ImageExt::GetSprite(bonus), click);
        if (canTake && !isGone)
            SceneComponentsExt::DOScaleAnimation(view.GetTransform(), pulses, grown, swing);
    }

    // Writes over the texts that ShowTargets set, so a later Show is what brings the goals back.
    void LocationTargetController::ShowInfo(const AnyItem& item)
    {
        const auto info = TextLocalExt::LoadInfo(item);
        MainTarget->Content = info.Name;
        LocationTargets->Content = info.Description;
        TargetImage->SetActive(false);
        InfoImage->SetActive(true);
        InfoImage->Sprite = ImageExt::GetSprite(item);
    }
}
