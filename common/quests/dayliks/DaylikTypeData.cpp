/*
 * Turns the table of quest kinds into shared, read-only rule objects and looks them up by id.
 * Types builds the full map on first use, Dayliks filters it down to the kinds that can be drawn,
 * and Type answers for a single id. An id without an entry gets a substitute made on the spot, so
 * Type gives callers a usable kind instead of null.
 */
#include "common/quests/dayliks/DaylikTypeData.h"

#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/DaylikTypeTable.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "common/util/CollectionsExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        Ref<const DaylikType> FromRow(const DaylikTypeRow& row)
        {
            // Each kind gets a box of its own, carrying the Task of its row.
            auto box = MakeRef<Lootbox>();
            box->Task = row.Id;
            box->Luck = static_cast<ERarety>(row.Luck);
            box->Mastery = static_cast<ERarety>(row.Mastery);
            box->Multykill = static_cast<ERarety>(row.Multykill);
            box->LootSize = row.LootSize;
            box->GoldCoins = row.GoldCoins;
            box->BlackCoins = row.BlackCoins;

            // Make decides the derived class and with it the behaviour; the rest is copied field
            // by field, so a new column in the row has no effect until it is copied here.
            auto type = row.Make();
            type->Id = row.Id;
            type->Type = row.Type;
            type->NeedTrust = row.NeedTrust;
            type->Poleznostj = row.Poleznostj;
            type->MaxTaskCount = row.MaxTaskCount;
            type->Duration = row.Duration;
            type->DopPolzunki = row.DopPolzunki;
            type->NoDifficulter = row.NoDifficulter;
            type->Fraction = row.Fraction;
            type->MainTask = row.MainTask;
            type->Gerb = row.Gerb;
            type->Loot = std::move(box);
            type->ShowPriority = row.ShowPriority;
            return type;
        }

        // What the kinds without an entry have in common.
        void FillFallback(DaylikType& type, EDuration duration)
        {
            // Leaves Id and DopPolzunki alone, so the callers have to see to these themselves.
            type.Type = EDaylikType::Eco;
            type.Fraction = EMob::FractionLegat;
            type.Poleznostj = 70;
            type.MaxTaskCount = 3;
            type.Duration = duration;
            type.Loot = MakeRef<Lootbox>();
            type.MainTask = EMainTargetGroup::Main;
            type.Gerb = EGerb::TaskResource;
        }
    }

    const OrderedMap<ETask, Ref<const DaylikType>>& DaylikTypeData::Types()
    {
        // Built once, on the first call, and kept until the program ends, so references to the map
        // stay valid. The language makes this initialisation safe when several threads arrive
        // together.
        static const auto types = []
        {
            OrderedMap<ETask, Ref<const DaylikType>> all;
            for (const auto& row : DaylikTypeTable())
                all.Add(row.Id, FromRow(row));
            return all;
        }();
        return types;
    }

    const std::vector<Ref<const DaylikType>>& DaylikTypeData::Dayliks()
    {
        static const auto dayliks = []
        {
            std::vector<Ref<const DaylikType>> list;
            // Both conditions must hold: a kind with a type but a MaxTaskCount of 0 stays out of
            // the draw, though Type still finds it.
            for (const auto& [id, type] : Types())
                if (type->Type != EDaylikType::None && type->MaxTaskCount > 0)
                    list.push_back(type);
            return list;
        }();
        return dayliks;
    }

    Ref<const DaylikType> DaylikTypeData::Type(ETask id)
    {
        if (const auto& type = CollectionsExtensions::TryGetValueOrDefaultLog(Types(), id))
            return type;
        // T1Landing belongs to the missions, TEnd no longer does. Substitutes are not stored, so
        // two calls with the same id give different objects: compare kinds by Id and not by
        // pointer.
        return id >= ETask::T1Landing && id < ETask::TEnd ? MissionType(id) : UnknownType(id);
    }

    Ref<const DaylikType> DaylikTypeData::MissionType(ETask id)
    {
        auto type = MakeRef<DaylikTypeMission>();
        type->Id = id;
        FillFallback(*type, EDuration::Mission);
        type->DopPolzunki = 1;
        return type;
    }

    Ref<const DaylikType> DaylikTypeData::UnknownType(ETask id)
    {
        // The id goes in through the constructor, as FillFallback does not set it.
        auto type = MakeRef<DaylikTypeUnknown>(id);
        FillFallback(*type, EDuration::Long);
        return type;
    }
}
