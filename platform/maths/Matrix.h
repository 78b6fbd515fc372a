#pragma once

#include <array>

#include "platform/maths/Quaternion.h"

namespace Trelvane::Platform
{
    // A 4 x 4 matrix, one column after the other, as the drawing interface takes it.
    struct Matrix
    {
        std::array<float, 16> Values{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

        static Matrix Place(Vector3 position, Quaternion rotation, Vector3 scale);

        // What a camera at the origin that looks along z sees, depth from -1 to 1. The angle of view is the
        // vertical one, the size half the height.
        static Matrix Perspective(float angle, float shape, float near, float far);
        static Matrix Orthographic(float size, float shape, float near, float far);

        float& At(int row, int column) { return Values[static_cast<size_t>(column * 4 + row)]; }
        float At(int row, int column) const { return Values[static_cast<size_t>(column * 4 + row)]; }

        Vector3 Point(Vector3 point) const; // moved, turned, scaled and, through a camera's matrix, projected
        Vector3 Direction(Vector3 direction) const;
        Matrix Inverse() const; // of a matrix that flattens everything: all zero

        bool operator==(const Matrix&) const = default; // exactly
    };

    Matrix operator*(const Matrix& a, const Matrix& b);
}
