#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "base/Result.h"
#include "platform/network/Cipher.h"
#include "platform/network/Codes.h"
#include "platform/network/Limits.h"
#include "platform/network/Table.h"

namespace Trelvane::Network
{
    // The server's end of all connections. A peer is named by a number that is never used again in this run, and keeps
    // it when his link is lost and he calls over another one: he is away meanwhile, and what he is sent waits for him.
    // Derive from it and answer; every call comes from inside Service, on its thread.
    class Server
    {
    public:
        using PeerId = uint64_t;

        virtual ~Server();
        Server(const Server&) = delete;

        // Waits for peers that call, at most so long, and handles what has arrived: a request of each in turn, until it
        // has taken some 20 ms.
        void Service(int milliseconds);

        void Reply(PeerId peer, uint8_t operation, int16_t returnCode, const std::string& debugText, Table parameters);
        void SendEvent(PeerId peer, uint8_t code, Table parameters);
        void Send(PeerId peer, const Message& message);
        void Flush();                         // what is queued leaves now, not with the next Service
        void Disconnect(PeerId peer);         // after what is queued has been delivered
        Address AddressOf(PeerId peer) const; // he may come back from another one
        size_t BacklogOf(PeerId peer) const;  // bytes that he has not read yet

    protected:
        // "address:port"; throws when the port cannot be taken.
        Server(const std::string& address, const ServerKeys& keys, const Limits& limits = {});

        // Who may enter at all: the table holds what the client's Authentication said.
        virtual bool IsWelcome(const Table& authentication) = 0;
        // A request of a peer that is in the lobby.
        virtual void OnRequest(PeerId peer, const Message& request) = 0;
        virtual void OnEntered(PeerId) {} // the lobby
        // What he has asked for in those seconds comes all at once.
        virtual void OnReturned(PeerId, double /*secondsAway*/) {}
        virtual void OnLeft(PeerId peer) = 0;
        virtual void OnDropped(PeerId, const std::string& /*why*/) {} // by this end; OnLeft follows

    private:
        struct State;
        struct Peer;

        Peer* FindPresent(PeerId peer);
        void Receive(Peer& peer, const std::vector<uint8_t>& data);
        void Greet(Peer& peer, const std::vector<uint8_t>& data);
        void TakeBack(Peer& caller, PeerId known, const std::vector<uint8_t>& call);
        bool MakeRoom(Address address);
        void Transmit(Peer& peer, const std::shared_ptr<const std::vector<uint8_t>>& sealed);
        void End(Peer& peer);
        void Drop(Peer& peer, const std::string& why);
        void Forget(PeerId peer);
        void Sweep();
        void Handle(Peer& peer, const Message& message);

        std::unique_ptr<State> state_;
    };
}
