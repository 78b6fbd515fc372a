#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/objects/Object.h"

namespace Trelvane::Platform
{
    struct SceneRequest;

    // A scene on its way. It is read in the background, and comes as a whole at the end of a frame: everything in
    // it wakes, in the order of its file, before anything starts. Routines can await it.
    class SceneLoading
    {
    public:
        bool IsDone() const;
        float Progress() const; // 0 to 1

        // Keeps a scene that has been read from coming, until it may.
        void Hold() const;
        void Allow() const;

        void Then(std::function<void()> action) const; // when it is there

    private:
        friend class Scenes;

        Ref<SceneRequest> request_;
    };

    // The scenes that are loaded, and searches through all of them. A scene is a tree whose top is not seen.
    class Scenes
    {
    public:
        static Object& Active();                 // where new objects go
        static Object& Kept();                   // what outlives the scenes
        static Object& Of(const Object& object); // the active one for an object that is in none

        // Active objects; the kept ones last.
        static Object* Find(std::string_view name);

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

        // ---- loading; a scene's file is "Scenes/" and its name ----

        // In place of all others but the kept one, or beside them. Without a file it is an empty scene; one beside
        // others is taken for a world, and has a flat ground.
        static SceneLoading Load(const std::string& name);
        static SceneLoading Load(int number); // as SetOrder has them
        static SceneLoading Add(const std::string& name);
        static void Unload(std::string_view name); // at the end of the frame

        static Object* Get(std::string_view name); // nullptr when it is not loaded
        static bool IsLoaded(std::string_view name) { return Get(name); }
        static void SetActive(std::string_view name);
        static void SetOrder(std::vector<std::string> names);

        // ---- for the frame loop ----

        Scenes();
        static void Forget(const Object& scene); // it is destroyed
        void Settle();                           // lets those come that have been read
        void Close();                            // destroys everything

    private:
        static Ref<Object> CreateScene(const std::string& name);

        static SceneLoading Request(const std::string& name, bool isAddition);
        void Enter(SceneRequest& request);

        std::vector<Ref<Object>> scenes_; // the kept one last
        Object* active_;
        std::vector<Ref<SceneRequest>> requests_;
        std::vector<std::string> order_;
    };
}
