/*
 * Sends records through BSON, JSON and DeepClone and compares what comes back, then feeds the
 * readers damaged or hostile-looking input that must end in an error. Cargo, LiveCargo and Harbour
 * name their travelling members in FIELDS and are registered by RECORDS; between them they cover
 * numbers, containers, maps, optionals and references to a base class. FullHarbour builds the
 * sample and ExpectFullHarbour judges each copy of it. Readers return a value or an error text, so
 * a result is tested before it is used, unless the test relies on success.
 */
#include "common/protocol/Serialization.h"

#include <gtest/gtest.h>

#include "base/Random.h"
#include "common/player/IEntity.h"
#include "common/protocol/JsonTreeSize.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common
{
    // The values are negative, zero and apart from each other, so neither a sign nor a gap may be
    // lost.
    ENUM(ETide, int, Ebb = -1, Slack, Flооd = 7) // the two letters in the middle of the last name are Cyrillic

    struct Cargo
    {
        std::string Label;
        // The default is not 0 on purpose of the checks below: a member missing from the input
        // must read as 0, not as 1.5.
        float Weight = 1.5f;

        FIELDS(Label, Weight)
        bool operator==(const Cargo&) const = default;
        virtual ~Cargo() = default;
    };

    struct LiveCargo : Cargo
    {
        int64_t Food = 0;

        // The fields of the base come first, which fixes the order in the text as Label, Weight,
        // Food.
        FIELDS_AFTER(Cargo, Food)
    };

    struct Harbour : IEntity
    {
        bool IsOpen = true;
        ETide Tide = ETide::Slack;
        uint8_t Gates = 3;
        double Depth = 0;
        DateTime Founded;
        std::vector<int> Depths{1, 2};
        std::deque<bool> Lamps;
        std::array<int, 3> Buoys{};
        std::set<std::string> Flags;
        OrderedMap<ETide, Cargo> ByTide;
        OrderedMap<int, std::vector<std::string>> ByNumber;
        std::optional<int> Warden;
        Bytes Chart;
        Ref<Cargo> First;
        std::vector<Ref<Cargo>> Stock;
        // A harbour can hold another one, which lets a text nest as deeply as it likes.
        Ref<Harbour> Next;
        int Secret = 5; // not among the fields: stays at home

        FIELDS_AFTER(IEntity, IsOpen, Tide, Gates, Depth, Founded, Depths, Lamps, Buoys, Flags, ByTide, ByNumber,
                     Warden, Chart, First, Stock, Next)
    };

    RECORDS(Cargo, LiveCargo, Harbour)

    namespace
    {
        Harbour FullHarbour()
        {
            Harbour harbour;
            harbour._id = "h1";
            harbour.Name = "Порт \"Veldra\"\n";
            harbour.IsOpen = false;
            harbour.Tide = ETide::Flооd;
            harbour.Gates = 200;
            harbour.Depth = 0.1;
            harbour.Founded = DateTime::Of(2020, 5, 17, 1, 2, 3);
            harbour.Depths = {-7, 0, 2'000'000'000};
            harbour.Lamps = {true, false, true};
            harbour.Buoys = {4, 0, 6};
            harbour.Flags = {"red", "blue"};
            harbour.ByTide[ETide::Flооd].Label = "fish";
            harbour.ByTide[ETide::Ebb].Weight = 0;
            harbour.ByNumber[-3] = {"x", ""};
            // A warden of 0 must stay apart from no warden at all.
            harbour.Warden = 0;
            harbour.Chart = {0, 255, 10};
            auto goats = MakeRef<LiveCargo>();
            goats->Label = "goats";
            // This needs more than 32 bits, so a reader that narrows the number would be noticed.
            goats->Food = 1ll << 40;
            harbour.First = goats;
            // The same goats are held a second time, next to an empty reference and a plain Cargo,
            // so the list mixes two classes and null.
            harbour.Stock = {goats, nullptr, MakeRef<Cargo>()};
            harbour.Next = MakeRef<Harbour>();
            return harbour;
        }

        void ExpectFullHarbour(const Harbour& harbour)
        {
            const auto expected = FullHarbour();
            // Equal texts alone prove little: a member that ToJson left out would be missing from
            // both. The members are therefore compared directly as well.
            EXPECT_EQ(Serialization::ToJson(harbour), Serialization::ToJson(expected));
            EXPECT_EQ(harbour.Name, expected.Name);
            EXPECT_FALSE(harbour.IsOpen);
            EXPECT_EQ(harbour.Tide, ETide::Flооd);
            EXPECT_EQ(harbour.Warden, 0);
            EXPECT_EQ(harbour.ByTide, expected.ByTide);
            EXPECT_EQ(harbour.Lamps, expected.Lamps);
            EXPECT_EQ(harbour.Chart, expected.Chart);
            EXPECT_EQ(harbour.Founded, expected.Founded);
            // Secret does not travel, so a copy has the value its class starts with.
            EXPECT_EQ(harbour.Secret, 5);
            ASSERT_EQ(harbour.Stock.size(), 3u);
            EXPECT_EQ(harbour.Stock[1], nullptr);
            const auto* goats = dynamic_cast<LiveCargo*>(harbour.First.get());
            ASSERT_TRUE(goats);
            EXPECT_EQ(goats->Food, 1ll << 40);
        }
    }

    TEST(SerializationTest, ARecordWithEverythingComesBackEqual)
    {
        const auto harbour = FullHarbour();
        ExpectFullHarbour(*Serialization::FromBsonA<Harbour>(Serialization::ToBsonA(harbour)));
        ExpectFullHarbour(*Serialization::FromJson<Harbour>(Serialization::ToJson(harbour)));
        ExpectFullHarbour(Serialization::DeepClone(harbour));
        // A deep clone must not share its cargo with the original, or a change to one would show
        // in the other.
        EXPECT_NE(Serialization::DeepClone(harbour).First, harbour.First);
    }

    TEST(SerializationTest, ARecordKeepsItsClassBehindABase)
    {
        const Ref<IEntity> entity = MakeRef<Harbour>(FullHarbour());
        // The reader is told only of IEntity, so the data itself must say that a Harbour is to be
        // made.
        const auto back = *Serialization::FromBsonA<Ref<IEntity>>(Serialization::ToBsonA(entity));
        EXPECT_TRUE(std::dynamic_pointer_cast<Harbour>(back));
        EXPECT_EQ(Serialization::ToBson(*entity), Serialization::ToBson(FullHarbour()));
    }

    TEST(SerializationTest, TheTextFormIsFixed)
    {
        LiveCargo cargo;
        cargo.Label = "a";
        // Food is 0 and is left out, while Weight is written although 1.5 is its default. What is
        // omitted depends on zero, not on the default, and the reader must fill gaps with zero to
        // match.
        EXPECT_EQ(Serialization::ToJson(cargo),
                  R"({"$type":"Trelvane.Common.LiveCargo, Trelvane.Common","Label":"a","Weight":1.5})");
        cargo.Weight = 0.1f;
        cargo.Food = 2;
        // The short form drops the class name. The float is written as 0.1 and not with the digits
        // it would gain as a double.
        EXPECT_EQ(Serialization::ToJsonMin(cargo), R"({"Label":"a","Weight":0.1,"Food":2})");
    }

    TEST(SerializationTest, AMissingMemberIsZeroAndAnUnknownOneIsSkipped)
    {
        // The unknown member holds an object with a list inside, all of which must be passed over
        // before First is read. Without a class name, First becomes the declared Cargo.
        const auto harbour = *Serialization::FromJson<Harbour>(R"({"Name":"x","Weather":{"Wind":[1,2]},"First":{}})");
        EXPECT_EQ(harbour.Name, "x");
        EXPECT_FALSE(harbour.IsOpen);
        EXPECT_EQ(harbour.Gates, 0);
        EXPECT_TRUE(harbour.Depths.empty());
        EXPECT_EQ(harbour.First->Weight, 0);
    }

    TEST(SerializationTest, SaysWhatDoesNotFit)
    {
        // Each message begins with the path to the member, counting items from 0. A registered
        // class of the wrong kind and an unknown class get the same answer: a name in the input
        // can only create what fits the declared type. Broken syntax has no path and is reported
        // by line.
        const std::pair<const char*, const char*> cases[] = {
            {R"({"Gates":256})", "Gates: the number does not fit: 256"},
            {R"({"Tide":"Storm"})", "Tide: 'Storm' is no ETide"},
            {R"({"ByNumber":{"one":[]}})", "ByNumber.one: no key of this map"},
            {R"({"Stock":[{"Label":"a"},{"Label":3}]})", "Stock[1].Label: no text"},
            {R"({"Buoys":[1,2,3,4]})", "Buoys[3]: more items than there is room for"},
            {R"({"First":{"$type":"Trelvane.Common.Harbour, Trelvane.Common"}})",
             "First: 'Trelvane.Common.Harbour' does not fit where Trelvane.Common.Cargo is expected"},
            {R"({"First":{"$type":"System.Diagnostics.Process, System"}})",
             "First: 'System.Diagnostics.Process' does not fit where Trelvane.Common.Cargo is expected"},
            {"{\n\"Name\":x}", "line 2: Invalid value."},
        };
        for (const auto& [text, problem] : cases)
            EXPECT_EQ(Serialization::FromJson<Harbour>(text).Error(), problem);
    }

    TEST(SerializationTest, ANestThatIsTooDeepIsRefused)
    {
        std::string text;
        for (int i = 0; i < 5000; ++i)
            text += R"({"Next":)";
        // The braces are balanced and the text is valid, so its depth is the only ground for
        // refusal.
        EXPECT_FALSE(Serialization::FromJson<Harbour>(text + "{}" + std::string(5000, '}')));
    }

    // Whatever is cut, flipped or made up must end as a value or a failure: soon, and within bounds.
    TEST(SerializationTest, DamagedBytesNeverSucceedWronglyOrRunAway)
    {
        const auto whole = Serialization::ToBsonA(FullHarbour());
        // No part of the data may pass for the whole. The empty input has its own test below.
        for (size_t length = 1; length < whole.size(); ++length)
            EXPECT_FALSE(Serialization::FromBsonA<Harbour>({whole.data(), length})) << length;

        // A fixed seed gives the same damage in each run, so a failure can be repeated.
        Random random(3);
        for (int round = 0; round < 3000; ++round)
        {
            auto bytes = whole;
            for (int flips = random.Next(1, 4); flips > 0; --flips)
                bytes[static_cast<size_t>(random.Next(static_cast<int>(bytes.size())))] ^= 1 << random.Next(8);
            (void)Serialization::FromBsonA<Harbour>(bytes);

            Bytes noise(static_cast<size_t>(random.Next(1, 200)));
            for (auto& byte : noise)
                byte = static_cast<uint8_t>(random.Next(256));
            EXPECT_FALSE(Serialization::FromBsonA<Harbour>(noise));
        }

        // Zeros shrink to very little, yet would unpack to one byte over the limit. The size must
        // be limited by what comes out, not by what goes in.
        const Bytes zeros(MostDecompressed + 1);
        EXPECT_FALSE(Serialization::Decompress(Serialization::Compress(zeros)));
    }

    TEST(SerializationTest, NothingCompressesToNothing)
    {
        EXPECT_TRUE(Serialization::Compress({}).empty());
        EXPECT_TRUE(Serialization::Decompress({})->empty());
        // Empty bytes unpack without an error, but they hold no record.
        EXPECT_FALSE(Serialization::FromBsonA<Harbour>({}));
    }

    TEST(SerializationTest, TellsWhichMembersAreLarge)
    {
        JsonTreeSize tree;
        auto harbour = FullHarbour();
        const auto sizes = tree.GetSize(harbour);
        // The four labels are the two entries of ByTide, the goats and the plain Cargo in Stock.
        EXPECT_EQ(sizes.at("Label").Count, 4); // goats once, though held twice
        EXPECT_EQ(sizes.at("null").Size, 10);
        EXPECT_EQ(sizes.at("_id").Size, 4 + 3 + 3 + 2 + 3 + 3); // "h1" of one harbour, "" of the next
        EXPECT_TRUE(tree.Logs.empty());
    }

    // A field of a class that nobody registered would only show when it travels.
    TEST(SerializationTest, EveryRecordKnowsAllItsFields)
    {
        for (const auto* record : Record::All())
            for (const auto& field : record->Fields())
                for (const auto* type = field.Type; type; type = type->Item)
                    if (type->Kind == EKind::Record)
                        EXPECT_TRUE(type->Registered) << record->Name() << "." << field.Name << ": " << type->Name;
    }

    TEST(SerializationTest, SmallCountsAreRomanNumerals)
    {
        EXPECT_EQ(Serialization::ToRim(4), "IV");
        EXPECT_EQ(Serialization::ToRim(0), "-");
        // The numerals give way to a word for many at 11, and negative numbers share it.
        EXPECT_EQ(Serialization::ToRim(11), TextResource::Много);
        EXPECT_EQ(Serialization::ToRim(-1), TextResource::Много);
    }

    TEST(SerializationTest, AMapTravelsAlone)
    {
        // The second key contains a dot and a dollar sign, which MongoDB treats specially in field
        // names. Both must survive as plain text.
        const OrderedMap<std::string, int> counts{{"World", 3}, {"a.b$", 1}};
        const auto back = Serialization::FromBsonA<OrderedMap<std::string, int>>(Serialization::ToBsonA(counts));
        ASSERT_TRUE(back) << back.Error();
        EXPECT_EQ(*back, counts);
    }
}
