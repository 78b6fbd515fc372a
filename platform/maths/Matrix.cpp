/*
 * Builds and applies 4 x 4 matrices. Projections, inverses and products go through glm, while
 * placing and transforming are written out. Both sides store column after column, so values are
 * copied across without swapping rows and columns.
 */
#include "platform/maths/Matrix.h"

#include <algorithm>

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <glm/mat4x4.hpp>

#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        glm::mat4 ToGlm(const Matrix& matrix)
        {
            return glm::make_mat4(matrix.Values.data());
        }

        Matrix FromGlm(const glm::mat4& matrix)
        {
            Matrix copy;
            std::copy_n(glm::value_ptr(matrix), copy.Values.size(), copy.Values.begin());
            return copy;
        }
    }

    Matrix Matrix::Place(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Each axis, scaled and then turned, becomes a column of the matrix; the position is the
        // last one.
        const Vector3 x = rotation * Vector3::Right * scale.X;
        const Vector3 y = rotation * Vector3::Up * scale.Y;
        const Vector3 z = rotation * Vector3::Forward * scale.Z;
        return {{x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, position.X, position.Y, position.Z, 1}};
    }

    Matrix Matrix::Perspective(float angle, float shape, float near, float far)
    {
        return FromGlm(glm::perspectiveLH_NO(angle * RadiansInDegree, shape, near, far));
    }

    Matrix Matrix::Orthographic(float size, float shape, float near, float far)
    {
        // A size of 5 with a shape of 2 shows -10 to 10 across and -5 to 5 upwards.
        return FromGlm(glm::orthoLH_NO(-size * shape, size * shape, -size, size, near, far));
    }

    Vector3 Matrix::Point(Vector3 point) const
    {
        const auto& m = Values;
        // Direction leaves the position out, so it is added here.
        const Vector3 moved = Direction(point) + Vector3{m[12], m[13], m[14]};
        const float w = m[3] * point.X + m[7] * point.Y + m[11] * point.Z + m[15];
        // Plain placements have a w of 1 and need no division. In a perspective w is the depth
        // along z, and a point at depth 0 comes back undivided.
        return w == 1 || w == 0 ? moved : moved / w;
    }

    Vector3 Matrix::Direction(Vector3 d) const
    {
        const auto& m = Values;
        return {m[0] * d.X + m[4] * d.Y + m[8] * d.Z, m[1] * d.X + m[5] * d.Y + m[9] * d.Z,
                m[2] * d.X + m[6] * d.Y + m[10] * d.Z};
    }

    Matrix Matrix::Inverse() const
    {
        const auto matrix = ToGlm(*this);
        // The inner braces fill the values with zeros; a default Matrix would be the one that
        // changes nothing.
        return glm::determinant(matrix) == 0 ? Matrix{{}} : FromGlm(glm::inverse(matrix));
    }

    Matrix operator*(const Matrix& a, const Matrix& b)
    {
        // The right one acts first: (a * b).Point(p) is a.Point(b.Point(p)), apart from rounding.
        return FromGlm(ToGlm(a) * ToGlm(b));
    }
}
