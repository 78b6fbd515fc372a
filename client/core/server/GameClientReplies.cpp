/*
 * Turns the server's answers into client events and messages to the player. OnOperationResponse
 * reports authentication results itself and passes game answers to OnGameReply, which looks up the
 * request's Op in the table from Rows and runs the action found there. The actions read their
 * values through Value and Record, which throw when something is absent or unreadable. After the
 * action come the answer count and OnReply; a failed answer then goes on to the failure delegate,
 * the log and TellWhy, in that order.
 */
#include <stdexcept>

#include <fmt/ranges.h>

#include "client/core/player/PlayerModel.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/start/Parameters.h"
#include "client/dev/Fps.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/rewards/LootBoxesUIController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/Log.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/craft/BaseReciept.h"
#include "common/craft/CraftResult.h"
#include "common/equipment/BaseEquipment.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/craft/ShieldProgress.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/protocol/requests/DeviceStatistic.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/EnchatInfoResult.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/goals/Achivement.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/BaseTerra.h"

namespace Trelvane::Client
{
    namespace
    {
        using Reply = Network::Message;
        using Delegates = ClientDelegates;
        using Action = std::function<void(GameClient&, const Reply&)>;

        // What the client does with the answer to one kind of request.
        struct ReplyRow
        {
            // Gets the client and the whole answer. With IsAlways set it also sees failed answers,
            // so it must cope with values that are not there, as OnPing does by asking HasPayload
            // first.
            Action OnSuccess;
            Delegates::Failed Delegates::* OnFailure = nullptr; // none: the failure is only logged
            bool IsAlways = false;                              // the action runs after a failure too
        };

        // Refusals that the player cannot see coming.
        void TellWhy(Op what, EErrorCode why)
        {
            // A failed landing is reported whatever the error, and only its wording depends on the
            // denial. The progress tree speaks up on a denial alone. For a goal the error code is
            // ignored: what counts is whether the player's loot boxes have reached the limit, and
            // being exactly at the limit is already full. Other requests end here without a
            // message.
            const bool isDenied = why == EErrorCode::OperationDenied;
            if (what == Op::GetTerra)
                LobbyMessages::Tell(isDenied ? "LandedTooOften" : "LandingFailed");
            else if ((what == Op::GetProgressTree || what == Op::ProgressTreeSelect) && isDenied)
                LobbyMessages::Tell("TreeGivesLater");
            else if (what == Op::GoalTake && PlayerModel::I->Player->Lootboxes >= MainConstants::LootboxesLimit)
                LobbyMessages::Tell("GoalNeedsRoom");
        }

        // Lists only the names of the keys, for the error text in Value; ToText is the one that
        // shows the values too.
        std::string NamesOfKeys(const Reply& reply)
        {
            std::vector<std::string> names;
            for (const auto& [key, value] : reply.Parameters)
                names.push_back(NameOf(static_cast<Key>(key)));
            return fmt::format("{}", fmt::join(names, ", "));
        }

        // Fetches a value that the answer must hold and throws when Find gives null, listing the
        // keys that did arrive. The result is a reference, not a copy, so use it while the reply
        // is still alive.
        template <class T>
        const T& Value(const Reply& reply, Key key)
        {
            const auto* value = Network::Find<T>(reply.Parameters, ToNumber(key));
            if (!value)
                throw std::runtime_error("No " + (key == Key::BsonData ? "bson" : NameOf(key)) +
                                         " in OperationResponse: " + NamesOfKeys(reply));
            return *value;
        }

        // Turns a failed decoding into an exception that carries the decoder's error text, so
        // callers need no check of their own.
        template <class T>
        T Decode(const Network::Bytes& bytes)
        {
            auto record = Serialization::FromBsonA<T>(bytes);
            if (!record)
                throw std::runtime_error(record.Error());
            // The record is a local about to end, so its value is moved out instead of copied.
            return *std::move(record);
        }

        // Throws in two cases: the key is missing (from Value) or its bytes cannot be decoded
        // (from Decode).
        template <class T>
        T Record(const Reply& reply, Key key)
        {
            return Decode<T>(Value<Network::Bytes>(reply, key));
        }

