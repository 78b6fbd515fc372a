/*
 * Builds the catalogue of fighters from the tables in MobTypeTable and answers questions of price,
 * boss and enemy from it. The first call of Get runs the constructor, which sets the limits of
 * each listed group and then turns each table row into one shared MobType, filed by id and, as its
 * role and group demand, in the group, ally and quest lists. GetMobType reads that catalogue and
 * falls back to DefaultAlly. Quest persons are made afresh as PlayerAlly values on each call,
 * without reading the catalogue. The table of apostate levels is plain constant data beside it.
 */
#include "common/terra/MobTypeList.h"

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/terra/ApostateLevel.h"
#include "common/terra/MobTypeTable.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    int MobType::GetBuyPrice(int league, int form, int lvl) const
    {
        // Each level adds 5 percent of the base price, linearly and not compounded. With Price
        // 100, level 0 gives 100 and level 10 gives (10 * 0.05 + 1) * 100, about 150, before form
        // and league are counted.
        const float price = (static_cast<float>(lvl) * 0.05F + 1) * Price;
        const double formFactor = MainConstants::GetCostFormCoefficients(form);
        // Only the finished product is cut to an integer, so fractions from the level and form
        // factors still count until the end.
        return ToIntTruncated(formFactor * MathExtensions::CompoundInterest(0.35, league) * price);
    }

    const MobType& EnemyGroup::GetBoss(int lvl) const
    {
        // Levels past the end share the last boss: with three bosses, level 1 gives index 1 and
        // level 5 gives index 2. Only the upper side is limited. A negative level, or an empty
        // list where the limit becomes -1, turns into a huge index after the cast, and at throws
        // std::out_of_range.
        return *Bosses.at(static_cast<size_t>(std::min(lvl, static_cast<int>(Bosses.size()) - 1)));
    }

    const MobType& EnemyGroup::GetEnemy(const MobType& enemy) const
    {
        // The second draw covers the whole Enemies list, so it may return the given kind again,
        // and MaxEnemyCount plays no part in it. Either way a reference comes back, possibly to
        // the argument itself, so the caller has to keep that object alive while using the result.
        return Util::Rand100() < MainConstants::DominantMobProcent ? enemy : *MathExtensions::RandomS(Enemies);
    }

    MobTypeList::MobTypeList()
    {
        using namespace MobTypeTable;
        // Place is a pointer to member, so the table names a field of MobTypeList and this->*
        // finds that field in the object being built. A new group needs both a field in the class
        // and a row in Groups.
        for (const auto& group : Groups)
        {
            (this->*group.Place).MaxEnemyCount = group.MaxEnemyCount;
            (this->*group.Place).League = group.League;
        }
        // The order of Rows carries meaning, because rows are appended as they come. GetBoss uses
        // the position in Bosses as the boss level, so moving a boss row changes which boss a
        // level gets.
        for (const auto& from : Rows)
        {
            // All kinds start from the same base price; GetBuyPrice makes the differences out of
            // level, form and league.
            constexpr float price = 100;
            // Unlock is a marker and not a real level, so it is replaced here by the level from
            // the unlock data. Other values, Never included, are taken as they stand.
            const int level = from.Level == Unlock ? BonusUnlockData::GetBonusCostUnlock(from.Id).Lvl : from.Level;
            // One object is made for each row and shared by Ref, so the map, the group and the
            // ally or quest list all point to the same MobType. It is const because a change would
            // show in all of them.
            const auto row = MakeRef<const MobType>(MobType{from.Id, from.Profile, price, level});
            Mobs[from.Id] = row;
            // A row may belong to no group. Its member pointer is then null and must not be
            // applied to this.
            if (from.Group)
            {
                // Both boss roles go to Bosses and any other role goes to Enemies. A row with the
                // role Ally and a group is therefore met as an enemy and also listed in Allies
                // below.
                auto& group = this->*from.Group;
                (from.Role == ERole::Boss || from.Role == ERole::LandBoss ? group.Bosses : group.Enemies)
                    .push_back(row);
                // The map keeps the address of a field of this very object. That holds because the
                // catalogue is one static object and its copy constructor is deleted. A land boss
                // without a group gets no entry.
                if (from.Role == ERole::LandBoss)
                    BossGroups[from.Id] = &group;
            }
            if (from.Role == ERole::Ally)
                Allies.push_back(row);
            if (from.Role == ERole::Quest)
                QuestPersons.push_back(row);
        }
        // These shortcuts can be taken only after the loop has filled Mobs. The three kinds must
        // keep their rows in the table, and GetMobType dereferences DefaultAlly without a check.
        Mahpella = Mobs.at(EMob::Mahpella);
        EnemyFly = Mobs.at(EMob::EnemyFly);
        DefaultAlly = Mobs.at(EMob::AllyPrisoner);
    }

    const MobTypeList& MobTypeList::Get()
    {
        // The language makes this static once, on the first call, even when several threads arrive
        // together. Nothing that the constructor runs may call Get, because entering the
        // initialization again is undefined behaviour. The profile functions are only stored
        // there, not called.
        static const MobTypeList list;
        return list;
    }

    const MobType& MobTypeList::GetMobType(EMob id)
    {
        // An empty Ref means that the id has no row, and the default ally answers instead. The
        // result refers to an object held by the static catalogue, so it stays valid after the
        // local row is gone.
        const auto& row = CollectionsExtensions::TryGetValueOrDefaultLog(Get().Mobs, id);
        return row ? *row : *Get().DefaultAlly;
    }

    PlayerAlly MobTypeList::GetQuestPersonPrams(EMob id, const Player& player)
    {
        constexpr int least = 3, most = 11;
        // The player's skill level is held between 3 and 11: level 1 gives 3, level 7 stays 7 and
        // level 20 gives 11. A player without Skill gets 3, and the check comes first so that a
        // null Skill is not read.
        return GetQuestPersonPrams(id, player.Skill ? std::clamp(player.Skill->Level, least, most) : least);
    }

    // The level is used as given here; the limits of 3 and 11 apply only through the overload that
    // takes a player. Fields not set below keep the defaults of PlayerAlly.
    PlayerAlly MobTypeList::GetQuestPersonPrams(EMob id, int lvl)
    {
        PlayerAlly ally;
        ally.Id = id;
        ally.Lvl = lvl;
        ally.InBattle = 1;
        ally.Form = 2;
        return ally;
    }

    // The entries run from Lvl1 to Lvl5, and each step raises one pair of bonuses by one rank.
    // UniAura and UniProk go first with ranks 1, 2, 2, 3, 3, while UniSharp and UniSpec follow
    // with 1, 1, 2, 2, 3. The array size is fixed at five, so a further entry needs the type
    // changed as well.
    const std::array<ApostateLevel, 5> ApostateLevel::Levels{{
        {"1", {EBonus::UniAura1, EBonus::UniProk1, EBonus::UniSharp1, EBonus::UniSpec1}, EApostateLevel::Lvl1},
        {"2-3", {EBonus::UniAura2, EBonus::UniProk2, EBonus::UniSharp1, EBonus::UniSpec1}, EApostateLevel::Lvl2},
        {"4-5", {EBonus::UniAura2, EBonus::UniProk2, EBonus::UniSharp2, EBonus::UniSpec2}, EApostateLevel::Lvl3},
        {"6-7", {EBonus::UniAura3, EBonus::UniProk3, EBonus::UniSharp2, EBonus::UniSpec2}, EApostateLevel::Lvl4},
        {"8-9", {EBonus::UniAura3, EBonus::UniProk3, EBonus::UniSharp3, EBonus::UniSpec3}, EApostateLevel::Lvl5},
    }};
}
