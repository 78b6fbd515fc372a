/*
 * Checks that recipes are saved, read, removed and listed for each player separately, with a limit
 * of six. Ann and Bob use the same id on purpose, to show that neither reaches what the other has
 * stored.
 */
#include "common/craft/BaseCustomReciept.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/ReceptPreview.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using RecipesTest = ServerTest;

    TEST_F(RecipesTest, APlayerPutsAsideSixOfATypeAndNobodyElseGetsAtThem)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto save = [&](TestClient& client, const std::string& id, float progress)
        {
            BaseCustomReciept recipe;
            recipe._id = id;
            recipe.Progress = progress;
            return Ask(client, OperationCode::SaveReciept, {{Key::RecieptJson, Serialization::ToBsonA(recipe)}});
        };
        for (int i = 0; i < 7; ++i)
            EXPECT_EQ(save(ann, std::to_string(i), 10), i < 6 ? EErrorCode::Ok : EErrorCode::OperationFailed);
        // An id already stored is replaced and not added, so this works although all six places
        // are taken. The progress of 40 is read back below.
        EXPECT_EQ(save(ann, "0", 40), EErrorCode::Ok) << "the same one again";
        // The explicit length keeps the zero byte in the id; without it the string would end
        // before that byte and be a valid "0".
        EXPECT_EQ(save(bob, std::string("0\0", 2), 40), EErrorCode::OperationInvalid) << "this could not be stored";

        EXPECT_EQ(Ask(bob, OperationCode::GetReciept, {{Key::RecieptId, "0"}}), EErrorCode::OperationFailed);
        EXPECT_EQ(Ask(bob, OperationCode::RemoveReciept, {{Key::Id, "0"}}), EErrorCode::OperationFailed);
        EXPECT_EQ(save(bob, "0", 99), EErrorCode::Ok);

        EXPECT_EQ(Ask(ann, OperationCode::GetReciept, {{Key::RecieptId, "0"}}), EErrorCode::Ok);
        const auto recipe = Replied<Ref<BaseCustomReciept>>(EParameterCode::RecieptData);
        ASSERT_TRUE(recipe);
        EXPECT_EQ(recipe->Progress, 40);
        EXPECT_EQ(Ask(ann, OperationCode::RemoveReciept, {{Key::Id, "1"}}), EErrorCode::Ok);
        EXPECT_EQ(Command(ann, EServerCommand::GetReceptsPreview), EErrorCode::Ok);
        // Six were stored and one was removed, which leaves five.
        EXPECT_EQ(ann.Event<ListContainer<ReceptPreview>>(EventCode::ReceptPreview).List.size(), 5u);
    }
}
