#include "common/operations/OperationPartyMemberType.h"
#include "common/terra/EMob.h"
#include "common/terra/MobTypeList.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        using Types = OrderedMap<EMob, Ref<OperationPartyMemberType>>;

        Types BuiltIn()
        {
            using enum EPersonTarget;
            struct Row
            {
                EMob Id;
                int Cp;
                EPersonTarget PersonGroup;
                EPersonTarget Priority; // None: anybody
                const char* DamageBonuses;
                const char* ArmorBonuses;
                int Initiative;
                int Stamina;
            };
            // clang-format off
            const Row rows[]{
                {EMob::DronBlue,           60,  Dron,     Economy, "Building:6/Mob:0.5", "Mob:1.5", 12, 2},
                {EMob::DronRed,            40,  Dron,     Turret,  "Building:4/Mob:0.5", "Mob:1.5", 12, 2},
                {EMob::DronYellow,         20,  Dron,     Wall,    "Building:2/Mob:0.5", "Mob:1.5", 12, 2},
                {EMob::EnemyOfficer,       100, Humanoid, None,    "",                   "",        15, 3},
                {EMob::Loyalist,           50,  Humanoid, None,    "",                   "",        14, 2},
                {EMob::Officer,            100, Humanoid, None,    "",                   "",        15, 3},
                {EMob::PBiofactory,        120, Capsula,  None,    "",                   "Mob:0.5", 10, 6},
                {EMob::PBionicBridge,      60,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PCommandModule,     140, Capsula,  None,    "",                   "Mob:0.5", 10, 6},
                {EMob::PEnergySplitter,    35,  Turret,   None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PHollowLighthouse,  70,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PHyperkernel,       100, Capsula,  None,    "",                   "Mob:0.5", 10, 6},
                {EMob::PIonDrill,          30,  Turret,   None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PMatterIntegrator,  55,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PMolecularWorkshop, 65,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PObservatory,       160, Capsula,  None,    "",                   "Mob:0.5", 10, 6},
                {EMob::POxygenGenerator,   50,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PPhotonTrap,        45,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PPowerFence,        25,  Wall,     None,    "",                   "Mob:0.5", 8,  6},
                {EMob::PTechnicalUnit,     40,  Economy,  None,    "",                   "Mob:0.5", 8,  6},
                {EMob::TerraTrap,          50,  Turret,   None,    "",                   "",        10, 2},
                {EMob::TerraTurret,        50,  Turret,   None,    "",                   "",        10, 2},
                {EMob::TerraZabor,         50,  Wall,     None,    "",                   "",        10, 2}};
            // clang-format on
            Types types;
            for (const auto& row : rows)
            {
                auto type = MakeRef<OperationPartyMemberType>();
                type->Id = row.Id;
                type->Cp = row.Cp;
                type->PersonGroup = row.PersonGroup;
                if (row.Priority != None)
                    type->Priority = {row.Priority};
                type->DamageBonuses = Util::ParseDamageBonus(row.DamageBonuses);
                type->ArmorBonuses = Util::ParseDamageBonus(row.ArmorBonuses);
                type->Initiative = row.Initiative;
                type->Stamina = row.Stamina;
                types[row.Id] = std::move(type);
            }
            return types;
        }
    }

    Ref<OperationPartyMemberType> OperationPartyMemberTypeData::GetPartyMemberType(EMob id)
    {
        static Types types = BuiltIn();
        auto& type = types[id];
        if (!type)
            type = MakeRef<OperationPartyMemberType>(MobTypeList::GetMobType(id));
        return type;
    }
}
