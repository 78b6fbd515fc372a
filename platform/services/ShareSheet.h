#pragma once

#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Platform
{
    // Hands a text to other programs: it goes to the clipboard, and a sheet over everything shows it, so that the
    // player knows what to paste.
    class ShareSheet final : public Component
    {
    public:
        FIELDS_AFTER(Component, Title, Subject, Text, Note, Close)

        Link<Platform::Text> Title;
        Link<Platform::Text> Subject;
        Link<Platform::Text> Text;
        Link<Platform::Text> Note; // what to do with it, if the caller says so
        Link<Button> Close;

        static ShareSheet& Show(const std::string& text, const std::string& subject, const std::string& title);

        // With the system's browser. Only addresses of the web; false, and a line in the log, when it can't be done.
        static bool OpenAddress(const std::string& address);

        void OnWake() override;
    };
}
