#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "client/core/Statics.h"
#include "common/player/IEntity.h"

namespace Trelvane::Common
{
    struct DayReport;
    struct PlayerReverseAttacks;
}

namespace Trelvane::Client
{
    struct DayReportData : IEntity
    {
        std::string Day; // its number

        FIELDS_AFTER(IEntity, Day)
    };

    struct ReverseReportData : IEntity
    {
        std::string DataTime;
        std::string Info; // what it has done; older ones don't tell

        FIELDS_AFTER(IEntity, DataTime, Info)
    };

    // What the report pages show, kept in the player's folder: lots that he bought, his days, attacks on his land.
    struct ReportsSaver
    {
        using List = std::vector<Ref<IEntity>>;

        // The lists; each is stored under its name.
        static constexpr const char* Lots = "Lots";
        static constexpr const char* Days = "Days";
        static constexpr const char* Revers = "Revers";

        static const List& GetReports(const std::string& key);
        static void AddReport(const Ref<IEntity>& report, const std::string& key);
        static void AddDayReport(const DayReport& report);
        static void AddReversReport(const PlayerReverseAttacks& attacks);
        static void Save();
        static void LoadReports(); // anew; they are read by themselves when they are first needed

    private:
        static OrderedMap<std::string, List>& Reports(); // the present player's

        static inline OrderedMap<std::string, List> reports_;
        static inline std::string folder_;
        static inline const Statics resets_{Statics::EScope::Player, reports_, folder_};
    };
}
