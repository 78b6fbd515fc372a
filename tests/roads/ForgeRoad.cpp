#include "roads/ForgeRoad.h"

#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/session/CraftController.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/CraftData.h"
#include "common/util/MathExtensions.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Roads
{
    using namespace Common;
    using namespace Client;

    void ForgeRoad::GivePerks(Player& player, std::initializer_list<const char*> names)
    {
        for (const auto* name : names)
            player.NoneInventoryItems.push_back(CraftData::GetItemByName(name));
    }

    void ForgeRoad::GiveElements(PlayerInventory& inventory, const std::string& id, int count)
    {
        inventory.TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type(id)->GetNewElement(count)));
    }

    void ForgeRoad::OpenQuests(Player& player, int chapter, int first)
    {
        const int next = CraftData::GetQuestPosition(fmt::format("Quest{}_{}", chapter, first));
        for (const auto& [name, marks] : CraftData::Quests())
            if (const int place = CraftData::GetQuestPosition(name); place < next)
                (player.QuestReciepts[name] = MakeRef<CraftResult>())->Stars = 1 + place % 3;
            else if (place / 3 == next / 3)
                player.QuestReciepts[name];
    }

    void ForgeRoad::OpenCraft(ScriptedPlayer& player)
    {
        OpenLobby(player);
        MathExtensions::Rnd.Seed(1);
        player.Tap("#CraftSection");
        player.Tap("#StartButton");
        player.Await("the quests", [] { return s_UIPreCraft::I && !s_UIPreCraft::I->BoardList.empty(); });
    }

    void ForgeRoad::AwaitBoard(ScriptedPlayer& player, const std::string& recipe)
    {
        const auto isOpen = [&]
        {
            const auto& board = CraftController::I;
            return board && board->Initiated && board->Recept->Name == recipe &&
                   board->RightPanel->IsShowTypsAvalible &&
                   (board->CurrentGameStatus == GameStatus::InProgress || board->RightPanel->IsTypShown());
        };
        player.Await("the board of " + recipe, isOpen);
        CraftController::I->Dice.Seed(1);
    }

    void ForgeRoad::Place(ScriptedPlayer& player, Cell at)
    {
        auto& board = *CraftController::I;
        player.Await("a free hand",
                     [&] { return board.CurrentGameStatus == GameStatus::InProgress && !Interface::IsLocked(); });
        player.Hold(board.WorldOf(at), 0.1f);
        player.Await("the element", [&] { return board.ElementAt(at) != nullptr; });
        player.Wait(1);
    }

    void ForgeRoad::Move(ScriptedPlayer& player, Cell from, Cell to)
    {
        auto& board = *CraftController::I;
        player.Drag(board.WorldOf(from), board.WorldOf(to) - board.WorldOf(from));
        player.Await("the move", [&] { return !board.ElementAt(from); });
        player.Wait(0.5f);
    }

    void ForgeRoad::DragOnto(ScriptedPlayer& player, const std::string& widget, Component& within, Vector2 place)
    {
        for (const auto* area : within.GetComponentsBelow<Rectangle>())
            if (area->GetObject().Name == widget)
            {
                const auto from = area->GetTransform().Position().XY();
                return player.Drag(from, place - from);
            }
        ADD_FAILURE() << "there is no " << widget;
    }
}
