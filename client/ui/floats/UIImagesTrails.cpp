/*
 * Draws the links between energy sources and the consumers that border them, and dotted wavy paths
 * between points. When a building is added or removed, ShowTrails gathers all links anew and
 * passes them to ShowLines, which has the buildings' views draw them. The overload of ShowTrails
 * that takes links shows them in another way, as coloured trails that run to and fro, and keeps
 * those in trails_ to clear them on its next call. DrawPathPoint stands apart and shares no state
 * with the rest.
 */
#include "client/ui/floats/UIImages.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/grid/GridCell.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/EBuildingAction.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/maths/Maths.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"
#include "platform/world/effects/Trail.h"

// Lines between buildings that feed each other, and dotted paths on maps.

namespace Trelvane::Client
{
    namespace
    {
        // An empty answer means that the source gets no trail.
        std::optional<Color> TrailColor(EBuilding source)
        {
            switch (source)
            {
            case EBuilding::EcoAmplifier: return Color::Yellow;
            case EBuilding::EcoConcentrator: return Color::Magenta;
            case EBuilding::EcoEmitter: return Color::Blue;
            default: return std::nullopt;
            }
        }

        // Where the way to a point leaves a building.
        Vector3 EdgeOf(const Building& building, Vector3 towards)
        {
            const auto centre = ServerComponentsExt::GetPosition(building);
            // A building of size 9 gives 9 / 1.8 = 5, a little more than half its size, so the
            // point lies just beyond the middle of a side.
            return centre + (towards - centre).Unit() * (static_cast<float>(building.GetSize()) / 1.8f);
        }
    }

    void UIImages::OnChangeBuilding(const Ref<Building>&, EBuildingAction action)
    {
        // Which building has changed does not matter, as the links are rebuilt as a whole.
        if ((action == EBuildingAction::AddNew || action == EBuildingAction::Remove) && PlayerOptions::I().Trails)
            ShowTrails();
    }

    void UIImages::ShowTrails()
    {
        EnergyLinks links;
        for (const auto& [kind, buildings] : PlayerModel::I->GetBuildings()->Buildings)
            for (const auto& source : buildings)
            {
                if (!source->Type()->IsEnergySource())
                    continue;
                // The source is entered even if no consumer turns up, so that ShowLines still
                // clears its old lines.
                auto& consumers = links.emplace_back(source, std::vector<Ref<Building>>{}).second;
                // A consumer that borders the source along several cells is met once for each of
                // them, hence the search before it is added.
                for (const auto* cell : GlobalGridController::GetPerimeter(*source))
                    if (cell && cell->Building && cell->Building->Type()->IsEnergyConsumer() &&
                        std::ranges::find(consumers, cell->Building) == consumers.end())
                        consumers.push_back(cell->Building);
            }
        ShowLines(links);
    }

    void UIImages::ShowLines(const EnergyLinks& links)
    {
        for (const auto& [source, consumers] : links)
            if (auto* view = BuildingExt::GetView(*source))
            {
                // Without this the lines of earlier calls would stay and pile up under the new
                // ones.
                view->ClearLines();
                for (const auto& consumer : consumers)
                    view->AddLine(*consumer);
            }
    }

    void UIImages::ShowTrails(const EnergyLinks& links)
    {
        constexpr Vector3 up{0, 0.1f, 0}, buried{0, -0.3f, 0};
        // The exchange leaves trails_ empty before the new trails go in; links whose object is
        // already gone are skipped.
        for (const auto& trail : std::exchange(trails_, {}))
            if (trail)
                trail->Destroy();
        for (const auto& [source, consumers] : links)
        {
            const auto color = TrailColor(source->Id);
            auto* view = BuildingExt::GetView(*source);
            if (!color || !view)
                continue;
            for (const auto& consumer : consumers)
            {
                const auto start = EdgeOf(*source, ServerComponentsExt::GetPosition(*consumer));
                const auto end = EdgeOf(*consumer, ServerComponentsExt::GetPosition(*source));
                auto& trail = *trails_.emplace_back(Clone(
                    TrailPrefab, {.Parent = &view->GetObject(), .Position = start + buried, .Rotation = Quaternion{}}));
                trail.GetComponent<Trail>()->Tint = *color;
                auto& place = trail.GetTransform();
                // One round takes 1 + 3 + 1 + 3 = 8: the trail rises at the source, runs to the
                // consumer, sinks there and comes back below. The way back is hidden so that the
                // flow seems to go one way.
                Sequence()
                    .Append(Tweens::Move(place, start + up, 1))
                    .Append(Tweens::Move(place, end + up, 3))
                    .Append(Tweens::Move(place, end - up, 1))
                    .Append(Tweens::Move(place, start - up, 3))
                    .SetLoops(-1);
            }
        }
    }

    Object* UIImages::DrawPathPoint(const Transform& from, const Transform& to, const Transform* prev, Object& root,
                                    const Object& point, int step, float waveFactor, float angel, int waveCount,
                                    float xDelta, float yDelta)
    {
        const auto flat = [](Vector3 way) { return Vector3{way.X, way.Y, 0}; };
        // The angle lies between the way back and the way on, so a straight path gives the largest
        // one, half a turn, and a sharp bend a small one. The wave is turned over at the start of
        // a path and where it runs straighter than the limit. The factor is a copy, so the
        // caller's value stays.
        if (!prev ||
            Vector3::Angle(flat(prev->Position() - from.Position()), flat(to.Position() - from.Position())) > angel)
            waveFactor = -waveFactor;

        // Length and direction use local positions, and the segment is put at the local position
        // of its start under root, so both points should be placed in the same frame as root.
        const auto way = flat(to.LocalPosition() - from.LocalPosition());
        const float length = way.Length();
        auto& segment = Object::Create("Point", &root);
        segment.GetTransform().SetLocalPosition(from.LocalPosition());
        // Turning the segment lets the dots be laid out simply along its x axis. A way of (0, 5)
        // gives 90 degrees.
        segment.GetTransform().SetLocalAngles({0, 0, std::atan2(way.Y, way.X) / RadiansInDegree});
        // A step of zero or less counts as 1, or the loop would not end. A length of 10 with step
        // 4 puts dots at 0, 4 and 8, and none at the end point. A length of zero gives no dots, so
        // the division by length below is never reached.
        for (int along = 0; static_cast<float>(along) < length; along += std::max(step, 1))
        {
            const auto x = static_cast<float>(along);
            // The argument grows from 0 towards waveCount times waveFactor whatever the length, so
            // short and long segments carry the same number of waves.
            const float wave = Sin(static_cast<float>(waveCount) * waveFactor / length * x);
            auto& dot = *Clone(&point, {.Parent = &segment});
            if (auto* area = dot.GetComponent<Rectangle>())
                area->Refresh(); // a widget can be moved once it has stood somewhere
            dot.GetTransform().SetLocalPosition({x * xDelta, wave * yDelta, 0});
        }
        return &segment;
    }
}
