#pragma once

namespace Trelvane::Platform
{
    class LineRenderer;
}

namespace Trelvane::Client
{
    // Lays a line as a circle around its object.
    struct GroundRing
    {
        static void Shape(LineRenderer& line, float radius,
                          float share = 1); // less than 1: an arc, clockwise from ahead
    };
}
