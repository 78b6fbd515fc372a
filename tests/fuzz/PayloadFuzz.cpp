// Throws damaged payloads of every known record at the decoders for a while:  fuzz-Payload [seconds] [seed]
// The sanitizers of the test build turn each wrong step into an end with a report.

#include <chrono>
#include <cstdio>
#include <cstdlib>

#include "base/Random.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Common
{
    namespace
    {
        // Class points into the registry of records and is not owned; it names the class that the
        // document is decoded as.
        struct Sample
        {
            const Record* Class;
            Bytes Document;
        };

        // An empty object of every class, written as it travels.
        std::vector<Sample> Samples()
        {
            std::vector<Sample> samples;
            for (const auto* record : Record::All())
                if (!record->IsAbstract())
                    samples.push_back({record, Codec::WriteBson(record->Type(), record->Create().get())});
            return samples;
        }

        // Flips a bit, sets a byte, cuts the end off, puts the other document inside or drops a
        // byte, several times over. The other document must not be the same object, as the
        // insertion would read from the vector it is changing.
        void Damage(Bytes& bytes, const Bytes& other, Random& random)
        {
            const auto place = [&] { return random.Next(static_cast<int>(bytes.size())); };
            // A cut at place 0 empties the document and leaves no place to draw, so this is asked
            // before each step.
            for (int times = random.Next(1, 6); times > 0 && !bytes.empty(); --times)
                switch (random.Next(5))
                {
                case 0: bytes[static_cast<size_t>(place())] ^= 1 << random.Next(8); break;
                case 1: bytes[static_cast<size_t>(place())] = static_cast<uint8_t>(random.Next(256)); break;
                case 2: bytes.resize(static_cast<size_t>(place())); break;
                case 3: bytes.insert(bytes.begin() + place(), other.begin(), other.end()); break;
                case 4: bytes.erase(bytes.begin() + place()); break;
                }
        }

        // BSON tells its own length first: with it mended, the damage is met deeper inside.
        void MendLength(Bytes& document)
        {
            // Lowest byte first: a size of 300 becomes 44, 1, 0, 0.
            for (size_t i = 0; i < 4 && i < document.size(); ++i)
                document[i] = static_cast<uint8_t>(document.size() >> 8 * i);
        }

        void Decode(const Record& record, const Bytes& document)
        {
            const auto object = record.Create();
            if (!Codec::ReadBson(document, record.Type(), object.get()))
                Codec::WriteBson(record.Type(), object.get()); // what was accepted can be written again
            (void)Codec::ReadJson({reinterpret_cast<const char*>(document.data()), document.size()}, record.Type(),
                                  record.Create().get());
        }

        int Run(double seconds, uint64_t seed)
        {
            const auto samples = Samples();
            Random random(seed);
            const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
            long rounds = 0;
            for (; std::chrono::steady_clock::now() < end; ++rounds)
            {
                const auto& sample = random.Pick(samples);
                auto document = sample.Document;
                Damage(document, random.Pick(samples).Document, random);
                // One document in four keeps the length as the damage left it, so that the length
                // check is met as well.
                if (random.Next(4))
                    MendLength(document);
                Decode(*sample.Class, document);

                // A second way in: the intact document is packed and the packing is damaged.
                // Whatever still unpacks goes on to the decoders.
                auto packed = CompressLzf(sample.Document);
                Damage(packed, document, random);
                if (const auto unpacked = DecompressLzf(packed))
                    Decode(*sample.Class, *unpacked);
            }
            std::printf("%ld damaged payloads of %zu records, seed %llu\n", rounds, samples.size(),
                        static_cast<unsigned long long>(seed));
            // A run without a single round counts as failed, for instance when the seconds are not
            // a number and atof gives 0.
            return rounds > 0 ? 0 : 1;
        }
    }
}

int main(int count, char** arguments)
{
    const double seconds = count > 1 ? std::atof(arguments[1]) : 30;
    const uint64_t seed = count > 2 ? std::strtoull(arguments[2], nullptr, 10) : std::random_device()();
    return Trelvane::Common::Run(seconds, seed);
}
