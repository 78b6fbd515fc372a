/*
 * Fills a value by walking its type description and the document side by side. Read starts Fill,
 * which picks a method by kind, and the methods for lists, sets, maps, records and references call
 * Fill again for what they contain. A false result travels straight up; on the way Locate adds the
 * names that lead to the spot, and Read joins them with the problem. Depth and memory are counted
 * over the whole reading, so a decoder is meant for one document.
 */
#pragma once

#include <bitset>
#include <cmath>

#include "base/Records.h"
#include "common/protocol/Codec.h"
#include "common/protocol/TypeNames.h"

namespace Trelvane::Common::Codec
{
    // Fills values from a document that comes from outside. `In` stands at one value of the document and
    // answers what it is. The first thing that does not fit ends the reading.
    template <class In>
    class Decoder
    {
    public:
        explicit Decoder(size_t mostMemory = MostDecoded) : mostMemory_(mostMemory) {}

        std::optional<Failure> Read(const In& in, const Type& type, void* value)
        {
            if (Fill(in, type, value))
                return std::nullopt;
            // Reads, for example, "Goods[2].Name: no text". A problem with the root itself has no
            // path before it.
            return Failure{where_.empty() ? problem_ : where_ + ": " + problem_};
        }

    private:
        // Each nested value costs stack, so a hostile or broken document could otherwise exhaust
        // it. Records, lists and maps each count as a level: a list of records within a record
        // makes three.
        static constexpr int DeepestNesting = 100;

        bool Fail(std::string problem)
        {
            problem_ = std::move(problem);
            return false;
        }

        // Whatever the value held before is gone afterwards, also where the document says nothing.
        bool Fill(const In& in, const Type& type, void* value)
        {
            // Null is accepted for every kind and handled before the switch, so no method below
            // has to expect it.
            if (in.IsNull())
            {
                SetToZero(type, value);
                return true;
            }
            switch (type.Kind)
            {
            case EKind::Bool: return in.Get(*static_cast<bool*>(value)) || Fail("no truth value");
            case EKind::Int: return FillInteger(in, type, value);
            case EKind::Enum: return FillEnum(in, type, value);
            case EKind::Real: return FillReal(in, type, value);
            case EKind::Text: return in.Get(*static_cast<std::string*>(value)) || Fail("no text");
            case EKind::Bytes: return in.Get(*static_cast<std::vector<uint8_t>*>(value)) || Fail("no bytes");
            case EKind::Date: return in.Get(*static_cast<DateTime*>(value)) || Fail("no date");
            case EKind::Record: return FillPlainRecord(in, type, value);
            case EKind::Ref: return FillRef(in, type, value);
            case EKind::List: return FillList(in, type, value);
            case EKind::Set: return FillSet(in, type, value);
            case EKind::Map: return FillMap(in, type, value);
            case EKind::Optional:
                // The value inside is created first and then filled in place; a null does not get
                // here and so creates nothing.
                return Fill(in, *type.Item, static_cast<const OptionalOperations*>(type.Operations)->Emplace(value));
            case EKind::Other: break;
            }
            return Fail("a kind that does not travel");
        }

        bool FillInteger(const In& in, const Type& type, void* value)
        {
            int64_t number = 0;
            if (!in.Get(number))
                return Fail("no whole number");
            // The document gives 64 bits and the target may be narrower, so a number out of its
            // range is an error and is not cut off.
            return WriteInteger(type, value, number) || Fail("the number does not fit: " + std::to_string(number));
        }

        bool FillEnum(const In& in, const Type& type, void* value)
        {
            std::string name;
            // A name is tried first, and whatever is no text is read as a number, so both ways of
            // writing an enum are understood.
            if (!in.Get(name))
                return FillInteger(in, type, value);
            const auto number = type.Names().Parse(name);
            return (number && WriteInteger(type, value, *number)) ||
                   Fail("'" + name + "' is no " + std::string(type.Names().Type()));
        }

