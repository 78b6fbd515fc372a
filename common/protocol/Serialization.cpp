/*
 * Looks up 0 to 10 in a table, where 0 is "-"; negative numbers get the same word as those above
 * ten.
 */
#include "common/protocol/Serialization.h"

#include "common/texts/TextResource.h"

namespace Trelvane::Common
{
    std::string Serialization::ToRim(int t)
    {
        static constexpr const char* numerals[] = {"-", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"};
        return t >= 0 && t <= 10 ? numerals[t] : TextResource::Много;
    }
}
