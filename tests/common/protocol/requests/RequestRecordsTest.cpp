/*
 * Checks small rules of request and result records: the text form of a node path, the price of
 * destroying, the danger flags of enchanting and the type names of lists in JSON. The tests share
 * no state.
 */
#include "common/protocol/Serialization.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "common/protocol/results/ListContainer.h"

namespace Trelvane::Common
{
    TEST(RequestRecordsTest, ThePathOfAChangedNodeReadsBack)
    {
        TerraChangeCommand command;
        EXPECT_EQ(command.SetPath({3, 0, 12}), "3,0,12");
        EXPECT_EQ(command.GetPath(), (std::vector{3, 0, 12}));
        // A part that is no number reads as 0, so the path keeps its length.
        EXPECT_EQ(TerraChangeCommand::GetPath("3,x"), (std::vector{3, 0}));
        // An empty text gives a path of one zero, not an empty path.
        EXPECT_EQ(TerraChangeCommand::GetPath(""), std::vector{0});
    }

    TEST(RequestRecordsTest, DestroyingCostsAtLeastOneDrone)
    {
        EXPECT_EQ(DestroyRequest(ETerraObject::Cube, 0.5f, {}).GetDestroyCost(), 1);
        // The fraction is cut off, so 2.9 costs 2; 0.5 would be cut to 0 and is lifted to the
        // minimum of 1.
        EXPECT_EQ(DestroyRequest(ETerraObject::Cube, 2.9f, {}).GetDestroyCost(), 2);
    }

    TEST(RequestRecordsTest, EnchantingTellsItsDangers)
    {
        EnchatInfoResult result;
        result.ChanceToBroke = 95;
        EXPECT_TRUE(result.IsFullBroke() && result.IsOtkat());
        result.ChanceToBroke = 70;
        EXPECT_TRUE(!result.IsFullBroke() && result.IsOtkat());
        // The text shows the rest up to a hundred: 70 is shown as 30%.
        EXPECT_EQ(result.ChanceToBrokeStr(), "30%");
        result.CurrentEnchatPercent = 20;
        result.NewEnchatPercent = 45;
        EXPECT_TRUE(result.IsSafeProc() && result.IsNoReservBroke() && result.GetIsPeresekNesgoraiku());
    }

    // Peers may be built with another standard library.
    TEST(RequestRecordsTest, ListsTravelUnderNamesThatEveryCompilerKnows)
    {
        // The name must be "string", because the spelling a compiler gives to std::string differs
        // between standard libraries and a peer could not find it.
        EXPECT_EQ(Serialization::ToJson(ListContainer<std::string>({"a"})),
                  R"({"$type":"Trelvane.Common.ListContainer<string>, Trelvane.Common","List":["a"]})");
        EXPECT_TRUE(Record::FindByName("Trelvane.Common.ListContainer<Trelvane.Common.Lot>"));
    }
}
