#include "client/socialmap/center/LocationWarPlayersController.h"

#include "base/Records.h"
#include "client/socialmap/center/LocationWarPlayerController.h"
#include "common/operations/LocationWarPlayer.h"

namespace Trelvane::Client
{
    RECORDS(LocationWarPlayersController)

    void LocationWarPlayersController::Show(const std::vector<Ref<LocationWarPlayer>>& players,
                                            const std::string& title)
    {
        Title->Content = title;
        Title->SetActive(!players.empty());
        SetActive(true);
        Players.ShowAll(players, *PlayerPrefab, *PlayersRoot,
                        [](const auto& player, LocationWarPlayerController& row) { row.Show(*player); });
    }
}
