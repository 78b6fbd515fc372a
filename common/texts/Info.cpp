/*
 * Turns rows of text tables into records and composes the strings shown from them. A row arrives
 * with its key in cell 0, so the constructors start at cell 1. A required cell is read with at(),
 * which throws std::out_of_range when the row is too short, and ParseInfos catches that to report
 * the row; an optional cell falls back to a default. Records built from a bare name stand in for
 * texts that could not be found. TaskInfo also picks the line that fits the status of a task.
 */
#include "common/texts/Info.h"

#include <algorithm>

#include <fmt/ranges.h>

#include "base/Records.h"
#include "common/quests/tasks/ETask.h"
#include "common/quests/tasks/Task.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    RECORDS(Info, TaskInfo, HeroInf, ClassInf)

    namespace
    {
        // The text of a cell, with its line breaks.
        std::string Lines(std::string cell)
        {
            std::ranges::replace(cell, '\\', '\n');
            return cell;
        }

        // Splits a cell of variants at the slash. A row too short to have the cell gives an empty
        // list, not an exception, and the caller decides what that means.
        std::vector<std::string> Alternatives(const StringExtensions::Row& cells, size_t index)
        {
            return cells.size() > index ? StringExtensions::SplitList(cells[index], '/') : std::vector<std::string>();
        }

        std::string CouldNotLoad(const std::string& id)
        {
            return TextResource::НеУдаласьЗагрузитьОписание + id;
        }
    }

    Info::Info(std::string name, std::string description, std::string back)
        : Name(std::move(name)), Description(std::move(description)), Back(std::move(back))
    {
    }

    // Only the name is required. A row of just a key and a name gets "---" as its description and
    // an empty Back.
    Info::Info(const StringExtensions::Row& cells)
        : Name(cells.at(1)),
          Description(cells.size() > 2 ? Lines(cells[2]) : "---"),
          Back(cells.size() > 3 ? Lines(cells[3]) : "")
    {
    }

    std::string Info::FullInfo(std::string_view separator) const
    {
        return fmt::format("{0}{1}{2}", Name, separator, Description);
    }

    std::string Info::FullInfoFormat() const
    {
        return "<color=#ffd359><b>" + Name + "</b></color>\n" + Description;
    }

    // Uses the first two parts: "Axe;Sharp" gives the name Axe and the description Sharp. Back
    // stays empty, as Save does not write it. Fewer than two parts give nullopt.
    std::optional<Info> Info::Parse(std::string_view text)
    {
        const auto parts = StringExtensions::SplitList(text, Separator);
        return parts.size() > 1 ? std::optional(Info(parts[0], parts[1])) : std::nullopt;
    }

    ElementInfo::ElementInfo(const std::string& name) : Info(name, name, name), Armor(name, name), Weapon(name, name) {}

    // Needs seven cells: the key, the name and description of the element, then a name and
    // description for armour and again for a weapon. A shorter row throws, so no half-filled
    // record appears.
    ElementInfo::ElementInfo(const StringExtensions::Row& cells)
        : Info(cells), Armor(cells.at(3), cells.at(4)), Weapon(cells.at(5), cells.at(6))
    {
    }

    std::string ElementInfo::GetAllInfo() const
    {
        return Info.Description + "\n" + Armor.FullInfoFormat() + "\n" + Weapon.FullInfoFormat();
    }

    // The base is built first, so Description already holds the message when Failed and Ends copy
    // it.
    TaskInfo::TaskInfo(const std::string& id) : Info(id, CouldNotLoad(id)), Failed(Description), Ends{Description} {}

    TaskInfo::TaskInfo(const StringExtensions::Row& cells)
        : Info(cells.at(1), cells.size() > 2 ? cells[2] : InLanguage("Выполните задачу:") + " " + cells[1]),
          Failed(cells.size() > 4 ? cells[4] : TextResource::ЗаданиеПровалено),
          Ends(Alternatives(cells, 3))
    {
        // A record read from a row has at least one end line, so GetDescription finds something
        // for an end stage.
        if (Ends.empty())
            Ends = {TextResource::ЗадачаЗавершена};
    }

    // Two statuses replace the name with a fixed text; in any other, failed and ended included,
    // the task goes by its name.
    std::string TaskInfo::GetShortDescription(const Task& task) const
    {
        switch (task.Status)
        {
        case ETaskStatus::Return: return TextResource::ВернитесьККапитану;
        case ETaskStatus::UnStarted: return TextResource::НеПолучено;
        default: return Name;
        }
    }

    std::string TaskInfo::GetDescription(const Task& task) const
    {
        return GetDescription(task.Status);
    }

    std::string TaskInfo::GetDescription(ETaskStatus status) const
    {
        CLog::ActualInfo(
            fmt::format("GetDescription task {0}: {1}", NameOf(status), StringExtensions::ToStringAll(*this)));
        switch (status)
        {
        case ETaskStatus::UnStarted: return TextResource::ЗаданиеНеПолучено;
        case ETaskStatus::Start: return Description;
        case ETaskStatus::Return: return TextResource::СообщитеОВыполненииЗадачи;
        case ETaskStatus::Failed:
            return Failed.empty() ? TextResource::ТотКтоДалЭтоЗаданиеПокинулНасДоЕгоЗавершения : Failed;
        default:
        {
            const int stage = ToNumber(status) - ToNumber(ETaskStatus::End);
            // Signed on purpose: an empty Ends, as in a default-constructed record, gives -1 and
            // so an empty text instead of a huge index.
            const int last = static_cast<int>(Ends.size()) - 1;
            return last < 0 ? "" : Ends[static_cast<size_t>(std::clamp(stage, 0, last))];
        }
        }
    }

    std::string TaskInfo::FullInfo() const
    {
        return fmt::format("{0} – {1} - {2}", Name, Description, fmt::join(Ends, ", "));
    }

    ResultInfo::ResultInfo(const StringExtensions::Row& cells)
        : Name(cells.at(1)), Replikas(Alternatives(cells, 2)), ReplikasDop(Alternatives(cells, 3))
    {
    }

    std::string HeroInf::GetDescription() const
    {
        return fmt::format("{0}: {1}   {2}: {3}   {4}: {5}   ", TextResource::Armor, Armor, TextResource::Tehnology,
                           Tehnology, TextResource::Ultimate, Ultimate);
    }

    std::string ClassInf::GetDescription() const
    {
        return fmt::format("{0}: {1}   {2}: {3}   {4}: {5}   {6}: {7}", TextResource::Trait, Trait, TextResource::Role,
                           Role, TextResource::Style, Style, TextResource::Weapon, Weapon);
    }
}
