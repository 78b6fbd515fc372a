#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/protocol/people/SocialInvite.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/time/Tween.h"

namespace Trelvane::Common
{
    enum class EWarState : int;
    struct Location;
    struct LocationWar;
}

namespace Trelvane::Client
{
    struct CenterMapImage;
    struct LocationButtonController;
    struct LocationWarPlayersController;
    struct SocialInviteController;
    struct SubLocationButtonController;

    // The page with the planet, in the hero menu and in the lobby. A location that is chosen comes near; the challenge
    // of the panel beside it (CenterRatingController) opens the map of its places, or lands the hero.
    struct CenterMapController : Component
    {
        static inline Link<CenterMapController> I;

        Required<CenterMapImage> Map; // the planet
        Required<Object> SubMapRoot;
        Link<CenterMapImage> SubMap; // the open map of a location's places
        Link<LocationButtonController> SelectedLocation;
        Link<SubLocationButtonController> SelectedSubLocation;
        Required<Button> BackMoonButton; // closes the map of places
        Event<> OnSelectLocation;
        Required<Object> LocationInfo;
        Required<Image> LocationInfoImage;
        Required<Text> LocationInfoText;
        Required<Transform> PlayerPosition; // the marker; its first child pulses
        Required<Text> PlayerDays;
        Required<Button> InfoButton;
        Required<LocationWarPlayersController> PlayersByPrefab;
        Link<LocationWarPlayersController> PlayersByCp, PlayersByDays; // made when they are first needed
        PoolInstancer<SocialInviteInfo, SocialInviteController> Invites;
        Required<SocialInviteController> InvitesPrefab;
        Required<Object> InvitesRoot;

        FIELDS_AFTER(Component, Map, SubMapRoot, BackMoonButton, LocationInfo, LocationInfoImage, LocationInfoText,
                     PlayerPosition, PlayerDays, InfoButton, PlayersByPrefab, InvitesPrefab, InvitesRoot)

        void Show();
        LocationButtonController& ShowLocation(LocationButtonController& v);
        void ShowLocationNear(const Location& location, float x, float y, float scale);
        void OpenChapterMap(const Location& location);
        void ChapterMapClick(SubLocationButtonController& sub, EWarState state);
        void Unselect();
        void UnselectSub();
        void CloseSubMap();
        void FadeIn(float seconds); // the whole page
        void FadePlanet(float to);  // with all that lies on it
        void HideUnselectedLocations(bool hide);
        static void ShowSubLocation(const LocationButtonController* v, bool show);
        void ShowInfo(const Location& m);
        void ShowPlayerPosition(LocationButtonController& l);
        void HidePlayers();
        void Help(const std::function<Object*()>& locationButton); // newcomers are shown where to go
        void OnLocationWar(const Ref<LocationWar>& war);
        void OnSocialInvites(const std::vector<SocialInviteInfo>& invites);

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;
        void OnFrame() override;

    private:
        bool IsWide() const;
        void Select(LocationButtonController& v);
        void SwitchInfo();
        void ComeNear(const LocationButtonController& v);
        void ComeNear(const SubLocationButtonController& sub);
        Vector2 FreeMiddle(bool hasLists) const; // of the room that the panel beside it leaves
        LocationWarPlayersController& PlayersList(Link<LocationWarPlayersController>& list, float x);
        void FadeLocation(LocationButtonController& v, float to, std::optional<float> from = {});

        bool wasWide_ = false;
        Tween fadingIn_;
        std::vector<std::pair<Link<Graphic>, float>> opacities_; // of a location's parts while it is seen
    };
}
