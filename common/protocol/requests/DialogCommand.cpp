/*
 * Describes a step of a dialog as text; the step may have no line, so Replica is tested before it
 * is read.
 */
#include "common/protocol/requests/DialogCommand.h"

#include "base/Records.h"
#include "common/quests/dialogs/DialogLine.h"

namespace Trelvane::Common
{
    RECORDS(DialogCommand)

    std::string DialogCommand::GetDialog() const
    {
        return Replica ? Replica->Quest : std::string();
    }

    std::string DialogCommand::ToString() const
    {
        return Replica ? Replica->Person + ": " + Replica->ToString() : "No replica";
    }

    std::string DialogCommand::ToStringDebug() const
    {
        // A line that isn't set gives a blank row, so the marks still show how many answers there
        // are.
        const auto row = [](const Ref<DialogLine>& line) { return line ? line->ToCsv("\t") : std::string(); };
        std::string text = "Dialog:\n-" + row(Replica);
        for (const auto& answer : Answers)
            text += "\n---" + row(answer);
        return text;
    }
}
