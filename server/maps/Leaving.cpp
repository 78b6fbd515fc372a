// What a player gets for a map, and leaving it for good.

#include "base/Guid.h"
#include "common/player/Player.h"
#include "common/player/bonuses/Unlocking.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/player/rewards/WinResult.h"
#include "common/player/shop/StarterPack.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Maps.h"
#include "server/maps/Wars.h"
#include "server/operations/Operations.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/requests/Ratings.h"
#include "server/requests/Told.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"
#include "server/story/Story.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr Allowance::Bounds PlacesOfADay{.InStore = 12, .RefillsIn = 86'400};

        // What belongs to the land comes home before it goes.
        Outcome LeaveMap(Request& request)
        {
            if (!request.Me().Map->Exists())
                return Done;
            if (const auto who = ActOnSocialMap(request, request.Me()))
                TakeTestProgress(request.Me(), who->Me); // his persons may wait on there
            LeaveWar(request);
            const auto home = RecallParties(request);
            if (home.IsDone())
                EndLocation(request);
            return home;
        }

        // A place pays some of its bonuses each time, and nobody wins so many in a day as a client may claim. Asked
        // before its first payment.
        bool TryClaimPlace(Request& request)
        {
            return request.Me().Ledger->Places.Take(1, PlacesOfADay) > 0;
        }

        Outcome TellUnpaid(Request& request)
        {
            TellOther(request, request.Me().Id(), "за сутки взято слишком много мест, за это награды нет");
            return Done;
        }

        bool EndsWithLand(const AnyItem& item)
        {
            return (item.Type == EVictoryPrizeType::Bonus && EnumsExtensions::IsBuilding(item.GetBonus())) ||
                   (item.Type == EVictoryPrizeType::Currency && item.GetCurrency() == ECurrency::DronYellow);
        }

        // Of the mission's prizes that he has fetched already, what he still holds.
        void KeepFetched(Request& request)
        {
            const auto& targets = *request.ReadHolding().Targets;
            const auto task = targets.GetLocationTask();
            const auto place = request.ReadPlayer().Locations->Get(request.ReadPlayer().Location);
            std::vector<AnyItem> fetched;
            for (int i = 0; i < std::min<int>(targets.TakedBonuses, std::ssize(task->Bonuses)); ++i)
                if (const auto& prize = task->Bonuses[static_cast<size_t>(i)];
                    EndsWithLand(prize) && task->IsCanTakeBonus(place.get(), i))
                    fetched.push_back(prize);
            fetched = AnyItem::GroupItems(fetched);
            for (auto& prize : fetched)
                prize.Count = std::min(prize.Count, request.ReadParams().GetCount(prize));
            KeepForNextLand(request.Me(), fetched);
        }

        // Those that he has reached and not fetched, on a land that he gives up.
        Outcome PayReached(Request& request)
        {
            auto& holding = request.Holding();
            auto prizes = holding.Targets->TakeBonuses(request.Player(), holding);
            KeepForNextLand(request.Me(), prizes);
            return Receive(request, prizes, ECurrencySource::War);
        }

        // Before the map is left: that clears his days, and his rank with his goals.
        Outcome PayVictory(Request& request)
        {
            auto& player = request.Player();
            auto& holding = request.Holding();
            auto& targets = *holding.Targets;
            const auto& location = request.ReadTerra().GetLocation();
            Ratings::FindPlaces(request);
            WinResult result(player, &holding, true);
            result.Location = location.Id;
            const int finishes = player.Locations->Open(location.Id)->Count;
            const auto bonuses = targets.TakeBonuses(player, holding); // those that he has not fetched
            if (player.Locations->Get(location.Id)->Count == finishes) // the last bonus finishes it too
                player.Locations->Finish(location.Id, targets.GetTargetCount(location));
            const auto place = player.Locations->Get(location.Id);
            place->LastTask = std::max(place->LastTask, targets.LocationTask); // an earlier one can be won again
            ++player.Results.Maps;

            result.Prizes = Career::DrawPrizes(request);
            result.BigPrizes = Unlocking::GetNextPrizes(player.Unlock); // he spends his days on them
            auto goods = result.Prizes;
            std::ranges::copy(bonuses, std::back_inserter(goods));
            std::ranges::copy(Career::GetRewards(request), std::back_inserter(goods));
            KeepForNextLand(request.Me(), goods);
            if (const auto given = Receive(request, goods, ECurrencySource::War); !given.IsDone())
                return given;
            request.Send(EventCode::WinResult, result);
            return Done;
        }

        // He gives the map up, or has won it.
        Outcome EndGame(Request& request)
        {
            if (const auto left = FinishMap(request); !left.IsDone())
                return left;
            request.Me().Map->Replace(nullptr);
            request.By().IsInWorld = false;
            SendInventory(request);
            if (request.ReadPlayer().Tutorial.IsTutorialStart()) // a developer has set the story back to its beginning
            {
                BeginStory(request);
                return Done;
            }
            // He chooses the next location on the planet's map, but begins a chapter of the story anew.
            auto& player = request.Player();
            player.CurrentTerra = TutorialOptoinsExt::IsTutorial(player.Tutorial.TutorialStep) ? NewGuid() : "";
            FindInvites(request);
            request.Send(EventCode::Friends, *request.Me().Friends);
            SendProfile(request);
            return Done;
        }

        Outcome TakeLocationBonus(Request& request)
        {
            // A refusal would take the words back with everything else: so it is asked before anything is paid.
            const bool isChapter = request.ReadTerra().IsChapter();
            if (!isChapter && request.ReadHolding().Targets->TakedBonuses == 0 && !TryClaimPlace(request))
                return TellUnpaid(request);
            auto& holding = request.Holding();
            auto bonuses = holding.Targets->TakeBonuses(request.Player(), holding);
            if (isChapter)
            {
                // Whoever begins it anew has had those of its steps.
                const auto step = NameOf(request.ReadTerra().Location) + std::to_string(holding.Targets->TakedBonuses);
                if (!bonuses.empty() && !request.Me().Ledger->PaysFirstTime(step))
                    bonuses.clear();
            }
            request.Send(EventCode::Targets, *holding.Targets);
            return Receive(request, bonuses, ECurrencySource::War);
        }
    }

    void EndLocation(Request& request)
    {
        auto& player = request.Player();
        const auto told = request.Events.size();
        TakeOrdersAlong(request);
        TakeYields(request);
        Bosses::TakeLeftChests(request); // they count for quests, and both count for goals
        Quests::TakeDone(request);
        Quests::TakeGoals(request);
        request.Events.resize(told); // his profile and his bag follow
        Career::CountMap(request);
        StarterPack::KeepDays(player);
        player.Rating.EndLocation(*request.ReadHolding().Targets);
        for (const auto& hero : player.Characters)
            hero->Rating.EndLocation();
    }

    void KeepForNextLand(Profile& profile, std::vector<AnyItem>& goods)
    {
        for (const auto& item : goods)
            if (!EndsWithLand(item) || item.Count < 1)
                continue;
            else if (item.Type == EVictoryPrizeType::Bonus)
                profile.Ledger->Kits[item.GetBonus()] += item.Count;
            else
                profile.Ledger->Drones += item.Count;
        std::erase_if(goods, &EndsWithLand);
    }

    Outcome FinishMap(Request& request)
    {
        if (!request.Me().Map->Exists() || request.ReadTerra().IsChapter())
            return LeaveMap(request);
        const auto& targets = *request.ReadHolding().Targets;
        KeepFetched(request);
        const bool hasWon = targets.IsTargetCompleted();
        if (!hasWon && targets.GetTargetBonusesOpenCount(request.ReadPlayer()) <= 0)
            return LeaveMap(request);
        if (targets.TakedBonuses == 0 && !TryClaimPlace(request))
            TellUnpaid(request);
        else if (const auto paid = hasWon ? PayVictory(request) : PayReached(request); !paid.IsDone())
            return paid;
        return LeaveMap(request);
    }

    void AddLeavingRequests(RequestTable& table)
    {
        table.Command(EServerCommand::EndOfGame, EAsker::Hero, &EndGame);
        table.Command(EServerCommand::TakeLocationBonus, EAsker::OnMap, &TakeLocationBonus);
    }
}
