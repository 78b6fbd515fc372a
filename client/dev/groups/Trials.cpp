/*
 * Gives a developer three trials to start by hand: a round trip of a player's profile through four
 * serialized forms, a job on a worker with a step that follows it, and a routine that spawns a
 * loaded effect. The first two report to the log.
 */
#include <chrono>

#include "client/dev/actions/Routines.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "platform/time/Workers.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        // Writes a profile in one form and reads it back.
        template <class Write, class Read>
        void Try(const char* form, Write write, Read read)
        {
            // The time covers writing and reading together. A steady clock is used because it does
            // not jump when the system time is set.
            const auto start = std::chrono::steady_clock::now();
            const auto written = write();
            const auto result = read(written);
            const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
            // Success means only that reading gave a value; the result is not compared with the
            // original. After a failure the error is logged and the next form is still tried.
            if (result)
                Log::Info(fmt::format("{0}: {1} bytes, {2:.3f} ms", form, written.size(), taken.count()));
            else
                Log::Error(fmt::format("{0}: {1}", form, result.Error()));
        }

        void TryForms()
        {
            using Profile = Ref<Player>;
            using S = Serialization;
            // One sample with a single default hero serves all four forms, so their sizes can be
            // compared. The lambdas may capture it by reference, because Try calls them before it
            // returns.
            const auto player = MakeRef<Player>("", "");
            player->Characters.push_back(MakeRef<Character>());
            // clang-format off
            Try("ToJsonMin", [&] { return S::ToJsonMin(player); }, [](const auto& text)  { return S::FromJson<Profile>(text); });
            Try("ToJson",    [&] { return S::ToJson(player); },    [](const auto& text)  { return S::FromJson<Profile>(text); });
            Try("ToBson",    [&] { return S::ToBson(player); },    [](const auto& bytes) { return S::FromBson<Profile>(bytes); });
            // Writer and reader must match: ToBsonA is read by FromBsonA, while both JSON writers
            // share FromJson.
            Try("ToBsonA",   [&] { return S::ToBsonA(player); },   [](const auto& bytes) { return S::FromBsonA<Profile>(bytes); });
            // clang-format on
        }

        // Windows belong to the main thread: the worker's step is followed by theirs there.
        void TryThread()
        {
            Workers::Run(
                []
                {
                    for (const auto* line : {"Asinc-1", "Asinc-2", "Asinc-3"})
                        EngineLog::Info(line);
                })
                .Then(
                    []
                    {
                        SetSound();
                        EngineLog::Info("Asinc1True");
                    });
        }
    }

    Rows Trials()
    {
        // The last row's routine is run by the console controller, without the worker that the row
        // above it uses.
        return {
            Plain("Json", Red, &TryForms),
            Plain("Asinc1 ", Yellow, &TryThread),
            Plain("Asinc2 ", Yellow, [] { DeveloperUIController::I->Run(SpawnLoadedEffect()); }),
        };
    }
}
