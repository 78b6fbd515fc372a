/*
 * Checks that the interface texts are English when no language has been set here, keep their
 * blanks and numbered places, and are found by case-sensitive key.
 */
#include "common/texts/TextResource.h"

#include <gtest/gtest.h>

namespace Trelvane::Common
{
    TEST(TextResourceTest, IsEnglishFromTheStartWithItsBlanksAndPlaces)
    {
        EXPECT_EQ(TextResource::запустилбомбардировку, " launched a bombardment");
        EXPECT_EQ(TextResource::NN01ПромахиваетсяПо2, "{0} {1} misses {2}.");
        EXPECT_EQ(TextResource::Find("Союзник"), &TextResource::Союзник);
        EXPECT_EQ(*TextResource::Find("Союзник"), "Ally ");
        EXPECT_EQ(TextResource::Find("союзник"), nullptr);
    }
}
