#include "server/Request.h"

#include <algorithm>

#include "base/Utf8.h"
#include "common/player/LeagueData.h"
#include "common/player/Player.h"

namespace Trelvane::Server
{
    Request::Request(World& world, Session& session, const Network::Table& parameters)
        : world_(world), session_(session), parameters_(parameters)
    {
        if (session.Me)
            Touched.push_back(session.Me);
    }

    Outcome Request::CheckAsker(EAsker asker)
    {
        if (asker == EAsker::Anybody)
            return Done;
        if (!session_.Me)
            return Denied("log in first");
        if (asker == EAsker::Developer && Player().Account.Admin == 0)
            return Denied("for developers only");
        hero_ = Player().GetCurrentCharacter();
        if (hero_)
            Common::LeagueData::SetLeague(hero_->League);
        else if (asker == EAsker::Hero)
            return {Common::EErrorCode::CharacterNotSelect, "select a hero first"};
        return Done;
    }

    Ref<Profile> Request::Other(const std::string& id)
    {
        auto profile = world_.Profiles.Get(id);
        if (profile && std::ranges::find(Touched, profile) == Touched.end())
            Touched.push_back(profile);
        return profile;
    }

    std::string Request::Clean(const std::string& text)
    {
        auto signs = FromUtf8(text);
        std::erase_if(signs, [](char32_t sign) { return (sign < ' ' && sign != '\n') || sign == 0x7F; });
        return ToUtf8(signs);
    }

    void Request::SendValue(EventCode code, Network::Value value, EParameterCode key)
    {
        Events.push_back({session_.Peer, code, {{ToNumber(key), std::move(value)}}});
    }
}
