#pragma once

#include <string>
#include <type_traits>

#include "base/Enum.h"
#include "base/Ref.h"
#include "platform/maths/Color.h"
#include "platform/maths/Quaternion.h"
#include "platform/maths/Vector3.h"

namespace Trelvane::Common
{
    enum class EAttackType : int;
    enum class EBattleAnimation : int;
    enum class EBuilding : int;
    enum class ECharacteristic : int;
    enum class ECurrency : int;
    enum class EElementColor : int;
    enum class EParamType : int;
    enum class EPicType : int;
    enum class ESubScreen : int;
    enum class EWeaponHands : int;

    struct Building;
    struct BuildingType;
    struct ChangedTerraNode;
    struct ChatUserResult;
    struct Daylik;
    struct MapPos;
    struct MobType;
    struct OperationParty;
    struct PlayerAlly;
    struct PlayerDron;
    struct Research;
    struct ResearchLine;
    struct ReverseAttack;
    struct TerraPos;
    struct TerrainDataDescription;
    struct TerraReward;
}

namespace Trelvane::Platform
{
    class Image;
    class Text;
    class Transform;
}

namespace Trelvane::Client
{
    enum class ButtonControllerE : int;
    enum class HitIconInfoE : int;

    struct EnemyProfile;
    struct TerraDataBehaviour;

    // What the client asks about the server's records, answered from the player's state and the loaded terras.
    struct ServerComponentsExt
    {
        // ---- terras and their combat points ----

        // The scene's view of a cell; nullptr outside the map and before there is one.
        static TerraDataBehaviour* GetTerra(const MapPos& cell);
        static TerraDataBehaviour* GetTerra(const Building& building);
        static TerraDataBehaviour* GetTerra(Vector3 pos);
        static TerraDataBehaviour* GetTerra(const TerraPos& pos);
        static TerraDataBehaviour* GetTerra(const TerrainDataDescription& terra);

        static bool IsEnemiesOnTerra(const MapPos& cell);
        static std::string GetOwner(const Building& building); // of its terra; empty: nobody
        static int EnemyLeague(); // by which the enemies of this map are worth something to the present hero
        static int GetMaxCP(const TerraDataBehaviour& terra);
        static int GetCurrentCP(const TerraDataBehaviour& terra);
        static void AddCp(TerraDataBehaviour& terra, int cp);
        static int GetForceOrNull(const TerraDataBehaviour* terra); // without one: as the player's other terras

        // From the attacked cell two fifths of the way to the one that the attack comes from.
        static Vector3 GetPositionNearFront(const ReverseAttack& attack);

        // ---- buildings ----

        static bool IsLocal(const Building& building); // it stands on this device only
        static Vector3 GetPosition(const Building& building);
        static Vector3 GetVisualPosition(const Building& building); // an even size is seen beside its place
        static Vector3 GetVisualPosition(const BuildingType& type, Vector3 pos);
        static Quaternion GetRotation(const Building& building);
        static Vector3 GetRotationV3(const Building& building);
        static void SetPosition(Building& building, const Transform& place);
        static void SetPosition(Building& building, Vector3 position, Quaternion rotation);
        static void SetPosition(Building& building, Vector3 position);
        static void SetMove(const ChangedTerraNode& change, Transform& node);

        // ---- researches, drones, allies ----

        static Ref<ResearchLine> GetResearchLine(EBuilding id); // a new empty one at worst
        static Ref<Research> GetResearch(const Building& building);
        static Ref<Research> GetResearch(EBuilding id, int lvl);
        static PlayerDron& GetDronType(ECurrency currency);

        // What so much more melting would make of a building or an ally.
        static std::string ToStringMelt(ResearchLine& line, int form, int addMelt);
        static std::string ToStringMelt(const PlayerAlly& ally, int addMelt);

        static EnemyProfile* SpawnNeitralAlly(const MobType& ally, Vector3 position, Quaternion rotation);

        // ---- daily tasks; a rule that fails is logged and answers false ----

        static bool CanComplete(const Daylik& daylik);
        static bool CanUskor(const Daylik& daylik); // nearly done

        // ---- players and their parties ----

        static bool IsMainPlayer(const ChatUserResult& user);
        static bool IsMainPlayer(const OperationParty* party);

        // The outcome of a fight stays secret until its round ends or the player has watched it.
        static void SetShown(const OperationParty& party);
        static bool IsShown(const OperationParty& party);
        static bool IsTimeToShow(const OperationParty& party, int secondsToRoundEnd);
        static Ref<OperationParty> GetToShow(const Ref<OperationParty>& party);

        // ---- what rules look like ----

        static Color ToColor(EElementColor e);
        static Color ToColor(const TerraReward& reward);
        static EPicType ToPic(ButtonControllerE type);
        static EBattleAnimation ToAnimation(EAttackType type, EWeaponHands hands);
        static int ToAnimationId(EBattleAnimation animation); // the animator's number of the attack
        static HitIconInfoE ToIconType(ECharacteristic type);
        static HitIconInfoE ToIconType(EParamType type);

        // ---- titles of screens, which come in by fading: invisible at first ----

        static void InitTitle(Image& image, const std::string& path);
        static void InitTitle(Text& label, const std::string& text);
        static void InitTitle(Text& label, ESubScreen page);

        // A picture in the player's language.
        template <class Page>
            requires std::is_enum_v<Page>
        static void InitTitle(Image& image, Page page)
        {
            InitTitle(image, TitlePath(NameOf(page)));
        }

    private:
        static std::string TitlePath(const std::string& page);
    };
}
