// The camera flies to one thing of the map and back.

#include <cmath>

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
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/social/SocialMapBiom.h"
#include "common/social/SocialMapBuildingBiom.h"
#include "common/social/SocialMapInfo.h"
#include "common/social/SocialMapPlayer.h"

namespace Trelvane::Client
{
    bool SocialMapUIController::HasPersonAt(EBiom biom) const
    {
        return PlayerCurrent && std::ranges::any_of(PlayerCurrent->Persons,
                                                    [biom](const auto& person) { return person->Position == biom; });
    }

    Routine SocialMapUIController::ShowAnyObject(float seconds, Target to)
    {
        ChatButton->SetActive(false);
        ButtonClose->IsInteractable = false;
        MenuPersonsController::SelectSocPerson = nullptr;
        BiomsInfoController::Move = PersonsInfoController::startAnim2 = PersonsInfoController::MoveTo = false;
        for (const auto& entry : MenuBiom->Bioms.Instances)
            entry->startAnim = true;
        for (auto* shown : {&ButtonLocation->GetObject(), &ButtonTitan->GetObject(), &*RaundRoot})
            shown->SetActive(false);
        const auto monster = to.Monster ? to.Monster->Monster->_id : "";
        if (to.Monster)
            to.Monster->UnShowStrength();
        co_await Seconds{seconds};

        // Meanwhile the server may have sent a new map, on which it has a new view, or none.
        if (!monster.empty())
        {
            const auto view =
                std::ranges::find(ListMonsters, monster, [](const auto& known) { return known->Monster->_id; });
            to.Monster = view == ListMonsters.end() ? nullptr : *view;
        }
        const auto& place = to.MineOrLair ? to.MineOrLair->MineOrLair : nullptr;
        if ((!monster.empty() && !to.Monster) || (place && place->TypeBuilding == ESocMapBuilding::None))
        {
            Run(UnShowAnyObject(seconds, {.MineOrLair = to.MineOrLair, .MonsterId = monster}));
            co_return;
        }

        ForAllUsers([](SocialMapPlayerController& view) { view.SetActive(false); });
        if (to.Player)
            OpenPlayerFocus(*to.Player);
        for (const auto& view : listBiom)
        {
            for (const auto& place : view->PlaceMineOrLair.Instances)
                place->SetActive(place.Get() == to.MineOrLair.Get());
            const bool isHome =
                (to.Building && view->BiomId == to.Building->IdBiom) ||
                (to.MineOrLair &&
                 to.MineOrLair->GetObject().GetComponentAbove<LocationSocialMapControl>() == view.Get());
            view->SetActive(isHome);
            view->Sign->SetActive(!to.MineOrLair); // it would end in the picture's edge
        }
        if (to.Biom)
            OpenBiomFocus(*to.Biom);
        else if (to.Building)
            OpenBuildingFocus(*to.Building);
        MonstersRoot->SetActive(false);
        if (to.MineOrLair)
            OpenMineFocus(*to.MineOrLair);
        if (to.Monster)
            OpenMonsterFocus(*to.Monster);
        if (to.MineOrLair || to.Monster)
            for (auto* panel : {&MenuSpaceport->GetObject(), &*MenuEncounterRoot, &*MenuBiomRoot})
                panel->SetActive(true);
        state = false;
        ButtonClose->IsInteractable = true;
    }

    void SocialMapUIController::OpenPlayerFocus(SocialMapPlayerController& player)
    {
        player.SetActive(true);
        SelectedPlayer = &player;
        ShowDetals();
        if (const auto port = BuildingOf(BiomPlace); port && port->LevelBuilding >= 1 && SelectLeftTayer == 0)
        {
            SelectLeftTayer = 1;
            player.UpdateSelectTayer(1, SelectRightTayer);
        }
    }

