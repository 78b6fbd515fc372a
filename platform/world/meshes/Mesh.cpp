/*
 * Derives normals and a box from the lists of a mesh and copies the lists to the GPU when they are
 * needed there. Change checks the indices and marks the GPU copy as old; the next Bind sends
 * everything again, and Range tells where a part lies in the one index buffer. The two makers of
 * normals use the indices unchecked and alter only the lists, so the indices must be valid before
 * them and Change must follow. Combine builds a new mesh and calls Change itself.
 */
#include "platform/world/meshes/Mesh.h"

#include <algorithm>
#include <map>
#include <tuple>

#include <GLES3/gl3.h>

#include "platform/drawing/Painter.h"
#include "platform/maths/Maths.h"

namespace Trelvane::Platform
{
    namespace
    {
        // As the GPU takes a corner.
        struct Corner
        {
            Vector3 At;
            Vector3 Normal;
            Vector2 On;
            uint32_t Color;
        };

        // Points closer than a tenth of a millimetre are one place.
        using Cell = std::tuple<int, int, int>;
        Cell CellOf(Vector3 point, float size = 0.0001f)
        {
            // Rounding to whole steps gives near points one key: 0.50003 and 0.49998 both become
            // 5000.
            const auto part = [size](float value) { return static_cast<int>(std::lround(value / size)); };
            return {part(point.X), part(point.Y), part(point.Z)};
        }

        Vector3 Across(const std::vector<Vector3>& points, const uint32_t* triangle)
        {
            // The length is twice the area of the triangle, so sums of these weigh large triangles
            // more.
            const Vector3 a = points[triangle[0]];
            return Vector3::Cross(points[triangle[1]] - a, points[triangle[2]] - a);
        }
    }

    Mesh::~Mesh()
    {
        // Without a layout Bind has not run, and there is nothing on the GPU to delete.
        if (!layout_)
            return;
        glDeleteBuffers(2, buffers_);
        glDeleteVertexArrays(1, &layout_);
    }

    int Mesh::Triangles() const
    {
        size_t count = 0;
        for (const auto& part : Parts)
            count += part.size() / 3;
        return static_cast<int>(count);
    }

    void Mesh::Change()
    {
        box_ = Points.empty() ? Bounds{} : Bounds{Points[0], {}};
        if (!Points.empty())
        {
            // Starts at a point of the mesh; a start at zero would draw the origin into the box.
            Vector3 least = Points[0], greatest = Points[0];
            for (const auto& point : Points)
            {
                least = {std::min(least.X, point.X), std::min(least.Y, point.Y), std::min(least.Z, point.Z)};
                greatest = {std::max(greatest.X, point.X), std::max(greatest.Y, point.Y),
                            std::max(greatest.Z, point.Z)};
            }
            box_ = Bounds::Between(least, greatest);
        }
        for (auto& part : Parts) // an index beyond the corners would read foreign memory
            if (std::ranges::any_of(part, [this](uint32_t index) { return index >= Points.size(); }))
                throw std::out_of_range("the mesh " + Name + " has triangles without corners");
        // Only a flag: nothing is sent here, so several changes before a draw cost one upload.
        isSent_ = false;
    }

    void Mesh::MakeNormals()
    {
        Normals.assign(Points.size(), {});
        for (const auto& part : Parts)
            for (size_t i = 0; i + 2 < part.size(); i += 3)
                for (size_t corner = 0; corner < 3; ++corner)
                    Normals[part[i + corner]] += Across(Points, &part[i]);
        for (auto& normal : Normals)
            normal = normal.Unit();
    }

    void Mesh::MakeSmoothNormals(float mostAngle)
    {
        struct Side
        {
            Vector3 Across; // as long as the triangle is large
            Vector3 Normal;
        };
        // Triangles are gathered by place, since corners with different indices may lie together
        // along an edge or a texture seam.
        std::map<Cell, std::vector<Side>> sides;
        for (const auto& part : Parts)
            for (size_t i = 0; i + 2 < part.size(); i += 3)
            {
                const Vector3 across = Across(Points, &part[i]);
                for (size_t corner = 0; corner < 3; ++corner)
                    sides[CellOf(Points[part[i + corner]])].push_back({across, across.Unit()});
            }
        // These first normals decide below which triangles a corner belongs to.
        MakeNormals();
        const float least = Cos(mostAngle);
        for (size_t i = 0; i < Points.size(); ++i)
        {
            Vector3 sum;
            // With 40 degrees the limit is about 0.766. Neighbours on a round body of 20 sides are
            // 18 degrees apart, which gives 0.951, and blend; two sides of a box give 0 and stay
            // sharp.
            for (const auto& side : sides[CellOf(Points[i])])
                if (Vector3::Dot(side.Normal, Normals[i]) > least)
                    sum += side.Across;
            // Where no triangle passes, the normal from MakeNormals stays.
            if (sum.SqrLength() > 0)
                Normals[i] = sum.Unit();
        }
    }

