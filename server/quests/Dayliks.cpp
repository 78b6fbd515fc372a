// Daily quests: who draws them, what counts for them, and what they pay.

#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/requests/DaylikBonusCommand.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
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
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"
#include "server/RequestTable.h"
#include "server/maps/Claims.h"
#include "server/operations/Operations.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int DrawPause = 20;       // seconds between two new quests
        constexpr int CompletionPause = 60; // and after a completed one
        constexpr int SecondsForCharge = 3600;
        constexpr float AlmostDone = 0.8F;     // from here on a quest can be ended early
        constexpr int OperationsLevel = 5;     // of the hero who may send parties
        constexpr int PointsOfAStoryQuest = 2; // of the goal that counts them

        void Send(Request& request, const Ref<Daylik>& quest, EDaylikAction what)
        {
            request.Send(EventCode::Daylik, DaylikAction{quest, what});
        }

        void SendAll(Request& request)
        {
            request.Send(EventCode::Dayliks, *request.ReadHolding().Dayliks);
        }

        Ref<Daylik> Find(Request& request, int number)
        {
            return request.Holding().Dayliks->GetDaylik(number);
        }

        // ---- which deed counts for which quest ----

        struct Matter
        {
            EDeed Deed;
            bool IsAnySubject = false; // whatever the deed was about
        };

        std::optional<Matter> MatterOf(ETask kind)
        {
            // clang-format off
            switch (kind)
            {
            case ETask::KillMobs:
            case ETask::KillApostate:
            case ETask::KillBoss:            return Matter{EDeed::Kill};
            case ETask::Hunting:             return Matter{EDeed::Kill, true};
            case ETask::Skill:               return Matter{EDeed::Coin};
            case ETask::Destroy:             return Matter{EDeed::Destroy};
            case ETask::DisassembleLand:     return Matter{EDeed::Destroy, true};
            case ETask::DestroyTriggers:     return Matter{EDeed::DestroyTrigger, true};
            case ETask::Building:            return Matter{EDeed::Landing};
            case ETask::BuildingUpgrade:     return Matter{EDeed::Upgrade};
            case ETask::TechnoLevel:         return Matter{EDeed::Upgrade, true};
            case ETask::BuildingEffect:      return Matter{EDeed::Effectivity};
            case ETask::CaptureTerra:        return Matter{EDeed::Capture, true};
            case ETask::CaptureTerraSpecial: return Matter{EDeed::Capture};
            case ETask::DefendTerra:         return Matter{EDeed::Defence, true};
            case ETask::OpenBox:             return Matter{EDeed::OpenBox, true};
            case ETask::OpenBoxSilver:       return Matter{EDeed::SilverBox, true};
            case ETask::BonusFind:           return Matter{EDeed::Storage};
            case ETask::OpenBoxLoot:         return Matter{EDeed::MeltBox};
            case ETask::Restore:             return Matter{EDeed::Mend, true};
            case ETask::PowerLimit:          return Matter{EDeed::Research};
            case ETask::LevelAlly:           return Matter{EDeed::AllyLevel};
            case ETask::LevelDron:           return Matter{EDeed::DroneLevel};
            case ETask::Improvement:         return Matter{EDeed::Skill, true};
            case ETask::Sale:                return Matter{EDeed::Sale, true};
            case ETask::Gift:                return Matter{EDeed::Gift, true};
            case ETask::Titan:               return Matter{EDeed::TitanPart, true};
            case ETask::Squad:               return Matter{EDeed::Operation, true};
            default:                         return std::nullopt;
            }
            // clang-format on
        }

        bool Counts(const Daylik& quest, const DaylikTask& task, EDeed deed, int kind)
        {
            const auto matter = MatterOf(DaylikTypeChapter::GetSuperId(quest.Id));
            if (!matter || task.IsCompleted())
                return false;
            // In a chapter a capsule is a building too, and so is one that stands again.
            const bool isSame =
                matter->Deed == deed ||
                (matter->Deed == EDeed::Landing &&
                 (deed == EDeed::CapsuleLanding || (quest.Duration == EDuration::Mission && deed == EDeed::Restore)));
            return isSame && (matter->IsAnySubject || task.Type == kind);
        }

        // After something has been counted for it.
        void Advance(Request& request, const Ref<Daylik>& quest)
        {
            if (quest->State == EDaylikState::Started && quest->CanComplete(request.ReadParams()))
                quest->State = EDaylikState::Completed;
            Send(request, quest, EDaylikAction::ChangeTask);
        }

        bool IsBuildingTitan(Request& request)
        {
            const auto& social = request.ReadHolding().Social;
            return social && social->IsTitanBuild();
        }

        // Those of the sample take no gifts.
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
            case ETask::Gift: return HasNeighbour(request);
            case ETask::PowerUp: return true;
            case ETask::LevelAlly:
            case ETask::Ally:
            case ETask::ResourceAlly: return request.ReadHolding().Allies.CountAll() > 0;
            default:
                return MatterOf(type.Id) || type.Id == ETask::Dron || type.Id == ETask::Collection ||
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

        // Whether the land and what he knows allow it now.
        bool IsInReach(Request& request, const Daylik& quest)
        {
            const auto& task = quest.FirstTask();
            const auto& holding = request.ReadHolding();
            const auto& map = request.ReadTerra();
            switch (quest.Id)
            {
            case ETask::CaptureTerra: return holding.Counters.TerraCount < map.GetLocation().MaxCapturedTerra;
            case ETask::KillBoss: return map.GetLocation().BugBossChance > 0;
            case ETask::OpenBoxSilver: return map.GetLocation().BugBossChance > 0 || !map.Bosses.empty();
            case ETask::BuildingEffect:
            {
                constexpr float percent = 100;
                const float most = static_cast<float>(holding.Researches.Block.GetMaxEffectivity() - task.Count);
                return std::ranges::any_of(
                    map.Buildings.Buildings, [&](const auto& building)
                    { return building->GetIntIdFromPos() == task.Type && building->Synergy * percent <= most; });
            }
            case ETask::BonusFind:
            {
                const auto isFull = [&](const auto& trigger)
                { return ToNumber(trigger->Type) == task.Type && trigger->Stage != ETriggerStage::Off; };
                for (const auto& column : map.Map.Maps)
                    for (const auto& cell : column)
                        if (cell && std::ranges::any_of(cell->Triggers, isFull))
                            return true;
                return false;
            }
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
            if (!IsInReach(request, *quest))
                return nullptr;
            if (type.Id == ETask::PowerUp) // what he has already is not asked for
                quest->FirstTask().Current = type.GetCurrentCount(pp, quest->FirstTask());
            quest->InitBaseLoot(holding);
            quest->AddForceToLoot(holding.Counters.TerraForce);
            quest->Loot->Giver = giver;
            quest->Bonus = ArtBonusData::DrawKind();
            if (type.Id == ETask::Squad) // a party may be on its way until then
                quest->End = std::max(quest->End, GetLastEnd(request.In().Operations.Read()));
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

        Outcome EndOverdue(Request& request)
        {
            // What he has done already waits until he hands it in.
            const auto isOver = [&](const auto& quest)
            {
                return quest->End <= Times::Now &&
                       !((quest->IsTaked() || quest->IsMainOrTask()) && quest->CanComplete(request.ReadParams()));
            };
            if (std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, isOver))
                return Done;
            auto& quests = *request.Holding().Dayliks;
            for (const auto& quest : std::vector(quests.Dayliks))
            {
                if (!isOver(quest))
                    continue;
                if (quest->Duration == EDuration::Mission) // the story waits
                {
                    quest->End = Times::After(quest->GetMaxTime());
                    continue;
                }
                quest->State = EDaylikState::Timeoted;
                Send(request, quest, EDaylikAction::Timeout);
                quests.DaylikTimeout(quest);
            }
            SendAll(request); // the fractions' trust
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
            return Make(request, *DaylikTypeData::Type(MathExtensions::RandomS(kinds)), duration, giver);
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
        // is back later.
        bool HasAQuest(Request& request, QuestPersonTargets& person)
        {
            constexpr Allowance::Bounds most{.InStore = 12, .RefillsIn = 21'600};
            if (request.Me().Ledger->Stories.Take(1, most) == 1)
                return true;
            person.Quests = 0;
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
                SendAll(request);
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
            SendAll(request);
            return Done;
        }

        // Each is for a quest that he has done, and much of what quests ask for only his client sees.
        bool MaySpendCharges(Request& request, int count)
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
            if (!MaySpendCharges(request, 1))
                return Denied("nobody does so many quests");
            --quests.SpeedUps;
            person->NextQuest -= SecondsForCharge;
            SendAll(request);
            return Done;
        }

        // With all charges the commander comes at once.
        Outcome HurryCommander(Request& request)
        {
            auto& quests = *request.Holding().Dayliks;
            auto* person = quests.GetQuestPerson(EMob::GeneralArgus);
            if (!person || quests.SpeedUps < PlayerDayliks::MaxSpeedUps || person->NextQuest <= Times::Now)
                return Failed("there is nothing to hurry, or nothing to do it with");
            if (!MaySpendCharges(request, PlayerDayliks::MaxSpeedUps))
                return Denied("nobody does so many quests");
            quests.SpeedUps = 0;
            person->NextQuest = Times::Now - 1;
            SendAll(request);
            return Done;
        }

        // Developers call him whenever they like; a hint behind the story does it for who has yet to meet the titan.
        Outcome CallCommander(Request& request)
        {
            constexpr int hint = 1 << 30; // behind those of the tutorial's commands and chapters

            if (!request.CheckAsker(EAsker::Developer).IsDone())
            {
                if (HasAll(request.ReadPlayer().Tutorial.Addition, ETutorialExpress::Titan) ||
                    request.ReadHolding().Dayliks->GetMain() || (request.Me().Ledger.Read().TutorGifts & hint) != 0)
                    return Denied("he comes when it is time");
                request.Me().Ledger->TutorGifts |= hint;
            }
            if (auto* person = request.Holding().Dayliks->GetQuestPerson(EMob::GeneralArgus))
                person->NextQuest = 0;
            SendAll(request);
            return Done;
        }

        // ---- what the player does with a quest ----

        Outcome Take(Request& request, const Ref<Daylik>& quest)
        {
            if (quest->State == EDaylikState::Completed)
                return Quests::Finish(request, quest);
            if (!quest->Rewards)
                quest->Rewards.emplace();
            Send(request, quest, EDaylikAction::Take);
            return Done;
        }

        // Now and then the way that is drawn leads nowhere; the player was offered that there is one.
        bool MakeHarder(Request& request, Daylik& quest)
        {
            constexpr int draws = 10;

            auto pp = request.Params();
            bool isHarder = false;
            for (int i = 0; i < draws && !isHarder && quest.MayBeHarder(*pp.Player); ++i)
                isHarder = quest.AddDifficult(pp);
            return isHarder;
        }

        Outcome Change(Request& request, const DaylikAction& wanted)
        {
            const auto quest = wanted.Daylik ? Find(request, wanted.Daylik->N) : nullptr;
            if (!quest)
                return Failed("the player has no such quest");
            switch (wanted.Action)
            {
            case EDaylikAction::Take: return Take(request, quest);
            case EDaylikAction::Complete: return Quests::Finish(request, quest);
            case EDaylikAction::AddDifficult:
            {
                if (!MakeHarder(request, *quest))
                    return Failed("this quest does not get harder");
                Send(request, quest, EDaylikAction::AddDifficult);
                return Done;
            }
            default: return Invalid("a player cannot do this to a quest");
            }
        }

        // Each bonus that a story quest brings along, once.
        Outcome TakeBonus(Request& request, const DaylikBonusCommand& wanted)
        {
            const auto quest = Find(request, wanted.Id);
            if (!quest)
                return Failed("the player has no such quest");
            const auto bonus = std::ranges::find(quest->Bonuses, wanted.Bonus, &PlayerBonus::Id);
            if (bonus == quest->Bonuses.end())
                return Failed("this quest has no such bonus any more");
            const AnyItem gift(bonus->Id, bonus->Count);
            quest->Bonuses.erase(bonus);
            Send(request, quest, EDaylikAction::ChangeTask);
            return Receive(request, {gift}, ECurrencySource::Daylik);
        }

        // The scenes of a chapter report what only they can see.
        Outcome AddCount(Request& request, const DaylikAddCountRequest& progress)
        {
            const auto quest = request.Holding().Dayliks->GetDaylik(progress.Task);
            if (!request.ReadTerra().IsChapter())
                return Denied("this is no quest of a chapter");
            if (!quest || quest->Duration != EDuration::Mission)
                return Done; // it has ended meanwhile
            Quests::Count(request, quest, std::clamp(progress.Add, 0, 100));
            return Done;
        }

        // Who plays a chapter again has had its boxes. Only the keys that he needs there are made up to him.
        void MakeUpKeys(Request& request, const Daylik& mission)
        {
            for (const auto& prize : mission.Loot->Items)
                if (prize.IsEqual({ECurrency::Keys, 1}))
                    request.Player().AddMoney(
                        ECurrency::Keys,
                        std::max(0, prize.Count - request.ReadPlayer().Currencies.GetMoney(ECurrency::Keys)),
                        ECurrencySource::Daylik);
            SendCurrencies(request);
        }

        // Where the apostate has fallen, his chest can be opened.
        void NoteCamp(Request& request, const Daylik& quest)
        {
            auto& camps = request.Me().Ledger->Camps;
            if (std::ranges::find(camps, quest.N, &ApostateCamp::Quest) == camps.end())
                camps.push_back({quest.N, quest.RewardsCount()});
        }

        void NoteApostate(Request& request, const Daylik& quest)
        {
            auto& results = request.Player().Results;
            results.ApostateLevel = std::max(results.ApostateLevel, quest.RewardsCount() + 1);
            request.Send(EventCode::TotalResults, results);
        }

        // Beside what is paid: those whom his lands have sheltered, and an artefact.
        void GiveWhatFollows(Request& request, const Daylik& quest)
        {
            if (!request.ReadTerra().IsChapter())
                Career::CountSurvivors(request, request.ReadHolding().Counters.TerraCount);
            if (quest.Bonus != EBonus::None && request.Holding().ArtBonuses->Add(quest.Bonus, ERarety::Regular))
                request.Send(EventCode::ArtBonuses, *request.ReadHolding().ArtBonuses);
        }

        // What one deed has done for several quests of a kind pays only one of them.
        void TakeFromOthers(Request& request, const Daylik& done)
        {
            auto& quests = *request.Holding().Dayliks;
            if (quests.DecreaseOtherDaylikResults(done) == 0)
                return;
            const auto pp = request.ReadParams();
            for (const auto& other : quests.Dayliks)
                if (other->State == EDaylikState::Completed && !other->CanComplete(pp))
                    other->State = EDaylikState::Started;
        }

        // What he gets in any case, though there is no room for the box.
        void GiveSurePrizes(Request& request, const Lootbox& box)
        {
            std::vector<AnyItem> sure;
            for (const auto& prize : box.Items)
                if (prize.Selected == EPrizeSelection::Blocked)
                    sure.push_back(prize);
            if (sure.empty() || !Receive(request, sure, ECurrencySource::Daylik).IsDone())
                return;
            request.Send(EventCode::Lootget, Lootget{.Items = sure});
        }

        // Survivors come slowly, and a mission can ask for more loyal ones: who has been helped is one of them.
        void KeepAFreeCitizen(Request& request)
        {
            auto& counters = request.Holding().Counters;
            if (counters.Citizens <= counters.Loyalists + counters.UsedCitizens)
                counters.AddCitizens(1);
        }

        // All that its box is worth: who makes a quest harder adds points and coins to it.
        void BoundPrize(Request& request, Lootbox& box)
        {
            const int worth = std::max(box.GetPrizeMoney(0), box.GetPrizeItemMoneyWithDiscount());
            const int paid = Claims::Prize(request, worth);
            if (paid >= worth)
                return;
            box.FarmedCP = std::min(paid, box.GetAwardPoints());
            box.AdditionAwardPoints = box.GoldCoins = box.BlackCoins = 0;
        }

        void Pay(Request& request, const Ref<Daylik>& quest, bool isCounted)
        {
            if (quest->Duration == EDuration::Mission && !request.Me().Ledger->PaysFirstTime(NameOf(quest->Id)))
                return MakeUpKeys(request, *quest);
            if (quest->Id == ETask::KillApostate)
                NoteApostate(request, *quest);
            const int experience = quest->GetXP(request.ReadHero(), request.ReadHolding());
            if (quest->IsMainOrTask())
                GiveExperience(request, experience);
            else
                Claims::Learn(request, experience);
            if (quest->Loot)
            {
                auto box = MakeRef<Lootbox>(*quest->Loot);
                box->Giver = quest->Giver;
                if (!quest->IsMainOrTask()) // much of what it asks for only his client sees
                    BoundPrize(request, *box);
                BattleBox::Fill(*box);
                if (!GiveBox(request, box, DaylikTypeData::Type(quest->Id)->Gerb).IsDone())
                {
                    request.Player().AddGold(box->GetPrizeMoney(0), ECurrencySource::Daylik);
                    GiveSurePrizes(request, *box);
                }
            }
            if (quest->IsNeedSimulyant() && isCounted)
                KeepAFreeCitizen(request);
            if (quest->IsNeedSimulyant() && request.Holding().Counters.AddLoyalCitizens(1) > 0)
            {
                request.Send(EventCode::Counters, request.ReadHolding().Counters);
                CountDeed(request, EDeed::Loyalist);
            }
            SendCurrencies(request);
            request.Send(EventCode::Collections, request.ReadPlayer().Collections);
        }

        // The story goes on with the next quest of its chapter.
        ETask NextMission(ETask done)
        {
            using enum ETask;
            static constexpr std::array chains{T3HealBox,  T4Mobs,    T5Craft,      T7CaptureTerra, None,
                                               T8Brutos,   T9Harvest, T10Loyalists, None,           T11Radar,
                                               T12Defence, T13Energy, None,         T14Refugees,    T15Outpost,
                                               T16Boss,    None};
            const auto* const place = std::ranges::find(chains, done);
            return done == None || place == chains.end() ? None : *(place + 1);
        }
    }

    void Quests::Add(Request& request, const Ref<Daylik>& quest)
    {
        request.Holding().Dayliks->Add(quest);
        Send(request, quest, EDaylikAction::Add);
    }

    bool Quests::GiveMission(Request& request, ETask story, EMob giver)
    {
        const auto& quests = *request.ReadHolding().Dayliks;
        const bool isDone = std::ranges::find(quests.Stata, story, &DaylikStata::Id) != quests.Stata.end();
        if (isDone || quests.HasDaylik(story, EDuration::Mission)) // somebody may be asked about it once more
            return false;
        const auto quest = DaylikTypeChapter::GenerateMissionQuest(story, giver);
        if (!quest)
            return false;
        StartTask(request, story, giver);
        Add(request, quest);
        return true;
    }

    void Quests::ContinueMissions(Request& request, ETask first, EMob giver)
    {
        const auto& quests = *request.ReadHolding().Dayliks;
        if (std::ranges::any_of(quests.Dayliks,
                                [](const auto& quest) { return quest->Duration == EDuration::Mission; }))
            return;
        auto due = first;
        while (due != ETask::None && std::ranges::find(quests.Stata, due, &DaylikStata::Id) != quests.Stata.end())
            due = NextMission(due);
        if (due != ETask::None)
            GiveMission(request, due, giver);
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

    int Quests::CountTrust(Request& request)
    {
        constexpr int step = 10; // citizens' news move it, too: so a goal takes some hours

        int steps = 0;
        for (const auto& fraction : request.ReadHolding().Dayliks->Fractions)
            steps += std::max(fraction->TrustToPlayer, 0) / step;
        return steps;
    }

    void Quests::Count(Request& request, EDeed deed, int kind, int count)
    {
        const auto counts = [&](const Ref<Daylik>& quest) {
            return std::ranges::any_of(quest->Tasks,
                                       [&](const auto& task) { return Counts(*quest, task, deed, kind); });
        };
        if (count < 1 || std::ranges::none_of(request.ReadHolding().Dayliks->Dayliks, counts))
            return;
        for (const auto& quest : std::vector(request.Holding().Dayliks->Dayliks))
        {
            if (!counts(quest))
                continue;
            for (auto& task : quest->Tasks)
                if (Counts(*quest, task, deed, kind))
                    task.Current = std::min(task.Current + count, task.Count);
            if (quest->Id == ETask::KillApostate)
                NoteCamp(request, *quest);
            Advance(request, quest);
        }
    }

    void Quests::Count(Request& request, const Ref<Daylik>& quest, int count)
    {
        for (auto& task : quest->Tasks)
            task.Current = std::min(task.Current + count, task.Count);
        Advance(request, quest);
    }

    Outcome Quests::Finish(Request& request, const Ref<Daylik>& quest)
    {
        auto pp = request.Params();
        if (!quest->TryTakeObjects(pp))
            return Failed("this quest is not done yet");
        const auto done = quest;
        auto& quests = *request.Holding().Dayliks;
        quests.SessionQuestTimerReset(*done);
        const int trust = CountTrust(request);
        quests.Complete(done);
        CountGoal(request, ETask::GoalTrust, CountTrust(request) - trust);
        CountGoal(request, ETask::GoalQuest, done->IsMainOrTask() ? PointsOfAStoryQuest : 0);
        done->State = EDaylikState::Completed; // also one that was ended early
        TakeFromOthers(request, *done);
        Send(request, done, EDaylikAction::Complete);
        if (!request.ReadTerra().IsChapter())
            CountDeed(request, request.Me(),
                      done->IsMainOrTask() ? EAchivement::CompleteQuests : EAchivement::PerformTasks);
        const bool isCounted = done->IsMainOrTask() || Claims::MayCountTask(request);
        Pay(request, done, isCounted);
        if (isCounted)
            GiveWhatFollows(request, *done);
        if (done->Id == ETask::Ally)
            request.Send(EventCode::Allies, request.ReadHolding().Allies);
        request.Me().Ledger->NextQuest = Times::After(CompletionPause);
        AddHistory(request, EHistory::DaylikComplete, ToNumber(done->Id));
        if (done->Duration == EDuration::Mission)
        {
            EndTask(request, done->Id, ETaskStatus::End);
            if (const auto next = NextMission(done->Id); next != ETask::None)
                GiveMission(request, next, done->Giver);
        }
        SendAll(request); // the true counters
        return Done;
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
        if (HasAll(request.ReadPlayer().Tutorial.Addition, ETutorialExpress::Daylik) ||
            request.ReadTerra().IsChapter() || request.ReadTerra().GetLocation().NoDayliks || quests.Fractions.empty())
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

    void Quests::Drop(Request& request, const Ref<Daylik>& quest)
    {
        const auto dropped = quest; // the caller may have passed the list's own reference
        Send(request, dropped, EDaylikAction::Timeout);
        std::erase(request.Holding().Dayliks->Dayliks, dropped);
    }

    std::optional<Outcome> Quests::UseQuestBonus(Request& request, EBonus bonus, int number)
    {
        const bool isEarlyEnd = bonus == EBonus::PDiplomaticPact || bonus == EBonus::PPriestSeal;
        if (!isEarlyEnd && bonus != EBonus::UskorTask && bonus != EBonus::B09QuestScroll)
            return std::nullopt;
        if (auto asker = request.CheckAsker(EAsker::OnMap); !asker.IsDone())
            return asker;
        if (bonus == EBonus::B09QuestScroll)
        {
            if (!SpendBonus(request, bonus))
                return TooDear;
            request.Holding().AddQuestPersons(1);
            SendAll(request);
            return Done;
        }
        const auto quest = Find(request, number);
        if (!quest)
            return Failed("the player has no such quest");
        const bool isStory = quest->IsMainOrTask();
        if (quest->Duration == EDuration::Mission || isStory != (bonus == EBonus::PPriestSeal))
            return Failed("this bonus is for other quests");
        if (isEarlyEnd && quest->GetCompleteCoef(request.ReadParams()) <= AlmostDone)
            return Failed("too much of it is left to do");
        if (!SpendBonus(request, bonus))
            return TooDear;
        if (isEarlyEnd)
        {
            const auto pp = request.ReadParams();
            for (auto& task : quest->Tasks) // what is there has to do
                task.Count = std::min(task.Count, quest->Type().GetCurrentCount(pp, task));
            return Finish(request, quest);
        }
        Drop(request, quest);
        Draw(request);
        return Done;
    }

    void AddDaylikRequests(RequestTable& table)
    {
        using Code = OperationCode;
        table.Payload(Code::DaylikAction, EAsker::OnMap, &Change);
        table.Payload(Code::DaylikAddCount, EAsker::OnMap, &AddCount);
        table.Payload(Code::DaylikBonus, EAsker::OnMap, &TakeBonus);
        table.Id(Code::SessionQuest, EAsker::OnMap, &GiveQuest);
        table.Id(Code::DaylikSpeedup, EAsker::OnMap, &Hurry);
        table.Command(EServerCommand::AutoSpeedUpDaylik, EAsker::OnMap, &HurryCommander);
        table.Command(EServerCommand::DaylikSpeedup, EAsker::OnMap, &CallCommander);
        table.MapChore("ending quests", &EndOverdue);
        table.MapChore("drawing quests", &DrawDue);
    }
}
