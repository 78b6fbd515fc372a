/*
 * Runs the panel beside the planet, which shows a rating, a chosen location with its targets, or
 * the history of that location, and below them the button that lands the hero. Location and State
 * hold what is chosen; ShowLocationInfo stores the location, switches the parts of the panel and
 * ends in ShowChallange, which works out price, text and usability of the button. Ratings are only
 * requested here and come back later through OnUserListEvent, which may drop the chosen location.
 * GoToNewLocation then buys missing lives, moves the planet closer or leaves for the land.
 */
#include "client/socialmap/center/CenterRatingController.h"

#include "base/Records.h"
#include "client/chat/people/RatingUserItemController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/menu/HelperController.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/lobby/LobbyController.h"
#include "client/socialmap/center/CenterMapController.h"
#include "client/socialmap/center/CenterMapImage.h"
#include "client/socialmap/center/LeavingLand.h"
#include "client/socialmap/center/LocationButtonController.h"
#include "client/socialmap/center/LocationInfoController.h"
#include "client/socialmap/center/LocationTargetController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "common/operations/LocationWar.h"
#include "common/player/Player.h"
#include "common/player/TimeToDate.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/protocol/results/UserListResult.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/StringExtensions.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CenterRatingController)

    using Page = CenterRatingController::EState;

    namespace
    {
        constexpr int TopCount = 5;
        constexpr int LivesToLand = 2, PowerToLand = 10;
        constexpr float PanelAway = -1500;

        // The ratings of a location come after those of all players.
        bool IsOfLocation(ERatingOrder order)
        {
            // Both checks lean on the order of the ERatingOrder values, so a new value has to be
            // put on the right side of Time and within CP to Day if it is a rating.
            return order >= ERatingOrder::Time;
        }

        // The other lists are those of the chat and of the neighbours' map.
        bool IsRating(ERatingOrder order)
        {
            return order >= ERatingOrder::CP && order <= ERatingOrder::Day;
        }

        bool IsDecided(EWarState state)
        {
            return state == EWarState::PlayersWin || state == EWarState::BossWin;
        }

        // Their landing opens the maps around them.
        bool HasMapsNear(const Location& location)
        {
            return location.Id == ELocation::L5Kovcheg || location.Id == ELocation::L5More;
        }

        Ref<Sprite> RewardFor(const UserListResult& list, int place, const Location* location)
        {
            constexpr int rewarded = 3;
            // Places count from 1 and the bonuses of a rating must follow one another: place 2 of
            // Main gives RatingMain1 + 1, place 4 gives nothing.
            const auto ofPlace = [place](EBonus first)
            {
                return place <= rewarded ? ImageExt::GetSprite(static_cast<EBonus>(ToNumber(first) + place - 1))
                                         : nullptr;
            };
            const bool isMap = location && location->IsMap();
            // Rewards in currency do not depend on the place, but they are left out while a map is
            // chosen.
            const auto forAll = [isMap](ECurrency currency) { return isMap ? nullptr : ImageExt::GetSprite(currency); };
            switch (list.Group)
            {
            case ERatingOrder::CP: return forAll(ECurrency::BossKeys);
            case ERatingOrder::Main: return ofPlace(EBonus::RatingMain1);
            case ERatingOrder::Save: return ofPlace(EBonus::RatingSave1);
            case ERatingOrder::Explore: return ofPlace(EBonus::RatingExplore1);
            case ERatingOrder::Time: return location ? forAll(location->RewardDays) : nullptr;
            case ERatingOrder::TimeCp: return location ? forAll(location->RewardCP) : nullptr;
            default: return nullptr;
            }
        }

        std::string GetTitleTimer(ERatingOrder order)
        {
            const bool isShort =
                order == ERatingOrder::Main || order == ERatingOrder::Save || order == ERatingOrder::Explore;
            // Ratings of a location have no end here: they get 0 and so an empty timer.
            const int left = order == ERatingOrder::CP ? TimeToDate::RatingMonth.GetTimeToRatingFinish()
                             : isShort                 ? TimeToDate::Rating2Weeks.GetTimeToRatingFinish()
                                                       : 0;
            return left > 0 ? Times::ToTimeStringDHM(left) : ""; // none on the day of its end
        }
    }

    // ---- life ----

    void CenterRatingController::OnWake()
    {
        I = this;
        // ShowChallange tints the text, so the colour of the template is kept to start from again.
        ChallangeTextColor = ChallangeText->Color;
        ChallangeText->Content = "";
    }

    void CenterRatingController::OnStart()
    {
        const auto bind = [](Button& button, auto action) { SceneComponentsExt::SetOnClick(button, action); };
        bind(*CPButton, [this] { GetRating(ERatingOrder::CP); });
        bind(*MainButton, [this] { GetRating(ERatingOrder::Main); });
        bind(*SaveButton, [this] { GetRating(ERatingOrder::Save); });
        bind(*ExploreButton, [this] { GetRating(ERatingOrder::Explore); });
        bind(*MissionButton, [this] { ShowLocationInfo(Location, true); });
        bind(*TimeButton, [this] { GetRatingL(ERatingOrder::Time); });
        bind(*TimeCPButton, [this] { GetRatingL(ERatingOrder::TimeCp); });
        bind(*HistoryButton, [this] { ShowLocationHistory(*Location); });
        bind(*VeteransButton, [this] { ServerController::Game->SendGetLocationPlayers(Location->Id); });
        bind(*ChallangeButton, [this] { GoToNewLocation(); });
        bind(*CancelButton, [this] { Cancel(); });
        GetRating(ERatingOrder::CP);
        ShowLocationInfo(Location, false); // what needs one is hidden, also while the server is silent
    }

    void CenterRatingController::OnEnable()
    {
        Listen(ServerController::Game->OnUserListEvent, &CenterRatingController::OnUserListEvent);
        Listen(ServerController::Game->OnDisconnect, // the land that he has asked for does not come then
               [this] { ShowChallange(Location && Location->IsMap()); });
        // ShowChallange also starts the countdown anew if lives are still lacking.
        if (Location)
            ShowChallange(Location->IsMap()); // the time to his next life stood still meanwhile
        CancelButton->SetActive(!StoryRules::MapHasOnlyChapters());
        auto& screens = *UIController::I;
        const bool isInMenu = screens.ActiveUI() == EScreen::InnerUI;
        screens.SetStatusFastAndSend(ESubScreen::InnerMap);
        // The lobby shows this page too, and there the menu may not exist.
        if (isInMenu && InnerUIController::I)
            InnerUIController::I->Helper->CheckNeedForHint("InnerMap");
    }

    void CenterRatingController::SwitchActive(EState state)
    {
        const bool isMap = Location && Location->IsMap();
        // Reads Location, so that has to be set before. Info has two faces: a map shows its
        // targets, another location its description, and without a location both stay hidden.
        LocationInfo->SetActive(state == Page::Info && Location && !isMap);
        MapTargetsGroup->SetActive(state == Page::Info && isMap);
        UserRoot->Parent()->SetActive(state == Page::Rating); // with its bar and the picture beside it
        HistoryRoot->SetActive(state == Page::History);
    }

    // ---- ratings ----

    void CenterRatingController::GetRating(ERatingOrder order)
    {
        // Order is what was asked for last, not what is on show; Cancel looks at it to decide how
        // far back to go.
        Order = order;
        ServerController::Game->SendGetRating(order, ELocation::None, TopCount, 0);
    }

    void CenterRatingController::ShowRating()
    {
        GetRating(ERatingOrder::CP);
        // The location is dropped at once, without waiting for the server, and the title is taken
        // from Order, which GetRating has just set to CP.
        ShowLocationInfo(nullptr, false); // however late the answer comes
        Title->Content = TextLocalExt::GetText(Order);
    }

    // Needs a chosen Location, since its id goes into the request.
    void CenterRatingController::GetRatingL(ERatingOrder order)
    {
        Order = order;
        ServerController::Game->SendGetRating(order, Location->Id, TopCount, 0);
    }

    void CenterRatingController::OnUserListEvent(const UserListResult& list)
    {
        // The same event brings lists that belong to other views; they must not touch this panel.
        if (!IsRating(list.Group))
            return;
        int position = 0;
        Users.ShowAll(list.Players, *UserPrefab, *UserRoot,
                      [&position](const auto& user, RatingUserItemController& row) { row.Show(user, ++position); });
        // The rewards are laid on the rows that are active, so the rows have to be filled first.
        ShowRewards(list);
        // A rating of all players ends the choice of a location, which brings the main buttons
        // back and hides the challenge.
        if (!IsOfLocation(list.Group))
            Location = nullptr;
        ShowLocationInfo(Location, false);
        Title->Content = TextLocalExt::GetText(list.Group);
        // Set after ShowLocationInfo, which empties the timer. Title and timer follow the group of
        // the list that came, not Order, so they fit the rows even if another rating has been
        // asked for since.
        TitleTimer->Content = GetTitleTimer(list.Group);
    }

    void CenterRatingController::ShowRewards(const UserListResult& list)
    {
        int place = 0;
        Users.ForAllActive(
            [&](RatingUserItemController& row)
            {
                // The place is counted for each active row, with or without a reward, so it stays
                // in step with the position shown there.
                if (const auto reward = RewardFor(list, ++place, Location.get()))
                    row.ShowReward(reward);
            });
    }

    // ---- a location ----

    void CenterRatingController::ShowLocationInfo(const Ref<const Common::Location>& location, bool show,
                                                  EWarState state)
    {
        // State goes first, because the call below ends in ShowChallange, which reads it. Callers
        // of the shorter form keep the state that was set before.
        State = state;
        ShowLocationInfo(location, show);
    }

    void CenterRatingController::ShowLocationInfo(const Ref<const Common::Location>& location, bool show)
    {
        // Callers also pass the field itself, and then this changes nothing. It comes before
        // SwitchActive and ShowChallange, as both read the field.
        Location = location;
        const bool isMap = location && location->IsMap();
        // The panel slides in only for a location that is to be shown; a rating leaves it where it
        // is.
        if (location && show)
            RatingMove(true);
        SwitchActive(show ? Page::Info : Page::Rating);
        if (show)
        {
            const auto name = location ? TextLocalExt::LoadInfo(location->Id).Name : "";
            Title->Content = name.empty() ? LocalText::Get("PlanetMission") : StringExtensions::ToUpper(name);
        }
        TitleTimer->Content = "";
        MainButtons->SetActive(!location);
        HistoryButton->SetActive(isMap);
        VeteransButton->SetActive(isMap);
        LocationButtons->SetActive(isMap || (location && location->Group == ELocationGroup::Location));
        if (location && show)
        {
            // Only maps and chapters list their tasks as targets; for other locations the list is
            // not touched.
            const bool isOpen = isMap || location->Group == ELocationGroup::Chapter;
            LocationInfo->Show(location.get(), isOpen, isOpen);
            if (isOpen)
                LocationTargets.ShowInExists(location->LocationTasks, *MapTargetsRoot,
                                             [&location](const auto& task, LocationTargetController& view)
                                             { view.Show(*location, task, nullptr); });
            Selector->SetActive(false);
            // A target chosen earlier belongs to the former list; if it were kept, GoToNewLocation
            // would send its task along with the new location.
            SelectedTarget = nullptr;
        }
        ShowChallange(isMap);
    }

    void CenterRatingController::ShowLocationHistory(const Common::Location& location)
    {
        const auto known = PlayerModel::I->Player->Locations->Get(location.Id);
        const auto last = known ? known->LastTask : ETask::None;
        std::vector<std::string> passed;
        // Counts on task ids growing in the order in which they are fulfilled: with a last task of
        // 12, the tasks 10, 11 and 12 are told and 13 is not.
        for (const auto& task : location.LocationTasks)
            if (task->Id <= last)
                passed.push_back(TextLocalExt::LoadInfo(task->Id).FullInfoFormat());
        HistoryText->Content = StringExtensions::ToStringJoin(
            std::vector{
                StringExtensions::InColor(LocalText::Get("PlanetIntelligence"), "F80"),
                LocalText::Get("PlanetSize", location.Width, location.Height),
                LocalText::Get("PlanetThreat", StringExtensions::InColor(location.GetAllBossesString(), "F00")) + "\n",
                TextLocalExt::LoadInfo(location.Id).Description + "\n", StringExtensions::ToStringJoin(passed, "\n\n")},
            "\n");
        SwitchActive(Page::History);
        GameEvents::OnShowInfo(NameOf(location.Id));
    }

    void CenterRatingController::SelectTarget(LocationTargetController& target, float time)
    {
        SelectedTarget = &target;
        Selector->SetActive(true);
        auto& area = Selector->Area();
        area.Refresh(); // it is where its template has put it, before it moves
        area.GetObject().SetParent(&target.GetObject());
        area.SetAnchors({0, 0}, {1, 1}); // it grows with the target when the device is turned
        area.SetSizeDelta({});
        // Local zero is measured from the new parent, so the frame must already hang below the
        // target; it then slides there from the target chosen before.
        Tweens::MoveLocal(Selector->GetTransform(), {}, time);
    }

    void CenterRatingController::RatingMove(bool show)
    {
        // A slide still under way is stopped first, or its end could hide a panel that has just
        // been called back.
        Tweens::Kill(*Panel);
        if (show)
            Panel->SetActive(true);
        // Coming in, the panel is active before it moves; going out, it is switched off only when
        // it has arrived, so the slide can be seen both ways.
        Tweens::Move(*Panel, EAxis::X, show ? 0 : PanelAway, 1).OnDone(this, [this, show] { Panel->SetActive(show); });
    }

    // ---- the challenge ----

    bool CenterRatingController::GetHasLife()
    {
        return PlayerModel::I->Player->Currencies.GetLifes() >= LivesToLand;
    }

    bool CenterRatingController::HasPower()
    {
        return PlayerModel::I->GetMoney(ECurrency::Power) > PowerToLand;
    }

    bool CenterRatingController::CanEnter() const
    {
        if (!Location || PlayerModel::I->Character->Level < Location->NeedLevel)
            return false;
        // In the state Group both sides must agree: while the map has only chapters just L5More
        // can be entered, and otherwise each location but L5More. In the other states the level
        // alone decides.
        return State != EWarState::Group || (Location->Id == ELocation::L5More) == StoryRules::MapHasOnlyChapters();
    }

    bool CenterRatingController::CostsPower() const
    {
        // A war that is won by either side costs power instead of lives, except at
        // L5KovchegPlayers.
        return IsDecided(State) && (!Location || Location->Id != ELocation::L5KovchegPlayers);
    }

    // A chapter can be begun anew for nothing.
    bool CenterRatingController::CostsLife() const
    {
        return !CostsPower() && Location && Location->Group != ELocationGroup::Chapter;
    }

    bool CenterRatingController::LacksLife() const
    {
        // State is not asked here: two lives must be at hand even where the price is power.
        return Location && Location->Group != ELocationGroup::Chapter && !GetHasLife();
    }

    // Can be called again at any time: it sets every part anew from Location, State and what the
    // player owns, and replaces the tint and the countdown of the call before.
    void CenterRatingController::ShowChallange(bool isMap)
    {
        constexpr float half = 0.5F, edge = 2;

        const bool canEnter = CanEnter();
        const bool costsLife = CostsLife(), lacksLife = LacksLife();
        PowerIco->SetActive(canEnter && CostsPower());
        PowerIco->Content = std::to_string(PowerToLand);
        LifeImage->SetActive(canEnter && costsLife);
        ChallangeButton->SetActive(Location != nullptr);
        Unchosen->SetActive(!Location);
        // Lacking lives do not switch the button off, since pressing it is the way to buy them;
        // lacking power does.
        ChallangeButton->SetInteractable(canEnter && (!CostsPower() || HasPower()));
        const bool isTooWeak = Location && PlayerModel::I->Character->Level < Location->NeedLevel;
        // The first reason that holds is told: level, then lives, and only then what kind of land
        // it is.
        ChallangeText->Content = isTooWeak ? TextResource::ДостигнитеУровня + " " + std::to_string(Location->NeedLevel)
                                 : lacksLife ? TextResource::ДляНовойВысадкиТребуетсяСвободныйКлон
                                 : isMap     ? GetLandText()
                                 : Location  ? TextResource::СпуститьсяВСектор
                                             : "";
        // The old tint has to end before the colour is put back, or it would go on changing it.
        Tweens::Kill(*ChallangeText);
        ChallangeText->Color = ChallangeTextColor;
        ChallangeText->OutlineWidth = 0;
        if (canEnter && costsLife && !lacksLife) // only light letters need an edge
            Tweens::Tint(*ChallangeText, Color::White, 1)
                .SetLoops(-1, ELoop::Restart)
                .OnStep(this, [this] { ChallangeText->OutlineWidth = ChallangeText->Color.G > half ? edge : 0; });
        // At most one countdown may write into the text. Someone whose level is too low gets none,
        // so the line about the level is not overwritten.
        lifeTimer_.Stop();
        if (canEnter && lacksLife)
            lifeTimer_ = Run(LifeTimer());
    }

    std::string CenterRatingController::GetLandText() const
    {
        switch (State)
        {
        case EWarState::Battle: return TextResource::ПриземлитьсяВЗонуКонфликта;
        case EWarState::PlayersWin: return TextResource::ЗахваченнаяТерритория;
        default: return TextResource::ТерриторияПротивника;
        }
    }

    // Waits before it writes, so the line about the missing clone stands for the first second and
    // then gives way to the time left.
    Routine CenterRatingController::LifeTimer()
    {
        while (!GetHasLife())
        {
            co_await Seconds{1};
            ChallangeText->Content = Times::ToTimeStringHMS(PlayerModel::I->Player->Currencies.GetLifeRestore());
        }
        // The handle is emptied first, because ShowChallange stops whatever it holds, and that
        // would be this very routine.
        lifeTimer_ = {};
        ShowChallange(Location && Location->IsMap());
    }

    void CenterRatingController::GoToNewLocation()
    {
        if (!Location) // he has looked at the ratings while he bought the life for it
            return;
        if (LacksLife())
        {
            PlayerModel::I->TryBuy(LivesToLand, ECurrency::Life,
                                   []
                                   {
                                       if (I && GetHasLife())
                                           I->GoToNewLocation();
                                   });
            return;
        }
        auto& page = *CenterMapController::I;
        constexpr float near = 8;
        // These locations are not landed on from here: the planet comes near, so that the maps
        // around them can be chosen.
        if (HasMapsNear(*Location))
        {
            // Both must have a button on the planet, as the result of the search is used directly.
            const auto button = std::ranges::find(page.Map->Locations, Location->Id,
                                                  [](const auto& place) { return place->LocationId; });
            // With Focus at zero and a button at (10, 5), the planet goes to (-80, -40) and the
            // button rests in the focus.
            const auto place = page.Map->PlaceFor((*button)->GetTransform().LocalPosition().XY(), near);
            return page.ShowLocationNear(*Location, place.X, place.Y, near);
        }
        // Without a chosen target, or with one that has no task, the landing carries ETask::None.
        const auto task = SelectedTarget && SelectedTarget->Task ? SelectedTarget->Task->Id : ETask::None;
        LeaveLand(
            [self = Link(this), id = Location->Id, task]
            {
                if (self)
                    self->ChallangeButton->SetInteractable(false); // until the land comes
                UIController::I->GoToNewLocation(id, task);
            });
    }

    // Goes back one step at a time. From a map or chapter it returns to the location around it,
    // from a location or another rating to the CP rating, and from there to the lobby, if there is
    // one and no location is selected on the planet. With Main on show and nothing chosen, the
    // first press brings CP and the second the lobby.
    void CenterRatingController::Cancel()
    {
        const auto shown = Location;
        auto& page = *CenterMapController::I;
        if (shown && (shown->Group == ELocationGroup::Chapter || shown->IsMap()))
            return page.UnselectSub(); // the panel goes as it is
        if (Order != ERatingOrder::CP || shown)
            ShowRating();
        else if (!page.SelectedLocation && LobbyController::I)
            LobbyController::I->ShowLobby(1.5F);
        page.Unselect();
    }
}
