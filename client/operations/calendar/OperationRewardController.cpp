/*
 * Lists the items of an operation, one view for each. RewardsOf takes what lies at the encounters
 * once a point besides the start is revealed; until then it adds what the points of the
 * operation's type can yield.
 */
#include "client/operations/calendar/OperationRewardController.h"

#include "base/Records.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationType.h"
#include "common/operations/PlayerOperation.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(OperationRewardController)

    namespace
    {
        // What lies there already; before anything is open, what the points can hold.
        std::vector<AnyItem> RewardsOf(const PlayerOperation& operation)
        {
            // Hidden points are included here, because the list serves both cases: it is grouped
            // and returned, or it is the base for the possible items.
            std::vector<AnyItem> items;
            for (const auto& point : operation.Encounters)
                items.insert(items.end(), point->Items.begin(), point->Items.end());
            // The start does not count, so an operation with nothing else revealed still lists the
            // possible items.
            const auto isOpened = [](const auto& point)
            { return point->Id != EOperationEncounter::Start && point->State != EOperationEncounterState::Hide; };
            if (std::ranges::any_of(operation.Encounters, isOpened))
                return AnyItem::GroupItems(items);
            // The first encounter stands for the whole point, and at(0) throws if a point has
            // none. An item already in the list is not added again.
            for (const auto& point : operation.Type().Points)
                if (const auto* type = OperationEncounterTypeData::Type(point.Encounters.at(0)))
                    for (auto& item : point.CreateItems(*type, 1))
                        if (std::ranges::none_of(items,
                                                 [&](const auto& known) { return AnyItemComparer()(known, item); }))
                            items.push_back(std::move(item));
            // Highest priority first; items of equal priority keep their order.
            std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item.GetPriorityN(); });
            return items;
        }
    }

    void OperationRewardController::Show(const PlayerOperation& operation)
    {
        Items.ShowAll(RewardsOf(operation), *ItemsPrefab, *ItemsRoot,
                      [](const AnyItem& item, InfoImageController& view) { view.Show(item); });
        LockImage->SetActive(operation.IsOpen());
        SetActive(true);
        Title->Content = TextResource::Награды;
    }
}
