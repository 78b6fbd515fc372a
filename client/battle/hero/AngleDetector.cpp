/*
 * Keeps a list of the units inside a sector in front of its object and passes on their coming and
 * going. Init sets the size and the targets, and DrawMesh then builds a child with a trigger and,
 * if wanted, a visible cone of the same outline. The child's relay calls DetectorOnEnter and
 * DetectorOnExit, which filter the colliders, keep Targets up to date and raise the detector's own
 * events. OnFrame drops links to objects that are gone.
 */
#include "client/battle/hero/AngleDetector.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/terrain/view/HiderObject2.h"
#include "client/toolkit/Layers.h"
#include "platform/physics/MeshCollider.h"
#include "platform/physics/RigidBody.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(AngleDetector)

    void AngleDetector::Init(float radius, float angle, AllowTargetTypeE targets)
    {
        Radius = radius;
        RealAngle = angle;
        AllowedTargets = targets;
        DrawMesh();
    }

    // ---- shapes ----

    void AngleDetector::DrawMesh()
    {
        // Removes all children, whoever made them, so nothing else can be kept under this object.
        // The loop runs over a copy because destroying them changes the list.
        for (const auto& old : std::vector(GetObject().Children()))
            old->DestroyNow();
        auto& sector = Object::Create("Angle", &GetObject());
        sector.SetActive(false);
        sector.Layer = Layers::BulletsMask;
        auto& body = sector.AddComponent<RigidBody>();
        body.IsKinematic = true;
        body.UsesGravity = false;
        trigger_ = &sector.AddComponent<MeshCollider>();
        trigger_->IsTrigger = true;
        if (UseVisualCone)
        {
            cone_ = &sector.AddComponent<MeshRenderer>();
            cone_->CastsShadow = false;
            if (ConeMaterial)
                cone_->Materials = {ConeMaterial};
            cone_->SetEnabled(!HideColliders);
        }
        auto& relay = sector.AddComponent<AngleDetectorMessageResender>();
        relay.OnDetectorEnter.Add(this, &AngleDetector::DetectorOnEnter);
        relay.OnDetectorLeave.Add(this, &AngleDetector::DetectorOnExit);
        UpdateMesh();
        RebuidCollider();
        sector.SetActive(true);
    }

    // Corners run from 0 to Verticles across the angle, half of it to each side of straight ahead:
    // with RealAngle 90 and Verticles 10, corner 0 lies at -45 degrees, 5 at 0 and 10 at 45.
    // Verticles must be above zero.
    Vector3 AngleDetector::OnArc(int corner, float height) const
    {
        const float share = static_cast<float>(corner) / Verticles;
        return Quaternion::Euler(0, RealAngle * (share - 0.5f), 0) * Vector3{0, height, Radius};
    }

    void AngleDetector::UpdateMesh()
    {
        if (!cone_)
            return;
        auto mesh = MakeRef<Mesh>();
        mesh->Name = "Angle";
        mesh->Points = {{}};
        auto& fan = mesh->Parts.emplace_back();
        for (int i = 0; i <= Verticles; ++i)
        {
            mesh->Points.push_back(OnArc(i, 0));
            // Point 0 is the tip, so corner i sits at index i + 1, and each triangle joins the
            // tip, the corner before and this one.
            if (const auto corner = static_cast<uint32_t>(i); i > 0)
                fan.insert(fan.end(), {0, corner, corner + 1});
        }
        for (const auto point : mesh->Points)
            mesh->On.push_back({point.X, point.Z});
        mesh->MakeNormals();
        mesh->Change();
        cone_->Mesh = std::move(mesh);
    }

    void AngleDetector::RebuidCollider()
    {
        if (!trigger_)
            return;
        auto mesh = MakeRef<Mesh>();
        const float half = Height / 2;
        mesh->Points = {{0, -half, 0}, {0, half, 0}};
        // Points 0 and 1 are the tip below and above, and each corner adds a lower and an upper
        // one from index 2 on. These two triangles close the first side and name points that the
        // loop has yet to add.
        auto& walls = mesh->Parts.emplace_back(std::vector<uint32_t>{3, 1, 0, 2, 3, 0});
        for (int i = 0; i <= Verticles; ++i)
        {
            mesh->Points.insert(mesh->Points.end(), {OnArc(i, -half), OnArc(i, half)});
            // For i = 1 top is 5: the floor is 4, 2, 0, the ceiling 3, 5, 1, and the last two
            // triangles make the outer wall between corners 0 and 1.
            if (const auto top = static_cast<uint32_t>(mesh->Points.size()) - 1; i > 0)
                walls.insert(walls.end(),
                             {top - 1, top - 3, 0, top - 2, top, 1, top, top - 2, top - 3, top - 1, top, top - 3});
        }
        const auto last = static_cast<uint32_t>(mesh->Points.size()) - 1;
        walls.insert(walls.end(), {0, 1, last - 1, last - 1, 1, last});
        trigger_->SetMesh(std::move(mesh), true);
    }

    // ---- who is inside ----

    void AngleDetector::OnFrame()
    {
        std::erase_if(Targets, [](const auto& target) { return !target; });
    }

    bool AngleDetector::IsOwn(const Collider& other) const
    {
        // Without SelfRoot every collider counts as own, so nothing is detected until it is set.
        return !SelfRoot || other.GetObject().IsBelow(SelfRoot->GetObject());
    }

    bool AngleDetector::Counts(const Collider& other) const
    {
        const auto* unit = other.GetComponent<Person>();
        if (!unit)
            return false;
        if (AllowedTargets == AllowTargetTypeE::Players)
            return unit->GetEFraction() == EFraction::Player || other.GetComponentAbove<PlayerOriginal>();
        return unit->GetEFraction() == EFraction::Enemy;
    }

    void AngleDetector::DetectorOnEnter(Collider& other)
    {
        if (IsOwn(other) || !Counts(other))
            return;
        auto& target = other.GetObject();
        if (std::ranges::find(Targets, &target, &Link<Object>::Get) == Targets.end())
            Targets.emplace_back(&target);
        OnDetectorEnter(FarAngle, other);
    }

    void AngleDetector::DetectorOnExit(Collider& other)
    {
        if (IsOwn(other))
            return;
        // Counts is not asked again: a unit that changed its fraction inside must still be able to
        // leave.
        const auto listed = std::ranges::find(Targets, &other.GetObject(), &Link<Object>::Get);
        if (listed == Targets.end())
            return;
        Targets.erase(listed);
        OnDetectorLeave(FarAngle, other);
    }
}
