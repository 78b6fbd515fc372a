/*
 * Keeps what the social map shows of one player: his figures, his quests and the persons who stand
 * for his heroes, quest persons, officers and soldiers. The short constructor fills in the figures
 * only; the long one also gives him a place and creates the persons. Later GetInfoPlayer merges
 * the current state into these persons instead of making them anew, because some may be away from
 * home and have to keep their position. Raund, called once a round, renews the limits on his
 * actions.
 */
#include "common/social/SocialMapPlayer.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/SocialExchange.h"
#include "common/social/SocialMapTask.h"
#include "common/social/SocialPacks.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapPlayer)

    namespace
    {
        constexpr int RoundsToRenew = 5;
        constexpr int ActionsForUnit = 5;
        constexpr int OfficerCp = 50;
        constexpr int SoldierCp = 35;
        constexpr int QuestPersonLevel = 4;

        Ref<SocialPerson> NewPerson(const SocialMapPlayer& owner, ESocialPerson kind, EMob type, std::string name,
                                    int cp, int count)
        {
            auto person = MakeRef<SocialPerson>();
            person->IdPlayer = owner.Id;
            person->Type = type;
            // A new person stands at the owner's place, with nowhere else to go. The owner's
            // PositionPlayer must therefore be set before any person is made.
            person->Position = person->Next = owner.PositionPlayer;
            person->Cp = cp;
            person->Name = std::move(name);
            person->Count = count;
            person->TypePerson = ToNumber(kind);
            return person;
        }

        Ref<SocialPerson> NewHero(const SocialMapPlayer& owner, const Character& hero)
        {
            auto person = NewPerson(owner, ESocialPerson::Hero, hero.HeroType, hero.Name, hero.CP, 1);
            person->Level = hero.Level;
            return person;
        }

        Ref<SocialPerson> NewQuestPerson(const SocialMapPlayer& owner, EMob mob)
        {
            const auto profile = MobTypeList::GetMobType(mob).CombatProfile();
            // The name is also the key by which RefreshQuestPersons recognises a person already on
            // the map, so both must load it in the same way.
            auto person = NewPerson(owner, ESocialPerson::Quest, mob, TextLocalExt::LoadInfo(mob).Name,
                                    ToIntTruncated(profile->Common.CombatPotential.V), 1);
            person->Level = QuestPersonLevel;
            return person;
        }

        Ref<SocialPerson> NewOfficers(const SocialMapPlayer& owner, int count)
        {
            // One entry stands for all officers. Its Cp is not multiplied by the count.
            auto person = NewPerson(owner, ESocialPerson::Officers, EMob::Officer,
                                    TextLocalExt::LoadInfo(EMob::Officer).Name, OfficerCp, count);
            person->ForSprite = EAchiverPersons::PersonOfficer;
            return person;
        }

        Ref<SocialPerson> NewSoldiers(const SocialMapPlayer& owner, int count)
        {
            // RefreshStack finds the stacks of a kind by this name, so it has to be the same at
            // every call.
            auto person =
                NewPerson(owner, ESocialPerson::Soldiers, EMob::Loyalist, TextResource::Солдат, SoldierCp, count);
            person->ForSprite = EAchiverPersons::PersonLoyalist;
            return person;
        }

        bool IsAtHome(const SocialMapPlayer& owner, const SocialPerson& person)
        {
            // Both parts are needed: the person is in a biom, and that biom is the owner's.
            return person.IsInBiom() && person.Position == owner.PositionPlayer;
        }

        // Quest persons come to the map when they have a quest to wait for.
        bool IsForMap(const QuestPersonTargets& target)
        {
            return target.NeedOnMap() && target.NextQuest != 0;
        }
    }

    SocialMapPlayer::SocialMapPlayer(const PlayerParams& pp)
        : Id(pp.TerraPlayer->_id),
          Name(pp.Player->Account.NickName),
          TargetProgress(pp.TerraPlayer->Targets->GetProgress(pp.Terra->GetLocation())),
          ListExchanges(pp.Player->ListExchanges),
          CountOfficers(pp.TerraPlayer->Counters.Officers),
          CountSoldier(pp.TerraPlayer->Counters.Loyalists),
          CountClickMonster{3, 1, 1, 0}
    {
        // Only tactic buildings are counted; without any buildings Builds stays empty.
        if (const auto buildings = pp.Terra->Buildings.GetPlayerBuildings(Id))
            for (const auto& [type, list] : buildings->Buildings)
                if (EnumsExtensions::IsTactic(type))
                    Builds[type] = static_cast<int>(list.size());
        SetPlayerData(*pp.Player);
    }

    SocialMapPlayer::SocialMapPlayer(const PlayerParams& pp, int pos, const std::vector<int>& placesBusy)
        : SocialMapPlayer(pp)
    {
        // The fourth count is 1 at the start, and Raund sets it to 0 at its first renewal.
        CountClickMonster = {3, 1, 1, 1};
        // This comes before the persons are made, since each of them copies it as position and as
        // goal.
        PositionPlayer = GetPlace(pos);
        const auto hero = pp.Player->GetCurrentCharacter();
        // A player without a current hero is placed as if at level 0, which falls into the lowest
        // band.
        Place = GetPlaceofDifficult(pos, hero ? hero->Level : 0, placesBusy);

        for (const auto& character : pp.Player->Characters)
            Persons.push_back(NewHero(*this, *character));
        for (const auto& target : pp.TerraPlayer->Dayliks->QuestPersons)
            if (IsForMap(target))
            {
                // The quest and its person are entered together, and RefreshQuestPersons removes
                // them together.
                ListQuest.push_back(target);
                Persons.push_back(NewQuestPerson(*this, target.Id));
            }
        if (CountOfficers > 0)
            Persons.push_back(NewOfficers(*this, CountOfficers));
        if (CountSoldier > 0)
            Persons.push_back(NewSoldiers(*this, CountSoldier));
        // This has to follow the filling of Persons. Two heroes, three officers and ten soldiers
        // are 15 units, which allow 75 actions.
        LimitOfAction = ActionsForUnit * CountPersons();
    }

    void SocialMapPlayer::SetPlayerData(Common::Player& p)
    {
        Gold = p.Currencies.Gold;
        Medals = p.Results.Medals;
        OnLine = GetStatus(p);
        Days = p.Rating.Days.Value;
        // Here the strength is the stored rating; GetInfoPlayer takes it from the buildings on the
        // terra instead.
        Cp = p.Rating.TerraCP.Value;
        Player = MakeRef<ChatUserResult>(&p);
        Zvanie = p.GetZvanie();
    }

    EBiom SocialMapPlayer::GetPlace(int pos) const
    {
        return SocialMapBiomData::GetPlace(pos);
    }

    int SocialMapPlayer::GetPlaceofDifficult(int pos, int level, const std::vector<int>& placesBusy)
    {
        // This is a copy, so striking out the busy places leaves the common table whole.
        auto free = BiomInfo::DifficultyPlace().at(pos);
        for (const int busy : placesBusy)
            free.erase(busy);

        // Four levels a band; above the last one any place will do.
        const int band = (std::max(level, 1) - 1) / 4;
        // Levels 1 to 4 look for difficulty 0, and 5 to 8 for difficulty 1. The first free place
        // that fits is taken.
        for (const auto& [place, difficulty] : free)
            if (ToNumber(difficulty) == band)
                return place;
        // Reached also when all places of the right difficulty are busy. The answer 0 means that
        // no place is free at all.
        return free.empty() ? 0 : free.begin()->first;
    }

    bool SocialMapPlayer::GetStatus(const Common::Player& p) const
    {
        return p.Account.Online;
    }

    int SocialMapPlayer::CountPersons() const
    {
        // Counts units and not entries: a stack of ten soldiers adds ten.
        int count = 0;
        for (const auto& person : Persons)
            count += person->Count;
        return count;
    }

    void SocialMapPlayer::GetInfoPlayer(const PlayerParams& params)
    {
        auto& profile = *params.Player;
        const auto& holding = *params.TerraPlayer;
        TargetProgress = holding.Targets->GetProgress(params.Terra->GetLocation());
        const auto buildings = params.Terra->Buildings.GetPlayerBuildings(Id);
        // A player without buildings on this terra has a strength of 0.
        Cp = buildings ? buildings->CountCP() : 0;
        Days = profile.Rating.Days.Value;
        Player = MakeRef<ChatUserResult>(&profile);
        ListExchanges = profile.ListExchanges;
        Zvanie = profile.GetZvanie();

        RefreshHeroes(profile);
        RefreshQuestPersons(holding.Dayliks->QuestPersons);
        // The stack is made even for a count of 0, because RefreshStack compares against it and
        // must also learn that nobody is left.
        RefreshStack(NewOfficers(*this, holding.Counters.Officers));
        RefreshStack(NewSoldiers(*this, holding.Counters.Loyalists));

        Gold = profile.Currencies.Gold;
        OnLine = GetStatus(profile);
    }

    void SocialMapPlayer::RefreshHeroes(const Common::Player& p)
    {
        // Heroes are matched by name alone, so a renamed hero is taken for a new one and his old
        // person for a deleted one.
        const auto find = [&](const std::string& name)
        { return CollectionsExtensions::Find(Persons, [&](const auto& person) { return person->Name == name; }); };
        for (const auto& hero : p.Characters)
        {
            if (!find(hero->Name))
                Persons.push_back(NewHero(*this, *hero));
            // The second search also finds a person added just above, so new and known heroes take
            // the same path.
            find(hero->Name)->Level = hero->Level;
        }

        // Of a deleted hero only a person who is away stays.
        std::vector<std::string> deleted;
        for (const auto& person : Persons)
            if (person->IsKind(ESocialPerson::Hero) && IsAtHome(*this, *person) &&
                std::ranges::none_of(p.Characters, [&](const auto& hero) { return hero->Name == person->Name; }))
                deleted.push_back(person->Name);
        std::erase_if(Persons,
                      [&](const auto& person)
                      {
                          // The kind is tested again so that a person of another kind with the
                          // same name is kept.
                          return person->IsKind(ESocialPerson::Hero) &&
                                 std::ranges::find(deleted, person->Name) != deleted.end();
                      });
    }

    void SocialMapPlayer::RefreshQuestPersons(const std::vector<QuestPersonTargets>& targets)
    {
        for (const auto& target : targets)
            if (IsForMap(target))
            {
                const auto name = TextLocalExt::LoadInfo(target.Id).Name;
                if (std::ranges::any_of(Persons, [&](const auto& person) { return person->Name == name; }))
                    continue;
                ListQuest.push_back(target);
                Persons.push_back(NewQuestPerson(*this, target.Id));
            }

        // A person goes only when the list no longer names him. One who is listed but has no next
        // quest stays on the map.
        std::vector<EMob> finished;
        for (const auto& person : Persons)
            if (person->IsKind(ESocialPerson::Quest) && IsAtHome(*this, *person) &&
                std::ranges::find(targets, person->Type, &QuestPersonTargets::Id) == targets.end())
                finished.push_back(person->Type);
        const auto isFinished = [&](EMob mob) { return std::ranges::find(finished, mob) != finished.end(); };
        // The names of the finished are gathered first, so both lists lose the same ones even
        // though the second call empties the persons they came from.
        std::erase_if(ListQuest, [&](const auto& target) { return isFinished(target.Id); });
        std::erase_if(Persons, [&](const auto& person)
                      { return person->IsKind(ESocialPerson::Quest) && isFinished(person->Type); });
    }

    // Brings the units of all stacks of one kind to the number that the player has. He must have a stack already.
    void SocialMapPlayer::RefreshStack(const Ref<SocialPerson>& fresh)
    {
        std::vector<Ref<SocialPerson>> stacks;
        // What remains after the loop is the difference to make up. With 10 soldiers in all, 4 at
        // home and 3 away, it is 3; with 5 in all it is -2.
        int change = fresh->Count;
        for (const auto& person : Persons)
            if (person->Name == fresh->Name)
            {
                stacks.push_back(person);
                change -= person->Count;
            }
        if (stacks.empty() || change == 0)
            return;

        // Stacks at home come first, so gains and losses fall on them before those who are away.
        std::ranges::stable_partition(stacks, [this](const auto& person) { return IsAtHome(*this, *person); });
        if (change > 0 && IsAtHome(*this, *stacks.front()))
            stacks.front()->Count += change;
        else if (change > 0)
        {
            // Everyone is away, so the newcomers form a stack of their own at home, holding only
            // the surplus.
            fresh->Count = change;
            Persons.push_back(fresh);
        }
        else
            for (const auto& stack : stacks)
            {
                // A loss of 5 takes 4 from a home stack of 4 and 1 from the next. Once the loss is
                // covered, the remaining stacks lose 0.
                const int lost = std::min(stack->Count, -change);
                // A stack may fall to 0 but stays in Persons, so that a later gain still finds a
                // stack of this kind.
                stack->Count -= lost;
                change += lost;
            }
    }

    // Refreshes the offers alone, from a player's profile without his terra; persons and figures
    // stay as they were.
    void SocialMapPlayer::GetInfoPlayer(const Common::Player& p)
    {
        ListExchanges = p.ListExchanges;
        CLOG(Info, "ListExchanges " + Serialization::ToJson(ListExchanges));
    }

    void SocialMapPlayer::Raund()
    {
        // Counts down and renews only on reaching 0; after a renewal the next one comes with the
        // fifth call.
        if (--TimeClick != 0)
            return;
        TimeClick = RoundsToRenew;
        // The number is taken afresh because persons may have come or gone since the last renewal.
        LimitOfAction = ActionsForUnit * CountPersons();
        CountClickMonster = {3, 1, 1, 0};
    }

    Ref<SocialPerson> SocialMapPlayer::GetPersonByPositionInBiom(const std::string& id) const
    {
        // The answer is empty when nobody stands there, so test it before use.
        return CollectionsExtensions::Find(Persons, [&](const auto& person) { return person->PositionInBiom == id; });
    }

    Ref<SocialPerson> SocialMapPlayer::GetPersonByQueue(const std::string& id) const
    {
        return CollectionsExtensions::Find(Persons, [&](const auto& person) { return person->Queue == id; });
    }

    std::string SocialMapPlayer::DebugInfo() const
    {
        return fmt::format("{0} {1} {2}", Name, Days, NameOf(PositionPlayer));
    }
}
