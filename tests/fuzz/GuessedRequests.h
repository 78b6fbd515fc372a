/*
 * Builds requests from type descriptions alone, so a new kind of request needs no code here. Learn
 * walks a record by its type and keeps copies of the texts, whole numbers and records it meets.
 * Make then finds a value for each key that a row takes, partly from those samples and partly from
 * small numbers and extremes. It also works before anything is learnt, but then hardly any value
 * names something that exists.
 */
#pragma once

#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "base/Random.h"
#include "base/Records.h"
#include "common/protocol/Serialization.h"
#include "common/social/map/SocialMapInfo.h"
#include "platform/network/Table.h"
#include "server/Profile.h"
#include "server/RequestTable.h"

namespace Trelvane::Server
{
    using namespace Common;

    // Requests of every kind that the server answers, each with values of the right types. What the stored records of
    // players hold is met in them again, so that many name something that is there.
    class GuessedRequests
    {
    public:
        // Only a reference is kept, so the random source must outlive this object.
        explicit GuessedRequests(Random& random) : random_(random) {}

        void Learn(Profile& player)
        {
            Learn(TypeOf<Player>(), player.Player.Peek().get());
            Learn(TypeOf<PlayerInventory>(), player.Inventory.Peek().get());
            Learn(TypeOf<Profile::BoxList>(), player.Boxes.Peek().get());
            if (const auto& map = player.Map->Peek())
                Learn(TypeOf<BaseTerra>(), map.get());
        }
        void Learn(const SocialMapInfo& map) { Learn(TypeOf<SocialMapInfo>(), &map); }

        Network::Table Make(const RequestTable::Row& row)
        {
            Network::Table table;
            for (const auto& [key, type] : row.Takes)
                table[ToNumber(key)] = Value(*type);
            return table;
        }

    private:
        // MostSamples holds for each record class on its own, MostWords for the texts and the
        // numbers separately.
        static constexpr size_t MostSamples = 12, MostWords = 500;
        // Fill needs this end because a record may hold others of its own class.
        static constexpr int MostNested = 5;

        template <class Operations>
        static const Operations& Of(const Type& type)
        {
            // The pointer has no type of its own and the cast is unchecked: the caller must name
            // the operations that belong to type.Kind.
            return *static_cast<const Operations*>(type.Operations);
        }

        // ---- what there is ----

        // A full list goes on changing a little.
        template <class T>
        void Keep(std::vector<T>& list, size_t most, const auto& make)
        {
            constexpr int seldom = 50;
            // make runs only when its result is kept, so a full list costs no deep copy in 49 of
            // 50 calls.
            if (list.size() < most)
                list.push_back(make());
            else if (random_.Next(seldom) == 0)
                random_.Pick(list) = make();
        }

        // The value must not be null: a record is copied at once, and only Optional and Ref look
        // for emptiness before they step down. Unlike Fill, nothing here counts the depth, so the
        // records must not lead back to themselves.
        void Learn(const Type& type, const void* value)
        {
            switch (type.Kind)
            {
            case EKind::Text: Keep(texts_, MostWords, [&] { return *static_cast<const std::string*>(value); }); break;
            case EKind::Int: Keep(numbers_, MostWords, [&] { return ReadInteger(type, value); }); break;
            case EKind::Record:
                Keep(samples_[&type.AsRecord()], MostSamples,
                     [&]
                     {
                         // A deep copy, so that later changes to the player's record do not reach
                         // the sample.
                         auto copy = type.AsRecord().Create();
                         CopyDeep(type, value, copy.get());
                         return copy;
                     });
                for (const auto& field : type.AsRecord().Fields())
                    Learn(*field.Type, field.In(value));
                break;
            case EKind::Optional:
                if (const void* item = Of<OptionalOperations>(type).Get(const_cast<void*>(value)))
                    Learn(*type.Item, item);
                break;
            case EKind::Ref:
                // The object may be of a class derived from the declared one. Its real type is
                // looked up and the pointer moved to the start of the whole object, or the derived
                // fields would be missed and the others read from wrong places. A class without a
                // description is passed over.
                if (const void* object = Of<RefOperations>(type).Get(value))
                    if (const auto* record = Record::Find(Of<RefOperations>(type).DynamicType(object)))
                        Learn(record->Type(), Of<RefOperations>(type).WholeObject(object));
                break;
            case EKind::List:
                for (size_t i = 0; i < Of<ListOperations>(type).Count(value); ++i)
                    Learn(*type.Item, Of<ListOperations>(type).At(const_cast<void*>(value), i));
                break;
            case EKind::Map:
                for (size_t i = 0; i < Of<MapOperations>(type).Count(value); ++i)
                {
                    // Keys are learnt like values, so ids used as keys can turn up in requests
                    // too.
                    Learn(*type.Key, Of<MapOperations>(type).KeyAt(value, i));
                    Learn(*type.Item, Of<MapOperations>(type).ValueAt(const_cast<void*>(value), i));
                }
                break;
            default: break;
            }
        }

