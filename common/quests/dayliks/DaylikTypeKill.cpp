/*
 * Works out hunting quests: which mob, boss or battle skill is asked for, how many, and what one
 * is worth. Mob quests keep an EMob as the task's int, and skill quests keep an EBattleSkill, so
 * each GetTaskName must cast to the enum its own GetTaskType drew from. Amounts follow TerraForce
 * for chosen mobs and skills, but TerraCount when the enemy does not matter.
 */
#include "common/quests/dayliks/DaylikTypeKill.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/rewards/ELootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/LeagueWorth.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    int DaylikTypeKillMobs::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return ToNumber(MathExtensions::RandomS(MobTypeList::Get().Bugs.Enemies)->Id);
    }

    // Half the long amount: with TerraForce 3 it is 8 here and 16 for a long quest.
    int DaylikTypeKillMobs::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 2;
    }

    int DaylikTypeKillMobs::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 4 * tp.Counters.TerraForce + 4;
    }

    // The long amount is a virtual call, so a descendant's own figure is used. A mob quest at
    // TerraForce 3 gives 16 + 2 = 18, a boss quest 2 + 2 = 4.
    int DaylikTypeKillMobs::GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const
    {
        return GetBaseCountLong(d, tp) + 2;
    }

    // Worth the combat potential the mob has once it is strengthened for this player. The kind is
    // read from the first task, which must be set beforehand.
    int DaylikTypeKillMobs::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        const auto mob = MobTypeList::GetMobType(static_cast<EMob>(d.FirstTask().Type)).CombatProfile();
        mob->AddForceToEnemy(tp.Counters.TerraForce, 0);
        // A player whose league is above the current one is priced at the current league.
        const int league = std::min(tp.Counters.League, LeagueData::CurrentLeague->Index); // as he meets them
        mob->AddForceToCp(LeagueWorth(league));
        // The fraction is dropped, not rounded: 99.9 becomes 99.
        return ToIntTruncated(mob->Common.CombatPotential.GetValue());
    }

    std::string DaylikTypeKillMobs::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::Name(static_cast<EMob>(t.Type));
    }

    int DaylikTypeKillBoss::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return ToNumber(MathExtensions::RandomS(MobTypeList::Get().Bugs.Bosses, 2)->Id);
    }

    // Whole division, so the amount rises by one for every three points: TerraForce 0 to 2 asks
    // for one boss, 3 to 5 for two.
    int DaylikTypeKillBoss::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce / 3 + 1;
    }

    // Levels outside the range are held at its ends: 0 and 1 both give the first apostate, 3 and
    // above the last.
    EMob DaylikTypeKillApostate::GetApostateType(int lvl)
    {
        return lvl <= 1 ? EMob::SpecCroc : lvl == 2 ? EMob::SpecTechnoMage : EMob::SpecVarvar;
    }

    // The number of rewards serves as the level, so the apostate changes as rewards are added to
    // the quest.
    int DaylikTypeKillApostate::GetTaskType(const Daylik& d, const PlayerParams&) const
    {
        return ToNumber(GetApostateType(d.RewardsCount()));
    }

    int DaylikTypeKillApostate::GetBaseCountLong(const Daylik&, const TerraPlayer&) const
    {
        return 1;
    }

    // Five of the weakest are asked for while there are fewer than two rewards. From two on the
    // apostate is another kind and one is enough.
    int DaylikTypeKillApostate::GetBaseCountQuest(const Daylik& d, const TerraPlayer&) const
    {
        return d.RewardsCount() < 2 ? 5 : 1;
    }

    // With TerraCount 5 a short quest asks for 15 kills and a long one for 35.
    int DaylikTypeKillAny::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 10;
    }

    int DaylikTypeKillAny::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 3 * tp.Counters.TerraCount + 20;
    }

    int DaylikTypeKillAny::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return ShareOfPotential(d, tp);
    }

    std::string DaylikTypeKillAny::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Охота;
    }

    int DaylikTypeSkill::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        // The + 1 keeps Multykill in the draw. Skills are drawn by number, so they must stay next
        // to each other in EBattleSkill.
        return Util::Rand(ToNumber(EBattleSkill::Mastery), ToNumber(EBattleSkill::Multykill) + 1);
    }

    int DaylikTypeSkill::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 2;
    }

    int DaylikTypeSkill::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 4;
    }

    std::string DaylikTypeSkill::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::GetText(static_cast<EBattleSkill>(t.Type));
    }
}
