/*
 * Builds the parties of both sides and adjusts the sizes of their stacks. CreateParty draws a
 * leader from GetPartyLiders and units from the pool of GetPartyMembers, then hands them to the
 * constructor, which draws the bonuses and records the starting numbers. CreateEnemyParty goes
 * without that constructor and spends a budget of force on a leader and random stacks. Later
 * changes by the player go through AddLimit, which builds the pool again to see what he owns now.
 */
#include <algorithm>

#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationEncounterType.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/operations/OperationType.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"

// How a party is put together: by chance from what the player has, then by the player himself.
namespace Trelvane::Common
{
    namespace
    {
        using MemberList = std::vector<Ref<OperationPartyMember>>;

        // Gives the first stack of that kind, or null when there is none, so callers have to
        // check.
        Ref<OperationPartyMember> FindKind(const MemberList& members, EMob id)
        {
            const auto found = std::ranges::find_if(members, [id](const auto& member) { return member->Id == id; });
            return found == members.end() ? nullptr : *found;
        }

        // Everybody who could lead a party.
        struct Leaders
        {
            // References to the caller's objects: a Leaders must not outlive the call that made
            // it.
            Player& Owner;
            const TerraPlayer& Holding;
            MemberList Found;

            template <class Test>
            void AddHeroes(Test test)
            {
                for (const auto& hero : Owner.Characters)
                    if (hero->IsFree() && test(*hero))
                        Found.push_back(MakeRef<OperationPartyMember>(OperationParty::LiderHeroCoef, *hero));
            }

            void AddHeroes()
            {
                AddHeroes([](const Character&) { return true; });
            }

            // The pointer to a member lets both ratings share one test. Places 1 to 10 pass; 0 and
            // 11 do not.
            void AddTopHeroes(RatingParametr HeroRating::* rating)
            {
                AddHeroes(
                    [rating](const Character& hero)
                    {
                        const int place = (hero.Rating.*rating).Place; // 0: he has none yet
                        return place >= 1 && place <= OperationParty::TopForParty;
                    });
            }

            void AddQuestPersons()
            {
                for (const auto& person : Holding.Dayliks->QuestPersons)
                    if (person.Id != EMob::GeneralArgus)
                        Found.push_back(MakeRef<OperationPartyMember>(OperationParty::LiderQuestCoef, person.Id));
            }

            void AddOfficer()
            {
                // One candidate is added, however many officers there are.
                if (Holding.Counters.Officers > 0)
                    Found.push_back(MakeRef<OperationPartyMember>(OperationParty::LiderOfficerCoef, EMob::Officer));
            }

            void AddLoyalist()
            {
                if (Holding.Counters.Loyalists > 0)
                    Found.push_back(MakeRef<OperationPartyMember>(OperationParty::LiderLoyalistCoef, EMob::Loyalist));
            }

            void AddAll()
            {
                AddLoyalist();
                AddOfficer();
                AddQuestPersons();
                AddHeroes();
            }
        };
    }

    OperationParty::Liders OperationParty::GetPartyLiders(EOperationMember lider, Player& p, const TerraPlayer& tp)
    {
        Leaders leaders{p, tp, {}};
        // The first three cases narrow step by step: officers, quest persons and heroes, then
        // without officers, then heroes alone. Loyalists come in through AddAll.
        switch (lider)
        {
        case EOperationMember::Officer:
            leaders.AddOfficer();
            leaders.AddQuestPersons();
            leaders.AddHeroes();
            break;
        case EOperationMember::Quest:
            leaders.AddQuestPersons();
            leaders.AddHeroes();
            break;
        case EOperationMember::Hero: leaders.AddHeroes(); break;
        case EOperationMember::HeroTopCP:
        case EOperationMember::HeroTopDay:
            leaders.AddTopHeroes(lider == EOperationMember::HeroTopCP ? &HeroRating::Cp : &HeroRating::Days);
            // With no free hero among the top places, anybody may lead, and the true returned here
            // ends up as Orders = 1 in the constructor.
            if (leaders.Found.empty())
            {
                leaders.AddAll();
                return {std::move(leaders.Found), true};
            }
            break;
        default: leaders.AddAll();
        }
        return {std::move(leaders.Found), false};
    }

