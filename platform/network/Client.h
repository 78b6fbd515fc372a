#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/network/Cipher.h"
#include "platform/network/Codes.h"
#include "platform/network/Table.h"

namespace Trelvane::Network
{
    // Who connects. The name and value pairs are checked by the server's own settings.
    struct Authentication
    {
        std::string UserId;
        std::vector<std::pair<std::string, std::string>> Parameters;
    };

    // A server, and the key by which it proves to be that one.
    struct Endpoint
    {
        std::string Address; // "host:port"
        Key PublicKey{};
    };

    // One connection to a game server over reliable UDP. A thread of its own keeps it alive while the program is
    // busy, and goes on over a new link when one is lost; everything that arrives is handed over inside Service, on the
    // caller's thread. A client derives from it and overrides the four calls below.
    class Client
    {
    public:
        Client();
        virtual ~Client();
        Client(const Client&) = delete;

        bool AutoJoinLobby = true;
        int DisconnectTimeout = 60'000; // milliseconds without a sign of life that end the connection
        std::function<void(EClientState)> OnStateChange;

        // Starts connecting: the state goes on to JoinedLobby, or to Disconnected when that fails.
        void Connect(const Endpoint& server, const std::string& appVersion, const std::string& nickName,
                     const Authentication& authentication);
        void Disconnect();

        // Ends the thread as well; the next Connect starts it again.
        void StopThread();

        // Sends what is queued and hands over what has arrived.
        void Service();

        // False when it is not sent: without a connection, or a request of the game before the lobby is joined.
        bool SendOperation(uint8_t code, Table parameters);

        EClientState State() const { return state_; }
        bool IsConnected() const
        {
            return state_ != EClientState::Uninitialized && state_ != EClientState::Disconnected;
        }
        bool IsAway() const; // in the lobby, but the server has not been heard for some seconds; nothing is lost by it
        const std::string& ServerAddress() const { return serverAddress_; }

    protected:
        virtual void DebugReturn(EDebugLevel level, const std::string& message);
        virtual void OnOperationResponse(const Message& reply);
        virtual void OnStatusChanged(EStatusCode status);
        virtual void OnEvent(const Message& event);

    private:
        struct Worker;

        void Change(EClientState state);
        void Authenticate();
        void Handle(Message message);

        std::unique_ptr<Worker> worker_;
        EClientState state_ = EClientState::Uninitialized;
        std::string serverAddress_;
        Table authentication_;
    };

    // Tells whether a server answers there within the time.
    bool Answers(const std::string& address, int milliseconds);
}
