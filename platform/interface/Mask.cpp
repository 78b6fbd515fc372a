/*
 * While enabled, the mask is entered in its object's Rectangle, which holds it as a plain pointer.
 */
#include "platform/interface/Mask.h"

namespace Trelvane::Platform
{
    void Mask::OnWake()
    {
        area_ = &GetObject().GetOrAddComponent<Rectangle>();
    }

    void Mask::OnEnable()
    {
        area_->mask_ = this;
    }

    void Mask::OnDisable()
    {
        area_->mask_ = nullptr;
    }

    void Mask::Resize(Vector2 position, Vector2 size)
    {
        // Children move along with the area, so their world positions are noted before it changes
        // and put back after.
        std::vector<std::pair<Transform*, Vector3>> inside;
        for (const auto& child : GetObject().Children())
            inside.emplace_back(&child->GetTransform(), child->GetTransform().Position());
        area_->SetPosition(position);
        area_->SetSize(size);
        for (const auto& [transform, place] : inside)
            transform->SetPosition(place);
    }
}
