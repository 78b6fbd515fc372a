/*
 * Gives the road tests their steps at the forge: some prepare a player's perks, elements, quests
 * and schemes before a run, and the others drive the craft screens during it. The driving steps
 * read the live controllers to learn when the game is ready, and act through taps and drags as a
 * player would. OpenCraft comes first, then a recipe, scheme or saved board is chosen, and only on
 * an open board can elements be placed and moved.
 */
#include "roads/ForgeRoad.h"

#include "base/RunSeed.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/flow/PreCraftController.h"
#include "client/craft/melting/s_MeltController.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/craft/precraft/RecieptArmorNotComplete.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/craft/quests/panel/CraftRightPanelController.h"
#include "client/craft/quests/tips/CraftSmallTyps.h"
#include "client/craft/session/CraftController.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/util/MathExtensions.h"
#include "common/util/Saver.h"
#include "platform/interface/Interface.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // The places of boards that were put aside.
        std::vector<RecieptArmorNotComplete*> SavedBoards()
        {
            // The list is empty both when there is no menu yet and when no board was put aside, so
            // it can be asked for again and again while waiting. The pointers belong to the menu's
            // cards and are to be used at once, not kept.
            std::vector<RecieptArmorNotComplete*> saved;
            if (s_UIPreCraft::I)
                for (const auto& card : s_UIPreCraft::I->BoardList)
                    for (auto* place : card->GetComponentsBelow<RecieptArmorNotComplete>())
                        if (place->receptOn->IsActiveSelf())
                            saved.push_back(place);
            return saved;
        }
    }

    void ForgeRoad::GivePerks(Player& player, std::initializer_list<const char*> names)
    {
        for (const auto* name : names)
            player.NoneInventoryItems.push_back(CraftData::GetItemByName(name));
    }

    void ForgeRoad::GiveElements(PlayerInventory& inventory, const std::string& id, int count)
    {
        inventory.TryAddToInventory(MakeRef<BaseElement>(BaseElementTypes::Type(id)->GetNewElement(count)));
    }

    // Quests before the given one are done, with one to three stars by their place, and the rest
    // of its group of three is opened without a result. If the given quest has place 4, places 0
    // to 3 get 1, 2, 3 and 1 stars, 4 and 5 are open, and from 6 on nothing is entered.
    void ForgeRoad::OpenQuests(Player& player, int chapter, int first)
    {
        const int next = CraftData::GetQuestPosition(fmt::format("Quest{}_{}", chapter, first));
        for (const auto& [name, marks] : CraftData::Quests())
            if (const int place = CraftData::GetQuestPosition(name); place < next)
                (player.QuestReciepts[name] = MakeRef<CraftResult>())->Stars = 1 + place % 3;
            else if (place / 3 == next / 3)
                player.QuestReciepts[name];
    }

    // The player must already have a hero, for the armour takes the race of the first one. The id
    // returned is what ChooseScheme looks for.
    std::string ForgeRoad::GiveScheme(Player& player, PlayerInventory& inventory, EArmorType type, ERarety rarity)
    {
        const auto armor =
            MakeRef<BaseArmor>(type, rarity, 90, EArmorStructure::Metall, player.Characters[0]->RaceType);
        armor->IsScheme = true;
        armor->Charges = ArmorCraft::FullCharge;
        inventory.TryAddToInventory(armor, true);
        return armor->_id;
    }

    void ForgeRoad::OpenCraft(ScriptedPlayer& player)
    {
        OpenLobby(player);
        // Seeded before the craft section is opened, so that what it draws from this generator
        // repeats with the same run seed.
        MathExtensions::Rnd.Seed(RunSeed::Value());
        player.Tap("#CraftSection");
        player.Tap("#StartButton");
        player.Await("the quests", [] { return s_UIPreCraft::I && !s_UIPreCraft::I->BoardList.empty(); });
    }

    void ForgeRoad::ChooseArmor(ScriptedPlayer& player, const std::string& recipe,
                                std::initializer_list<const char*> elements, std::initializer_list<const char*> perks)
    {
        // Written before the page opens, so that the tips already count as seen when the taps
        // begin.
        Saver::I->SaveString(CraftSmallTyps::Seen, "+");
        OpenPage(player, 2);
        player.Tap("#" + recipe);
        player.Tap("#ElementSlot1");
        // The names are turned into strings because two plain character pointers could not be
        // joined with a plus.
        for (const std::string id : elements)
            player.Tap("#" + id);
        player.Tap("#PerkSlot1");
        for (const std::string name : perks)
            player.Tap("#" + name);
    }

    size_t ForgeRoad::CountSavedBoards()
    {
        return SavedBoards().size();
    }

    void ForgeRoad::TakeSavedBoard(ScriptedPlayer& player)
    {
        player.Await("a saved board", [] { return CountSavedBoards() > 0; });
        // Taps find a widget by its name, and saved boards have no name that tells them apart, so
        // the first is given one of its own.
        SavedBoards().front()->receptOn->Name = "SavedBoard";
        player.Tap("#SavedBoard");
        player.Await("the board in hand", [] { return s_UIPreCraft::I->IsInProgress(); });
    }

    void ForgeRoad::ChooseScheme(ScriptedPlayer& player, const std::string& id)
    {
        OpenPage(player, 3);
        // The list may still hold the cards of another page. The scheme must also come first in
        // it, for only the first card is looked at and then tapped.
        player.Await("the scheme",
                     [&]
                     {
                         const auto& cards = s_UIPreCraft::I->BoardList;
                         return !cards.empty() && cards[0]->Element->_id == id;
                     });
        s_UIPreCraft::I->BoardList[0]->GetObject().Name = "Scheme";
        player.Tap("#Scheme");
    }

    void ForgeRoad::Melt(ScriptedPlayer& player)
    {
        const auto& forge = *s_MeltController::I;
        // The count is read before the tap and must then grow by exactly one. With 2 melts done
        // the wait ends at 3, once the buttons are unlocked as well.
        const int next = forge.countPushToButtonMelt + 1;
        player.Tap("#Melt");
        player.Await("the melt", [&] { return forge.countPushToButtonMelt == next && !forge.IsLockAllButtons; });
    }

    void ForgeRoad::FinishMelting(ScriptedPlayer& player)
    {
        player.Tap("#Gorn2");
        player.Look("Chosen");
        player.TapTwice("#Make");
        player.Await("#Finish");
        // The craft and the inventory know the armour by the same id. The wait ends when the
        // inventory holds a different object under that id, and one that is no longer a scheme.
        player.Await("the armour from the server", // it is his before he has named it
                     []
                     {
                         const auto& made = PreCraftController::I->Armor;
                         const auto held = PlayerModel::I->Inventory->TryGetItem<BaseArmor>(made->_id);
                         return held != made && !held->IsScheme;
                     });
        player.Look("Melted", 2);
        player.TapTwice("#Finish");
        AwaitMenu(player);
    }

    void ForgeRoad::AwaitMenu(ScriptedPlayer& player)
    {
        player.Await("the menu", [] { return s_UIPreCraft::I && !Interface::IsLocked(); });
        player.Wait(1);
    }

    void ForgeRoad::AwaitBoard(ScriptedPlayer& player, const std::string& recipe)
    {
        // A tip on show is accepted in place of a game in progress, so a board that opens with a
        // tip does not keep the script waiting.
        const auto isOpen = [&]
        {
            const auto& board = CraftController::I;
            return board && board->Initiated && board->Recept->Name == recipe &&
                   board->RightPanel->IsShowTypsAvalible &&
                   (board->CurrentGameStatus == GameStatus::InProgress || board->RightPanel->IsTypShown());
        };
        player.Await("the board of " + recipe, isOpen);
        // Seeded only when the board stands, so the throws that follow are the same in each run,
        // whatever was thrown while it was being set up.
        CraftController::I->Dice.Seed(1);
    }

    // The cell must be empty beforehand, or the wait for the element would be met by the one
    // already there. AwaitBoard has to come first, since the board is used without a check.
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
        // The second argument is the way to go, not the goal, hence the difference of the two
        // places. The wait after it sees only that the old cell has emptied, not where the element
        // came to rest.
        player.Drag(board.WorldOf(from), board.WorldOf(to) - board.WorldOf(from));
        player.Await("the move", [&] { return !board.ElementAt(from); });
        player.Wait(0.5f);
    }

    void ForgeRoad::DragOnto(ScriptedPlayer& player, const std::string& widget, Component& within, Vector2 place)
    {
        // The first area of that name is dragged and the search ends there. If there is none, the
        // test is marked as failed but the script goes on without a drag.
        for (const auto* area : within.GetComponentsBelow<Rectangle>())
            if (area->GetObject().Name == widget)
            {
                const auto from = area->GetTransform().Position().XY();
                return player.Drag(from, place - from);
            }
        ADD_FAILURE() << "there is no " << widget;
    }
}