        // Looks only for the presence of the bytes and does not decode them, so GetBsonData can
        // still throw after a true result.
        bool HasPayload(const Reply& reply)
        {
            return Network::Find<Network::Bytes>(reply.Parameters, ToNumber(Key::BsonData));
        }

        template <class T>
        T GetBsonData(const Reply& reply)
        {
            return Record<T>(reply, Key::BsonData);
        }

        // The lambda keeps a pointer to a member, not a client. The client comes in with each
        // call, which lets one static table serve every GameClient.
        Action Raise(Delegates::Done Delegates::* delegate)
        {
            return [=](GameClient& game, const Reply&) { (game.*delegate)(); };
        }

        // A missing text throws in Value, so the event is never raised with a made-up empty
        // string.
        Action RaiseText(Event<const std::string&> Delegates::* delegate, Key key)
        {
            return [=](GameClient& game, const Reply& reply) { (game.*delegate)(Value<std::string>(reply, key)); };
        }

        // The keys must be given in the order of the delegate's arguments. Both are strings, so
        // the compiler would not notice a swap.
        Action RaiseTexts(Event<const std::string&, const std::string&> Delegates::* delegate, Key first, Key second)
        {
            return [=](GameClient& game, const Reply& reply)
            { (game.*delegate)(Value<std::string>(reply, first), Value<std::string>(reply, second)); };
        }

        // T is deduced from the delegate's signature, so a table row needs no type, and changing
        // the event's argument changes what gets decoded.
        template <class T>
        Action RaiseRecord(Event<const T&> Delegates::* delegate, Key key)
        {
            return [=](GameClient& game, const Reply& reply) { (game.*delegate)(Record<T>(reply, key)); };
        }

        // Raises with the list that the record holds.
        template <class Container, class List>
        Action RaiseList(Event<const List&> Delegates::* delegate, List Container::* list, Key key)
        {
            return [=](GameClient& game, const Reply& reply)
            {
                // The container lives only until the event returns. Listeners get a reference into
                // it and must copy whatever they want to keep.
                const auto container = Record<Container>(reply, key);
                (game.*delegate)(container.*list);
            };
        }

        // Says what the answer held when something goes wrong with it.
        Action Explained(Action action)
        {
            // Wraps an action so that its exception is thrown again with the answer's parameters
            // added on a new line. Listeners run inside the action, so their exceptions get the
            // same text. The new exception is a plain runtime_error, whatever type the first one
            // had.
            return [=](GameClient& game, const Reply& reply)
            {
                try
                {
                    action(game, reply);
                }
                catch (const std::exception& failure)
                {
                    throw std::runtime_error(std::string(failure.what()) + "\n" + GameClient::ToText(reply.Parameters));
                }
            };
        }

        void OnSelected(GameClient& game, const Reply& reply)
        {
            // The model is told first, so listeners to the event find the new character already
            // selected there.
            PlayerModel::I->OnSelectCharacter(Value<std::string>(reply, Key::Name));
            game.OnCharacterSelected();
        }

        void OnDestroyed(GameClient& game, const Reply& reply)
        {
            try
            {
                game.OnDestroyEquipmentResult(Record<DestroyEquipmentResult>(reply, Key::DestroyedEquipmentDataResult));
            }
            catch (const std::exception&) // whoever waits for it asks again; nobody wants to hear of it
            {
            }
        }

        // Both the item and the side are read before the event is raised, so an answer that lacks
        // either one throws and no listener hears half a prize. The side arrives as an int and is
        // cast to SideE.
        void OnShieldPrize(GameClient& game, const Reply& reply)
        {
            const auto prize = Record<Ref<BaseEquipment>>(reply, Key::Item);
            game.OnGetShieldProgressPrize(static_cast<SideE>(Value<int>(reply, Key::ShieldProgressSide)), prize);
        }

        void OnPing(GameClient& game, const Reply& reply)
        {
            // This row also runs after a failure, when there may be nothing to decode. Ping and
            // PingTime then keep their last values.
            if (!HasPayload(reply))
                return;
            game.Ping = GetBsonData<Ping>(reply);
            // The time passed since the send time held in the record: sent at 40 and handled at 43
            // gives 3. The record has to be stored first, since SendTime is read from it, and both
            // times must come from the same clock.
            game.PingTime = Times::TimeFromStartup - game.Ping.SendTime;
        }

