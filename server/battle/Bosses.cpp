#include "server/battle/Bosses.h"

#include "common/player/Player.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/requests/BossComand.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraForce.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int ClockSlack = 20; // seconds: the client counts a boss's step in tens
        constexpr int BossWaves = 2, FinalWaves = 4;
        constexpr int BoxPoints = 300; // what the crystals or keys in a boss's box are worth

        void Send(Request& request, const Ref<TerraBoss>& boss, EBossComand what)
        {
            request.Send(EventCode::TerraBoss, BossComand(boss, what));
        }

        // False when he has no border with the player, nor has nobody's land.
        bool Attack(Request& request, const TerraBoss& boss, EReverseAttack type)
        {
            const auto& map = request.ReadTerra();
            auto& reverse = request.Holding().Reverse;
            const auto borders = PlayerReverseAttacks::GetReverseAttackTerras(
                map.Map, request.Me().Id(), [&](const auto& cell) { return cell.Owner == boss.GetIdOwner(); });
            if (borders.SidesCount() == 0)
                return false;
            const auto attack = reverse.AddRandomAttack(map, request.Me().Id(), boss.GetIdOwner());
            std::erase_if(reverse.Attacks,
                          [&](const auto& other) { return other != attack && other->IsEqual(*attack); });
            attack->Type = type;
            attack->Status = EReverseAttackState::New;
            attack->Time = Times::After(Times::ReverseBossTimeout);
            attack->Waves = type == EReverseAttack::FinalBoss ? FinalWaves : BossWaves;
            request.Send(EventCode::ReverseAttack, reverse);
            if (type == EReverseAttack::Boss)
                Quests::SendChampion(request, boss, EDialogType::Attack);
            return true;
        }

        void Spread(Request& request, const Ref<TerraBoss>& boss)
        {
            auto& map = request.Terra();
            if (map.Map.GetTerras(boss->GetIdOwner()).empty())
                return;
            if (const auto taken = map.CaptureTerra(boss))
                request.Send(EventCode::Terra, *taken);
        }

        // He has come to the end of his line, and begins anew, perhaps with another.
        void StartOver(TerraBoss& boss)
        {
            boss.AddProgress(boss.Target, -boss.GetProgress(boss.Target));
            boss.UpdateTarget();
        }

        void Finale(Request& request, const Ref<TerraBoss>& boss)
        {
            const auto line = boss->Target;
            Quests::SendChampion(request, *boss, EDialogType::Final);
            StartOver(*boss);
            if (line == EMainTargetGroup::Main && !Attack(request, *boss, EReverseAttack::FinalBoss))
                Spread(request, boss);
            Send(request, boss,
                 line == EMainTargetGroup::Main   ? EBossComand::FinalMain
                 : line == EMainTargetGroup::Save ? EBossComand::FinalSave
                                                  : EBossComand::FinalExplore);
        }

        // Each stage of the race brings an event: one who is stronger than the player attacks him, the others grow.
        Outcome Step(Request& request, const Ref<TerraBoss>& boss)
        {
            auto& last = request.By().BossSteps[boss->Id];
            if (Times::Now - last < boss->TimeToAction - ClockSlack)
                return Failed("his time has not come");
            last = Times::Now;
            auto& race = *request.Terra().Targets;
            if (race.AddProgress(*boss, boss->Target, 1) != EAchiverBonus::None)
                request.Send(EventCode::AchiverTargets, race);
            boss->CurTimeToAction = boss->TimeToAction;
            const int progress = boss->GetProgress(boss->Target);
            if (progress >= AchiverTargets::Step * AchiverTargets::StepsCount)
            {
                Finale(request, boss);
                return Done;
            }
            if (AchiverTargets::IsMovedToNextBonus(progress, 1))
            {
                AddHistory(request, EHistory::BossEvent, ToNumber(boss->Id));
                if (boss->GetPlan(request.ReadHolding().Counters.TerraForce) != EBossPlan::Event ||
                    !Attack(request, *boss, EReverseAttack::Boss))
                    Spread(request, boss);
            }
            Send(request, boss, EBossComand::Progressia);
            return Done;
        }

        Outcome Bribe(Request& request, const Ref<TerraBoss>& boss)
        {
            auto& collections = request.Player().Collections;
            if (boss->GetTimeToPodkup() - boss->CurTimeToAction >
                0) // how much of this step is left, only the client knows
                return Failed("he takes no bribe yet");
            if (collections.GetCollectionCount(boss->Podkup) < boss->GetPodkupCost())
                return Failed("the player has not enough for this");
            request.Send(EventCode::Collection, collections.AddCollection(boss->Podkup, -boss->GetPodkupCost()));
            boss->DoPodkup();
            Send(request, boss, EBossComand::Podkup);
            return Done;
        }

        // Of the boss in the request only the kind is believed.
        Outcome Act(Request& request, const BossComand& command)
        {
            const auto boss = command.Boss ? request.Terra().GetBoss(command.Boss->Id) : nullptr;
            if (!boss)
                return Failed("there is no such boss");
            switch (command.Comand)
            {
            case EBossComand::Progressia: return Step(request, boss);
            case EBossComand::Podkup: return Bribe(request, boss);
            case EBossComand::Near:
                if (boss->Knowing != EBossKnowing::None)
                    return Done;
                boss->Knowing = EBossKnowing::Know;
                AddHistory(request, EHistory::BossFind, ToNumber(boss->Id));
                break;
            case EBossComand::War: boss->Knowing = EBossKnowing::War; break;
            // His finale is over. Sent back as it came, it would begin again.
            case EBossComand::FinalExplore:
            case EBossComand::FinalSave: Bosses::Tell(request, boss); return Done;
            default: return Invalid("this is not for a player to say");
            }
            Send(request, boss, command.Comand);
            return Done;
        }

        Ref<Lootbox> MakeBox(EMob boss)
        {
            auto box = MakeRef<Lootbox>();
            box->Type = ELootboxType::Special;
            box->Giver = boss;
            box->Items.push_back(VictoryPrize::CrystalsOrKeys(BoxPoints));
            box->Items.emplace_back(PlayerCollectionTypes::GetRandom(1).Id, 1);
            if (const auto* type = TerraBossTypeData::GetBossType(boss))
                for (auto reward : type->Rewards)
                    if (Util::Rand(100) < std::exchange(reward.Count, 1))
                        box->Items.emplace_back(reward);
            for (int id = 0; auto& prize : box->Items)
                prize.PrizeId = id++;
            box->SetAPToItemsCost();
            return box;
        }

        Outcome TakeBox(Request& request, EMob boss)
        {
            const auto group = EnumsExtensions::GetGroup(boss);
            if (request.By().BossChests < 1 || (group != EPersonGoup::Boss && group != EPersonGoup::CastleBoss))
                return Denied("this boss has left no chest");
            const auto outcome = GiveBox(request, MakeBox(boss));
            if (outcome.IsDone())
            {
                --request.By().BossChests;
                CountDeed(request, EDeed::SilverBox);
            }
            return outcome;
        }
    }

    void Bosses::Tell(Request& request, const Ref<TerraBoss>& boss)
    {
        Send(request, boss, EBossComand::Change);
    }

    bool Bosses::Remove(Request& request, EMob id)
    {
        if (!request.ReadTerra().GetBoss(id))
            return false;
        auto& map = request.Terra();
        const auto boss = map.GetBoss(id);
        for (const auto& cell : map.Map.GetTerras(boss->GetIdOwner()))
        {
            map.FreeTerra(cell);
            request.Send(EventCode::Terra, *cell);
        }
        std::erase(map.Bosses, boss);
        Send(request, boss, EBossComand::Remove);
        return true;
    }

    void AddBossRequests(RequestTable& table)
    {
        table.Payload(OperationCode::BossAction, EAsker::OnMap, &Act);
        table.Id(OperationCode::BoxBoss, EAsker::OnMap, &TakeBox);
    }
}
