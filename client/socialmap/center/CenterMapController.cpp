/*
 * Runs a page with a zoomable planet of locations and, in its place, the map of one location's own
 * places. The page is fitted and filled on start; a tap on a location zooms in, fades the others
 * and informs the rating panel. SelectedLocation and SelectedSubLocation hold the choice on the
 * two levels, and a second tap undoes it. A war's players and the invitations arrive as server
 * events and are laid out around that choice. When the screen turns, the lists are hidden and the
 * zoom is repeated.
 */
#include "client/socialmap/center/CenterMapController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/socialmap/brigade/SocialInviteController.h"
#include "client/socialmap/center/CenterMapImage.h"
#include "client/socialmap/center/CenterRatingController.h"
#include "client/socialmap/center/LocationButtonController.h"
#include "client/socialmap/center/LocationWarController.h"
#include "client/socialmap/center/LocationWarPlayersController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/ui/UIObjects.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/RatingPlace.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/people/ERatingOrder.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/Canvas.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CenterMapController)

    namespace
    {
        constexpr int TopCount = 5; // rows of a rating
        constexpr float Near = 2, NearWar = 2.15F, NearWarUpright = 1.9F, NearChapter = 4;
        constexpr float ListsHeight = 200, ByCpX = 220, ByDaysX = 570;
        constexpr float ListsHeightUpright = 130, ListsGap = 16;

        // Of the view with that id; none when there is no such view.
        Object* ButtonOf(const auto& views, auto id, ELocation location)
        {
            // The id is a pointer to a member, so the same search serves the planet's locations
            // and a chapter map's places, whose id fields have different names.
            const auto found = std::ranges::find_if(views, [=](const auto& view) { return (*view).*id == location; });
            return found == views.end() ? nullptr : &(*found)->Button->GetObject();
        }

        bool Has(const Link<LocationButtonController>& selected, const LocationButtonController& v)
        {
            return selected.Get() == &v;
        }
    }

    void CenterMapController::OnWake()
    {
        I = this;
        // The picture is turned into a button if it has none yet; a tap on it closes the
        // information.
        SceneComponentsExt::SetOnClick(LocationInfoImage->GetObject().GetOrAddComponent<Button>(),
                                       [this] { LocationInfo->SetActive(false); });
        LocationInfo->SetActive(false);
        LocationInfoText->SetActive(false);
        BackMoonButton->SetActive(false);
        InfoButton->OnClick.Add(this, &CenterMapController::SwitchInfo);
        BackMoonButton->OnClick.Add(this, &CenterMapController::CloseSubMap);
    }

    void CenterMapController::OnEnable()
    {
        Listen(ServerController::Game->OnLocationWar, &CenterMapController::OnLocationWar);
        Listen(ServerController::Game->OnSocialInvites, &CenterMapController::OnSocialInvites);
        GameEvents::OnMapShowLeague(*Map);
    }

    void CenterMapController::OnStart()
    {
        // Upright, the hero menu keeps a row free above its pages; this one has no tabs there.
        constexpr Vector2 tabs{0, 124};
        auto& page = *GetComponent<Rectangle>();
        // The page grows by 124 at the top before Show measures it; the other way round the map
        // would be fitted to the smaller size.
        if (NavigationTopPanelController::I && !IsWide())
            page.SetUpperRight(page.UpperRight() + tabs);
        wasWide_ = IsWide();
        Show();
    }

    // The lists of a war would lie over the edge. The medals bring them again, where there is room now.
    void CenterMapController::OnFrame()
    {
        const bool isWide = IsWide();
        // The new state is stored and the old one compared in one step, so the rest runs just once
        // for each turn of the screen.
        if (std::exchange(wasWide_, isWide) == isWide)
            return;
        HidePlayers();
        // In the upright layout OnLocationWar hides the chosen place under the lists. With the
        // lists gone it has to come back.
        if (SelectedSubLocation)
            SelectedSubLocation->SetActive(true);
        Delay(0, // the page is about to take its new place
              [this]
              {
                  Map->FitInto(GetComponent<Rectangle>()->Size());
                  // The chapter map comes first, since a location of the planet can still be
                  // selected beneath it.
                  if (SubMap && SelectedSubLocation)
                      ComeNear(*SelectedSubLocation);
                  else if (SelectedLocation)
                      ComeNear(*SelectedLocation);
              });
    }

    void CenterMapController::SwitchInfo()
    {
        // The text's own flag is asked, so the switch does not depend on whether its parents are
        // in view.
        const bool isShown = !LocationInfoText->GetObject().IsActiveSelf();
        LocationInfoText->SetActive(isShown);
        LocationInfoImage->Color = isShown ? Color::Gray : Color::White;
        if (isShown)
            GameEvents::OnShowInfo(SelectedLocation ? NameOf(SelectedLocation->LocationId) : "");
    }

    // ---- the planet ----

    void CenterMapController::Show()
    {
        // The map takes the page's size before the locations are set up and anything is zoomed.
        Map->FitInto(GetComponent<Rectangle>()->Size());
        PlayerPosition->SetActive(false);
        Map->LocationsRoot->SetActive(true);
        Map->SubLocationsRoot->SetActive(true);
        for (const auto& button : Map->Locations)
            ShowLocation(*button);
        for (const auto& button : Map->SubLocations)
            button->InitSublocation();
        Help([this] { return ButtonOf(Map->Locations, &LocationButtonController::LocationId, ELocation::L5More); });
        HidePlayers();
    }

    // The button is looked up when the delay has passed, not when help is asked for, so the
    // function may rely on a map that is still being built. If it finds none, an error is logged
    // and no helper appears.
    void CenterMapController::Help(const std::function<Object*()>& locationButton)
    {
        if (!TutorialOptoinsExt::IsNeedShowMore(PlayerModel::TutorialStep()))
            return;
        Delay(1,
              [locationButton]
              {
                  auto* button = locationButton();
                  if (!button)
                      return Log::Error("No loation");
                  UIObjects::NewCircleHelper()->Show(*button);
              });
    }

    LocationButtonController& CenterMapController::ShowLocation(LocationButtonController& v)
    {
        v.Init();
        SceneComponentsExt::SetOnClick(*v.Button, [this, &v] { Select(v); });
        // A player without a terra gets no mark; otherwise it goes to the location that contains
        // his terra.
        if (const auto& terra = PlayerModel::I->Terra; terra && terra->GetLocation().IsInLocation(v.LocationId))
            ShowPlayerPosition(v);
        return v;
    }

    void CenterMapController::Select(LocationButtonController& v)
    {
        // This has to be asked before the selection changes: the message shows on a second tap on
        // an open location, and a first tap passes false.
        v.ShowMessage(Has(SelectedLocation, v) && !v.IsLocked());
        if (Has(SelectedLocation, v))
        {
            Unselect();
            // With nothing selected, the panel needs the general rating again, by CP and with 5
            // rows.
            return ServerController::Game->SendGetRating(ERatingOrder::CP, ELocation::None, TopCount, 0);
        }
        // The old location's places vanish before the new one's appear. On the first choice there
        // is no old one, and the call does nothing.
        ShowSubLocation(SelectedLocation, false);
        ShowSubLocation(&v, true);
        // Must be set before the fading below, which spares the selected location and would
        // otherwise hide the new one too.
        SelectedLocation = &v;
        HideUnselectedLocations(true);
        OnSelectLocation();
        ComeNear(v);
        ShowInfo(*v.Location);
        CenterRatingController::I->ShowLocationInfo(v.Location, true, EWarState::Group);
    }

    void CenterMapController::ComeNear(const LocationButtonController& v)
    {
        Map->ScaleMap(v.GetTransform().LocalPosition().XY(), Near, true);
    }

    void CenterMapController::ShowInfo(const Location& m)
    {
        LocationInfo->SetActive(true);
        LocationInfoText->Content = TextLocalExt::LoadInfo(m.Id).Description;
        LocationInfoImage->Sprite = ImageExt::GetSprite(m);
    }

    // When hiding, the locations start at full opacity and all but the selected one go to 0. When
    // showing again, all of them start at 0 and rise, the selected one included. Reach follows
    // visibility, so that a faded location does not take taps.
    void CenterMapController::HideUnselectedLocations(bool hide)
    {
        for (const auto& button : Map->Locations)
        {
            const bool isSeen = !hide || Has(SelectedLocation, *button);
            FadeLocation(*button, isSeen ? 1.0F : 0.0F, hide ? 1.0F : 0.0F);
            button->SetReach(isSeen);
        }
    }

    void CenterMapController::FadeIn(float seconds)
    {
        // A fade still running is brought to its end first; otherwise a half-faded value would be
        // read below as the graphic's own opacity.
        fadingIn_.Kill(true);
        Sequence all;
        for (auto* graphic : GetObject().GetComponentsBelow<Graphic>(true))
        {
            const float own = graphic->Color.A;
            graphic->SetAlpha(0);
            all.Join(Tweens::Fade(*graphic, own, seconds));
        }
        fadingIn_ = all;
    }

    // A closed location lies under a half transparent cover: each part gets its own opacity back.
    void CenterMapController::FadeLocation(LocationButtonController& v, float to, std::optional<float> from)
    {
        fadingIn_.Kill(true); // until then no part has its own opacity
        for (auto* graphic : v.GetObject().GetComponentsBelow<Graphic>(true))
        {
            // The opacity is noted at the first fade and used from then on, because later the
            // graphic may stand at 0. A cover of 0.5 that has been faded out thus returns to 0.5
            // and not to 1.
            auto own = std::ranges::find(opacities_, graphic, [](const auto& known) { return known.first.Get(); });
            if (own == opacities_.end())
                own = opacities_.emplace(own, graphic, graphic->Color.A);
            // Without a starting value the fade begins at the present opacity, as FadePlanet needs
            // for locations that may already be hidden.
            if (from)
                graphic->SetAlpha(*from * own->second);
            Tweens::Fade(*graphic, to * own->second, 1);
        }
    }

    void CenterMapController::ShowSubLocation(const LocationButtonController* v, bool show)
    {
        // Null is allowed and means that no location was selected.
        if (v)
            for (const auto& place : v->SubLocations)
                place->ShowSublocation(show);
    }

    void CenterMapController::ShowPlayerPosition(LocationButtonController& l)
    {
        constexpr float grown = 1.1F;

        // The mark becomes a child of the location and then glides to its origin, so it follows
        // the location through later zooms.
        PlayerPosition->GetObject().SetParent(&l.GetObject());
        PlayerPosition->SetScale(1); // on a small planet as large as the location, not as on the page
        Tweens::MoveLocal(*PlayerPosition, {}, 1);
        const auto& days = PlayerModel::I->Character->Rating.Days;
        PlayerDays->Content = fmt::format("{0}: {1}/{2}", RatingPlace::ToText(days.Place), days.Value, days.Max);
        PlayerDays->SetActive(days.Place > 0); // else the server has not ranked him yet
        PlayerPosition->SetActive(true);
        auto& mark = PlayerPosition->GetObject().Child(0)->GetTransform();
        // The pulse below never ends by itself. A second call without this would leave two of them
        // working on the same scale.
        Tweens::Kill(mark);
        mark.SetScale({1, 1, 1});
        Tweens::Scale(mark, grown, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void CenterMapController::Unselect()
    {
        // The places are hidden while SelectedLocation still names their owner; once it is cleared
        // they could no longer be found.
        ShowSubLocation(SelectedLocation, false);
        Map->ScaleMap();
        HideUnselectedLocations(false);
        LocationInfo->SetActive(false);
        SelectedLocation = nullptr;
        BackMoonButton->SetActive(false);
        HidePlayers();
        Invites.Hide();
    }

    // ---- the map of a location's places ----

    void CenterMapController::ShowLocationNear(const Location& location, float x, float y, float scale)
    {
        constexpr float seconds = 2;
        // The planet moves towards the given point for 2 seconds, while the chapter map is already
        // being opened over it.
        Map->DoScaleMap({x, y}, scale, seconds, false);
        OpenChapterMap(location);
        LocationInfo->SetActive(false);
    }

    void CenterMapController::OpenChapterMap(const Location& location)
    {
        if (SubMap)
            SubMap->DestroyObject();
        // A location without a map of its own has no prefab, and the planet is left as it is.
        auto* original = PrefabExt::GetMapPrefab(location.Id);
        if (!original)
            return;
        SubMap = Clone(original, {.Parent = SubMapRoot});
        // The focus is set before any zoom, so that the first one already aims at the free part of
        // the page.
        SubMap->Focus = FreeMiddle(false);
        for (const auto& place : SubMap->SubLocations)
        {
            place->ShowMap();
            // The handler holds the place by value, as the loop variable is gone when the click
            // comes.
            place->OnClick.Add(this, [this, place](EWarState state) { ChapterMapClick(*place, state); });
        }
        FadePlanet(0);
        // The new map waits 1 second, just as long as the planet takes to fade, so the two follow
        // one another.
        Tweens::FadeAll(SubMap->GetObject(), 1, 1, 0)
            .SetDelay(1)
            .OnStep(this,
                    [this]
                    {
                        // Tested at each step, since the map may be closed while it is still
                        // fading in.
                        if (SubMap)
                            SubMap->ShowBorders();
                    });
        Delay(0.5F, [] { CenterRatingController::I->RatingMove(false); });
        // With the navigation panel present this page shows no way back of its own.
        if (!NavigationTopPanelController::I)
            BackMoonButton->SetActive(true);
        GameEvents::OnMapShowLocation(*SubMap);
        Help(
            [this]
            {
                return SubMap ? ButtonOf(SubMap->SubLocations, &SubLocationButtonController::Id, ELocation::T2Allies)
                              : nullptr;
            });
    }

    // A square screen counts as upright; a page without a canvas counts as wide.
    bool CenterMapController::IsWide() const
    {
        const auto* canvas = GetComponent<Rectangle>()->Canvas();
        return !canvas || canvas->Width() > canvas->Height();
    }

    // With the lists of a war's players on a wide screen nearer to the panel, as they lie at the other side; upright
    // higher, as the invitations or the place's name lie below.
    Vector2 CenterMapController::FreeMiddle(bool hasLists) const
    {
        const float towardsPanel = hasLists ? 322 : 0, up = hasLists ? 130 : 90;

        const auto& root = SubMapRoot->GetTransform();
        const float scale = root.WorldScale().X;
        // The way from the map's root to the page's middle is measured in world units and divided
        // by the root's scale to give the root's own: 200 at a scale of 2 become 100.
        const auto middle = (GetTransform().Position() - root.Position()).XY() / scale;
        return !IsWide() ? middle + Vector2{0, up} : middle - Vector2{towardsPanel, 0};
    }

    void CenterMapController::FadePlanet(float to)
    {
        Tweens::Fade(*Map->MapImage, to, 1);
        // On the way back only the planet's picture is restored here. The locations return through
        // Unselect, which CloseSubMap calls before.
        if (to > 0)
            return;
        ShowSubLocation(SelectedLocation, false);
        for (const auto& location : Map->Locations)
        {
            FadeLocation(*location, to);
            location->SetReach(false);
        }
    }

    void CenterMapController::ChapterMapClick(SubLocationButtonController& sub, EWarState state)
    {
        // The second tap on a place ends here, before any request is sent or the panel is filled.
        if (SelectedSubLocation.Get() == &sub)
            return UnselectSub();
        SelectedSubLocation = &sub;
        ComeNear(sub);
        // For a place that is a map, its neighbours are hidden to make room for the lists and
        // invitations. The request waits until the zoom is under way and carries a copied id, so
        // it does not need the place to exist by then.
        if (sub.Location->IsMap())
        {
            for (const auto& other : SubMap->SubLocations)
                other->SetActive(other.Get() == &sub);
            Delay(1, [id = sub.Id] { ServerController::Game->SendGetInvites(id); });
        }
        CenterRatingController::I->ShowLocationInfo(sub.Location, true, state);
    }

    void CenterMapController::ComeNear(const SubLocationButtonController& sub)
    {
        const bool isMap = sub.Location->IsMap();
        // A map is brought near by 2.15 on a wide screen and 1.9 on an upright one; any other
        // place by 4.
        const float war = IsWide() ? NearWar : NearWarUpright; // invitations stand below it there
        SubMap->Focus = FreeMiddle(isMap);
        SubMap->ScaleMap(sub.GetTransform().LocalPosition().XY(), isMap ? war : NearChapter, false);
    }

    void CenterMapController::UnselectSub()
    {
        CenterRatingController::I->RatingMove(false);
        SelectedSubLocation = nullptr;
        HidePlayers();
        Invites.Hide();
        // The selection, lists and invitations are cleared even without a chapter map; what
        // follows needs one.
        if (!SubMap)
            return;
        SubMap->ScaleMap();
        // Brings back both the neighbours hidden by ChapterMapClick and the chosen place that
        // OnLocationWar may have hidden.
        for (const auto& place : SubMap->SubLocations)
            place->SetActive(true);
    }

    void CenterMapController::CloseSubMap()
    {
        // Unselect comes first: it resets the zoom and brings back the locations that FadePlanet
        // had faded out.
        Unselect();
        FadePlanet(1);
        if (SubMap)
            SubMap->DestroyObject();
        SubMap = nullptr;
        // The panel still shows a place of the map just closed, so it gets the general rating
        // before it moves back.
        CenterRatingController::I->ShowRating(); // no place of that map
        CenterRatingController::I->RatingMove(true);
    }

    // They belong beside the place that he has chosen. Who answers a friend's invitation has them sent, too.
    void CenterMapController::OnSocialInvites(const std::vector<SocialInviteInfo>& invites)
    {
        // The answer may come after the place has been given up, and then has nowhere to stand.
        if (!SelectedSubLocation)
            return;
        Invites.ShowAll(invites, *InvitesPrefab, *InvitesRoot,
                        [](const SocialInviteInfo& invite, SocialInviteController& view) { view.Show(invite); });
        // The information gives way to the invitations; an empty answer leaves it open.
        if (!invites.empty())
            LocationInfo->SetActive(false);
    }

    // ---- the best of a war ----

    LocationWarPlayersController& CenterMapController::PlayersList(Link<LocationWarPlayersController>& list, float x)
    {
        // Each list is created at its first use and kept in the caller's link, then shown again
        // and again.
        if (!list)
            list = Clone(PlayersByPrefab, {.Parent = &GetObject()});
        // Each time: the device may have been turned since.
        auto& area = *list->GetComponent<Rectangle>();
        const auto& page = *GetComponent<Rectangle>();
        // Half of what the page is taller than the list: with 1000 and 700 it may rise by 150, so
        // the wished 200 becomes 150.
        const float highest = (page.Height() - area.Height()) / 2;
        if (IsWide())
        {
            // As far aside and up as the page reaches.
            const float right = page.Width() / 2 - area.Width() * (1 - area.Pivot().X);
            // Both lists give way by the same amount, which keeps their distance of 350. If the
            // edge allows 550, the outer list moves from 570 to 550 and the inner one from 220 to
            // 200.
            area.SetPosition({std::min(x, right - ByDaysX + x), std::min(ListsHeight, highest)});
        }
        else
        {
            // Side by side in the place of the war's card, above the invitations.
            const float aside = (area.Width() + ListsGap) / 2, toPivot = area.Width() * (area.Pivot().X - 0.5F);
            // Lists 300 wide stand 158 to either side of the middle, which leaves the gap of 16.
            // The side is chosen by comparing x with ByCpX, so callers must pass that very
            // constant for the left one.
            area.SetPosition({toPivot + (x == ByCpX ? -aside : aside), std::min(ListsHeightUpright, highest)});
        }
        return *list;
    }

    void CenterMapController::OnLocationWar(const Ref<LocationWar>& war)
    {
        PlayersList(PlayersByCp, ByCpX).Show(war->PlayersByCP, TextResource::Чемпионы);
        PlayersList(PlayersByDays, ByDaysX).Show(war->PlayersByDays, TextResource::Ветераны);
        if (!IsWide() && SelectedSubLocation)
            SelectedSubLocation->SetActive(false); // until the way back
    }

    void CenterMapController::HidePlayers()
    {
        // The lists are hidden but not destroyed, and PlayersList finds them again for the next
        // war. One that was never opened is passed over.
        for (const auto& list : {PlayersByCp, PlayersByDays})
            if (list)
                list->SetActive(false);
    }
}