    void SocialMapUIController::OpenBiomFocus(LocationSocialMapControl& biom)
    {
        ButtonMoveBiom->SetActive(true);
        ButtonMoveBiomTwo->SetActive(false);
        BiomSelect = &biom;
        biom.SetActive(true);
        biom.Tower->SetActive(false);
        const int limit = PlayerCurrent ? PlayerCurrent->LimitOfAction : 0;
        biom.SelectBiom(limit);
        std::vector<LinkBiom> links;
        std::ranges::copy_if(linkBioms, std::back_inserter(links),
                             [&](const LinkBiom& link)
                             { return link.BiomFrom->Id == biom.BiomId || link.BiomTo->Id == biom.BiomId; });
        MenuBiom->Show(limit, links, *biom.biom, biom.list_bd, biom.nameLocation, biom.Explored->IsEnabled(), *this);
        MenuBiomRoot->SetActive(true);
        const auto current =
            std::ranges::find(socialMapBioms, biom.BiomId, [](const auto& known) { return known->Id; });
        BiomCurrent = current == socialMapBioms.end() ? nullptr : *current;
        if (PlayerCurrent)
            SelectedBiom(*PlayerCurrent);
        if (HasPersonAt(biom.BiomId))
            ShowChatBiom();
    }

    void SocialMapUIController::OpenBuildingFocus(SocMapBuildingController& building)
    {
        ButtonMoveBiomTwo->SetActive(true);
        ButtonMoveBiom->SetActive(false);
        BuildingSelect = &building;
        for (auto* panel : {&*MenuEncounterRoot, &*MenuBiomRoot, &building.GetObject()})
            panel->SetActive(true);
        building.Show(building.IdBiom, PlayerCurrent, *MenuPersonsToBiom, *Person, *PersonsInEncounter);
        const auto biom = BuildingOf(building.IdBiom);
        if (building.id == ESocMapBuilding::Spaceport)
        {
            PersonsInQueue->SetActive(false);
            PersonsInEncounter->SetActive(false);
        }
        else
            ShowQueues(building.IdBiom, biom->building);
        for (const auto& view : listBiom)
            if (view->IsHomeOf(building))
                view->SelectBuilding();
        if (HasPersonAt(building.IdBiom))
            ShowChatBiom();
        MenuSpaceport->SetActive(true);
        MenuSpaceport->Show(biom, PlayerCurrent ? PlayerCurrent->LimitOfAction : 0, CountInside(biom->building->_id));
    }

    void SocialMapUIController::OpenMineFocus(SocialMapMineOrLairController& view)
    {
        constexpr float lifetime = 60'000;
        const auto& place = view.MineOrLair;
        MineOrLairSelect = &view;
        view.SetActive(true);
        view.SelectMineOrLair();
        MenuSpaceport->ShowForMineOrLair(place);
        TimerEncouter->SetActive(true);
        const int left = place->TimerLife - Times::Now;
        if (TimeProgressEncouter)
            TimeProgressEncouter->FillAmount = static_cast<float>(left) / lifetime;
        TimeEncounter->Content = left > 0 ? Times::ToTimeStringHM(left) : "";
        if (PlayerCurrent)
            MenuPersonsToBiom->ShowToBiom(PlayerCurrent, Person.Get(), place->IdBiom, place->_id, false,
                                          place->TypeBuilding,
                                          mapPlayer->GetSocialMapBiomOpen(*PlayerModel::I->Player, false));
        ShowQueues(place->IdBiom, place);
        const bool isInside = PlayerCurrent && PlayerCurrent->GetPersonByPositionInBiom(place->_id);
        RewardButton->SetActive(!isInside);
        ShowChests(isInside);
    }

    void SocialMapUIController::OpenMonsterFocus(SocialMapMonster& view)
    {
        const auto& monster = view.Monster;
        LairIdSelect = monster->_id;
        LairCoordinate = monster->Coordinate;
        ReadRole(); // it may have come after the map
        const auto reach = ReachOf(MapPlace::Of(view));
        if (PlayerCurrent)
            MenuSpaceport->ShowForMonster(monster, PlayerCurrent->CountClickMonster, PlayerCurrent->LimitOfAction,
                                          reach.TowerLevel, reach.SpaceportLevel, reach.Capsule, reach.Tower,
                                          reach.Spaceport, IsTitan);
        MonstersRoot->SetActive(true);
        for (const auto& other : ListMonsters)
            other->SetActive(other->Monster == monster);
        for (auto* list : {&*MenuPersonsToBiom, &*PersonsInQueue, &*PersonsInEncounter})
            list->SetActive(false);
    }

