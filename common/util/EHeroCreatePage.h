#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The steps of creating a hero.
    ENUM(EHeroCreatePage, int, ChooseHero, ChooseClass, ChooseSpaceSuite)
}
