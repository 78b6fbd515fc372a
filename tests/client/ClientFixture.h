/*
 * Sets up a logged-in client without a connection, in a temporary data folder, and clears the
 * static state afterwards. Receive hands events to the client's own OnEvent, as tables of
 * parameters or as records turned into BSON. Tests watch the outcome through Model, through
 * handlers joined with Listen or Count, and through the error lines kept in Errors.
 */
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "client/core/Statics.h"
#include "client/core/player/FolderSave.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/player/Player.h"
#include "common/protocol/EventCode.h"
#include "common/protocol/Serialization.h"
#include "common/util/Saver.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    // A client that is logged in, without server and screens. What the server would send is handed to it.
    class ClientFixture : public testing::Test
    {
    protected:
        using Key = EParameterCode;

        ClientFixture()
        {
            Folders::SetData(folder_.Path());
            FolderSave::Init();
            ServerController::Game = game_;
            Object::Create().AddComponent<PlayerModel>();
            Model().Player->_id = "me";
            // Joined last, so errors logged by the setup above do not get into Errors.
            Listen(EngineLog::OnLine,
                   [this](ELogLevel level, const std::string& line)
                   {
                       if (level == ELogLevel::Error)
                           Errors.push_back(line);
                   });
        }

        ~ClientFixture() override
        {
            // Handlers may point into this fixture, as the one for the engine's log does, and that
            // event outlives it; so they leave while the members still exist.
            for (const auto& leave : leave_)
                leave();
            Statics::Reset(Statics::EScope::Run);
            Saver::I = nullptr;
            Preferences::DeleteAll();
            Folders::SetData("");
        }

        static PlayerModel& Model() { return *PlayerModel::I; }
        GameClient& Game() { return *game_; }

        void Receive(EventCode code, Network::Table values)
        {
            game_->OnEvent({.Kind = Network::EMessage::Event, .Code = ToNumber(code), .Parameters = std::move(values)});
        }

        template <class Record>
        void Receive(EventCode code, const Record& record, Key key = Key::BsonData)
        {
            // The overload for tables is no template and so is preferred here; this call does not
            // come back to itself.
            Receive(code, Network::Table{{ToNumber(key), Serialization::ToBsonA(record)}});
        }

        // Until the end of the test.
        template <class Event, class Handler>
        void Listen(Event& event, Handler handler)
        {
            // The same handler is kept for Remove. The event is held by reference, so it must live
            // until the fixture's destructor has run.
            const typename Event::Handler kept(handler);
            event.Add(kept);
            leave_.push_back([&event, kept] { event.Remove(kept); });
        }

        // Counts the calls of an event that tells nothing.
        Ref<int> Count(Event<>& event)
        {
            // Shared with the handler, so the counter lives as long as either the test or the
            // event holds it.
            auto count = MakeRef<int>(0);
            Listen(event, [count] { ++*count; });
            return count;
        }

        std::vector<std::string> Errors; // lines of the engine's log

    private:
        // Makes OnEvent public, so that Receive can call it directly.
        struct OpenClient : GameClient
        {
            using GameClient::OnEvent;
        };

        TemporaryFolder folder_;
        std::vector<std::function<void()>> leave_;
        Ref<OpenClient> game_ = MakeRef<OpenClient>();
        FrameLoop loop_{0.1F};
    };
}
