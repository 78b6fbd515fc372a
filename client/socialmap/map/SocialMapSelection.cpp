// What taps and buttons of the map do.

#include <cmath>

#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/LocationSocialMapControl.h"
#include "client/socialmap/map/MapPlace.h"
#include "client/socialmap/map/SocMapBuildingController.h"
#include "client/socialmap/map/SocialMapMineOrLairController.h"
#include "client/socialmap/map/SocialMapMonster.h"
#include "client/socialmap/map/SocialMapPlayerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/ExchangeItemController.h"
#include "client/socialmap/menus/MenuBiomController.h"
#include "client/socialmap/menus/MenuExchangeController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/MenuResourceController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "client/socialmap/menus/SocialMapCurrencyPanelController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialPacks.h"
#include "common/social/map/SocialMapBiom.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/requests/ResourceExchangeCommand.h"
#include "common/social/requests/SocialGiftCommand.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/physics/FlatCollider.h"

namespace Trelvane::Client
{
    namespace
    {
        // Bounds for the y of the eye. North is the greater number, so a clamp takes SouthEnd as
        // its lower bound.
        constexpr float NorthEnd = -300, SouthEnd = -773; // of the way of the eye

        // From where a camp or a biome is looked at. Its sign stands above it, where an upright screen has its title.
        Vector3 BelowSign()
        {
            // An offset to be added to the place looked at: the eye goes 403 back and somewhat
            // below it, 68 on a wide screen and 35 on an upright one.
            const auto screen = Screen::Size();
            return {0, screen.Width > screen.Height ? -68.0F : -35.0F, -403};
        }

        template <class View>
        Link<View> ViewOf(const Object* hit)
        {
            // No hit gives no view, so a Target can be built from a null hit without asking first.
            return hit ? hit->GetComponent<View>() : nullptr;
        }

        // The topmost thing of the map at a pixel; a panel hides what lies below it. Monsters walk over camps and
        // towers: there the nearer one is meant.
        const Object* HitAt(Vector2 pixel, const Object& monsters)
        {
            if (Interface::Current().At(pixel))
                return nullptr;
            auto all = FlatCollider::All(pixel);
            // Emptied places are dropped before the topmost is chosen; otherwise one of them would
            // catch the tap meant for what lies below it. Things that aren't a mine or lair stay
            // in the list.
            std::erase_if(all,
                          [](const FlatCollider* thing)
                          {
                              const auto wild = ViewOf<SocialMapMineOrLairController>(&thing->GetObject());
                              return wild && !wild->Mine->IsEnabled(); // its place is empty
                          });
            if (all.empty())
                return nullptr;
            const auto distance = [pixel](const FlatCollider* thing)
            { return Vector2::Distance(pixel, thing->GetTransform().Position().XY()); };
            // A biome doesn't count as a site, so a monster over bare land remains the one that is
            // meant.
            const auto isSite = [&](const FlatCollider* thing)
            {
                const auto* object = &thing->GetObject();
                return !object->IsBelow(monsters) && !ViewOf<LocationSocialMapControl>(object);
            };
            const auto site = std::ranges::find_if(all, isSite);
            // With a monster on top 40 pixels from the tap and a camp at 25, the camp is taken;
            // with both at 40 it stays the monster. If the topmost thing isn't a monster, no
            // distances are compared.
            const bool isSiteMeant =
                all[0]->GetObject().IsBelow(monsters) && site != all.end() && distance(*site) < distance(all[0]);
            return &(isSiteMeant ? *site : all[0])->GetObject();
        }
    }

