#include "common/terra/TerrainDataDescription.h"

#include "base/NotBuilt.h"
#include "common/terra/MapTerraInfoForGeneration.h"

namespace Trelvane::Common
{
    void TerrainDataDescription::SetId(const std::string& id)
    {
        NOT_BUILT;
    }

    ETerraType TerrainDataDescription::GetTerraType(std::string_view id)
    {
        NOT_BUILT_VALUE;
    }

    const MapTerraInfoForGeneration& TerrainDataDescription::Type() const
    {
        NOT_BUILT;
        static MapTerraInfoForGeneration none{};
        return none;
    }

    Result<TerrainDataDescription> TerrainDataDescription::Load(std::string_view text)
    {
        NOT_BUILT;
        return TerrainDataDescription();
    }

    void TerrainDataDescription::Copy(const TerrainDataDescription& source)
    {
        NOT_BUILT;
    }

    Ref<TerrainDataDescription> TerrainDataDescription::CopyFrom(const TerrainDataDescription& source)
    {
        NOT_BUILT_VALUE;
    }

    std::string TerrainDataDescription::StringCoordinates() const
    {
        NOT_BUILT_VALUE;
    }

    TerraPos TerrainDataDescription::RotatePoint(const TerraPos& p) const
    {
        NOT_BUILT_VALUE;
    }

    TerraPos TerrainDataDescription::GetStartPos() const
    {
        NOT_BUILT_VALUE;
    }

    std::string TerrainDataDescription::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    void TerrainDataDescription::SetOwner(const Player* player)
    {
        NOT_BUILT;
    }

    void TerrainDataDescription::SetOwner(const TerraBoss* boss)
    {
        NOT_BUILT;
    }

    void TerrainDataDescription::SetOwnerCapture(const std::string& owner)
    {
        NOT_BUILT;
    }

    void TerrainDataDescription::UnsetOwner()
    {
        NOT_BUILT;
    }

    int TerrainDataDescription::Cubes() const
    {
        NOT_BUILT_VALUE;
    }

    ESpecialTerra TerrainDataDescription::GetSpecialTerraType() const
    {
        NOT_BUILT_VALUE;
    }

    EMainTarget TerrainDataDescription::GetMainTarget(bool add) const
    {
        NOT_BUILT_VALUE;
    }

    bool TerrainDataDescription::IsCanBossSpawn() const
    {
        NOT_BUILT_VALUE;
    }

    bool TerrainDataDescription::IsSilverReady() const
    {
        NOT_BUILT_VALUE;
    }

    void TerrainDataDescription::UseSilver()
    {
        NOT_BUILT;
    }

    void TerrainDataDescription::RestoreValue()
    {
        NOT_BUILT;
    }

    Ref<TerraTrigger> TerrainDataDescription::GetTrigger(const TerraPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    void TerrainDataDescription::AddTrigger(Ref<TerraTrigger> trigger)
    {
        NOT_BUILT;
    }

    Ref<TerraTrigger> TerrainDataDescription::CreateTrigger(ETerraTrigger type, const TerraPos& pos)
    {
        NOT_BUILT_VALUE;
    }

    std::optional<bool> TerrainDataDescription::RemoveTrigger(const Ref<TerraTrigger>& trigger)
    {
        NOT_BUILT_VALUE;
    }

    std::optional<int> TerrainDataDescription::RemoveTrigger(const TerraPos& pos, float radius)
    {
        NOT_BUILT_VALUE;
    }

    void TerrainDataDescription::RemovePlantsUnderBuild(const Building& building)
    {
        NOT_BUILT;
    }

    void TerrainDataDescription::OnChange(const TerraChangeCommand& command)
    {
        NOT_BUILT;
    }
}
