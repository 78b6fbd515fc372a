#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    // The steps of a daily task, over its giver.
    struct DaylikTaskList : Component
    {
        Link<Platform::Button> Button;
        std::vector<Link<Image>> Images;

        FIELDS_AFTER(Component, Button, Images)
        void ShowTaskInfo(const Ref<Daylik>& daylik, bool withProgress);
    };
}