    Ref<Mesh> Mesh::Combine(std::span<const Piece> pieces)
    {
        auto whole = MakeRef<Mesh>();
        auto& triangles = whole->Parts.emplace_back();
        for (const auto& piece : pieces)
        {
            const Mesh& mesh = *piece.Shape;
            const auto first = static_cast<uint32_t>(whole->Points.size());
            const Matrix& place = piece.Place;
            // Normals keep standing upright on surfaces that are stretched.
            const Vector3 x = place.Direction(Vector3::Right), y = place.Direction(Vector3::Up),
                          z = place.Direction(Vector3::Forward);
            // Crossed axes carry normals through uneven scale. Stretched twofold along x, the
            // normal (1, 1, 0) becomes (1, 2, 0), which still stands upright on the slope (1, -1,
            // 0) that has become (2, -1, 0).
            const Vector3 yz = Vector3::Cross(y, z), zx = Vector3::Cross(z, x), xy = Vector3::Cross(x, y);
            // Mirroring turns the crossed axes inwards and the triangles round; the factor and the
            // swapped indices below undo both.
            const bool isMirrored = Vector3::Dot(x, yz) < 0;
            const float side = isMirrored ? -1.0f : 1.0f;
            for (size_t i = 0; i < mesh.Points.size(); ++i)
            {
                const Vector3 normal = i < mesh.Normals.size() ? mesh.Normals[i] : Vector3::Up;
                whole->Points.push_back(place.Point(mesh.Points[i]));
                whole->Normals.push_back(((yz * normal.X + zx * normal.Y + xy * normal.Z) * side).Unit());
                whole->On.push_back(i < mesh.On.size() ? mesh.On[i] : Vector2{});
                whole->Colors.push_back((i < mesh.Colors.size() ? mesh.Colors[i] : Color::White) * piece.Tint);
            }
            for (const auto& part : mesh.Parts)
                for (size_t i = 0; i + 2 < part.size(); i += 3)
                {
                    triangles.push_back(first + part[i]);
                    triangles.push_back(first + part[i + (isMirrored ? 2 : 1)]);
                    triangles.push_back(first + part[i + (isMirrored ? 1 : 2)]);
                }
        }
        whole->Change();
        return whole;
    }

    void Mesh::Bind() const
    {
        if (!layout_)
        {
            glGenVertexArrays(1, &layout_);
            glGenBuffers(2, buffers_);
        }
        glBindVertexArray(layout_);
        // The layout stays bound for the caller, even when there is nothing to send.
        if (isSent_)
            return;
        isSent_ = true;
        std::vector<Corner> corners(Points.size());
        for (size_t i = 0; i < Points.size(); ++i)
            corners[i] = {Points[i], i < Normals.size() ? Normals[i] : Vector3::Up, i < On.size() ? On[i] : Vector2{},
                          i < Colors.size() ? Painter::Pack(Colors[i]) : ~0u};
        std::vector<uint32_t> indices;
        // Parts lie one after another, in the order that Range counts.
        for (const auto& part : Parts)
            indices.insert(indices.end(), part.begin(), part.end());

        glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Corner)), corners.data(),
                     GL_DYNAMIC_DRAW);
        // The layout remembers this binding, so it must be bound first; later calls need to bind
        // the layout alone.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint32_t)),
                     indices.data(), GL_DYNAMIC_DRAW);
        const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, At)));
        glVertexAttribPointer(1, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, Normal)));
        glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), at(offsetof(Corner, On)));
        glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), at(offsetof(Corner, Color)));
        for (GLuint attribute = 0; attribute < 4; ++attribute)
            glEnableVertexAttribArray(attribute);
    }

    std::pair<int, size_t> Mesh::Range(size_t part) const
    {
        size_t before = 0;
        // With parts of 6 and 3 indices, part 1 gives 3 indices from byte 24. The part must exist.
        for (size_t i = 0; i < part; ++i)
            before += Parts[i].size();
        return {static_cast<int>(Parts[part].size()), before * sizeof(uint32_t)};
    }
}