        // ---- what is made of it ----

        int64_t Number()
        {
            // Out of 12 draws, one gives an end of the 32-bit range, one a number from -99 to 0,
            // three one below 200, two a learnt one and five one below 10.
            switch (random_.Next(12))
            {
            case 0: return random_.Next(2) ? std::numeric_limits<int32_t>::max() : std::numeric_limits<int32_t>::min();
            case 1: return -random_.Next(100);
            case 2:
            case 3:
            case 4: return random_.Next(200);
            case 5:
            case 6: return numbers_.empty() ? 0 : random_.Pick(numbers_);
            default: return random_.Next(10);
            }
        }

        double Fraction()
        {
            constexpr float edge = 1000; // of any map
            // Three draws in 40 give a value that breaks ordinary comparisons or sums; the others
            // split between a place within the edge and a small whole number.
            switch (random_.Next(40))
            {
            case 0: return std::numeric_limits<float>::quiet_NaN();
            case 1: return std::numeric_limits<float>::infinity();
            case 2: return -1e30F;
            default: return random_.Next(2) ? random_.Between(-edge, edge) : random_.Next(10);
            }
        }

        std::string Text()
        {
            return texts_.empty() || random_.Next(10) == 0 ? std::to_string(Number()) : random_.Pick(texts_);
        }

        int64_t Member(const Type& type)
        {
            // One draw in 20 takes any number instead, which may belong to no member.
            return random_.Next(20) ? random_.Pick(type.Names().Members()).Value : Number();
        }

        std::string Key(const Type& type)
        {
            if (type.Kind == EKind::Enum)
                return type.Names().Text(Member(type));
            return type.Kind == EKind::Int ? std::to_string(Number()) : Text().c_str(); // up to a zero byte
        }

        // Of this class, or of one derived from it; none of an abstract class that nobody has.
        std::shared_ptr<void> Object(const Record& declared, int depth, const Record*& made)
        {
            std::vector<const Record*> known;
            for (const auto& [record, samples] : samples_)
                if (record == &declared || record->OffsetOf(declared))
                    known.push_back(record);
            // With samples at hand, two of three objects are copies, and a quarter of those copies
            // have one field filled anew. Such an object stays close to a real one, so a single
            // odd field is not hidden behind many others. Each list in samples_ has at least one
            // entry, because Keep fills it as soon as it is created.
            if (!known.empty() && random_.Next(3))
            {
                made = random_.Pick(known);
                const auto& sample = random_.Pick(samples_.at(made));
                auto copy = made->Create();
                CopyDeep(made->Type(), sample.get(), copy.get());
                if (const auto fields = made->Fields(); !fields.empty() && random_.Next(2))
                    if (const auto& field = random_.Pick(fields); random_.Next(2))
                        Fill(*field.Type, field.In(copy.get()), depth);
                return copy;
            }
            // made tells the caller the real class, which it needs for writing the object and for
            // finding the base part. It is null exactly when no object could be made from an
            // abstract class.
            made = declared.IsAbstract() ? nullptr : &declared;
            auto object = made ? made->Create() : nullptr;
            if (object)
                Fill(made->Type(), object.get(), depth);
            return object;
        }

