/*
 * Turns various game objects into a picture and a short text; the Show overloads for them all end
 * in the one that takes a sprite and a string.
 */
#include "client/ui/widgets/InfoImageController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/PlayerCollection.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/PlayerDrons.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(InfoImageController)

    void InfoImageController::Show(const Ref<Sprite>& sprite, const std::string& text)
    {
        Image->Sprite = sprite;
        Text->Content = text;
    }

    void InfoImageController::Show(EBuilding kind, const std::vector<Ref<Building>>& buildings)
    {
        // Power is the sum over the buildings, so an empty list shows 0 pieces and 0 power.
        int power = 0;
        for (const auto& building : buildings)
            power += building->GetCP();
        Show(ImageExt::GetSprite(kind, 0), LocalText::Get("HudPiecesPower", buildings.size(), power));
    }

    void InfoImageController::Show(const AnyItem& item)
    {
        Show(ImageExt::GetSprite(item), std::to_string(item.Count));
    }

    void InfoImageController::Show(const PlayerCollection& collection)
    {
        Show(ImageExt::GetSprite(collection.Id),
             LocalText::Get("HudPiecesWorth", collection.Count, collection.GetCost()));
    }

    void InfoImageController::Show(const PlayerDron& dron)
    {
        // The count is read from the player's money under the dron's id, not from the dron itself.
        Show(ImageExt::GetSprite(dron.Id), std::to_string(PlayerModel::I->GetMoney(dron.Id)));
    }

    void InfoImageController::Show(const PlayerAlly& ally)
    {
        // With 3 in battle and 2 in stack this reads 3+2; the two are not added up.
        Show(ImageExt::GetSprite(ally.Id), fmt::format("{0}+{1}", ally.InBattle, ally.InStack));
    }

    void InfoImageController::ShowMessage(bool show, const std::string& message)
    {
        SetActive(show);
        // On hiding, the old text and picture stay in place. The picture is not set here at all,
        // so a message blinks whichever one the view already has.
        if (!show)
            return;
        Text->Content = message;
        SceneComponentsExt::DoBlink(Image->GetTransform(), {1, 1, 1}, 1, -1);
    }
}
