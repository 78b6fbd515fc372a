/*
 * Sends the requests for equipment, auction lots, craft elements and recipes. Small actions name
 * their object by id or index, while saving, crafting and finishing send the packed object itself.
 * Element trades meet in one SendOperation overload, which gives them a common layout. Some recipe
 * methods check their input first and throw std::invalid_argument before anything is sent, so
 * their callers must be ready for exceptions. The remaining methods pass their values on as given.
 */
#include <stdexcept>

#include "client/core/start/Parameters.h"
#include "client/toolkit/GameEvents.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseItem.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/weapons/CraftWeapon.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/requests/DebugAddEquipmentWithAbiCommand.h"
#include "common/protocol/requests/UpgradeEquipmentFeatureRequest.h"
#include "common/protocol/results/ListContainers.h"

namespace Trelvane::Client
{
    // ---- equipment, modules and art bonuses ----

    void GameClient::WearEquipment(const std::string& eqId, EEquipmentPlace place)
    {
        SendKeyed(Op::TryWearEquipment, {{Key::EquipmentId, eqId}, {Key::EquipmentPlace, Int(place)}});
    }

    void GameClient::SendUnWearEquipment(const std::string& eqId, EEquipmentPlace place)
    {
        SendKeyed(Op::TryUnwearEquipment, {{Key::EquipmentId, eqId}, {Key::EquipmentPlace, Int(place)}});
    }

    // The place is needed only for inserting; SendRemoveModule finds its target by module id
    // alone.
    void GameClient::SendInsertModule(const std::string& moduleId, EModulePlace place)
    {
        SendKeyed(Op::InsertModule, {{Key::ModuleId, moduleId}, {Key::ArmortPartType, Int(place)}});
    }

    void GameClient::SendRemoveModule(const std::string& moduleId)
    {
        SendKeyed(Op::RemoveModule, {{Key::ModuleId, moduleId}});
    }

    void GameClient::SendEnchanceEquipment(const std::string& eqId, int value, const std::string& elementId, bool isKey)
    {
        SendKeyed(Op::EnchantEquipment, {{Key::EquipmentId, eqId},
                                         {Key::EnchantValue, value},
                                         {Key::ElementId, elementId},
                                         {Key::CurrencyKeys, isKey}});
    }

    // The feature is sent as its index within e, found from the address of the given object. Pass
    // a feature that belongs to e, because an index means nothing without its equipment id.
    void GameClient::SendUnlockEquipmentFeature(const BaseEquipment& e, const IEquipmentFeature& feature)
    {
        Send(Op::UpgradeEquipmentFeature, Pack(UpgradeEquipmentFeatureRequest{e._id, e.GetFeatureIndex(&feature)}));
    }

    void GameClient::SendDestroyEquipment(const BaseEquipment& eq)
    {
        SendKeyed(Op::DestroyEquipment, {{Key::EquipmentId, eq._id}});
    }

    // Packs the whole item, unlike SendDestroyEquipment and SendEquipmentToSocial, which send just
    // its _id. Whatever state the object holds at the time of the call is what goes out.
    void GameClient::SendSetEquipmentState(const BaseEquipment& item)
    {
        Send(Op::SetEquipmentState, Pack(item));
    }

    void GameClient::SendEquipmentToSocial(const BaseEquipment& item)
    {
        Send(Op::EquipmentToSocial, item._id);
    }

    void GameClient::SendObjedinitj(const std::vector<Ref<BaseEquipment>>& items)
    {
        // The server receives just the ids, in the order of items, while local listeners get the
        // full objects after the send. Each entry must be non-null because its _id is read. An
        // empty vector still produces a request and an event.
        ListContainer<std::string> ids;
        for (const auto& item : items)
            ids.List.push_back(item->_id);
        Send(Op::Objedinitj, Pack(ids));
        GameEvents::OnObjedinitj(items);
    }

    // The equipment data arrives here as finished text, so it is placed under its key without
    // another Pack.
    void GameClient::SendAddNewEquipment(const std::string& eq)
    {
        SendKeyed(Op::AddNewEquipment, {{Key::EquipmentData, eq}});
    }

    void GameClient::SendEquipAbilityWeapon(EBuff e, const std::string& type, EEquipmentPlace place)
    {
        // The request lists the type before the buff, the reverse of the parameters. The braces
        // fill it by position, so keep this order.
        Send(Op::EquipAbilityWeapon, Pack(DebugAddEquipmentWithAbiCommand{type, e, place}));
    }

    void GameClient::SendGetAllArmorParts()
    {
        Send(Op::AddAllArmorParts);
    }

