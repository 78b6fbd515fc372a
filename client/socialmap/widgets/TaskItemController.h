#pragma once

#include <functional>
#include <string>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct SocialMapTask;
}

namespace Trelvane::Client
{
    // A row in the list of a tower's tasks.
    struct TaskItemController : Component
    {
        using Action = std::function<void()>;

        Required<Platform::Button> Button;     // takes the task, or delivers for it
        Required<Platform::Button> ButtonPlus; // adds to what is delivered
        Required<Platform::Image> Image;
        Required<Text> Count, Task, NamePlayer, NamePerson;

        FIELDS_AFTER(Component, Button, ButtonPlus, Image, Count, Task, NamePlayer, NamePerson)

        void Show(const std::string& taskValue, const std::string& taskCount, const Ref<Sprite>& sprite,
                  Action onClick);
        // selectedAll: nobody is left who could take another task.
        void Show(const SocialMapTask& task, bool selectedAll, Action onClick, Action onClickExecute);
        void ShowOne(const SocialMapTask& task, bool selected, Action onClick);

    private:
        void ShowProgress(const SocialMapTask& task);
    };
}
