#pragma once

#include <array>

#include "platform/maths/Matrix.h"

namespace Trelvane::Platform
{
    // A box along the world's axes.
    struct Bounds
    {
        Vector3 Center;
        Vector3 Size;

        FIELDS(Center, Size)

        static Bounds Between(Vector3 least, Vector3 greatest);

        Vector3 Least() const { return Center - Size * 0.5f; }
        Vector3 Greatest() const { return Center + Size * 0.5f; }
        std::array<Vector3, 8> Corners() const;

        bool Contains(Vector3 point) const;
        bool Overlaps(const Bounds& other) const;
        Vector3 Nearest(Vector3 point) const; // the point itself when it lies inside

        void Include(Vector3 point);
        void Include(const Bounds& other);

        // The box around this one after a move, turn and scale.
        Bounds Through(const Matrix& matrix) const;
    };
}
