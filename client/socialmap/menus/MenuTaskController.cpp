/*
 * Fills a tower's panel with one row per task and gives each row two actions, one that selects the
 * task and one that carries it out. Show takes the tasks and the tower from the biome, works out
 * once whether the player has anybody free, and switches the panel on at the end. The actions look
 * at the task again when they run, because its state may have changed since the row was drawn, and
 * then send a command to the server.
 */
#include "client/socialmap/menus/MenuTaskController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/widgets/TaskItemController.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/LocalText.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapTask.h"
#include "common/social/actions/SocialWork.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/requests/SocialMapTaskCommand.h"

namespace Trelvane::Client
{
    RECORDS(MenuTaskController)

    void MenuTaskController::Show(const SocialMapBuildingBiom& biom, int)
    {
        const auto& own = SocialMapUIController::PlayerCurrent;
        const auto& tower = biom.building;
        // Without a current player the rows count as busy. The null test has to stay in front,
        // since FindFree is handed the dereferenced player.
        const bool areAllBusy = !own || !SocialWork::FindFree(*own, biom);

        Buttons.ShowAll(biom.ListTask, *ButtonsPrefab, *ButtonsRoot,
                        [&](const Ref<SocialMapTask>& task, TaskItemController& row)
                        {
                            // Both actions can run long after Show has returned, so they hold
                            // their own copies of the task and tower handles and must not capture
                            // the biome, which is just a reference parameter.
                            row.Show(
                                *task, areAllBusy,
                                [task, tower]
                                {
                                    if (!task->Selected)
                                        ServerController::Game->SendSocialMapTask(task, tower->_id,
                                                                                  ESocialTaskCommand::SelectedTask);
                                },
                                [task, tower]
                                {
                                    if (!task->Selected || task->Done)
                                        return;
                                    // At least one unit of the task's item must be in stock; with
                                    // none the player is told so and nothing is sent.
                                    if (PlayerModel::Params.GetCount(*task->Item) < 1)
                                        return SocialMapUIController::I->TellFor(LocalText::Get("SocialTooFew"));
                                    ServerController::Game->SendSocialMapTask(task, tower->_id,
                                                                              ESocialTaskCommand::ExecuteTask);
                                    GameEvents::OnSocialTower(tower, task->Item->TakePart(1));
                                });
                        });
        SetActive(true);
    }
}
