/*
 * Translates between records and the names they have in "$type". Records are registered flat below
 * the library name, while the written names carry further namespaces, which the table in Spaces
 * supplies. TypeName builds the long name once per record and thread and then serves it from a
 * cache. RecordOf goes the other way without the table: it tries the name as given, then strips
 * the namespaces and tries again.
 */
#include "common/protocol/TypeNames.h"

#include <unordered_map>
#include <vector>

namespace Trelvane::Common::Codec
{
    namespace
    {
        constexpr std::string_view Library = "Trelvane.Common";

        struct Space
        {
            // A "+" at the end, in place of a dot, sets a nested class apart from its outer one.
            std::string Name; // ends with what stands before the record's own name
            std::vector<std::string_view> Records;
        };

        // All others lie in Trelvane.Common itself.
        const std::vector<Space>& Spaces()
        {
            // A record that moves to another entry gets another written name, though RecordOf
            // still finds it by the old one. The views point at literals, so they stay valid.
            static const std::vector<Space> spaces{
                {"Domain.",
                 {"CraftInfo", "CraftWeaponInfo", "Daylik", "DaylikTask", "DaylikHistory", "DaylikStata",
                  "PlayerDayliks", "NextDialog", "Goal", "PlayerGoals", "TargetSubProgress", "PlayerTargets",
                  "AchiverTarget", "AchiverTargets", "LocationTask", "ReportStats", "ReportResult", "ReportSection",
                  "DayReport"}},
                {"Domain.CommonCharacterProfile.", {"CombatProfile"}},
                {"Domain.Craft.",
                 {"Coordinate", "BaseQuestStage", "ElementQuantity", "BaseReciept", "BaseCustomReciept",
                  "BaseQuestReciept", "BasePuzzleReciept", "RecieptsContainer", "ReceptKey", "BaseElementArmor",
                  "CraftRecieptTopList"}},
                {"Domain.Craft.Common+", {"Position", "BorderPosition"}},
                {"Domain.Craft.CraftRecieptTopList+", {"TopPlayer"}},
                {"Domain.Craft.Grid.", {"BaseCell", "BaseGrid", "Element", "BaseChip"}},
                {"Domain.Craft.Quest.", {"Mark", "RecieptBackground"}},
                {"Domain.Craft.Quest.QuestOptions.", {"QuestOption", "EvilCharacter"}},
                {"Domain.Craft.SharedClasses.", {"CraftResult", "CraftQuestResult"}},
                {"Domain.Craft.Spells.SavedClasses.", {"CraftSpellSaved"}},
                {"Domain.Operations.",
                 {"BaseOperation", "Operation", "PlayerOperation", "PlayerOperations", "PlayersCount", "OperationInfo",
                  "OperationParty", "OperationPartyMember", "OperationPartyCommander", "OperationPartyAttack",
                  "OperationEncounter", "OperationPartyResultsInfo", "OperationFightHistoryMember",
                  "OperationFightHistoryParty", "OperationFightHistory"}},
                {"Domain.Quests.", {"PlayerProgressTree", "ProgressTreeNode"}},
                {"Domain.Tasks.", {"Achivement", "Task", "TaskCraftQuestReciept", "TaskStage"}},
                {"ListContainer.",
                 {"AchivementListContainer", "CharactersListContainer", "CraftTopListContainer",
                  "ElementPackListContainer", "ElementsPricesContainer", "FirstBonusesContainer",
                  "InventoryListContainer", "LotsListContainer", "OrderListContainer", "SimpleListContainer",
                  "TaksListContainer"}},
                {"Requests.", {"ChengeReferalCodeRequest", "RespecRequest"}},
                {"Results.",
                 {"WearingResult", "ModuleInsertRemoveOperationResult", "EnchantInfoResult", "EnchatInfoResult",
                  "DestroyEquipmentResult", "AddClassResult", "CheckAvailPutOnResult"}},
            };
            return spaces;
        }

        bool IsCommon(std::string_view name)
        {
            // The dot is required, so a name that merely begins with the same letters, such as
            // "Trelvane.CommonExtra", does not count.
            return name.starts_with(Library) && name.substr(Library.size()).starts_with('.');
        }

        // "Trelvane.Common.Task" is found under "Domain.Tasks." and becomes
        // "Trelvane.Common.Domain.Tasks.Task, Trelvane.Common". The first entry that holds the
        // name wins.
        std::string FullName(const Record& record)
        {
            const auto& name = record.Name();
            if (!IsCommon(name))
                return name + ", Trelvane.Client";
            const auto own = std::string_view(name).substr(Library.size() + 1);
            for (const auto& space : Spaces())
                if (std::ranges::find(space.Records, own) != space.Records.end())
                    return fmt::format("{0}.{1}{2}, {0}", Library, space.Name, own);
            // In the library but not in the table: the registered name is already the full one.
            return fmt::format("{0}, {1}", name, Library);
        }
    }

    const std::string& TypeName(const Record& record)
    {
        // The map does not move its values when it grows, so the returned reference holds as long
        // as the thread lives.
        thread_local std::unordered_map<const Record*, std::string> names; // asked for each object, so without a lock
        auto& name = names[&record];
        // Empty means not built yet; FullName always appends a library, so its result is never
        // empty.
        if (name.empty())
            name = FullName(record);
        return name;
    }

    const Record* RecordOf(std::string_view typeName)
    {
        // Cuts off the library after the last ", "; without one, rfind gives npos and the whole
        // name is kept.
        const auto name = typeName.substr(0, typeName.rfind(", "));
        if (const auto* record = Record::FindByName(name); record || !IsCommon(name))
            return record;
        // The search starts at "<" and runs backwards, so dots inside a template argument do not
        // count. "Trelvane.Common.Domain.Craft.Common+Position" gives "Position", looked up as
        // "Trelvane.Common.Position". The namespaces cut off are not checked, so the last part
        // alone must tell records apart.
        const auto own = name.substr(name.find_last_of(".+", name.find('<')) + 1);
        return Record::FindByName(fmt::format("{}.{}", Library, own));
    }
}
