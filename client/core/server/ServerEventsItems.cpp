/*
 * Builds the table that ties inventory, equipment and crafting event codes to their handlers. A
 * handler works through the ServerEvent it is given: state goes into e.Model, and e.Game or
 * GameEvents is told where something outside the model has to react. Where both happen, the model
 * comes first, because some of the calls carry no data and leave the listener to read it there.
 * Rows that need no model change pass straight to a GameClient method through Tell, and one code
 * is accepted with an empty handler.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerEvents.h"
#include "client/toolkit/GameEvents.h"
#include "common/craft/BaseElementArmor.h"
#include "common/craft/CraftResult.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/player/Player.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/results/ListContainers.h"
#include "common/protocol/results/PlayerContainer.h"
#include "common/protocol/results/ReceptPreview.h"

namespace Trelvane::Client
{
    using Key = EParameterCode;

    namespace
    {
        // Each half of the container may be absent. A null half is skipped rather than stored, so
        // a message with only an inventory leaves the worn equipment in the model as it was.
        void TakeEquipmentAndInventory(const ServerEvent& e, const PlayerContainer& both)
        {
            if (both.Equipments)
                e.Model.SelfOnUpdateEquipment(both.Equipments);
            if (both.Inventory)
                e.Model.SelfOnUpdateInventory(both.Inventory);
        }

        // Experience and level are two separate values under two keys, so they are looked up by
        // hand instead of through With. They are delivered together or not at all: if either is
        // missing, the event is dropped under the CraftExperience key, even when it is the level
        // that is absent.
        void TakeCraftExperience(const ServerEvent& e)
        {
            const auto* experience = Network::Find<int>(e.Values, ToNumber(Key::CraftExperience));
            const auto* level = Network::Find<int>(e.Values, ToNumber(Key::CraftLevel));
            // The pointers are tested, not the numbers, so an experience of 0 at level 0 still
            // counts as present and is passed on.
            if (experience && level)
                e.Game.OnGetCraftExperience(*experience, *level);
            else
                ServerEvents::Drop(Key::CraftExperience, "experience or level is missing");
        }
    }

    EventRows ServerEvents::Items()
    {
        // clang-format off
        return {
            {EventCode::UpdateInventory,        With<Ref<PlayerInventory>>([](auto& e, auto& inventory) { e.Model.SelfOnUpdateInventory(inventory); }, Key::InventoryData)},
            {EventCode::UpdateEquipment,        With<EquipmentListContainer>([](auto& e, auto& worn) { e.Model.SelfOnUpdateEquipment(worn.Equipments); }, Key::EquipmentData)},
            {EventCode::EquipmentAndInventory,  With<PlayerContainer>(TakeEquipmentAndInventory)},
            {EventCode::UpdateInventoryItem,    With<InventoryItemCommand>([](auto& e, auto& command)
            {
                // The model takes the command before the listeners of GameEvents hear of it.
                e.Model.SelfOnUpdateItem(command);
                GameEvents::OnUpdateEquipment(command);
            })},
            {EventCode::UpdateInventoryElement, With<Ref<BaseElement>>([](auto& e, auto& element) { e.Model.SelfOnUpdateItem(element); })},
            {EventCode::InventoryParams,        With<InventoryParams>([](auto& e, auto& params) { e.Model.SelfOnUpdateInventory(params); })},
            {EventCode::DiscoveredItems,        With<OrderedMap<std::string, ERarety>>([](auto& e, auto& items)
            {
                // The check comes before Inventory is dereferenced. When it fails, the list is not
                // kept for later; when it passes, the whole old list is replaced.
                if (e.Model.HasInventory("DiscoveredItems"))
                    e.Model.Inventory->DiscoveredItems = items;
            })},
            {EventCode::UpdateAuction,          Tell(&GameClient::OnUpdateAuctionEvent)},
            {EventCode::UpdateElementPrices,    Tell(&GameClient::OnUpdateElementPricesEvent, Key::ElementsPrices)},
            {EventCode::UpdateShieldProgress,   Tell(&GameClient::OnUpdateShieldProgress, Key::CurrentShieldProgress)},

            {EventCode::GetRecieptEvent,        [](auto&) {}},
            {EventCode::UpdateRecepts,          With<OrderedMap<std::string, Ref<CraftResult>>>([](auto& e, auto& results) { e.Model.Player->QuestReciepts = results; })},
            {EventCode::ReceptPreview,          Tell(&GameClient::OnReceptPreview)},
            {EventCode::GetCraftTopList,        Tell(&GameClient::OnGetCraftTopListEvent, Key::CraftTopList)},
            {EventCode::UpdateCraftExperience,  TakeCraftExperience},
            {EventCode::FinishPazzle,           WithValue<bool>([](auto& e, bool isSolved) { e.Game.OnFinishPazzle(isSolved); })},
            {EventCode::ArmorPart,              With<Ref<BaseElementArmor>>([](auto& e, auto& part) { MadeSure(e.Model.Player->Craft).ArmorParts.push_back(part); })},
            {EventCode::PlayerCraft,            With<Ref<PlayerCraft>>([](auto& e, auto& craft)
            {
                // Stored first, since OnPlayerCraft carries no data. This replaces the whole
                // object, together with the ArmorParts that the ArmorPart row has appended one by
                // one.
                e.Model.Player->Craft = craft;
                e.Game.OnPlayerCraft();
            })},
        };
        // clang-format on
    }
}
