// A map that has come from the server is drawn whole.

#include <cmath>

#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/core/player/PlayerModel.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/PersonMoveController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "client/socialmap/menus/SocMapSpaceportController.h"
#include "client/socialmap/menus/SocialMapCurrencyPanelController.h"
#include "client/ui/floats/InfoMessageController.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    namespace
    {
        // Takes a new map from the server and redraws sites, biomes, monsters and open menus from
        // it. Show is the entry: it first stores the map and what is derived from it in shared
        // fields, then draws players, then monsters, and last refreshes whatever is in focus. The
        // order matters, because ReachOf reads the role, the buildings and the own player's view
        // that the earlier steps have set. A focus whose player, mine or monster is gone from the
        // new map ends with a flight back through UnShowAnyObject.
        constexpr size_t PlacesInSite = 12;
        constexpr int ActionsOfNobody = 10;
        constexpr Vector3 FromBiomToPort{0, -115, -7.5F};

        // From numbers of single precision.
        double Distance(Vector3 a, Vector3 b)
        {
            const double x = a.X - b.X, y = a.Y - b.Y, z = a.Z - b.Z;
            return std::sqrt(x * x + y * y + z * z);
        }

        Vector3 At(const BiomInfo::Point& point)
        {
            return {point.x, point.y, point.z};
        }

        // Where it stands on its way; a Coordinate counts the points that are left.
        std::optional<size_t> PointOf(const SocialMapInfo& map, const SocialMapBuilding& monster)
        {
            // Position picks the way and Coordinate the point on it. On a way of 10 points
            // Coordinate 10 gives index 0 and Coordinate 1 gives index 9, the last. Coordinate 0
            // gives 10 and Coordinate 11 gives -1; both are off the way, so there is no point to
            // draw at.
            if (monster.Position < 0 || monster.Position >= std::ssize(map.WayOfMonsters))
                return std::nullopt;
            const auto count = std::ssize(map.WayOfMonsters[static_cast<size_t>(monster.Position)].Way);
            const auto index = count - monster.Coordinate;
            return index >= 0 && index < count ? std::optional(static_cast<size_t>(index)) : std::nullopt;
        }

        // The x towards which it walks.
        float HeadingOf(const std::vector<BiomInfo::Point>& way, size_t at, ESocialMapWay direction)
        {
            // Where there is no neighbour ahead, the one behind is mirrored: at the last point
            // with x 30, coming from 20, the heading is 2 * 30 - 20 = 40. A way of one point
            // returns its own x, which means no direction.
            const float x = way[at].x;
            if (direction == ESocialMapWay::Forward)
                return at + 1 < way.size() ? way[at + 1].x : at > 0 ? 2 * x - way[at - 1].x : x;
            // Backward, points 0 and 1 both mirror the following point: with x 20 and the next at
            // 30 the heading is 10. From point 2 on the previous point is used as it is.
            return at >= 2 ? way[at - 1].x : at + 1 < way.size() ? 2 * x - way[at + 1].x : x;
        }
    }

    void SocialMapUIController::Show(const Ref<SocialMapInfo>& map)
    {
        const auto& profile = *PlayerModel::I->Player;
        // Leaves before any field is touched, so the old map stays in place. Past this check
        // Players.front() may be used.
        if (!map || map->Players.empty())
            return;
        CLOG(ActualInfo,
             "Наши биомы + нейтральные: " + Serialization::ToJsonMin(map->GetSocialMapBiom(profile, false)));
        PersonsInfoController::startAnim2 = PersonsInfoController::MoveTo = false;
        CurrencyPanel->ShowCurrencies();

        // Has to be read before PlayerCurrent is replaced on the next line; TellNotice compares
        // the old limit with the new one.
        const int limitBefore = PlayerCurrent ? PlayerCurrent->LimitOfAction : 0;
        // Null when the player is not on this map; the steps below and the focus methods check for
        // that.
        PlayerCurrent = map->GetSocmapPlayer(profile._id);
        mapPlayer = socialMapPlayersData = map;
        TellNotice(limitBefore);
        QuestPersonControlSystem::I().SendAway();

        // A player without a group of his own looks at the first one, so BiomPlace and the biome
        // data come from that group.
        const auto own = map->GetSocPlayers(profile);
        socialMapPlayers = own ? own : map->Players.front();
        const auto site = std::ranges::find(map->Players, socialMapPlayers) - map->Players.begin();
        BiomPlace = SocialMapBiomData::GetPlace(static_cast<int>(site));
        mapBuilding = map->MineOrLair;
        socialMapBiomDatas = socialMapPlayers->BiomsData;
        socialMapBuildingBiom = map->BuildingBiomsData;
        // Emptied first, or names of sites that the new map lacks would remain. A group without
        // players is skipped, since its position is read from its first player.
        nameLocation.clear();
        for (const auto& group : map->Players)
            if (!group->Players.empty())
                nameLocation[group->Players.front()->PositionPlayer] = TextLocalExt::LoadInfo(group->Location).Name;
        const auto port = BuildingOf(BiomPlace);
        // The first button needs level 1, the second level 2 and so on: a port of level 2 lights
        // two buttons. Without a port the tier is not counted up, but then each button is off
        // anyway.
        for (int tier = 1; const auto& button : listLeftButton)
            button->SetActive(port && port->LevelBuilding >= tier++);

        // The views receive the names and buildings gathered above, so this cannot move before
        // them.
        for (const auto& view : listBiom)
            view->Show(nameLocation, socialMapBioms, map, socialMapBuildingBiom, *MenuPersonsToBiom, *MenuBiom, *Person,
                       linkBioms, BiomSelect.Get());
        BiomRoot->SetActive(true);
        if (BuildingSelect)
            RefreshBuildingFocus();
        for (const auto& entry : MenuBiom->Bioms.Instances)
            entry->UpdateData(socialMapBiomDatas, PlayerCurrent ? PlayerCurrent->LimitOfAction : ActionsOfNobody);
        // A copy of the id, because DrawGroups fills the same views anew and the selected one may
        // then hold another player or nobody.
        const auto looked = SelectedPlayer ? SelectedPlayer->SocMapPl->Id : "";
        DrawGroups();
        // InFocus() is handed over by value, so the routine still knows what to close after Enter
        // has cleared the selection.
        if (SelectedPlayer && (!SelectedPlayer->SocMapPl || SelectedPlayer->SocMapPl->Id != looked)) // he has left
            Run(UnShowAnyObject(time, InFocus()));
        // Must come before the monsters: ReachOf counts the spaceport only when IsSubLider is set.
        ReadRole();
        DrawMonsters();
        if (MineOrLairSelect)
            RefreshMineFocus();
        else
            for (const auto& view : listBiom)
                view->ShowMineOrLair(mapBuilding, true);
        // The loop above has just shown the mines of the biomes; close up they would stand beside
        // another thing in focus, so they are hidden again.
        if (IsNear() && !MineOrLairSelect)
            for (const auto& view : listBiom)
                view->PlaceMineOrLair.Hide();
        if (!LairIdSelect.empty())
            RefreshMonsterFocus();
        // DrawGroups has shown the groups again. Near the map only the selected view stays on, and
        // with no player selected all of them go off.
        if (IsNear())
            ForAllUsers([this](SocialMapPlayerController& view) { view.SetActive(&view == SelectedPlayer.Get()); });
        if (PlayerCurrent)
            SelectedBiom(*PlayerCurrent); // the menus hold nobody else's persons
        for (const auto& view : listBiom)
            view->UpdateData(map);
        if (SelectedPlayer && !isCovered_)
            ShowDetals();
    }

    Ref<SocialMapBuildingBiom> SocialMapUIController::BuildingOf(EBiom biom) const
    {
        // Finds the building by its biome, not by its own id; the result is null when the biome
        // has none, and callers use that as "not built".
        const auto found = std::ranges::find_if(socialMapBuildingBiom,
                                                [biom](const auto& known) { return known->building->IdBiom == biom; });
        return found == socialMapBuildingBiom.end() ? nullptr : *found;
    }

    void SocialMapUIController::TellNotice(int limitBefore)
    {
        const auto& text = !PlayerCurrent ? TextResource::ВасНетНаСоциальнойКартеПерейдитеНаНовуюЗемлю
                                          : TextResource::ИзрасходованЧасовойЛимитИнвестиций;
        // The limit is told only at the moment it runs out: from 3 to 0 gives the message, from 0
        // to 0 does not, nor does a first map, where the old limit counts as 0. A player who is
        // not on the map is told with each new map.
        if (PlayerCurrent && (limitBefore < 1 || PlayerCurrent->LimitOfAction != 0))
            return;
        TellFor(text);
    }

    void SocialMapUIController::TellFor(const std::string& text)
    {
        constexpr float seconds = 5;
        message->SetActive(true);
        message->Show(text, Color::White);
        told_.Stop(); // else it would end the new message with the time of the one before
        told_ = Delay(seconds, [this] { message->SetActive(false); });
    }

    // ---- players ----

    SocialMapUIController::Users* SocialMapUIController::Groups(int index)
    {
        // The index must be 0 to 3; it is not checked here.
        Users* const all[]{&Users1, &Users2, &Users3, &Users4};
        return all[index];
    }

    void SocialMapUIController::ForAllUsers(const std::function<void(SocialMapPlayerController&)>& action)
    {
        // Views of empty places are visited too, so an action has to cope with a null SocMapPl.
        for (int i = 0; i < 4; ++i)
            for (const auto& view : Groups(i)->Instances)
                action(*view);
    }

    void SocialMapUIController::DrawGroups()
    {
        Object* const roots[]{&*UsersRoot1, &*UsersRoot2, &*UsersRoot3, &*UsersRoot4};
        // There are roots for four groups; further groups of the map are not drawn.
        for (int i = 0; i < std::min<int>(4, static_cast<int>(mapPlayer->Players.size())); ++i)
        {
            // One entry for each place, null where nobody stands, so that the index in the list is
            // the place on the site.
            std::vector<MapEntry> places(PlacesInSite);
            for (const auto& player : mapPlayer->Players[static_cast<size_t>(i)]->Players)
                if (player->Place >= 0 && player->Place < std::ssize(places))
                    places[static_cast<size_t>(player->Place)] = player;
            Groups(i)->ShowInExists(places, *roots[i],
                                    [](const MapEntry& player, SocialMapPlayerController& view) { view.Show(player); });
            roots[i]->SetActive(true);
        }
        // The flag works once: it is cleared as it is read, so later maps leave the camera where
        // the player has moved it.
        if (!std::exchange(IsUpdate, false))
            return;
        const auto own = FindPlayerController(PlayerCurrent.get());
        const auto at = cam->GetTransform().LocalPosition();
        // Over the own capsule if it is drawn; otherwise only X is set and the camera keeps its
        // present height and depth.
        StartPosition = own ? EyeOver(MapPlace::Of(*own)) : Vector3{SocialMapPlayerController::PosCamX, at.Y, at.Z};
        cam->GetTransform().SetLocalPosition(StartPosition);
    }

    // ---- monsters ----

    void SocialMapUIController::ReadRole()
    {
        // Without a TerraPlayer or its Social both flags become false, so a role from an earlier
        // call does not linger.
        const auto& social = PlayerModel::I->TerraPlayer ? PlayerModel::I->TerraPlayer->Social : nullptr;
        IsTitan = social && social->Role == EBrigadMember::Lider;
        IsSubLider = social && social->Role == EBrigadMember::Sublider;
    }

    SocialMapUIController::Reach SocialMapUIController::ReachOf(const Vector3& monster) const
    {
        // Distances in map units, both inclusive.
        constexpr double near = 100, portNear = 180;
        Reach reach;
        // With no player on the map there is nothing to measure from, so the reach is returned as
        // it was made.
        if (!PlayerCurrent)
            return reach;
        if (const auto own = FindPlayerController(PlayerCurrent.get()))
            reach.Capsule = Distance(MapPlace::Of(*own), monster) <= near;
        for (const auto& view : listBiom)
        {
            const auto tower = BuildingOf(view->BiomId);
            // A tower counts only when it is built and one of the player's own persons is in it.
            if (!tower || tower->LevelBuilding < 1 || !PlayerCurrent->GetPersonByPositionInBiom(tower->building->_id))
                continue;
            // Dividing by the weight widens the circle with the level: level 1 weighs 1.7 and
            // reaches 170, level 3 weighs 3.7 and reaches 370.
            const float weight = static_cast<float>(tower->LevelBuilding) - 0.3F + 1;
            const auto* marker = view->getTower();
            if (marker && Distance(MapPlace::Of(*marker), monster) / weight <= near)
            {
                reach.Tower = true;
                // Several towers may reach the same monster; the highest level among them is kept.
                reach.TowerLevel = std::max(reach.TowerLevel, tower->LevelBuilding);
            }
        }
        const auto port = BuildingOf(BiomPlace);
        const auto home = std::ranges::find(listBiom, BiomPlace, [](const auto& view) { return view->BiomId; });
        // The port serves only a Sublider. Its level is filled in even when the monster is too
        // far, so callers must look at Spaceport for the reach itself.
        if (IsSubLider && port && home != listBiom.end())
        {
            reach.SpaceportLevel = port->LevelBuilding;
            // Measured not from the middle of the biome but from a point shifted by
            // FromBiomToPort.
            reach.Spaceport = Distance(MapPlace::Of(**home) + FromBiomToPort, monster) <= portNear;
        }
        return reach;
    }

    void SocialMapUIController::DrawMonsters()
    {
        // Shadows and views go together, and the list is cleared with them. Nobody may hold a
        // monster's view across a new map; the focus keeps its id and coordinate instead.
        MonstersRoot->DestroyChildren();
        ListMonsters.clear();
        for (const auto& monster : mapPlayer->Monsters)
            DrawMonster(monster);
    }

    void SocialMapUIController::DrawMonster(const Ref<SocialMapBuilding>& monster)
    {
        const auto point = PointOf(*mapPlayer, *monster);
        if (!point)
            return;
        const auto& way = mapPlayer->WayOfMonsters[static_cast<size_t>(monster->Position)].Way;
        const auto place = At(way[*point]);
        const auto reach = ReachOf(place);
        // These two fields are overwritten for each monster, so after DrawMonsters they describe
        // the last one drawn.
        IsCapsule = reach.Capsule;
        IsTower = reach.Tower;
        // Only a shadow if it is hidden, out of every reach and has at least two points left. At
        // Coordinate 1, the end of its way, it is shown in full. A shadow does not enter
        // ListMonsters and so cannot be in focus.
        if (!monster->Visible && !IsCapsule && monster->Coordinate >= 2 && !IsTower && !reach.Spaceport)
        {
            const auto shadow = Clone(&*MonsterShadowPrefab, {.Parent = &*MonstersRoot});
            shadow->SetActive(true);
            shadow->GetOrAddComponent<MapPlace>().Put(place);
            return;
        }
        const auto view = Clone(&*MonsterPrefab, {.Parent = &*MonstersRoot});
        view->SetActive(true);
        view->Show(monster, false);
        // While a monster is in focus the strength stays hidden; UnShowAnyObject brings it back at
        // the end of the flight.
        if (LairIdSelect.empty())
            view->ShowStrength();
        auto& figures = view->MonstersRoot->GetTransform();
        const auto scale = figures.Scale();
        // A positive X scale is used for leftward and a negative one mirrors the figures. Taking
        // abs first makes the result independent of the prefab's sign. With no direction the
        // heading equals place.X, which counts as rightward.
        const bool isLeftward = HeadingOf(way, *point, monster->direction) < place.X;
        figures.SetScale({isLeftward ? std::abs(scale.X) : -std::abs(scale.X), scale.Y, scale.Z});
        view->GetObject().GetOrAddComponent<MapPlace>().Put(place);
        ListMonsters.push_back(view);
    }

    void SocialMapUIController::ShowBungs(const SocialMapBuilding& mineLairData)
    {
        // If it is off its way there is no burst, but the view below is hidden all the same.
        if (const auto point = PointOf(*mapPlayer, mineLairData))
        {
            const auto burst = Clone(&*BugMonster, {.Parent = &*BungsMonstersRoot});
            burst->SetActive(true);
            // IdIco counts from 1, the atlas from 0.
            burst->IdAtlas = mineLairData.IdIco - 1;
            burst->GetObject().GetOrAddComponent<MapPlace>().Put(
                At(mapPlayer->WayOfMonsters[static_cast<size_t>(mineLairData.Position)].Way[*point]));
        }
        for (const auto& view : ListMonsters)
            if (view && view->Monster->_id == LairIdSelect)
                view->SetActive(false);
    }

    // ---- what is in focus ----

    void SocialMapUIController::ShowQueues(EBiom biom, const Ref<SocialMapBuilding>& building)
    {
        // Both lists get all players of the map; the flag parts the queue (true) from the
        // encounter (false), and only the latter is given Person.
        const auto everybody = mapPlayer->GetAllPlayers();
        PersonsInQueue->ShowToQueue(everybody, biom, building, true, nullptr, this);
        PersonsInEncounter->ShowToQueue(everybody, biom, building, false, Person.Get(), this);
    }

    void SocialMapUIController::RefreshBuildingFocus()
    {
        const auto building = BuildingOf(BuildingSelect->IdBiom);
        // The menus then keep what they showed; the focus is not closed.
        if (!building || !PlayerCurrent)
            return;
        MenuSpaceport->UpdateData(building, PlayerCurrent->LimitOfAction,
                                  mapPlayer->CountInside(building->building->_id));
        // The spaceport has no queues, the same as in OpenBuildingFocus.
        if (BuildingSelect->id != ESocMapBuilding::Spaceport)
            ShowQueues(BuildingSelect->IdBiom, building->building);
        BuildingSelect->Show(BuildingSelect->IdBiom, PlayerCurrent, *MenuPersonsToBiom, *Person, *PersonsInEncounter);
    }

    void SocialMapUIController::RefreshMineFocus()
    {
        auto& view = *MineOrLairSelect;
        if (!view.MineOrLair)
            return;
        // Looked up by id, since the view still holds the object of the map before.
        const auto place = mapPlayer->GetMineOrLair(view.MineOrLair->_id);
        if (!place)
        {
            Run(UnShowAnyObject(time, InFocus()));
            return;
        }
        view.Show(place, mapPlayer->CountInside(place->_id) > 0);
        view.SelectMineOrLair();
        MenuSpaceport->ShowForMineOrLair(place);
        MenuSpaceport->SetActive(true);
        if (!PlayerCurrent)
            return;
        // With a person inside the chests are shown and the button goes. When he has just left,
        // the button is still hidden, so the chests are closed once and the button returns. The
        // check has to read the button before it is switched below.
        const bool isInside = PlayerCurrent->GetPersonByPositionInBiom(place->_id) != nullptr;
        if (isInside || !RewardButton->GetObject().IsActiveSelf()) // else the player has opened or closed them himself
            ShowChests(isInside);
        RewardButton->SetActive(!isInside);
        MenuPersonsToBiom->ShowToBiom(PlayerCurrent, Person.Get(), place->IdBiom, place->_id, false,
                                      place->TypeBuilding,
                                      mapPlayer->GetSocialMapBiomOpen(*PlayerModel::I->Player, false));
        ShowQueues(place->IdBiom, place);
    }

    void SocialMapUIController::RefreshMonsterFocus()
    {
        // Id and coordinate must both match: a monster that has moved from Coordinate 5 to 4, or
        // is now only a shadow, is not found and the focus ends.
        const auto view = std::ranges::find_if(
            ListMonsters, [this](const auto& shown)
            { return shown->Monster->_id == LairIdSelect && shown->Monster->Coordinate == LairCoordinate; });
        if (view == ListMonsters.end() || !PlayerCurrent)
        {
            Run(UnShowAnyObject(time, InFocus()));
            return;
        }
        MenuSpaceport->SetActive(true);
        // Views were made anew, so the menu and the hiding of the other monsters must be done
        // again.
        ShowMonster(**view);
    }
}
