/*
 * Checks which board cells an armour piece takes when its middle is at a given point, and in which
 * order.
 */
#include "client/craft/board/ArmorPartElement.h"

#include <gmock/gmock.h>

namespace Trelvane::Client
{
    TEST(ArmorPartElementTest, APieceCoversTheCellsNearestToItsMiddle)
    {
        // A chest at (4.8, 3.7) lies over columns 4 and 5 and rows 3 and 4, with the nearest cell,
        // (5, 4), first. The last two points are off the board and give no cells at all.
        const struct
        {
            EPartArmor Kind;
            Vector2 Point;
            std::vector<Position> Cells;
        } cases[] = {
            {EPartArmor::Chest, {4.8f, 3.7f}, {{5, 4}, {4, 4}, {5, 3}, {4, 3}}},
            {EPartArmor::Back, {5, 3.7f}, {{5, 4}, {6, 4}, {5, 5}, {6, 5}}},
            {EPartArmor::Leg, {5.3f, 4}, {{5, 4}, {5, 5}}},
            {EPartArmor::Hand, {4.7f, 4.4f}, {{5, 4}, {4, 4}}},
            {EPartArmor::Hand, {0.3f, 4}, {}},
            {EPartArmor::Leg, {5, 40}, {}},
        };
        for (const auto& [kind, point, cells] : cases)
            EXPECT_EQ(ArmorPartElement::FindCell(kind, point), cells) << point.X << ", " << point.Y;
    }
}