    // Called by OnFrame. The order of the checks decides what a tap does: a gift is taken first,
    // whether the whole map or something in focus is seen; then unexplored places are turned away;
    // then a tap closes what is in focus; and what is left starts a flight from the whole map.
    void SocialMapUIController::CheckSelect()
    {
        constexpr float shownX = 60;
        // The tap may have closed the panel that it was meant for, in this very frame.
        if (!Input::PointerWentUp() || Input::IsPointerOnInterface() || !PlayerCurrent)
            return;
        if (const auto& tap = Input::Touches().front(); Vector2::Distance(tap.Start, tap.Position) > Input::TapRoom())
            return; // he has moved the map
        const auto* hit = HitAt(Input::PointerPosition(), *MonstersRoot);
        const Target to{ViewOf<SocialMapPlayerController>(hit), ViewOf<LocationSocialMapControl>(hit),
                        ViewOf<SocMapBuildingController>(hit), ViewOf<SocialMapMineOrLairController>(hit),
                        ViewOf<SocialMapMonster>(hit)};
        // Something directly under the monsters' root that has no monster view can't be flown to.
        // While the whole map is seen, the player is told so instead of getting no answer.
        if (hit && !to.Monster && hit->Parent() == &*MonstersRoot && state && stateOne)
            return TellFor(LocalText::Get("SocialUnseen"));
        // After this line at least one view in the target is set, and FlyTo relies on that: it
        // takes the biome without asking when nothing else is there.
        if ((to.Biom && isBiom) || (!to.Player && !to.Biom && !to.Building && !to.MineOrLair && !to.Monster))
            return;
        // If the gift is no longer in the list, the tap goes on as an ordinary one on the camp.
        if (to.Player && to.Player->IsPrize && TryTakeGift(to.Player->SocMapPl->Id))
            return;
        const bool isWhole = state && stateOne;
        // The text comes while the whole map is seen. In focus the tap is dropped in silence, and
        // it doesn't close the focus either.
        if (!IsExplored(to))
            return isWhole ? TellFor(LocalText::Get("SocialNotExplored")) : void();
        // In focus a tap on another place leads back out and not over to that place.
        if (!state && stateCloseOne)
            return CloseObject(InFocus());
        if (!isWhole)
            return;
        AudioCollection::CameraIn();
        // Must be stored before FlyTo, since Fly reckons the length of the flight from here. FlyTo
        // in turn sets the time that the currency panel and ShowAnyObject are given below.
        pos_cam_old = cam->GetTransform().Position();
        FlyTo(to);
        Tweens::MoveLocal(CurrencyPanel->GetTransform(), EAxis::X, shownX, time);
        Run(ShowAnyObject(time, to));
    }

    // Takes the first gift from this sender, one for each tap. False tells CheckSelect that the
    // tap wasn't used up.
    bool SocialMapUIController::TryTakeGift(const std::string& sender)
    {
        const auto gift =
            std::ranges::find(PlayerCurrent->Gifts, sender, [](const auto& pack) { return pack->UserFrom; });
        if (gift == PlayerCurrent->Gifts.end())
            return false;
        ServerController::Game->SendSocialGift(sender, **gift, ESocialMapGiftCommand::AcceptGift);
        UIImages::ShowUIAnimationGexaedr(Input::PointerPosition());
        return true;
    }

    bool SocialMapUIController::IsExplored(const Target& place) const
    {
        // A biome view carries its own flag. A building is as explored as the land it stands on,
        // and a land that isn't in the list counts as unexplored. Camps, mines, lairs and monsters
        // have no such condition.
        if (place.Biom && !place.Biom->ExploredBiom)
            return false;
        if (!place.Building)
            return true;
        const auto land =
            std::ranges::find(socialMapBiomDatas, place.Building->IdBiom, [](const auto& d) { return d->Id; });
        return land != socialMapBiomDatas.end() && (*land)->Explored;
    }

    void SocialMapUIController::FlyTo(const Target& to)
    {
        // A hit can carry more than one view, so the order matters: building, then monster or
        // mine, then camp, and the biome when none of these is set.
        if (to.Building)
            return FlyToBuilding(*to.Building);
        if (to.MineOrLair || to.Monster)
        {
            // Both arms are cast to Component because the two views are different types and the
            // choice needs a common one.
            const auto at = MapPlace::Of(to.Monster ? static_cast<const Component&>(*to.Monster)
                                                    : static_cast<const Component&>(*to.MineOrLair));
            const auto screen = Screen::Size();
            // So that all of it is seen: upright, between the clock and the panels.
            const auto before = screen.Width > screen.Height ? Vector3{0, -14, -150} : Vector3{0, 5, -220};
            // The eye goes closer than usual here, but the time is reckoned to a point 403 back,
            // much as for a camp. So the nearer end doesn't make the flight longer.
            return Fly(at + before, at + Vector3{0, -25, -403});
        }
        if (!to.Player)
            return FlyToBiom(*to.Biom);
        const auto at = MapPlace::Of(*to.Player) + BelowSign();
        Fly(at, at);
    }

    // The time is that of a flight from where the first focus began.
    void SocialMapUIController::Fly(Vector3 to, Vector3 reference)
    {
        constexpr float unitsOfSecond = 250;
        // The root makes long ways relatively quicker: 250 units take 1 second, 1000 units take 2.
        time = std::sqrt((pos_cam_old - reference).Length() / unitsOfSecond);
        // A flight still under way would go on pulling the same camera towards its old end.
        flight_.Kill();
        flight_ = Tweens::Move(cam->GetTransform(), to, time);
    }

