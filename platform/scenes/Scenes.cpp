#include "platform/scenes/Scenes.h"

#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    Scenes::Scenes() : scenes_{CreateScene("Start"), CreateScene("Kept")}, active_(scenes_.front().get()) {}

    Ref<Object> Scenes::CreateScene(const std::string& name)
    {
        auto scene = Object::CreateTemplate(name);
        scene->isScene_ = true;
        scene->isActive_ = true;
        return scene;
    }

    void Scenes::Close()
    {
        for (const auto& scene : std::vector(scenes_))
            scene->DestroyNow();
    }

    const std::vector<Ref<Object>>& Scenes::All()
    {
        return FrameLoop::Current().scenes_->scenes_;
    }
    Object& Scenes::Active()
    {
        return *FrameLoop::Current().scenes_->active_;
    }
    Object& Scenes::Kept()
    {
        return *All().back();
    }

    Object& Scenes::Of(const Object& object)
    {
        const auto* top = &object;
        while (top->parent_)
            top = top->parent_;
        return top->isScene_ ? const_cast<Object&>(*top) : Active();
    }

    Object* Scenes::Find(std::string_view name)
    {
        for (const auto& scene : All())
            if (auto* found = scene->Find([&](Object& object) { return object.IsActive() && object.Name == name; }))
                return found;
        return nullptr;
    }

    std::vector<Object*> Scenes::FindTagged(std::string_view tag)
    {
        std::vector<Object*> all;
        for (const auto& scene : All())
            scene->Walk(false,
                        [&](Object& object)
                        {
                            if (object.Tag == tag)
                                all.push_back(&object);
                        });
        return all;
    }
}
