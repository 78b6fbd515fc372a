#pragma once

#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Character;
    struct CombatProfile;
}

namespace Trelvane::Client::HeroFigures
{
    // A hero's combat values for a page, with all their stages and what he gains or suffers at the moment. They are
    // reckoned beside those that he fights with.
    Ref<CombatProfile> Of(Character& hero);
}
