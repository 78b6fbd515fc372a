/*
 * Pins down the conventions that rotations, matrices and chance have to keep: which way a positive
 * angle turns, in what order the axes are applied, and where a matrix puts a point. Most checks
 * turn a known vector and compare where it ends, because different angles can mean the same
 * rotation. The last test draws many random directions and looks at their mean.
 */
#include <gtest/gtest.h>

#include "platform/maths/Bounds.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        void ExpectNear(Vector3 expected, Vector3 actual, const std::string& what)
        {
            EXPECT_LT(Vector3::Distance(expected, actual), 0.001f)
                << what << ": " << actual.X << ", " << actual.Y << ", " << actual.Z;
        }

        // 24 numbers give 24 pairs of angles before they repeat. Among them are equal directions
        // (2 and 10 both look down) and opposite ones (0 looks forward, 12 back), which are the
        // hard cases for turning one into the other.
        Vector3 PointOnBall(int i) // some that lie on the axes, and many that don't
        {
            return Quaternion::Euler(static_cast<float>(i * 45 % 360), static_cast<float>(i * 30 % 360), 0) *
                   Vector3::Forward;
        }
    }

    TEST(RotationTest, TurnsTheWayALeftHandedWorldDoes)
    {
        ExpectNear(Vector3::Right, Quaternion::Euler(0, 90, 0) * Vector3::Forward, "a turn about the vertical");
        ExpectNear({0, -1, 0}, Quaternion::Euler(90, 0, 0) * Vector3::Forward, "looking down");
        ExpectNear(Vector3::Up, Quaternion::Euler(0, 0, 90) * Vector3::Right, "tilting");
        // z, then x, then y
        ExpectNear({0, -1, 0}, Quaternion::Euler(90, 90, 0) * Vector3::Forward, "x before y");
        // Right is first tilted up by z, then x brings up to forward; the other way round it would
        // end as up.
        ExpectNear(Vector3::Forward, Quaternion::Euler(90, 0, 90) * Vector3::Right, "z before x");
    }

    TEST(RotationTest, AnglesGiveTheSameRotationBack)
    {
        // At -90 and 90 the turns by y and z are about the same line, so the angles needn't come
        // back as they went in; the rotations are compared instead.
        for (int x = -90; x <= 90; x += 15)
            for (int y = 0; y < 360; y += 45)
                for (int z = 0; z < 360; z += 45)
                {
                    const auto rotation =
                        Quaternion::Euler(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z));
                    const auto angles = rotation.Angles();
                    EXPECT_LT(Quaternion::Angle(rotation, Quaternion::Euler(angles)), 0.3f)
                        << x << " " << y << " " << z;
                    EXPECT_TRUE(angles.X >= 0 && angles.X < 360 && angles.Y >= 0 && angles.Y < 360);
                }
    }

    TEST(RotationTest, LooksAndTurnsFromOneDirectionToAnother)
    {
        for (int i = 0; i < 24; ++i)
            for (int j = 0; j < 24; ++j)
            {
                const Vector3 from = PointOnBall(i), to = PointOnBall(j);
                ExpectNear(to, Quaternion::Look(to) * Vector3::Forward, "look");
                ExpectNear(to, Quaternion::FromTo(from, to) * from, "from to");
                const Vector3 half = Vector3::Slerp(from, to, 0.5f);
                EXPECT_NEAR(half.Length(), 1, 0.001f);
                EXPECT_NEAR(Vector3::Angle(from, half), Vector3::Angle(from, to) / 2, 0.1f);
            }
        // The direction isn't of length 1 and points half upwards, and the head still has to stay
        // on top: about 0.71 is expected.
        const auto upright = Quaternion::Look({1, 1, 0}) * Vector3::Up;
        EXPECT_GT(upright.Y, 0.5f);
    }

    TEST(RotationTest, TurnsByAtMostAnAngleAndTheShorterWay)
    {
        const auto from = Quaternion::Euler(0, 350, 0), to = Quaternion::Euler(0, 30, 0);
        EXPECT_NEAR(Quaternion::Angle(from, to), 40, 0.1f);
        EXPECT_NEAR(Quaternion::TurnTowards(from, to, 15).Angles().Y, 5, 0.1f);
        EXPECT_TRUE(Quaternion::TurnTowards(from, to, 41) == to);
        // This result and the next are left unwrapped: 350 + 40 / 4 = 360 and 10 - 15 = -5, not 0
        // and 355.
        EXPECT_NEAR(LerpAngle(350, 30, 0.25f), 360, 0.001f);
        EXPECT_NEAR(MoveTowardsAngle(10, 340, 15), -5, 0.001f);
        EXPECT_NEAR(Vector3::SignedAngle(Vector3::Forward, Vector3::Right, Vector3::Up), 90, 0.001f);
        EXPECT_NEAR(Vector3::SignedAngle(Vector3::Right, Vector3::Forward, Vector3::Up), -90, 0.001f);
    }

    TEST(RotationTest, MatrixPlacesAsItsPartsSay)
    {
        const Vector3 position{1, 2, 3}, scale{2, -1, 0.5f}, point{4, 5, 6};
        const auto rotation = Quaternion::Euler(30, 60, 10);
        const auto matrix = Matrix::Place(position, rotation, scale);
        ExpectNear(position + rotation * (scale * point), matrix.Point(point), "place");
        ExpectNear(point, matrix.Inverse().Point(matrix.Point(point)), "and back");
        ExpectNear(matrix.Point(matrix.Point(point)), (matrix * matrix).Point(point), "twice");
        // Flattened to no depth, the matrix has no inverse; a zero is expected there, not the
        // result of a division by zero.
        EXPECT_EQ(Matrix::Place(position, rotation, {1, 1, 0}).Inverse().Values[0], 0);

        // 90 degrees high, twice as wide as high, from 1 to 101. At depth 1 the view reaches 1 up
        // and 2 to the side, so x = 1 becomes 0.5; depth itself runs from -1 to 1.
        const auto view = Matrix::Perspective(90, 2, 1, 101);
        ExpectNear({0.5f, 1, -1}, view.Point({1, 1, 1}), "the upper edge of the near plane");
        EXPECT_NEAR(view.Point({0, 0, 101}).Z, 1, 0.001f);

        const auto box =
            Bounds{{0, 0, 0}, {2, 2, 2}}.Through(Matrix::Place({5, 0, 0}, Quaternion::Euler(0, 45, 0), {1, 1, 1}));
        ExpectNear({2.8284f, 2, 2.8284f}, box.Size, "a turned box needs more room");
        EXPECT_TRUE(box.Contains({6.4f, 0, 0}));
    }

    TEST(RotationTest, ChanceFavoursNoDirection)
    {
        // A fixed seed gives the same draws on each run, so the limits below can't fail by bad
        // luck now and then.
        Chance::Source().Seed(5);
        Vector3 turned, ball;
        float inner = 0;
        constexpr int Count = 20'000;
        for (int i = 0; i < Count; ++i)
        {
            turned += Chance::Rotation() * Vector3::Forward;
            const auto point = Chance::InBall();
            ball += point;
            ASSERT_LE(point.Length(), 1.0001f);
            inner += point.Length() < 0.5f ? 1 : 0;
        }
        // 20000 directions without a favourite leave a mean of about 1 / sqrt(20000) = 0.007, well
        // below the limit.
        EXPECT_LT((turned / Count).Length(), 0.03f);
        EXPECT_LT((ball / Count).Length(), 0.03f);
        EXPECT_NEAR(inner / Count, 0.125f, 0.01f); // the inner half of the radius holds an eighth of the room
    }
}
