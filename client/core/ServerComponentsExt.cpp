/*
 * Reaches through PlayerModel into the data of the player, so that client code can get at the
 * entry for a currency without knowing the way there.
 */
#include "client/core/ServerComponentsExt.h"

#include "base/NotBuilt.h"
#include "client/core/PlayerModel.h"
#include "common/terra/TerraPlayer.h"

namespace Trelvane::Client
{
    TerraDataBehaviour* ServerComponentsExt::GetTerra(const Common::MapPos& cell)
    {
        NOT_BUILT_VALUE;
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(Vector3 pos)
    {
        NOT_BUILT_VALUE;
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const Common::TerraPos& pos)
    {
        NOT_BUILT_VALUE;
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const Common::TerrainDataDescription& terra)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::IsEnemiesOnTerra(const Common::MapPos& cell)
    {
        NOT_BUILT_VALUE;
    }

    std::string ServerComponentsExt::GetOwner(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    int ServerComponentsExt::GetMaxCP(const TerraDataBehaviour& terra)
    {
        NOT_BUILT_VALUE;
    }

    int ServerComponentsExt::GetCurrentCP(const TerraDataBehaviour& terra)
    {
        NOT_BUILT_VALUE;
    }

    void ServerComponentsExt::AddCp(TerraDataBehaviour& terra, int cp)
    {
        NOT_BUILT;
    }

    int ServerComponentsExt::GetForceOrNull(const TerraDataBehaviour* terra)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Vector3 ServerComponentsExt::GetPositionNearFront(const Common::ReverseAttack& attack)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::IsLocal(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Vector3 ServerComponentsExt::GetPosition(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Vector3 ServerComponentsExt::GetVisualPosition(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Vector3 ServerComponentsExt::GetVisualPosition(const Common::BuildingType& type, Vector3 pos)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Quaternion ServerComponentsExt::GetRotation(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Vector3 ServerComponentsExt::GetRotationV3(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    void ServerComponentsExt::SetPosition(Common::Building& building, const Platform::Transform& place)
    {
        NOT_BUILT;
    }

    void ServerComponentsExt::SetPosition(Common::Building& building, Vector3 position, Platform::Quaternion rotation)
    {
        NOT_BUILT;
    }

    void ServerComponentsExt::SetPosition(Common::Building& building, Vector3 position)
    {
        NOT_BUILT;
    }

    void ServerComponentsExt::SetMove(const Common::ChangedTerraNode& change, Platform::Transform& node)
    {
        NOT_BUILT;
    }

    Ref<Common::ResearchLine> ServerComponentsExt::GetResearchLine(Common::EBuilding id)
    {
        NOT_BUILT_VALUE;
    }

    Ref<Common::Research> ServerComponentsExt::GetResearch(const Common::Building& building)
    {
        NOT_BUILT_VALUE;
    }

    Ref<Common::Research> ServerComponentsExt::GetResearch(Common::EBuilding id, int lvl)
    {
        NOT_BUILT_VALUE;
    }

    Common::PlayerDron& ServerComponentsExt::GetDronType(Common::ECurrency currency)
    {
        return PlayerModel::I->TerraPlayer->Drons.GetDronType(currency);
    }

    std::string ServerComponentsExt::ToStringMelt(Common::ResearchLine& line, int form, int addMelt)
    {
        NOT_BUILT_VALUE;
    }

    std::string ServerComponentsExt::ToStringMelt(const Common::PlayerAlly& ally, int addMelt)
    {
        NOT_BUILT_VALUE;
    }

    EnemyProfile* ServerComponentsExt::SpawnNeitralAlly(const Common::MobType& ally, Vector3 position,
                                                        Platform::Quaternion rotation)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::CanComplete(const Common::Daylik& daylik)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::CanUskor(const Common::Daylik& daylik)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::IsMainPlayer(const Common::ChatUserResult& user)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::IsMainPlayer(const Common::OperationParty* party)
    {
        NOT_BUILT_VALUE;
    }

    void ServerComponentsExt::SetShown(const Common::OperationParty& party)
    {
        NOT_BUILT;
    }

    bool ServerComponentsExt::IsShown(const Common::OperationParty& party)
    {
        NOT_BUILT_VALUE;
    }

    bool ServerComponentsExt::IsTimeToShow(const Common::OperationParty& party, int secondsToRoundEnd)
    {
        NOT_BUILT_VALUE;
    }

    Ref<Common::OperationParty> ServerComponentsExt::GetToShow(const Ref<Common::OperationParty>& party)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Color ServerComponentsExt::ToColor(Common::EElementColor e)
    {
        NOT_BUILT_VALUE;
    }

    Platform::Color ServerComponentsExt::ToColor(const Common::TerraReward& reward)
    {
        NOT_BUILT_VALUE;
    }

    Common::EPicType ServerComponentsExt::ToPic(ButtonControllerE type)
    {
        NOT_BUILT_VALUE;
    }

    Common::EBattleAnimation ServerComponentsExt::ToAnimation(Common::EAttackType type, Common::EWeaponHands hands)
    {
        NOT_BUILT_VALUE;
    }

    int ServerComponentsExt::ToAnimationId(Common::EBattleAnimation animation)
    {
        NOT_BUILT_VALUE;
    }

    HitIconInfoE ServerComponentsExt::ToIconType(Common::ECharacteristic type)
    {
        NOT_BUILT_VALUE;
    }

    HitIconInfoE ServerComponentsExt::ToIconType(Common::EParamType type)
    {
        NOT_BUILT_VALUE;
    }

    void ServerComponentsExt::InitTitle(Platform::Image& image, const std::string& path)
    {
        NOT_BUILT;
    }

    void ServerComponentsExt::InitTitle(Platform::Text& label, const std::string& text)
    {
        NOT_BUILT;
    }

    void ServerComponentsExt::InitTitle(Platform::Text& label, Common::ESubScreen page)
    {
        NOT_BUILT;
    }

    std::string ServerComponentsExt::TitlePath(const std::string& page)
    {
        NOT_BUILT_VALUE;
    }
}
