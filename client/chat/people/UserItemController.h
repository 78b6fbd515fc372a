#pragma once

#include "common/protocol/results/ChatUserResult.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A player as a row of a list.
    struct UserItemController : Component
    {
        bool ActiveMenu = false;
        Link<Text> Level, HeroName, PlayerName, CPText;
        Link<Image> Portret;

        FIELDS_AFTER(Component, ActiveMenu, Level, HeroName, PlayerName, CPText, Portret)

        Ref<ChatUserResult> User;

        void ShowUser(const Ref<ChatUserResult>& user);
        void UserColor(); // grey for the player himself

    protected:
        static std::string LevelOf(const ChatUserResult& user); // "30(34)" above the most of the league
        void ShowPortrait();                                    // without colours while he is away
    };
}
