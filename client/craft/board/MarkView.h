#pragma once

#include "client/craft/rules/CraftQuestMark.h"
#include "platform/interface/Image.h"
#include "platform/time/Tween.h"

namespace Trelvane::Client
{
    // The sign of a quest's mark on its cell, with the charge of one that charges.
    struct MarkView : Component
    {
        Required<Image> Sign, Filled;
        FIELDS_AFTER(Component, Sign, Filled)

        static void Create(const Ref<CraftQuestMark>& mark);

    private:
        void Init(Ref<CraftQuestMark> mark);
        void ShowCharge();
        void StartShine();
        void StopShine();
        void ShowBlock();

        Ref<CraftQuestMark> mark_;
        Tween shineSequence_;
        bool isBlocking_ = false;
    };
}
