// What the craft's first screen asks for: the recipes that a player has put aside, and his lives.

#include "common/craft/BaseCustomReciept.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/results/ListContainer.h"
#include "common/protocol/results/ReceptPreview.h"
#include "server/RequestTable.h"
#include "server/craft/Craft.h"
#include "server/requests/Answers.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int MostOfAType = 6; // of armour
        constexpr size_t LongestId = 64;
        constexpr size_t LongestRecipe = 64u << 10; // bytes, unpacked: a heavy board that is full takes 42

        const Outcome NotSaved = Failed("the player has no such recipe");

        // The inventory holds the index, from id to armour type, while the Recipes store holds the
        // boards. An id without a board in the store is skipped, so the result may be shorter than
        // the index.
        std::vector<Ref<BaseCustomReciept>> AllSaved(Request& request)
        {
            std::vector<Ref<BaseCustomReciept>> recipes;
            for (const auto& [id, type] : request.Me().Inventory->Reciepts)
                if (auto recipe = request.In().Recipes.Get(request.Me().Id(), id))
                    recipes.push_back(std::move(recipe));
            return recipes;
        }

        // The client keeps a running board here, too, from its start on: nothing is lost with the game.
        Outcome Save(Request& request, const Ref<BaseReciept>& said)
        {
            auto& credit = request.Me().Ledger->Craft;
            const int fees = credit.Fees;
            const auto saved = Craft::PutAside(request, std::dynamic_pointer_cast<BaseCustomReciept>(said));
            // Fees that fell mean that PutAside used up a credited one for a new recipe, whose id
            // is then kept as NewBoard. The id is read only now, since PutAside may have made it.
            // A null recipe does not get this far, as it is refused before any fee.
            if (credit.Fees < fees)
                credit.NewBoard = said->_id;
            return saved;
        }

        Outcome Get(Request& request, const std::string& id)
        {
            const Ref<BaseReciept> recipe = request.In().Recipes.Get(request.Me().Id(), id);
            if (!recipe)
                return NotSaved;
            request.Answer(EParameterCode::RecieptData, recipe);
            return Done;
        }

        // They are few: all stand on the first page.
        Outcome List(Request& request, int page, ReceptTypes type, RecieptStatus status)
        {
            RecieptsContainer found;
            // Pages 0 and 1 list whatever fits the type and status. From page 2 on the answer is
            // an empty list, not a failure.
            if (page <= 1)
                for (const auto& recipe : AllSaved(request))
                    if (recipe->ReceptType == type && recipe->Status == status)
                        found.Reciepts.push_back(recipe);
            request.Answer(EParameterCode::RecieptsData, found);
            return Done;
        }

        Outcome Remove(Request& request, const std::string& id)
        {
            return Craft::Forget(request, id) ? Done : NotSaved;
        }

        Outcome TellNextLife(Request& request)
        {
            const auto& wallet = request.Player().Currencies;
            const double seconds = wallet.IsFullHealth() ? 0 : wallet.GetLifeRestore();
            request.Answer(EParameterCode::CraftHealthTimer, seconds);
            return Done;
        }
    }

    // The id leaves the index and the board leaves the store together, so that the count in
    // PutAside frees a place. An unknown id changes and sends nothing.
    bool Craft::Forget(Request& request, const std::string& board)
    {
        if (!request.Me().Inventory.Read().Reciepts.contains(board))
            return false;
        request.Me().Inventory->Reciepts.erase(board);
        request.In().Recipes.Remove(request.Me().Id(), board);
        SendInventory(request);
        return true;
    }

    // A new recipe needs room on the server and a free place for its type, then costs a fee and
    // changes the inventory. One with a known id only has its board replaced, so saving progress
    // is free and works even when the places are full.
    Outcome Craft::PutAside(Request& request, const Ref<BaseCustomReciept>& recipe)
    {
        // The null test has to come first, because the others read the recipe. A board of up to
        // 65536 bytes (64 << 10) passes.
        if (!recipe || !IsMember(recipe->ArmorType) || recipe->_id.size() > LongestId ||
            recipe->_id != Request::Clean(recipe->_id) || // it becomes a key, which holds no zero byte
            Serialization::ToBson(recipe).size() > LongestRecipe)
            return Invalid("this is no recipe of an armour");
        if (recipe->_id.empty())
            recipe->NewId();
        // Whatever owner the client wrote is replaced by the player who asks.
        recipe->OwnerId = request.Me().Id();
        const auto& saved = request.Me().Inventory.Read().Reciepts;
        const bool isNew = !saved.contains(recipe->_id);
        if (isNew && !request.In().HasRoom())
            return Failed("the server has no room for it now");
        // With six of this type saved the next one is refused, while a player with five may still
        // add one.
        if (isNew &&
            std::ranges::count(saved, recipe->ArmorType, [](const auto& entry) { return entry.second; }) >= MostOfAType)
            return Failed("there is no room for another recipe of this type");
        request.In().Recipes.Save(request.Me().Id(), recipe);
        if (!isNew)
            return Done;
        request.Me().Inventory->Reciepts[recipe->_id] = recipe->ArmorType;
        TakeFee(request);
        SendInventory(request);
        return Done;
    }

    Outcome SendRecipePreviews(Request& request)
    {
        Craft::OpenPage(request);
        // A preview carries the id, progress and type but not the board, which the client can ask
        // for by its id through Get.
        ListContainer<ReceptPreview> previews;
        for (const auto& recipe : AllSaved(request))
            previews.List.push_back({recipe->_id, recipe->Progress, recipe->ArmorType});
        request.Send(EventCode::ReceptPreview, previews);
        return Done;
    }

    void AddRecipeRequests(RequestTable& table)
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        // This request brings a whole board, whereas the others here bring an id, a few filters or
        // nothing.
        table.Add<Key::RecieptJson>(Code::SaveReciept, EAsker::Hero, &Save).TakesLargePayload = true;
        table.Add<Key::RecieptId>(Code::GetReciept, EAsker::Player, &Get).KeepsProfiles = true;
        table.Add<Key::RecieptsPage, Key::RecieptType, Key::RecieptStatus>(Code::GetReciepts, EAsker::Player, &List)
            .KeepsProfiles = true;
        table.Id(Code::RemoveReciept, EAsker::Player, &Remove);
        table.Add<>(Code::GetCraftHealthTimer, EAsker::Player, &TellNextLife); // which may bring lives that were due
    }
}
