#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "common/operations/Operation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationPartyResultsInfo.h"
#include "common/operations/OperationPoint.h"
#include "common/operations/PlayersCount.h"
#include "common/player/CommonEvents.h"
#include "common/player/Times.h"
#include "common/protocol/Serialization.h"
#include "common/terra/EMob.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/Util.h"

// One round of an operation: the parties walk, then they fight, loot and gain where they stand.
namespace Trelvane::Common
{
    using enum EOperationPartyState;

    namespace
    {
        // To its own target again, or on its own way when it has none.
        void Release(OperationParty& party)
        {
            party.State = party.Target < 0 ? Auto : Target;
        }

        // What a round takes off the way.
        int PaceOf(int from, int to)
        {
            return from < to ? 1 : Times::OperationMoveTimeBack;
        }
    }

    void Operation::Raund(const PlayersCount& players)
    {
        MoveParties();
        DoInEncounters(players);
        for (const auto& [id, party] : Parties)
            party->ClearBonuses();
    }

    void Operation::MoveParties()
    {
        for (const auto& [id, party] : Parties)
        {
            if (party->IsInEncounter())
                ++party->Time;
            else
            {
                party->Time -= PaceOf(party->Prev, party->Next) + party->CountMarchThrow;
                if (party->Time > 0)
                    continue;
                party->Time = 0;
                party->Prev = party->Next;
            }
            ActAtPoint(*party);
        }
    }

    bool Operation::SetsOut(const OperationParty& party) const
    {
        return party.Prev != party.Target && (party.State == ByCommander || party.State == Skip ||
                                              (party.State == Target && GetEncounter(party).IsCaptured()));
    }

    bool Operation::HelpsMarch(const OperationParty& party) const
    {
        if (!party.IsInEncounter())
            return party.Time > PaceOf(party.Prev, party.Next) + party.CountMarchThrow;
        const auto route = SetsOut(party) ? FindPath(party) : std::vector<OperationPath>();
        return !route.empty() && route.front().Time > PaceOf(party.Prev, route.front().Next) + party.CountMarchThrow;
    }

    void Operation::ActAtPoint(OperationParty& party)
    {
        const auto& en = GetEncounter(party.Next);
        switch (party.State)
        {
        case Auto:
            if (en.IsCaptured() && party.Time > Times::OperationMoveWait)
                MoveRandom(party);
            break;
        case Target:
            if (en.IsCaptured() && party.Prev != party.Target)
                MoveTo(party);
            break;
        case Skip:
            if (party.Prev == party.Target) // it is where it wanted to be
                party.State = Target;
            else if (Util::Rand100() >= GetEnemyAttackChance(party))
                MoveTo(party);
            else
            {
                party.State = Target;
                party.Target = party.Next = party.Prev;
                if (const auto* type = en.Type())
                    party.Fight(*type, true);
            }
            break;
        case ByCommander:
            if (party.Prev != party.Target)
                MoveTo(party);
            else if (--party.CommandTime <= 0)
                Release(party);
            break;
        case CaptureEn: Release(party); break;
        default: break;
        }
    }

    void Operation::MoveTo(OperationParty& party)
    {
        const auto route = FindPath(party);
        if (route.empty())
            return CLog::Error(fmt::format("MoveParties - no path {0}: Prev={1} -> Next={2} -> Target={3}", NameOf(Id),
                                           party.Prev, party.Next, party.Target));
        party.MoveTo(route.front(), party.CountMarchThrow);
    }

    void Operation::MoveRandom(OperationParty& party)
    {
        const auto& steps = GetEncounterPoint(party).Paths;
        std::vector<OperationPath> forward;
        std::ranges::copy_if(steps, std::back_inserter(forward), [](const auto& step) { return !step.IsBack; });
        party.MoveTo(MathExtensions::RandomS(forward.empty() ? steps : forward));
    }

    void Operation::DoInEncounters(const PlayersCount& players)
    {
        for (const auto& en : Encounters)
            en->PartiesIn = en->PartiesNear = 0;

        OrderedMap<int, PartyList> byPoint;
        for (const auto& [id, party] : Parties)
            if (party->State != Defeat && !party->IsDisable) // what has come home is only a report
                byPoint[party->Next].push_back(party);
        for (auto& [pos, parties] : byPoint)
        {
            auto& en = GetEncounter(pos);
            en.PartiesNear =
                static_cast<int>(std::erase_if(parties, [](const auto& party) { return !party->IsInEncounter(); }));
            en.PartiesIn = static_cast<int>(parties.size());
            if (!parties.empty())
                DoInEncounter(en, GetEncounterPoint(pos), parties, players);
        }
    }

