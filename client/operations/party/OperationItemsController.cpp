/*
 * Draws items as a row of cells made from one prefab; the overload for an encounter only fetches
 * its items in order and hands them to the first.
 */
#include "client/operations/party/OperationItemsController.h"

#include "base/Records.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/operations/OperationEncounter.h"

namespace Trelvane::Client
{
    RECORDS(OperationItemsController)

    void OperationItemsController::Show(const std::vector<AnyItem>& items)
    {
        Items.ShowAll(items, *ItemsPrefab, *ItemsRoot,
                      [](const AnyItem& item, InfoImageController& view) { view.Show(item); });
    }

    void OperationItemsController::Show(OperationEncounter& en)
    {
        Show(en.OrderedItems());
    }
}
