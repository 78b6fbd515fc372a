// What players tell their parties, and those of others.

#include <set>

#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationInfo.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyAttack.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/OperationType.h"
#include "common/operations/PlayerOperation.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/OperationCommand.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/PartyUserResult.h"
#include "common/social/SocialPacks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "server/RequestTable.h"
#include "server/battle/Bosses.h"
#include "server/maps/Deeds.h"
#include "server/maps/Maps.h"
#include "server/operations/Operations.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // FormParty charges one of the two, never both: 5 power when the candidates for leader
        // come with ByPower set, 99 gold otherwise.
        constexpr int GoldPrice = 99, PowerPrice = 5; // of a new party
        // Each party bonus has a counter of its own, so ten uses of one leave the others as they
        // were; the eleventh of the same kind is refused.
        constexpr int MostBonusUses = 10;             // in one round
        constexpr size_t MostRows = 30, TopCount = 3;

        // A party in Init is formed but has not started, and a disabled one has ended; neither
        // takes orders. Null is allowed, so callers pass what GetParty gives them without a check
        // of their own.
        bool IsUnderWay(const OperationParty* party)
        {
            return party && !party->IsDisable && party->State != EOperationPartyState::Init;
        }

        // The number comes straight from the client, so a negative one is refused as well as one
        // past the end. With 8 encounters, 0 to 7 pass.
        bool HasPoint(const BaseOperation& operation, int pos)
        {
            return pos >= 0 && pos < std::ssize(operation.Encounters);
        }

        // Looks at the paths that leave the first point and nowhere else. A match also proves that
        // the target is a real neighbour, which is why Go and Command need no HasPoint for it; the
        // first point must be valid already.
        bool IsNextTo(const BaseOperation& operation, int from, int to)
        {
            return std::ranges::any_of(operation.GetEncounterPoint(from).Paths,
                                       [to](const auto& path) { return path.Next == to; });
        }

        // Checks first and takes afterwards, so a refusal leaves the purse untouched: 98 gold
        // against a price of 99 is TooDear, exactly 99 passes and leaves 0. A price of 0 succeeds
        // without a change or a message. Callers must hand on an outcome that is not done before
        // they change anything for which this was to pay.
        Outcome Pay(Request& request, ECurrency currency, int price)
        {
            if (request.ReadPlayer().Currencies.GetMoney(currency) < price)
                return TooDear;
            if (price > 0)
            {
                request.Player().AddMoney(currency, -price, ECurrencySource::War);
                SendCurrencies(request);
            }
            return Done;
        }

        // ---- looks ----

        // His own first: from its row he gives his orders.
        Outcome SendParties(Request& request, std::vector<Ref<OperationParty>> parties)
        {
            // Being first also keeps his own party clear of the row limit: of 40 parties on their
            // way, the last 10 are cut, never his. Stable, so the others keep their order.
            std::ranges::stable_partition(parties,
                                          [&](const auto& party) { return party->PlayerId == request.Me().Id(); });
            ListContainer<Ref<PartyUserResult>> list;
            for (const auto& party : parties)
            {
                // A party that is not under way takes up no row, as the limit counts what is in
                // the list and not what was looked at.
                if (!IsUnderWay(party.get()) || list.List.size() >= MostRows)
                    continue;
                const auto owner =
                    request.In().Profiles.Get(party->PlayerId); // none for one that a developer has made up
                const auto row = MakeRef<PartyUserResult>(owner ? owner->Player.Peek().get() : nullptr, party);
                if (const auto known = request.In().Profiles.Row(party->PlayerId))
                    row->Login = known->Login; // none when he hides it, also if no hero leads
                if (row->Party)
                    row->Result = party->Result; // its part of the damage
                list.List.push_back(row);
            }
            request.Send(EventCode::OperationParties, list);
            return Done;
        }

        // The counterpart of GetPartiesInEncounter for those between two points. It picks out of
        // all parties, also formed or ended ones; SendParties drops these later.
        std::vector<Ref<OperationParty>> PartiesOnWay(const Operation& operation, int from, int to)
        {
            std::vector<Ref<OperationParty>> parties;
            for (const auto& [player, party] : operation.Parties)
                if (party->IsInPath(from, to))
                    parties.push_back(party);
            return parties;
        }

        Outcome SendInfo(Request& request, const Operation& operation)
        {
            // A copy for this answer: the top players added below do not pile up in the operation
            // itself.
            auto info = operation.GetInfo();
            std::vector<Ref<OperationParty>> parties;
            for (const auto& [player, party] : operation.Parties)
                if (party->ResultTotal > 0)
                    parties.push_back(party);
            // Highest total first; equal totals stay in the order of the operation's own table.
            // Totals of 50, 20, 70 and 10 give 70, 50, 20.
            std::ranges::stable_sort(parties, std::greater(), &OperationParty::ResultTotal);
            // Without the minimum, two parties would be stretched to three, and the loop below
            // would read through an empty reference.
            parties.resize(std::min(parties.size(), TopCount));
            for (const auto& party : parties)
                if (const auto row = request.In().Profiles.Row(party->PlayerId))
                {
                    auto user = MakeRef<ChatUserResult>(*row);
                    user->Result = party->ResultTotal;
                    info.TopPlayers.push_back(user);
                }
            request.Send(EventCode::OperationInfo, info);
            return Done;
        }

        // ---- a party sets out ----

        Outcome FormParty(Request& request, Operation& operation)
        {
            // A party that was formed but has not started does not stop him: he may pay again and
            // get a new one.
            if (IsUnderWay(operation.GetParty(request.Me().Id()).get()))
                return Denied("his party is under way");
            auto& player = request.Player();
            auto& holding = request.Holding();
            const auto liders = OperationParty::GetPartyLiders(operation.Type().Lider, player, holding);
            if (liders.Candidates.empty())
                return Failed("nobody can lead a party");
            // The leaders are looked up before this, so nobody pays for a party that cannot be
            // led. The same lookup decides the currency.
            if (const auto paid = liders.ByPower ? Pay(request, ECurrency::Power, PowerPrice)
                                                 : Pay(request, ECurrency::Gold, GoldPrice);
                !paid.IsDone())
                return paid;
            // Nothing leaves the holding yet. The units are taken by TakeAway when the party
            // starts, so a party that never does costs no more than its price.
            request.Send(EventCode::OperationParty, *operation.CreateParty(player, holding));
            return Done;
        }

        // The leader and the units are away until the party comes home.
        void TakeAway(Request& request, const OperationParty& party)
        {
            auto& player = request.Player();
            auto& holding = request.Holding();
            // Drones are kept as a currency and other units among the allies, so each stack is
            // taken from where its kind is stored. TakeBackUnits in the homecoming mirrors this
            // split; a new kind of unit needs both.
            for (const auto& member : party.Members)
                if (member->IsDron())
                    player.AddMoney(EnumsExtensions::ToCurrency(member->Id), -member->Count, ECurrencySource::War);
                else
                    holding.Allies.Add(member->Id, -member->Count);
            const auto& lider = *party.Lider;
            // Officers and loyalists are mere numbers in the holding, so one fewer is at hand. A
            // hero is a person who stays in the list and is marked as away, until Free finds that
            // mark and lifts it.
            if (lider.Id == EMob::Officer)
                --holding.Counters.Officers;
            else if (lider.Id == EMob::Loyalist)
                --holding.Counters.Loyalists;
            else if (const auto hero = lider.Hero ? player.GetCharacterByName(lider.Hero->HeroName) : nullptr)
                hero->State = EHeroState::Operation;
            SendCurrencies(request);
            SendHeroes(request);
            request.Send(EventCode::Allies, holding.Allies);
            request.Send(EventCode::Counters, holding.Counters);
        }

        // Leaders of one type may be different heroes, so the name has to match as well. Two
        // without a hero are told apart by type alone.
        bool IsSame(const OperationPartyMember& one, const OperationPartyMember& other)
        {
            return one.Id == other.Id &&
                   (one.Hero ? one.Hero->HeroName : "") == (other.Hero ? other.Hero->HeroName : "");
        }

        // Its owner is told the time of arrival by this. Until the next round sends the party off, it would hold the
        // rounds that it has stood there.
        void CountWay(const Operation& operation, OperationParty& party)
        {
            // The extra one covers the round of departure: a way of 3 gives a Time of 4. A party
            // in another state keeps the Time it has.
            if (party.State == EOperationPartyState::Target) // else it may be held up there
                party.Time = operation.GetMoveTime(party, party.Target) + 1;
        }

        Outcome StartParty(Request& request, Operation& operation, const OperationCommand& command)
        {
            const auto party = operation.GetParty(request.Me().Id());
            // Starting is for Init alone, so a second start is refused and the units cannot be
            // taken away twice.
            if (!party || party->State != EOperationPartyState::Init || !command.Party)
                return Denied("no party is ready to start");
            if (!HasPoint(operation, command.Encounter) || command.Encounter == 0)
                return Invalid("there is no such point");
            // The candidates are worked out anew, because time may have passed since the party was
            // formed: its leader may have gone elsewhere or no longer be in the holding.
            const auto liders =
                OperationParty::GetPartyLiders(operation.Type().Lider, request.Player(), request.Holding());
            if (std::ranges::none_of(liders.Candidates,
                                     [&](const auto& other) { return IsSame(*other, *party->Lider); }))
                return Failed("its leader is away");
            // Both lists are matched by place, so they must be equally long. If the party has 5
            // stacks and the client names 3, two empty places are added; if it names 7, the last
            // two are cut.
            command.Party->Members.resize(party->Members.size()); // a stack that is not named stays at home
            party->SetCount(command.Party.get(), request.ReadPlayer(), request.Holding());
            // The order of the next steps matters. Stacks left without units go first, so that
            // StartCount holds those that really march; SendHome later subtracts the survivors
            // from it to get the losses. TakeAway then deducts the final counts, not those of the
            // party as it was formed.
            std::erase_if(party->Members, [](const auto& member) { return member->IsDead(); });
            party->StartCount = static_cast<int>(party->Members.size());
            TakeAway(request, *party);
            operation.StartOperation(party, command.Encounter);
            CountWay(operation, *party);
            request.Send(EventCode::OperationParty, *party);
            return Done;
        }

        // ---- a party under way ----

        Outcome Go(Request& request, Operation& operation, int to)
        {
            const auto party = operation.GetParty(request.Me().Id());
            // Orders are taken at a point, not between two. Prev is the point where the party
            // stands, so the new target must be one of its neighbours.
            if (!IsUnderWay(party.get()) || !party->IsInEncounter() || !IsNextTo(operation, party->Prev, to))
                return Denied("the party cannot go there");
            party->SetTarget(to, operation);
            CountWay(operation, *party);
            request.Send(EventCode::OperationParty, *party);
            return Done;
        }

        // One entry for his own party and for those of others, told apart by who. Go moves a party
        // for nothing; here a changed mind or an order to somebody else has a price, paid by
        // whoever sends the request.
        Outcome Command(Request& request, Operation& operation, const std::string& who, int to)
        {
            const auto party = operation.GetParty(who);
            if (!IsUnderWay(party.get()) || !party->IsInEncounter() || !IsNextTo(operation, party->Prev, to))
                return Denied("the party cannot go there");
            const auto& paths = operation.GetEncounterPoint(party->Prev).Paths;
            // IsNextTo has just found this path, so the search cannot miss and its result may be
            // used without a check.
            const int time = std::ranges::find(paths, to, &OperationPath::Next)->Time;
            // Read before the new target is set, as the price depends on how the party stood until
            // now.
            const bool isOwn = who == request.Me().Id(), isOrdered = party->State == EOperationPartyState::ByCommander;
            const auto owner = request.Other(who);
            if (!owner)
                return Denied("nobody leads this party");
            const auto rank = owner->Player->GetZvanie();
            const int cost = EnumsExtensions::GetMoveCost(rank, time);
            // An equal rank is not enough: one must stand above the owner to command his party.
            // His own party needs no rank.
            if (!isOwn && rank >= request.Player().GetZvanie())
                return Denied("he does not take orders");
            // The first case that fits decides. A party already under a commander's order costs
            // power, whoever changes it; another player's costs trophies; his own costs power when
            // it had a target, the way's time plus one, so 3 for a way of 2. His own that still
            // stands without a target goes free.
            const auto paid = isOrdered                      ? Pay(request, ECurrency::Power, cost)
                              : !isOwn                       ? Pay(request, ECurrency::Trofey, cost)
                              : party->Target != party->Prev ? Pay(request, ECurrency::Power, time + 1)
                                                             : Done;
            if (!paid.IsDone())
                return paid;
            isOwn ? party->SetTarget(to, operation) : party->SetTargetByCommander(to);
            CountWay(operation, *party);
            if (!isOwn)
                TellOther(request, who, "ваш отряд получил приказ");
            request.Tell(who, EventCode::OperationParty, *party);
            return Done;
        }

        Outcome DropLoot(Request& request, Operation& operation, int place)
        {
            const auto party = operation.GetParty(request.Me().Id());
            if (!IsUnderWay(party.get()) || place < 0 || place >= std::ssize(party->Members))
                return Invalid("there is no such stack");
            // The stack gives up its item in any case. At an encounter it goes to the ground
            // there; on the way between two points it is gone for good.
            const auto loot = std::exchange(party->Members[static_cast<size_t>(place)]->Item, nullptr);
            if (loot && party->IsInEncounter())
                operation.GetEncounter(party->Prev).AddItem(*loot); // for others to take
            request.Send(EventCode::OperationParty, *party);
            return Done;
        }

        Outcome GivePack(Request& request, Operation& operation, const std::string& who, int kind)
        {
            const auto pack = PacksList::Get(static_cast<ESocialPacks>(kind));
            const auto party = operation.GetParty(who);
            // The kind is a bare number from the client, so it may name no pack at all. Gold is no
            // supply for a party, and nobody can give to his own.
            if (!pack || pack->PacksName == ESocialPacks::Gold || !IsUnderWay(party.get()) || who == request.Me().Id())
                return Invalid("this gift cannot be given");
            if (request.ReadPlayer().Currencies.GetMoney(ECurrency::Trofey) <= pack->Price)
                return TooDear;
            // A copy, because taking the items lowers its count, and the pack in the common list
            // must stay whole for the next gift. What is left in it is what the party had no room
            // for.
            auto gift = *pack->Name;
            party->TakeItems(gift);
            if (gift.Count > 0)
                return Failed("the party cannot carry all of it");
            // Counted in the ledger of the one who receives, so all who give to him share one
            // daily limit.
            if (const auto owner = request.Other(who); !owner || owner->Ledger->Gifts.Take(1, Ledger::GiftsOfADay) == 0)
                return Failed("that player has had enough gifts for today");
            if (const auto paid = Pay(request, ECurrency::Trofey, pack->Price); !paid.IsDone())
                return paid;
            request.Tell(who, EventCode::OperationParty, *party);
            TellOther(request, who, "припасы для вашего отряда");
            CountGift(request);
            return Done;
        }

        // Both are on the same way: they meet on the land of who attacks, once he is back on it.
        Outcome Attack(Request& request, const Operation& operation, const std::string& who)
        {
            const auto party = operation.GetParty(request.Me().Id()), enemy = operation.GetParty(who);
            // Whoever attacks must be between two points, and the enemy has to be on that same
            // stretch. At an encounter no such attack is possible.
            if (who == request.Me().Id() || !IsUnderWay(party.get()) || !IsUnderWay(enemy.get()) ||
                party->IsInEncounter() || !party->IsInPath(enemy->Prev, enemy->Next))
                return Denied("the parties do not meet");
            const auto owner = request.In().Profiles.Get(who);
            if (!owner)
                return Denied("nobody leads this party");
            const auto& other = owner->Player.Peek();
            auto attack = MakeRef<OperationPartyAttack>();
            attack->Party = party;
            attack->Enemy = enemy;
            attack->EnemyHero = enemy->GetLiderHero(*other);
            // The attack refers to the parties of the common schedule until it is cloned. The
            // clone keeps the fight as it was at this moment, while the originals march on with
            // later rounds.
            request.By().Attack = Serialization::DeepClone(attack);
            request.By().IsInWorld = true;
            TellOther(request, who, "напал на ваш отряд");
            Bosses::SetTimes(request);
            Bosses::BeginTimes(request);
            SendMap(request);
            return Done;
        }

        Outcome Obey(Request& request, const OperationCommand& command)
        {
            const auto& stored = request.In().Operations;
            // Read access is enough to find the operation and for the four commands that leave it
            // as it is. Writable access is asked for further down, once a command needs it.
            const auto known = FindOpen(stored.Read(), command.Operation);
            if (!known)
                return Denied("this operation is not open");
            const auto who = command.Party ? command.Party->PlayerId : "";
            // The same field means different things by command: a point to look at or go to, the
            // place of a stack for DropLoot, the kind of pack for a gift. Each handler checks it
            // in its own way.
            const int pos = command.Encounter, next = command.Next;
            switch (command.Command)
            {
            case EOperationCommand::EncounterInfo: return SendParties(request, known->GetPartiesInEncounter(pos));
            case EOperationCommand::PathInfo: return SendParties(request, PartiesOnWay(*known, pos, next));
            case EOperationCommand::OperationInfo: return SendInfo(request, *known);
            case EOperationCommand::Pvp: return Attack(request, *known, who);
            default: break;
            }
            // Found again, now for writing. The first search has shown that it is open, so the
            // result is used directly. A new command that changes the operation belongs in the
            // switch below, not above.
            auto& operation = *FindOpen(*stored, command.Operation);
            switch (command.Command)
            {
            case EOperationCommand::RandomParty: return FormParty(request, operation);
            case EOperationCommand::Start: return StartParty(request, operation, command);
            case EOperationCommand::Goto: return Go(request, operation, pos);
            case EOperationCommand::CommandToPlayer: return Command(request, operation, who, pos);
            case EOperationCommand::DropLoot: return DropLoot(request, operation, pos);
            case EOperationCommand::Gift: return GivePack(request, operation, who, pos);
            default: return Invalid("there is no such command");
            }
        }

        // The steps of those who fight another player's party: it is fought on one client, and nobody else watches.
        Outcome HearStep(Request&)
        {
            return Done;
        }

        // Either is reason enough: a full stack with wounds, or a healthy one with room for
        // another unit.
        bool CanHeal(const Ref<OperationPartyMember>& stack)
        {
            return stack->Dmg > 0 || stack->Count < OperationParty::MaxPartySlotSize;
        }

        // Doubles as the list of bonuses that work on a party: null means that this one does not.
        // The pointer leads into the given party and must not outlive it.
        int* UsesOf(OperationParty& party, EBonus bonus)
        {
            switch (bonus)
            {
            case EBonus::D4MarchThrow: return &party.CountMarchThrow;
            case EBonus::D4VeilOfStealth: return &party.CountStealth;
            case EBonus::D4SquadRage: return &party.CountRage;
            case EBonus::D4Nanostream: return &party.CountNano;
            case EBonus::D4FleshRegeneration: return &party.CountRegen;
            default: return nullptr;
            }
        }
    }

    std::optional<Outcome> UsePartyBonus(Request& request, const UseBonusRequest& use)
    {
        // A party for the question alone: its counters are never used, just whether there is one
        // for this bonus. Nothing tells the caller that the bonus is not for parties, where Denied
        // would say that it is but cannot be used here.
        OperationParty none;
        if (!UsesOf(none, use.Bonus))
            return std::nullopt;
        const auto& schedule = request.In().Operations;
        const auto operation = FindOpen(*schedule, static_cast<EOperation>(use.Dop));
        const auto party = operation ? operation->GetParty(request.Me().Id()) : nullptr;
        // Having the bonus is not enough: the party must carry it in its own list, too.
        if (!IsUnderWay(party.get()) || std::ranges::find(party->Bonuses, use.Bonus) == party->Bonuses.end())
            return Denied("this helps none of his parties");
        auto& uses = *UsesOf(*party, use.Bonus);
        if (uses >= MostBonusUses)
            return Failed("it has been used often enough in this round");
        const bool isHealing = use.Bonus == EBonus::D4FleshRegeneration;
        // This and the next check keep a bonus from being wasted where it would change nothing.
        if (isHealing && std::ranges::none_of(party->Members, &CanHeal))
            return Failed("all are full and well");
        if (use.Bonus == EBonus::D4MarchThrow && !operation->HelpsMarch(*party))
            return Failed("the party would arrive no earlier");
        // Comes after all checks, since from here on the bonus is gone. The counter goes up only
        // once it has really been spent.
        if (!SpendBonus(request, use.Bonus))
            return Failed("the player has none");
        ++uses;
        if (isHealing)
        {
            party->HealParty(); // and a unit more in each stack that has room
            for (const auto& member : party->Members)
                member->Dmg = 0;
        }
        request.Send(EventCode::OperationParty, *party);
        return Done;
    }

    // The chat's name is made from the operation and the point where the party stands, then
    // compared with the one asked for. A party on its way between points hears none of them.
    bool IsAtEncounter(World& world, const std::string& player, const std::string& chat)
    {
        const auto& operations = world.Operations.Read().Operations;
        return std::ranges::any_of(operations,
                                   [&](const auto& operation)
                                   {
                                       const auto party = operation->GetParty(player);
                                       return IsUnderWay(party.get()) && party->IsInEncounter() &&
                                              PlayerOperation(*operation, party).GetChatId(party->Prev) == chat;
                                   });
    }

    void AddOperationCommands(RequestTable& table)
    {
        table.Payload(OperationCode::OperationCommand, EAsker::OnMap, &Obey);
        // HearStep reads and changes nothing, so this request leaves every profile as it was.
        table.Add<>(OperationCode::Move, EAsker::OnMap, &HearStep).KeepsProfiles = true;
    }
}
