#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>

#include "common/operations/OperationPartyAttack.h"
#include "common/player/GameState.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/terra/EMob.h"
#include "platform/network/Server.h"
#include "server/Profile.h"

namespace Trelvane::Server
{
    // The conversation that he leads, as far as it has got.
    struct Conversation
    {
        Common::EMob Npc{};
        Common::DialogCommand Current; // the line that he sees, and its answers
    };

    // Drones that were asked to clear a block. The change that removes it follows at once.
    struct Clearing
    {
        Common::DestroyRequest Block;
        bool IsPaid = false;
    };

    // A bonus that has blown up what lay around the hero. His client reports the blocks one by one.
    struct Blast
    {
        int At = 0; // global second
        int Blocks = 0;

        bool TryCount(int now)
        {
            constexpr int longest = 2, most = 40; // seconds, and blocks that lie so near
            return now <= At + longest && Blocks++ < most;
        }
    };

    // One connected client, whoever plays on it.
    struct Connection
    {
        Network::Server::PeerId Peer = 0;
        Network::Address From = 0;
        double LastKnown = 0;   // when it came or last was logged in, in seconds of the server's run
        bool IsWaiting = false; // for a request that takes longer
        bool IsGone = false;    // the connection has ended

        double Allowance = 0;             // requests that it may still send at once
        double Measured = 0;              // when that was, in seconds of the server's run
        double Worked = 0;                // seconds of the thread that it has taken lately
        size_t Unsent = 0;                // bytes of answers that wait for the end of this turn
        std::set<std::string> Unanswered; // logged already
    };

    // What begins anew whenever somebody logs in or out.
    struct Session : Connection
    {
        Ref<Profile> Me;         // who it has logged in as; none before
        Common::GameState Place; // the page that it shows
        bool IsInWorld = false;  // it has its map, and hears what happens there by the clock

        std::optional<Clearing> Drones;
        Server::Blast Blast;
        int Hurried = 0; // harvests that a bonus has brought on, of plants that had one on its way already

        bool IsChoosing = false;        // among the prizes of the open box
        bool IsLoading = false;         // his client has no world yet that could show him prizes
        bool WasBoxReserved = false;    // before he opened it
        int ClaimedExperience = 0;      // for enemies that he has not yet reported dead
        bool AreBossesCounting = false; // his client has them, and reckons their steps

        Conversation Talk;
        int NextPlaces = 0;     // global second from which his places in the ratings are looked up again
        int QuietUntil = 0;     // global second: his screen is not up yet, so nobody brings him news
        bool IsDayOver = false; // by his clock, which runs ahead: the report comes when the day is over here, too
        int ChapterOver = 0;    // the global second in which the present chapter's end was seen; 0 before
        Ref<Common::OperationPartyAttack> Attack; // that begins when he is on his land again
        int Rival = 0;                            // strength of the hero whose party has come for him

        int ThankfulCitizens = 0;         // who may turn loyal for the last thing that he has given
        std::map<int, int> ResearchEnded; // the global second at which each has run out

        // A client asks every second until it hears that a research is over. Those requests must not buy the next one.
        static constexpr int EchoSeconds = 3;

        void BeginAnew(Ref<Profile> player) { *this = {Connection(std::move(*this)), std::move(player)}; }
    };
}
