/*
 * Fills a page with public chats, with messages of strangers or with things found by name. Init
 * picks one of these from Type at the first UpdateItems. Chats and messages are then shown afresh
 * at each update, while things are gathered once and filtered whenever the search text changes.
 * The three sorts have separate pools, all placing their rows under ItemRoot.
 */
#include "client/chat/pages/ChatObjectsController.h"

#include <algorithm>
#include <array>

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/chat/pages/ChatItem2.h"
#include "client/chat/pages/ChatSortController.h"
#include "client/chat/people/ChatUserItemController.h"
#include "client/core/player/ChatSaver.h"
#include "client/toolkit/Log.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/texts/InfoTexts.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(ChatObjectsController)

    namespace
    {
        constexpr std::array Chats{EMessageType::World, EMessageType::Location, EMessageType::Sosedy,
                                   EMessageType::Brigada};
        // Sibling places count from 0, so 1 is the second one, right below the head.
        constexpr int UnderHead = 1;
    }

    void ChatObjectsController::Show(EChatContent cc)
    {
        Page::Show(cc);
        auto* head = GetObject().Child("TopImage");
        // Just these two kinds get a counter on the head. A page without a TopImage goes without
        // one.
        if (head && (cc == EChatContent::Publicks || cc == EChatContent::Messages))
            GetComponentAbove<ChatController>()->CreateInformer(
                *head, cc == EChatContent::Publicks ? EEventInformer::ChatPublick : EEventInformer::ChatSpam);
    }

    // Somebody may have written since, or the brigade have another name.
    void ChatObjectsController::OnEnable()
    {
        // A closed page does no work here.
        if (!IsOpen())
            return;
        UpdateItems();
        HUITA(true);
    }

    void ChatObjectsController::UpdateItems()
    {
        // Init reads Type, so the page must know its kind before its first update. Later calls
        // skip it, otherwise a second search field would be made.
        if (!std::exchange(isInited_, true))
            Init();
        // A page of things matches neither case below: its rows come from ShowFound alone.
        if (eContentType == EContentType::EChat)
            ShowPublicChats();
        if (eContentType == EContentType::ChatMessage)
            UpdateMessages();
    }

    // Each time anew: he may have moved, or joined a brigade.
    void ChatObjectsController::ShowPublicChats()
    {
        publicChatItems_.ShowAll({Chats.begin(), Chats.end()}, *ItemPrefab, ItemRoot->GetObject(),
                                 [](const EMessageType& place, ChatItem2& row) { row.Show(place); });
    }

    std::vector<AnyItem> ChatObjectsController::Things(EChatContent kind)
    {
        std::vector<AnyItem> things;
        const auto add = [&things](const Ref<BaseEquipment>& piece)
        {
            piece->Complects.clear(); // a set that it was made with by chance would stand in its name
            things.emplace_back(piece);
        };
        if (kind == EChatContent::Weapon)
            for (const auto& [id, type] : BaseWeaponTypes::Weapons())
                add(type.ToWeapon(ERarety::Regular, -1));
        // Three types for four races give twelve pieces, all of regular rarity and one structure,
        // enough to have each pair once in the search.
        if (kind == EChatContent::Armor)
            for (const auto type : {EArmorType::Light, EArmorType::Medium, EArmorType::Heavy})
                for (const auto race : {EHeroRace::Admar, EHeroRace::Animit, EHeroRace::Orthoprax, EHeroRace::Terron})
                    add(MakeRef<BaseArmor>(type, ERarety::Regular, 0, EArmorStructure::Metall, race));
        if (kind == EChatContent::Mobs)
            for (const auto& [id, type] : MobTypeList::Get().Mobs)
                things.emplace_back(id, 1);
        if (kind == EChatContent::Buildings)
            for (const auto& [id, type] : BuildingTypeData::Buildings())
                things.emplace_back(id, 1);
        // A kind that none of the cases above names gives an empty list, and its search then finds
        // nothing.
        return things;
    }

    void ChatObjectsController::Init()
    {
        if (Type == EChatContent::Publicks)
            eContentType = EContentType::EChat;
        else if (Type == EChatContent::Messages)
            eContentType = EContentType::ChatMessage;
        else
        {
            anyItems_ = Things(Type);
            // The field is placed under the page itself and not under ItemRoot, apart from the
            // rows that the pools manage.
            search_ = Clone(Sortir, {.Parent = &GetObject()});
            search_->GetObject().SetSiblingIndex(UnderHead);
            search_->InputField->OnChange.Add(this, &ChatObjectsController::ShowFound);
        }
        HUITA(false);
    }

    // Nothing until something is looked for.
    void ChatObjectsController::ShowFound(const std::string& words)
    {
        // Both sides are put in capitals, so case does not matter, and a match may begin anywhere:
        // "word" finds "Sword".
        const auto wanted = StringExtensions::ToUpper(words);
        std::vector<AnyItem> found;
        // The check is needed because an empty string is found in every name: without it, clearing
        // the field would list all things.
        if (!wanted.empty())
            std::ranges::copy_if(
                anyItems_, std::back_inserter(found), [&](const AnyItem& thing)
                { return StringExtensions::ToUpper(TextLocalExt::Name(thing)).find(wanted) != std::string::npos; });
        // Also called with nothing found, so that the rows of the last search do not stay.
        items_.ShowAll(found, *ItemPrefab, ItemRoot->GetObject(),
                       [](const AnyItem& thing, ChatItem2& row) { row.Show(thing); });
        ItemRoot->SetActive(true);
        HUITA(true);
    }

    void ChatObjectsController::UpdateMessages()
    {
        // The page works on its own list, from which a click can take a message without asking
        // ChatSaver for the messages again.
        chatMessages_ = ChatSaver::I().GetNoFreandsMessages();
        ShowMessages();
    }

    void ChatObjectsController::ShowMessages()
    {
        // The handler holds its own reference to the message, so it can still name it after the
        // list has let go of it. Showing the shortened list again is what takes the row away.
        noFreandsMessages_.ShowAll(chatMessages_, *chatUser, ItemRoot->GetObject(),
                                   [this](const Ref<ChatMessage>& message, ChatUserItemController& row)
                                   {
                                       row.Show(*message,
                                                [this, message]
                                                {
                                                    ChatSaver::I().Read(message->OwnerId);
                                                    std::erase(chatMessages_, message);
                                                    ShowMessages();
                                                    HUITA(true);
                                                });
                                   });
    }

    void ChatObjectsController::Click()
    {
        Page::Click();
        // There is a field just on a page of things, and not before Init has run. It lies outside
        // ItemRoot and so has to be switched here along with the page.
        if (search_)
            search_->SetActive(IsOpen());
    }
}
