/*
 * Shows how far the player is from his next league, his next level and the next step of the day's
 * gold, each with the rewards that wait there. The controller redraws all three groups when
 * currency or counters change. The groups share GetProgress, which finds or makes their bars, and
 * ShowTitle. The day's group also asks the server for its numbers on enabling, redraws itself when
 * they come, and lets the player take the bonuses he has earned.
 */
#include "client/quests/achievements/AchiverMissionController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EServerCommand.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(AchiverMissionController, AchiverProgressGroupController, AchiverProgressGroupDayController)

    namespace
    {
        constexpr float Dim = 0.3F; // what has not been earned yet
    }

    void AchiverMissionController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnUpdateCurrency, &AchiverMissionController::Show);
        Listen(game.OnUpdateCounters, &AchiverMissionController::Show);
        Show();
    }

    void AchiverMissionController::Show()
    {
        ProgressLeague->ShowLeagueProgress();
        ProgressLevel->ShowLevelProgress();
        ProgressDay->ShowDayProgress();
    }

    // ---- a group ----

    AchiverProgressController& AchiverProgressGroupController::GetProgress(size_t i)
    {
        // Bars already lying under the root are taken over before a new one is made. With one bar
        // in the template, index 0 finds it, index 1 clones a second and index 2 a third.
        if (i >= Progresses.size())
        {
            Progresses.clear();
            for (auto* bar : ProgressRoot->GetComponentsBelow<AchiverProgressController>(true))
                Progresses.emplace_back(bar);
        }
        // At most one bar is added per call, so callers ask for indices in rising order from 0.
        // This also makes sure that the list is not empty when its last index is taken below.
        if (i >= Progresses.size())
            Progresses.emplace_back(Clone(ProgressPrefab, {.Parent = &*ProgressRoot}));
        return *Progresses.at(std::min(i, Progresses.size() - 1));
    }

    void AchiverProgressGroupController::ShowTitle(const std::string& what)
    {
        Title->Content = fmt::format("<size={0}>{1}</size>\n<size={2}>{3}</size>", MaxFont,
                                     std::string(TextResource::Награды), MinFont, what);
    }

    void AchiverProgressGroupController::ShowBonuses(const std::vector<ELevelBonus>& bonus)
    {
        Rewards.ShowAll(bonus, *ImagePrefab, *RewardsRoot, [](ELevelBonus one, InfoImageController& view)
                        { view.Show(ImageExt::GetSprite(one), TextLocalExt::GetText(one)); });
    }

    void AchiverProgressGroupController::ShowLeagueProgress()
    {
        const auto leagues = LeagueData::All();
        const auto& player = *PlayerModel::I->Player;
        const auto& totals = player.Results;
        const auto& counters = PlayerModel::I->TerraPlayer->Counters;
        size_t next = 0;
        // The walk stops at the first league that is not active yet, or at the last row. With five
        // rows it ends at 4 at the latest, so the index stays valid, but the table must have at
        // least one row.
        while (
            next + 1 < leagues.size() &&
            LeagueData::IsLeagueActive(*PlayerModel::I->Character, totals.TotalCitizensCount, static_cast<int>(next)))
            ++next;
        SetActive(next + 1 < leagues.size()); // nobody reaches the last row
        const auto& goal = leagues[next];
        // The first league has none before it, so an empty one stands in.
        const auto before = next > 0 ? leagues[next - 1] : League();

        const auto show = [&](size_t bar, const std::string& name, int now, int had, int needed)
        {
            // With 7 deeds now and 10 asked by the league before, the bar shows 0 and not -3.
            const int since = std::max(now - had, 0); // survivors open a league, too, before its deeds are done
            GetProgress(bar).Show(name, static_cast<float>(since), static_cast<float>(needed));
        };
        // Each deed is the sum of the player's results and the counters of his present land.
        show(0, TextResource::Противники, totals.Enemies + counters.Enemies, before.NeededEnemies, goal.NeededEnemies);
        show(1, TextResource::Укрепления, totals.Buildings + counters.Buildings, before.NeededBuildings,
             goal.NeededBuildings);
        show(2, TextResource::Лоялисты, totals.Loyalists + counters.LoyalistsAll, before.NeededLoyalists,
             goal.NeededLoyalists);
        ShowBonuses(AchiverStats::GetLeagueBonuses(goal.Index));
        ShowTitle(TextResource::ЗаЛигу);
    }

    void AchiverProgressGroupController::ShowLevelProgress()
    {
        const auto& hero = *PlayerModel::I->Character;
        // At the highest level the group is hidden, as there is no next level to show.
        SetActive(hero.Level < MainConstants::MaxHeroLevel);
        GetProgress(0).Show(TextResource::Опыт, static_cast<float>(hero.Experience),
                            static_cast<float>(hero.NextLevelExperience()));
        // The rewards are those of the level to come: at level 4 the bonuses of level 5 are shown.
        ShowBonuses(AchiverStats::GetLevelBonuses(hero.Level + 1));
        ShowTitle(TextResource::ЗаУровень);
    }

    // ---- the day's gold ----

    void AchiverProgressGroupDayController::OnEnable()
    {
        // The listener is set before the request goes out, so that the answer cannot be missed.
        Listen(ServerController::Game->OnCurrencyNds, [this] { ShowDayProgress(); });
        ServerController::Game->SendAddBonus(EServerCommand::GetNds);
    }

    void AchiverProgressGroupDayController::ShowDayProgress()
    {
        const auto& day = PlayerModel::I->Player->CurrenciesNds;
        GetProgress(0).ShowNoInfo(
            fmt::format("{0} {1}/{2}", std::string(TextResource::Золото), day.DayGold, day.GetNextDayGoldCount()),
            day.GetDayGoldProgress(), 1);
        // Steps already reached are bright and the others dim. At step 2 of four, the children 0
        // and 1 go to full and 2 and 3 to 0.3.
        for (int i = 0; i < StepsRoot->ChildCount(); ++i)
            Utils::Fade(*StepsRoot->Child(i), 0, i < day.GetDayGoldStep() ? 1 : Dim, 1);
        // This bar is optional, so a template may leave it out.
        if (TimeProgress)
            TimeProgress->FillAmount = day.DayProgress();
        ShowTitle(LocalText::Get("QuestForPurchases"));
        // The views are made anew each time. Without this, every update would add the same bonuses
        // once more.
        SceneComponentsExt::DestroyChilds(*RewardsRoot);
        // Bonuses that can be taken come first, then those of the next step, which are only shown.
        for (const auto bonus : day.DayBonuses)
            AddBonus(bonus, true);
        for (const auto bonus : day.DayBonusesNext)
            AddBonus(bonus, false);
    }

    void AchiverProgressGroupDayController::AddBonus(EBonus bonus, bool canTake)
    {
        constexpr float least = 0.77F; // it beats up to its own size: above that it would lie on its name

        auto& view = *Clone(ImagePrefab, {.Parent = &*RewardsRoot});
        view.Show(ImageExt::GetSprite(bonus), TextLocalExt::Name(bonus));
        // The image itself has to take touches for the button on it to be tapped.
        view.Image->TakesTouches = true;
        if (canTake)
            SceneComponentsExt::DoBlink(view.Image->GetTransform(), {least, least, 1}, 1, -1);
        else
            Tweens::Fade(*view.Image, Dim, 0); // not its name: he saves for it
        auto& button = view.Image->GetObject().GetOrAddComponent<Button>();
        button.SetInteractable(canTake);
        SceneComponentsExt::SetOnClick(button,
                                       [&button, bonus]
                                       {
                                           button.SetInteractable(false); // one bonus, one request
                                           UIImages::ShowUIFloatUpTakeAnimation(button);
                                           // The request waits for the animation. It has no owner
                                           // and holds only the bonus, because a redraw may
                                           // destroy the view and its button before the second is
                                           // over.
                                           Dock::SetDelay(Ownerless, 1,
                                                          [bonus] { ServerController::Game->SendGetDayBonus(bonus); });
                                       });
    }
}
