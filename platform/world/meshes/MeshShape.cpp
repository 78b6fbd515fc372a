/*
 * Builds simple bodies from triangles and reads the text files that list them. AddBody sets
 * corners around the origin through Faces, at full size for a box and one metre wide for the
 * others. AddTo scales and tapers them, makes their normals, then turns and moves them into the
 * target mesh. Build does this for each shape and calls Change once at the end, so whoever calls
 * AddTo directly must call it too. Mesh::Load makes shapes from lines of text and hands them to
 * Build, unless the file holds facets.
 */
#include "platform/world/meshes/MeshShape.h"

#include <array>

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/files/EngineLog.h"
#include "platform/maths/Maths.h"
#include "platform/scenes/TemplateValues.h"
#include "platform/world/meshes/FacetFile.h"

namespace Trelvane::Platform
{
    RECORDS(MeshShape)

    namespace
    {
        constexpr float SmoothAngle = 40;

        struct Place
        {
            Vector3 At;
            Vector2 On;
        };

        // Puts faces together, each with corners of its own.
        class Faces
        {
        public:
            explicit Faces(Mesh& mesh) : mesh_(mesh) { mesh.Parts.resize(1); }

            void Add(std::initializer_list<Place> corners) // clockwise
            {
                const auto first = static_cast<uint32_t>(mesh_.Points.size());
                for (const auto& corner : corners)
                {
                    mesh_.Points.push_back(corner.At);
                    mesh_.On.push_back(corner.On);
                }
                // A fan from the first corner: four corners give the triangles 0, 1, 2 and 0, 2,
                // 3.
                for (uint32_t i = 2; i < corners.size(); ++i)
                    mesh_.Parts[0].insert(mesh_.Parts[0].end(), {first, first + i - 1, first + i});
            }

            // Of a body around the origin that bulges everywhere: seen from outside, whatever their order.
            void AddOuter(const Place& a, const Place& b, const Place& c)
            {
                // The sum of the corners points from the origin towards the face. If the cross
                // product points against it, b and c change places.
                const Vector3 across = Vector3::Cross(b.At - a.At, c.At - a.At);
                Vector3::Dot(across, a.At + b.At + c.At) > 0 ? Add({a, b, c}) : Add({a, c, b});
            }

        private:
            Mesh& mesh_;
        };

        // A box with cut edges: each of its eight corners becomes three, one on every side that meets there.
        void AddBox(Faces& faces, Vector3 size, float bevel)
        {
            const std::array<float, 3> half{size.X / 2, size.Y / 2, size.Z / 2};
            // A cut deeper than half the shortest side would push corners past the middle.
            const float cut = std::min({bevel, half[0], half[1], half[2]});
            const auto corner = [&](size_t side, std::array<int, 3> signs)
            {
                std::array<float, 3> at{};
                // Full size along its own side, drawn in by the cut along the others. In a box of
                // (2, 0.4, 2) with a cut of 0.05, the corner with positive signs is at (1, 0.15,
                // 0.95) for side 0 and at (0.95, 0.2, 0.95) for side 1.
                for (size_t axis = 0; axis < 3; ++axis)
                    at[axis] = static_cast<float>(signs[axis]) * (half[axis] - (axis == side ? 0 : cut));
                const size_t across = side == 0 ? 2 : 0, up = side == 1 ? 2 : 1;
                return Place{{at[0], at[1], at[2]}, {signs[across] > 0 ? 1.0f : 0.0f, signs[up] > 0 ? 1.0f : 0.0f}};
            };
            const auto quad = [&](const Place& a, const Place& b, const Place& c, const Place& d)
            {
                faces.AddOuter(a, b, c);
                faces.AddOuter(a, c, d);
            };
            for (size_t side = 0; side < 3; ++side)
            {
                // Going round the axes meets each pair once, as x and y, y and z, z and x, so none
                // of the twelve cut edges is made twice.
                const size_t second = (side + 1) % 3, third = (side + 2) % 3;
                const auto signs = [&](int a, int b, int c)
                {
                    std::array<int, 3> all{};
                    all[side] = a;
                    all[second] = b;
                    all[third] = c;
                    return all;
                };
                for (const int sign : {-1, 1})
                {
                    quad(corner(side, signs(sign, -1, -1)), corner(side, signs(sign, 1, -1)),
                         corner(side, signs(sign, 1, 1)), corner(side, signs(sign, -1, 1)));
                    for (const int other : {-1, 1}) // the cut edge along the third axis
                        if (cut > 0)
                            quad(corner(side, signs(sign, other, -1)), corner(second, signs(sign, other, -1)),
                                 corner(second, signs(sign, other, 1)), corner(side, signs(sign, other, 1)));
                }
            }
            // A small triangle closes the gap where three cuts meet. A cut box has 12 + 24 + 8 =
            // 44 triangles, an uncut one 12.
            if (cut > 0)
                for (const int x : {-1, 1})
                    for (const int y : {-1, 1})
                        for (const int z : {-1, 1})
                            faces.AddOuter(corner(0, {x, y, z}), corner(1, {x, y, z}), corner(2, {x, y, z}));
        }

