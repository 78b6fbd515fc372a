#pragma once

#include <cstddef>
#include <cstdint>

#include "base/Enum.h"

namespace Trelvane::Network
{
    // Where a client stands on its way to the server. Connected, authenticated and in the lobby it can play.
    ENUM(EClientState, int, Uninitialized, Connecting, Connected, Authenticating, Authenticated, JoinedLobby,
         Disconnecting = 15, Disconnected)

    // What happened to the connection itself.
    ENUM(EStatusCode, int, Connect = 1024, Disconnect = 1025)

    ENUM(EDebugLevel, int, Off, Error, Warning, Info, All)

    // Operations of the connection. Everything that belongs to the game is a request of the code Game.
    namespace Operation
    {
        inline constexpr uint8_t Game = 0;
        inline constexpr uint8_t JoinLobby = 229;
        inline constexpr uint8_t Authenticate = 230;
    }

    // Keys in the table of an authentication; the custom name and value pairs follow as texts "name=value".
    namespace AuthenticationKey
    {
        inline constexpr uint8_t UserId = 1;
        inline constexpr uint8_t NickName = 2;
        inline constexpr uint8_t AppVersion = 3;
        inline constexpr uint8_t FirstPair = 10;
    }

    inline constexpr int16_t InvalidAuthentication = 32767;

    inline constexpr size_t Channels = 1;
    inline constexpr size_t LongestRequest = 1u << 20; // bytes that a server takes from a client in one piece
    inline constexpr size_t LongestAnswer = 32u << 20; // and a client from its server
    inline constexpr uint32_t SilenceEnds = 60'000;    // milliseconds without a sign of life that end a conversation

    // What the library tells of a link that the other end has cut.
    enum ECut : uint32_t
    {
        CallAgain, // also of a link that got lost
        Over       // the conversation has ended, or there never was one
    };
}