        // Who is back on his land hears what stands there.
        void OnCommandDone(GameClient&, const Reply& reply)
        {
            // An answer without a payload, or one that comes while there is no map generator, is
            // dropped before anything is decoded.
            if (HasPayload(reply) && GlobalMapGenerator2::I)
                GlobalMapGenerator2::I->CatchUp(*GetBsonData<Ref<BaseTerra>>(reply));
        }

        void OnPlayerInfo(GameClient& game, const Reply& reply)
        {
            // The row runs after failures as well, but without a payload no event is raised, so
            // listeners cannot count on hearing back from each request.
            if (HasPayload(reply))
                game.OnPlayerInfo(GetBsonData<PlayerInfo>(reply));
        }

        void OnLootboxes(GameClient&, const Reply& reply)
        {
            // Since the list was asked for, a talk may have begun, or the player have gone on to another page.
            if (TaskMapQuestControllerSingle::IsDialogShown() || !LootBoxesUIController::IsListWanted())
                return;
            // Kept by value, because the decoded container is a temporary that ends with this
            // statement.
            const auto boxes = GetBsonData<ListContainer<Ref<Lootbox>>>(reply).List;
            // A list with boxes is shown if the window exists. An empty one closes the current UI
            // instead, as there is nothing to show.
            if (!boxes.empty())
            {
                if (const auto window = UIObjects::Lootboxes())
                    window->Show(boxes);
            }
            else if (UIPlayController::I)
                UIPlayController::I->CloseCurrentUI();
        }

        void OnStatistics(GameClient&, const Reply& reply)
        {
            Fps::ShowStat(GetBsonData<ListContainer<Ref<DeviceStatistic>>>(reply).List);
        }

        void OnCraftWeapon(GameClient& game, const Reply& reply)
        {
            // The event carries the server's text alone. As the row runs after failures too, a
            // listener is not told here whether the request succeeded.
            game.OnCraftWeapon(reply.DebugText);
        }

        void OnHealthTimer(GameClient& game, const Reply& reply)
        {
            game.OnRecieveCraftHealthTimer(Value<double>(reply, Key::CraftHealthTimer));
        }

