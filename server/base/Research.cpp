// How a base grows better: researches, forms, unlocks, and the bonuses that shorten the way.

#include "common/equipment/ERarety.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CollectionsExtensions.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // The shared end of a level, whether its time ran out or was bought off. The moment is
        // noted by block, and Advance uses it to recognise a late request about the same end.
        void EndLevel(Request& request, ResearchBlock& block)
        {
            request.By().ResearchEnded[ToNumber(block.Id)] = Times::Now;
            block.Speedup();
            CountDeed(request, EDeed::Research, ToNumber(block.Id));
        }

        // One request serves for both starting and ending: a block in process is completed, any
        // other is started if nothing speaks against it.
        Outcome Advance(Request& request, EResearchBlock kind)
        {
            if (kind == EResearchBlock::None)
                return Invalid("there is no such research");
            auto& block = request.Holding().GetBlock(kind);
            // A reference, not a copy: EndLevel writes the same entry, and the reset further down
            // has to reach it.
            auto& endedAt = request.By().ResearchEnded[ToNumber(kind)];
            if (block.IsInProcess())
            {
                // Only time that is still left costs crystals. A level whose time is over is ended
                // free of charge.
                const bool isHurried = block.ToNext > Times::Now;
                if (isHurried && !request.Player().TryBuy(ECurrency::Crystal, block.GetSpeedupCost()))
                    return TooDear;
                EndLevel(request, block);
                // A hurried end was asked for by the player himself, so no echo is to be expected.
                // Clearing the moment lets his next request start a new level at once, instead of
                // being swallowed for EchoSeconds.
                if (isHurried)
                    endedAt = 0;
            }
            else if (request.By().AreBossesCounting && // else he is just back, and has yet to hear what has ended
                     Times::Now > endedAt + Session::EchoSeconds)
            {
                // IsResearching looks at the whole holding and not at this block alone, so a
                // research elsewhere in it also prevents the start.
                if (block.Lvl >= Construction::TopResearchLevel || Construction::IsResearching(request.Holding()))
                    return Failed("this cannot be researched now");
                if (!request.Player().TryBuy(block.GetStartCost()))
                    return TooDear;
                block.Start();
            }
            // Also reached when the request was taken for an echo and nothing was changed: the
            // client then simply gets the present state.
            request.Send(EventCode::ResearchBlock, block);
            SendCurrencies(request);
            return Done;
        }

        // An empty result means that the form was taken, a Failure says why it was not. Allies and
        // drones go one form further, while the form from the request counts only for buildings.
        std::optional<Failure> TakeForm(TerraPlayer& holding, const PlayerUnlock& unlocked, EMeltType type, int id,
                                        int form)
        {
            const Failure locked{"this form is not unlocked"};
            // Strictly less, because the step leads to the next form: with form 2 unlocked an ally
            // in form 1 may go on, and one in form 2 may not.
            if (const auto ally = holding.Allies.GetAlly(static_cast<EMob>(id)); ally && type == EMeltType::Ally)
                return ally->Form < unlocked.Allies.GetForm(ally->Id) ? holding.Allies.SetNextForm(ally->Id) : locked;
            // A drone kind that is not listed among the unlocks is not held back by them. The same
            // holds for buildings below, but not for allies.
            if (const auto kind = static_cast<ECurrency>(id); type == EMeltType::Dron && IsDrone(kind))
                return !unlocked.Drons.Contains(kind) ||
                               holding.Drons.GetDronType(kind).Form < unlocked.Drons.GetForm(kind)
                           ? holding.Drons.SetNextForm(kind)
                           : locked;
            // Here the form itself is chosen rather than the next one, so the comparison includes
            // the unlocked form.
            if (const auto line = FindLine(holding, id); line && type == EMeltType::Building)
                return !unlocked.Builds.Contains(line->Id) || form <= unlocked.Builds.GetForm(line->Id)
                           ? line->TrySelectForm(form)
                           : locked;
            return Failure{"this has no forms"};
        }

        Outcome SelectForm(Request& request, EMeltType type, int id, int form)
        {
            // A set value is the refusal, so the inside of this branch is the failure and not the
            // success.
            if (const auto refusal = TakeForm(request.Holding(), request.ReadPlayer().Unlock, type, id, form))
                return Failed(refusal->Text);
            SendStock(request, type, id);
            return Done;
        }

        // ---- unlocks ----

        Outcome Unlock(Request& request, const AnyItem& item)
        {
            auto& unlocked = request.Player().Unlock;
            const bool isAlly = item.Type == EVictoryPrizeType::Mob;
            // The kind of item is tested before GetMob or GetBonus is read, and the cost table
            // must know the entry before its price is fetched below.
            if (isAlly ? !BonusUnlockData::MobCost().contains(item.GetMob())
                       : item.Type != EVictoryPrizeType::Bonus ||
                             item.GetBonus() == EBonus::TCitizensNeeds || // nothing counts for it
                             !BonusUnlockData::ProgressCost().contains(item.GetBonus()))
                return Invalid("this cannot be unlocked");
            if (isAlly ? unlocked.Allies.Contains(item.GetMob())
                       : std::ranges::count(unlocked.TreeNodes, item.GetBonus()) > 0)
                return Failed("this is unlocked already");
            const auto& price = isAlly ? BonusUnlockData::GetBonusCostUnlock(item.GetMob())
                                       : BonusUnlockData::GetBonusCostUnlock(item.GetBonus());
            // The price level must lie below the maximum of the league: with a maximum of 10,
            // level 9 can be unlocked and level 10 cannot.
            if (price.Lvl >=
                LeagueData::GetLeague(Construction::LeagueOf(request.Player(), request.ReadHolding())).MaxLevel())
                return Failed("this is of a higher league");
            // Pays only after every other check, so a refused unlock costs nothing.
            if (!unlocked.TryBuyByBonus(price))
                return TooDear;
            if (isAlly)
                unlocked.Allies.Add(item.GetMob());
            else
                unlocked.TreeNodes.push_back(item.GetBonus());
            request.Send(EventCode::Unlocks, unlocked);
            return Done;
        }

        // The bonus is counted first, then the artefact is added, and only then is the bonus
        // taken. In this order a lack of room costs the player nothing.
        Outcome MakeArtefact(Request& request, EBonus bonus)
        {
            auto& unlocked = request.Player().Unlock;
            const auto artefacts = request.Holding().ArtBonuses;
            if (unlocked.Count(bonus) < 1)
                return TooDear;
            if (!artefacts->Add(bonus, ERarety::Regular))
                return Failed("there is no room for another artefact");
            // The result needs no look, because the count above has shown that there is at least
            // one.
            unlocked.TryBuyByBonus(bonus, 1);
            request.Send(EventCode::Unlocks, unlocked);
            request.Send(EventCode::ArtBonuses, artefacts);
            return Done;
        }

        // ---- bonuses; each answers whether there was something to do ----

        template <class Unit>
        bool Train(Unit& unit, bool toNextForm, const ResearchBlock& block)
        {
            // Works for any unit with Lvl, AddXp and GetLevelForOpenNextForm, hence for allies and
            // drones alike.
            constexpr int dailyExperience = 50;

            if (!toNextForm)
                unit.AddXp(dailyExperience, block.Lvl);
            else if (unit.Lvl >= unit.GetLevelForOpenNextForm())
                return false;
            else
                unit.Lvl = unit.GetLevelForOpenNextForm();
            return true;
        }

        bool TrainAlly(Request& request, int id, bool toNextForm)
        {
            auto& allies = request.Holding().Allies;
            const auto ally = allies.GetAlly(static_cast<EMob>(id));
            // Kept to count the levels gained: from 7 to 10 the deed counts 3, and experience that
            // brings no new level counts 0.
            const int before = ally ? ally->Lvl : 0;
            if (!ally || !Train(*ally, toNextForm, allies.Block))
                return false;
            SendStock(request, EMeltType::Ally, id);
            CountDeed(request, EDeed::AllyLevel, id, ally->Lvl - before);
            return true;
        }

        bool TrainDrone(Request& request, int id, bool toNextForm)
        {
            auto& drones = request.Holding().Drons;
            const auto kind = static_cast<ECurrency>(id);
            // IsDrone guards both lookups, here and in the next test, because the id is a bare
            // number from the request.
            const int before = IsDrone(kind) ? drones.GetDronType(kind).Lvl : 0;
            if (!IsDrone(kind) || !Train(drones.GetDronType(kind), toNextForm, drones.Block))
                return false;
            SendStock(request, EMeltType::Dron, id);
            CountDeed(request, EDeed::DroneLevel, id, drones.GetDronType(kind).Lvl - before);
            return true;
        }

        bool CompleteForm(Request& request, int id)
        {
            auto& holding = request.Holding();
            auto line = FindLine(holding, id);
            // The wider list is made for the player's league, so a building type can be advanced
            // before the first one is built.
            if (!line) // none has stood on this land yet
                line = CollectionsExtensions::Find(
                    holding.Researches.GetAllResearches(true, Construction::LeagueOf(request.Player(), holding)),
                    [id](const auto& known) { return ToNumber(known->Id) == id; });
            if (!line || line->GetOpenForm() >= Construction::MaxForm)
                return false;
            // A form that the player has not unlocked yet would stay locked all the same.
            const auto& unlocked = request.ReadPlayer().Unlock.Builds;
            // With form 2 unlocked and form 2 open there is nothing to gain, and the bonus is
            // kept. A type not listed among the unlocks passes, as in TakeForm.
            if (unlocked.Contains(line->Id) && unlocked.GetForm(line->Id) <= line->GetOpenForm())
                return false;
            holding.Researches.UskorXpBuilding(line->Id);
            SendResearch(request, line->Id);
            return true;
        }

        // Offers each building to the function until one accepts, then sends that building and
        // stops. The function must leave a building unchanged when it answers false, because the
        // client would not hear of the change.
        bool ChangeBuilding(Request& request, const std::function<bool(Building&)>& change)
        {
            for (const auto& building : request.Buildings().GetPlayerBuildings(request.Me().Id())->BuildingsList)
                if (change(*building))
                {
                    SendBuilding(request, building, EBuildingComand::Change);
                    return true;
                }
            return false;
        }

        bool Boost(Request& request, int place)
        {
            return ChangeBuilding(request,
                                  [place](Building& building)
                                  {
                                      // The target is a position turned into a number, so it picks
                                      // one place on the map and not a type of building.
                                      if (building.GetIntIdFromPos() != place)
                                          return false;
                                      building.AddBoost();
                                      return true;
                                  });
        }

        bool HurryShip(Building& ship)
        {
            // T is the start of the flight, so a ship with T + ShipFlight in the past has already
            // arrived and needs no hurry.
            if (ship.Id != EBuilding::TransportShip || ship.T + ShipFlight <= Times::Now)
                return false;
            // Sets the start back so that the flight ends right now: at time 1000 with a flight of
            // 300, a start of 900 becomes 700.
            ship.T = Times::Now - ShipFlight;
            return true;
        }

        bool Deliver(Request& request, int slot)
        {
            // Shares the target number with the slots without a clash, since FindOrder accepts
            // none below 0.
            constexpr int shipOrder = -3;

            if (slot == shipOrder)
                return ChangeBuilding(request, &HurryShip);
            const auto order = FindOrder(request.Holding(), slot);
            if (!order || order->IsFinished())
                return false;
            // Only the waiting ends here. The order stays in its slot, and Fetch will hand it out
            // without crystals because Finish is no longer ahead of the present.
            order->Finish = Times::Now - 1;
            request.Send(EventCode::Slots, request.Holding().Slots);
            return true;
        }

        // Not one whose time has come: its charges return by themselves.
        bool WaitsForCharges(const Ref<PlayerSlot>& slot)
        {
            return Times::Now < slot->Restore && (slot->Melt < slot->MeltMax || slot->Delivery < slot->DeliveryMax);
        }

        bool RestoreSlots(Request& request)
        {
            auto& slots = request.Holding().Slots;
            // One waiting slot is enough to use the bonus, and then all slots are restored, not
            // just that one.
            if (std::ranges::none_of(slots.Slots, WaitsForCharges))
                return false;
            for (const auto& slot : slots.Slots)
            {
                slot->Restore = 0;
                slot->RestoreCharges();
            }
            request.Send(EventCode::Slots, slots);
            return true;
        }

        bool CallCitizen(Request& request)
        {
            auto& counters = request.Holding().Counters;
            if (counters.Citizens >= counters.GetCitizensMax())
                return false;
            // Makes the next citizen due at once, so that the running wait does not hold back
            // AddCitizen. If that refuses all the same, the bonus is not spent.
            counters.NextAddCitizen = 0;
            return AddCitizen(request).IsDone();
        }

        bool BringSurvivors(Request& request)
        {
            constexpr int survivors = 10; // as many as signal flares for the same price

            auto& counters = request.Holding().Counters;
            // Only as many as there is room for: with 46 citizens of 50, 4 come now and 6 are
            // credited as UskorCitizen. Above the maximum this turns negative, and the test below
            // refuses it.
            const int count = std::min(survivors, counters.GetCitizensMax() - counters.Citizens);
            if (count < 1)
                return false;
            counters.AddCitizens(count);
            request.Player().Bonuses.Add(EBonus::UskorCitizen, survivors - count); // the others come when he calls them
            // Sends the counters alone. The credited bonuses reach the client through
            // UseBaseBonus, which sends them after every effect that succeeded.
            request.Send(EventCode::Counters, counters);
            CountDeed(request, EDeed::Citizen, 0, count);
            return true;
        }

        // Gives back the effect without running it, so that UseBaseBonus can first check the asker
        // and the stock of bonuses. The function holds the request by reference and must not
        // outlive it. Null means that the bonus has no effect here.
        std::function<bool()> EffectOf(Request& request, EBonus bonus, int target)
        {
            using enum EBonus;
            switch (bonus)
            {
            // Two bonuses share a branch, and the comparison in it chooses between a jump to the
            // next form and a portion of experience.
            case UskorXpAlly:
            case DaylikXpAlly: return [=, &request] { return TrainAlly(request, target, bonus == UskorXpAlly); };
            case UskorXpDron:
            case DaylikXpDron: return [=, &request] { return TrainDrone(request, target, bonus == UskorXpDron); };
            case UskorXpBuilding: return [=, &request] { return CompleteForm(request, target); };
            case DaylikXpBuilding: return [=, &request] { return Boost(request, target); };
            case UskorDelivery: return [=, &request] { return Deliver(request, target); };
            case UskorDeliveryRestore: return [&request] { return RestoreSlots(request); };
            case UskorCitizen: return [&request] { return CallCitizen(request); };
            case PAddCitizens: return [&request] { return BringSurvivors(request); };
            default: return nullptr;
            }
        }
    }

    void FinishResearch(Request& request)
    {
        // Ends each level whose time is over without a request for it and without a charge.
        // EndLevel notes the moment, so a request from the client shortly afterwards is taken for
        // an echo and does not start the next level.
        for (const auto kind : {EResearchBlock::Ally, EResearchBlock::Dron, EResearchBlock::Building})
            if (const auto& known = request.ReadHolding().GetBlock(kind);
                known.IsInProcess() && known.ToNext <= Times::Now)
            {
                auto& block = request.Holding().GetBlock(kind);
                EndLevel(request, block);
                request.Send(EventCode::ResearchBlock, block);
            }
    }

    // Has three kinds of answer: nullopt says that the bonus does not belong here and another may
    // handle it, a refusal leaves the bonus unspent, and Done means used or, for the announced
    // ones, merely accepted.
    std::optional<Outcome> UseBaseBonus(Request& request, EBonus bonus, int target)
    {
        // These are taken by the command to the building that follows.
        static constexpr std::array announced{EBonus::UskorUp, EBonus::UskorBuild, EBonus::UskorAlly, EBonus::UskorDron,
                                              EBonus::UskorGold};

        const auto effect = EffectOf(request, bonus, target);
        if (!effect && std::ranges::count(announced, bonus) == 0)
            return std::nullopt;
        if (auto asker = request.CheckAsker(EAsker::OnMap); !asker.IsDone())
            return asker;
        if (request.ReadPlayer().Bonuses.Count(bonus) < 1)
            return TooDear;
        // An announced bonus is only checked for being in stock. It is neither taken nor sent at
        // this point.
        if (!effect)
            return Done;
        // The effect runs before the bonus is taken, and a false from it means that nothing was
        // done. That is why each effect must report honestly whether it changed something.
        if (!effect())
            return Failed("there is nothing to use this on");
        auto& bonuses = request.Player().Bonuses;
        // At least one is there, as counted above; the effects only add bonuses, as BringSurvivors
        // does.
        bonuses.TryBuyByBonus(bonus, 1);
        request.Send(EventCode::Bonuses, bonuses);
        return Done;
    }

    void AddResearchRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Id(Code::ResearchBlock, EAsker::OnMap, &Advance);
        // The keys follow the parameters of SelectForm: type, id, form. The level from the client
        // is thus the form number.
        table.Add<Key::Type, Key::Id, Key::Level>(Code::SelectNextForm, EAsker::OnMap, &SelectForm);
        table.Payload(Code::Unlock, EAsker::OnMap, &Unlock);
        table.Id(Code::ArtBonusActivate, EAsker::OnMap, &MakeArtefact);
    }
}
