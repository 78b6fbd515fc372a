/*
 * Carries one request from the check of the asker to what follows from it. CheckAsker has to pass
 * before a handler uses Me, the hero or the map, because those accessors rely on what it has
 * tested. Records are unpacked within a bound of bytes, texts lose the signs that nobody can see,
 * and events wait in a list instead of being sent at once.
 */
#include "server/Request.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Trimmed.h"
#include "base/Utf8.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "server/Log.h"
#include "server/requests/Ratings.h"

namespace Trelvane::Server
{
    Request::Request(World& world, Session& session, const Network::Table& parameters)
        : world_(world), session_(session), parameters_(parameters)
    {
    }

    Outcome Request::CheckAsker(EAsker asker)
    {
        if (asker == EAsker::Anybody)
            return Done;
        // This comes before the other tests because they all reach through session_.Me, which is
        // null before the login.
        if (!session_.Me)
            return Denied("log in first");
        // A developer needs a login and an Admin other than 0, but neither a hero nor a map.
        if (asker == EAsker::Developer && ReadPlayer().Account.Admin == 0)
            return Denied("for developers only");
        if ((asker == EAsker::Hero || asker == EAsker::OnMap) && !Me().CurrentHero())
            return {Common::EErrorCode::CharacterNotSelect, "select a hero first"};
        if (asker == EAsker::OnMap && !Me().Map->Exists())
            return Failed("this can be done on a map only");
        return Done;
    }

    Common::Character& Request::Hero()
    {
        // Throws if there is no hero, before the player is handed out for writing, so the pointer
        // below is not null.
        ReadHero();
        return *Player().GetCurrentCharacter();
    }

    const Common::Character& Request::ReadHero()
    {
        const auto* hero = Me().CurrentHero();
        if (!hero)
            throw std::logic_error("the player has no hero");
        return *hero;
    }

    Ref<Profile> Request::Other(const std::string& id)
    {
        const auto profile = world_.Profiles.Get(id);
        if (profile)
            Ratings::BeginPeriods(world_, *profile);
        // An unknown id leaves a null in the list too, and a player asked for twice stands in it
        // twice: whoever walks it must bear both.
        return others_.emplace_back(profile);
    }

    bool Request::Unpack(const Network::Bytes& packed, const Type& type, void* record) const
    {
        constexpr size_t memoryForEachByte = 8; // members that are left out take room too
        // Before the login the smallest bound holds, even for a row that takes a large payload.
        // With the usual 64 KiB, ReadBson is given a limit of 512 KiB.
        const size_t most = !session_.Me ? LongestAnonymous : TakesLargePayload ? LongestLarge : LongestPayload;
        const auto document = Common::DecompressLzf(packed, most);
        return document && !Common::Codec::ReadBson(*document, type, record, most * memoryForEachByte);
    }

    std::string Request::Clean(const std::string& text)
    {
        const auto breaksLines = [](char32_t sign)
        { return sign == '\n' || sign == '\r' || sign == '\t' || sign == 0x85 || sign == 0x2028 || sign == 0x2029; };
        const auto isUnseen = [](char32_t sign)
        {
            return sign < ' ' || (sign >= 0x7F && sign < 0xA0) || sign == 0x200B || sign == 0xFEFF ||
                   (sign >= 0x200E && sign <= 0x200F) || (sign >= 0x202A && sign <= 0x202E) || // they turn the writing
                   (sign >= 0x2060 && sign <= 0x206F);
        };
        auto signs = FromUtf8(text);
        // Line breaks have to become spaces first, since isUnseen matches them as well: "a\nb" is
        // to end as "a b", not as "ab".
        std::ranges::replace_if(signs, breaksLines, U' ');
        std::erase_if(signs, isUnseen);
        return ToUtf8(signs);
    }

    std::string Request::CleanName(const std::string& name)
    {
        // Clean leaves the joiners 200C and 200D alone, as some scripts and emoji need them; in a
        // name they would make two that look alike differ.
        constexpr std::u32string_view unseen = U"\u00AD\u061C\u115F\u1160\u180E\u200C\u200D\u2800\u3164\uFFA0";
        auto signs = FromUtf8(Clean(name));
        // Done before the trimming, so that a no-break space at either end counts as a plain one.
        // A name of nothing but unseen signs comes out empty, which the caller has to expect.
        std::ranges::replace(signs, U'\u00A0', U' ');
        std::ranges::replace(signs, U'<', U'‹');
        std::erase_if(signs, [&](char32_t sign)
                      { return unseen.find(sign) != unseen.npos || (sign >= 0xFE00 && sign <= 0xFE0F); });
        return Trimmed(ToUtf8(signs));
    }

    Outcome Request::NoAnswer(const std::string& to)
    {
        constexpr size_t mostLines = 400;
        // The size is tested first, so the set stops growing at 400 names. insert tells whether
        // the name is new; a repeated one is refused without another log line.
        if (session_.Unanswered.size() < mostLines && session_.Unanswered.insert(to).second)
            Log::Write(fmt::format("peer {}: no answer to {}", session_.Peer, to));
        return Invalid("the server has no answer to " + to);
    }

    void Request::SendValue(EventCode code, Network::Value value, EParameterCode key)
    {
        Events.push_back({session_.Peer, code, {{ToNumber(key), std::move(value)}}});
    }
}
