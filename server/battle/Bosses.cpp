#include "server/battle/Bosses.h"

#include "common/player/Player.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/Times.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/requests/BossComand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/terra/ApostateLevel.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraForce.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int ClockSlack = 20;                               // seconds: the client counts a boss's step in tens
        constexpr int LongestOnTheWay = Network::SilenceEnds / 1000; // seconds
        constexpr int BossWaves = 2, FinalWaves = 4;
        constexpr int BoxPoints = 300; // what the crystals or keys in a chest are worth
        constexpr Allowance::Bounds SilverBoxes{.InStore = 30,
                                                .RefillsIn = 14'400}; // as many as an evening of fights leaves

        void Send(Request& request, const Ref<TerraBoss>& boss, EBossComand what)
        {
            request.Send(EventCode::TerraBoss, BossComand(boss, what));
        }

        // From his own land or else from nobody's; false when neither lies beside the player's.
        bool Attack(Request& request, const TerraBoss& boss, EReverseAttack type)
        {
            const auto& map = request.ReadTerra();
            auto& reverse = request.Holding().Reverse;
            const auto attack = reverse.AddRandomAttack(map, request.Me().Id(), boss.GetIdOwner());
            if (!attack)
                return false;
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
            {
                Bosses::Remove(request, boss->Id);
                return;
            }
            const auto next = map.BossGetTerraForCapture(boss);
            if (!next)
                return;
            const auto loser = map.GetBoss(next->Owner);
            map.CaptureTerra(next, *boss);
            request.Send(EventCode::Terra, *next);
            if (loser)
                Bosses::Tell(request, loser);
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
            auto& last = request.Me().Ledger->BossSteps[boss->Id];
            if (Times::Now - last < boss->TimeToAction - ClockSlack && !request.IsDeveloper())
                return Failed("his time has not come");
            const int told = boss->TimeToAction; // the client counts the next step by it, also when he has grown
            // The network may have held this one up, and not the next.
            const int came = std::min(Times::Now, std::max(last + told, Times::Now - LongestOnTheWay));
            auto& race = *request.Terra().Targets;
            if (race.AddProgress(*boss, boss->Target, 1) != EAchiverBonus::None)
                request.Send(EventCode::AchiverTargets, race);
            boss->CurTimeToAction = told;
            last = came - (boss->TimeToAction - told);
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
            // The event comes with the end of the last step, one sooner than the time until it says. Only the client
            // knows how much of this step is left: here it counts as none.
            if (boss->GetTimeToPodkup() > boss->CurTimeToAction + boss->TimeToAction)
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

        // He gets all that is in it, and in money what a battle pays.
        Ref<Lootbox> MakeBox(EMob giver, const std::vector<AnyItem>& items, int money)
        {
            auto box = MakeRef<Lootbox>();
            box->Type = ELootboxType::Special;
            box->Giver = giver;
            for (const auto& item : items)
                box->Items.emplace_back(item).Selected = EPrizeSelection::Blocked;
            box->FarmedCP = money;
            return box;
        }

        // The lid is open already: who has no room for another box gets at once what is in it.
        Outcome GiveChest(Request& request, EMob giver, const std::vector<AnyItem>& items, int money)
        {
            const auto box = MakeBox(giver, items, money);
            auto outcome = GiveBox(request, box, EGerb::Boss);
            if (!outcome.IsDone())
            {
                Lootget loot{.Items = items};
                loot.Items.emplace_back(ECurrency::Gold, GoldInPlaceOf(request, *box));
                outcome = Receive(request, loot.Items, ECurrencySource::Loot);
                request.Send(EventCode::Lootget, loot);
            }
            if (outcome.IsDone())
                CountDeed(request, EDeed::SilverBox);
            return outcome;
        }

        // The location to whose places the map belongs, or the one that is a map itself.
        const Location& LocationOf(const BaseTerra& map)
        {
            const auto& place = map.GetLocation();
            return place.Parent == ELocation::None ? place : *LocationTypeData::Type(place.Parent);
        }

        // Also in a box that he has not opened yet: one of two would be worth nothing.
        bool HasLook(Request& request, const AnyItem& look)
        {
            const auto holdsIt = [&](const auto& box)
            { return std::ranges::any_of(box->Items, [&](const auto& prize) { return prize.IsEqual(look); }); };
            return std::ranges::count(request.ReadPlayer().Unlock.Skins, look.GetBuilding()) > 0 ||
                   std::ranges::any_of(request.Me().Boxes.Read().List, holdsIt);
        }

        // What only a champion's chest brings: for the features of gear, and mostly a crystallite: the first always has
        // one.
        void AddTreasures(Request& request, std::vector<AnyItem>& items)
        {
            constexpr int greatest = 4;
            constexpr int chance = 70; // percent

            if (const AnyItem look{EBuilding::EcoAmplifierExpl, 1}; !HasLook(request, look))
                items.push_back(look);

            items.emplace_back(LocationOf(request.ReadTerra()).RewardCP, 1);
            const auto& chosen = request.ReadPlayer().Achivements;
            if (const int more = chosen.GetCount(EStartMapBonus::AdditionalFragment); more > 0)
                items.emplace_back(ECurrency::SoulShard, more);
            if (request.Me().Ledger->PaysFirstTime("Crystallite") || Util::Rand100() < chance)
                items.emplace_back(static_cast<EBonus>(ToNumber(EBonus::Crystals1) +
                                                       std::clamp(request.ReadHero().League, 0, greatest)),
                                   1);
        }

        // A key, as the best of a month win it, opens the chest wider.
        bool UseKey(Request& request)
        {
            if (!request.Player().TryBuy(ECurrency::BossKeys, 1))
                return false;
            SendCurrencies(request);
            return true;
        }

        int PayOfBattle(Request& request)
        {
            return request.ReadHolding().Counters.GetCombatPotential();
        }

        Outcome TakeBossChest(Request& request, EMob boss)
        {
            const auto group = IsMember(boss) ? EnumsExtensions::GetGroup(boss) : EPersonGoup::None;
            if (request.Me().Ledger.Read().BossChests < 1 ||
                (group != EPersonGoup::Boss && group != EPersonGoup::CastleBoss &&
                 !EnumsExtensions::IsBossLogova(boss)))
                return Denied("this boss has left no chest");
            const bool isInStory = request.ReadTerra().IsChapter();
            const int rolls = isInStory ? 1
                                        : 1 + UseKey(request) +
                                              request.ReadPlayer().Achivements.GetCount(EStartMapBonus::AncientBosses);
            std::vector<AnyItem> items{VictoryPrize::CrystalsOrKeys(BoxPoints),
                                       {PlayerCollectionTypes::GetRandom(1).Id, 1}};
            const auto* own = TerraBossTypeData::GetBossType(boss); // none for the second beast of the pits
            const auto& type = own ? *own : *TerraBossTypeData::GetBossType(EMob::BugBossSpider);
            for (int roll = 0; roll < rolls; ++roll)
                for (auto reward : type.Rewards)
                    if (Util::Rand(100) < std::exchange(reward.Count, 1))
                        items.push_back(reward);
            if (!isInStory)
                AddTreasures(request, items);
            const auto outcome = GiveChest(request, boss, items, PayOfBattle(request));
            if (outcome.IsDone())
                --request.Me().Ledger->BossChests;
            return outcome;
        }

        // Where debris comes down on cleared land only the client knows. So its money is of what battles may bring.
        Outcome TakeSilverChest(Request& request)
        {
            if (request.Me().Ledger->SilverBoxes.Take(1, SilverBoxes) == 0)
                return Denied("nobody finds so many chests");
            return GiveChest(request, EMob::No, {FindInChest(), {PlayerCollectionTypes::GetRandom(1).Id, 1}},
                             Claims::Prize(request, PayOfBattle(request)));
        }

        Outcome OpenCampChest(Request& request, ApostateCamp& camp)
        {
            const auto& levels = ApostateLevel::Levels;
            const int reached = std::min(camp.Level, static_cast<int>(levels.size()) - 1);
            const auto reward = MathExtensions::RandomS(levels[static_cast<size_t>(reached)].Rewards);
            const auto outcome = GiveChest(request, EMob::No, {VictoryPrize::CrystalsOrKeys(BoxPoints), {reward, 1}},
                                           PayOfBattle(request));
            if (outcome.IsDone())
                camp.IsPaid = true;
            return outcome;
        }

        Outcome TakeCampChest(Request& request, int level)
        {
            auto& camps = request.Me().Ledger->Camps;
            auto camp = std::ranges::find_if(camps, [=](const auto& one) { return !one.IsPaid && one.Level == level; });
            if (camp == camps.end())
                camp = std::ranges::find(camps, false, &ApostateCamp::IsPaid);
            if (camp == camps.end())
                return Denied("the apostate there lives, or his chest is empty");
            return OpenCampChest(request, *camp);
        }

        // While a quest goes on its camp comes anew, and its chest with it.
        bool IsLeft(Request& request, const ApostateCamp& camp)
        {
            const auto quest = request.ReadHolding().Dayliks->GetDaylik(camp.Quest);
            return !camp.IsPaid && (!quest || quest->CanComplete(request.ReadParams()));
        }

        // The boss whose chest it is; none for that of cleared land, and below 0 for a camp of the apostates, whose
        // level it is, each bit the other way round.
        Outcome TakeChest(Request& request, int whose)
        {
            if (whose < 0)
                return TakeCampChest(request, ~whose);
            return whose == 0 ? TakeSilverChest(request)
                              : TakeBossChest(request, Bosses::HolderOf(static_cast<EMob>(whose)));
        }
    }

    void Bosses::TakeLeftChests(Request& request)
    {
        const auto told = request.Events.size();
        const auto bosses = request.ReadTerra().GetLocation().GetAllBosses();
        while (!bosses.empty() && TakeBossChest(request, HolderOf(MathExtensions::RandomS(bosses))).IsDone())
            continue;
        for (auto& camp : request.Me().Ledger->Camps)
            if (IsLeft(request, camp) && !OpenCampChest(request, camp).IsDone())
                break;
        request.Events.resize(told); // he gets all of it with his profile
    }

    void Bosses::Tell(Request& request, const Ref<TerraBoss>& boss)
    {
        Send(request, boss, EBossComand::Change);
    }

    void Bosses::BeginTimes(Request& request)
    {
        request.By().AreBossesCounting = true;
        auto& steps = request.Me().Ledger->BossSteps;
        steps.clear();
        for (const auto& boss : request.ReadTerra().Bosses)
            steps[boss->Id] = Times::Now - (boss->TimeToAction - boss->CurTimeToAction);
    }

    void Bosses::SetTimes(Request& request)
    {
        const auto& steps = request.Me().Ledger.Read().BossSteps;
        if (!request.By().AreBossesCounting || steps.empty())
            return;
        for (const auto& boss : request.Terra().Bosses)
            if (const auto* last = steps.TryGet(boss->Id))
                boss->CurTimeToAction = std::max(boss->TimeToAction - (Times::Now - *last), 0);
    }

    EMob Bosses::HolderOf(EMob boss)
    {
        return boss == EMob::BossPirat2 ? EMob::BossPirat : boss;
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
        table.Id(OperationCode::BoxBoss, EAsker::OnMap, &TakeChest);
    }
}
