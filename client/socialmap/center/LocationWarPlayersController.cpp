/*
 * Shows a titled list of war players in pooled rows, and opens one shared card for whichever row
 * is tapped.
 */
#include "client/socialmap/center/LocationWarPlayersController.h"

#include "base/Records.h"
#include "client/socialmap/brigade/PlayerInfoController.h"
#include "client/socialmap/center/LocationWarPlayerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/operations/LocationWarPlayer.h"

namespace Trelvane::Client
{
    RECORDS(LocationWarPlayersController)

    void LocationWarPlayersController::Show(const std::vector<Ref<LocationWarPlayer>>& players,
                                            const std::string& title)
    {
        Title->Content = title;
        // An empty list hides the title, though the panel itself is still shown.
        Title->SetActive(!players.empty());
        SetActive(true);
        // A card opened from an earlier list would otherwise stay beside the new one.
        PlayerInfo->SetActive(false);
        Players.ShowAll(players, *PlayerPrefab, *PlayersRoot,
                        [this](const auto& player, LocationWarPlayerController& row)
                        {
                            row.Show(*player);
                            // The lambda copies the Ref, so a later tap does not depend on the
                            // caller's vector.
                            SceneComponentsExt::SetOnClick(*row.Button, [this, player] { PlayerInfo->Show(*player); });
                        });
    }
}