    void Operation::DoInEncounter(OperationEncounter& en, const OperationPoint& point, const PartyList& in,
                                  const PlayersCount& players)
    {
        if (en.Id == EOperationEncounter::None)
        {
            en.Init(point, players);
            en.State = EOperationEncounterState::Open;
        }
        if (en.IsCaptured())
        {
            en.State = EOperationEncounterState::Captured;
            en.TakeItems(in, false);
            for (const auto& party : in)
                party->Regen();
            return AddEco(en, in);
        }

        BattleInEncounter(en, in);
        if (!en.IsCaptured())
            return;
        en.TakeItems(in, true);
        for (const auto& party : in)
        {
            if (party->State != Defeat && party->State != ByCommander)
                party->State = CaptureEn;
            party->Enemy = nullptr;
        }
        CommonEvents::OnOperationEncounterCapture(en, in);
    }

    void Operation::BattleInEncounter(OperationEncounter& en, const PartyList& parties)
    {
        const auto* type = en.Type();
        if (!type)
            return;
        int total = 0;
        for (const auto& party : parties)
            total += party->GetSize();
        const auto force = static_cast<float>(en.Force);
        en.State = EOperationEncounterState::Open;
        for (const auto& party : parties)
        {
            if (!party->Enemy || !party->Enemy->IsAny())
            {
                const int share = ToIntUp(force / static_cast<float>(total) * static_cast<float>(party->SizeCache));
                const auto limit = static_cast<int64_t>(party->GetHp()) * type->ForceLimit / 100;
                const int most = ToIntTruncated((1 + 0.2 * party->WinSeria) * static_cast<double>(limit));
                party->Enemy = OperationParty::CreateEnemyParty(en, std::min(share, most));
                ++en.EnemyPartes;
            }
            BattleInEncounter(en, *type, *party);
        }
    }

    void Operation::BattleInEncounter(OperationEncounter& en, const OperationEncounterType& type, OperationParty& p)
    {
        const int oldCp = p.Enemy->GetCp();
        p.Fight(type, false);
        const int newCp = p.Enemy->GetCp();
        if (newCp < 0)
            CLog::Error("BattleInEncounter: newCp < 0, " + Serialization::ToJsonMin(*p.Enemy));
        if (oldCp < newCp)
            CLog::Error(fmt::format("BattleInEncounter: result = ({0} - {1}) < 0, {2}", oldCp, newCp,
                                    Serialization::ToJsonMin(p)));
        en.Force += newCp - oldCp;
        p.AddResults(en, oldCp - newCp);
        p.DropOverLoot(en);

        // A boss who has beaten the party will lead again.
        if (!p.IsAny() && p.Enemy->IsHasLider() && p.Enemy->Lider->Id != EMob::EnemyOfficer)
            CollectionsExtensions::GetAdd(
                en.Bosses, [&](const auto& boss) { return boss.Id == p.Enemy->Lider->Id; },
                [&] { return Count<EMob>{p.Enemy->Lider->Id, 0}; })
                .N++;
        if (newCp == 0)
        {
            p.Enemy = nullptr;
            ++p.WinSeria;
        }
        if (en.IsCaptured())
        {
            en.Force = 0;
            p.Enemy = nullptr;
            p.WinSeria = 0;
            auto win = MakeRef<OperationFightHistoryMember>();
            win->Attack = EOperationAttackState::Win;
            p.FightHistory->Hits.push_back(std::move(win));
        }
    }

    void Operation::AddEco(const OperationEncounter& en, const PartyList& in)
    {
        constexpr int most = OperationParty::MostByEco;
        const auto effect = en.GetBuildEffect();
        if (effect == EEcoEffect::None)
            return;
        for (const auto& party : in)
        {
            if (party->GetTimeToEco() > 0)
                continue;
            party->Time = 0;
            // A random stack of drones, or of others, of which there is still less than the most.
            const auto draw = [&](bool isDron, int OperationPartyMember::* value)
            {
                std::vector<Ref<OperationPartyMember>> members;
                std::ranges::copy_if(party->Members, std::back_inserter(members), [&](const auto& member)
                                     { return member->IsDron() == isDron && (*member).*value < most; });
                return MathExtensions::RandomOrDeafultS(members);
            };
            const auto addUnit = [&](bool isDron)
            {
                if (const auto member = draw(isDron, &OperationPartyMember::Count))
                    ++member->Count;
            };
            const auto addExperience = [&](bool isDron)
            {
                if (const auto member = draw(isDron, &OperationPartyMember::Lvl))
                    party->GetResults().AddResults(member->Id, member->Count * 2);
            };
            switch (effect)
            {
            case EEcoEffect::DronAdd: addUnit(true); break;
            case EEcoEffect::AllyAdd: addUnit(false); break;
            case EEcoEffect::DaylikXpDron: addExperience(true); break;
            case EEcoEffect::DaylikXpAlly: addExperience(false); break;
            default:
                if (party->Lider && party->Lider->Lvl < most)
                    party->GetResults().AddResults(party->Lider->Id, 10);
            }
        }
    }
}
