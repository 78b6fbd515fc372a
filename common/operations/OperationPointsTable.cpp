#include "common/operations/OperationTypeData.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Common
{
    const std::vector<OperationPoint>& OperationPonitsData::OperationsPoints()
    {
        static const auto points = []
        {
            using enum EOperation;
            using P = EOperationPoint;
            using E = EOperationEncounter;
            struct Row
            {
                EOperation Operation;
                int Pos;
                EOperationPoint Type;
                int Flags;
                int CP;
                std::vector<Count<ECurrency>> Currencies;
                std::vector<EOperationEncounter> Encounters;
            };
            // clang-format off
            const Row rows[]{
                {L5Kovcheg1, 1,  P::Battle,    1, 2, {},                              {E::Plane}},
                {L5Kovcheg1, 2,  P::Battle,    0, 3, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg1, 3,  P::Building,  0, 2, {},                              {E::Box, E::Fort}},
                {L5Kovcheg1, 4,  P::Building,  0, 2, {},                              {E::Sarkofag}},
                {L5Kovcheg1, 5,  P::Final,     1, 4, {},                              {E::Final4}},
                {L5Kovcheg1, 6,  P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg2, 1,  P::Battle,    1, 4, {},                              {E::Plane, E::Portal}},
                {L5Kovcheg2, 2,  P::Building,  0, 2, {},                              {E::Fort, E::Box}},
                {L5Kovcheg2, 3,  P::Battle,    0, 2, {},                              {E::Tower, E::Tumb}},
                {L5Kovcheg2, 4,  P::Battle,    0, 2, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg2, 5,  P::Final,     1, 4, {},                              {E::Final3}},
                {L5Kovcheg2, 6,  P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg3, 1,  P::Battle,    1, 2, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg3, 2,  P::Battle,    0, 5, {},                              {E::Tumb, E::Zerg}},
                {L5Kovcheg3, 3,  P::Building,  0, 2, {},                              {E::Fort, E::Teplica}},
                {L5Kovcheg3, 4,  P::Building,  0, 3, {},                              {E::Sarkofag, E::Sphera}},
                {L5Kovcheg3, 5,  P::Battle,    0, 2, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg3, 6,  P::Final,     0, 6, {},                              {E::Final3, E::Final4}},
                {L5Kovcheg3, 7,  P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg4, 1,  P::Battle,    1, 2, {{ECurrency::ChaosComplect, 1}}, {E::Had, E::Plane}},
                {L5Kovcheg4, 2,  P::Battle,    0, 3, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg4, 3,  P::Battle,    0, 2, {},                              {E::Tumb, E::Zerg}},
                {L5Kovcheg4, 4,  P::Battle,    0, 2, {},                              {E::Plane, E::Tumb}},
                {L5Kovcheg4, 5,  P::Building,  0, 3, {},                              {E::Box, E::Fort}},
                {L5Kovcheg4, 6,  P::Battle,    1, 4, {},                              {E::Plane, E::Zerg}},
                {L5Kovcheg4, 7,  P::Building,  1, 4, {{ECurrency::ChaosComplect, 1}}, {E::Teplica}},
                {L5Kovcheg4, 8,  P::Building,  1, 6, {{ECurrency::ChaosComplect, 1}}, {E::Fort, E::Sarkofag}},
                {L5Kovcheg4, 9,  P::Battle,    0, 4, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg4, 10, P::Battle,    1, 6, {{ECurrency::ChaosComplect, 1}}, {E::Tower, E::Tumb}},
                {L5Kovcheg4, 11, P::Final,     1, 7, {{ECurrency::ChaosComplect, 1}}, {E::FinalGate}},
                {L5Kovcheg4, 12, P::Building,  0, 2, {},                              {E::Box}},
                {L5Kovcheg4, 13, P::Building,  1, 3, {},                              {E::Fort, E::Teplica}},
                {L5Kovcheg4, 14, P::ExtraExit, 0, 1, {},                              {E::Sphera}},
                {L5Kovcheg4, 15, P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg5, 1,  P::Battle,    1, 2, {{ECurrency::SoulShard, 1}},     {E::Plane, E::Tower}},
                {L5Kovcheg5, 2,  P::Battle,    0, 3, {},                              {E::Tumb, E::Zerg}},
                {L5Kovcheg5, 3,  P::Battle,    0, 4, {},                              {E::Had, E::Portal}},
                {L5Kovcheg5, 4,  P::Building,  0, 3, {},                              {E::Fort, E::Sphera}},
                {L5Kovcheg5, 5,  P::Battle,    1, 4, {{ECurrency::SoulShard, 1}},     {E::Tumb, E::Zerg}},
                {L5Kovcheg5, 6,  P::Building,  0, 2, {},                              {E::Sarkofag, E::Teplica}},
                {L5Kovcheg5, 7,  P::Battle,    1, 5, {{ECurrency::SoulShard, 1}},     {E::Portal, E::Tower}},
                {L5Kovcheg5, 8,  P::Battle,    1, 6, {{ECurrency::SoulShard, 1}},     {E::Plane, E::Tumb}},
                {L5Kovcheg5, 9,  P::Battle,    1, 4, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg5, 10, P::Final,     1, 7, {{ECurrency::SoulShard, 1}},     {E::FinalKovcheg}},
                {L5Kovcheg5, 11, P::Building,  0, 4, {},                              {E::Box}},
                {L5Kovcheg5, 12, P::Building,  0, 2, {},                              {E::Sarkofag, E::Sphera}},
                {L5Kovcheg5, 13, P::Battle,    1, 3, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg5, 14, P::ExtraExit, 0, 1, {},                              {E::Sphera}},
                {L5Kovcheg5, 15, P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg6, 1,  P::Battle,    1, 4, {},                              {E::Plane, E::Tumb}},
                {L5Kovcheg6, 2,  P::Battle,    0, 3, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg6, 3,  P::Building,  0, 2, {},                              {E::Box, E::Fort}},
                {L5Kovcheg6, 4,  P::Building,  0, 3, {},                              {E::Teplica}},
                {L5Kovcheg6, 5,  P::Battle,    1, 6, {},                              {E::Had, E::Tumb}},
                {L5Kovcheg6, 6,  P::Battle,    1, 4, {},                              {E::Plane, E::Zerg}},
                {L5Kovcheg6, 7,  P::Building,  0, 4, {},                              {E::Fort, E::Sarkofag}},
                {L5Kovcheg6, 8,  P::Battle,    0, 4, {},                              {E::Had, E::Tower}},
                {L5Kovcheg6, 9,  P::Building,  0, 2, {},                              {E::Box, E::Teplica}},
                {L5Kovcheg6, 10, P::Building,  0, 3, {},                              {E::Sarkofag, E::Teplica}},
                {L5Kovcheg6, 11, P::Building,  1, 5, {},                              {E::Box, E::Sphera}},
                {L5Kovcheg6, 12, P::Battle,    1, 5, {},                              {E::Portal, E::Tumb}},
                {L5Kovcheg6, 13, P::Building,  1, 4, {},                              {E::Fort, E::Teplica}},
                {L5Kovcheg6, 14, P::Battle,    0, 3, {},                              {E::Plane, E::Portal}},
                {L5Kovcheg6, 15, P::Battle,    0, 3, {},                              {E::Tower, E::Tumb}},
                {L5Kovcheg6, 16, P::Battle,    0, 4, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg6, 17, P::Battle,    1, 4, {},                              {E::Tumb, E::Zerg}},
                {L5Kovcheg6, 18, P::Battle,    1, 6, {},                              {E::Had, E::Portal}},
                {L5Kovcheg6, 19, P::Final,     1, 7, {},                              {E::Final1}},
                {L5Kovcheg6, 20, P::ExtraExit, 0, 1, {},                              {E::Sphera}},
                {L5Kovcheg6, 21, P::Exit,      0, 1, {},                              {E::Sphera}},
                {L5Kovcheg7, 1,  P::Battle,    1, 4, {},                              {E::Plane, E::Tumb}},
                {L5Kovcheg7, 2,  P::Battle,    1, 5, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg7, 3,  P::Battle,    0, 3, {},                              {E::Had, E::Zerg}},
                {L5Kovcheg7, 4,  P::Building,  0, 2, {},                              {E::Box, E::Teplica}},
                {L5Kovcheg7, 5,  P::Building,  0, 2, {},                              {E::Fort, E::Sphera}},
                {L5Kovcheg7, 6,  P::Battle,    1, 5, {},                              {E::Portal, E::Tumb}},
                {L5Kovcheg7, 7,  P::Battle,    1, 6, {},                              {E::Plane, E::Tower}},
                {L5Kovcheg7, 8,  P::Building,  0, 3, {},                              {E::Sarkofag, E::Teplica}},
                {L5Kovcheg7, 9,  P::Building,  0, 3, {},                              {E::Fort}},
                {L5Kovcheg7, 10, P::Battle,    1, 4, {},                              {E::Had, E::Portal}},
                {L5Kovcheg7, 11, P::Battle,    1, 4, {},                              {E::Tower, E::Zerg}},
                {L5Kovcheg7, 12, P::Building,  0, 3, {},                              {E::Fort, E::Sarkofag}},
                {L5Kovcheg7, 13, P::Battle,    0, 3, {},                              {E::Plane, E::Tumb}},
                {L5Kovcheg7, 14, P::Battle,    0, 4, {},                              {E::Portal, E::Tower}},
                {L5Kovcheg7, 15, P::Battle,    1, 4, {},                              {E::Plane, E::Tumb}},
                {L5Kovcheg7, 16, P::Building,  0, 4, {},                              {E::Box, E::Sphera}},
                {L5Kovcheg7, 17, P::Final,     1, 7, {},                              {E::Final2}},
                {L5Kovcheg7, 18, P::Battle,    1, 4, {},                              {E::Portal, E::Tumb}},
                {L5Kovcheg7, 19, P::ExtraExit, 0, 1, {},                              {E::Sphera}},
                {L5Kovcheg7, 20, P::Exit,      0, 1, {},                              {E::Sphera}}};
            // clang-format on
            std::vector<OperationPoint> all;
            for (const auto& row : rows)
            {
                auto& point = all.emplace_back();
                point.Operation = row.Operation;
                point.Pos = row.Pos;
                point.Type = row.Type;
                point.Flags = row.Flags;
                point.CP = row.CP;
                point.Currencies = row.Currencies;
                point.Encounters = row.Encounters;
            }
            return all;
        }();
        return points;
    }
}
