/*
 * Answers what one player needs to know about an operation: whether a party belongs to it, what
 * message to show below a party, and how long the player's own party still has to travel. Travel
 * time is worked out from the party's route in rounds and then in seconds, and the sentence
 * version builds on that number. An updated party enters through PlayerOperations::Change, which
 * asks each operation whether the party is its own and replaces the one it holds.
 */
#include "common/operations/PlayerOperation.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/player/goods/AnyItem.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Common
{
    RECORDS(PlayerOperation, PlayerOperations)

    PlayerOperation::PlayerOperation(const Operation& operation, Ref<OperationParty> p)
        : BaseOperation(operation), Party(std::move(p))
    {
    }

    bool PlayerOperation::IsPartyOfThisOperation(const OperationParty& party) const
    {
        // An operation that is not open claims no party, so Change leaves the Party it holds as it
        // was.
        return party.Operation == Id && IsOpen();
    }

    bool PlayerOperation::IsPartyInExit() const
    {
        // Party is tested first because the calls after it dereference it. The exit counts only
        // while the party is in the encounter there and that encounter is captured.
        return Party && GetEncounterPoint(*Party).IsExit() && Party->IsInEncounter() &&
               GetEncounter(*Party).IsCaptured();
    }

    std::optional<std::string> PlayerOperation::GetMessage(const OperationParty* party) const
    {
        if (!party)
            return std::nullopt;
        using enum EOperationPartyState;
        switch (party->State)
        {
        case Auto:
        case Target:
        case Skip:
            // Trophies are announced only when there is something besides currency and no enemy
            // for which IsAny holds. all_of is true for an empty list, so a party without items
            // gets no message either.
            if ((party->Enemy && party->Enemy->IsAny()) ||
                std::ranges::all_of(party->HeroItems,
                                    [](const auto& item) { return item.Type == EVictoryPrizeType::Currency; }))
                return std::nullopt;
            return TextResource::ПолученныеТрофеи;
        case Victory: return TextResource::ОтрядВернулсяИзПохода;
        case Defeat: return TextResource::ВашОтрядБылУничтожен;
        case ByCommander:
            // The format text comes from the resources rather than a literal, hence fmt::runtime.
            // Its placeholders must fit a name and then a number of rounds.
            return fmt::format(fmt::runtime(TextResource::ВашОтрядПослалиВ0На1Раундов), GetEnName(party->Next),
                               party->CommandTime);
        case CaptureEn: return TextResource::ЗахваченОбъект + ": " + GetEnName(party->Prev);
        default: return std::nullopt;
        }
    }

    std::string PlayerOperation::GetEnName(int pos) const
    {
        return TextLocalExt::Name(GetEncounter(pos).Id);
    }

    int PlayerOperation::GetMoveTime(int toNextRound) const
    {
        if (!Party)
            return 0;
        auto route = FindPath(*Party);
        if (Party->Time != 0 && !route.empty())
            route.erase(route.begin()); // the party is on this step: what is left of it counts
        // One round is taken off because the current one is counted by toNextRound. With Time 3 on
        // the present step and one more step of 4, this gives 3 - 1 + 4 = 6 full rounds plus
        // toNextRound.
        int rounds = Party->Time - 1;
        for (const auto& step : route)
            rounds += step.Time;
        // A late toNextRound may be negative, but it takes off no more than one round.
        return rounds * Times::OperationRoundSeconds + std::max(toNextRound, -Times::OperationRoundSeconds);
    }

    std::optional<std::string> PlayerOperation::GetMoveTimeReplika(int toNextRound) const
    {
        // No sentence without a party, or when its target is the point in Prev.
        if (!Party || Party->Target == Party->Prev)
            return std::nullopt;
        const auto id = GetEncounter(Party->Target).Id;
        const auto place = id == EOperationEncounter::None ? TextResource::ПунктНазначения
                                                           : TextResource::Объект + " " + TextLocalExt::Name(id);
        // Integer division drops the rest of a minute: 119 seconds are shown as 1.
        return place + " " + TextResource::БудетДостигнутЧерез + fmt::format(" {0} ", GetMoveTime(toNextRound) / 60) +
               TextResource::Мин;
    }

    std::string PlayerOperation::GetChatId(int pos) const
    {
        return fmt::format("{0}-{1}", NameOf(Id), pos);
    }

    void PlayerOperations::Change(const Ref<OperationParty>& party)
    {
        // Each operation that claims the party takes the Ref; the loop does not stop at the first
        // match. If none does, nothing changes.
        for (const auto& operation : Operations)
            if (operation->IsPartyOfThisOperation(*party))
                operation->Party = party;
    }
}