    void SocialMapUIController::FlyToBiom(const LocationSocialMapControl& biom)
    {
        const auto at = MapPlace::Of(biom) + BelowSign();
        Fly(at, at);
    }

    void SocialMapUIController::FlyToBuilding(const SocMapBuildingController& building)
    {
        const bool isPort = building.id == ESocMapBuilding::Spaceport;
        // The eye looks at the spaceport from 9.5 above its place and at other buildings from 17.5
        // below, in both cases from 525.5 back.
        const auto at = MapPlace::Of(building) + Vector3{0, isPort ? 9.5F : -17.5F, -525.5F};
        Fly(at, at);
    }

    void SocialMapUIController::CheckTayer(Button& button, int tier, bool isLeft)
    {
        (isLeft ? SelectLeftTayer : SelectRightTayer) = tier;
        // The whole row is dimmed first and the chosen button lit afterwards; the other way round
        // the chosen one would end up dim too.
        UnVisible(isLeft ? listLeftButton : listRightButton);
        Tint(button, Color::White);
        // The tiers are remembered without a camp in focus as well; there is just nothing to
        // refill then.
        if (SelectedPlayer)
        {
            SelectedPlayer->UpdateSelectTayer(SelectLeftTayer, SelectRightTayer);
            // Refilling the left panel can change what is chosen there, and the offer button
            // depends on that.
            CheckOffer();
        }
    }

    void SocialMapUIController::SelectedBiom(const SocialMapPlayer& player)
    {
        const auto entryOf = [this](EBiom biom) -> BiomsInfoController*
        {
            // The menu entries are told apart by the name they show, so the biome is turned into
            // its name for the search. Null means that the menu has no entry for it.
            for (const auto& entry : MenuBiom->Bioms.Instances)
                if (entry->NameBiom == NameOf(biom))
                    return entry.Get();
            return nullptr;
        };
        for (const auto& person : player.Persons)
        {
            if (!person->Exchange)
                continue;
            PersonsInfoController* row = nullptr;
            // The first row with this name is taken, and the search changes nothing after that.
            for (const auto& shown : MenuPersonsToBiom->Persons.Instances)
                if (!row && shown->Name->Content == PersonsInfoController::ShownName(*person))
                    row = shown.Get();
            // The entries of the menu are touched for persons who set out from the biome in focus.
            // While one is on his way, the entry of his goal is marked; once his time is up, the
            // mark is taken off the entry where he now stands.
            const bool isFromHere = BiomCurrent && BiomCurrent->Id == person->Prev;
            if (person->Time > 0)
            {
                if (row)
                    row->SelectMove(*person);
                if (auto* entry = isFromHere ? entryOf(person->Next) : nullptr)
                    entry->MovePerson(MenuPersonsController::SwitchSprite(*person), person->Time);
            }
            else
            {
                if (row)
                    row->UnMove();
                if (auto* entry = isFromHere ? entryOf(person->Position) : nullptr)
                    entry->UnMove();
            }
        }
    }

    void SocialMapUIController::SelectInfoPlayer(const Ref<SocialPerson>& person)
    {
        // Finds the owner by looking through the persons of each player and stops at the first
        // match. If nobody has this person, nothing is shown.
        for (const auto& player : socialMapPlayersData->GetAllPlayers())
            if (std::ranges::find(player->Persons, person) != player->Persons.end())
                return InfoPlayer->Show(player, *this);
    }

    // Goes back and forth between a land and its building without passing through the whole map.
    // With a biome in focus it flies to the building on its tower, with a building in focus to the
    // land it belongs to.
    void SocialMapUIController::MoveBiom()
    {
        if (!stateCloseOne) // he is on his way already
            return;
        if (BiomSelect)
        {
            // The first building below the tower is the fallback. One with Biom set is preferred,
            // and if there are several, the last of them wins.
            auto* building = BiomSelect->Tower->GetComponentBelow<SocMapBuildingController>(true);
            for (auto* marker : BiomSelect->Tower->GetComponentsBelow<SocMapBuildingController>(true))
                if (marker->Biom)
                    building = marker;
            if (!building)
                return;
            // The flight is started first because it sets the time that ShowAnyObject waits for
            // below.
            FlyToBuilding(*building);
            LeaveBiom(*BiomSelect);
            Run(ShowAnyObject(time, {.Building = building}));
            return;
        }
        if (!BuildingSelect)
            return;
        const auto home =
            std::ranges::find(listBiom, BuildingSelect->IdBiom, [](const auto& view) { return view->BiomId; });
        // If there is no view of that land, the building stays in focus.
        if (home == listBiom.end())
            return;
        FlyToBiom(**home);
        LeaveBuilding(*BuildingSelect);
        Run(ShowAnyObject(time, {.Biom = *home}));
    }

