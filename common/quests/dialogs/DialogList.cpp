/*
 * Turns dialog tables into dialogs kept by name, and finds them again. Each row becomes a line,
 * lines of the same Quest become one dialog, and FromCsv puts those into the map Dialogs, on which
 * the look-ups work. ServerLoadAllDialogs fills that map from the tables of a folder and then
 * builds BossDialogs from its names. A later load, Add or Remove leaves that index as it was.
 */
#include "common/quests/dialogs/DialogList.h"

#include <chrono>
#include <stdexcept>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    DialogList DialogList::I;

    // A text that is not found counts as an empty table, so with clear set the dialogs loaded
    // before are dropped even then.
    void DialogList::LoadDialog(const std::string& dialog, bool clear)
    {
        FromCsv(TextLocalExt::LoadLocalText("Dialogs/" + dialog).value_or(""), clear);
    }

    void DialogList::FromCsv(std::string_view csv, bool clear)
    {
        if (clear)
            Dialogs.clear();
        std::vector<std::string> names;
        for (auto& dialog : ParseDialogs(csv))
        {
            names.push_back(dialog->Quest);
            // A dialog is replaced whole: when two tables have rows for the same name, only those
            // of the later one stay.
            Dialogs[dialog->Quest] = std::move(dialog);
        }
        CLOG(Info, fmt::format("Loaded dialogs: {0}", fmt::join(names, ", ")));
    }

    std::vector<Ref<Dialog>> DialogList::ParseDialogs(std::string_view csv)
    {
        // The rows of a dialog need not stand together: rows of Main, Box and Main give two
        // dialogs, Main with two lines.
        OrderedMap<std::string, std::vector<Ref<DialogLine>>> byName;
        for (const auto& row : StringExtensions::SplitList(csv))
        {
            auto line = DialogLine::TryParse(row);
            byName[line->Quest].push_back(line);
        }
        std::vector<Ref<Dialog>> dialogs;
        for (const auto& [name, lines] : byName)
            dialogs.push_back(MakeRef<Dialog>(lines));
        return dialogs;
    }

    // ---- the server's tables ----

    DialogList::BossDialog::BossDialog(const std::string& name)
    {
        const auto parts = StringExtensions::SplitList(name, '-');
        // The fourth part is not parsed, it only tells apart dialogs that share the first three. A
        // name of three parts leaves Dialog empty, and ServerLoadAllDialogs then keeps it out of
        // the index.
        if (parts.size() > 3)
        {
            Mob = MathExtensions::TryParseToEnum<EMob>(parts[0]);
            Target = MathExtensions::TryParseToEnum<EMainTargetGroup>(parts[1]);
            Type = MathExtensions::TryParseToEnum<EDialogType>(parts[2]);
            Dialog = name;
        }
        else if (!name.starts_with('T'))
            CLog::Error("BossDialog: " + name);
    }

    void DialogList::ServerLoadAllDialogs()
    {
        using Clock = std::chrono::steady_clock;
        [[maybe_unused]] const auto begin = Clock::now();

        const auto folder = TextLocalExt::TextPath + "Dialogs/";
        for (const auto* file = FileResource::Files; file->Name; ++file)
        {
            const std::string_view path = file->Name;
            // Tables in subfolders are passed over. The name loses the folder and what follows the
            // last dot, so "Main.csv" loads as "Main"; clear is false, so that the tables add up.
            if (path.starts_with(folder) && path.find('/', folder.size()) == path.npos)
                LoadDialog(std::string(path.substr(folder.size(), path.rfind('.') - folder.size())), false);
        }

        std::vector<std::string> names;
        // The lists below only grow, so without this a second run would enter the names twice.
        BossDialogs.clear();
        for (const auto& [name, dialog] : Dialogs)
        {
            names.push_back(name);
            if (name.find('-') == std::string::npos)
                continue;
            if (const BossDialog boss(name); !boss.Dialog.empty())
                BossDialogs[boss.Type][boss.Target][boss.Mob].push_back(name);
        }
        CLOG(Info, fmt::format("!!! Loaded all dialogs ({0} dialogs, {1} ms):\n {2}", names.size(),
                               duration_cast<std::chrono::milliseconds>(Clock::now() - begin).count(),
                               fmt::join(names, ", ")));
    }

    // In force: who has no words for his line uses those of another.
    std::string DialogList::GetBossDialog(EMob id, EMainTargetGroup group, EDialogType type) const
    {
        using CollectionsExtensions::TryGetValueOrDefaultLog;
        const auto& names =
            TryGetValueOrDefaultLog(TryGetValueOrDefaultLog(TryGetValueOrDefaultLog(BossDialogs, type), group), id);
        return MathExtensions::RandomOrDeafultS(names);
    }

    // ---- look-ups ----

    Ref<Dialog> DialogList::GetDialog(const std::string& name) const
    {
        const auto* dialog = Dialogs.TryGet(name);
        return dialog ? *dialog : nullptr;
    }

    // The number is compared as whole text: "1" finds neither "1.2" nor "01".
    Ref<DialogLine> DialogList::GetLine(const std::string& dialog, const std::string& lineNumber) const
    {
        const auto found = GetDialog(dialog);
        return found ? CollectionsExtensions::Find(found->GetAllLines(),
                                                   [&](const auto& line) { return line->Number == lineNumber; })
                     : nullptr;
    }

    // Throws for a name in use, where FromCsv would replace the dialog.
    void DialogList::Add(const Ref<Dialog>& d)
    {
        if (!Dialogs.Add(d->Quest, d))
            throw std::invalid_argument("there is a dialog of that name already: " + d->Quest);
    }

    std::string DialogList::ToCsv(std::string_view separator) const
    {
        std::vector<std::string> tables;
        for (const auto& [name, dialog] : Dialogs)
            tables.push_back(dialog->ToCsvAll(separator));
        return fmt::format("{0}", fmt::join(tables, "\n\r"));
    }
}
