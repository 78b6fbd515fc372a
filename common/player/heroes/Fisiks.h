/*
 * Holds six whole numbers that start at 0; AddRandom raises one per call.
 */
#pragma once

#include "base/Fields.h"

namespace Trelvane::Common
{
    struct Fisiks
    {
        int Vision = 0;
        int Movement = 0;
        int Immunity = 0;
        int Charge = 0;
        int Initiative = 0;
        int Stamina = 0;

        FIELDS(Vision, Movement, Immunity, Charge, Initiative, Stamina)

        void AddRandom(); // raises one of them by 1
    };
}
