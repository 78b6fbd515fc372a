/*
 * Compares three heights in every frame and colours the image by the result.
 */
#include "client/socialmap/informers/LeagueIndicator.h"

#include "base/Records.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    RECORDS(LeagueIndicator)

    void LeagueIndicator::OnFrame()
    {
        const auto heightOf = [](const Object& object) { return object.GetTransform().Position().Y; };
        const float first = heightOf(*ObjectForMove1), second = heightOf(*ObjectForMove2);
        // The markers must match exactly; the smallest difference in height keeps the image white.
        const bool isReached = heightOf(GetObject()) <= first && first == second;
        GetComponent<Image>()->Color = isReached ? Color::Red : Color::White;
    }
}
