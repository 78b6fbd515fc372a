/*
 * Puts the lines of a dialog command into the player's language. The replica and each answer are
 * followed down through their next lines, and a line that belongs to a quest is looked up in the
 * dialog list by quest and number. The remaining lines get the general text for going on.
 */
#include "client/quests/dialog/DialogWords.h"

#include "client/core/Statics.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        std::string language; // in which all were read

        RESETS(Run, language)

        Ref<DialogLine> OwnLine(const DialogLine& line)
        {
            auto& dialogs = DialogList::I;
            if (language != TextLocalExt::TextPath || !dialogs.GetDialog(line.Quest))
            {
                // Noting the language after the load lets later lines go straight to the lookup,
                // as long as their quest is in the list.
                dialogs.ServerLoadAllDialogs();
                language = TextLocalExt::TextPath;
            }
            return dialogs.GetLine(line.Quest, line.Number);
        }

        // A long line comes in parts, each above the next: those that follow tell which of them this is.
        size_t PartsBelow(const DialogLine& part)
        {
            size_t count = 0;
            const auto* line = &part;
            // The link between two parts is a single answer without a quest that bears the same
            // number. The next part hangs below it, so each step goes down two lines.
            while (line->NextLines.size() == 1 && line->NextLines.front()->Quest.empty() &&
                   line->NextLines.front()->Number == part.Number && !line->NextLines.front()->NextLines.empty())
            {
                line = line->NextLines.front()->NextLines.front().get();
                ++count;
            }
            return count;
        }

        void Translate(DialogLine& line)
        {
            if (const auto own = line.Quest.empty() ? nullptr : OwnLine(line))
            {
                const auto parts = StringExtensions::SplitList(own->Text, DialogLine::NewLine);
                const size_t below = PartsBelow(line);
                // Counted from the end: of three parts with one still below, the index is 3 - 1 -
                // 1 = 1, the second. If more follow than the own text has parts, the first is
                // taken.
                line.Text = parts.at(below < parts.size() ? parts.size() - 1 - below : 0);
                if (!line.Trigger.empty())
                    line.Trigger = own->Trigger;
            }
            else
                line.Text = TextResource::Далее; // the answers between parts, and the one that ends a dialog
            for (auto& next : line.NextLines)
                if (next)
                    Translate(*next);
        }
    }

    DialogCommand InOwnLanguage(const DialogCommand& told)
    {
        auto own = told;
        if (own.Replica)
            Translate(*own.Replica);
        for (auto& answer : own.Answers)
            Translate(*answer);
        return own;
    }
}
