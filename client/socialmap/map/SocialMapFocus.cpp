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
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapBiom.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/SocialMapInfo.h"

namespace Trelvane::Client
{
    // Moves the social map between the whole view and one thing in focus. ShowAnyObject enters
    // FlyingIn, waits for the flight, checks that its target is still there and opens the menus
    // that fit it; UnShowAnyObject closes them, flies back and ends in Whole. Both go through
    // Enter, which alone sets the step, the selection and the tap flags here. A new map may arrive
    // during either wait, so targets are checked by id and monsters are found again in
    // ListMonsters.
    bool SocialMapUIController::HasPersonAt(EBiom biom) const
    {
        return PlayerCurrent && std::ranges::any_of(PlayerCurrent->Persons,
                                                    [biom](const auto& person) { return person->Position == biom; });
    }

    // ---- what is looked at ----

    // Where the camera is decides what a tap may do. On a flight nothing is in focus and no tap counts.
    void SocialMapUIController::Enter(EStep step, const Target& at)
    {
        using enum EStep;
        step_ = step;
        // On a flight in, the flag keeps its value: true when starting from the whole map, false
        // when going from one focus to the next.
        state = step == Whole || (step == FlyingIn && state);
        // The two flags differ on the flights and in focus: stateOne holds for Whole and
        // FlyingOut, stateCloseOne for Whole and InFocus. A chat over the map turns both off.
        stateOne = !isCovered_ && (step == Whole || step == FlyingOut);
        stateCloseOne = !isCovered_ && (step == Whole || step == InFocus);
        isBiom = at.Building != nullptr;
        // The whole selection is replaced, so an empty target clears it.
        SelectedPlayer = at.Player;
        BiomSelect = at.Biom;
        BuildingSelect = at.Building;
        MineOrLairSelect = at.MineOrLair;
        // A live view gives its own id and coordinate; without one the remembered values are
        // taken, as they come from InFocus.
        LairIdSelect = at.Monster ? at.Monster->Monster->_id : at.MonsterId;
        LairCoordinate = at.Monster ? at.Monster->Monster->Coordinate : at.MonsterCoordinate;
        zoom = 0;
    }

    SocialMapUIController::Target SocialMapUIController::InFocus() const
    {
        // The monster is given by id and coordinate with a null view, because each new map
        // destroys the views.
        return {SelectedPlayer, BiomSelect, BuildingSelect, MineOrLairSelect, nullptr, LairIdSelect, LairCoordinate};
    }

    void SocialMapUIController::Cover(bool isCovered)
    {
        // Set first, as Enter reads it. Entering the same step with the same selection only works
        // out the flags again, though it also resets zoom.
        isCovered_ = isCovered;
        Enter(step_, InFocus());
    }

    namespace
    {
        // Of what may have left the map, or its place there, before the camera arrives.
        std::string IdOf(const SocialMapUIController::Target& target)
        {
            // A biome or building gives an empty id, so the comparison after the flight lets it
            // pass. A player's view whose place has become empty gives one too, which then differs
            // from the id taken before.
            return target.Player       ? target.Player->SocMapPl ? target.Player->SocMapPl->Id : ""
                   : target.MineOrLair ? target.MineOrLair->MineOrLair ? target.MineOrLair->MineOrLair->_id : ""
                   : target.Monster    ? target.Monster->Monster->_id
                                       : "";
        }
    }

    // ---- the way there ----

