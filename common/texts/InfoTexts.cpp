#include "common/texts/InfoTexts.h"

#include <map>
#include <set>
#include <unordered_map>

#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/EWinResult.h"
#include "common/protocol/Serialization.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/ReadOnce.h"
#include "common/texts/TextResource.h"
#include "common/texts/TextTables.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common::TextLocalExt
{
    namespace
    {
        // One table in memory.
        struct Rows
        {
            // Empty means not parsed yet. A table that yields no rows therefore stays in that
            // state and is read again at each request.
            std::unordered_map<int64_t, Info> Infos;
            std::set<int64_t> Missed; // asked for in vain
        };

        // The keys are views that own no characters, so a path must outlive the cache. The paths
        // used here are string literals, which do.
        std::map<std::string_view, Rows> infoCache; // by path; emptied at a change of language
        // For tables with FollowsLanguage off; only ForgetInfos(true) empties it.
        std::map<std::string_view, Rows> keptCache;
        // By table name, then by the text in the first cell. The keys are owned strings, since
        // callers may pass temporaries.
        std::map<std::string, std::unordered_map<std::string, Info>> stringCache;

        // Builds a record from every row. The first row of a key wins; a row that cannot be read is reported.
        template <class Record>
        std::unordered_map<int64_t, Record> ParseInfos(std::string_view text, const EnumNames& names)
        {
            std::unordered_map<int64_t, Record> infos;
            for (const auto& cells : StringExtensions::SplitTable(text))
            {
                // An unknown key gives no value and is then treated as 0: the row takes the place
                // of member 0 if that is free, and is otherwise reported as a duplicate.
                const auto key = MathExtensions::ParseMember(names, cells[0], false);
                const auto row = StringExtensions::ToStringJoin(cells, ", ");
                // Assumes a duplicate, because try_emplace reports one by its return value; only
                // the exception below changes the wording.
                std::string problem = "the key is there already";
                bool isNew = false;
                try
                {
                    // Builds the record in place, and only if the key is free, so a repeated row
                    // leaves the first untouched. A constructor that misses a required cell
                    // throws, and nothing is added: for Info, a row with the key alone fails at
                    // cell 1.
                    isNew = infos.try_emplace(key.value_or(0), cells).second;
                }
                catch (const std::out_of_range&)
                {
                    problem = "too few cells";
                }
                if (!isNew)
                    CLog::Error(fmt::format("Can not parse info '{0}' {1}: {2} => {3}={4}", row, names.Type(), problem,
                                            names.Text(0), infos.contains(0) ? infos.at(0).ToString() : ""));
                CLOG(Assert, key.has_value(),
                     [&] { return fmt::format("No {0} enum member for '{1}'", names.Type(), row); });
            }
            return infos;
        }

        // A table whose name is known when the program is written.
        template <class Record, class E, const char* Table>
        std::unordered_map<int64_t, Record> ReadTable()
        {
            return ParseInfos<Record>(GetGroupText(Table).value_or(""), NamesOf(E{}));
        }

        // The pointer leads into the table's own map, so it is good only as long as that map is.
        template <class Record, class E>
        const Record* Find(ReadOnce<std::unordered_map<int64_t, Record>>& table, E member)
        {
            const auto& infos = *table;
            const auto found = infos.find(static_cast<int64_t>(member));
            return found == infos.end() ? nullptr : &found->second;
        }

        // Record needs a constructor that takes a bare name. ResultInfo has none, which is why day
        // results use Find and may come back as nullptr.
        template <class Record, class E>
        Record FindOrName(ReadOnce<std::unordered_map<int64_t, Record>>& table, E member)
        {
            if (const auto* info = Find(table, member))
                return *info;
            CLog::Error("No info for " + NameOf(member));
            return Record(NameOf(member));
        }

        // Named arrays, because a template argument of pointer type cannot point to a string
        // literal.
        constexpr char Elements[] = "GroupInfo/Elements";
        constexpr char DaylikNames[] = "GroupInfo/DaylikNames";
        constexpr char ReportNotifications[] = "Replicas/ReportNotifications";

        // Each table is given the function that reads it, not the rows, so these definitions do
        // not themselves read any text.
        ReadOnce elements(&ReadTable<ElementInfo, ETrigger, Elements>);
        ReadOnce tasks(&ReadTable<TaskInfo, ETask, DaylikNames>);
        ReadOnce results(&ReadTable<ResultInfo, EWinResult, ReportNotifications>);

        // A JSON document, or a record that has only the name.
        template <class Document>
        Document LoadText(const std::string& folder, const std::string& name)
        {
            const auto path = folder + name;
            const auto text = LoadLocalText(path);
            // A missing text and broken JSON both end up as a failure in document, so one path
            // below logs the reason and builds the placeholder.
            auto document = text ? Serialization::FromJson<Document>(*text) : Failure{"there is no such text"};
            if (document)
                return std::move(*document);
            CLog::Error("LoadText '" + path + "': " + document.Error(), EColor::Load);
            Document placeholder;
            placeholder.Name = name;
            return placeholder;
        }
    }

    // GetInfo hands out copies, so an Info that a caller already holds survives this with its old
    // text.
    void ForgetInfos(bool all)
    {
        if (all)
            keptCache.clear();
        infoCache.clear();
        stringCache.clear();
    }

    Info NoInfo(const std::string& name, const std::string& suffix)
    {
        return {name, TextResource::НеУдаласьЗагрузитьОписание + suffix};
    }

    Info GetInfo(const InfoTable& table, const EnumNames& names, int64_t member)
    {
        auto& rows = (table.FollowsLanguage ? infoCache : keptCache)[table.Path];
        if (rows.Infos.empty())
            rows.Infos = ParseInfos<Info>(GetGroupText(table.Path).value_or(""), names);
        if (const auto found = rows.Infos.find(member); found != rows.Infos.end())
            return found->second;

        auto info = NoInfo(names.Text(member));
        // A table that keeps its language logs every miss alike. In the others the first miss of a
        // member gives a short line, and later ones the long form with the table and its row for
        // member 0. After ForgetInfos the count starts afresh, as Missed goes with the rows.
        if (!table.FollowsLanguage)
            CLog::Error(fmt::format("Error load {0}: {1}", table.Path, info.ToString()));
        else if (rows.Missed.insert(member).second)
            CLog::Error(info.ToString());
        else
            CLog::Error(fmt::format("Error load text for {0}.{1} - {2}:\n\nthere is no such row\n(Default: {3}={4})",
                                    names.Type(), info.Name, table.Path, names.Text(0),
                                    rows.Infos.contains(0) ? rows.Infos[0].ToString() : ""));
        return info;
    }

    Info GetInfo(const std::string& table, const std::string& key)
    {
        auto& infos = stringCache[table];
        // The size is checked before try_emplace because Info reads cell 1. A row with a key alone
        // or with a repeated key is logged and skipped, and the first row of a key stays.
        if (infos.empty())
            for (const auto& cells : StringExtensions::SplitTable(GetGroupText(table).value_or("")))
                if (cells.size() < 2 || !infos.try_emplace(cells[0], cells).second)
                    CLog::Error(fmt::format("Can not parse info '{0}' of {1}",
                                            StringExtensions::ToStringJoin(cells, ", "), table));
        if (const auto found = infos.find(key); found != infos.end())
            return found->second;
        auto info = NoInfo(key);
        CLog::Error(info.ToString() + ", path: " + table);
        return info;
    }

    // A building that stands for a bonus has its text in the bonus table, so it is converted
    // first; the rest use their own table.
    Info LoadInfo(EBuilding building)
    {
        if (EnumsExtensions::IsBuildBonus(building))
            return LoadInfo(EnumsExtensions::ToBonus(building));
        return GetInfo({"Info/Buildings"}, NamesOf(building), ToNumber(building));
    }

    // A second table for the same enumeration, so it cannot come from TableOf, which holds one
    // table for each type.
    Info LoadInfoTutor(ELocation location)
    {
        return GetInfo({"Info/LocationsTutor", false}, NamesOf(location), ToNumber(location));
    }

    Info LoadStatInnerInfo(EParamType param)
    {
        return GetInfo({"Info/StatsInner", false}, NamesOf(param), ToNumber(param));
    }

    ElementInfo LoadInfo(ETrigger element)
    {
        return FindOrName(elements, element);
    }

    TaskInfo LoadInfo(ETask task)
    {
        return FindOrName(tasks, task);
    }

    const ResultInfo* LoadInfo(EWinResult result)
    {
        const auto* info = Find(results, result);
        if (!info)
            CLog::ActualInfo(fmt::format("{0} has no row {1}", ReportNotifications, NameOf(result)));
        return info;
    }

    ClassInf LoadInfo(EHeroClass heroClass)
    {
        return LoadText<ClassInf>("ClassInfo/", NameOf(heroClass));
    }

    HeroInf LoadInfoHero(EMob hero)
    {
        return LoadText<HeroInf>("HeroInfo/", NameOf(hero));
    }

    std::optional<std::string> LoadInfoHeroDisc(EMob hero)
    {
        return LoadLocalText("HeroInfo/" + NameOf(hero) + "Disc");
    }

    Info LoadNoneEquipment(const std::string& name)
    {
        return GetInfo("Info/NoneEquipments", name);
    }

    Info LoadPerk(const std::string& name)
    {
        return GetInfo("Info/Perks", name);
    }

    Info LoadTip(const std::string& name)
    {
        return GetInfo("Info/Tips", name);
    }

    // The Name template cannot serve here: it reads .Name from a value, while LoadInfo gives a
    // pointer for this type.
    std::string Name(EWinResult result)
    {
        const auto* info = LoadInfo(result);
        return info ? info->Name : "";
    }

    std::string GetName(ETask task)
    {
        return LoadInfo(task).Name;
    }
}
