/*
 * Draws a value as an upright bar between min and max, with a second bar for its limit and a
 * marker over its last change. Show turns the figures into shares of the height, and tweens carry
 * the parts there.
 */
#include "client/heroes/widgets/ParamProgressItem.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/heroes/widgets/Verdict.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ParamProgressItem)

    void ParamProgressItem::Show(float add, float current, float limit, float min, float max, std::string_view ico,
                                 const std::string& name)
    {
        Value->Content = fmt::format("{:.0f}", current);
        Value->Color = add == 0 ? Verdict::Plain() : Verdict::Of(add);
        Ico->Content = ico;
        if (!name.empty())
            Name->Content = name;

        // A range without extent counts as full, which also avoids dividing by zero.
        const auto share = [&](float value)
        { return max > min ? std::clamp((value - min) / (max - min), 0.f, 1.f) : 1; };
        ShowProgressLine(*Progress, share(current));
        ShowProgressLine(*ProgressLimit, share(limit));
        Add->SetActive(add != 0);
        if (add == 0)
            return;
        const float height = ProgressBack->Height(), before = share(current - add), now = share(current);
        auto& marker = *Add->GetComponent<Rectangle>();
        Add->Color = Verdict::Of(add);
        marker.SetHeight(std::abs(now - before) * height + AddSize);
        // The lower end is taken, so losses work like gains. On a height of 100 for 0 to 100, a
        // current of 60 after +20 gives a marker 24 high, at 38.
        Tweens::Move(marker, EAxis::Y, std::min(before, now) * height - AddSize / 2, 1);
    }

    void ParamProgressItem::ShowProgressLine(Image& progress, float share)
    {
        Tweens::Resize(*progress.GetComponent<Rectangle>(), EAxis::Y, ProgressBack->Height() * share, 1);
    }
}
