#pragma once

#include <array>

namespace Trelvane::Common
{
    enum class EAchivement : int;
    enum class EStartMapBonus : int;

    // One kind of achievement: the three counts that it takes, and the bonus that it opens.
    struct AchivementType
    {
        EAchivement Id{};
        std::array<int, 3> Levels{};
        EStartMapBonus StartBonus{};
    };
}
