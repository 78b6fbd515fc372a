#pragma once

#include "client/socialmap/titan/TitanPartController.h"
#include "client/socialmap/titan/TitanUserItemController.h"
#include "client/ui/PoolInstancer.h"
#include "common/protocol/results/UserListResult.h"
#include "common/social/Titan.h"

namespace Trelvane::Client
{
    // The titan of the group: its twelve parts, and who builds each.
    struct TitanController : Component
    {
        using Part = Ref<TitanPart>;

        Required<Object> UserRoot, PartsRoot, LinesRoot;

        FIELDS_AFTER(Component, UserRoot, PartsRoot, LinesRoot)

        PoolInstancer<Part, TitanUserItemController> Users;
        PoolInstancer<Part, TitanPartController> Parts;
        std::optional<Titan> _titan;
        std::optional<UserListResult> _users;

        void Show(const Titan& titan);
        void Show(const UserListResult& users);
        void ShowLinks();
        void ShowUsers(bool show);
        bool HasNewBuilder() const; // of whom the list doesn't know

    private:
        Ref<ChatUserResult> BuilderOf(const TitanPart& part) const; // or none
    };
}
