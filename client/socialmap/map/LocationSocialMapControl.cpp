/*
 * Draws one biom of the social map and answers its selection. Show takes the map's data and sets
 * everything: the player's group, the name, whether the biom is explored, the marker of its
 * building, the owner and the counts of persons. UpdateData renews just the map, the group and the
 * counts. ShowMineOrLair fills the smaller places, and the select and unselect methods switch the
 * menus, the border and the button. They all share map, mapPlayer and biom, which Show sets first.
 */
#include "client/socialmap/map/LocationSocialMapControl.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/PersonMoveController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/Player.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiom.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"

namespace Trelvane::Client
{
    RECORDS(LocationSocialMapControl)

    namespace
    {
        constexpr Color GroupColors[]{{0.4363526F, 1, 0.3632075F, 1},
                                      {0.5235849F, 0.8244786F, 1, 1},
                                      {1, 0.9581886F, 0.3915094F, 1},
                                      {1, 0.3915094F, 0.7110788F, 1}};
    }

    // The first group stands in for who is not on the map.
    void LocationSocialMapControl::FindOwnGroup()
    {
        const auto& own = SocialMapUIController::PlayerCurrent;
        const auto isOwn = [&](const auto& player) { return own && player->Id == own->Id; };
        // The map needs at least one group, since front() on an empty vector is undefined.
        mapPlayer = map->Players.front();
        for (const auto& group : map->Players)
            if (std::ranges::any_of(group->Players, isOwn))
            {
                mapPlayer = group;
                return;
            }
    }

    void LocationSocialMapControl::Show(const Names& nameLoc, const std::vector<Ref<SocialMapBiom>>& bioms,
                                        const Ref<SocialMapInfo>& smp, const Buildings& biombuilding,
                                        MenuPersonsController& menuPersons, MenuBiomController& menuBioms,
                                        PersonMoveController& person, const std::vector<LinkBiom>& lB,
                                        const LocationSocialMapControl* biomSelect)
    {
        map = smp;
        // Needs the map set above; list_bd and ShowExplored in turn need the group found here.
        FindOwnGroup();
        MenuBioms = &menuBioms;
        linkBioms = lB;
        Person = &person;
        MenuPersons = &menuPersons;
        nameLocation = nameLoc;
        list_bd = mapPlayer->BiomsData;
        list_building = biombuilding;

        const auto layout = std::ranges::find(bioms, BiomId, [](const auto& known) { return known->Id; });
        const auto building =
            std::ranges::find(list_building, BiomId, [](const auto& known) { return known->building->IdBiom; });
        // If the biom has no layout or no building, the view keeps what it showed before.
        if (layout == bioms.end() || building == list_building.end())
            return;
        biom = *layout;
        // A name from the map wins; a missing or empty one is replaced by the general name of the
        // biom.
        const auto name = nameLoc.find(BiomId);
        BiomName->Content = name == nameLoc.end() || name->second.empty() ? BiomInfo::Name(biom->Id) : name->second;
        IconType->Content = Common::Font::GetSymbol((*building)->typeModule);

        ShowExplored(**building);
        UpdateData(smp);
        // Without a selected biom the menu is closed, and if this one is selected its persons are
        // refreshed. When another biom is selected the menus are left alone, as they belong to
        // that one.
        if (!biomSelect)
            menuBioms.SetActive(false);
        else if (biomSelect == this)
            UpdateMenuPerson();
        ShowMarker(*building);
        // By now ExploredBiom also covers neighbours, so the way is open to a biom that borders on
        // an explored one.
        ImageWay->SetActive(ExploredBiom);
        ImageLock->SetActive(!ExploredBiom);
        ShowOwner(*(*building)->building);
    }

