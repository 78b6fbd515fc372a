#include "client/socialmap/titan/TitanController.h"

#include "base/Records.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/social/TitanPart.h"

namespace Trelvane::Client
{
    RECORDS(TitanController)

    void TitanController::Show(const Common::Titan& titan)
    {
        _titan = titan;
        Parts.ShowInExists(titan.Parts, *PartsRoot,
                           [index = 0](const Part& part, TitanPartController& view) mutable { view.Show(part, index++); });
        ShowLinks();
    }

    void TitanController::Show(const Common::UserListResult& users)
    {
        _users = users;
        ShowLinks();
    }

    void TitanController::ShowLinks()
    {
        if (!_users || !_titan)
            return;
        const auto builderOf = [this](const Part& part)
        {
            const auto user = std::ranges::find_if(_users->Players, [&](const auto& known)
                                                   { return known->Id == part->PlayerId; });
            return user == _users->Players.end() ? nullptr : *user;
        };
        Users.ShowInExists(_titan->Parts, *UserRoot,
                           [&, index = 0](const Part& part, TitanUserItemController& view) mutable
                           { view.Show(builderOf(part), part, index++); });
    }

    void TitanController::ShowUsers(bool show)
    {
        UserRoot->SetActive(show);
        LinesRoot->SetActive(show);
    }
}
