// Parties that come home with their loot.

#include "common/operations/Operation.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "server/SoundProfile.h"
#include "server/base/Base.h"
#include "server/maps/Deeds.h"
#include "server/maps/Maps.h"
#include "server/maps/Wars.h"
#include "server/operations/Operations.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int PowerOfAVictory = 3;

        // None for a party without a hero, or when he has been deleted meanwhile.
        Ref<Character> FindLeader(const Player& player, const OperationParty& party)
        {
            // Found by name, as the party keeps its own record of the hero and not the one in the
            // player's list. Changes must go to the hero returned here to reach the player.
            const auto& heroes = player.Characters;
            const auto isLeader = [&](const auto& hero)
            { return party.Lider && party.Lider->Hero && party.Lider->Hero->HeroName == hero->Name; };
            const auto leader = std::ranges::find_if(heroes, isLeader);
            return leader == heroes.end() ? nullptr : *leader;
        }

        void Free(Character& hero)
        {
            // Any other state stays, so a second call does no harm. This matters because SendHome
            // frees the hero at once and FreeLeader does so again at the welcome.
            if (hero.State == EHeroState::Operation)
                hero.State = EHeroState::Free;
        }

        void FreeLeader(Request& request, const OperationParty& party)
        {
            const auto& lider = party.Lider;
            if (!lider)
                return;
            auto& counters = request.Holding().Counters;
            // TakeAway took one off the count, so one who lives is added again and a dead one
            // stays lost. A hero is freed below whether he fell or not.
            if (lider->Id == EMob::Officer || lider->Id == EMob::Loyalist)
            {
                if (!lider->IsDead())
                    ++(lider->Id == EMob::Officer ? counters.Officers : counters.Loyalists);
                return request.Send(EventCode::Counters, counters);
            }
            if (const auto hero = FindLeader(request.Player(), party))
            {
                Free(*hero);
                SendHeroes(request);
            }
        }

        // They count for the hero who led; for the one in play when somebody else did.
        void HandOverFlags(Request& request, const OperationParty& party)
        {
            const bool hasHero = party.Lider && party.Lider->Hero;
            // If the hero who led has been deleted, his flags go to no other: the one in play
            // stands in just for a party that had no hero.
            const auto hero = hasHero ? FindLeader(request.Player(), party) : request.Player().GetCurrentCharacter();
            if (!hero || party.Flags < 1)
                return;
            hero->Rating.Flags.Add(party.Flags);
            SendHeroes(request);
        }

        void TakeBackUnits(Request& request, const OperationParty& party)
        {
            auto& holding = request.Holding();
            // The reverse of TakeAway, with the counts that are left: of 10 sent out with 4 lost,
            // 6 come back.
            for (const auto& member : party.Members)
                if (member->IsDron())
                    request.Player().AddMoney(EnumsExtensions::ToCurrency(member->Id), member->Count,
                                              ECurrencySource::None); // they are not new
                else if (!member->IsDead())
                    holding.Allies.Add(member->Id, member->Count);
            request.Send(EventCode::Allies, holding.Allies);
        }

        // What they have learnt. The hero who led may not be the one who plays now.
        void Teach(Request& request, const OperationParty& party)
        {
            const auto& lider = party.Lider;
            auto& holding = request.Holding();
            // A party without results teaches nothing; the empty list spares a separate check.
            // Drones are trained by currency, the leader is known by his type, and what remains is
            // looked up among the allies.
            for (const auto& xp : party.Results ? party.Results->XP : std::vector<Count<EMob>>())
                if (EnumsExtensions::IsDron(xp.Id))
                    TrainDrones(request, EnumsExtensions::ToCurrency(xp.Id), xp.N);
                else if (lider && lider->Hero && lider->Id == xp.Id)
                {
                    if (const auto hero = FindLeader(request.Player(), party))
                    {
                        hero->AddExperience(xp.N);
                        hero->Update();
                    }
                }
                else if (const auto ally = holding.Allies.GetAlly(xp.Id);
                         ally && ally->AddXp(xp.N, holding.Allies.Block.Lvl))
                    CountDeed(request, EDeed::AllyLevel, ToNumber(xp.Id));
        }

        // The card of the operation says it, too, but goes with it: whoever was away would not see it.
        void TellFate(Request& request, const Profile& owner, const OperationParty& party)
        {
            const auto* hero = owner.CurrentHero();
            if (!hero)
                return;
            // TakeIn reads the same state, so it has to be set before this is called.
            const bool hasWon = party.State == EOperationPartyState::Victory;
            TellNews(request, owner.Id(),
                     {party.Lider ? party.Lider->Id : hero->HeroType,
                      News::Text(hero->Name, hasWon ? "отряд вернулся из похода" : "ваш отряд был уничтожен")});
        }

        // What ends with the land that he is leaving waits for the next one.
        Outcome TakeIn(Request& request, bool isLeaving)
        {
            if (request.Me().Returning.Read().List.empty())
                return Done;
            // The list is emptied as it is taken, so no party can be welcomed twice.
            for (const auto& party : std::exchange(request.Me().Returning->List, {}))
            {
                // Teaching comes first because the steps after it send the heroes and the allies:
                // these messages then carry the new experience already.
                Teach(request, *party);
                FreeLeader(request, *party);
                HandOverFlags(request, *party);
                TakeBackUnits(request, *party);
                auto loot = party->GetMembersItems();
                // Both are needed: a party that won and has been through at least one round. It
                // counts as a deed and adds 3 power to the loot.
                if (party->State == EOperationPartyState::Victory && party->Raund > 0) // a walk brings no honour
                {
                    CountDeed(request, EDeed::Operation);
                    loot.emplace_back(ECurrency::Power, PowerOfAVictory);
                }
                loot.insert(loot.end(), party->HeroItems.begin(), party->HeroItems.end());
                if (isLeaving)
                    KeepForNextLand(request.Me(), loot);
                if (const auto given = Receive(request, loot, ECurrencySource::War); !given.IsDone())
                    return given;
            }
            return Done;
        }
    }

    void SendHome(Request& request, Operation& operation, OperationParty& party)
    {
        // Victory means that somebody is left. The state is set before the copy below, which takes
        // it along to TakeIn.
        const bool hasWon = party.IsAny();
        party.State = hasWon ? EOperationPartyState::Victory : EOperationPartyState::Defeat;
        if (const auto owner = FindSound(request, party.PlayerId))
        {
            // The copy is made while the party is still whole; what follows turns the original
            // into a report. A deep one, so that members and items are not shared between the two.
            owner->Returning->List.push_back(Serialization::DeepClone(MakeRef<OperationParty>(party)));
            if (const auto leader = FindLeader(*owner->Player, party))
                Free(*leader); // the lobby can play him, too: there no party is welcomed
            CountFlags(request, *owner, party.Flags);
            TellFate(request, *owner, party);
        }
        // Counted even if no owner was found: the operation's totals do not depend on him.
        ++(hasWon ? operation.PartiesReturn : operation.PartiesKilled);
        operation.Flags += party.Flags;
        party.GetResults().AddResults(party.GetMembersItems());
        party.HeroItemsToResults();
        party.Enemy = nullptr;
        // From here on it holds the losses: 5 stacks at the start and 3 alive make 2. It counts
        // stacks, not units.
        party.StartCount -= static_cast<int>(std::ranges::count_if(party.Members, [](const auto& member)
                                                                   { return !member->IsDead(); })); // the lost ones
        const auto lastFight = party.FightHistory; // its owner has yet to see it
        // Disable ends the party for IsUnderWay, so it takes no more orders. The last fight is set
        // aside before and put back after, as it would not survive this.
        party.Disable();
        party.FightHistory = lastFight;
        request.Tell(party.PlayerId, EventCode::OperationParty, party);
    }

    Outcome Welcome(Request& request)
    {
        return TakeIn(request, false);
    }

    Outcome RecallParties(Request& request)
    {
        const auto& schedule = request.In().Operations;
        const auto& me = request.Me().Id();
        // Read access first: a player without any party leaves the common schedule untouched.
        if (std::ranges::none_of(schedule.Read().Operations,
                                 [&me](const auto& operation) { return operation->GetParty(me) != nullptr; }))
            return TakeIn(request, true); // some may have come while he was away
        for (const auto& operation : schedule->Operations)
            if (const auto party = operation->GetParty(me);
                party && !party->IsDisable && party->State != EOperationPartyState::Init)
                SendHome(request, *operation, *party);
        schedule->OnPlayerLeave(request.ReadPlayer());
        // After the loop, so that the parties just sent home are taken in together with those that
        // were waiting.
        return TakeIn(request, true);
    }
}
