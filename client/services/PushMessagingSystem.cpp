/*
 * Makes its single object at first use; once Init has subscribed it, each new token replaces the
 * one before.
 */
#include "client/services/PushMessagingSystem.h"

#include "platform/services/Links.h"

namespace Trelvane::Client
{
    PushMessagingSystem& PushMessagingSystem::I()
    {
        if (!i_)
            i_ = MakeRef<PushMessagingSystem>();
        return *i_;
    }

    void PushMessagingSystem::Init()
    {
        PushMessages::OnToken.Add(this, &PushMessagingSystem::OnTokenReceived);
    }
}
