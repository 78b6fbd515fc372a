#pragma once

#include <string>
#include <vector>

#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/ReferalCodeRequest.h"

namespace Trelvane::Common
{
    struct Player;
}

// Every player has a code. Who enters another's is welcomed with gifts, once, and the other is thanked with likes.
namespace Trelvane::Common::Referrals
{
    // `inviter` is whose code it is; none when it is nobody's.
    EReferralRequestResult Check(const Player& newcomer, const Player* inviter, bool isDeviceKnown);
    std::vector<PlayerBonus> Welcome(Player& newcomer, const Player& inviter); // answers the bonuses among the gifts

    // Codes stand in links and are typed by others: Latin letters, digits, '-' and '_'.
    bool IsCode(const std::string& text);
    EChengeReferalCodeResult CheckChange(const Player& player, bool isTaken);
    void Change(Player& player, const std::string& code);
}
