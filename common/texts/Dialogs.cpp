/*
 * Finds the words for a daily task in a table of rows by task that is parsed once and then shared.
 * GetDialog takes the row whose number the task carries, or else draws one of the rows that suit
 * its giver and, where possible, its subtype. A task without rows gets a dialog made from its info
 * text.
 */
#include "common/texts/Dialogs.h"

#include <algorithm>

#include "common/quests/dayliks/Daylik.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/ReadOnce.h"
#include "common/texts/TextTables.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common::Dialogs
{
    const Table& DaylikDialogs()
    {
        static TextLocalExt::ReadOnce<Table> table(&ParseDaylikDialogs);
        return *table;
    }

    Table ParseDaylikDialogs()
    {
        Table dialogs;
        const auto text = TextLocalExt::GetGroupText("Replicas/DaylikDialogs").value_or("");
        for (auto& cells : StringExtensions::SplitTable(text))
        {
            // Pads a short row with empty cells, so the dialog is built from five at least.
            cells.resize(std::max<size_t>(cells.size(), 5));
            DaylikDialog dialog(cells);
            auto& list = dialogs[dialog.Id];
            // The number is the row's place within its own task, which GetDialog uses as an index.
            dialog.N = static_cast<int>(list.size());
            list.push_back(std::move(dialog));
        }
        // The first row names the columns; any other row without a task is a mistake.
        if (const auto& none = dialogs[ETask::None]; none.size() != 1)
        {
            // A table without rows gets here too, as the lookup above creates an empty None list.
            std::string rows;
            for (const auto& dialog : none)
                rows += dialog.ToString() + "; ";
            CLog::Error("None daylik dialogs: " + rows);
        }
        return dialogs;
    }

    const std::vector<DaylikDialog>* GetDialogs(ETask id)
    {
        return DaylikDialogs().TryGet(id);
    }

    DaylikDialog GetDialog(const Daylik& d)
    {
        const auto* dialogs = GetDialogs(d.Id);
        if (!dialogs)
        {
            const auto info = TextLocalExt::LoadInfo(d.Id);
            DaylikDialog dialog(info.Description);
            dialog.Id = d.Id;
            dialog.End = info.Ends.empty() ? "" : info.Ends.front();
            dialog.N = d.Replika;
            return dialog;
        }
        // A number in range wins without a look at Fraction or Subtype, so a task that keeps the N
        // of a drawn dialog gets the same one again.
        if (d.Replika >= 0 && d.Replika < static_cast<int>(dialogs->size()))
            return (*dialogs)[static_cast<size_t>(d.Replika)];

        std::vector<DaylikDialog> fitting;
        std::ranges::copy_if(*dialogs, std::back_inserter(fitting), [&](const DaylikDialog& dialog)
                             { return dialog.Fraction == EMob::No || dialog.Fraction == d.Giver; });
        if (fitting.empty())
            return DaylikDialog(fmt::format("Нет диалога диалога {0} для {1}", NameOf(d.Id), NameOf(d.Giver)));

        const int subtype = d.Tasks.empty() ? 0 : d.Tasks.front().Type;
        const auto isOther = [&](const DaylikDialog& dialog) { return dialog.Subtype != subtype; };
        // The subtype narrows the choice only if some row has it: 2 leaves two of the rows 0, 2, 2
        // but both of 0, 0. The list therefore cannot run empty before the draw.
        if (subtype != 0 && !std::ranges::all_of(fitting, isOther))
            std::erase_if(fitting, isOther);
        return MathExtensions::RandomS(fitting);
    }
}
