/*
 * Joins a titan with the list of its builders. Either Show stores what it is given and then calls
 * ShowLinks, which draws the rows only once both are there, so titan and list may come in either
 * order. A part and its row get the same index, the part's place in the titan, which a tap later
 * sends to the server.
 */
#include "client/socialmap/titan/TitanController.h"

#include "base/Records.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/TitanPart.h"

namespace Trelvane::Client
{
    RECORDS(TitanController)

    void TitanController::Show(const Titan& titan)
    {
        _titan = titan;
        Parts.ShowInExists(titan.Parts, *PartsRoot, [index = 0](const Part& part, TitanPartController& view) mutable
                           { view.Show(part, index++); });
        ShowLinks();
    }

    void TitanController::Show(const UserListResult& users)
    {
        _users = users;
        ShowLinks();
    }

    Ref<ChatUserResult> TitanController::BuilderOf(const TitanPart& part) const
    {
        // Reads _users without testing it, so callers must make sure that a list has come.
        const auto user =
            std::ranges::find_if(_users->Players, [&](const auto& known) { return known->Id == part.PlayerId; });
        return user == _users->Players.end() ? nullptr : *user;
    }

    bool TitanController::HasNewBuilder() const
    {
        // Free parts have an empty PlayerId and are left out, else each of them would count as an
        // unknown builder.
        return _users && _titan &&
               std::ranges::any_of(_titan->Parts,
                                   [this](const Part& part) { return !part->PlayerId.empty() && !BuilderOf(*part); });
    }

    void TitanController::ShowLinks()
    {
        if (!_users || !_titan)
            return;
        Users.ShowInExists(_titan->Parts, *UserRoot,
                           [&, index = 0](const Part& part, TitanUserItemController& view) mutable
                           { view.Show(BuilderOf(*part), part, index++); });
    }

    void TitanController::ShowUsers(bool show)
    {
        UserRoot->SetActive(show);
        LinesRoot->SetActive(show);
    }
}