        void Fill(const Type& type, void* value, int depth = 0)
        {
            // Value starts an object at depth 0, its fields are filled at 1, and whatever would be
            // filled at 6 keeps the value it was created with.
            if (depth > MostNested)
                return;
            switch (type.Kind)
            {
            case EKind::Bool: *static_cast<bool*>(value) = random_.Next(2) == 0; break;
            case EKind::Int: WriteInteger(type, value, Number()); break;
            case EKind::Enum: WriteInteger(type, value, Member(type)); break;
            case EKind::Real:
                type.Size == sizeof(float) ? void(*static_cast<float*>(value) = static_cast<float>(Fraction()))
                                           : void(*static_cast<double*>(value) = Fraction());
                break;
            case EKind::Text: *static_cast<std::string*>(value) = Text(); break;
            case EKind::Record:
                for (const auto& field : type.AsRecord().Fields())
                    Fill(*field.Type, field.In(value), depth + 1);
                break;
            case EKind::Optional:
                if (random_.Next(4))
                    Fill(*type.Item, Of<OptionalOperations>(type).Emplace(value), depth + 1);
                break;
            case EKind::Ref:
                if (random_.Next(8))
                {
                    const Record* made = nullptr;
                    auto object = Object(type.Item->AsRecord(), depth + 1, made);
                    // The reference must point to the declared base part but own the whole object.
                    // The part is therefore found by its offset, and the shared pointer built from
                    // both frees the object by its real class.
                    auto* part = object ? static_cast<std::byte*>(object.get()) +
                                              made->OffsetOf(type.Item->AsRecord()).value_or(0)
                                        : nullptr;
                    Of<RefOperations>(type).Set(value, std::shared_ptr<void>(std::move(object), part));
                }
                break;
            case EKind::List:
                Of<ListOperations>(type).Resize(value, static_cast<size_t>(random_.Next(4)));
                for (size_t i = 0; i < Of<ListOperations>(type).Count(value); ++i)
                    Fill(*type.Item, Of<ListOperations>(type).At(value, i), depth + 1);
                break;
            case EKind::Map:
                for (int i = random_.Next(4); i > 0; --i)
                    if (void* item = PutByText(type, value, Key(*type.Key)))
                        Fill(*type.Item, item, depth + 1);
                break;
            default: break;
            }
        }

        Network::Value Value(const Type& type)
        {
            switch (type.Kind)
            {
            case EKind::Bool: return random_.Next(2) == 0;
            case EKind::Int: return static_cast<int32_t>(Number());
            case EKind::Enum: return static_cast<int32_t>(Member(type));
            case EKind::Text: return Text();
            // Any list is answered with three whole numbers, whatever its items are declared to
            // be.
            case EKind::List: return std::vector{random_.Next(5), random_.Next(10), static_cast<int32_t>(Number())};
            case EKind::Record:
            case EKind::Ref:
            {
                const Record* made = nullptr;
                const auto object = Object((type.Kind == EKind::Ref ? *type.Item : type).AsRecord(), 0, made);
                // Written by the class that was really made, so derived fields travel too. If
                // there is no object, the key is still sent, with no bytes.
                return object ? Serialization::Compress(Codec::WriteBson(made->Type(), object.get())) : Bytes();
            }
            default: return {};
            }
        }

        Random& random_;
        // By the real class of each object, not by the class of the field that held it.
        std::map<const Record*, std::vector<std::shared_ptr<void>>> samples_;
        std::vector<std::string> texts_;
        std::vector<int64_t> numbers_;
    };
}
