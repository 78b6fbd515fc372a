#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    // On a border: when the attack from there comes, in how many waves, and who.
    struct AssaultInfoController : Component
    {
        Required<Text> Timer, X;
        std::vector<Link<Image>> Attackers;

        FIELDS_AFTER(Component, Timer, X, Attackers)

        Ref<ReverseAttack> Attack;

        void OnFrame() override;
        void Show(const Ref<ReverseAttack>& attack); // none hides it

    private:
        int shownSeconds_ = -1;
    };
}
