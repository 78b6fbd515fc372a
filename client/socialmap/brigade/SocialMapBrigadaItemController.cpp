/*
 * Fills one row of the brigade rating from a brigade and its place. The place gives both the
 * number and the reward picture, and the player's own brigade is told apart by its background.
 */
#include "client/socialmap/brigade/SocialMapBrigadaItemController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "common/player/Player.h"
#include "common/texts/FixedTexts.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapBrigadaItemController)

    Ref<Sprite> SocialMapBrigadaItemController::GetRewardSprite(int place)
    {
        // Places 1 to 3 have a picture of their own; 0, 4 and the rest get the invisible sprite,
        // so the image never keeps an older reward.
        constexpr int best = 3;
        return place >= 1 && place <= best ? ImageExt::GetRatingPlaceSprite(place) : Sprites::I->Invisible;
    }

    void SocialMapBrigadaItemController::Show(const SocialMapBrigada& brigada, int place)
    {
        constexpr int longestName = 12;
        Brigada = brigada;
        Ico->Sprite = ImageExt::GetSprite(brigada.Ico);
        // The name, or the leader's where the brigade has none, is cut to 12 characters.
        Name->Content = StringExtensions::SubstringFirst(InLanguage(brigada.GetNameOrLiderName()), longestName);
        Place->Content = std::to_string(place);
        CP->Content = StringExtensions::ToCostString(brigada.CP);
        Bases->Content = std::to_string(brigada.Bases);
        Ports->Content = std::to_string(brigada.Ports);
        Towers->Content = std::to_string(brigada.Towers);
        Titans->Content = std::to_string(brigada.Titans);
        Flags->Content = std::to_string(brigada.Flags);
        Reward->Sprite = GetRewardSprite(place);
        Fon->Color = brigada.Id == PlayerModel::I->Player->Brigada ? Color::Gray : Color::White;
    }
}
