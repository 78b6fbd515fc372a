/*
 * Keeps the list of loaded scenes and brings new ones in by stages. A request starts a worker that
 * reads its text and joins a queue; Settle goes through the queue and hands each request that is
 * read and not held to Enter, which builds the objects, changes the list and wakes the scene. The
 * static functions reach this state through FrameLoop::Current(), so they work on the scenes of
 * the current loop. Replacing and adding scenes both rely on the kept scene being the last entry
 * of the list.
 */
#include "platform/scenes/Scenes.h"

#include <fmt/format.h>

#include "platform/files/EngineLog.h"
#include "platform/objects/Lifecycle.h"
#include "platform/scenes/TemplateBuilder.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Workers.h"
#include "platform/world/meshes/ModelStandIn.h"

namespace Trelvane::Platform
{
    struct SceneRequest
    {
        std::string Name;
        bool IsAddition;
        Task<Result<TemplateText>> Text;
        bool IsHeld = false;
        bool IsDone = false;
        std::vector<std::function<void()>> Then;
    };

    bool SceneLoading::IsDone() const
    {
        return request_->IsDone;
    }
    float SceneLoading::Progress() const
    {
        // Has three steps and nothing between them: 0 while the text is being read, 0.9 when it is
        // read but the scene has not entered, where a held one stays, and 1 when it is there.
        return request_->IsDone ? 1 : request_->Text.IsDone() ? 0.9f : 0;
    }
    void SceneLoading::Hold() const
    {
        request_->IsHeld = true;
    }
    void SceneLoading::Allow() const
    {
        request_->IsHeld = false;
    }

    void SceneLoading::Then(std::function<void()> action) const
    {
        // An action that comes after the scene has entered runs at once, inside this call; an
        // earlier one waits for the end of Enter.
        if (IsDone())
            action();
        else
            request_->Then.push_back(std::move(action));
    }

    // Members are initialised in the order of their declaration, so scenes_ is filled before
    // active_ takes its first entry.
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
        // Goes through a copy because Forget takes destroyed scenes out of scenes_, which would
        // upset a loop over the list itself.
        for (const auto& scene : std::vector(scenes_))
            scene->DestroyNow();
    }

    const std::vector<Ref<Object>>& Scenes::All()
    {
        return FrameLoop::Current().scenes_->scenes_;
    }
    Object& Scenes::Active()
    {
        auto* active = FrameLoop::Current().scenes_->active_;
        // Null after Forget has removed the last scene, as happens while everything is being
        // closed.
        if (!active)
            throw std::logic_error("the program ends: no new objects");
        return *active;
    }
    Object& Scenes::Kept()
    {
        return *All().back();
    }

    Object& Scenes::Of(const Object& object)
    {
        const auto* top = &object;
        // Climbs to the top of the tree. A tree that hangs in no scene ends at a top without the
        // mark and gets Active(), which may throw.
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

    // ---- loading ----

    SceneLoading Scenes::Load(const std::string& name)
    {
        return Request(name, false);
    }
    SceneLoading Scenes::Add(const std::string& name)
    {
        return Request(name, true);
    }
    SceneLoading Scenes::Load(int number)
    {
        // A negative number becomes a huge index, so at() throws std::out_of_range for it just as
        // for one past the end.
        return Load(FrameLoop::Current().scenes_->order_.at(static_cast<size_t>(number)));
    }
    void Scenes::SetOrder(std::vector<std::string> names)
    {
        FrameLoop::Current().scenes_->order_ = std::move(names);
    }

    SceneLoading Scenes::Request(const std::string& name, bool isAddition)
    {
        SceneLoading loading;
        // The lambda has its own copy of the name, since the caller's string may be gone when the
        // worker runs. Queue and returned handle share one request, so Hold, Allow and Then act on
        // what Settle and Enter look at.
        loading.request_ = MakeRef<SceneRequest>(
            name, isAddition, Workers::Run([name] { return TemplateText::Read("Scenes/" + name, ".scene"); }));
        FrameLoop::Current().scenes_->requests_.push_back(loading.request_);
        return loading;
    }

    Object* Scenes::Get(std::string_view name)
    {
        const auto found = std::ranges::find(All(), name, [](const auto& scene) -> auto& { return scene->Name; });
        return found == All().end() ? nullptr : found->get();
    }

    void Scenes::Unload(std::string_view name)
    {
        if (auto* scene = Get(name))
            scene->Destroy();
    }

    void Scenes::SetActive(std::string_view name)
    {
        if (auto* scene = Get(name))
            FrameLoop::Current().scenes_->active_ = scene;
        else
            EngineLog::Error(fmt::format("Scene {}: it is not loaded and can't be the active one", name));
    }

    void Scenes::Forget(const Object& scene)
    {
        auto& scenes = *FrameLoop::Current().scenes_;
        std::erase_if(scenes.scenes_, [&](const auto& one) { return one.get() == &scene; });
        // The first scene that is left takes over, so that active_ never points at the destroyed
        // one.
        if (scenes.active_ == &scene)
            scenes.active_ = scenes.scenes_.empty() ? nullptr : scenes.scenes_.front().get();
    }

    void Scenes::Settle()
    {
        for (const auto& request : std::vector(requests_)) // a scene that wakes may ask for others
        {
            // A request that can't enter yet stays queued and doesn't block those behind it, so
            // scenes may come in another order than they were asked for.
            if (request->IsHeld || !request->Text.IsDone())
                continue;
            // Leaves the queue before it enters, so it can't enter twice; the copied list keeps it
            // alive meanwhile.
            std::erase(requests_, request);
            Enter(*request);
        }
    }

    void Scenes::Enter(SceneRequest& request)
    {
        // A text that couldn't be read doesn't end the request: an empty one is built in its
        // place, so that IsDone and the waiting actions still come.
        const auto text = request.Text.Take();
        if (!text)
            EngineLog::Warning(fmt::format("Scene {}: {}; an empty one stands in", request.Name, text.Error()));
        TemplateBuilder builder(request.Name + ".scene");
        const auto objects = builder.Build(text ? *text : TemplateText());
        for (const auto& error : builder.Errors())
            EngineLog::Error(error);
        if (!text && request.IsAddition)
            ModelStandIn::AddGround(*objects);

        const auto scene = CreateScene(request.Name);
        if (!request.IsAddition)
        {
            // Becomes active before the old scenes go, so objects made during their destruction
            // land in the new one. It is not in scenes_ yet, which keeps the loop below from
            // destroying it.
            active_ = scene.get();
            // Counts on DestroyNow shortening the list by way of Forget. From [Start, Kept] it
            // destroys Start and stops at Kept.
            while (scenes_.size() > 1)
                scenes_.front()->DestroyNow();
        }
        // Goes in just before the last entry: an addition turns [Start, Kept] into [Start, new,
        // Kept].
        scenes_.insert(scenes_.end() - 1, scene);

        // All are there before the first one wakes.
        scene->isActive_ = false;
        // Each SetParent takes the child away from objects, so child 0 is the next one in turn and
        // the order of the file is kept.
        while (objects->ChildCount() > 0)
            objects->Child(0)->SetParent(scene.get(), EPose::KeepLocal);
        Lifecycle::WakeScene(*scene);

        request.IsDone = true;
        // IsDone is set and the list emptied before the actions run, so an action that calls Then
        // on the same loading has its new one run at once and doesn't change the list being
        // walked.
        for (const auto& action : std::exchange(request.Then, {}))
            action();
    }
}
