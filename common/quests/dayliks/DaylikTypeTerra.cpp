/*
 * Works out quests about the land and the player's economy: clearing objects, taking and defending
 * terras, opening boxes, melting loot, gifts, sales and technologies. What the task's int means
 * differs from class to class: a terrain object, a map position, a storage or a packed pair of
 * skill and rarity, so it can only be read by the rules that made it. Amounts grow with TerraForce
 * or TerraCount. Prices mostly come from the yellow drone or from the combat potential.
 */
#include "common/quests/dayliks/DaylikTypeTerra.h"

#include <stdexcept>

#include "common/equipment/ERarety.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/ELootbox.h"
#include "common/protocol/ETerraObject.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/MapPos.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // Clearing the land is paid like the drone that does it.
        int DronPrice(const TerraPlayer& tp)
        {
            return tp.GetCurrencyCost(ECurrency::DronYellow);
        }
    }

    // A short quest picks between the two basic objects without looking at the player. A long one
    // widens the choice with the form of the yellow drone.
    int DaylikTypeDestroy::GetTaskType(const Daylik& d, const PlayerParams& p) const
    {
        using enum ETerraObject;
        if (d.IsShort())
            return ToNumber(Util::Rand2() ? RockBrown : Cube);
        // The pool grows by steps: two objects at form 0, four at form 1, five from form 2 on. The
        // second test is not an else, so a higher form keeps the earlier objects.
        std::vector objects{Cube, RockBrown};
        const int form = p.TerraPlayer->Drons.DronYellow().Form;
        if (form >= 1)
            objects.insert(objects.end(), {RockBlue, Column});
        if (form >= 2)
            objects.push_back(RockYellow);
        return ToNumber(MathExtensions::RandomS(objects));
    }

    // Cubes count double in the fixed part of the amount. The object is read from the first task,
    // so it must be chosen before either amount is asked for.
    int DaylikTypeDestroy::GetCubeCoef(const Daylik& d)
    {
        return static_cast<ETerraObject>(d.FirstTask().Type) == ETerraObject::Cube ? 2 : 1;
    }

    // With TerraForce 4 this gives 2 + 2 = 4 cubes, or 1 + 2 = 3 of another object. The division
    // drops the remainder, so TerraForce 5 gives the same.
    int DaylikTypeDestroy::GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const
    {
        return GetCubeCoef(d) + tp.Counters.TerraForce / 2;
    }

    // With TerraForce 4 this gives 4 + 4 = 8 cubes, or 4 + 2 = 6 of another object.
    int DaylikTypeDestroy::GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 2 * GetCubeCoef(d);
    }

    int DaylikTypeDestroy::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return DronPrice(tp);
    }

    std::string DaylikTypeDestroy::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::GetText(static_cast<ETerraObject>(t.Type));
    }

    // Equal to the short amount of DaylikTypeDestroy for objects other than cubes: TerraForce 4
    // gives 3.
    int DaylikTypeDestroyTriggers::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce / 2 + 1;
    }

    int DaylikTypeDestroyTriggers::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 2;
    }

    int DaylikTypeDestroyTriggers::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return DronPrice(tp);
    }

    int DaylikTypeDisassembleLand::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 5;
    }

    // Twice the short amount: with TerraCount 5 it is 20 here and 10 there.
    int DaylikTypeDisassembleLand::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraCount + 10;
    }

    int DaylikTypeDisassembleLand::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return DronPrice(tp);
    }

    std::string DaylikTypeDisassembleLand::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Расчистка;
    }

    int DaylikTypeCaptureTerra::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    std::string DaylikTypeCaptureTerra::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Земли;
    }

    // Picks an actual enemy terra for the player to take. The result depends on the map at the
    // time of the call, and the call throws if no fitting terra is found.
    int DaylikTypeCaptureTerraSpecial::GetTaskType(const Daylik&, const PlayerParams& p) const
    {
        // The player's own quests decide which terras are allowed. Both searches use this same
        // test, so the second try does not loosen it.
        const auto isWanted = [&](const TerrainDataDescription& t)
        { return p.TerraPlayer->Dayliks->CanCaptureTerra(t); };
        const auto& map = p.Terra->Map;
        auto terra = map.GetEnemyTerraNearPlayer(p.TerraPlayer->_id, isWanted);
        // Tried only when the first search finds nothing.
        if (!terra)
            terra = map.GetEnemyTerraNearPlayer(p.TerraPlayer->_id, 2, isWanted);
        if (!terra)
            throw std::runtime_error("No enemy terras near player");
        // The task keeps the position packed into one int, not an enum value as most other quests
        // do.
        return terra->GetPosition().GetIntIdFromPos();
    }

    int DaylikTypeDefendTerra::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 1;
    }

    int DaylikTypeDefendTerra::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    std::string DaylikTypeDefendTerra::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Возвратки;
    }

    int DaylikTypeOpenBox::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount / 2;
    }

    // Priced by a share of the potential, while the silver box below takes the combat potential
    // whole.
    int DaylikTypeOpenBox::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return ShareOfPotential(d, tp);
    }

    std::string DaylikTypeOpenBox::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Сундуки;
    }

    int DaylikTypeOpenBoxSilver::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 1;
    }

    int DaylikTypeOpenBoxSilver::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    std::string DaylikTypeOpenBoxSilver::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Сундуки;
    }

    // The kind is drawn from the list of storage triggers, so a storage added to that list can
    // turn up in quests without a change here.
    int DaylikTypeOpenStorage::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return ToNumber(MathExtensions::RandomS(TerraTrigger::TerraStorages));
    }

    int DaylikTypeOpenStorage::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    std::string DaylikTypeOpenStorage::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Хранилища;
    }

    // Packs two values into one int. Dividing by Diver gives the group back and the remainder
    // gives the rarity, as long as the rarity is not negative and stays below Diver.
    int DaylikTypeLootToGold::GetLootParamId(EBattleSkill group, ERarety rarety)
    {
        return ToNumber(group) * Diver + ToNumber(rarety);
    }

    // Packs the pair just as GetLootParamId does, but from plain ints. The two formulas must be
    // changed together, or ids made here will no longer match ids made there.
    int DaylikTypeLootToGold::GetTaskType(const Daylik& d, const PlayerParams& p) const
    {
        const int group = Util::Rand(ToNumber(EBattleSkill::Mastery), ToNumber(EBattleSkill::Multykill) + 1);
        // A short quest draws a low rarity by chance, while a long one derives it from the player:
        // TerraForce 0 to 2 gives 0, 3 to 5 gives 1, 6 to 8 gives 2.
        const int rarety = d.IsShort() ? Util::Rand(2) : p.TerraPlayer->Counters.TerraForce / 3;
        return group * Diver + rarety;
    }

    // Drawn anew on each call, so two calls for the same quest may differ. A caller that needs a
    // steady amount must keep the first result.
    int DaylikTypeLootToGold::GetBaseCountShort(const Daylik&, const TerraPlayer&) const
    {
        return Util::Rand(2, 5);
    }

    int DaylikTypeLootToGold::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 1;
    }

    std::string DaylikTypeLootToGold::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Переплавка;
    }

    std::string DaylikTypeCraft::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Craft;
    }

    std::string DaylikTypeItem::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Предметы;
    }

    // With TerraCount 3 a short quest asks for 800 and a long one for 1600.
    int DaylikTypeGift::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return 100 * tp.Counters.TerraCount + 500;
    }

    int DaylikTypeGift::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 200 * tp.Counters.TerraCount + 1000;
    }

    std::string DaylikTypeGift::GetTaskName(const DaylikTask&) const
    {
        return TextResource::МатПомощь;
    }

    int DaylikTypeSale::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return 50 * tp.Counters.TerraForce + 100;
    }

    // Grows four times as fast as the short amount: TerraForce 2 gives 600 here and 200 there.
    int DaylikTypeSale::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 200 * tp.Counters.TerraForce + 200;
    }

    std::string DaylikTypeSale::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Распродажа;
    }

    // A random amount that ignores the player, unlike the long one, which is TerraCount itself.
    int DaylikTypeImprovement::GetBaseCountShort(const Daylik&, const TerraPlayer&) const
    {
        return Util::Rand(1, 3);
    }

    int DaylikTypeImprovement::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount;
    }

    std::string DaylikTypeImprovement::GetTaskName(const DaylikTask&) const
    {
        return TextResource::УлучшениеТехнологий;
    }

    int DaylikTypeTechnoLevel::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraCount + 1;
    }

    // With TerraCount 4 this is 8, against 5 for a short quest.
    int DaylikTypeTechnoLevel::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraCount;
    }

    std::string DaylikTypeTechnoLevel::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Технологии;
    }

    std::string DaylikTypeOperation::GetTaskName(const DaylikTask&) const
    {
        return TextResource::Операция;
    }

    // Rules for an id that has no entry of its own. The id is set here by hand, as there is no row
    // to take it from.
    DaylikTypeUnknown::DaylikTypeUnknown(ETask id)
    {
        // Runs for each object built, so asking for the same unknown id again writes the error
        // again.
        CLog::Error("DaylikTypeUnknown " + NameOf(id));
        Id = id;
    }
}