        // Turns a line of points (x: from the axis, y: height, from below to above) about the vertical.
        void AddTurned(Faces& faces, const std::vector<Vector2>& line, int sides)
        {
            const auto place = [&](Vector2 point, size_t index, int side)
            {
                // The last strip ends at side == sides, the same place as side 0 but with 1 on the
                // texture. With 0 there, that strip would run the whole picture backwards.
                const float turn = static_cast<float>(side) / static_cast<float>(sides);
                const float up = static_cast<float>(index) / static_cast<float>(line.size() - 1);
                return Place{{point.X * Cos(turn * 360), point.Y, point.X * Sin(turn * 360)}, {turn, up}};
            };
            for (size_t i = 0; i + 1 < line.size(); ++i)
                for (int side = 0; side < sides; ++side)
                {
                    const auto a = place(line[i], i, side), b = place(line[i + 1], i + 1, side),
                               c = place(line[i + 1], i + 1, side + 1), d = place(line[i], i, side + 1);
                    // On the axis two of the four corners coincide, so one triangle is left. The
                    // comparison is exact and counts on points set to 0.
                    if (line[i].X == 0)
                        faces.Add({a, b, c});
                    else if (line[i + 1].X == 0)
                        faces.Add({a, b, d});
                    else
                        faces.Add({a, b, c, d});
                }
        }

