/*
 * Decides when a player may be offered a survey or counts as back for a new session, and keeps the
 * login password as a hash. The two time checks compare global seconds stored in the account with
 * the clock in Times and change nothing. SetPassword writes the self-describing libsodium string
 * that IsPassword later checks a typed password against, so both must stay with the same hash
 * format.
 */
#include "common/player/PlayerAccount.h"

#include <stdexcept>

#include <sodium.h>

#include "base/Records.h"
#include "common/player/Times.h"
#include "common/protocol/people/Referer.h"

namespace Trelvane::Common
{
    RECORDS(PlayerAccount)

    bool PlayerAccount::IsCanOpros() const
    {
        // Needs both a second day in the game and a last offer more than 1,209,600 seconds (14
        // days) back. The comparison is strict, so an offer exactly that old still blocks the next
        // one. The method only answers; LastOpros has to be moved on elsewhere, or the answer
        // stays true.
        return DaysInGame >= 2 && LastOpros < Times::After(-OprosInterval);
    }

    bool PlayerAccount::IsNewSession() const
    {
        // With LastExitGame at 10,000 the old session still holds at second 13,000, and a new one
        // counts from 13,001.
        return LastExitGame + SessionTime < Times::Now;
    }

    // Without a password nobody can log in: the account is for others to open.
    void PlayerAccount::SetPassword(const std::string& password)
    {
        // An empty password must not reach the hashing below: it would give a valid hash that an
        // empty input matches.
        if (password.empty())
            return Password.clear();
        // Room for the longest string libsodium writes, with its closing zero.
        char hash[crypto_pwhash_STRBYTES];
        // sodium_init gives 1 when the library is already set up, so only a negative result is a
        // failure and calling it for every password is fine. The hashing itself can fail when its
        // memory cannot be had. Either failure throws before Password is assigned, so the old hash
        // stays in force.
        if (sodium_init() < 0 ||
            crypto_pwhash_str(hash, password.data(), password.size(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                              crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0)
            throw std::runtime_error("the password could not be hashed");
        // The zero-terminated text carries the salt and the cost limits with the hash, so nothing
        // else has to be stored for the check. Setting the same password twice gives two different
        // strings; never compare them directly.
        Password = hash;
    }

    bool PlayerAccount::IsPassword(const std::string& password) const
    {
        // The verifier returns 0 for a match. An account with no hash refuses every password, the
        // empty one included, before any hashing is done.
        return !Password.empty() && crypto_pwhash_str_verify(Password.c_str(), password.data(), password.size()) == 0;
    }
}
