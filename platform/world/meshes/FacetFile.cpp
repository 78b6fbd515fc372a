/*
 * Reads a binary mesh format into a Mesh whose triangles share no corners. Mesh::Load asks Is,
 * which compares the first bytes, before it calls Read. Read takes what follows in steps of 28
 * bytes, and AddFacet appends each step to the lists.
 */
#include "platform/world/meshes/FacetFile.h"

#include "platform/files/Files.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr std::string_view Magic = "FACETS\n";
        constexpr size_t FacetSize = 28, ColorsAt = 18, PartAt = 27, MostParts = 16;

        float Metres(const uint8_t* bytes)
        {
            // The cast to 16 bits brings back the sign: the bytes 0x80 0xFE make 0xFE80, which is
            // -384 and so -1.5 metres.
            return static_cast<float>(static_cast<int16_t>(bytes[0] | bytes[1] << 8)) / 256;
        }

        void AddFacet(Mesh& mesh, const uint8_t* bytes)
        {
            const size_t part = bytes[PartAt] % MostParts, first = mesh.Points.size();
            if (mesh.Parts.size() <= part)
                mesh.Parts.resize(part + 1);
            for (size_t corner = 0; corner < 3; ++corner)
            {
                const auto *at = bytes + 6 * corner, *color = bytes + ColorsAt + 3 * corner;
                mesh.Points.push_back({Metres(at), Metres(at + 2), Metres(at + 4)});
                mesh.Colors.push_back(Color::FromBytes(color[0], color[1], color[2]));
                mesh.Parts[part].push_back(static_cast<uint32_t>(first + corner));
            }
            // Taken only after the three corners are in, as a growing list may move its contents.
            const auto* corners = &mesh.Points[first];
            mesh.Normals.insert(mesh.Normals.end(), 3,
                                Vector3::Cross(corners[1] - corners[0], corners[2] - corners[0]).Unit());
        }
    }

    bool FacetFile::Is(const ResourceFile& file)
    {
        const auto start = Files::ReadStart(file.File, Magic.size());
        return start && *start == Magic;
    }

    Result<Ref<Mesh>> FacetFile::Read(const ResourceFile& file)
    {
        const auto bytes = Files::ReadBytes(file.File);
        if (!bytes)
            return Failure{bytes.Error()};
        // The first test keeps the unsigned subtraction from wrapping. A file of 63 bytes passes:
        // 7 for the line and 56 for two triangles.
        if (bytes->size() < Magic.size() || (bytes->size() - Magic.size()) % FacetSize != 0)
            return Failure{file.Whole() + " ends inside a triangle"};

        auto mesh = MakeRef<Mesh>();
        mesh->Name = file.Name();
        for (size_t at = Magic.size(); at < bytes->size(); at += FacetSize)
            AddFacet(*mesh, bytes->data() + at);
        mesh->Change();
        return mesh;
    }
}
