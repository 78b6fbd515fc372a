/*
 * Ties notices, rules, debug data and connection events to their handlers. Little of it touches
 * the player model: notices go out through GameEvents or the game client, and the rest ends in
 * static fields or in a debug window if one exists. Byte payloads are forwarded undecoded, while
 * an Info message is first put into the player's language. A group of codes at the end has rows
 * that do nothing.
 */
#include "client/core/DebugController.h"
#include "client/core/server/ServerEvents.h"
#include "client/dev/Fps.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/IEntity.h"
#include "common/protocol/people/News.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/ListContainer.h"

namespace Trelvane::Client
{
    using Key = EParameterCode;

    namespace
    {
        void Ignore(const ServerEvent&) {}

        // As they came: nobody here reads them.
        EventHandler TellBytes(Key key)
        {
            // Both rows built here end in the same OnNotificationEvent, which gets the bytes but
            // not the key they came under. The key is bound when the table is built, so the lambda
            // needs no capture.
            return WithValue<Network::Bytes>([](auto& e, auto& bytes) { e.Game.OnNotificationEvent(bytes); }, key);
        }

        // Writes the rules to the log before handing them on. Two rules give four lines: the
        // title, "Rules count = 2" and one "Item = " line for each name.
        void ShowRules(const ServerEvent& e, const ListContainer<Ref<IEntity>>& rules)
        {
            Log::ShowLog("UpdateRules", true);
            Log::ShowLog("Rules count = " + std::to_string(rules.List.size()), true);
            for (const auto& rule : rules.List)
                Log::ShowLog("Item = " + rule->Name, true);
            e.Game.OnUpdateRules(rules.List);
        }
    }

    EventRows ServerEvents::Notifications()
    {
        // clang-format off
        return {
            {EventCode::Notification,      TellBytes(Key::NotificationData)},
            {EventCode::Craft,             TellBytes(Key::Craft)},
            {EventCode::Info,              With<InfoMessage>([](auto&, auto& sent)
            {
                // Only the text is translated; From is kept as it was sent. The listeners and the
                // banner share this one copy, so they show the same words.
                const InfoMessage message{sent.From, News::InLanguage(sent.Message)};
                // Raised whether or not the world interface exists; only the banner below depends
                // on that.
                GameEvents::RiseNotification(message);
                if (!UIPlayController::I) // who hears it there otherwise: the banner waits for him
                    UIPlayController::ShowNotification(message);
            })},
            {EventCode::InfoSimple,        WithValue<std::string>([](auto&, auto& text) { GameEvents::RiseNotification(text); })},
            {EventCode::UpdateRules,       With<ListContainer<Ref<IEntity>>>(ShowRules)},
            {EventCode::DebugData,         With<DebugData>([](auto&, auto& data) { if (DebugController::I) DebugController::I->Show(data); })},
            {EventCode::PlayersCount,      With<PlayersCount>([](auto&, auto& count) { Fps::PlayersCount = count; })},

            {EventCode::GameServerOffline, [](const ServerEvent&) { DisconnectController::IsReplaced = true; }},

            // The connection's own, and the answer to a request for the server's log.
            {EventCode::Log,               Ignore},
            {EventCode::AppStats,          Ignore},
            {EventCode::QueueState,        Ignore},
            {EventCode::GameListUpdate,    Ignore},
            {EventCode::GameList,          Ignore},
        };
        // clang-format on
    }
}