    Routine SocialMapUIController::ShowAnyObject(float seconds, Target to)
    {
        // Clears the selection for the time of the flight, so a map that comes meanwhile refreshes
        // no focus.
        Enter(EStep::FlyingIn);
        ChatButton->SetActive(false);
        InfoPlayer->SetActive(false);
        ButtonClose->IsInteractable = false;
        MenuPersonsController::PutDown();
        for (auto* shown : {&ButtonLocation->GetObject(), &ButtonTitan->GetObject(), &*RaundRoot})
            shown->SetActive(false);
        // Remembered apart, since to.Monster may become null after the wait.
        const bool isMonster = to.Monster != nullptr;
        // Must be taken before the wait: a player's view can hold somebody else by the time the
        // camera arrives.
        const auto id = IdOf(to);
        if (isMonster)
            to.Monster->UnShowStrength();
        // Only waits as long as the flight lasts; the camera is not moved here.
        co_await Seconds{seconds};

        // Meanwhile the server may have sent a new map, on which a monster has a new view.
        if (isMonster)
        {
            // Found by id alone, so a monster that has taken a step meanwhile is still accepted,
            // with its new coordinate.
            const auto view =
                std::ranges::find(ListMonsters, id, [](const auto& known) { return known->Monster->_id; });
            to.Monster = view == ListMonsters.end() ? nullptr : *view;
        }
        if (IdOf(to) != id)
        {
            // Nothing has been opened yet, so the target to close is empty. The way back also
            // makes the close button work again.
            Run(UnShowAnyObject(seconds, {}));
            co_return;
        }

        Enter(EStep::InFocus, to);
        // All off first; OpenPlayerFocus then turns on the one that is looked at.
        ForAllUsers([](SocialMapPlayerController& view) { view.SetActive(false); });
        if (to.Player)
            OpenPlayerFocus(*to.Player);
        for (const auto& view : listBiom)
        {
            // Without a mine as target the comparison is with null, and the mines of each biome go
            // off.
            for (const auto& place : view->PlaceMineOrLair.Instances)
                place->SetActive(place.Get() == to.MineOrLair.Get());
            // A biome as target does not count as home here; OpenBiomFocus turns its view on
            // afterwards, so it must run after this loop.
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
        // Before OpenMonsterFocus, which switches the root on again for a monster.
        MonstersRoot->SetActive(false);
        if (to.MineOrLair)
            OpenMineFocus(*to.MineOrLair);
        if (to.Monster)
            OpenMonsterFocus(*to.Monster);
        if (to.MineOrLair || to.Monster)
            for (auto* panel : {&MenuSpaceport->GetObject(), &*MenuEncounterRoot, &*MenuBiomRoot})
                panel->SetActive(true);
        ButtonClose->IsInteractable = true;
    }

    void SocialMapUIController::OpenPlayerFocus(SocialMapPlayerController& player)
    {
        player.SetActive(true);
        // With a built port the first left tier is chosen if none was; a tier already chosen is
        // kept.
        if (const auto port = BuildingOf(BiomPlace); port && port->LevelBuilding >= 1 && SelectLeftTayer == 0)
            SelectLeftTayer = 1;
        player.UpdateSelectTayer(SelectLeftTayer, SelectRightTayer);
        ShowDetals();
    }

    void SocialMapUIController::OpenBiomFocus(LocationSocialMapControl& biom)
    {
        // Of the two move buttons one is on for the biome and the other for its building.
        ButtonMoveBiom->SetActive(true);
        ButtonMoveBiomTwo->SetActive(false);
        biom.SetActive(true);
        biom.Tower->SetActive(false);
        const int limit = PlayerCurrent ? PlayerCurrent->LimitOfAction : 0;
        biom.SelectBiom(limit);
        std::vector<LinkBiom> links;
        // A link counts from either end: for biome B both A to B and B to C are kept, A to C is
        // not.
        std::ranges::copy_if(linkBioms, std::back_inserter(links), [&](const LinkBiom& link)
                             { return link.BiomFrom->Id == biom.BiomId || link.BiomTo->Id == biom.BiomId; });
        MenuBiom->Show(limit, links, *biom.biom, biom.list_bd, biom.nameLocation, biom.Explored->IsEnabled(), *this);
        MenuBiomRoot->SetActive(true);
        const auto current =
            std::ranges::find(socialMapBioms, biom.BiomId, [](const auto& known) { return known->Id; });
        // Null if the biome is not in the list.
        BiomCurrent = current == socialMapBioms.end() ? nullptr : *current;
        if (PlayerCurrent)
            SelectedBiom(*PlayerCurrent);
        // The chat of a biome opens only for a player who has a person there.
        if (HasPersonAt(biom.BiomId))
            ShowChatBiom();
    }

    void SocialMapUIController::OpenBuildingFocus(SocMapBuildingController& building)
    {
        ButtonMoveBiomTwo->SetActive(true);
        ButtonMoveBiom->SetActive(false);
        for (auto* panel : {&*MenuEncounterRoot, &*MenuBiomRoot, &building.GetObject()})
            panel->SetActive(true);
        building.Show(building.IdBiom, PlayerCurrent, *MenuPersonsToBiom, *Person, *PersonsInEncounter);
        const auto biom = BuildingOf(building.IdBiom);
        if (building.id == ESocMapBuilding::Spaceport)
        {
            // Switched off explicitly, as they may still be on from a building looked at before.
            PersonsInQueue->SetActive(false);
            PersonsInEncounter->SetActive(false);
        }
        else
            ShowQueues(building.IdBiom, biom->building);
        // Several views are asked, since the building does not know which biome view it belongs
        // to.
        for (const auto& view : listBiom)
            if (view->IsHomeOf(building))
                view->SelectBuilding();
        if (HasPersonAt(building.IdBiom))
            ShowChatBiom();
        MenuSpaceport->SetActive(true);
        MenuSpaceport->Show(biom, PlayerCurrent ? PlayerCurrent->LimitOfAction : 0,
                            mapPlayer->CountInside(biom->building->_id));
    }

    void SocialMapUIController::OpenMineFocus(SocialMapMineOrLairController& view)
    {
        // The full circle of the timer: with 15000 left of 60000 the picture is filled to 0.25.
        constexpr float lifetime = 60'000;
        const auto& place = view.MineOrLair;
        view.SetActive(true);
        view.SelectMineOrLair();
        MenuSpaceport->ShowForMineOrLair(place);
        TimerEncouter->SetActive(true);
        const int left = place->TimerLife - Times::Now;
        // The picture is optional; the text below is set in any case and is empty once the time is
        // up.
        if (TimeProgressEncouter)
            TimeProgressEncouter->FillAmount = static_cast<float>(left) / lifetime;
        TimeEncounter->Content = left > 0 ? Times::ToTimeStringHM(left) : "";
        if (PlayerCurrent)
            MenuPersonsToBiom->ShowToBiom(PlayerCurrent, Person.Get(), place->IdBiom, place->_id, false,
                                          place->TypeBuilding,
                                          mapPlayer->GetSocialMapBiomOpen(*PlayerModel::I->Player, false));
        ShowQueues(place->IdBiom, place);
        const bool isInside = PlayerCurrent && PlayerCurrent->GetPersonByPositionInBiom(place->_id);
        // On opening, button and chests are set without regard to their former state.
        // RefreshMineFocus is more careful, since by then the player may have used them.
        RewardButton->SetActive(!isInside);
        ShowChests(isInside);
    }

    void SocialMapUIController::OpenMonsterFocus(SocialMapMonster& view)
    {
        ReadRole(); // it may have come after the map
        // ShowAnyObject has just hidden the root, and the view would stay invisible under it.
        MonstersRoot->SetActive(true);
        ShowMonster(view);
        for (auto* list : {&*MenuPersonsToBiom, &*PersonsInQueue, &*PersonsInEncounter})
            list->SetActive(false);
    }

    void SocialMapUIController::ShowMonster(SocialMapMonster& view)
    {
        const auto& monster = view.Monster;
        // Measured anew at each call, because the own persons and towers may have changed since
        // the monster was drawn.
        const auto reach = ReachOf(MapPlace::Of(view));
        if (PlayerCurrent)
            MenuSpaceport->ShowForMonster(monster, PlayerCurrent->CountClickMonster, PlayerCurrent->LimitOfAction,
                                          reach.TowerLevel, reach.SpaceportLevel, reach.Capsule, reach.Tower,
                                          reach.Spaceport, IsTitan);
        // Leaves only the chosen monster on; UnShowAnyObject turns the others on again.
        for (const auto& other : ListMonsters)
            other->SetActive(other->Monster == monster);
        view.UnShowStrength();
    }

    // ---- and back ----

    Routine SocialMapUIController::UnShowAnyObject(float seconds, Target from)
    {
        constexpr float hiddenX = -140;
        // Clears the selection at once; everything below works on from, which the routine holds as
        // its own copy.
        Enter(EStep::FlyingOut);
        ButtonClose->IsInteractable = false;
        Tweens::MoveLocal(CurrencyPanel->GetTransform(), EAxis::X, hiddenX, seconds);
        InfoPlayer->SetActive(false);
        // Views of empty places stay hidden.
        ForAllUsers([](SocialMapPlayerController& view) { view.SetActive(view.SocMapPl != nullptr); });
        for (const auto& view : listBiom)
        {
            view->SetActive(true);
            view->Sign->SetActive(true);
        }
        // With 0 seconds the menus are closed but the camera is left alone.
        if (seconds != 0)
        {
            // A flight still under way would pull the same camera elsewhere, so it is stopped
            // first.
            flight_.Kill();
            flight_ = Tweens::Move(cam->GetTransform(), pos_cam_old, seconds);
        }
        if (from.Player)
        {
            from.Player->UnShow();
            MenuRoot->SetActive(false);
        }
        if (from.Biom)
            LeaveBiom(*from.Biom);
        if (from.Building)
            LeaveBuilding(*from.Building);
        MonstersRoot->SetActive(true);
        // A monster is recognised by its id, as InFocus() leaves the view null.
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
        }
        // Brings back the mines that ShowAnyObject had switched off in each biome.
        for (const auto& view : listBiom)
            view->ShowMineOrLair(mapBuilding, false);
        UnShowChatBiom();
        UnShowChatPlayer();
        UnShowChatSocial();
        ButtonHistory->SetActive(false);
        co_await Seconds{seconds};

        // Only after the flight, and from the present list, since a new map may have replaced the
        // views during the wait.
        if (!from.MonsterId.empty())
            for (const auto& view : ListMonsters)
                if (view)
                    view->ShowStrength();
        // From here on the map is whole again and the flags for taps follow.
        Enter(EStep::Whole);
        ButtonLocation->SetActive(true);
        ButtonClose->IsInteractable = true;
        ShowChatSocial();
        // A chat that still covers the map shows the others when it is closed.
        for (auto* shown : {&ChatButton->GetObject(), &ButtonTitan->GetObject(), &*RaundRoot})
            shown->SetActive(!isCovered_);
    }

