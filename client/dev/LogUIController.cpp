/*
 * Listens to the log and puts each text into its own copy of the prefab field, newest last.
 */
#include "client/dev/LogUIController.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(LogUIController)

    void LogUIController::OnWake()
    {
        Log::OnShowLog.Add(this, &LogUIController::Add);
    }

    void LogUIController::Add(const std::string& text, bool)
    {
        // Making room before adding keeps lines_ at 100 or fewer; a field that is already gone is
        // just dropped.
        if (lines_.size() == MostLines)
        {
            if (lines_.front())
                lines_.front()->DestroyObject();
            lines_.pop_front();
        }
        auto& line = *Clone(PrefabText, {.Parent = &Grid->Content->GetObject()});
        line.SetActive(true);
        line.SetContent(text);
        lines_.emplace_back(&line);
    }
}