        bool FillReal(const In& in, const Type& type, void* value)
        {
            double number = 0;
            if (!in.Get(number))
                return Fail("no number");
            // Converting a double beyond the range of float is undefined, so 1e39 is refused for a
            // float but fits a double. Infinity and NaN exist in both and skip the limit.
            if (type.Size == sizeof(double))
                *static_cast<double*>(value) = number;
            else if (std::isfinite(number) && std::fabs(number) > 3.4028235677973366e38)
                return Fail("the number does not fit");
            else
                *static_cast<float*>(value) = static_cast<float>(number);
            return true;
        }

        // The class that the document names, when it is known and fits what is expected here.
        const Record* ChooseRecord(const In& in, const Record& expected)
        {
            std::string_view name;
            // Without a name the expected class is taken, so documents that leave out type names
            // can be read as long as no derived class is needed.
            if (!in.GetTypeName(name))
                return &expected;
            if (name == TypeName(expected))
                return &expected;
            // Only classes with a record description can be named, and the named one must contain
            // the expected class as a base. Otherwise a document could put an unrelated object
            // behind a reference.
            const auto* named = RecordOf(name);
            if (named && named->OffsetOf(expected))
                return named;
            // The part after the last ", " is left out of the message: "A.B, C" is reported as
            // "A.B". A name without a comma stays whole.
            Fail("'" + std::string(name.substr(0, name.rfind(", "))) + "' does not fit where " + expected.Name() +
                 " is expected");
            return nullptr;
        }

        bool FillPlainRecord(const In& in, const Type& type, void* value)
        {
            const auto& record = type.AsRecord();
            // A derived class may be named, but the value has room only for the expected one, so
            // just the fields of that are filled. Members of the derived class are passed over as
            // unknown.
            return in.IsObject() ? ChooseRecord(in, record) && FillMembers(in, record, value) : Fail("no object");
        }

        bool FillRef(const In& in, const Type& type, void* value)
        {
            const auto& expected = type.Item->AsRecord();
            if (!in.IsObject())
                return Fail("no object");
            const auto* record = ChooseRecord(in, expected);
            if (!record)
                return false;
            // Has to come before Create, since an abstract class cannot be made. The memory is
            // counted before it is taken, too.
            if (record->IsAbstract())
                return Fail(record->Name() + " is only a base of others");
            if (!Take(record->Type().Size))
                return false;
            auto object = record->Create();
            if (!FillMembers(in, *record, object.get()))
                return false;
            // The reference must point at the expected base, which need not lie at the start of
            // the object. The shared pointer owns the whole object while pointing at this part, so
            // releasing it destroys the object as its real class.
            void* part = static_cast<std::byte*>(object.get()) + *record->OffsetOf(expected);
            static_cast<const RefOperations*>(type.Operations)
                ->Set(value, std::shared_ptr<void>(std::move(object), part));
            return true;
        }

        // Members mostly come in the order of the fields, so the search starts after the last one found.
        bool FillMembers(const In& in, const Record& record, void* object)
        {
            if (++depth_ > DeepestNesting)
                return Fail("nested too deeply");
            const auto fields = record.Fields();
            std::bitset<Record::MostFields> filled;
            // Runs around in a circle. With fields A, B, C and a document that gives C first,
            // three tries find C and leave next at 3; for A it wraps to 0 and hits at once. An
            // unknown member costs one full round and leaves the search where it was.
            size_t next = 0;
            const bool isWhole = in.EachMember(
                [&](std::string_view name, const In& member)
                {
                    // Already used by ChooseRecord, so it is no unknown member and need not be
                    // searched for.
                    if (name == "$type")
                        return true;
                    for (size_t tried = 0; tried < fields.size(); ++tried, ++next)
                    {
                        if (next == fields.size())
                            next = 0;
                        if (fields[next].Name != name)
                            continue;
                        const auto& field = fields[next];
                        filled.set(next++);
                        return Fill(member, *field.Type, field.In(object)) || Locate(name);
                    }
                    return true; // a member that this class does not know
                });
            // Fields that the document leaves out are cleared, so an object that is filled again
            // keeps no old values in them.
            for (size_t i = 0; i < fields.size(); ++i)
                if (!filled[i] && fields[i].Type->Kind != EKind::Record) // a record is always written: it stays new
                    SetToZero(*fields[i].Type, fields[i].In(object));
            --depth_;
            return isWhole || FailDamaged();
        }