    // Also on the way to its building, or to the next one.
    void SocialMapUIController::LeaveBiom(LocationSocialMapControl& biom)
    {
        // Undoes OpenBiomFocus. Both move buttons are switched off, because either may be on by
        // now.
        biom.UnSelectBiom();
        biom.Tower->SetActive(true);
        for (auto* panel : {&*MenuBiomRoot, &ButtonMoveBiom->GetObject(), &ButtonMoveBiomTwo->GetObject()})
            panel->SetActive(false);
    }

    void SocialMapUIController::LeaveBuilding(SocMapBuildingController& building)
    {
        // Undoes OpenBuildingFocus and includes panels that a spaceport did not open; switching
        // them off again does no harm.
        for (auto* panel : {&MenuSpaceport->GetObject(), &MenuPersonsToBiom->GetObject(), &*MenuEncounterRoot,
                            &*MenuBiomRoot, &PersonsInQueue->GetObject(), &PersonsInEncounter->GetObject(),
                            &ButtonMoveBiom->GetObject(), &ButtonMoveBiomTwo->GetObject()})
            panel->SetActive(false);
        building.UnShow();
        // The same test as on opening, so the biome view that was selected is the one released.
        for (const auto& view : listBiom)
            if (view->IsHomeOf(building))
                view->UnSelectBuilding();
    }

    Routine SocialMapUIController::CheckCamera()
    {
        constexpr float cloudsClose = 1.5F;
        // The object has to live until the wait is over; destroying it is the last step, and
        // nothing of it may be used afterwards.
        co_await Seconds{cloudsClose};
        GetObject().Destroy();
    }
}
