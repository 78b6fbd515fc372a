/*
 * Holds the balance table of all encounter kinds and turns it into shared, read-only objects on
 * first use. Each kind is one row of numbers, short texts and a list of enemies. A loop parses the
 * texts into typed counts and stores the finished kind under its id. Callers of Encounters get a
 * reference to the same map each time, so a change to a row reaches new encounters through Init
 * and fights through the attack multipliers.
 */
#include "common/equipment/combat/ETrigger.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/operations/OperationEncounterType.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    // The returned reference stays valid until the program shuts down, because the map is a local
    // static. Its kinds are const, so a caller that needs to change something, such as the number
    // of bosses left, has to work on its own copy.
    const OrderedMap<EOperationEncounter, Ref<const OperationEncounterType>>& OperationEncounterTypeData::Encounters()
    {
        // The lambda runs once, at the first call, and the language makes other threads wait until
        // it has finished. Parsing the texts therefore costs nothing on later calls.
        static const auto encounters = []
        {
            using E = EOperationEncounter;
            using G = EOperationEncounterGroup;
            // Rows are filled by position, so the order of these fields must match the columns
            // below. Elements stand before Currencies here, the reverse of their order in
            // OperationEncounterType. The four text columns share one type, so swapping two of
            // them still compiles, and the names are then looked up in the wrong enum.
            struct Row
            {
                // Also the key in the map: a second row with the same id would silently replace
                // the first.
                E Id;
                G Group;
                // A percentage: at 70, an enemy party facing a party of 1000 hit points may have
                // up to 700.
                int ForceLimit;
                // Factors that are raised to a power, so 1 is neutral and small steps add up
                // quickly. With Sarkofag's AtkLvl of 1.05, an enemy of level 10 strikes about 1.63
                // times as hard; with Box's 0.97, only about 0.74 times.
                float AtkLvl, DefLvl, AtkCount, DefCount;
                // Text of the form Name:count, with commas between entries, as in
                // BossPirat:2,BossBaron:2. The names must be those of EMob.
                const char* Bosses;
                const char* Collections;
                // Names of ETrigger. Crystal in this column, as for Tower, is a trigger, while
                // Crystal in the next column is a currency; only the enum used for parsing tells
                // them apart.
                const char* Elements;
                const char* Currencies;
                // Plain enum values without counts, so a misspelt enemy fails to compile, whereas
                // a misspelt name in the text columns is noticed at run time at the earliest.
                std::vector<EMob> Enemies;
            };
            // clang-format off
            const Row rows[]{
                {E::Start,        G::Start,   100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}},
                {E::Box,          G::Build,   70,  0.97f, 1,     1,     1,     "PCommandModule:2",                   "T2Goods:20,T2Spice:20",          "Imbalance:10",  "Crystal:5",  {EMob::PIonDrill, EMob::PEnergySplitter, EMob::PHollowLighthouse}},
                {E::Fort,         G::Build,   70,  0.97f, 1,     1.05f, 1,     "PHyperkernel: 2, PCommandModule: 2", "T3Graviorum:5",                  "Imbalance:10",  "Crystal:5",  {EMob::PPhotonTrap, EMob::PMatterIntegrator, EMob::PMolecularWorkshop}},
                {E::Had,          G::Battle,  70,  1.03f, 1,     1,     1.05f, "BossPirat:2,BossBaron:2",            "T3Tomb:2,T3Powder:2",            "Bait:10",       "Crystal:5",  {EMob::AllyRover, EMob::AllyStalker, EMob::BugShooter, EMob::BugTank}},
                {E::Plane,        G::Battle,  70,  0.97f, 1.03f, 1,     1.03f, "BossPirat:2",                        "T2ArmoGel:10,T2CloneBlend:10",   "Tide:10",       "Crystal:5",  {EMob::AllyRover, EMob::AllyStalker, EMob::AllyTramp, EMob::AllyVenture}},
                {E::Portal,       G::Battle,  70,  0.97f, 1,     0.95f, 1.03f, "BossIroncon:3",                      "T3Tomb:4,T3Powder:4",            "Reanimator:10", "Crystal:5",  {EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::Sarkofag,     G::Build,   70,  1.05f, 1.03f, 1,     1,     "PBiofactory:3",                      "T3Tomb:5",                       "Reanimator:10", "Crystal:5",  {EMob::PIonDrill, EMob::PTechnicalUnit, EMob::POxygenGenerator, EMob::PBionicBridge}},
                {E::Sphera,       G::Build,   70,  1.05f, 1.03f, 1.05f, 1.03f, "PHyperkernel:3,PObservatory:2",      "",                               "",              "Crystal:10", {EMob::PTechnicalUnit, EMob::PPhotonTrap, EMob::PHollowLighthouse}},
                {E::Teplica,      G::Build,   70,  0.97f, 1,     0.95f, 1,     "PBiofactory:3, PObservatory:2",      "T2Altheorum:15,T3KillDust:5",    "Bait:10",       "Crystal:5",  {EMob::PEnergySplitter, EMob::PMatterIntegrator, EMob::PBionicBridge}},
                {E::Tower,        G::Battle,  70,  1.05f, 1,     1,     1.05f, "BossBaron:2",                        "T2Altheorum:30",                 "Crystal:10",    "Crystal:5",  {EMob::AllyBodyguard, EMob::AllyBrigand, EMob::AllyGuardsman, EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::Tumb,         G::Battle,  70,  1,     1,     1,     1.07f, "BossCyborg:3",                       "T3Powder:4",                     "Tide:10",       "Crystal:5",  {EMob::AllyDroidX1, EMob::AllyDroidX100, EMob::AllyDroidX2}},
                {E::Zerg,         G::Battle,  70,  1.05f, 1.03f, 1,     1.05f, "BossIroncon:3,BossCyborg:3",         "T2CloneBlend:30",                "Reanimator:10", "Crystal:5",  {EMob::AllyDroidX1, EMob::AllyDroidX100, EMob::AllyDroidX2, EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::Sklad,        G::Battle,  70,  1.05f, 1.03f, 1,     1.05f, "BossPirat:2",                        "T3ZeroLocator:8",                "Imbalance:10",  "Crystal:5",  {EMob::AllyRover, EMob::AllyStalker, EMob::AllyTramp, EMob::AllyVenture}},
                {E::Final1,       G::Battle,  70,  0.97f, 1.03f, 1.03f, 0.97f, "BossPirat:4,BossCyborg:4",           "T2Goods:10,T3KillDust:6",        "Tide:10",       "Crystal:15", {EMob::AllyRover, EMob::AllyStalker, EMob::AllyVenture, EMob::AllyDroidX1, EMob::AllyDroidX100, EMob::AllyDroidX2}},
                {E::Final2,       G::Battle,  70,  1,     0.95f, 0.95f, 1.05f, "BossBaron:4,BossIroncon:4",          "T3Graviorum:4,T3ZeroLocator:2",  "Tide:10",       "Crystal:15", {EMob::AllyBodyguard, EMob::AllyBrigand, EMob::AllyGuardsman, EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::Final3,       G::Battle,  70,  0.97f, 1.03f, 1.05f, 1,     "BossPirat:4,BossIroncon:4",          "T3Graviorum:5",                  "Reflector:10",  "Crystal:15", {EMob::AllyRover, EMob::AllyStalker, EMob::AllyTramp, EMob::AllyVenture, EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::Final4,       G::Battle,  70,  1.05f, 1,     0.95f, 1.05f, "BossBaron:5,BossCyborg:5",           "T3KillDust:5",                   "Bait:10",       "Crystal:15", {EMob::AllyBodyguard, EMob::AllyBrigand, EMob::AllyGuardsman, EMob::AllyDroidX1, EMob::AllyDroidX100, EMob::AllyDroidX2}},
                {E::FinalKovcheg, G::Battle,  70,  0.97f, 1,     0.95f, 1,     "BossBaron:5,BossCyborg:6",           "T2Satellite:10,T3FieryFlower:6", "Crystal:10",    "Crystal:15", {EMob::AllyBodyguard, EMob::AllyBrigand, EMob::AllyGuardsman, EMob::AllyDroidX1, EMob::AllyDroidX100, EMob::AllyDroidX2, EMob::AllyRover, EMob::AllyStalker, EMob::AllyTramp, EMob::AllyVenture}},
                {E::FinalGate,    G::Battle,  70,  1,     1,     1,     1,     "BossPirat:6,BossIroncon:8",          "T2CloneBlend:10,T3Powder:6",     "Crystal:10",    "Crystal:15", {EMob::AllyIroncon, EMob::AllyIronconChief}},
                {E::bon1,         G::BBattle, 100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}},
                {E::bon2,         G::BBuild,  100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}},
                {E::bon3,         G::BBuild,  100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}},
                {E::bon4,         G::BBuild,  100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}},
                {E::bon5,         G::BBuild,  100, 1,     1,     1,     1,     "",                                   "",                               "",              "",           {}}};
            // clang-format on
            OrderedMap<EOperationEncounter, Ref<const OperationEncounterType>> types;
            // The Start and bon rows have no enemies and neutral factors, yet they are entered
            // like the others, so that a lookup by their id finds a kind instead of none.
            for (const auto& row : rows)
            {
                // A fresh object for each row. Items and Trofey have no column and keep their
                // defaults, an empty list and 0.
                OperationEncounterType type;
                type.Id = row.Id;
                type.Group = row.Group;
                type.AtkLvl = row.AtkLvl;
                type.DefLvl = row.DefLvl;
                type.AtkCount = row.AtkCount;
                type.DefCount = row.DefCount;
                type.Enemies = row.Enemies;
                // The template argument decides which enum the names are read from, so it has to
                // fit the element type of the field on the left.
                type.Bosses = Util::ParseCounts<EMob>(row.Bosses);
                type.Collections = Util::ParseCounts<ECollection>(row.Collections);
                type.Elements = Util::ParseCounts<ETrigger>(row.Elements);
                type.Currencies = Util::ParseCounts<ECurrency>(row.Currencies);
                type.ForceLimit = row.ForceLimit;
                // The kind is copied into a const object of its own; later lookups share that
                // object and do not copy it again.
                types[row.Id] = MakeRef<const OperationEncounterType>(type);
            }
            return types;
        }();
        return encounters;
    }
}
