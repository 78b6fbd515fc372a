#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    // The steps of a quest: a picture and a number each. There are as many rows as texts.
    struct DaylikTaskList : Component
    {
        Link<Platform::Button> Button;
        std::vector<Link<Image>> Images;
        std::vector<Link<Text>> Texts;

        FIELDS_AFTER(Component, Button, Images, Texts)

        void ShowTaskInfo(const Ref<Daylik>& daylik, bool withProgress);
    };
}
