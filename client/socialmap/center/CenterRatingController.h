#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ERatingOrder : int;
    enum class EWarState : int;
    struct ChatUserResult;
    struct Location;
    struct LocationTask;
    struct UserListResult;
}

namespace Trelvane::Client
{
    struct LocationInfoController;
    struct LocationTargetController;
    struct RatingUserItemController;

    // The panel beside the planet: the best players, or the chosen location with its tasks, its history and the button
    // that lands the hero there.
    struct CenterRatingController : Component
    {
        enum class EState // the page
        {
            Info,
            Rating,
            History
        };

        static inline Link<CenterRatingController> I;

        Required<Button> ChallangeButton;
        Required<Text> PowerIco; // what it costs
        Required<Text> ChallangeText;
        Color ChallangeTextColor;
        PoolInstancer<Ref<ChatUserResult>, RatingUserItemController> Users;
        Required<RatingUserItemController> UserPrefab;
        Required<Object> UserRoot;
        Required<LocationInfoController> LocationInfo;
        Required<Button> CancelButton;
        Required<Text> Title, TitleTimer;
        Required<Text> HistoryText;
        Required<Object> HistoryRoot;
        Required<Object> MapTargetsGroup, MapTargetsRoot;
        PoolInstancer<Ref<const LocationTask>, LocationTargetController> LocationTargets;
        Required<Object> MainButtons; // of the ratings, while no location is chosen
        Required<Button> CPButton, MainButton, SaveButton, ExploreButton;
        Required<Object> LocationButtons;
        Required<Button> MissionButton, TimeButton, TimeCPButton, HistoryButton, VeteransButton;
        ERatingOrder Order{}; // that was asked for last
        Ref<const Common::Location> Location;
        EWarState State{}; // of the chosen place's war
        Required<Image> Selector;
        Link<LocationTargetController> SelectedTarget;
        Required<Image> LifeImage;
        Required<Rectangle> Panel; // slides out of sight
        Required<Object> Unchosen; // in the place of the challenge

        FIELDS_AFTER(Component, ChallangeButton, PowerIco, ChallangeText, UserPrefab, UserRoot, LocationInfo,
                     CancelButton, Title, TitleTimer, HistoryText, HistoryRoot, MapTargetsGroup, MapTargetsRoot,
                     MainButtons, CPButton, MainButton, SaveButton, ExploreButton, LocationButtons, MissionButton,
                     TimeButton, TimeCPButton, HistoryButton, VeteransButton, Selector, LifeImage, Panel, Unchosen)

        void ShowLocationInfo(const Ref<const Common::Location>& location, bool show, EWarState state);
        void ShowLocationInfo(const Ref<const Common::Location>& location, bool show);
        void ShowRating(); // that of all players, in place of a location
        void ShowLocationHistory(const Common::Location& location);
        void SelectTarget(LocationTargetController& target, float time);
        void RatingMove(bool show);
        static bool GetHasLife(); // one to spare
        static bool HasPower();   // for a landing where nobody fights

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;

    private:
        void GetRating(ERatingOrder order);
        void GetRatingL(ERatingOrder order);
        void SwitchActive(EState state);
        void OnUserListEvent(const UserListResult& list);
        void ShowRewards(const UserListResult& list);
        void ShowChallange(bool isMap);
        bool CanEnter() const;
        bool CostsPower() const;
        bool CostsLife() const;
        bool LacksLife() const; // each landing needs one to spare, also where it is paid in power
        std::string GetLandText() const;
        Routine LifeTimer();
        void GoToNewLocation();
        void Cancel();

        RoutineLink lifeTimer_;
    };
}
