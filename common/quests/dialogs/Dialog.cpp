/*
 * Builds the tree of a dialog from a flat list of numbered lines and turns it back into rows or a
 * text for the editor. The constructor hangs a line below the one whose number is its own without
 * the last part. GetAllLines walks these links, and both text methods work on that walk.
 */
#include "common/quests/dialogs/Dialog.h"

#include <algorithm>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "base/OrderedMap.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // Puts a line before those that hang below it. A line that hangs in two places is
        // collected twice, and a cycle would never end, which is why the constructor refuses to
        // link one.
        void Collect(const std::vector<Ref<DialogLine>>& lines, std::vector<Ref<DialogLine>>& all)
        {
            for (const auto& line : lines)
            {
                all.push_back(line);
                Collect(line->NextLines, all);
            }
        }

        bool IsBelow(const Ref<DialogLine>& line, const Ref<DialogLine>& upper)
        {
            return line == upper ||
                   std::ranges::any_of(upper->NextLines, [&](const auto& next) { return IsBelow(line, next); });
        }
    }

    Dialog::Dialog(const std::vector<Ref<DialogLine>>& lines) : Quest(lines.at(0)->Quest)
    {
        // A line may stand under several numbers; a number that comes again belongs to the later line.
        OrderedMap<std::string, Ref<DialogLine>> byNumber;
        for (const auto& line : lines)
        {
            if (line->Number.find(DialogLine::SubDiv) == std::string::npos)
                byNumber[line->Number] = line;
            else
                for (const auto& number : StringExtensions::SplitList(line->Number, DialogLine::SubDiv))
                    byNumber[number] = line;
        }

        // Number "1.2.3" looks for its upper line under "1.2", while "4" has no dot and becomes a
        // start line. A line filed under both "2" and "3.1" is visited twice: it starts the dialog
        // and also hangs below the line of "3", if there is one.
        for (const auto& [number, line] : byNumber)
        {
            const auto dot = number.rfind('.');
            const auto upper = dot == std::string::npos ? "" : number.substr(0, dot);
            const auto* parent = byNumber.TryGet(upper);
            // A line of the numbers "1" and "1.1" would hang below itself.
            if (dot != std::string::npos && parent && !IsBelow(*parent, line))
                (*parent)->NextLines.push_back(line);
            else
            {
                // A line that cannot be hung below another is kept as a start line, so that it
                // does not drop out of the tree.
                StartLines.push_back(line);
                if (dot != std::string::npos)
                    ParseInfo += "Не найдена надстрока: " + upper;
            }
        }
    }

    std::vector<Ref<DialogLine>> Dialog::GetAllLines() const
    {
        std::vector<Ref<DialogLine>> all;
        Collect(StartLines, all);
        return all;
    }

    // Throws if the dialog has no start lines.
    EMob Dialog::GetPerson() const
    {
        return StartLines.at(0)->GetPerson();
    }

    Ref<const QuestPersonType> Dialog::GetPersonData() const
    {
        return QuestPersonsList::GetQuestPersonType(GetPerson());
    }

    void Dialog::AddLine(const Ref<DialogLine>& line)
    {
        // Pushed first, so that the size is already the new number: the fourth start line becomes
        // "4", and those below it "4.1", "4.2".
        StartLines.push_back(line);
        line->Reorder(std::to_string(StartLines.size()), Quest);
    }

    std::string Dialog::ToCsvAll(std::string_view separator) const
    {
        std::vector<std::string> rows;
        for (const auto& line : GetAllLines())
            rows.push_back(line->ToCsv(separator));
        return fmt::format("{0}", fmt::join(rows, "\n"));
    }

    std::string Dialog::GetEditorText() const
    {
        const auto lines = GetAllLines();
        OrderedMap<std::string, bool> persons;
        for (const auto& line : lines)
            persons[line->Person] = true;
        std::vector<std::string> names;
        for (const auto& [name, speaks] : persons)
            names.push_back(name);
        return fmt::format(" Участники: {0}. Строки: {1}", fmt::join(names, ", "), lines.size());
    }
}
