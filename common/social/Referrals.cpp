/*
 * Handles referral codes from both ends: a newcomer entering someone's code, and a player choosing
 * a new code of his own. Check and CheckChange only judge and change nothing; Welcome and Change
 * write to the player without judging again, so each has to follow a successful check. The caller
 * looks up the inviter, the device and whether a code is taken.
 */
#include "common/social/Referrals.h"

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/rewards/Pyramida.h"
#include "common/protocol/people/Referer.h"

namespace Trelvane::Common
{
    namespace
    {
        constexpr int SecondsBetweenChanges = 86'400;
        constexpr size_t ShortestCode = 3;
        constexpr size_t LongestCode = 32;
        constexpr int PromisedCrystals = 20; // by the invitation; as many as each gift of the story
    }

    EReferralRequestResult Referrals::Check(const Player& newcomer, const Player* inviter, bool isDeviceKnown)
    {
        using enum EReferralRequestResult;
        // The order decides which answer is given when several reasons apply: a used code comes
        // before an unknown inviter, and the device is asked about last.
        if (newcomer.Account.ReferalCodeUsed)
            return CodeAlreadyUsed;
        if (!inviter)
            return PlayerNotFound;
        if (inviter->_id == newcomer._id)
            return SenderSelf;
        return isDeviceKnown ? DeviceAlreadyExists : Success;
    }

    std::vector<PlayerBonus> Referrals::Welcome(Player& newcomer, const Player& inviter)
    {
        // Until he has a hero, the nickname of a player is his login, which is nobody else's business.
        const auto& account = inviter.Account;
        const auto name = account.NickName == account.Login && inviter.Characters.empty() ? "" : account.NickName;
        // This is the flag that Check tests, so a second welcome is refused.
        newcomer.Account.ReferalCodeUsed = true;
        newcomer.Account.Referer = MakeRef<Referer>(inviter._id, account.ReferalCode, name);
        newcomer.Pyramida->IsReferall = true;
        newcomer.AddMoney(ECurrency::Crystal, PromisedCrystals, ECurrencySource::Universal);
        newcomer.AddMoney(ECurrency::Trofey, MainConstants::ReferallTrofey, ECurrencySource::Universal);
        newcomer.AddMoney(ECurrency::Like, MainConstants::RewardToReferral, ECurrencySource::Universal);

        // One list both feeds the newcomer's bonuses and goes back to the caller, so the two
        // cannot differ. The money above is not in it.
        const std::vector<PlayerBonus> bonuses{{EBonus::ProgressExp, 1}, {EBonus::ProgressAP, 1}};
        for (const auto& bonus : bonuses)
            newcomer.Bonuses.Add(bonus.Id, bonus.Count);
        return bonuses;
    }

    bool Referrals::IsCode(const std::string& text)
    {
        // Plain ranges do not depend on the locale, and they refuse the bytes of non-Latin letters
        // in UTF-8.
        const auto isAllowed = [](char c)
        { return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '-' || c == '_'; };
        return text.size() >= ShortestCode && text.size() <= LongestCode && std::ranges::all_of(text, isAllowed);
    }

    EChengeReferalCodeResult Referrals::CheckChange(const Player& player, bool isTaken)
    {
        using enum EChengeReferalCodeResult;
        // After a change at second 1,000 the next one is refused up to 87,399 and allowed from
        // 87,400.
        if (Times::Now < player.Account.LastChangeReferalCode + SecondsBetweenChanges)
            return ChengedToday;
        return isTaken ? CodeAlreadyUsed : Success;
    }

    void Referrals::Change(Player& player, const std::string& code)
    {
        player.Account.ReferalCode = code;
        player.Account.LastChangeReferalCode = Times::Now;
    }
}