        // The table is built on the first call and shared from then on. An Op without a row is
        // allowed: its answers are still counted and passed to OnReply, and its failures logged.
        // For Op::Login, success raises OnLogged, while a failure raises OnLoggedFailed with the
        // error code. A third value of true makes the action run in both cases.
        const OrderedMap<Op, ReplyRow>& Rows()
        {
            using D = Delegates;
            // Most crafting requests, and the achievements list, share this one failure delegate,
            // so its listeners cannot tell from the event which request failed.
            constexpr auto recipe = &D::OnGetRecieptFailed;
            // clang-format off
            static const OrderedMap<Op, ReplyRow> rows{
                {Op::Registration,        {Raise(&D::OnRegistretedSuccess),       &D::OnRegistretedFailed}},
                {Op::Login,               {Raise(&D::OnLogged),                   &D::OnLoggedFailed}},
                {Op::GetProfile,          {Raise(&D::OnProfileSent),              &D::OnProfileSentFailed}},
                {Op::CreateCharacter,     {Raise(&D::OnCharacterCreated),         &D::OnCharacterCreatedFailed}},
                {Op::RemoveCharacter,     {Raise(&D::OnCharacterRemoved),         &D::OnCharacterRemovedFailed}},
                {Op::TryWearEquipment,    {RaiseText(&D::OnEquipmentWearSuccess, Key::EquipmentId),
                                                                                  &D::OnEquipmentWearFailed}},
                {Op::TryUnwearEquipment,  {RaiseText(&D::OnEquipmentUnWearSuccess, Key::EquipmentId),
                                                                                  &D::OnEquipmentUnWearFailed}},
                {Op::GetLots,             {Raise(&D::OnLotsListSent),             &D::OnLotsListSentFailed}},
                {Op::TryBuyLot,           {Raise(&D::OnBuyLot),                   &D::OnBuyLotFailed}},
                {Op::PublishLot,          {Raise(&D::OnLotPublished),             &D::OnLotPublishedFailed}},
                {Op::UnpublishLot,        {Raise(&D::OnLotUnpublished),           &D::OnLotUnpublishedFailed}},
                {Op::SelectCharacter,     {OnSelected,                            &D::OnCharacterSelectedFailed}},
                {Op::GetInventory,        {Raise(&D::OnInventoryDataSent),        &D::OnInventoryDataSentFailed}},
                {Op::DestroyEquipment,    {OnDestroyed,                           &D::OnDestroyEquipmentResultFailed}},
                {Op::CreateArmor,         {RaiseTexts(&D::OnArmorCreated, Key::EquipmentId, Key::RecieptId),
                                                                                  &D::OnArmorCreatedFailed}},
                {Op::EnchantEquipment,    {RaiseRecord(&D::OnEnchantSuccess, Key::BsonData),
                                                                                  &D::OnEnchantFailed}},
                {Op::SellElement,         {Raise(&D::OnSellElementResult),        &D::OnSellElementResultFailed}},
                {Op::OrderElement,        {Raise(&D::OnOrderElementResult),       &D::OnOrderElementResultFailed}},
                {Op::GetElementsOrders,   {Raise(&D::OnElementsOrderResult),      &D::OnElementsOrderResultFailed}},
                {Op::ReceiveElement,      {Raise(&D::OnReceiveElementResult),     &D::OnReceiveElementResultFailed}},
                {Op::Logout,              {Raise(&D::OnLogOut),                   &D::OnLogOutFailed}},
                {Op::GetReciept,          {RaiseRecord(&D::OnGetRecieptResult, Key::RecieptData), recipe}},
                {Op::AddClass,            {Raise(&D::OnClassAddedResult),         &D::OnClassAddFailResult}},
                {Op::RemoveClass,         {Raise(&D::OnClassRemovedResult),       &D::OnClassRemoveFailResult}},
                {Op::AddAbility,          {Raise(&D::OnAddAbilityResult),         &D::OnAddAbilityFailResult}},
                {Op::RemoveAbility,       {Raise(&D::OnRemoveAbilityResult),      &D::OnRemoveAbilityFailResult}},
                {Op::SetCraftExperience,  {Raise(&D::OnSetCraftExperienceResult), &D::OnSetCraftExperienceFailResult}},
                {Op::GetReciepts,         {RaiseList(&D::OnGetRecieptsResult, &RecieptsContainer::Reciepts,
                                                     Key::RecieptsData), recipe}},
                {Op::CraftQuestComplete,  {Raise(&D::OnQuestReceptCompeled), recipe}},
                {Op::CraftQuestNext,      {RaiseRecord(&D::OnGetNextQuest, Key::NextCraftQuest), recipe}},
                {Op::StartReciept,        {Explained(RaiseRecord(&D::OnStartCraft, Key::StartReciept)), recipe}},
                {Op::EndReciept,          {RaiseRecord(&D::OnEndCraft, Key::EndReciept), recipe}},
                {Op::GetCraftHealthTimer, {OnHealthTimer}},
                {Op::TakeShieldPrize,     {Explained(OnShieldPrize), recipe}},
                {Op::CraftWeapon,         {OnCraftWeapon, nullptr, true}},
                {Op::ExecuteServerCommand, {RaiseText(&D::OnServerGetWiped, Key::ServerAnswer)}},
                {Op::GetAchivements,      {RaiseList(&D::OnGetAchivements, &AchivementListContainer::Achivements,
                                                     Key::AchivementLsit), recipe}},
                {Op::GetTaskList,         {RaiseList(&D::OnGetTaskList, &TaksListContainer::List, Key::TaskList)}},
                {Op::Ping,                {OnPing, nullptr, true}},
                {Op::DeviceStatisticGet,  {OnStatistics}},
                {Op::ChangeLogin,         {RaiseTexts(&D::OnChangeLogin, Key::LoginReg, Key::Password),
                                                                                  &D::OnRegistretedFailed}},
                {Op::GetLootboxes,        {OnLootboxes}},
                {Op::AddBonus,            {OnCommandDone}},
                {Op::GetPlayerInfo,       {OnPlayerInfo, nullptr, true}},
                {Op::BuyCraftMelt,        {Raise(&D::OnBuyForCraftMeltOk)}},
            };
            // clang-format on
            return rows;
        }

