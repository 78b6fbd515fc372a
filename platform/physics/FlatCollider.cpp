/*
 * Finds the flat colliders under a pixel. Switching one on or off enters it in a shared list or
 * takes it out; All asks those in the list through Contains and sorts the hits by their place in
 * the scene, and At takes the first of them.
 */
#include "platform/physics/FlatCollider.h"

#include "platform/interface/Interface.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<FlatCollider*>& Live()
        {
            static std::vector<FlatCollider*> all;
            return all;
        }

        // The places of an object among its siblings, from the top of the scene on: the order of drawing.
        std::vector<int> DrawingOrder(const FlatCollider& collider)
        {
            std::vector<int> order;
            for (const auto* object = &collider.GetObject(); object; object = object->Parent())
                order.push_back(object->SiblingIndex());
            // Collected from the object upwards, but the comparison has to begin at the top of the
            // scene.
            std::ranges::reverse(order);
            return order;
        }
    }

    void FlatCollider::OnEnable()
    {
        Live().push_back(this);
    }

    void FlatCollider::OnDisable()
    {
        std::erase(Live(), this);
    }

    bool FlatCollider::Contains(Vector2 pixel) const
    {
        const auto* widget = GetComponent<Rectangle>();
        // Without a size of its own the widget's rectangle decides, and Center plays no part.
        if (widget && Size == Vector2())
            return widget->Contains(pixel);
        const auto point =
            (widget ? widget->ToLocal(pixel) : GetTransform().ToLocal({pixel.X, pixel.Y, 0}).XY()) - Center;
        // Half the size to either side, edges included: a width of 100 reaches from -50 to 50.
        return std::abs(point.X) <= Size.X / 2 && std::abs(point.Y) <= Size.Y / 2;
    }

    std::vector<FlatCollider*> FlatCollider::All(Vector2 pixel)
    {
        std::vector<std::pair<std::vector<int>, FlatCollider*>> found;
        for (auto* collider : Live())
            if (collider->Contains(pixel))
                found.emplace_back(DrawingOrder(*collider), collider);
        // Lists compare number by number and a longer one wins over its own beginning, so a child
        // {0, 2, 1} comes before its parent {0, 2}, and that before {0, 1, 5}.
        std::ranges::stable_sort(found, std::greater(), [](const auto& entry) { return entry.first; });
        std::vector<FlatCollider*> all;
        for (const auto& entry : found)
            all.push_back(entry.second);
        return all;
    }

    FlatCollider* FlatCollider::At(Vector2 pixel)
    {
        const auto all = All(pixel);
        return all.empty() ? nullptr : all.front();
    }
}
