/*
 * Lists help topics as rows of name and description, loading the texts for each topic and getting
 * its rows from the Infos pool.
 */
#include "client/ui/widgets/InfoListController.h"

#include "base/Records.h"
#include "common/player/progress/EHelp.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(InfoListController)

    void InfoListController::OnWake()
    {
        // Rows already placed below this object join the pool, so ShowAll can use them too.
        for (auto* row : GetComponentsBelow<TwoTextImageController>(true))
            Infos.Instances.emplace_back(row);
    }

    void InfoListController::Show(const std::vector<EHelp>& helps)
    {
        Infos.ShowAll(helps, *InfosPrefab, GetObject(),
                      [](EHelp topic, TwoTextImageController& row)
                      {
                          const auto info = TextLocalExt::LoadInfo(topic);
                          row.Name->Content = info.Name + ":";
                          row.Count->Content = info.Description;
                      });
    }
}