    std::vector<Ref<OperationPartyMember>> OperationParty::GetPartyMembers(const Player& p, const TerraPlayer& tp)
    {
        MemberList members;
        // The number of drones is kept as money, while their level comes from the holding. Kinds
        // with a count of 0 stay in the list, because CreateParty still wants their level.
        for (const auto& dron : tp.Drons.Drons)
            members.push_back(MakeRef<OperationPartyMember>(EnumsExtensions::ToMob(dron.Id), dron.Lvl,
                                                            p.Currencies.GetMoney(dron.Id)));
        for (const auto& ally : tp.Allies.Allies)
            members.push_back(MakeRef<OperationPartyMember>(ally->Id, ally->Lvl, ally->GetAll()));
        return members;
    }

    Ref<OperationParty> OperationParty::CreateParty(const OperationType& operation, Player& p, const TerraPlayer& tp)
    {
        const auto liders = GetPartyLiders(operation.Lider, p, tp);
        if (liders.Candidates.empty())
            return nullptr;
        const auto lider = MathExtensions::RandomS(liders.Candidates);
        int units = Util::Rand(8);

        auto pool = GetPartyMembers(p, tp);
        MemberList members;
        // Required kinds get their slots first, empty, for the player to fill later through
        // SetCount. They count towards MaxPartySize. This has to come before the empty stacks
        // leave the pool, or the level of a kind with no units left would be lost.
        for (const auto slot : operation.SpecSlots)
        {
            const auto own = FindKind(pool, slot);
            members.push_back(MakeRef<OperationPartyMember>(slot, own ? own->Lvl : 0, 0));
        }
        std::erase_if(pool, [](const auto& stack) { return stack->IsDead(); });
        // Each draw opens a new stack of one unit, so a kind drawn twice takes two slots. With two
        // required slots and units = 5, four are added and the fifth finds no slot.
        for (; units > 0 && !pool.empty() && static_cast<int>(members.size()) < MaxPartySize; --units)
        {
            const auto drawn = MathExtensions::RandomS(pool);
            // A copy, because the stack in the pool and the one in the party are counted
            // separately from here on.
            members.push_back(drawn->Copy());
            members.back()->Count = 1;
            // Taking the unit out of the pool keeps the party from getting more than the player
            // has.
            if (--drawn->Count < 1)
                std::erase(pool, drawn);
        }
        return MakeRef<OperationParty>(operation.Id, p, lider, std::move(members), liders.ByPower);
    }

    // Members is declared before StartCount and so is initialised first. StartCount has to read
    // the field, since the parameter members has already been moved from.
    OperationParty::OperationParty(EOperation operation, const Player& player, Ref<OperationPartyMember> lider,
                                   std::vector<Ref<OperationPartyMember>> members, bool byPower)
        : PlayerId(player._id),
          Operation(operation),
          Lider(std::move(lider)),
          Members(std::move(members)),
          InitTime(Times::Now),
          StartCount(static_cast<int>(Members.size())),
          Orders(byPower ? 1 : 0),
          FirstBonusCount(player.Achivements.GetCount(EStartMapBonus::MasterDungeons)),
          Bonuses(GetRandomOperationBonus())
    {
        // Stacks are counted here, not units, so empty required slots count too.
        for (const auto& member : Members)
            ++(member->IsDron() ? StartDrons : StartAllies);
        // Sets the first MaxCp, from the stacks as drawn. SetCount does not update it, so larger
        // stacks need another UpdateMaxCp.
        UpdateMaxCp();
    }

