/*
 * Opens a page of the base and waits a second before the road goes on, with a picture of it if one
 * is named, and counts buildings as the client's model knows them.
 */
#pragma once

#include "client/core/player/PlayerModel.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "roads/WorldRoad.h"

namespace Trelvane::Roads
{
    // For roads over the pages of the base.
    inline void Open(ScriptedPlayer& player, Common::ESubScreen page)
    {
        Client::UIPlayController::I->ShowShopWithCategory(page);
        player.Wait(1);
    }

    inline void Open(ScriptedPlayer& player, Common::ESubScreen page, const std::string& picture)
    {
        Open(player, page);
        player.Look(picture);
    }

    inline size_t Count(Common::EBuilding kind)
    {
        return Client::PlayerModel::I->GetBuildings(kind).size();
    }
}