        // Writes the request, the name of the error and the server's own text in one line. It
        // takes the request as an argument because the answer may lack a control code.
        void LogFailure(Op request, const Reply& reply)
        {
            Log::Error(fmt::format("{0} failed: {1} - {2}", NameOf(request),
                                   NameOf(static_cast<EErrorCode>(reply.ReturnCode)), reply.DebugText));
        }
    }

    // Makes a JSON object of key names and values for error texts. An empty value becomes "", and
    // bytes are given by size only, so 300 of them read "300 bytes".
    std::string GameClient::ToText(const Network::Table& parameters)
    {
        OrderedMap<std::string, std::string> texts;
        for (const auto& [key, value] : parameters)
            texts[NameOf(static_cast<Key>(key))] = std::visit(
                []<class T>(const T& held) -> std::string
                {
                    // The branches are chosen at compile time for each type the variant can hold,
                    // so the general format call is never built for empty values or bytes.
                    if constexpr (std::is_same_v<T, std::monostate>)
                        return "";
                    else if constexpr (std::is_same_v<T, Network::Bytes>)
                        return fmt::format("{} bytes", held.size());
                    else
                        return fmt::format("{}", held);
                },
                value);
        return Serialization::ToJson(texts);
    }

    void GameClient::OnOperationResponse(const Network::Message& reply)
    {
        if (reply.Code == Network::Operation::Game)
            return OnGameReply(reply);
        // Answers that are neither game replies nor authentication end here unheeded.
        if (reply.Code != Network::Operation::Authenticate)
            return;
        if (reply.ReturnCode == Network::InvalidAuthentication)
            DebugReturn(Network::EDebugLevel::Error, "InvalidAuthentication");
        else if (reply.ReturnCode != 0)
            DebugReturn(Network::EDebugLevel::Error,
                        "Authentication failed at " + ServerAddress() + ": " + reply.DebugText);
        // Written for each authentication answer, so a refused one leaves both an error and this
        // line.
        DebugReturn(Network::EDebugLevel::Info, fmt::format("Authenticate: {} {}", reply.ReturnCode, reply.DebugText));
    }

    void GameClient::OnGameReply(const Network::Message& reply)
    {
        const bool isDone = reply.ReturnCode == 0;
        // The Op of the request comes back as an int under ControlCode. It may be absent, so each
        // later use of code has to be guarded.
        const auto* code = Network::Find<int>(reply.Parameters, ToNumber(Key::ControlCode));
        const auto* row = code ? Rows().TryGet(static_cast<Op>(*code)) : nullptr;
        // The action comes before the count and OnReply, so an exception from it leaves the method
        // ahead of both.
        if (row && (isDone || row->IsAlways))
            row->OnSuccess(*this, reply);
        if (code)
        {
            // Counted for success and failure alike, and for requests that have no row.
            ++RequestCounts::Counts[static_cast<Op>(*code)].Answered;
            OnReply(static_cast<Op>(*code), isDone);
        }
        if (isDone)
            return;
        // A row may have no failure delegate, and a null member pointer must not be followed,
        // hence the second test.
        if (row && row->OnFailure)
            (this->*row->OnFailure)(static_cast<EErrorCode>(reply.ReturnCode));
        // Without a control code the message's own Code is logged in its place.
        LogFailure(static_cast<Op>(code ? *code : reply.Code), reply);
        // Only a failed landing has to tell the map generator that no map is coming.
        if (code && static_cast<Op>(*code) == Op::GetTerra)
            GlobalMapGenerator2::OnMapNotLoad();
        if (code)
            TellWhy(static_cast<Op>(*code), static_cast<EErrorCode>(reply.ReturnCode));
    }
}