    Ref<OperationParty> OperationParty::CreateEnemyParty(OperationEncounter& encounter, int force)
    {
        constexpr int draws = 6;
        auto party = MakeRef<OperationParty>();
        party->State = EOperationPartyState::Auto;

        // A boss comes once half of the force is gone.
        if (encounter.Force * 2 < encounter.MaxForce && !encounter.Bosses.empty())
        {
            // With MaxForce 100 a boss comes at Force 49, as 98 < 100, but not yet at 50. The
            // reference makes the decrement below reach the encounter's own list.
            auto& boss = MathExtensions::RandomS(encounter.Bosses);
            party->Lider = MakeRef<OperationPartyMember>(LiderQuestCoef, boss.Id);
            --boss.N;
            // Must come last in this block: boss points into the list, and erasing may shift or
            // remove it.
            std::erase_if(encounter.Bosses, [](const auto& left) { return left.N < 1; });
        }
        else
            party->Lider = MakeRef<OperationPartyMember>(LiderLoyalistCoef, EMob::EnemyOfficer);
        // The leader is charged at the Cp of his type, not at his multiplied hit points. If that
        // uses up the force, he comes alone.
        force -= party->Lider->Type()->Cp;

        const auto* type = encounter.Type();
        for (int i = 0; i < draws && force > 0 && type && !type->Enemies.empty(); ++i)
        {
            auto stack = MakeRef<OperationPartyMember>(MathExtensions::RandomS(type->Enemies), 0, 1);
            // Avoids a division by zero below. The skipped kind still uses up one of the draws.
            if (stack->Hp < 1)
                continue;
            // A roll of 0.8 with force 1000 and Hp 50 gives 0.8 * 1000 * 0.5 / 50 = 8 units, and
            // force falls to 992. The clamp brings at least one unit even when little force is
            // left.
            stack->Count = std::clamp(ToIntTruncated(Util::Rand() * force * 0.5 / stack->Hp), 1, MaxPartySlotSize);
            force -= stack->Count; // by heads: nearly always all of them come
            party->Members.push_back(std::move(stack));
        }
        party->UpdateMaxCp();
        return party;
    }

    int OperationParty::AddLimit(const OperationPartyMember& member, const Player& player,
                                 const TerraPlayer& terraPlayer) const
    {
        // Stacks of the same kind share what the player owns. With 30 owned and stacks of 12 and
        // 15, the first has room for 8 but only 3 are left, so the limit is 3. It turns negative
        // when the party holds more than the player has now.
        const auto own = FindKind(GetPartyMembers(player, terraPlayer), member.Id);
        int left = own ? own->Count : 0;
        for (const auto& stack : Members)
            if (stack->Id == member.Id)
                left -= stack->Count;
        return std::min(MaxPartySlotSize - member.Count, left);
    }

    bool OperationParty::AddCount(OperationPartyMember& member, int add, const Player& player,
                                  const TerraPlayer& terraPlayer)
    {
        // All or nothing: with a limit of 3, a request for 4 adds no unit.
        if (AddLimit(member, player, terraPlayer) < add)
            return false;
        member.Count += add;
        return true;
    }

    void OperationParty::SetCount(const OperationParty* party, const Player& player, const TerraPlayer& terraPlayer)
    {
        CLOG(Assert, party != nullptr, [] { return "SetCount party == null"; });
        if (!party)
            return;
        const auto count = std::min(Members.size(), party->Members.size());
        // All sizes are cleared before any is set, or the old sizes would eat into the limits of
        // the new ones.
        for (size_t i = 0; i < count; ++i)
            Members[i]->Count = 0;
        // Stacks are matched by position, and earlier ones are served first. With 25 units owned
        // and two stacks of that kind asking for 20 each, they get 20 and 5. Stacks beyond the
        // shorter list keep their size.
        for (size_t i = 0; i < count; ++i)
            if (const auto& wanted = party->Members[i])
                Members[i]->Count = std::max(0, std::min(wanted->Count, AddLimit(*Members[i], player, terraPlayer)));
    }

    void OperationParty::AddMembers(EMob mob, int count, int lvl)
    {
        Members.push_back(MakeRef<OperationPartyMember>(mob, lvl, count));
    }

    // In force: Operation::AddEco, a unit at a time.
    void OperationParty::AddMembers(bool isDron, int count, int)
    {
        for (const auto& member : Members)
        {
            if (member->IsDron() != isDron)
                continue;
            // What does not fit goes on to the next stack of the same sort: 5 units for stacks of
            // 18 and 10 leave 20 and 13. A rest after the last stack is dropped.
            const int sum = member->Count + count;
            member->Count = std::min(sum, MaxPartySlotSize);
            count = sum - member->Count;
            if (count == 0)
                return;
        }
    }

    void OperationParty::RemoveOverCp(int force)
    {
        int excess = GetCp() - force;
        if (excess < 1)
            return;
        // A unit goes only while its Hp is below the excess, so the party ends slightly over
        // force, not under it. With excess 25 and Hp 10 two units go, and 5 stay over. The leader
        // is not touched, though his strength is in the sum.
        for (const auto& member : Members)
            for (; member->Hp < excess && !member->IsDead(); --member->Count)
                excess -= member->Hp;
        std::erase_if(Members, [](const auto& member) { return member->IsDead(); });
    }
}
