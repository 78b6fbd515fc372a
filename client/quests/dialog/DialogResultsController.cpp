/*
 * Keeps a short history of dialog results and draws it as rows. A new effect goes to the end, the
 * oldest leave once there are more than Max, and the pool then shows the whole list again.
 */
#include "client/quests/dialog/DialogResultsController.h"

#include "base/Records.h"
#include "client/quests/dialog/DialogReplikaController.h"
#include "client/quests/map/TaskBrick.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(DialogResultsController, DialogReplikaController)

    void DialogResultsController::Show()
    {
        EventText->Content = TextResource::Произошлособытие;
        ResultsPool.ShowAll(Effects, *ResultPrefab, *ResultsRoot,
                            [](const DialogEffect& effect, TaskBrick& row) { row.Init(effect, 0); });
    }

    void DialogResultsController::Show(const DialogEffect& effect)
    {
        Effects.push_back(effect);
        // With Max at 7, an eighth effect pushes out the first.
        while (std::ssize(Effects) > Max)
            Effects.erase(Effects.begin());
        Show();
    }
}
