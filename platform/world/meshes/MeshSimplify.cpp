/*
 * Thins out a mesh by laying a grid over it and joining the corners that share a cell; triangles
 * that lose a corner in this way vanish. Simplify tries Join with different cell sizes until it
 * has narrowed down the finest that leaves few enough triangles. It then rewrites the mesh from
 * the table that Join returns: points are averaged, indices renumbered and the other corner lists
 * cut down to match. Join itself leaves the mesh as it is, so the trials can be repeated freely.
 */
#include <algorithm>
#include <map>
#include <tuple>

#include "platform/world/meshes/Mesh.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Corners that fall into the same cell of a grid become one, in their mean place. Corners of different
        // parts or directions stay apart, so that edges stay sharp.
        struct Joined
        {
            std::vector<uint32_t> To; // for each corner the one that it has become
            size_t Triangles = 0;     // that are left
        };

        // The first corner met in a cell stands for all later ones, so it maps to itself. Simplify
        // recognises the corners to keep by that.
        Joined Join(const Mesh& mesh, float cell)
        {
            using Key = std::tuple<int, int, int, int>;
            const auto part = [cell](float value) { return static_cast<int>(std::floor(value / cell)); };
            std::map<Key, uint32_t> first;
            Joined joined;
            for (uint32_t i = 0; i < mesh.Points.size(); ++i)
            {
                const Vector3 at = mesh.Points[i] - mesh.Box().Least();
                int side = 0;
                if (i < mesh.Normals.size())
                {
                    const Vector3 n = mesh.Normals[i];
                    const float x = std::abs(n.X), y = std::abs(n.Y), z = std::abs(n.Z);
                    // The longest axis of the normal chooses one of six sides, and a tie goes to
                    // Y, then X: (0.6, 0.8, 0) gives 1, (-1, 0, 0) gives 4. Without a normal the
                    // side stays 0.
                    side = y >= x && y >= z ? (n.Y > 0 ? 1 : 2) : x >= z ? (n.X > 0 ? 3 : 4) : n.Z > 0 ? 5 : 6;
                }
                // emplace leaves an existing entry alone, so this yields either i itself or the
                // earlier corner of the cell.
                joined.To.push_back(first.emplace(Key{part(at.X), part(at.Y), part(at.Z), side}, i).first->second);
            }
            for (const auto& triangles : mesh.Parts)
                for (size_t i = 0; i + 2 < triangles.size(); i += 3)
                {
                    const uint32_t a = joined.To[triangles[i]], b = joined.To[triangles[i + 1]],
                                   c = joined.To[triangles[i + 2]];
                    joined.Triangles += a != b && b != c && c != a;
                }
            return joined;
        }

        // Lists shorter than the points, or empty, are allowed: indices past their end are passed
        // over.
        template <class T>
        void Keep(std::vector<T>& values, const std::vector<uint32_t>& kept)
        {
            std::vector<T> rest;
            for (const uint32_t index : kept)
                if (index < values.size())
                    rest.push_back(values[index]);
            values = std::move(rest);
        }
    }

    void Mesh::Simplify(float percent)
    {
        const float length = std::max({box_.Size.X, box_.Size.Y, box_.Size.Z});
        // 1000 triangles at 50 per cent give 500. Above 95 per cent the share is held there.
        const auto wanted =
            static_cast<size_t>(static_cast<float>(Triangles()) * (1 - std::clamp(percent, 0.0f, 95.0f) / 100));
        if (length <= 0)
            return;

        // The finest grid that leaves out enough.
        float fine = length * 1e-5f, coarse = length / 3;
        if (percent > 0)
            for (int step = 0; step < 16; ++step)
            {
                // The bounds lie far apart, so the geometric mean is tried: a length of 3 begins
                // with 0.00003 and 1, and tries about 0.0055 first. A size that leaves too many
                // triangles becomes the lower bound, any other the upper one.
                const float middle = std::sqrt(fine * coarse);
                (Join(*this, middle).Triangles > wanted ? fine : coarse) = middle;
            }
        const auto joined = Join(*this, percent > 0 ? coarse : fine);
        // A mesh that would vanish altogether stays as it was.
        if (joined.Triangles == 0)
            return;

        std::vector<Vector3> sums(Points.size());
        std::vector<float> counts(Points.size());
        for (size_t i = 0; i < Points.size(); ++i)
        {
            sums[joined.To[i]] += Points[i];
            ++counts[joined.To[i]];
        }
        // Old index to new index, filled in for kept corners only; the triangles below look up no
        // others.
        std::vector<uint32_t> kept, places(Points.size());
        for (uint32_t i = 0; i < Points.size(); ++i)
            if (joined.To[i] == i)
            {
                places[i] = static_cast<uint32_t>(kept.size());
                kept.push_back(i);
                Points[i] = sums[i] / counts[i];
            }
        for (auto& triangles : Parts)
        {
            std::vector<uint32_t> rest;
            for (size_t i = 0; i + 2 < triangles.size(); i += 3)
            {
                const uint32_t a = joined.To[triangles[i]], b = joined.To[triangles[i + 1]],
                               c = joined.To[triangles[i + 2]];
                if (a != b && b != c && c != a)
                    rest.insert(rest.end(), {places[a], places[b], places[c]});
            }
            triangles = std::move(rest);
        }
        // The lists shrink last, since the loops above still count by the old indices. A kept
        // corner has its own normal and colour, not a mean.
        Keep(Points, kept);
        Keep(Normals, kept);
        Keep(On, kept);
        Keep(Colors, kept);
        Change();
    }
}