    void SocialMapUIController::MoveFromToBiom(const std::string& name)
    {
        // An unknown name becomes None; if no view has that id, nothing happens and the present
        // focus stays.
        const auto id = ParseEnum<EBiom>(name).value_or(EBiom::None);
        const auto to = std::ranges::find(listBiom, id, [](const auto& view) { return view->BiomId; });
        if (to == listBiom.end() || !stateCloseOne)
            return;
        if (BiomSelect)
            LeaveBiom(*BiomSelect);
        FlyToBiom(**to);
        Run(ShowAnyObject(time, {.Biom = *to}));
    }

    void SocialMapUIController::MovePersonToBiom(BiomsInfoController& biom)
    {
        // The biome must not be the selected one, and its data must be there and say explored;
        // otherwise the person stays where he is.
        if (!biom.Selected && biom.BiomData && biom.BiomData->Explored)
            MenuPersonsToBiom->MovePersonToBiom(biom);
    }

    void SocialMapUIController::MovePlayer(const MapEntry& player)
    {
        if (!stateCloseOne)
            return;
        // The focus is closed with a time of 0 in place of a flight's time, because the eye is set
        // down over the camp at once. A player without a view still loses the focus, but the eye
        // isn't moved to him.
        Run(UnShowAnyObject(0, InFocus()));
        if (const auto view = FindPlayerController(player.get()))
            cam->GetTransform().SetLocalPosition(EyeOver(MapPlace::Of(*view)));
    }

    // From the usual height, unless the camp would lie at the edge of the screen or beyond.
    Vector3 SocialMapUIController::EyeOver(const Vector3& camp) const
    {
        constexpr float homeY = -507, homeZ = -418, above = 230, below = 120;
        // For a camp at y -600 the eye may stand from -830 to -480, so it keeps -507. For one at
        // -200 the range is -430 to -80 and the eye moves up to -430. The outer clamp then keeps
        // it on its way, even if the camp lies far beyond an end.
        const float y = std::clamp(std::clamp(homeY, camp.Y - above, camp.Y + below), SouthEnd, NorthEnd);
        // The eye moves in z by as much as in y: at y -430 it is 77 above its usual height, so z
        // goes from -418 to -341.
        return {camp.X, y, homeZ + y - homeY};
    }

    void SocialMapUIController::MoveToMy()
    {
        const float y = std::clamp(StartPosition.Y, SouthEnd, NorthEnd);
        // Has to come before Y is overwritten, since it needs the old one. A start at y -250 is
        // moved to -300, and z goes down by the same 50. A start within the bounds isn't changed,
        // so pressing the button again adds nothing.
        StartPosition.Z += y - StartPosition.Y;
        StartPosition.Y = y;
        cam->GetTransform().SetLocalPosition(StartPosition);
    }

    void SocialMapUIController::ClickExchange(const std::string& userId)
    {
        const auto exchange = MakeRef<SocialExchange>();
        const auto from = MenuResourceLeft->Chosen(), to = MenuResourceRight->Chosen();
        if (!from || !to)
            return;
        // Goods can't be offered for their like. The check comes before the button is put to rest,
        // so he can choose again straight away.
        if (from->IsEqual(*to))
            return TellFor(LocalText::Get("SocialSameGoods"));
        exchange->From = MenuResourceLeft->GetData();
        exchange->To = MenuResourceRight->GetData();
        ButtonSetExchange->RestFor(1); // each tap is an offer, and takes its goods
        ServerController::Game->SendResourceExchange(userId, exchange, ESocialExchangeCommand::Create, EBiom::None, "",
                                                     nullptr);
        // A copy of the offer flies from the exchange root to the list to show where it went. It
        // is a picture of the offer and has no part in the request, which is already sent.
        const auto flying = Clone(&*ExchangePrefab, {.Parent = &*ExchangeAnimationRoot});
        flying->SetActive(true);
        flying->Show(exchange, userId);
        constexpr float seconds = 0.6F;
        Tweens::Move(flying->GetTransform(), MenuExchange->GetTransform().Position(), seconds);
        Tweens::FadeAll(flying->GetObject(), 0, seconds); // its row may be in the list already
        // Runs after the same time as the flight and the fading, so the copy is removed when it
        // has arrived and can't be seen any more.
        Delay(seconds, [flying] { flying->DestroyObject(); });
    }
}