    Routine SocialMapUIController::UnShowAnyObject(float seconds, Target from)
    {
        constexpr float hiddenX = -140;
        stateCloseOne = false;
        ButtonClose->IsInteractable = false;
        Tweens::MoveLocal(CurrencyPanel->GetTransform(), EAxis::X, hiddenX, seconds);
        InfoPlayer->SetActive(false);
        stateOne = true;
        ForAllUsers([](SocialMapPlayerController& view) { view.SetActive(view.SocMapPl != nullptr); });
        for (const auto& view : listBiom)
        {
            view->SetActive(true);
            view->Sign->SetActive(true);
        }
        if (seconds != 0)
        {
            flight_.Kill();
            flight_ = Tweens::Move(cam->GetTransform(), pos_cam_old, seconds);
        }
        if (from.Player)
        {
            from.Player->UnShow();
            MenuRoot->SetActive(false);
            SelectedPlayer = nullptr;
        }
        if (from.Biom)
        {
            from.Biom->UnSelectBiom();
            from.Biom->Tower->SetActive(true);
            MenuBiomRoot->SetActive(false);
            BiomSelect = nullptr;
            ButtonMoveBiom->SetActive(false);
            ButtonMoveBiomTwo->SetActive(false);
        }
        if (from.Building)
            LeaveBuilding();
        MonstersRoot->SetActive(true);
        if (from.MineOrLair || !from.MonsterId.empty())
        {
            if (from.MineOrLair)
            {
                RewardButton->SetActive(false);
                from.MineOrLair->UnShow();
            }
            for (const auto& view : ListMonsters)
                if (view)
                    view->SetActive(true);
            for (auto* panel : {&MenuSpaceport->GetObject(), &*MenuEncounterRoot, &*MenuBiomRoot, &*TimerEncouter})
                panel->SetActive(false);
            MineOrLairSelect = nullptr;
            LairCoordinate = -1;
            LairIdSelect.clear();
        }
        for (const auto& view : listBiom)
            view->ShowMineOrLair(mapBuilding, false);
        UnShowChatBiom();
        UnShowChatPlayer();
        UnShowChatSocial();
        ButtonHistory->SetActive(false);
        co_await Seconds{seconds};

        if (!from.MonsterId.empty())
            for (const auto& view : ListMonsters)
                if (view)
                    view->ShowStrength();
        state = stateCloseOne = true;
        for (auto* shown : {&ButtonLocation->GetObject(), &ButtonTitan->GetObject(), &*RaundRoot})
            shown->SetActive(true);
        ButtonClose->IsInteractable = true;
        ShowChatSocial();
    }

    // Also on the way to its biome.
    void SocialMapUIController::LeaveBuilding()
    {
        if (!BuildingSelect)
            return;
        isBiom = false;
        for (auto* panel : {&MenuSpaceport->GetObject(), &MenuPersonsToBiom->GetObject(), &*MenuEncounterRoot,
                            &*MenuBiomRoot, &PersonsInQueue->GetObject(), &PersonsInEncounter->GetObject(),
                            &ButtonMoveBiom->GetObject(), &ButtonMoveBiomTwo->GetObject()})
            panel->SetActive(false);
        BuildingSelect->UnShow();
        for (const auto& view : listBiom)
            if (view->IsHomeOf(*BuildingSelect))
                view->UnSelectBuilding();
        BuildingSelect = nullptr;
    }

    Routine SocialMapUIController::CheckCamera()
    {
        constexpr float cloudsClose = 1.5F;
        co_await Seconds{cloudsClose};
        GetObject().Destroy();
    }
}
