/*
 * Fills one row of a list of players from a ChatUserResult. ShowUser keeps the result in User
 * before anything else, because ShowPortrait and UserColor take no argument and read it from
 * there; calling either without a User would dereference null. Text links that are not set are
 * skipped by Write, and a row without a portrait is left as it is.
 */
#include "client/chat/people/UserItemController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"

namespace Trelvane::Client
{
    RECORDS(UserItemController)

    namespace
    {
        void Write(const Link<Text>& line, const std::string& words)
        {
            if (line)
                line->Content = words;
        }
    }

    std::string UserItemController::LevelOf(const ChatUserResult& user)
    {
        return user.LevelString(PlayerModel::I->GetLeague());
    }

    void UserItemController::ShowUser(const Ref<ChatUserResult>& user)
    {
        User = user;
        Write(Level, LevelOf(*user));
        Write(HeroName, user->HeroName);
        Write(PlayerName, user->Login);
        Write(CPText, std::to_string(user->Result));
        ShowPortrait();
        UserColor();
    }

    void UserItemController::ShowPortrait()
    {
        if (!Portret)
            return;
        Portret->Sprite = ImageExt::GetSprite(User->Hero);
        // Someone online gets no material at all, and so does everybody while Materials has no
        // instance; then only the lower alpha marks who is away.
        Portret->Material = User->Online || !Materials::I ? nullptr : Materials::I->BlackWhite;
        Portret->Color.A = User->Online ? 1 : 0.4F; // most pictures are white, and stay so
    }

    void UserItemController::UserColor()
    {
        if (auto* row = GetComponent<Image>())
            row->Color = User->Id == PlayerModel::Id() ? Color::Gray : Color::White;
    }
}
