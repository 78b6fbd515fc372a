/*
 * Fills a list of offers in one of two ways: from a player, joining his two lists and adjusting
 * the surroundings, or from a ready list that belongs to a biome.
 */
#include "client/socialmap/menus/MenuExchangeController.h"

#include "base/Records.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "common/social/SocialExchange.h"

namespace Trelvane::Client
{
    RECORDS(MenuExchangeController)

    void MenuExchangeController::Show(const SocialMapPlayerController& player)
    {
        const auto& owner = *player.SocMapPl;
        // A copy, since the loop below appends to it and the player's own list must stay as it is.
        // Offers A, B with removed B, C give A, B, C.
        auto rows = owner.ListExchanges;
        for (const auto& taken : owner.ListExchangesRemove)
            if (std::ranges::find(rows, taken) == rows.end())
                rows.push_back(taken);
        Buttons.ShowAll(rows, *ButtonsPrefab, *ButtonsRoot,
                        [id = owner.Id](const Offer& offer, ExchangeItemController& row) { row.Show(offer, id); });
        SetActive(true);
        if (Nothing)
            Nothing->SetActive(rows.empty());
        if (Front)
            Front->GetObject().SetSiblingIndex(std::numeric_limits<int>::max());
    }

    void MenuExchangeController::Show(const std::vector<Offer>& list, EBiom biom, bool left_right, int count,
                                      bool tower)
    {
        // The row takes the tower flag before the count, the reverse of this method's order; bool
        // and int convert silently, so a swap would still compile.
        Buttons.ShowAll(list, *ButtonsPrefab, *ButtonsRoot, [&](const Offer& offer, ExchangeItemController& row)
                        { row.Show(offer, biom, left_right, tower, count); });
        SetActive(true);
    }
}
