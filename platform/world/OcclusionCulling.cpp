/*
 * Hides renderers whose boxes the GPU finds covered by what is already drawn. Add makes an entry
 * for each renderer; Follow shows again what can no longer be judged; Test goes round the entries,
 * reads finished answers and asks new questions. An answer arrives in a later Test, so IsAsked
 * marks the entries that wait for one. Entries whose renderer has gone are dropped at the start of
 * Test, which lets the rest of it use Shown unchecked.
 */
#include "platform/world/OcclusionCulling.h"

#include <algorithm>

#include <GLES3/gl3.h>

#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/meshes/MeshShape.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float Margin = 0.5f; // metres that a hidden thing is farther hidden than it must be
        constexpr float Jump = 8;      // a camera that comes this far at once sees everything first

        // The GPU can't answer for a box of which the camera cuts off the front.
        bool ReachesNearPlane(const Bounds& box, const Camera& camera)
        {
            // Depth is measured along the view direction; one corner at or before the near plane
            // is enough.
            const auto& eye = camera.GetTransform();
            const Vector3 from = eye.Position(), forward = eye.Forward();
            return std::ranges::any_of(box.Corners(), [&](Vector3 corner)
                                       { return Vector3::Dot(corner - from, forward) <= camera.Near; });
        }
    }

    void OcclusionCulling::OnStart()
    {
        for (const auto& root : Roots)
            if (root)
                Add(*root);
    }

    void OcclusionCulling::Add(Renderer& renderer)
    {
        auto& object = renderer.GetObject();
        // The set refuses a number it already holds, so an object gets one entry even if it is
        // added twice.
        if (!added_.insert(object.Number()).second)
            return;
        // A child of that name that is already there is used again.
        auto* collider = object.Child(CullingCollider);
        entries_.push_back(
            {&renderer, collider ? collider : &Object::Create(std::string(CullingCollider), &object), object.Number()});
    }

    void OcclusionCulling::Add(Object& root)
    {
        for (auto* renderer : root.GetComponentsBelow<MeshRenderer>(true))
            Add(*renderer);
    }

    void OcclusionCulling::Clear()
    {
        // Shows the renderer before the link is cut. With Shown empty, each entry then counts as
        // dead, and DropDead frees its query and number.
        for (auto& entry : entries_)
        {
            entry.Show();
            if (entry.Collider)
                entry.Collider->DestroyNow();
            entry.Shown = nullptr;
        }
        DropDead();
    }

    void OcclusionCulling::DropDead()
    {
        std::erase_if(entries_,
                      [this](const Entry& entry)
                      {
                          if (entry.Shown)
                              return false;
                          if (entry.Query)
                              glDeleteQueries(1, &entry.Query);
                          // The number is kept in the entry because the object can't be asked for
                          // it any more.
                          added_.erase(entry.Number);
                          return true;
                      });
    }

    void OcclusionCulling::Entry::Show()
    {
        if (Shown)
            Shown->SetHidden(false);
        // An answer still on its way is then never read, so it can't hide the renderer again.
        IsAsked = false;
    }

    void OcclusionCulling::Forget()
    {
        for (auto& entry : entries_)
            entry.Show();
    }

    void OcclusionCulling::SetOrthographic(bool isOrthographic)
    {
        if (std::exchange(isOrthographic_, isOrthographic) != isOrthographic)
            Forget();
    }

    void OcclusionCulling::Follow(const Camera& camera)
    {
        SetOrthographic(camera.IsOrthographic);
        const Vector3 eye = camera.GetTransform().Position();
        // The position is stored at each call, so this measures the way since the last one. The
        // negated comparison also counts a distance that is not a number as a jump.
        if (!(Vector3::Distance(eye, std::exchange(askedFrom_, eye)) < Jump))
            Forget();
        for (auto& entry : entries_)
            if (!entry.IsWanted())
                entry.Show();
    }

    std::vector<Renderer*> OcclusionCulling::Renderers() const
    {
        std::vector<Renderer*> all;
        for (const auto& entry : entries_)
            if (entry.Shown)
                all.push_back(entry.Shown);
        return all;
    }

    std::vector<Object*> OcclusionCulling::Colliders() const
    {
        std::vector<Object*> all;
        for (const auto& entry : entries_)
            if (entry.Collider)
                all.push_back(entry.Collider);
        return all;
    }

    int OcclusionCulling::HiddenCount() const
    {
        return static_cast<int>(
            std::ranges::count_if(entries_, [](const Entry& entry) { return entry.Shown && entry.Shown->IsHidden(); }));
    }

    void OcclusionCulling::Take(Entry& entry) const
    {
        GLuint isThere = 0, isSeen = 1;
        // Asks first whether the result is there, since reading it too early would make the CPU
        // wait for the GPU.
        glGetQueryObjectuiv(entry.Query, GL_QUERY_RESULT_AVAILABLE, &isThere);
        if (!isThere)
            return;
        glGetQueryObjectuiv(entry.Query, GL_QUERY_RESULT, &isSeen);
        entry.Shown->SetHidden(!isSeen);
        entry.IsAsked = false;
    }

    void OcclusionCulling::Ask(Entry& entry, const Bounds& box) const
    {
        if (!entry.Query)
            glGenQueries(1, &entry.Query);
        const Vector3 &at = box.Center, &size = box.Size;
        // Attributes 4 to 6 are the three rows of a matrix that scales the box by its size and
        // moves it to its centre. They are constant for the draw.
        glVertexAttrib4f(4, size.X, 0, 0, at.X);
        glVertexAttrib4f(5, 0, size.Y, 0, at.Y);
        glVertexAttrib4f(6, 0, 0, size.Z, at.Z);
        const auto [indices, offset] = box_.Range(0);
        // The conservative test may report something seen that is not, but not the reverse, so it
        // errs towards showing.
        glBeginQuery(GL_ANY_SAMPLES_PASSED_CONSERVATIVE, entry.Query);
        glDrawElements(GL_TRIANGLES, indices, GL_UNSIGNED_INT, reinterpret_cast<const void*>(offset));
        glEndQuery(GL_ANY_SAMPLES_PASSED_CONSERVATIVE);
        entry.IsAsked = true;
    }

    void OcclusionCulling::Test(const Camera& camera)
    {
        DropDead();
        if (entries_.empty())
            return;
        // The box is built once, at the first Test that has entries.
        if (box_.Points.empty())
        {
            MeshShape{}.AddTo(box_);
            box_.Change();
        }
        const Frustum frustum(camera.ToScreen());
        const auto& material = WorldShaders::Shadow(camera.ToScreen());
        if (!material.Apply(1))
            return;
        // The boxes are only compared with the depth that is there; they must leave no trace in
        // the picture.
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        glDepthMask(GL_FALSE);
        glDisable(GL_CULL_FACE);
        box_.Bind();
        const auto jobs = static_cast<size_t>(std::clamp(JobsPerFrame, 16, 1024));
        // No entry comes up twice in one call. With 300 entries and 128 jobs, the third call takes
        // 256 to 299 and then 0 to 83.
        for (size_t i = 0; i < std::min(jobs, entries_.size()); ++i)
        {
            auto& entry = entries_[next_++ % entries_.size()];
            if (entry.IsAsked)
                Take(entry);
            // Still unanswered: asking again would throw the pending result away.
            if (entry.IsAsked)
                continue;
            Bounds box = entry.Shown->Box();
            // Adds the margin on both sides, so each axis grows by 1 metre.
            box.Size += Vector3::One * (Margin * 2);
            // What lies beside the picture is not hidden: it must be there as soon as the camera turns to it.
            if (!entry.IsWanted() || !frustum.Touches(box) || ReachesNearPlane(box, camera))
                entry.Show();
            else
                Ask(entry, box);
        }
        next_ %= entries_.size();
        glBindVertexArray(0);
        // Without this, later draws and clears would write neither depth nor colour.
        glDepthMask(GL_TRUE);
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    }
}
