/*
 * Turns the arrow of a head button by half a circle, looking for it below the button and then
 * below its first child.
 */
#include "client/chat/pages/ChatButtonExt.h"

namespace Trelvane::Client
{
    void ChatButtonExt::Rotate(const Button& button, bool isopen)
    {
        const auto& head = button.GetObject();
        const auto* arrow = head.Child(OpenClose);
        if (!arrow && head.ChildCount() > 0)
            arrow = head.Child(0)->Child(OpenClose);
        if (arrow)
            arrow->GetTransform().SetLocalAngles({isopen ? 180.0F : 0.0F, 0, 0});
    }
}
