/*
 * Shows a window with one of two texts, chosen by IsReplaced, and reports to its caller when it
 * goes away. Close merely switches the object off; OnDisable does the rest, so the callback also
 * comes when something else disables the window.
 */
#include "client/ui/DisconnectController.h"

#include <utility>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/ui/UIController.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(DisconnectController)
    RESETS(Run, DisconnectController::IsReplaced)

    void DisconnectController::Show(std::function<void()> onClose)
    {
        onClose_ = std::move(onClose);
        // The keys must be set before SetActive, as LocalText reads them in its OnEnable.
        Title->Key = IsReplaced ? "PlaysElsewhere" : "NoConnection";
        Text->Key = IsReplaced ? "PlaysElsewhereHelp" : "NoConnectionHelp";
        SetActive(true);
        StopRoutines(); // of an earlier showing
        if (!IsReplaced)
            Run(CloseByItself());
        if (UIController::I)
            UIController::I->LieOver(*this, ESubScreen::MessageBox);
    }

    Routine DisconnectController::CloseByItself()
    {
        co_await RealSeconds{ShowSeconds}; // the world may stand still
        Close();
    }

    void DisconnectController::Close()
    {
        SetActive(false);
    }

    void DisconnectController::OnDisable()
    {
        // Emptied before the call, so that one closing is reported once and a callback that calls
        // Show can store a new one.
        if (const auto onClose = std::exchange(onClose_, nullptr))
            onClose();
        if (UIController::I)
            UIController::I->Leave(*this);
    }
}
