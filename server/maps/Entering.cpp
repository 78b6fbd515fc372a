// Making a map and entering it.

#include "base/Guid.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/StartBonusChoice.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/requests/GetTerraCommand.h"
#include "common/protocol/results/DefeatResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/LocationTask.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/AchiverTargets.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/generation/MapGenerator.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/MathExtensions.h"
#include "server/LeagueScope.h"
#include "server/RequestTable.h"
#include "server/base/Base.h"
#include "server/battle/Bosses.h"
#include "server/maps/Maps.h"
#include "server/maps/Wars.h"
#include "server/operations/Operations.h"
#include "server/quests/Dayliks.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Feats.h"
#include "server/requests/Packs.h"
#include "server/requests/Ratings.h"
#include "server/requests/Told.h"
#include "server/social/SocialPlace.h"
#include "server/social/SocialTests.h"
#include "server/story/Story.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // With these a newcomer can pay for his first flags.
        constexpr int StartGold = 2000, StartKeys = 3;
        constexpr Allowance::Bounds NewLands{.InStore = 6, .RefillsIn = 3600};
        constexpr Allowance::Bounds NewChapters{.InStore = 20, .RefillsIn = 3600}; // enough for who fails in each
        constexpr int FirstOffer = 180; // seconds in which a newcomer looks round before the commander wants something

        // Seconds in which nobody brings him news.
        constexpr int LongestLoading = 120, FirstLook = 3;

        // In his first days a new holding puts the beginner's armour on the hero. What he wore must not be lost; what
        // he has forged himself he wears on, but for the story, where the other one breaks. It comes once: a chapter
        // can be begun anew, and armours sell.
        void KeepArmor(Profile& profile, CharacterEquipment& gear, const Ref<BaseArmor>& worn, bool isStory)
        {
            if (!worn || gear.Armor == worn)
                return;
            if (gear.Armor->Name == worn->Name || (!isStory && !worn->RecieptId.empty()) ||
                !profile.Ledger->PaysFirstTime(BaseArmor::PrisonerArmor))
                gear.Armor = worn;
            else
                profile.Inventory->TryAddToInventory(worn, true);
        }

        // The others of their group are hubs, whose places are landed on.
        bool IsGreatLocation(const Location& location)
        {
            return location.Group == ELocationGroup::Location && location.Id != ELocation::L5Kovcheg &&
                   location.Id != ELocation::L5More;
        }

        // Where no piece fits, a place stays empty, and what lies behind it falls away: one small map in fifty would
        // have only half of its lands. Large ones have cliffs on purpose.
        Ref<BaseTerra> DrawMap(const Location& location)
        {
            constexpr int tries = 10, largestSmall = 6;

            auto map = MapGenerator().CreateMap(location);
            const auto lacksMuch = [&] // more than an eighth
            {
                const int places = location.Width * location.Height;
                const auto lands = map->Map.GetTerras([](const auto&) { return true; });
                return (places - static_cast<int>(lands.size())) * 8 > places;
            };
            for (int i = 1; i < tries && location.Width <= largestSmall && lacksMuch(); ++i)
                map = MapGenerator().CreateMap(location);
            return map;
        }

        // The generator leaves the castles of the great locations empty. Those champions who hold land from the first
        // league on outgrow a hero who comes there before his third.
        void SettleChampions(BaseTerra& map)
        {
            constexpr int third = 2;

            const auto& location = map.GetLocation();
            if (!IsGreatLocation(location))
                return;
            auto castles = map.Map.GetTerras(
                [](const auto& cell)
                { return cell.Owner.empty() && cell.GetSpecialTerraType() == ESpecialTerra::Castle; });
            auto champions = location.Bosses;
            std::erase_if(champions,
                          [&map](EMob champion)
                          {
                              const int league = MobTypeList::Get().BossGroups.at(champion)->League;
                              return map.League < (league == 0 ? third : league);
                          });
            while (!castles.empty() && !champions.empty())
                map.SetBoss(MathExtensions::PeekRandom(champions), MathExtensions::PeekRandom(castles)->GetPosition());
        }

        // In a lower one he would learn nothing more.
        void EnterLeague(const Player& player, Character& hero)
        {
            while (hero.League < MainConstants::LeagueCount &&
                   LeagueData::IsLeagueActive(hero, player.Results.TotalCitizensCount, hero.League + 1))
                hero.SetLeague(hero.League + 1);
        }

        // The generator builds none. All sides of the land with the locked room are like those of the open one.
        void BuildBunker(BaseTerra& map)
        {
            constexpr auto open = "2L-0-13L-4P", locked = "2L-0-13L-4P_Bunker";

            const auto places = map.Map.GetTerras([=](const auto& cell) { return cell.Id == open; });
            if (!places.empty())
                places.front()->SetId(locked);
        }

        // The next task of the location, or an earlier one that he wants to play again.
        ETask ChooseTask(const PlayerLocations& locations, const Location& location, ETask wanted)
        {
            if (location.Group == ELocationGroup::Location)
            {
                auto row = location; // it has no levels of its own, but those of all with its kind of target
                row.LocationTasks = LocationTasksData::TargetTasks().at(location.GetTargetGroup());
                return locations.GetNextTask(row);
            }
            if (location.LocationTasks.empty())
                return ETask::None;
            const auto next = locations.GetNextTask(location);
            const int reached = LocationTasksData::GetLocationTask(next)->Level;
            const bool isOpen = std::ranges::any_of(location.LocationTasks, [&](const auto& task)
                                                    { return task->Id == wanted && task->Level <= reached; });
            return isOpen ? wanted : next;
        }

        // Small raids keep away for some minutes after an attack. A chapter knows only the attacks that it tells of.
        void BeginPeace(const BaseTerra& map, PlayerReverseAttacks& attacks)
        {
            attacks.LastEnd = map.IsChapter() ? Times::After(30 * Times::Day) : Times::Now;
        }

        // A newcomer calls his first wave himself. Until then there is no attack.
        bool IsFirstWaveHeld(const BaseTerra& map, const PlayerReverseAttacks& attacks)
        {
            return attacks.IsFirst() && !map.GetLocation().NoReverseStart;
        }

        // Buildings keep the strength that was reckoned last.
        void ReckonStrength(const BaseTerra& map)
        {
            for (const auto& building : map.Buildings.Buildings)
                building->GetCombatProfile(0, true, true);
        }

        // Whoever was here until now has fought his attacks himself, and time without one is no absence.
        void ResolveOfflineAttacks(BaseTerra& map, TerraPlayer& holding, const Player& player)
        {
            auto& attacks = holding.Reverse;
            const int left = player.Account.LastExitGame;
            attacks.LastEnd = map.IsChapter() ? left : std::max(attacks.LastEnd, left); // its peace is no attack's end
            if (map.IsChapter() || IsFirstWaveHeld(map, attacks))
                return;
            {
                // They are as strong as the land, also when a hero of another league comes back to it.
                const LeagueScope land(holding.Counters.League);
                ReckonStrength(map);
                attacks.OfflineAttakFar(map);
                if (auto report = attacks.OfflineAttak(map))
                {
                    if (report->Result != EReverseAttackResult::None) // else an earlier one has just taken that land
                        attacks.LastOfflineAttak = std::move(report);
                    attacks.LastEnd = Times::Now;
                }
            }
            ReckonStrength(map);
            map.Buildings.Walls = Construction::PlanWalls(map.Buildings, map.Buildings.Walls); // posts may have fallen
        }

        // His client puts attacks off while he fights: those of which he was not warned yet are minutes away for him.
        void LeaveTimeToWarn(const BaseTerra& map, PlayerReverseAttacks& attacks)
        {
            if (map.IsChapter() || IsFirstWaveHeld(map, attacks))
                return;
            for (const auto& attack : attacks.Attacks)
                if ((attack->Type == EReverseAttack::Small || attack->Type == EReverseAttack::Big) &&
                    attack->Status != EReverseAttackState::Shown)
                    attack->Time = std::max(attack->Time, Times::After(Times::ReverseMinTime));
        }

        // Among the start bonuses, the player's own choice comes first.
        void DropPlaceBonus(Request& request)
        {
            if (request.Me().Ledger.Read().PlaceBonus == EStartMapBonus::None)
                return;
            const auto bonus = std::exchange(request.Me().Ledger->PlaceBonus, EStartMapBonus::None);
            auto& chosen = request.Player().Achivements.FirstBonuses;
            if (const auto last = std::find(chosen.rbegin(), chosen.rend(), bonus); last != chosen.rend())
                chosen.erase(last.base() - 1);
        }

        void TakePlaceBonus(Request& request, ELocation place)
        {
            auto& player = request.Player();
            if (const auto bonus = GetPlaceBonus(request, place); bonus != EStartMapBonus::None)
            {
                request.Me().Ledger->PlaceBonus = bonus;
                player.Achivements.FirstBonuses.push_back(bonus);
            }
            player.SetCapsule(player.CapsuleType); // one of them brings a life
        }

        // What he has chosen to begin with, beside that of which the rules know.
        void GiveStartBonuses(Profile& profile, BaseTerra& map, TerraPlayer& holding)
        {
            constexpr int gold = 500;

            const auto& chosen = profile.Player.Read().Achivements;
            holding.Counters.AdditionCapsulesPoints += chosen.GetCount(EStartMapBonus::MoreSupportsPods);
            profile.Ledger->FlagGold = gold * chosen.GetCount(EStartMapBonus::AdditionalGold);
            if (!chosen.IsBonusActive(EStartMapBonus::Recconaisanse))
                return;
            for (const auto& cell : map.Map.GetEnemyTerrasNearPlayer(profile.Id()))
                cell->State = static_cast<ETerraState>(ToNumber(cell->State) | ToNumber(ETerraState::Explored));
        }

        // What he has done on the last land, and what waited for him there.
        void ForgetLastLand(Profile& profile)
        {
            profile.History->History.clear();
            Feats::BeginLand(profile);
            auto& ledger = *profile.Ledger;
            ledger.Raised.clear();
            ledger.BossChests = 0;
            ledger.Camps.clear();
            ledger.LastStrike = 0;
            for (const auto& scene : std::exchange(ledger.Told, {}))
                ledger.PaysFirstTime(scene);
        }

        void GiveStartGift(Profile& profile)
        {
            if (std::exchange(profile.Ledger->HasStartGift, true))
                return;
            profile.Player->AddGold(StartGold, ECurrencySource::Tutor);
            profile.Player->AddMoney(ECurrency::Keys, StartKeys, ECurrencySource::Tutor);
        }

        void GiveKept(Profile& profile)
        {
            for (const auto& [kit, count] : std::exchange(profile.Ledger->Kits, {}))
                profile.Player->Bonuses.Add(kit, count);
            profile.Player->AddMoney(ECurrency::DronYellow, std::exchange(profile.Ledger->Drones, 0),
                                     ECurrencySource::War);
        }

        // Each land brings drones and allies that can be sold, for more than a life costs. In a chapter they count as
        // found, so that hardly anybody has to wait who fails in it.
        bool TryClaimLand(Request& request, bool isChapter)
        {
            auto& ledger = *request.Me().Ledger;
            return (isChapter ? ledger.Chapters.Take(1, NewChapters) : ledger.Beginnings.Take(1, NewLands)) > 0;
        }

        Outcome Begin(Request& request, const GetTerraCommand& command)
        {
            auto& player = request.Player();
            const bool isNamed = !command.TerraId.empty();
            const auto wanted = isNamed ? player.Locations->CurrentLocation : command.Location;
            const auto* row = LocationTypeData::Locations().TryGet(wanted);
            // A chapter is given, not chosen; but who fails in it begins it anew, and the earlier ones can be repeated.
            const bool isAnew = isNamed || (request.Me().Map->Exists() && request.ReadTerra().Location == wanted);
            const bool isRepeated = !isAnew && CanRepeatChapter(request, wanted);
            const bool isChapter = row && (*row)->Group == ELocationGroup::Chapter && (isAnew || isRepeated);
            // A developer jumps to any place, at any level and for nothing.
            const bool isDeveloper = request.IsDeveloper();
            if (!row || !((*row)->IsMap() || IsGreatLocation(**row) || isChapter || isDeveloper))
                return Invalid("nobody can land there");
            if (!isNamed && !isDeveloper && request.ReadHero().Level < (*row)->NeedLevel)
                return Failed("the hero is too weak for this location");
            if (!command.StartBonuses.empty())
                ChooseStartBonuses(request, command.StartBonuses);
            DropPlaceBonus(request);
            if (!isDeveloper && !TryClaimLand(request, isChapter))
                return Denied("the next land is ready in some minutes"); // the client says so
            const auto lastWon = [&]
            {
                const auto place = player.Locations->Get(wanted);
                return place ? place->LastTask : ETask::None;
            };
            const auto before = lastWon();
            if (!isNamed)
            {
                if (const auto paid = isDeveloper ? Done : PayLanding(request, **row); !paid.IsDone())
                    return paid;
                if (const auto left = FinishMap(request); !left.IsDone())
                    return left;
                player.CurrentTerra.clear();
            }
            TakePlaceBonus(request, wanted);
            // The page on which he has chosen could not know yet that this task is won: he means the next one.
            const bool isJustWon = lastWon() != before && lastWon() == command.Task;
            if (const auto failure = MakeMap(request.Me(), wanted, isJustWon ? ETask::None : command.Task))
                return Failed(failure->Text);
            request.By().IsDayOver = false;         // the days of the last land
            if (isDeveloper ? !isNamed : isChapter) // its script goes by the step
                player.Tutorial.TutorialStep = (*row)->TutorialStep;
            Ratings::NotePower(request);
            JoinWar(request);
            return Done;
        }

        // With the id of his profile he asks for the map that he has or is to get; without one for another.
        Outcome GetTerra(Request& request, const GetTerraCommand& command)
        {
            auto& player = request.Player();
            if (!command.TerraId.empty() && command.TerraId != player.CurrentTerra)
                return Failed("this is not the player's map");
            const bool isNew = command.TerraId.empty() || !request.Me().Map->Exists();
            if (isNew)
            {
                if (const auto begun = Begin(request, command); !begun.IsDone())
                    return begun;
                SendInventory(request);
            }
            else
            {
                Bosses::SetTimes(request);
                request.Params().DataFix();
                const auto& ledger = request.Me().Ledger.Read();
                if (ledger.Defeat == EDefeat::HeroKilled &&
                    ledger.OwesLife) // he has left without choosing his way back
                    player.TryBuy(ECurrency::Life, 1);
                DropPlaceBonus(request);
                TakePlaceBonus(request, request.ReadTerra().Location);
                FinishDueWork(request, false);
                ResolveOfflineAttacks(request.Terra(), request.Holding(), player);
                SetLimits(request); // a capsule may be lost with its land, or the starter pack be over
                request.Terra().PresendInitTerra(player);
                player.Bonuses.RemoveOld(); // after a long absence, too
                request.Holding().ArtBonuses->RemoveOld();
                LeaveTimeToWarn(request.ReadTerra(), request.Holding().Reverse);
                if (request.ReadTerra().IsChapter())
                    BeginPeace(request.Terra(), request.Holding().Reverse);
                Bosses::TakeLeftChests(request);
            }
            MendOldMap(request);
            request.Me().Ledger->Defeat = EDefeat::None;
            request.By().IsInWorld = true;
            EnterSocialMap(request, isNew ? command.Inviter : ""); // to a friend he lands anew
            Bosses::BeginTimes(request);
            SendProfile(request);
            SendMap(request);
            return Done;
        }

        // A server that falls over must not turn an evening of play into an absence.
        Outcome NotePresence(Request& request)
        {
            constexpr int interval = 300;

            if (Times::Now - request.ReadPlayer().Account.LastExitGame > interval)
                request.Player().Account.LastExitGame = Times::Now;
            return Done;
        }

        // What has changed on his land by the clock in the last minute of a connection that was dead already, and what
        // he has asked for and paid when its answer was lost with that.
        void TellMissedWork(Request& request)
        {
            request.Holding().ArtBonuses->RemoveOld();
            const auto& holding = request.ReadHolding();
            request.Answer(EParameterCode::BsonData, request.ReadTerra());
            request.Send(EventCode::Counters, holding.Counters);
            request.Send(EventCode::Slots, holding.Slots);
            request.Send(EventCode::Allies, holding.Allies); // with their research, as the drones
            request.Send(EventCode::Drons, holding.Drons);
            request.Send(EventCode::ResearchBlock, holding.Researches.Block);
            for (const auto kind : {EResearchBlock::Ally, EResearchBlock::Dron, EResearchBlock::Building})
                request.By().ResearchEnded[ToNumber(kind)] = Times::Now; // an open panel may have asked already
            std::set<EBuilding> kinds;
            for (const auto& info : holding.Researches.GetResearchInfos())
                if (kinds.insert(info.Id).second)
                    SendResearch(request, info.Id);
            request.Send(EventCode::Targets, *holding.Targets);
            request.Send(EventCode::Goals, *holding.Goals);
            request.Send(EventCode::ProgressTree, *holding.ProgressTree);
            request.Send(EventCode::ArtBonuses, *holding.ArtBonuses);
            request.Send(EventCode::AchiverTargets, *request.ReadTerra().Targets);
            Quests::SendAll(request);
            for (const auto& quest : holding.Dayliks->Dayliks)
                if (quest->Duration == EDuration::Mission) // a chapter goes by the news of each
                    request.Send(EventCode::Daylik, DaylikAction{quest, EDaylikAction::ChangeTask});
        }

        // The world screen is up: what the map's first moments would have hidden can be told now.
        Outcome StartGame(Request& request)
        {
            request.Send(EventCode::ReverseAttack, request.ReadHolding().Reverse);
            SendOperations(request); // also after a lost connection: the next round's news may be ten minutes away
            if (const auto place = FindSocialPlace(request, request.Me()))
                request.Send(EventCode::SocialMap, *place->Stored->Peek());
            if (const auto& social = request.ReadHolding().Social; !social || !social->SocTests)
                SendSocialTests(request, request.Me()); // a new land counts on from there
            request.By().QuietUntil = Times::After(FirstLook);
            request.By().IsLoading = false;
            if (!request.By().AreBossesCounting) // he is back on a new connection, and keeps the map that he has
                TellMissedWork(request);
            request.By().AreBossesCounting = true; // after a lost connection nobody asks for the map again
            TellMissed(request);
            ContinueStory(request);
            Quests::UpdateTasks(request);
            Quests::DrawFirst(request);
            if (const auto attack = std::exchange(request.By().Attack, nullptr))
            {
                request.By().Rival = std::max(attack->EnemyHero ? attack->EnemyHero->CP : 0, 1);
                request.Send(EventCode::OperationPartyAttack, *attack);
            }
            return Done;
        }
    }

    void SendMap(Request& request)
    {
        request.By().QuietUntil = Times::After(LongestLoading);
        request.By().IsChoosing = false; // his client has kept the prizes that he left lying until now
        request.By().IsLoading = true;
        request.Send(EventCode::LoadMap, request.ReadTerra());
    }

    void NameFirstMap(Request& request)
    {
        const auto& known = request.ReadPlayer();
        if (known.Characters.empty() || !known.CurrentTerra.empty() || !known.Locations->LocationsRating.empty())
            return;
        auto& player = request.Player();
        player.CurrentTerra = NewGuid();
        player.Location = player.Locations->CurrentLocation;
    }

    void ChooseStartBonuses(Request& request, const std::vector<EStartMapBonus>& wished)
    {
        auto& deeds = request.Player().Achivements;
        const auto ofPlace = request.Me().Ledger.Read().PlaceBonus;
        std::vector<EStartMapBonus> chosen;
        for (const auto bonus : wished)
            if (chosen.size() < StartBonusChoice::Cells && StartBonusChoice::IsOpen(deeds, bonus) &&
                std::ranges::find(chosen, bonus) == chosen.end())
                chosen.push_back(bonus);
        StartBonusChoice::Choose(deeds, chosen);
        if (ofPlace != EStartMapBonus::None)
            deeds.FirstBonuses.push_back(ofPlace);
    }

    std::optional<Failure> MakeMap(Profile& profile, ELocation id, ETask task)
    {
        auto& player = *profile.Player;
        auto& hero = *player.GetCurrentCharacter();
        EnterLeague(player, hero);
        const auto location = LocationTypeData::Type(id);
        const auto chapter = ChapterMaps::Create(id);
        const auto map = chapter ? chapter : DrawMap(*location);
        if (!chapter)
            BuildBunker(*map);
        if (player.CurrentTerra.empty())
            player.CurrentTerra = NewGuid();
        map->_id = player.CurrentTerra;
        player.Location = player.Locations->CurrentLocation = id;
        const bool isFirst = player.Locations->LocationsRating.empty();
        player.Locations->Open(id);
        player.OnNewTerra();
        player.Bonuses.DropCristallitsNewTerra();
        constexpr int doubled = 4; // of what every landing brings
        const bool isDouble = player.Bonuses.TryBuyByBonus(EBonus::PStartrPackX2, 1);
        if (isDouble)
            for (const auto bonus : {EBonus::B06Jetpack, EBonus::HealBox})
                player.Bonuses.AddNoMore(bonus, doubled);
        player.SetCapsule(player.CapsuleType);
        if (isFirst)
            player.Currencies.SetLifes(player.Currencies.MaxLifes);

        map->League = hero.League; // what lives there and what is sold there goes by it
        SettleChampions(*map);
        const auto worn = hero.Equipment->Armor;
        for (const auto bonus : std::exchange(player.CurrenciesNds.DayBonuses, {})) // won, and not fetched yet
            profile.GoodsParams().AddItem(OpenAtOnce({bonus, 1}), ECurrencySource::Universal);
        const auto made = map->InitNewTerra(player);
        if (!made)
            return Failure{made.Error()};
        auto& holding = **made;
        KeepArmor(profile, *hero.Equipment, worn, chapter != nullptr);
        hero.Update();
        holding.Targets->LocationTask = ChooseTask(*player.Locations, *location, task);
        // The land that he comes down on is the first that he takes. Without it some targets ask for more than he may
        // hold.
        if (location->GetTargetGroup() == EMainTargetGroup::Main && !chapter)
            map->Targets->AddProgress(holding, EMainTarget::TCaptureTerra, 1);
        holding.Counters.AddCitizens(MainConstants::CitizensStartCount * (isDouble ? 2 : 1));
        BeginPeace(*map, holding.Reverse);
        player.Collections.UpdateLimit(*map->Buildings.GetPlayerBuildings(player._id));
        if (!chapter)
        {
            GiveStartBonuses(profile, *map, holding);
            GiveStartGift(profile);
            GiveKept(profile);
        }
        if (auto* commander = holding.Dayliks->GetQuestPerson(EMob::GeneralArgus))
            commander->NextQuest = Times::After(FirstOffer);
        profile.Map->Replace(map);
        ForgetLastLand(profile);
        return std::nullopt;
    }

    void AddEnteringRequests(RequestTable& table)
    {
        table.Payload(OperationCode::GetTerra, EAsker::Hero, &GetTerra);
        table.Command(EServerCommand::GameStart, EAsker::OnMap, &StartGame);
        table.MapChore("presence", &NotePresence);
        // A player who stands still, or who is back after a lost connection: the clock of his land goes on.
        table.Command(EServerCommand::AwakeTimerEvent, EAsker::OnMap, [](Request&) { return Done; });
    }
}
