/*
 * Lights a row of circles up to a value, in front of a second row that marks a limit. The setters
 * differ in where value and limit come from, and end in Show.
 */
#include "client/heroes/growth/CharacteristicProgressContoller.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(CharacteristicProgressContoller)

    void CharacteristicProgressContoller::SetValue(const Character& character, const Characteristic& characteristic)
    {
        Title->Content = TextLocalExt::GetSymbolAndName(characteristic.Type);
        Show(characteristic.Value(), characteristic.GetValueLimit(character));
    }

    // The limits are those of the three tiers of classes.
    void CharacteristicProgressContoller::SetValues(int value)
    {
        // The limit is the end of the tier still being filled: 3 gives 4, but 4 already gives 6,
        // and 6 gives 7.
        Show(value, value < 4 ? 4 : value < 6 ? 6 : 7);
    }

    void CharacteristicProgressContoller::SetValues(float value, float min, float max)
    {
        constexpr float Steps = 7;
        SetValues(ToIntTruncated(1 + Steps * (value - min) / max));
    }

    void CharacteristicProgressContoller::Show(int value, int limit)
    {
        Value->Content = std::to_string(value);
        for (size_t i = 0; i < GreenCircles.size(); ++i)
        {
            // Circles count from 0, so a value of 3 lights circles 0 to 2.
            GreenCircles[i]->SetEnabled(static_cast<int>(i) < value);
            BackCircles.at(i)->SetEnabled(static_cast<int>(i) < limit);
        }
    }
}
