/*
 * Checks the "$type" names in the JSON of polymorphic records, in both directions. A quest recipe
 * is written through a reference to its base, and the text must hold the full names of the recipe,
 * its stage and the stage's border position. Then three spellings of the recipe's name are read
 * back and must give the same class.
 */
#include "common/craft/BaseQuestReciept.h"
#include "common/protocol/Serialization.h"

#include <gtest/gtest.h>

namespace Trelvane::Common
{
    namespace
    {
        TEST(TypeNamesTest, ARecordIsWrittenWithItsNamespacesAndReadWithoutThemToo)
        {
            BaseQuestReciept recipe;
            recipe.Name = "Quest0_1";
            recipe.StageList.push_back(MakeRef<BaseQuestStage>());
            recipe.StageList[0]->BorderList.push_back({1, 2, BorderTypesE::Closed});
            // The static type is the base, so the right name can only come from the object itself.
            const Ref<BaseReciept> written = MakeRef<BaseQuestReciept>(recipe);
            auto json = Serialization::ToJson(written);
            for (const auto* name :
                 {"Domain.Craft.BaseQuestReciept", "Domain.Craft.BaseQuestStage", "Domain.Craft.Common+BorderPosition"})
            {
                const auto typed = fmt::format(R"("$type":"Trelvane.Common.{}, Trelvane.Common")", name);
                EXPECT_NE(json.find(typed), json.npos) << typed << "\n" << json;
            }

            for (const auto* space :
                 {"", "Domain.Craft.", "Domain.Craft.Common+"}) // the first one is that of old files
            {
                // The doubled braces are literal ones to fmt; the single pair takes the namespace.
                const auto read = Serialization::FromJson<Ref<BaseReciept>>(fmt::format(
                    R"({{"$type":"Trelvane.Common.{}BaseQuestReciept, Trelvane.Common","Name":"Quest0_1"}})", space));
                ASSERT_TRUE(read) << space << read.Error();
                EXPECT_TRUE(std::dynamic_pointer_cast<BaseQuestReciept>(*read)) << space;
            }
        }
    }
}