    // ExploredBiom gets its value in two steps. First it says whether the own group has explored
    // this very biom, and the Explored picture follows that. Then it is widened to true if a
    // linked biom is explored. For an unexplored biom with an explored neighbour the picture is
    // off, yet ExploredBiom ends as true.
    void LocationSocialMapControl::ShowExplored(const SocialMapBuildingBiom& building)
    {
        const auto own = mapPlayer->FindBiom(BiomId);
        ExploredBiom = own && own->Explored;
        Explored->SetEnabled(ExploredBiom);
        // A building of level 0 has the picture filled whole, whatever its strength.
        Explored->FillAmount = building.LevelBuilding != 0 ? building.building->Strength : 1;
        for (const auto& link : linkBioms)
        {
            const auto from = link.BiomFrom->Id, to = link.BiomTo->Id;
            // Links have no direction here: this biom may stand at either end, and the other end
            // is looked up. Links between two other bioms give nullptr and change nothing.
            const auto other = from == BiomId ? mapPlayer->FindBiom(to)
                               : to == BiomId ? mapPlayer->FindBiom(from)
                                              : nullptr;
            ExploredBiom = ExploredBiom || (other && other->Explored);
        }
    }

    void LocationSocialMapControl::ShowMarker(const Ref<SocialMapBuildingBiom>& building)
    {
        const int inside = map->CountInside(building->building->_id);
        // The markers of all kinds of building lie below Tower, and those that do not match the
        // biom's kind are switched off. getTower relies on that.
        for (auto* marker : Tower->GetComponentsBelow<SocMapBuildingController>(true)) // hidden beside a menu
            if (marker->id == biom->IdBuilding)
                marker->Show(building, inside);
            else
                marker->SetActive(false);
    }

    // A spaceport belongs to the first group with a player positioned in this biom. A tower
    // belongs to a group only if everybody inside is of that group: with 3 of 3 it is the owner,
    // with 2 of 3 nobody is. An empty tower has no owner either; without the check for all > 0 the
    // first group would match with 0 == 0. Other buildings give null.
    const SocialMapPlayers* LocationSocialMapControl::FindOwner(const SocialMapBuilding& building) const
    {
        const int all = map->CountInside(building._id);
        for (const auto& group : map->Players)
            if (building.TypeBuilding == ESocMapBuilding::Spaceport
                    ? std::ranges::any_of(group->Players,
                                          [&](const auto& player) { return player->PositionPlayer == BiomId; })
                    : IsTower(building.TypeBuilding) && all > 0 && group->CountInside(building._id) == all)
                return group.get();
        return nullptr;
    }

    void LocationSocialMapControl::ShowOwner(const SocialMapBuilding& building)
    {
        const auto* owner = FindOwner(building);
        ImageArms->SetActive(owner != nullptr);
        // The colour for no owner is set first, so a border left from an earlier owner does not
        // remain.
        Border->Color = Color(0.36F, 0.47F, 0.62F, 1);
        if (!owner)
            return;
        ImageArms->Sprite = ImageExt::GetSprite(owner->Brigada.Ico);
        // The colour goes by the group's index on the map. A group beyond the fourth has none of
        // its own and keeps the colour set above.
        for (size_t i = 0; i < std::min(map->Players.size(), std::size(GroupColors)); ++i)
            if (map->Players[i].get() == owner)
                Border->Color = GroupColors[i];
    }

    void LocationSocialMapControl::UpdateData(const Ref<SocialMapInfo>& shown)
    {
        map = shown;
        // The group found before belongs to the former map, so it is looked up again in the new
        // one.
        FindOwnGroup();
        int present = 0, staying = 0, arriving = 0;
        map->ForAllPlayers(
            [&](const SocialMapPlayer& player)
            {
                for (const auto& person : player.Persons)
                    if (person->Position == BiomId)
                    {
                        ++present;
                        staying += person->IsInBiom();
                    }
                    else
                        arriving += person->Next == BiomId;
            });
        // With three persons here, two of them staying, and one on the way, the text is "2/3 (+1)
        // ".
        Count->Content = fmt::format("{}/{}", staying, present);
        if (arriving > 0)
            Count->Content += fmt::format(" (+{}) ", arriving);
    }

