#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    // The scenes that are loaded, and searches through all of them. A scene is a tree whose top is not seen.
    class Scenes
    {
    public:
        static Object& Active();                 // where new objects go
        static Object& Kept();                   // what outlives the scenes
        static Object& Of(const Object& object); // the active one for an object that is in none

        // Active objects; the kept ones last.
        static Object* Find(std::string_view name);
        static std::vector<Object*> FindTagged(std::string_view tag);

        template <class T>
        static T* FindComponent(bool inactiveToo = false)
        {
            for (const auto& scene : All())
                if (auto* found = scene->GetComponentBelow<T>(inactiveToo))
                    return found;
            return nullptr;
        }

        template <class T>
        static std::vector<T*> FindComponents(bool inactiveToo = false)
        {
            std::vector<T*> all;
            for (const auto& scene : All())
                std::ranges::copy(scene->GetComponentsBelow<T>(inactiveToo), std::back_inserter(all));
            return all;
        }

        static const std::vector<Ref<Object>>& All();

        Scenes();
        void Close(); // destroys everything

    private:
        static Ref<Object> CreateScene(const std::string& name);

        std::vector<Ref<Object>> scenes_; // the kept one last
        Object* active_;
    };
}
