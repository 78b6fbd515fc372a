// The armoury's list with 2,000 pieces: it has to open within 50 ms, take another order or a filter within 16 ms, and
// scroll at the cost of the rows that are seen. A chat with 5,000 stored messages opens within 50 ms, too. The map of
// the neighbours with all its players is drawn anew within 16 ms.

#include <cstdio>

#include "Measure.h"
#include "TemporaryFolder.h"
#include "client/chat/messages/ChatSendController.h"
#include "client/core/Dock.h"
#include "client/core/player/ChatSaver.h"
#include "client/core/player/FolderSave.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/armory/ArmorySort.h"
#include "client/heroes/armory/ArmoryTraits.h"
#include "client/heroes/items/EquipmentListController.h"
#include "client/heroes/items/EquipmentShowController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/NewHero.h"
#include "common/protocol/people/ChatMessage.h"
#include "common/protocol/people/ChatMessages.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Folders.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/screen/Window.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr size_t Count = 2000;

        // Goes round the list of kinds and the four rarities: piece 5 has rarity 1. The list of
        // kinds must not be empty, as its size is the divisor.
        std::vector<ArmorItem> Hoard()
        {
            const auto& kinds = BaseWeaponTypes::WeaponsList();
            std::vector<ArmorItem> entries;
            for (size_t i = 0; i < Count; ++i)
            {
                const auto weapon = kinds[i % kinds.size()]->ToWeapon(static_cast<ERarety>(i % 4), 0);
                entries.push_back({.Price = weapon->Price, .Item = weapon});
            }
            return entries;
        }

        // Builds the list by hand from its template. The object is switched off while the
        // component gets its parts and on again when all are set, so it does not become active
        // half filled. "Rows" has to be in the template, as the result is used unchecked.
        EquipmentListController& MakeList(Object& canvas)
        {
            auto& object = *Clone(Templates::Find("UI/Items/List"), {.Parent = &canvas});
            object.GetComponent<Rectangle>()->Fill();
            object.SetActive(false);
            auto& list = object.AddComponent<EquipmentListController>();
            list.ItemListScroll = object.GetComponent<ScrollView>();
            list.ItemList = object.FindBelow("Rows")->GetComponent<Rectangle>();
            list.ItemPrefab = Templates::Find("UI/Items/ArmoryCard")->GetComponent<EquipmentShowController>();
            list.Columns = 5;
            list.RowHeight = 200;
            object.SetActive(true);
            return list;
        }

        // Takes the time in microseconds but the limit in milliseconds: 49,000 us is printed as
        // 49.000 and holds against 50. A time equal to the limit fails.
        bool Holds(const char* what, double microseconds, double mostMilliseconds)
        {
            std::printf("%-20s %8.3f ms of %g\n", what, microseconds / 1000, mostMilliseconds);
            return microseconds / 1000 < mostMilliseconds;
        }

        constexpr int Said = 5000;

        // Every fifth message is from "me", the id under which the history is opened, so the chat
        // shows both own and foreign ones. Ids and times rise with the number, so no two messages
        // are alike.
        void FillChat()
        {
            std::vector<Ref<ChatMessage>> messages;
            for (int i = 0; i < Said; ++i)
            {
                auto message = MakeRef<ChatMessage>();
                message->_id = std::to_string(i);
                message->Type = EMessageType::World;
                message->Reciver = ChatMessages::World;
                message->OwnerId = i % 5 ? "somebody" : "me";
                message->Name = "Veledra";
                message->Time = i;
                message->Text =
                    fmt::format("{0}: who comes with me to the old harvesters behind the ridge tonight?", i);
                messages.push_back(std::move(message));
            }
            ChatSaver::I().OnReciveMessage(messages);
        }

        // From the file to the rows.
        bool OpenChat(Interface& interface, Object& canvas)
        {
            // Has to come before FillChat, so that the messages land in the history of this
            // player.
            FolderSave::SetPathId("me");
            FillChat();
            auto& box = *Clone(&Templates::Get<ChatSendController>("Prefabs/UIObjects/ChatSendController"),
                               {.Parent = &canvas});
            const auto open = [&]
            {
                FolderSave::SetPathId("other"); // with another player the histories are forgotten
                // The result is not used: the call is made for its effect, while the other player
                // is set. Without the detour through that player, the later rounds would find the
                // history still in memory and not read the file.
                ChatSaver::I().Unread();
                FolderSave::SetPathId("me");
                box.SetUser(ChatMessages::World);
                interface.Arrange();
            };
            open();
            // Checked after one opening: of the 5,000 stored messages the box must hold exactly
            // its maximum, so that a fast time does not come from an empty chat.
            const bool holds = box.All.size() == ChatSendController::MaxsMessagesCount;
            const bool isQuick = Holds("a chat", Microseconds(open), 50);
            box.GetObject().DestroyNow();
            // Both count, and the time has been printed even if the number of messages was wrong.
            return isQuick && holds;
        }

        // As at every event that shows it, with the frame in which the old things go.
        bool DrawMapAnew(FrameLoop& loop, Interface& interface)
        {
            const auto map = SocialMapSample::Create(ELocation::L5Kovcheg, SocialMapPlayers::PlayersLimit);
            map->LoadWayOfMonster();
            // One person of the map is made the player's own: it gets the model's id, and the
            // player gets the map's id. The check below relies on this.
            const auto own = map->Players.front()->Players.front();
            PlayerModel::I->Player->SocialMap = map->_id;
            own->Id = PlayerModel::Id();
            Clone(&Templates::Get<SocialMapUIController>("Prefabs/UIObjects/SocialMapUIController"))->SetActive(true);
            const auto draw = [&]
            {
                ServerController::Game->OnSocialMap(map);
                loop.RunFrame();
                interface.Arrange();
            };
            // Draws once ahead of the measurement, so that the timed rounds all replace a map that
            // is already there.
            draw();
            // Shows that the controller took in the map and found the own player in it; otherwise
            // a quick time would mean nothing.
            const bool holds = SocialMapUIController::PlayerCurrent == own;
            return Holds("the neighbours' map", Microseconds(draw), 16) && holds;
        }

        // Sets up a client without a server, then checks the list, the chat and the map in turn.
        // The order matters: each part uses what is set up above it.
        int Run()
        {
            const auto window = Window::Open({"Screens", 1280, 720, true});
            // Without a window nothing can be measured: prints the reason and ends with 1, by way
            // of the comma operator.
            if (!window)
                return std::puts(window.Error().c_str()), 1;
            FrameLoop loop(1.0f / 60);
            Input input;
            Interface interface(**window);
            Clone(Templates::Find("Looks"));
            Common::TextLocalExt::Init(&Common::FileResource::Load);
            const TemporaryFolder folder;
            // The data folder is set before FolderSave starts, so that what the benchmark saves
            // goes to the temporary folder.
            Folders::SetData(folder.Path());
            FolderSave::Init();
            ServerController::Game = MakeRef<GameClient>();
            auto& model = Object::Create().AddComponent<PlayerModel>();
            // The same id as in FillChat and OpenChat.
            model.Player->_id = "me";
            model.Character = *NewHero{"Veledra", EMob::Geox, EHeroClass::Ranger}.AddTo(*model.Player);
            Object::Create().AddComponent<Dock>();
            auto& canvas = Object::Create("Canvas").AddComponent<Canvas>().GetObject();

            const auto hoard = Hoard();
            // Takes the entries by value, so each call sorts a copy and the hoard keeps its order
            // for the next round. OnLateFrame is called by hand, as no frame of the loop runs
            // here, and Arrange comes last to lay out what it has made.
            const auto show = [&](EquipmentListController& list, std::vector<ArmorItem> entries, ESort sort)
            {
                ArmorySort::Order(entries, sort, 1, *model.Character);
                list.FillItemsEquipmentTo(std::move(entries));
                list.OnLateFrame();
                interface.Arrange();
            };
            // The time covers making the list, filling it and destroying it again, so that each
            // round opens a new one.
            const auto open = [&]
            {
                auto& list = MakeList(canvas);
                show(list, hoard, ESort::Type);
                list.GetObject().DestroyNow();
            };
            bool holds = Holds("opening", Microseconds(open), 50);

            // One list serves the filter, the order and the scrolling, as these are changes to a
            // list that is already open.
            auto& list = MakeList(canvas);
            // The trait is taken once, from the first piece, so at least that one always passes.
            // Each round starts from the whole hoard, and the copying is part of the time.
            const auto filter = [&, trait = ArmoryTraits::Of(*hoard.front().Item)]
            {
                auto entries = hoard;
                std::erase_if(entries, [&](const ArmorItem& entry) { return ArmoryTraits::Of(*entry.Item) != trait; });
                show(list, std::move(entries), ESort::Type);
            };
            holds &= Holds("a filter", Microseconds(filter), 16);
            // Also puts all 2,000 pieces back after the filter, which the scrolling below needs.
            holds &= Holds("an order", Microseconds([&] { show(list, hoard, ESort::Main); }), 16);
            const auto scroll = [&]
            {
                // Moves on by one row each round and never back. 2,000 pieces in 5 columns are 400
                // rows, more than the 300 rounds that Microseconds runs at most. With fewer pieces
                // or more columns, the later rounds could run past the end.
                list.ItemList->SetPosition(list.ItemList->Position() + Vector2{0, list.RowHeight + list.Spacing});
                list.OnLateFrame();
                interface.Arrange();
            };
            // Written with &= and not &&, so that a failed check does not keep the later ones from
            // running and printing.
            holds &= Holds("a row of scrolling", Microseconds(scroll), 2);
            // Gone before the chat and the map are measured, so that Arrange no longer has its
            // rows to lay out.
            list.GetObject().DestroyNow();
            holds &= OpenChat(interface, canvas);
            holds &= DrawMapAnew(loop, interface);
            return holds ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Client::Run();
}
