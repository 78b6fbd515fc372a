/*
 * Shows a pooled row for each known achievement and can turn all rows back to their front.
 */
#include "client/lobby/AchivementListController.h"

#include "base/Records.h"
#include "common/player/progress/AchivementTypeData.h"

namespace Trelvane::Client
{
    RECORDS(AchivementListController)

    void AchivementListController::Show()
    {
        std::vector<AchivementType> types;
        for (const auto& [id, type] : AchivementTypeData::Achivements())
            types.push_back(type);
        PoolInstancerController::Show(types, [](const auto& type, AchivementController& row) { row.Show(type); });
    }

    void AchivementListController::CloseAll()
    {
        // A tapped row calls this before it opens, which keeps a single row open.
        Pool.ForAllActive(&AchivementController::Close);
    }
}