    void LocationSocialMapControl::UpdateMenuPerson()
    {
        const auto& player = *PlayerModel::I->Player;
        // Nothing is opened if the player is not in the chosen group, which is so when the first
        // group merely stands in.
        if (const auto own = mapPlayer->GetSocmapPlayer(player); own && MenuPersons && biom)
            MenuPersons->ShowToBiom(own, Person, biom->Id, {}, true, ESocMapBuilding::None,
                                    map->GetSocialMapBiomOpen(player, false));
    }

    // Sorts the places of this biom into a fixed row of slots, three for a spaceport and six
    // elsewhere, and shows them if the own group has explored the biom.
    void LocationSocialMapControl::ShowMineOrLair(const std::vector<Place>& MineOrLair, bool)
    {
        constexpr size_t inSpaceport = 3, inWilds = 6, lastResort = 2;
        // All free slots share this one object, so comparing with it tells whether a slot is still
        // free.
        const auto none = MakeRef<SocialMapBuilding>(BiomId, ESocMapBuilding::None);
        std::vector<Place> slots(biom && biom->IdBuilding == ESocMapBuilding::Spaceport ? inSpaceport : inWilds, none);
        for (const auto& place : MineOrLair)
        {
            // Raised to 0 before the cast, as a negative number would become a huge size_t and the
            // place would be dropped.
            const auto position = static_cast<size_t>(std::max(0, place->Position));
            if (place->IdBiom != BiomId || position > slots.size())
                continue;
            // Positions count from 1: position 2 goes to slots[1]. A place without a position goes
            // to the third slot if that is free, and is left out otherwise.
            if (position != 0)
                slots[position - 1] = place;
            else if (slots[lastResort] == none)
                slots[lastResort] = place;
        }
        const auto own = mapPlayer ? mapPlayer->FindBiom(BiomId) : nullptr;
        // Unlike ImageWay, an explored neighbour is not enough here; the biom itself must be
        // explored.
        if (!Places || !own || !own->Explored)
            return;
        PlaceMineOrLair.ShowInExists(slots, *Places, [&](const Place& slot, SocialMapMineOrLairController& view)
                                     { view.Show(slot, map->CountInside(slot->_id) > 0); });
        Places->SetActive(true);
    }

    void LocationSocialMapControl::SelectBiom(int)
    {
        UpdateMenuPerson();
        Border->SetActive(false);
    }

    void LocationSocialMapControl::UnSelectBiom()
    {
        // The menus are handed over in Show, so they may still be null here.
        if (MenuBioms)
            MenuBioms->SetActive(false);
        if (MenuPersons)
            MenuPersons->SetActive(false);
        Border->SetActive(true);
    }

    // UnSelectBuilding is the counterpart and has to restore both things that are hidden here.
    void LocationSocialMapControl::SelectBuilding()
    {
        ButtonСhoice->SetActive(false);
        Border->SetActive(false);
    }

    void LocationSocialMapControl::UnSelectBuilding()
    {
        ButtonСhoice->SetActive(true);
        Border->SetActive(true);
    }

    SocMapBuildingController* LocationSocialMapControl::getTower() const
    {
        // Also while the whole view is hidden, because something else is in focus.
        for (auto* marker : Tower->GetComponentsBelow<SocMapBuildingController>(true))
            if (marker->GetObject().IsActiveSelf())
                return marker;
        return nullptr;
    }

    // True if the building hangs below this very view; a view with no markers below Tower is home
    // to none.
    bool LocationSocialMapControl::IsHomeOf(const SocMapBuildingController& building) const
    {
        return Tower->GetComponentBelow<SocMapBuildingController>(true) &&
               building.GetObject().GetComponentAbove<LocationSocialMapControl>() == this;
    }
}
