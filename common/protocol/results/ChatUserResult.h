#pragma once

#include <functional>
#include <string>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/progress/RatingParametr.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct Character;
    struct League;
    struct OperationParty;
    struct PlaCha;
    struct Player;

    // A player as a row of a list: a chat, a rating, the parties of an encounter.
    struct ChatUserResult
    {
        std::string Id; // the player's
        std::string HeroName;
        std::string Login; // his nickname; empty when his hero hides it
        int Rating = 0;    // his place
        int Result = 0;    // the value that is rated
        int Level = 0;
        EMob Hero = EMob::No;
        EZvanie Zvanie{};
        bool Online = false;

        FIELDS(Id, HeroName, Login, Rating, Result, Level, Hero, Zvanie, Online)

        ChatUserResult() = default;
        virtual ~ChatUserResult() = default;

        explicit ChatUserResult(Player* player); // none: a row that says so
        ChatUserResult(Player* player, const std::function<RatingParametr(const Player&)>& selectRating);
        ChatUserResult(Player* player, int recive, int send); // trophies
        ChatUserResult(const PlaCha& pc, const std::function<RatingParametr(const PlaCha&)>& selectRating);
        explicit ChatUserResult(const OperationParty& enemy);

        void Init(Player* player, const Character* character);
        void Init(const Character& c);

        std::string LevelString(const League& league) const; // "50(52)": above the most of the league

        std::string ToString() const;

    private:
        void SetRating(const RatingParametr& rating);
    };
}
