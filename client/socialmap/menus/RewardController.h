#pragma once

#include <string>

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct BaseModule;
    struct SocialMapPack;
}

namespace Trelvane::Client
{
    // What a mine or lair pays: the worth of the players' bonuses, and a module.
    struct RewardController : Component
    {
        Required<Text> Task, CountGold, NameModule;
        Required<Image> Module;
        Required<Object> Aura, BoxAndReward;

        FIELDS_AFTER(Component, Task, CountGold, NameModule, Module, Aura, BoxAndReward)

        void Show(const std::string& val, const Ref<SocialMapPack>& item, const Ref<BaseModule>& module);
    };
}
