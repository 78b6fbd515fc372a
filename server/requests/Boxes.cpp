// Loot boxes: listed, opened, and their prizes chosen.

#include "common/equipment/BaseEquipment.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "server/RequestTable.h"
#include "server/maps/Deeds.h"
#include "server/requests/Answers.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Both Store and Melt use this limit: the first takes no further box once it is reached,
        // the second refuses a list of more ids than this.
        constexpr size_t MostBoxes = MainConstants::LootboxesLimit;

        auto& BoxesOf(Request& request)
        {
            return request.Me().Boxes->List;
        }

        // A box whose time is exactly now counts as ready, in step with Open, which refuses only a
        // later time. Were the two to differ, a box would be announced that can't be opened.
        int CountReady(const Profile::BoxList& boxes)
        {
            return static_cast<int>(
                std::ranges::count_if(boxes.List, [](const auto& box) { return box->GetOpenTime() <= Times::Now; }));
        }

        // The profile's counters are those of the boxes that he holds, and of those among them that are ready.
        LootboxInfo Count(Profile& owner, const Ref<Lootbox>& box, EGerb occasion = EGerb::None)
        {
            auto& player = *owner.Player;
            // Both counters are written before the message is made from them. TellReady later
            // compares against the stored LootboxesOpen, so it always holds what was counted last.
            player.Lootboxes = static_cast<int>(owner.Boxes->List.size());
            player.LootboxesOpen = CountReady(*owner.Boxes);
            return {.Count = player.Lootboxes, .Type = occasion, .Lootbox = box, .CountOpen = player.LootboxesOpen};
        }

        // False means that the store is full, and then neither the box nor the profile has been
        // changed. The callers choose what a full store means: a refusal, or gold in place of the
        // box.
        bool Store(Profile& owner, const Ref<Lootbox>& box)
        {
            auto& boxes = owner.Boxes->List;
            if (boxes.size() >= MostBoxes)
                return false;
            Count(owner, nullptr); // those that have become ready since then hold up no new one
            box->ServerInit(*owner.Player);
            // Ids are given once, here, from 0 upwards. TakeArtefact may erase a prize later while
            // the others keep their ids: of 0, 1 and 2 without 1, there remain 0 and 2. So look a
            // prize up by its id and never use the id as an index.
            for (int id = 0; auto& prize : box->Items)
                prize.PrizeId = id++;
            boxes.push_back(box);
            return true;
        }

        // Null when he holds no box with this id, so a box of another player is never found.
        Ref<Lootbox> Find(Request& request, const std::string& id)
        {
            const auto box = std::ranges::find(BoxesOf(request), id, [](const auto& known) { return known->_id; });
            return box == BoxesOf(request).end() ? nullptr : *box;
        }

        // The requests about an open box don't name it, they rely on this search. It finds the
        // first one, which is enough because Open puts every other open box aside before it opens
        // one.
        Ref<Lootbox> FindOpen(Request& request)
        {
            const auto box =
                std::ranges::find(BoxesOf(request), ELootboxState::Open, [](const auto& b) { return b->State; });
            return box == BoxesOf(request).end() ? nullptr : *box;
        }

        void SendCount(Request& request, const Ref<Lootbox>& box, EGerb occasion = EGerb::None)
        {
            request.Send(EventCode::Lootbox, Count(request.Me(), box, occasion));
        }

        // They become ready by themselves.
        Outcome TellReady(Request& request)
        {
            // Compares with the count made last, so each newly ready box is told once: with 2
            // counted and 3 ready, SendCount stores 3, and the next run stays silent. Until there
            // is news, the profile is only read.
            if (CountReady(request.Me().Boxes.Read()) > request.ReadPlayer().LootboxesOpen)
                SendCount(request, nullptr);
            return Done;
        }

        Outcome List(Request& request)
        {
            request.Answer(EParameterCode::BsonData, *request.Me().Boxes);
            return Done;
        }

        // Once for each box: when it is first opened.
        void AddBonusPoints(Request& request, Lootbox& box)
        {
            // The fraction is dropped: a bonus of 2.9 adds 2 points. They are kept in the box
            // itself, so they are still there when it was put aside and is opened again.
            box.AdditionAwardPoints += ToIntTruncated(box.GetApBonuses(request.Player()));
        }

        // After the box has been shown: until then the client tells by it that there are more points.
        void CountBoost(Request& request, const Lootbox& box)
        {
            auto* boost = request.Player().Bonuses.GetActiveBonus(EBonus::ProgressAP);
            // A box without award points gains nothing from the boost and so uses none of it up.
            if (boost && !boost->IsOver() && box.GetAwardPoints() > 0)
            {
                --boost->Stop;
                request.Send(EventCode::ActiveBonus, *boost);
            }
        }

        // One box is open at a time: its prizes are the ones that are chosen next.
        Outcome Open(Request& request, const std::string& id)
        {
            const auto box = Find(request, id);
            if (!box)
                return Invalid("there is no such box");
            if (box->GetOpenTime() > Times::Now)
                return Failed("the box is still closed");
            // Whatever box was left open is put aside, not lost, and can be opened again later.
            // Without this, FindOpen could return that box and the choice would be made from the
            // wrong prizes.
            for (const auto& other : BoxesOf(request))
                if (other->State == ELootboxState::Open)
                    other->State = ELootboxState::Delay;
            // Must be read before the state is changed below. A box that was put aside has had its
            // bonus points and has used its share of the boost already.
            const bool isNew = box->State == ELootboxState::None;
            if (isNew)
                AddBonusPoints(request, *box);
            // What he can't pay is not chosen for him: closing the window would be refused.
            for (auto& prize : box->Items)
                if (prize.Selected == EPrizeSelection::Selected && !box->GetSpentAP({&prize.PrizeId, 1}))
                    prize.Selected = EPrizeSelection::No;
            // It travels as it was, since one that was put aside may be put aside again for nothing.
            request.Send(EventCode::VictoryPrizes, *box, EParameterCode::VictoryPrizes);
            if (isNew)
                CountBoost(request, *box);
            // Sets the box to Open and looks at what it was before. For a new box, None gives
            // false, and ReserveBox will ask for a PLootDelay; after Delay it is true, and putting
            // the box aside again costs nothing.
            request.By().WasBoxReserved = std::exchange(box->State, ELootboxState::Open) == ELootboxState::Delay;
            // Stays set until Choose, ReserveBox or the melting of the open box clears it.
            // Meanwhile GiveOpenBox stores a new box without opening it over this one.
            request.By().IsChoosing = true;
            return Done;
        }

        // Higher leagues pay more, and ask for no less.
        void PayGold(Request& request, int gold, ECurrencySource source)
        {
            request.Player().AddGold(gold, source);
            // The gold is paid in full, only the goal counts less: at league 2 the divisor is 3 *
            // 3, so 900 gold counts as 100. Without a current hero nothing is counted for the
            // goal.
            if (const auto* hero = request.Me().CurrentHero())
                CountGoal(request, ETask::GoalLoot, gold / ((hero->League + 1) * (hero->League + 1)));
        }

        bool IsRare(const AnyItem& item)
        {
            // Things that carry no Item, such as money, are never rare.
            return item.Item && item.Item->Rarety >= ERarety::Rare;
        }

        // The money for the points that are left is counted here, whatever the client has counted.
        Outcome Choose(Request& request, const std::vector<int>& prizes, int)
        {
            // Cleared even if the choice is refused below. The box itself then stays open, so
            // another choice can still find it.
            request.By().IsChoosing = false;
            const auto opened = FindOpen(request);
            if (!opened)
                return Failed("no box is open");
            // Nothing is paid or removed before this check. An empty result is a refusal, while 0
            // is a valid one: he may choose nothing and take the gold.
            const auto spent = opened->GetSpentAP(prizes);
            if (!spent)
                return Denied("these prizes cannot be chosen");
            std::vector<AnyItem> items;
            // Blocked prizes are his whether he names them or not. The loop goes over the prizes
            // and not over the ids, so an id that is named twice still gives one item.
            for (const auto& prize : opened->Items)
                if (prize.Selected == EPrizeSelection::Blocked ||
                    std::ranges::find(prizes, prize.PrizeId) != prizes.end())
                    items.push_back(prize);
            // Must come before SendCount, which counts the boxes that are still in the list. The
            // local Ref keeps the box usable for the lines below.
            std::erase(BoxesOf(request), opened);
            PayGold(request, opened->GetPrizeMoney(*spent), ECurrencySource::Loot);
            CountGoal(request, ETask::GoalRare, static_cast<int>(std::ranges::count_if(items, IsRare)));

            SendCount(request, opened);
            CountDeed(request, request.Me(), EAchivement::OpenBoxes);
            return Receive(request, items, ECurrencySource::Loot);
        }

        // By each of its grades.
        void CountMelting(Request& request, const Lootbox& box)
        {
            if (!request.Me().Map->Exists())
                return;
            const auto count = [&](EBattleSkill skill, ERarety grade)
            { CountDeed(request, EDeed::MeltBox, DaylikTypeLootToGold::GetLootParamId(skill, grade)); };
            count(EBattleSkill::Mastery, box.Mastery);
            count(EBattleSkill::Luck, box.Luck);
            count(EBattleSkill::Multykill, box.Multykill);
        }

        Outcome Melt(Request& request, const ListContainer<std::string>& ids)
        {
            // Checked before the loop, so a huge list costs no searching.
            if (ids.List.size() > MostBoxes)
                return Invalid("there are not so many boxes");
            int gold = 0;
            // Keeps the boxes after they have left his list, since their sure prizes are given
            // only at the end.
            std::vector<Ref<Lootbox>> melted;
            for (const auto& id : ids.List)
            {
                const auto box = Find(request, id);
                if (!box)
                    return Invalid("there is no such box");
                melted.push_back(box);
                // The floor is set for each box and not for the sum: boxes worth -50 and 200 bring
                // 200, not 150.
                gold += std::max(box->GetGoldWithoutLoot(), 0); // black coins can make it less
                CountMelting(request, *box);
                if (box->State == ELootboxState::Open) // its prizes were still to be shown
                    request.By().IsChoosing = false;
                // Erased within the loop, so a box whose id is named twice isn't found the second
                // time and can't be paid twice.
                std::erase(BoxesOf(request), box);
            }
            // Paid as one sum, so the division for the goal rounds only once: at league 1, two
            // boxes of 3 gold count 6 / 4 = 1, where apart they would count 0 and 0.
            PayGold(request, gold, ECurrencySource::LootToGold);
            SendCurrencies(request);
            SendCount(request, nullptr);
            return GiveSurePrizes(request, melted, ECurrencySource::Loot);
        }

        // A present from the makers of the game.
        Outcome SendTo(Request& request, const LootSendTo& gift)
        {
            // A gift without a box leaves the receiver null, so the test below stops before it
            // looks into the absent box.
            const auto receiver = gift.Result ? request.Other(gift.UserId) : nullptr;
            // The type comes from the client and may be a number outside the enum, so membership
            // is tested as well as None.
            const auto isNothing = [](const AnyItem& item)
            { return !IsMember(item.Type) || item.Type == EVictoryPrizeType::None; };
            if (!receiver || std::ranges::any_of(gift.Result->Items, isNothing)) // he could never open it
                return Invalid("there is no such player or box");
            // A box sent without prizes is filled by the receiver's level, not the sender's, with
            // 0 if he has no current hero. This has to precede Store, which numbers the prizes.
            if (gift.Result->Items.empty())
                BattleBox::Fill(*gift.Result, receiver->CurrentHero() ? receiver->CurrentHero()->Level : 0);
            if (!Store(*receiver, gift.Result))
                return Failed("he has no room for another box");
            const auto count = Count(*receiver, gift.Result);
            request.Tell(gift.UserId, EventCode::Lootbox, count);
            if (const auto message = Request::Clean(gift.Message); !message.empty())
                TellNews(request, gift.UserId, {.Message = message});
            return Done;
        }
    }

    // On failure the box is not kept and nothing is sent; what becomes of its worth is up to the
    // caller, as in GiveOpenBox.
    Outcome GiveBox(Request& request, const Ref<Lootbox>& box, EGerb occasion)
    {
        if (!Store(request.Me(), box))
            return Failed("there is no room for another box");
        SendCount(request, box, occasion);
        return Done;
    }

    void TellWin(Request& request, EGerb occasion)
    {
        SendCount(request, nullptr, occasion);
    }

    // Pays as if the box had been opened and nothing chosen: it gets its bonus points, uses the
    // boost, and all points turn into money because none are spent.
    int GoldInPlaceOf(Request& request, Lootbox& box)
    {
        AddBonusPoints(request, box);
        CountBoost(request, box);
        return box.GetPrizeMoney(0);
    }

    // Gives the Blocked prizes of boxes that the player won't open. If Receive fails, its outcome
    // is returned and no window is shown.
    Outcome GiveSurePrizes(Request& request, const std::vector<Ref<Lootbox>>& boxes, ECurrencySource source)
    {
        constexpr size_t mostInAWindow = 2; // of finds: more of their names have no room

        std::vector<AnyItem> sure;
        for (const auto& box : boxes)
            std::ranges::copy_if(box->Items, std::back_inserter(sure),
                                 [](const auto& prize) { return prize.Selected == EPrizeSelection::Blocked; });
        if (sure.empty())
            return Done;
        if (const auto given = Receive(request, sure, source); !given.IsDone())
            return given;
        // Five finds make windows of 2, 2 and 1: the bounded next stops at the end instead of
        // running past it.
        for (auto shown = sure.begin(); shown != sure.end();)
        {
            const auto next = std::ranges::next(shown, mostInAWindow, sure.end());
            request.Send(EventCode::Lootget, Lootget{.Items = {shown, next}});
            shown = next;
        }
        return Done;
    }

    Outcome GiveOpenBox(Request& request, const Ref<Lootbox>& box)
    {
        if (!GiveBox(request, box).IsDone()) // a full store does not cost him the battle's worth
        {
            request.Player().AddGold(GoldInPlaceOf(request, *box), ECurrencySource::Loot);
            SendCurrencies(request);
            return Done;
        }
        // Dated back by its whole waiting time and one more, so that it is ready at once: a wait
        // of 3600 gives a date of Now - 3601.
        box->Date = Times::Now - box->GetOpenTimeAll() - 1;
        // GiveBox has counted it while it was still closed, so the counters are made and sent
        // again.
        SendCount(request, nullptr);
        // While he is choosing from another box or still loading, this one just waits in the
        // store, ready to be opened.
        return request.By().IsChoosing || request.By().IsLoading ? Done : Open(request, box->_id);
    }

    Outcome ReserveBox(Request& request)
    {
        request.By().IsChoosing = false;
        const auto box = FindOpen(request);
        if (!box)
            return Failed("no box is open");
        // The order matters: a bonus is spent only if the box wasn't put aside before. If he has
        // none, the box stays open.
        if (!request.By().WasBoxReserved && !SpendBonus(request, EBonus::PLootDelay))
            return Failed("the player has none");
        box->State = ELootboxState::Delay;
        return Done;
    }

    Outcome TakeArtefact(Request& request, int prizeId)
    {
        const auto box = FindOpen(request);
        if (!box)
            return Failed("no box is open");
        const auto prize = std::ranges::find(box->Items, prizeId, &VictoryPrize::PrizeId);
        // Only a prize with an Item can be taken this way. It is checked before the bonus is
        // spent, so a wrong id costs nothing.
        if (prize == box->Items.end() || !prize->Item)
            return Invalid("there is no such piece in the box");
        if (!SpendBonus(request, EBonus::PArtefact))
            return Failed("the player has none");
        // Copied first, because erasing the prize invalidates the iterator. The box stays open
        // with its other prizes.
        const AnyItem piece = *prize;
        box->Items.erase(prize);
        CountGoal(request, ETask::GoalRare, IsRare(piece));
        return Receive(request, {piece}, ECurrencySource::Loot);
    }

    Outcome BuyAwardPoints(Request& request)
    {
        const auto box = FindOpen(request);
        if (!box)
            return Failed("no box is open");
        // Bought only after an open box was found, so he never pays for points that have nowhere
        // to go.
        if (!request.Player().TryBuy(ECurrency::Crystal, MainConstants::AwardPointsCost))
            return Failed("the player has not enough for this");
        // AdditionAwardPoints also holds the bonus points from the first opening, BoughtPoints
        // only what was paid for. The client is sent the first, as a total and not as the amount
        // just added.
        box->AdditionAwardPoints += MainConstants::AwardPointsCount;
        box->BoughtPoints += MainConstants::AwardPointsCount;
        request.SendValue(EventCode::LootboxAwardPoints, box->AdditionAwardPoints);
        SendCurrencies(request);
        return Done;
    }

    void AddBoxRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        table.Add<>(Code::GetLootboxes, EAsker::Player, &List).KeepsProfiles = true;
        table.Id(Code::OpenLootbox, EAsker::Player, &Open);
        table.Add<Key::VictoryIds, Key::Money>(Code::SelectLootbox, EAsker::Player, &Choose);
        table.Payload(Code::LootToGold, EAsker::Player, &Melt);
        table.Payload(Code::LootSendTo, EAsker::Developer, &SendTo);
        table.MapChore("boxes that have become ready", &TellReady);
    }
}
