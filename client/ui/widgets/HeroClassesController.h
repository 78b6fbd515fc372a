#pragma once

#include "client/ui/PoolInstancer.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    enum class EHeroClass : uint8_t;
}

namespace Trelvane::Client
{
    // A row of the signs of a hero's classes.
    struct HeroClassesController : Component
    {
        Required<Object> ClassesRoot;

        FIELDS_AFTER(Component, ClassesRoot)

        PoolInstancer<EHeroClass, Image> Classes;

        void Show(const std::vector<EHeroClass>& classes);
    };
}
