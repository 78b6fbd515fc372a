// Who asks the player for something: fractions by the clock, and the people of his land when he speaks to them.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/progress/Beginner.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeBuilding.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonType.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/Location.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/Rounds.h"
#include "server/operations/Operations.h"
#include "server/quests/Dayliks.h"
#include "server/quests/LandBlocksTable.h"
#include "server/social/SocialPlace.h"
#include "server/story/Story.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int DrawPause = 20; // seconds between two new quests
        constexpr int SecondsForCharge = 3600;
        constexpr int OperationsLevel = 5; // of the hero who may send parties
        constexpr int ThreeGifts = 30;     // trophies

        bool IsBuildingTitan(Request& request)
        {
            const auto& social = request.ReadHolding().Social;
            return social && social->IsTitanBuild();
        }

        // Whoever is alone with made-up ones may never have had a trophy to give.
        bool HasNeighbour(Request& request)
        {
            const auto place = FindSocialPlace(request, request.Me());
            return place && std::ranges::any_of(
                                place->Stored->Peek()->GetAllPlayers(), [&](const auto& player)
                                { return player->Id != place->Me->Id && !SocialMapSample::IsNeighbour(player->Id); });
        }

        // Held goods count by themselves.
        bool CanBePlayed(Request& request, const DaylikType& type)
        {
            switch (type.Id)
            {
            case ETask::Squad:
                return request.ReadHero().Level >= OperationsLevel && GetLastEnd(request.In().Operations.Read()) > 0;
            case ETask::KillApostate: return false; // the captain's own
            case ETask::Titan: return IsBuildingTitan(request);
            case ETask::Gift: // the menu of gifts wants more than the price
                return HasNeighbour(request) &&
                       request.ReadPlayer().Currencies.GetMoney(ECurrency::Trofey) > ThreeGifts;
            case ETask::PowerUp: return true;
            case ETask::LevelAlly:
            case ETask::Ally:
            case ETask::ResourceAlly: return request.ReadHolding().Allies.CountAll() > 0;
            default:
                return Quests::IsCounted(type.Id) || type.Id == ETask::Dron || type.Id == ETask::Collection ||
                       (type.Id >= ETask::ResourceCurrency && type.Id <= ETask::ResourceCollection);
            }
        }

        // ---- drawing ----

        bool IsOrdinary(const Ref<Daylik>& quest)
        {
            return !quest->IsMainOrTask();
        }

        // Each quest is brought by a citizen.
        int LimitOf(const TerraPlayer& holding)
        {
            return std::min(holding.Counters.GetDayliksLimit(), holding.Counters.Citizens);
        }

        std::vector<Ref<const DaylikType>> CandidatesOf(Request& request, const QuestPerson& giver)
        {
            const auto& open = request.ReadHolding().Dayliks->Dayliks;
            std::vector<Ref<const DaylikType>> candidates;
            for (const auto& type : DaylikTypeData::Dayliks())
                if ((type->Fraction == EMob::No || type->Fraction == giver.Id) &&
                    type->NeedTrust <= giver.TrustToPlayer &&
                    std::ranges::count(open, type->Id, [](const auto& quest) { return quest->Id; }) <
                        std::min(type->MaxTaskCount, DaylikTypeData::Max) &&
                    CanBePlayed(request, *type))
                    candidates.push_back(type);
            return candidates;
        }

        CurrencyAmmout PriceOf(const DaylikTask& task, ETask kind)
        {
            switch (kind)
            {
            case ETask::Building: return BuildingTypeData::Type(static_cast<EBuilding>(task.Type))->GetBuildCost(0);
            case ETask::Destroy:
            case ETask::DisassembleLand: return {ECurrency::DronYellow, 2}; // a cube takes one or two, a stone more
            case ETask::DestroyTriggers: return {ECurrency::DronYellow, 1};
            default: return {};
            }
        }

        // Who has no line yet may order any kind.
        bool CanOrder(const PlayerDrons& drones, ECurrency kind)
        {
            return drones.GetDronType(kind).Open || std::ranges::none_of(drones.Drons, &PlayerDron::Open);
        }

        // Drones and allies come in a slot: when none can be ordered before the task is over, he has what he has.
        bool CanPayFor(Request& request, const Daylik& quest)
        {
            const auto& task = quest.FirstTask();
            const auto& holding = request.ReadHolding();
            const auto isInTime = [&](const auto& slot)
            { return slot->DeliveryMax > 0 && (slot->Delivery > 0 || slot->Restore < quest.End); };
            const bool comesInTime = std::ranges::any_of(holding.Slots.Slots, isInTime);
            if (quest.Id == ETask::Ally || quest.Id == ETask::Dron) // handed over, and of this kind only
                return quest.Type().GetCurrentCount(request.ReadParams(), task) >= task.Count ||
                       (comesInTime &&
                        (quest.Id == ETask::Ally || CanOrder(holding.Drons, static_cast<ECurrency>(task.Type))));
            const auto price = PriceOf(task, quest.Id);
            return !EnumsExtensions::IsDron(price.Currency) ||
                   request.ReadPlayer().Currencies.GetFloatMoney(price.Currency) +
                           holding.Slots.GetOrderedCount(EOrderType::Dron) >=
                       price.Ammount * task.Count ||
                   comesInTime;
        }

        // That he can still clear: they do not grow again. None as the kind: all.
        int CountBlocks(Request& request, ETerraObject kind)
        {
            int blocks = 0;
            for (const auto& land : request.ReadTerra().Map.GetTerras(request.Me().Id()))
            {
                const auto all = LandBlocks::Of(land->Id);
                const int ofKind = (kind == ETerraObject::RockBrown ? 0 : all.Cubes) +
                                   (kind == ETerraObject::Cube ? 0 : all.BrownRocks);
                blocks += std::max(0, ofKind - land->Crashed);
            }
            return blocks;
        }

        // Few others lie on his lands, and hardly ever as many as a quest asks for.
        bool IsOrdinaryBlock(int kind)
        {
            return kind == ToNumber(ETerraObject::RockBrown) || kind == ToNumber(ETerraObject::Cube);
        }

        // The higher the level, the longer the research for the next one.
        bool IsNextLevelInTime(const ResearchBlock& block)
        {
            return block.Lvl < Construction::TopResearchLevel && block.GetResearchTime() <= Times::DaylikLongSeconds;
        }

        // Nobody rises above what is researched.
        bool CanRise(int level, const ResearchBlock& block)
        {
            return level < block.Lvl || (level == block.Lvl && IsNextLevelInTime(block));
        }

        bool CanRise(const PlayerAllies& allies, EMob kind)
        {
            const auto ally = allies.GetAlly(kind);
            return ally && ally->InBattle > 0 && CanRise(ally->Lvl, allies.Block); // only who fights learns
        }

        bool CanTrain(const Character& hero)
        {
            return std::ranges::any_of(std::as_const(*hero.Characteristics).GetPrimaryCharacteristics(),
                                       [&](const auto* line)
                                       { return line->Percent < line->GetLimitSckillPersent(hero); });
        }

        // Kinds of buildings whose next upgrade is done before a short quest is over.
        int CountQuickUpgrades(Request& request)
        {
            std::set<std::pair<EBuilding, int>> kinds;
            for (const auto& building : request.ReadParams().GetBuildings()->BuildingsList)
                if (building->IsUpgrading() &&
                    request.ReadHolding().Researches.GetResearch(building->Id, building->Form)->GetUpgradeTime() <
                        Times::ShortDaylikSeconds)
                    kinds.emplace(building->Id, building->Form);
            return static_cast<int>(kinds.size());
        }

        // A coin of mastery falls for a foe of twice the hero's power. The strongest that everybody meets are the
        // leaders of beasts.
        bool CanShowMastery(Request& request)
        {
            Daylik leader;
            leader.Tasks = {{.Type = ToNumber(EMob::BugBossJagger)}};
            return DaylikTypeData::Type(ETask::KillMobs)->GetBaseCost(leader, request.ReadHolding()) >=
                   2 * request.ReadHero().CP;
        }

        // Whether the land and what he knows allow it now.
        bool IsInReach(Request& request, const Daylik& quest)
        {
            const auto& task = quest.FirstTask();
            const auto& holding = request.ReadHolding();
            const auto& map = request.ReadTerra();
            switch (quest.Id)
            {
            case ETask::CaptureTerra:
            case ETask::BonusFind:
            case ETask::OpenBox:
            case ETask::BuildingEffect: return task.Count <= quest.GetRoom(request.ReadParams());
            case ETask::Building:
            case ETask::BuildingUpgrade: return DaylikTypeBuilding::IsInReach(quest.Id, task.Type, holding);
            case ETask::Skill: return task.Type != ToNumber(EBattleSkill::Mastery) || CanShowMastery(request);
            case ETask::Destroy:
                return IsOrdinaryBlock(task.Type) &&
                       task.Count <= CountBlocks(request, static_cast<ETerraObject>(task.Type));
            case ETask::DisassembleLand: return task.Count <= CountBlocks(request, ETerraObject::None);
            case ETask::Improvement: return CanTrain(request.ReadHero());
            case ETask::PowerLimit: return IsNextLevelInTime(holding.GetBlock(static_cast<EResearchBlock>(task.Type)));
            case ETask::TechnoLevel: return task.Count <= CountQuickUpgrades(request);
            case ETask::LevelAlly: return CanRise(holding.Allies, static_cast<EMob>(task.Type));
            case ETask::LevelDron:
                return CanRise(holding.Drons.GetDronType(static_cast<ECurrency>(task.Type)).Lvl, holding.Drons.Block);
            case ETask::DefendTerra: return !map.GetLocation().NoReverseAttacks;
            case ETask::KillBoss: return map.GetLocation().BugBossChance > 0;
            case ETask::OpenBoxSilver: return map.GetLocation().BugBossChance > 0 || !map.Bosses.empty();
            default: return true;
            }
        }

        // About what is drawn unless it is named. None when the player has nothing that it could be about.
        Ref<Daylik> Make(Request& request, const DaylikType& type, EDuration duration, EMob giver,
                         std::optional<int> named = std::nullopt)
        {
            const auto pp = request.Params();
            const auto& holding = *pp.TerraPlayer;
            const auto quest = MakeRef<Daylik>(type.Id, duration);
            quest->Giver = giver;
            const int subject = named ? *named : type.GetTaskType(*quest, pp);
            if (subject < 0)
                return nullptr;
            quest->Tasks = {{.Type = subject}};
            const int target =
                quest->IsMainOrTask() ? type.GetBaseCountQuest(*quest, holding) : quest->GetBaseCount(holding);
            quest->FirstTask().Count = std::max(1, target);
            // The first lessons are named. They come in any case, as the first wave waits for them.
            if (!named && (!IsInReach(request, *quest) || !CanPayFor(request, *quest)))
                return nullptr;
            Quests::ChooseWords(*quest);
            if (type.Id == ETask::PowerUp) // what he has already is not asked for
                quest->FirstTask().Current = type.GetCurrentCount(pp, quest->FirstTask());
            quest->InitBaseLoot(holding);
            quest->AddForceToLoot(holding.Counters.TerraForce);
            quest->Loot->Giver = giver;
            quest->Bonus = ArtBonusData::DrawKind();
            if (type.Id == ETask::Squad) // a party may be on its way until then, and the next round sends it home
                quest->End = std::max(quest->End, GetLastEnd(request.In().Operations.Read()) + 2 * Rounds::Seconds);
            return quest;
        }

        Outcome DrawDue(Request& request)
        {
            const auto& holding = request.ReadHolding();
            const auto& location = request.ReadTerra().GetLocation();
            if (request.By().QuietUntil > Times::Now || request.Me().Ledger.Read().NextQuest > Times::Now ||
                location.NoDayliks || request.ReadTerra().IsChapter() || holding.Dayliks->Fractions.empty() ||
                std::ranges::count_if(holding.Dayliks->Dayliks, IsOrdinary) >= LimitOf(holding))
                return Done;
            request.Me().Ledger->NextQuest = Times::After(DrawPause);
            Quests::Draw(request);
            return Done;
        }

        // ---- quests of persons ----

        // The kinds that make a story quest: something to do in the world, not to deliver.
        Ref<Daylik> MakeStoryQuest(Request& request, EMob giver, bool isTitan)
        {
            if (isTitan)
                return Make(request, *DaylikTypeData::Type(ETask::Titan), EDuration::Main, giver);
            auto kinds = std::vector{ETask::KillMobs, ETask::Building, ETask::Destroy, ETask::Hunting, ETask::Skill};
            if (giver == EMob::Capitan)
                kinds = {ETask::KillApostate};
            const auto duration = giver == EMob::GeneralArgus ? EDuration::Main : EDuration::Task;
            while (!kinds.empty())
            {
                const auto kind = MathExtensions::RandomS(kinds);
                if (const auto quest = Make(request, *DaylikTypeData::Type(kind), duration, giver))
                    return quest;
                std::erase(kinds, kind);
            }
            return nullptr;
        }

        Ref<BaseEquipment> MakeReward(Request& request, bool isArmor)
        {
            constexpr int forceForRarity = 3;
            const int force = request.ReadHolding().Counters.TerraForce;
            const auto rarity = static_cast<ERarety>(std::min(force / forceForRarity, ToNumber(ERarety::Legend) + 0));
            if (isArmor)
            {
                const auto& like = *MathExtensions::RandomS(DomainConfiguration::Armors());
                return MakeRef<BaseArmor>(like.ArmorType, rarity, 0, like.StructureType, request.ReadHero().RaceType);
            }
            if (Util::Rand2())
                return BaseModuleType::GenerateModule(rarity, rarity, rarity);
            return MathExtensions::RandomS(BaseWeaponTypes::UsualWeapons())->ToWeapon(rarity, 0);
        }

        void PutIntoBox(Lootbox& box, const Ref<BaseEquipment>& piece)
        {
            VictoryPrize prize(piece, 1);
            prize.Selected = EPrizeSelection::Blocked; // he gets it in any case
            box.Items = {std::move(prize)};
            box.Type = ELootboxType::Glavdaylik;
        }

        // Now and then it is a weapon of the market. In other boxes nobody could pay for one.
        void TryMarketWeapon(Request& request, Lootbox& box)
        {
            constexpr int chance = 10; // percent

            if (!std::dynamic_pointer_cast<BaseWeapon>(box.Items.front().Item) || Util::Rand100() >= chance)
                return;
            auto market = request.In().Market.Open(request.In().Profiles.Count());
            if (market.TryAddMarketItem(box))
                request.In().Market.Save(market);
        }

        // He is there on every new land, and with charges he comes sooner. Who has had so many from him hears that he
        // is back later, with all that he still has for him.
        bool HasAQuest(Request& request, QuestPersonTargets& person)
        {
            constexpr Allowance::Bounds most{.InStore = 12, .RefillsIn = 21'600};
            if (request.Me().Ledger->Stories.Take(1, most) == 1)
                return true;
            person.NextQuest = Times::After(most.RefillsIn / most.InStore);
            return false;
        }

        // The commander offers two quests: with the number of his robot the one that brings an armour.
        Outcome GiveQuest(Request& request, EMob asked)
        {
            const auto giver = asked == EMob::Robot4 ? EMob::GeneralArgus : asked;
            if (request.ReadTerra().GetLocation().NoSessionQuests)
                return Failed("nobody has time for quests here");
            auto& quests = *request.Holding().Dayliks;
            auto* person = quests.GetQuestPerson(giver);
            if (!person)
                return Denied("this person is not there");
            if (quests.GetDaylik(giver) || !person->CanGiveQuest())
                return Failed("he has nothing to ask for yet");
            if (!HasAQuest(request, *person))
            {
                Quests::SendAll(request);
                return Done;
            }
            const auto quest = MakeStoryQuest(request, giver, asked == EMob::Robot4);
            if (!quest)
                return Failed("there is nothing to ask for");
            PutIntoBox(*quest->Loot, MakeReward(request, asked == EMob::Robot4));
            TryMarketWeapon(request, *quest->Loot);
            quest->Bonuses = {{EBonus::DaylikXpAlly, 1}, {EBonus::DaylikXpDron, 1}, {EBonus::DaylikXpBuilding, 1}};
            person->OnGiveQuest();
            Quests::Add(request, quest);
            Quests::SendAll(request);
            return Done;
        }

        // Each is for a quest that he has done, and much of what quests ask for only his client sees.
        bool TrySpendCharges(Request& request, int count)
        {
            constexpr Allowance::Bounds most{.InStore = 40, .RefillsIn = 9000};
            return request.Me().Ledger->Charges.Take(count, most) == count;
        }

        Outcome Hurry(Request& request, EMob giver)
        {
            auto& quests = *request.Holding().Dayliks;
            auto* person = quests.GetQuestPerson(giver);
            if (!person || quests.SpeedUps < 1 || person->NextQuest <= Times::Now)
                return Failed("there is nothing to hurry, or nothing to do it with");
            if (!TrySpendCharges(request, 1))
                return Denied("nobody does so many quests");
            --quests.SpeedUps;
            person->NextQuest -= SecondsForCharge;
            Quests::SendAll(request);
            return Done;
        }

        // With all charges the commander comes at once.
        Outcome HurryCommander(Request& request)
        {
            auto& quests = *request.Holding().Dayliks;
            auto* person = quests.GetQuestPerson(EMob::GeneralArgus);
            if (!person || quests.SpeedUps < PlayerDayliks::MaxSpeedUps || person->NextQuest <= Times::Now)
                return Failed("there is nothing to hurry, or nothing to do it with");
            if (!TrySpendCharges(request, PlayerDayliks::MaxSpeedUps))
                return Denied("nobody does so many quests");
            quests.SpeedUps = 0;
            person->NextQuest = Times::Now - 1;
            Quests::SendAll(request);
            return Done;
        }

        // Developers call him whenever they like; a hint behind the story does it for who has yet to meet the titan.
        Outcome CallCommander(Request& request)
        {
            if (!request.IsDeveloper() &&
                (HasAll(request.ReadPlayer().Tutorial.Addition, ETutorialExpress::Titan) ||
                 request.ReadHolding().Dayliks->GetMain() || !TryNoteGift(request, CommandersHint)))
                return Denied("he comes when it is time");
            if (auto* person = request.Holding().Dayliks->GetQuestPerson(EMob::GeneralArgus))
                person->NextQuest = 0;
            Quests::SendAll(request);
            return Done;
        }
    }

    void Quests::ChooseWords(Daylik& quest)
    {
        if (quest.Replika < 0 && quest.Id != ETask::KillApostate) // a harder one is about another, in other words
            quest.Replika = Dialogs::GetDialog(quest).N;
    }

    void Quests::GiveErrand(Request& request, ETask kind)
    {
        const auto type = DaylikTypeData::Type(kind);
        const auto& open = request.ReadHolding().Dayliks->Dayliks;
        if (std::ranges::count(open, kind, [](const auto& quest) { return quest->Id; }) >= type->MaxTaskCount)
            return;
        if (const auto quest = Make(request, *type, EDuration::Short, type->Fraction))
            Add(request, quest);
    }

    void Quests::Draw(Request& request)
    {
        const auto giver = MathExtensions::RandomS(request.Holding().Dayliks->Fractions);
        auto candidates = CandidatesOf(request, *giver);
        while (!candidates.empty())
        {
            const auto picked = static_cast<size_t>(Util::Rand(static_cast<int>(candidates.size())));
            const auto type = candidates[picked];
            const auto duration = type->Duration == EDuration::Long ? EDuration::Long : EDuration::Short;
            if (const auto quest = Make(request, *type, duration, giver->Id))
                return Add(request, quest);
            candidates.erase(candidates.begin() + static_cast<std::ptrdiff_t>(picked));
        }
    }

    void Quests::DrawFirst(Request& request)
    {
        static const std::pair<ETask, int> lessons[]{{ETask::Destroy, ToNumber(ETerraObject::RockBrown)},
                                                     {ETask::Building, ToNumber(EBuilding::DTurret)}};

        const auto& quests = *request.ReadHolding().Dayliks;
        if (!Beginner::HasFirstTasks(request.ReadPlayer()) || request.ReadTerra().IsChapter() ||
            request.ReadTerra().GetLocation().NoDayliks || quests.Fractions.empty())
            return;
        for (const auto& [kind, subject] : lessons)
        {
            const bool isLearnt = kind == ETask::Destroy && !quests.CompletedDayliks.empty();
            if (isLearnt || quests.GetDaylik(kind))
                continue;
            const auto giver = MathExtensions::RandomS(quests.Fractions)->Id;
            if (const auto quest = Make(request, *DaylikTypeData::Type(kind), EDuration::Short, giver, subject))
                Add(request, quest);
        }
    }

    void Quests::AddGivers(RequestTable& table)
    {
        using Code = OperationCode;
        table.Id(Code::SessionQuest, EAsker::OnMap, &GiveQuest);
        table.Id(Code::DaylikSpeedup, EAsker::OnMap, &Hurry);
        table.Command(EServerCommand::AutoSpeedUpDaylik, EAsker::OnMap, &HurryCommander);
        table.Command(EServerCommand::DaylikSpeedup, EAsker::OnMap, &CallCommander);
        table.MapChore("drawing quests", &DrawDue);
    }
}
