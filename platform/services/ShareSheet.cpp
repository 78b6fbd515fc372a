/*
 * Shows a shared text on a sheet with a canvas of its own and copies it to the clipboard, and
 * opens web addresses in the browser. Show builds canvas and sheet and returns the sheet, so that
 * the caller can still fill in Note.
 */
#include "platform/services/ShareSheet.h"

#include <SDL.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/interface/Canvas.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    RECORDS(ShareSheet)

    namespace
    {
        constexpr int AboveAll = 1000;
    }

    void ShareSheet::OnWake()
    {
        // The parent is the canvas that Show made for this sheet. Destroying the sheet alone would
        // leave an empty canvas behind with each use.
        if (Close)
            Close->OnClick.Add([this] { GetObject().Parent()->Destroy(); }); // with its canvas
    }

    ShareSheet& ShareSheet::Show(const std::string& text, const std::string& subject, const std::string& title)
    {
        auto& canvas = Object::Create("Sharing", &FrameLoop::Hub().GetObject()).AddComponent<Canvas>();
        canvas.Order = AboveAll;
        auto& sheet = *Clone(&Templates::Get<ShareSheet>("Widgets/ShareSheet"), {.Parent = &canvas.GetObject()});
        // Each part of the template may be missing, so each is tested before it is filled.
        if (sheet.Title)
            sheet.Title->Content = title;
        if (sheet.Subject)
        {
            sheet.Subject->Content = subject;
            sheet.Subject->SetActive(!subject.empty());
        }
        if (sheet.Text)
            sheet.Text->Content = text;
        // SDL's clipboard belongs to its video part; without that the text is only on the sheet.
        if (SDL_WasInit(SDL_INIT_VIDEO))
            SDL_SetClipboardText(text.c_str());
        return sheet;
    }

    bool ShareSheet::OpenAddress(const std::string& address)
    {
        const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
        if (isWeb && SDL_OpenURL(address.c_str()) == 0)
            return true;
        EngineLog::Warning("the address " + address + " can't be opened" + (isWeb ? "" : ": it is none of the web"));
        return false;
    }
}
