/*
 * Draws the cards of the daily quests and redraws the whole list whenever the quests or the
 * current task change. Each redraw destroys the old cards and adds, in this order, timers for
 * people without a quest, the sorted quests, and a help card for a beginner. Enabling draws the
 * list plainly, while later events go through ShowMoved, which also settles the new cards.
 */
#include "client/quests/achievements/AchiverDayliksController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/cards/DaylikController.h"
#include "client/quests/cards/DaylikTimerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/Location.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(AchiverDayliksController)

    void AchiverDayliksController::OnEnable()
    {
        auto& game = *ServerController::Game;
        Listen(game.OnUpdateDayliks, &AchiverDayliksController::ShowMoved);
        Listen(game.OnUpdateDaylik, [this](const DaylikAction&) { ShowMoved(); });
        Listen(game.OnTaskChanged, [this](const Ref<Common::Task>&) { ShowMoved(); });
        ShowDayliks();
    }

    void AchiverDayliksController::ShowMoved()
    {
        ShowDayliks();
        for (const auto& row : Dayliks)
            if (auto* card = row->GetComponent<DaylikController>())
                card->Settle();
    }

    void AchiverDayliksController::ShowDayliks()
    {
        ShowDayliks(*PlayerModel::I->TerraPlayer->Dayliks);
    }

    void AchiverDayliksController::ShowDayliks(const PlayerDayliks& dayliks)
    {
        constexpr size_t few = 3;

        const auto add = [this](const auto& prefab) -> auto&
        {
            auto* card = Clone(prefab, {.Parent = &*DaylikRoot});
            // Each card must enter the list, because the next redraw destroys only what it finds
            // there.
            Dayliks.emplace_back(card);
            return *card;
        };

        SceneComponentsExt::DestroyAndClearGO(Dayliks);
        if (!PlayerModel::Location().NoSessionQuests)
            for (const auto& person : dayliks.QuestPersons)
                if (!dayliks.GetDaylik(person.Id) && person.NextQuest > Times::Now) // else it waits for his answer
                    add(DaylikMainTimerPrefab).ShowTimer(person);

        // A copy is sorted, so the player's own list keeps its order. Shorter quests come first,
        // and among equals the one that ends sooner: (1, 20), (3, 5), (1, 10) becomes (1, 10), (1,
        // 20), (3, 5).
        auto quests = dayliks.Dayliks;
        std::ranges::stable_sort(quests, {}, [](const auto& d) { return std::pair(d->Duration, d->End); });
        const auto guided = DaylikTaskInformer::ActiveDaylik;
        for (const auto& quest : quests)
        {
            auto& card = add(quest->IsMainOrTask() ? DaylikMainPrefab : DaylikPrefab);
            card.Show(quest);
            card.Select(false);
            if (guided && guided->IsEqual(*quest))
                Select(card);
        }
        // Both numbers must be small: three citizens with three quests still get the help card, a
        // fourth of either takes it away.
        if (PlayerModel::I->TerraPlayer->Counters.Citizens <= static_cast<int>(few) && quests.size() <= few)
            add(DaylikHelpPrefab);
    }

    bool AchiverDayliksController::HasShownStory() const
    {
        // A link to a card may be empty, and such a row counts as showing nothing.
        const auto isShown = [this](const Ref<Daylik>& quest)
        {
            return std::ranges::any_of(Dayliks,
                                       [&quest](const Link<Component>& row)
                                       {
                                           const auto* card = row ? row->GetComponent<DaylikController>() : nullptr;
                                           return card && card->Daylik->IsEqual(*quest);
                                       });
        };
        // Other quests do not matter here, so the answer is true when there is no story quest at
        // all. A story quest that has arrived but has not been drawn yet makes it false.
        return std::ranges::all_of(PlayerModel::I->TerraPlayer->Dayliks->Dayliks,
                                   [&](const auto& quest) { return !quest->IsMainOrTask() || isShown(quest); });
    }

    void AchiverDayliksController::Select(DaylikController& card)
    {
        // The old card is released before the new one is marked, so choosing the same card twice
        // leaves it selected.
        if (SelectedDaylik)
            SelectedDaylik->Select(false);
        SelectedDaylik = &card;
        card.Select(true);
    }
}
