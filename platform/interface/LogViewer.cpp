/*
 * Gathers log lines in Lines and shows them as rows of a list. The log's listener only calls
 * Lines::Add, which works under a lock; the rows are touched by Show, which OnFrame calls when the
 * viewer is open and IsChanged tells of something new. The listener holds its own reference to
 * Lines, not to the viewer.
 */
#include "platform/interface/LogViewer.h"

#include <atomic>
#include <deque>
#include <mutex>

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Platform
{
    RECORDS(LogViewer)

    namespace
    {
        struct Line
        {
            ELogLevel Level;
            std::string Text;
            int Count = 1;
        };

        Color ColorOf(ELogLevel level)
        {
            // In the order of ELogLevel's numbers, which serve as the index.
            constexpr const char* Names[] = {"Theirs", "Main", "Text", "Quiet"};
            return Color::Parse(Names[ToNumber(level)]).value_or(Color::White);
        }
    }

    struct LogViewer::Lines
    {
        size_t Most = 0;
        std::mutex Lock;
        std::deque<Line> All;
        std::atomic<bool> IsChanged = true;

        void Add(ELogLevel level, const std::string& text)
        {
            const std::lock_guard guard(Lock);
            // Only a repeat of the last line is counted: a, a, b, a becomes a twice, then b, then
            // a.
            if (!All.empty() && All.back().Level == level && All.back().Text == text)
                ++All.back().Count;
            else
                All.push_back({level, text});
            if (All.size() > Most)
                All.pop_front();
            IsChanged = true;
        }

        std::deque<Line> Take()
        {
            const std::lock_guard guard(Lock);
            // Reset under the same lock as the copy, so a line added right afterwards sets it
            // again and isn't missed.
            IsChanged = false;
            return All;
        }
    };

    void LogViewer::OnWake()
    {
        lines_ = MakeRef<Lines>();
        // At least 1, as a negative number would turn into a huge size_t.
        lines_->Most = static_cast<size_t>(std::max(MostLines, 1));
        listener_ = [lines = lines_](ELogLevel level, const std::string& text) { lines->Add(level, text); };
        EngineLog::OnLine.Add(listener_);
        EngineLog::OnClear.Add(this, &LogViewer::Clear);
    }

    void LogViewer::OnDestroy()
    {
        EngineLog::OnLine.Remove(listener_);
    }

    void LogViewer::Open()
    {
        SetActive(true);
        if (Window)
            Window->SetActive(true);
    }

    void LogViewer::Close()
    {
        if (Window)
            Window->SetActive(false);
    }

    void LogViewer::Clear()
    {
        if (!lines_)
            return;
        const std::lock_guard guard(lines_->Lock);
        lines_->All.clear();
        lines_->IsChanged = true;
    }

    void LogViewer::OnFrame()
    {
        // While the viewer is closed the flag stays set, so the gathered lines appear once it is
        // open.
        if (IsOpen() && List && RowPattern && lines_->IsChanged)
            Show();
    }

    void LogViewer::Show()
    {
        const auto lines = lines_->Take();
        // Decided before the rows change, as new ones can make the content higher than the
        // viewport.
        const bool follows =
            rows_.empty() || List->VerticalPosition() < 0.01f || List->Content->Height() <= List->Viewport->Height();
        while (rows_.size() < lines.size())
            rows_.emplace_back(Clone(RowPattern, {.Parent = &List->Content->GetObject()}));
        for (size_t i = 0; i < rows_.size(); ++i)
        {
            // Rows beyond the last line are hidden and kept for later use.
            rows_[i]->SetActive(i < lines.size());
            if (i >= lines.size())
                continue;
            const auto& [level, text, count] = lines[i];
            rows_[i]->Content = count > 1 ? fmt::format("{} ×{}", text, count) : text;
            rows_[i]->Color = ColorOf(level);
        }
        if (follows) // else somebody reads further up
            List->ScrollToEnd();
    }
}
