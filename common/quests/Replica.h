#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "base/OrderedMap.h"
#include "common/equipment/EParamType.h"
#include "common/equipment/EWeapon.h"
#include "common/player/ETutorialExpress.h"
#include "common/player/ETutorialStep.h"
#include "common/quests/ECharacterTrait.h"
#include "common/quests/EReplica.h"
#include "common/quests/ETask.h"
#include "common/terra/EBuilding.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    // All short lines that heroes, mobs, citizens, the tutorial and the chat say of their own accord.
    struct Replica
    {
        using Texts = std::vector<std::string>; // alternatives
        template <class Key>
        using Table = OrderedMap<Key, Texts>;
        template <class Key, class SubKey>
        using Table2 = OrderedMap<Key, Table<SubKey>>;
        using CitizenTable = OrderedMap<ETask, std::array<Texts, 4>>; // by fraction

        Table<EMob> MobsReplicas;
        Table<EMob> BossFindMessages;
        CitizenTable SimulyantReplicas;
        Table<EReplica> SpecReplicas;
        Table<EChatReplica> ChatReplicas;
        Table<EWeapon> ReplicasWeapon;
        Table<EBuilding> ReplicasBuild;
        Table<EParamType> ReplicasChar;
        Table<ETutorialStep> TutorialReplicas;
        Table<ETutorialExpress> VoiceReplicas;
        Table2<EMob, EReplica> HeroReplicas;
        Table2<EMob, ECharacterTrait> HeroTraitReplicas;
        Table2<EMob, ETask> QuestNotifications;

        // From the tables of the current language. A malformed table of two keys throws.
        static Replica Default();

        void AddReplicasFromCsv(EReplica key, std::string_view csv, char separator);

        // "key <tab> one/two/three". A short row is skipped, a later one replaces an earlier one of the same key.
        template <class Key>
        static Table<Key> ParseReplikas(std::string_view source);

        // "key <tab> second key <tab> one/two"
        template <class Key, class SubKey>
        static Table2<Key, SubKey> ParseReplikas(std::string_view source);

        // The first row names the second keys, each further row begins with a first key.
        template <class Key, class SubKey>
        static Table2<Key, SubKey> ParseMatrix(std::string_view source);

        // "task <tab> legate's one\two <tab> refugee's <tab> smuggler's"
        static CitizenTable ParseSimulyantReplikas(std::string_view source);
    };
}
