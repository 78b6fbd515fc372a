#include "server/Request.h"

#include <algorithm>

#include "base/Utf8.h"

namespace Trelvane::Server
{
    Request::Request(World& world, Session& session, const Network::Table& parameters)
        : world_(world), session_(session), parameters_(parameters)
    {
        if (session.Me)
            Touched.push_back(session.Me);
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