        std::vector<Vector2> Arc(float radius, float from, float to, int steps, float lift)
        {
            std::vector<Vector2> line;
            for (int i = 0; i <= steps; ++i)
            {
                const float angle = Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps));
                // At the poles a rounded cosine could miss 0, and AddTurned would not see the
                // axis.
                line.push_back({std::abs(angle) == 90 ? 0 : Cos(angle) * radius, Sin(angle) * radius + lift});
            }
            return line;
        }

        void AddBody(Faces& faces, const MeshShape& shape)
        {
            constexpr float Half = 0.5f;
            const int sides = std::clamp(shape.Sides, 3, 128);
            switch (shape.Kind)
            {
            case EMeshShape::Box: return AddBox(faces, shape.Size, shape.Bevel);
            // Half as many steps as sides make both angles equal: 20 sides and 10 steps are 18
            // degrees each.
            case EMeshShape::Sphere: return AddTurned(faces, Arc(Half, -90, 90, std::max(2, sides / 2), 0), sides);
            case EMeshShape::Capsule:
            {
                // Its ends stay round: the straight part alone takes the height.
                const float width = std::max(shape.Size.X, 0.0001f);
                // Counted in widths, as Scale multiplies by the width later. For (0.5, 2, 0.5)
                // lift is 1.5, so the ends lie 2 widths, or 1 metre, from the middle. A capsule
                // lower than it is wide becomes a ball as tall as its width.
                const float lift = std::max(0.0f, shape.Size.Y / width - 1) / 2;
                auto line = Arc(Half, -90, 0, std::max(2, sides / 4), -lift);
                const auto top = Arc(Half, 0, 90, std::max(2, sides / 4), lift);
                line.insert(line.end(), top.begin(), top.end());
                return AddTurned(faces, line, sides);
            }
            case EMeshShape::Cylinder:
                return AddTurned(faces, {{0, -Half}, {Half, -Half}, {Half, Half}, {0, Half}}, sides);
            case EMeshShape::Cone: return AddTurned(faces, {{0, -Half}, {Half, -Half}, {0, Half}}, sides);
            case EMeshShape::Plane:
                return faces.Add({{{-Half, 0, -Half}, {0, 0}},
                                  {{-Half, 0, Half}, {0, 1}},
                                  {{Half, 0, Half}, {1, 1}},
                                  {{Half, 0, -Half}, {1, 0}}});
            case EMeshShape::Quad:
                return faces.Add({{{-Half, -Half, 0}, {0, 0}},
                                  {{-Half, Half, 0}, {0, 1}},
                                  {{Half, Half, 0}, {1, 1}},
                                  {{Half, -Half, 0}, {1, 0}}});
            case EMeshShape::Ring: // a band on the ground, an eighth of its width
                // The line closes on itself: up the outside, inwards, down the inside and outwards
                // again.
                return AddTurned(
                    faces, {{Half, -Half}, {Half, Half}, {Half * 0.75f, Half}, {Half * 0.75f, -Half}, {Half, -Half}},
                    sides);
            }
        }

        Vector3 Scale(const MeshShape& shape)
        {
            // AddBox has used the size already; scaling afterwards would stretch the cut.
            if (shape.Kind == EMeshShape::Box)
                return Vector3::One;
            if (shape.Kind == EMeshShape::Capsule)
                return {shape.Size.X, shape.Size.X, shape.Size.Z};
            return shape.Size;
        }
    }

    void MeshShape::AddTo(Mesh& mesh) const
    {
        Mesh body;
        Faces faces(body);
        AddBody(faces, *this);
        const Vector3 scale = Scale(*this);
        for (auto& point : body.Points)
        {
            point = point * scale;
            // Height runs from 0 at the foot to 1 at the top: with a Taper of 0.5 the middle is
            // 0.75 wide. A height of 0 cannot be divided by and leaves the width alone.
            const float width = Size.Y > 0 ? Lerp(1, Taper, point.Y / Size.Y + 0.5f) : 1;
            point = {point.X * width, point.Y, point.Z * width};
        }
        // After scale and taper, which change the slopes. The turn below keeps the shape, so it is
        // enough to turn the normals along.
        body.MakeSmoothNormals(SmoothAngle);

        const auto first = static_cast<uint32_t>(mesh.Points.size());
        const Quaternion turn = Quaternion::Euler(Angles);
        for (size_t i = 0; i < body.Points.size(); ++i)
        {
            mesh.Points.push_back(Position + turn * body.Points[i]);
            mesh.Normals.push_back(turn * body.Normals[i]);
            mesh.On.push_back(body.On[i]);
            mesh.Colors.push_back(Color);
        }
        const auto part = static_cast<size_t>(std::clamp(Part, 0, 15));
        // Earlier shapes keep their parts, and numbers that no shape uses become empty parts.
        mesh.Parts.resize(std::max(mesh.Parts.size(), part + 1));
        for (const uint32_t index : body.Parts[0])
            mesh.Parts[part].push_back(first + index);
    }

    Ref<Mesh> MeshShape::Build(std::span<const MeshShape> shapes)
    {
        auto mesh = MakeRef<Mesh>();
        for (const auto& shape : shapes)
            shape.AddTo(*mesh);
        mesh->Change();
        return mesh;
    }

    const Ref<Mesh>& MeshShape::Plain(EMeshShape kind)
    {
        // A map leaves its entries in place, so a returned reference stays good as others are
        // added. Callers share the mesh, and a change to it shows everywhere.
        static std::map<EMeshShape, Ref<Mesh>> known;
        auto& mesh = known[kind];
        if (!mesh)
        {
            MeshShape shape{.Kind = kind};
            // With the default height of 1 it would be a ball.
            if (kind == EMeshShape::Capsule)
                shape.Size.Y = 2;
            mesh = Build({&shape, 1});
            mesh->Name = NameOf(kind);
        }
        return mesh;
    }

    Result<Ref<Mesh>> Mesh::Load(const ResourceFile& file)
    {
        if (FacetFile::Is(file))
            return FacetFile::Read(file);
        const auto text = TemplateText::Read(file.Path, Ending);
        if (!text)
            return Failure{text.Error()};
        for (const auto& error : text->Errors)
            EngineLog::Error(error);

        const auto nowhere = Object::CreateTemplate("");
        const TemplateValues values(*nowhere);
        std::vector<MeshShape> shapes;
        for (const auto& line : text->Objects)
        {
            const auto kind = ParseEnum<EMeshShape>(line.Name);
            if (!kind)
            {
                EngineLog::Error(fmt::format("{}:{}: there is no shape {}", file.Whole(), line.Line, line.Name));
                continue;
            }
            auto& shape = shapes.emplace_back(MeshShape{.Kind = *kind});
            // Each field has its own try, so a faulty one is logged and those after it are still
            // read.
            for (const auto& field : line.Fields)
                try
                {
                    values.ReadRecordField(TypeOf<MeshShape>(), &shape, field.Name, field.Value);
                }
                catch (const TemplateFault& fault)
                {
                    EngineLog::Error(fmt::format("{}:{}: {}: {}", file.Whole(), fault.Line, field.Name, fault.Text));
                }
        }
        auto mesh = MeshShape::Build(shapes);
        mesh->Name = file.Name();
        return mesh;
    }
}
