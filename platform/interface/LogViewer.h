#pragma once

#include "platform/files/EngineLog.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Text.h"

namespace Trelvane::Platform
{
    // The latest lines of the log on the screen, for who has no terminal. Once its object has been active it collects
    // them; it shows them while it is open. "Widgets/LogViewer" is one.
    class LogViewer final : public Component
    {
    public:
        FIELDS_AFTER(Component, Window, List, RowPattern, MostLines)
        OPERATIONS(&LogViewer::Open, &LogViewer::Close, &LogViewer::Clear)

        Link<Object> Window;
        Link<ScrollView> List;
        Link<Text> RowPattern;
        int MostLines = 200; // older ones go; a line that comes again and again counts once

        void Open(); // also when its object is inactive
        void Close();
        bool IsOpen() const { return Window && Window->IsActive(); }
        void Clear();

        void OnWake() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        struct Lines; // shared with the threads that write

        void Show();

        Ref<Lines> lines_;
        decltype(EngineLog::OnLine)::Handler listener_;
        std::vector<Link<Text>> rows_;
    };
}