    // The index isn't range-checked here, nor in the remove, change and combine methods below.
    // These four differ only in operation code, so a wrong code would apply another action to the
    // same index.
    void GameClient::SendArtToLoot(int index)
    {
        Send(Op::ArtToLoot, index);
    }

    void GameClient::SendArtBonusRemove(int index)
    {
        Send(Op::ArtBonusRemove, index);
    }

    void GameClient::SendArtBonusChange(int index)
    {
        Send(Op::ArtBonusChange, index);
    }

    void GameClient::SendArtBonusCombine(int index)
    {
        Send(Op::ArtBonusCombine, index);
    }

    // Takes the bonus kind itself, whereas the neighbouring art bonus methods take an index.
    void GameClient::SendArtBonusActivate(EBonus bonus)
    {
        Send(Op::ArtBonusActivate, Int(bonus));
    }

    // ---- the auction ----

    void GameClient::SendGetAuction()
    {
        Send(Op::GetLots);
    }

    // Two numbers travel side by side: a price of 500 with a value of 20 becomes Money 500 and
    // CurrencyValue 20. Both are ints, so swapping them at the call would compile without
    // complaint.
    void GameClient::SendPublishLot(const BaseEquipment& item, int price, int value)
    {
        SendKeyed(Op::PublishLot, {{Key::EquipmentId, item._id}, {Key::Money, price}, {Key::CurrencyValue, value}});
    }

    void GameClient::SendUnpublishLot(const Lot& item)
    {
        SendKeyed(Op::UnpublishLot, {{Key::LotId, item._id}});
    }

    void GameClient::SendBuyLot(const Lot& lot)
    {
        SendKeyed(Op::TryBuyLot, {{Key::EquipmentId, lot._id}});
    }

    // Bundles the text filters with the equipment type and the flag in a single request. An empty
    // filter list is passed along, not treated as an error.
    void GameClient::SendVidachaLots(const std::vector<std::string>& filters, EEquipmentType type, bool filtRazdel)
    {
        Send(Op::VidachaLots, Pack(LotRequest{ListContainer<std::string>(filters), type, filtRazdel}));
    }

    void GameClient::SendEndVidacha(const std::vector<Ref<Lot>>& lotList)
    {
        Send(Op::EndVidacha, Pack(ListContainer<Ref<Lot>>(lotList)));
    }

    // ---- craft elements ----

    void GameClient::SendGetElementsOrder()
    {
        Send(Op::GetElementsOrders);
    }

    void GameClient::SendGetElementsPriceList()
    {
        Send(Op::GetElementPrices);
    }

    void GameClient::SendGetElementsPack(const std::vector<ElementPack>& elementPack)
    {
        // The packs are wrapped in a container, packed into one value and then keyed, so the
        // receiver unwraps twice.
        SendKeyed(Op::GetElementPack, {{Key::GetElementPack, Pack(ElementPackListContainer{elementPack})}});
    }

    // The one element operation whose caller chooses the isFromUnmake flag; buying and removing
    // fix it to false.
    void GameClient::SendSellElement(const std::string& selectedElement, int value, bool isFromUnmake)
    {
        SendOperation(selectedElement, value, isFromUnmake, Op::SellElement);
    }

    void GameClient::SendBuyElement(const std::string& selectedElement, int value)
    {
        SendOperation(selectedElement, value, false, Op::OrderElement);
    }

    void GameClient::SendRemoveElement(const std::string& selectedElement, int value)
    {
        SendOperation(selectedElement, value, false, Op::RemoveElement);
    }

    // Gives selling, buying and removing the same three fields. Selling 3 pieces with isFromUnmake
    // true yields Quantity 3 and Action true; buying 3 yields Quantity 3 and Action false. The
    // direction lies in the operation code, so the value needs no sign for it.
    void GameClient::SendOperation(const std::string& selectedElement, int value, bool isFromUnmake,
                                   OperationCode operation)
    {
        SendKeyed(operation, {{Key::ElementId, selectedElement}, {Key::Quantity, value}, {Key::Action, isFromUnmake}});
    }

    // ---- recipes, craft quests, melting and weapon craft ----

    void GameClient::SendCreateArmor(const BaseCustomReciept& reciept)
    {
        // Despite the wording of the message, the test is for an empty parts list. Throwing here
        // keeps a recipe without parts from being sent as an armour order.
        if (reciept.PartsPosition.empty())
            throw std::invalid_argument("ArmorParts is null!");
        SendKeyed(Op::CreateArmor, {{Key::RecieptData, Pack(reciept)}});
    }

