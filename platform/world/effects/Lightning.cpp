/*
 * Keeps a jagged path through the targets and replaces it each time the interval runs out.
 * Strike() makes the path in the late frame; Box() and Draw() only read it, so they agree until
 * the next strike.
 */
#include "platform/world/effects/Lightning.h"

#include "platform/maths/Chance.h"
#include "platform/time/Clock.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    std::vector<Vector3> Lightning::Corners() const
    {
        std::vector<Vector3> corners;
        for (const auto& target : Targets)
            if (target)
                corners.push_back(target->Position());
        return corners;
    }

    void Lightning::Strike()
    {
        constexpr int Halvings = 4;
        points_ = Corners();
        if (points_.size() < 2)
            return points_.clear();
        // Each round doubles the pieces: two targets end with 16 pieces and 17 points. Kept points
        // never move, so the path still meets its targets, and shorter pieces get smaller offsets.
        for (int round = 0; round < Halvings; ++round)
        {
            std::vector<Vector3> finer{points_[0]};
            for (size_t i = 1; i < points_.size(); ++i)
            {
                const float length = Vector3::Distance(points_[i - 1], points_[i]);
                finer.push_back(Vector3::Middle(points_[i - 1], points_[i]) + Chance::InBall(length * Spread));
                finer.push_back(points_[i]);
            }
            points_ = std::move(finer);
        }
    }

    void Lightning::OnLateFrame()
    {
        left_ -= Clock::FrameSeconds();
        if (left_ > 0)
            return;
        // Set anew instead of added up, so a long frame brings one strike and not several to catch
        // up.
        left_ = Interval;
        Strike();
    }

    Bounds Lightning::Box() const
    {
        Bounds box{points_.empty() ? GetTransform().Position() : points_[0], {}};
        for (const auto& point : points_)
            box.Include(point);
        return box;
    }

    void Lightning::Draw(DrawList& list) const
    {
        std::vector<Ribbon::Point> places;
        for (const auto& point : points_)
            places.push_back({point, Width, Tint});
        if (places.empty())
            return;
        ribbon_.Build(list, places, false);
        ribbon_.Draw(list, Materials.empty() ? *WorldShaders::Get("Beam") : *MaterialOf(0), Order);
    }
}