        bool FillList(const In& in, const Type& type, void* value)
        {
            if (!in.IsList())
                return Fail("no list");
            if (++depth_ > DeepestNesting)
                return Fail("nested too deeply");
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            // Old items go first, so that the list holds just what the document gives.
            SetToZero(type, value);
            size_t count = 0;
            const bool filled = in.EachItem(
                [&](const In& item)
                {
                    // The list grows by one for each item that is really there, so a short
                    // document cannot demand a huge list. The item's place is asked for after the
                    // resize, because that may move the items.
                    const bool hasRoom = Take(type.Item->Size) &&
                                         (list.Resize(value, count + 1) || Fail("more items than there is room for"));
                    if (!hasRoom || !Fill(item, *type.Item, list.At(value, count)))
                        return Locate("[" + std::to_string(count) + "]");
                    ++count;
                    return true;
                });
            --depth_;
            return filled || FailDamaged();
        }

        bool FillSet(const In& in, const Type& type, void* value)
        {
            if (!in.IsList())
                return Fail("no list");
            SetToZero(type, value);
            const bool filled = in.EachItem(
                [&](const In& item)
                {
                    // Insert takes a plain function and one context pointer, so its lambda cannot
                    // capture; this carries over what it needs. The item is filled through the
                    // callback, before Insert returns.
                    struct Step
                    {
                        Decoder& Self;
                        const In& Item;
                        const Type& ItemType;
                    } step{*this, item, *type.Item};
                    return Take(type.Item->Size) && static_cast<const SetOperations*>(type.Operations)
                                                        ->Insert(value, &step,
                                                                 [](void* context, void* place)
                                                                 {
                                                                     auto& at = *static_cast<Step*>(context);
                                                                     return at.Self.Fill(at.Item, at.ItemType, place);
                                                                 });
                });
            return filled || FailDamaged();
        }

        bool FillMap(const In& in, const Type& type, void* value)
        {
            if (!in.IsObject())
                return Fail("no object");
            if (++depth_ > DeepestNesting)
                return Fail("nested too deeply");
            static_cast<const MapOperations*>(type.Operations)->Clear(value);
            const bool filled = in.EachMember(
                [&](std::string_view name, const In& member)
                {
                    // Maps are written as objects and may carry a type name, so this name is not
                    // available as a key.
                    if (name == "$type")
                        return true;
                    if (!Take(type.Item->Size))
                        return Locate(name);
                    // The name becomes the key, converted to the map's key type, and the result is
                    // where the value goes. Null means that the text is no such key, as with
                    // letters for a number.
                    void* place = PutByText(type, value, name);
                    if (!place)
                    {
                        Fail("no key of this map");
                        return Locate(name);
                    }
                    return Fill(member, *type.Item, place) || Locate(name);
                });
            --depth_;
            return filled || FailDamaged();
        }

        // Counts the memory that the document makes the program take.
        bool Take(size_t size)
        {
            // Small items count as 32 bytes, since each costs more than its own size in time and
            // bookkeeping. With the default limit that ends a document after 8,388,608 booleans.
            // The sum covers the whole document and is never reduced.
            taken_ += std::max<size_t>(size, 32);
            return taken_ <= mostMemory_ || Fail("too many items");
        }

        bool Locate(std::string_view name)
        {
            // Called from the inside out, so each name goes in front: "Name", then "[2].Name",
            // then "Goods[2].Name". No dot is put before a bracket.
            where_ = std::string(name) + (where_.empty() || where_[0] == '[' ? "" : ".") + where_;
            return false;
        }

        // A walk ends early either because a value did not fit, and then the problem is already
        // noted and must be kept, or because the bytes could not be read on, and then nothing is
        // noted.
        bool FailDamaged() { return Fail(problem_.empty() ? "the document is damaged" : std::move(problem_)); }

        std::string where_; // the road to the failure, outermost name first
        std::string problem_;
        int depth_ = 0;
        size_t mostMemory_;
        size_t taken_ = 0;
    };
}
