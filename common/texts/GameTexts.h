#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Trelvane::Common
{
    enum class EBossPlan : int;
    enum class EBuilding : int;
    enum class EChatReplica : int;
    enum class EMob : int;
    enum class EParamType : int;
    enum class EReplica : int;
    enum class ETask : int;
    enum class ETerraTrigger : int;
    enum class ETutorialExpress : int;
    enum class ETutorialStep : int;
    enum class EWeapon : int;
    enum class EWinResult : int;
    struct Character;
    struct DayReport;
    struct Daylik;
    struct TerraBoss;
    struct TerraPlayer;
}

// Lines that vary: a name for a new hero, a remark, a hint, the headline of a day. Where nothing fits, the line is
// empty.
namespace Trelvane::Common::TextLocalExt
{
    std::string GetRandomName();                   // for a new hero
    const std::vector<std::string>& BrigadNames(); // for brigades
    std::string LoadLevelHelp(int level);          // a hint for a player of that level
    std::string GetBadReplika(EMob fraction);      // a citizen's complaint

    std::string GetRandomReplica(EMob mob);
    std::string GetBossFindMessages(EMob boss);
    std::string GetRandomReplica(EReplica kind);
    std::string GetRandomReplica(EMob hero, EReplica kind);
    std::string GetRandomReplica(const Character& hero); // one in five belongs to his character
    std::string GetRandomReplica(EBuilding building);
    std::string GetRandomReplica(EWeapon weapon);
    std::string GetRandomReplica(EParamType param);
    std::string GetRandomReplica(EChatReplica kind);
    std::string GetRandomReplica(ETutorialStep step);
    const std::vector<std::string>& GetAllReplicas(ETutorialExpress step);
    std::string GetRandomReplica(ETask task, EMob fraction); // a citizen's remark on his errand

    std::string GetQuestNotification(EMob person, ETask target);
    std::string GetQuestNotification(const Daylik& d);

    // What is growing on a cell. Of the kinds that the player has seen before only that there is one more of them.
    inline std::vector<ETerraTrigger> Old;
    std::string ReplicaTerraTrigger(ETerraTrigger trigger);

    std::string GetBossMessage(const TerraBoss& boss, EBossPlan plan);

    // The report of a day.
    std::string GetText(EWinResult result);
    std::string GetReplika(EWinResult result);
    std::string GetReplikaRecord(EWinResult result);
    bool IsRecord(const DayReport& report, const TerraPlayer& player); // its best result beats the player's own
    std::string GetReportNotificationText(const DayReport& report, const TerraPlayer& player);
}
