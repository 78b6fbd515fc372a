/*
 * Fills one row of a list of players, from a war record or from a chat result. Both overloads
 * write the same three widgets, so a row may pass from one kind to the other.
 */
#include "client/socialmap/center/LocationWarPlayerController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/LocationWarPlayer.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(LocationWarPlayerController)

    void LocationWarPlayerController::Show(const LocationWarPlayer& player)
    {
        // The portrait follows the race of the hero's type, so heroes of one race look alike here.
        Portret->Sprite = ImageExt::GetSpriteHuman(HeroTypeData::GetHeroType(player.Hero).Race);
        Medals->Sprite = ImageExt::GetSpriteMedals(player);
        Name->Content = player.Name;
    }

    void LocationWarPlayerController::Show(const ChatUserResult& player)
    {
        Portret->Sprite = ImageExt::GetSprite(player.Hero);
        Medals->Sprite = ImageExt::GetSpriteMedals(player);
        Name->Content = fmt::format("{}\n{}\n{}", player.Result, TextLocalExt::Name(player.Zvanie), player.Login);
    }
}
