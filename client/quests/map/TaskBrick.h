#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct DialogEffect;
    struct Task;
}

namespace Trelvane::Client
{
    // A step of the column beside a conversation: a task, a result, an entry of the codex. The path to the next one
    // comes from alternating sides.
    struct TaskBrick : Component
    {
        Required<Object> PrizeLeft; // with a picture
        Link<Object> Path;
        Required<Object> Check;
        Required<Platform::Button> Button;
        Required<Text> Label;

        FIELDS_AFTER(Component, PrizeLeft, Path, Check, Button, Label)

        static constexpr float HeightOf(std::ptrdiff_t i) { return 250 + 200 * static_cast<float>(i); } // in the column

        void ShowPath(int i);
        void Init(const Common::Task& task, int i);
        void Init(const DialogEffect& effect, int i);
        void Init(const std::string& text, int i);

        Image& Prize() const;
    };
}