    void GameClient::SendSaveReciept(const Ref<BaseReciept>& reciept)
    {
        // The recipe comes through a Ref, which may be empty, so it is tested before Pack. Methods
        // that take a recipe by reference have no such case.
        if (!reciept)
            throw std::invalid_argument("reciept is null! failed");
        SendKeyed(Op::SaveReciept, {{Key::RecieptJson, Pack(reciept)}});
    }

    void GameClient::SendGetReciept(const std::string& recieptId)
    {
        // An empty id would name no recipe, so the call stops here and nothing is sent.
        // SendGetReceptStage does the same, whereas SendDeleteRecept passes an empty id on.
        if (recieptId.empty())
            throw std::invalid_argument("reciept is null! failed");
        SendKeyed(Op::GetReciept, {{Key::RecieptId, recieptId}});
    }

    void GameClient::SendGetReceptStage(const std::string& recieptId, int stage)
    {
        if (recieptId.empty())
            throw std::invalid_argument("reciept is null! failed");
        // Only the id was checked above; the stage goes out unchanged, even if negative.
        SendKeyed(Op::GetRecieptStage, {{Key::RecieptId, recieptId}, {Key::RecieptStage, stage}});
    }

    // Asks for one page filtered by type and status. This method doesn't keep track of the page,
    // so the caller must advance it.
    void GameClient::SendGetReciepts(int page, ReceptTypes type, RecieptStatus status)
    {
        SendKeyed(Op::GetReciepts,
                  {{Key::RecieptsPage, page}, {Key::RecieptType, Int(type)}, {Key::RecieptStatus, Int(status)}});
    }

    void GameClient::SendGetAllQuest()
    {
        Send(Op::GetAllReciepts);
    }

    void GameClient::SendStartReciept(const BaseReciept& reciept)
    {
        SendKeyed(Op::StartReciept, {{Key::StartReciept, Pack(reciept)}});
    }

    // Reports the finished recipe together with the damage received and the kind of ending. The
    // stage travels under Status, not under RecieptStage as in SendGetReceptStage.
    void GameClient::SendEndReciept(const BaseReciept& reciept, int receivedDamage, int stage, EndRecieptTypeE recType)
    {
        SendKeyed(Op::EndReciept, {{Key::RecieptData, Pack(reciept)},
                                   {Key::ReceivedDamage, receivedDamage},
                                   {Key::EndRecieptTypes, Int(recType)},
                                   {Key::Status, stage}});
    }

    void GameClient::SendQuestReceptCompleted(const std::string& receptName)
    {
        SendKeyed(Op::CraftQuestComplete, {{Key::CraftQuestComplete, receptName}});
    }

    // Despite its name, the NextCraftQuest key carries the current quest, from which the next one
    // is requested.
    void GameClient::SendNextQuestReciepts(const std::string& currentQuest)
    {
        SendKeyed(Op::CraftQuestNext, {{Key::NextCraftQuest, currentQuest}});
    }

    void GameClient::SendDeleteRecept(const std::string& id)
    {
        Send(Op::RemoveReciept, id);
    }

    void GameClient::SendGetCraftQuestTop()
    {
        Send(Op::GetQuestTop);
    }

    void GameClient::SendGetCraftTimerHealth()
    {
        Send(Op::GetCraftHealthTimer);
    }

    void GameClient::SendSetCraftExperience(int experienceValue)
    {
        SendKeyed(Op::SetCraftExperience, {{Key::CraftExperience, experienceValue}});
    }

    void GameClient::SendEndMelting(const BaseArmor& armor)
    {
        Send(Op::EndMelting, Pack(armor));
    }

    // Here Key::Id holds the purchase text, while the amount and currency use the same keys as
    // SendChangeCurrency.
    void GameClient::SendBuyForCraftMelt(int value, ECurrency type, const std::string& purchase)
    {
        SendKeyed(Op::BuyCraftMelt, {{Key::CurrencyValue, value}, {Key::CurrencyType, Int(type)}, {Key::Id, purchase}});
    }

    void GameClient::SendCraftWeapon(const CraftWeapon& crWeap)
    {
        Send(Op::CraftWeapon, Pack(crWeap));
    }

    // Just the hero's Name is sent, so changes to other fields of the object never reach the
    // server through this call.
    void GameClient::SendCraftBuyHero(const BaseCraftHero& hero)
    {
        Send(Op::CraftBuyHero, hero.Name);
    }

    void GameClient::SendGetShieldProgress()
    {
        Send(Op::GetShieldProgress);
    }

    void GameClient::SendGetShieldPrize(SideE side)
    {
        SendKeyed(Op::TakeShieldPrize, {{Key::ShieldProgressSide, Int(side)}});
    }
}
