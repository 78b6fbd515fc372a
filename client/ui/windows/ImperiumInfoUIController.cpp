/*
 * Fills a window with the player's holding: six summary figures and four lists. OnWake wires the
 * close button, and OnEnable rebuilds the whole content from PlayerModel, so changes made while
 * the window is open do not appear until it is enabled again. The lists share one prefab, but each
 * has its own pool and its own root.
 */
#include "client/ui/windows/ImperiumInfoUIController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(ImperiumInfoUIController)

    void ImperiumInfoUIController::OnWake()
    {
        CloseButton->OnClick.Add(this, [] { UIPlayController::I->CloseCurrentUI(); });
    }

    void ImperiumInfoUIController::OnEnable()
    {
        ShowCounters();
        ShowLists();
    }

    void ImperiumInfoUIController::ShowCounters()
    {
        auto& model = *PlayerModel::I;
        const auto& player = *model.Player;
        const auto& holding = *model.TerraPlayer;
        // Gives the used part against the limit, such as "3/10".
        const auto outOf = [](int part, int whole) { return fmt::format("{0}/{1}", part, whole); };
        BuildText->Content = fmt::format("{0}: {1}", TextResource::Оборона, model.GetBuildings()->CountCP());
        GoldText->Content = fmt::format("{0}: {1}", TextResource::Золото, player.Currencies.Gold);
        TacticOutpost->Show(ImageExt::GetSprite64(EBuilding::TacticOutpost),
                            outOf(holding.Allies.CountAll(), holding.Allies.Limit));
        // The two numbers come from different places: the amount is held as a currency, the limit
        // belongs to the holding.
        TacticPlant->Show(ImageExt::GetSprite64(EBuilding::TacticPlant),
                          outOf(model.GetMoney(ECurrency::Drons), holding.Drons.Limit));
        // The line break puts the day's gold under the total.
        TacticHarvester->Show(ImageExt::GetSprite64(EBuilding::TacticHarvester),
                              fmt::format("{0}/\n{1}", player.Results.TotalGold, player.CurrenciesNds.DayGold));
        TacticRadar->Show(
            ImageExt::GetSprite64(EBuilding::TacticRadar),
            LocalText::Get("HudPiecesWorth", player.Collections.CountAll(), player.Collections.CountAllCost()));
    }

    void ImperiumInfoUIController::ShowLists()
    {
        auto& model = *PlayerModel::I;
        const auto& pattern = *InfoImagePrefab;
        // Only the kinds go to the pool; each view then asks the model for the buildings of its
        // kind.
        std::vector<EBuilding> kinds;
        for (const auto& [kind, buildings] : model.GetBuildings()->Buildings)
            kinds.push_back(kind);
        const auto& colours = PlayerDrons::DronTypes;
        Buildings.ShowAll(kinds, pattern, *BuildingsRoot,
                          [&model](EBuilding kind, auto& view) { view.Show(kind, model.GetBuildings(kind)); });
        const auto& collections = model.Player->Collections.Collections;
        // The heading is found by name beside the list's root, so renaming or moving it in the
        // scene breaks this line. It is hidden when there are no collections.
        CollectionsRoot->Parent()->Child("CollectionsName")->SetActive(!collections.empty());
        Collections.ShowAll(collections, pattern, *CollectionsRoot,
                            [](const auto& collection, auto& view) { view.Show(collection); });
        // The braces copy the fixed drone types into a list of the pool's key type. Every type
        // gets a view, whatever the player has of it.
        Drons.ShowAll({colours.begin(), colours.end()}, pattern, *DronsRoot, [&model](ECurrency colour, auto& view)
                      { view.Show(model.TerraPlayer->Drons.GetDronType(colour)); });
        // The list holds references to allies, hence the dereference before the view gets one.
        Allies.ShowAll(model.TerraPlayer->Allies.Allies, pattern, *AlliesRoot,
                       [](const auto& ally, auto& view) { view.Show(*ally); });
    }
}
