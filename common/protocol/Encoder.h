/*
 * Turns a value of a described type into calls on an output format, choosing the call by the kind
 * of the type. Write is the entry: it recurses through records, references, maps, lists and sets
 * down to single values, and passes each one on with its name or index. WriteMembers and
 * WriteEntries can also be called alone, to fill an object without its begin and end calls. The
 * output is held by reference and must outlive the encoder.
 */
#pragma once

#include <stdexcept>
#include <unordered_map>

#include "base/Records.h"
#include "common/protocol/Codec.h"
#include "common/protocol/TypeNames.h"

namespace Trelvane::Common::Codec
{
    // Walks a value and hands its parts to a document format. `Out` has one call for each kind of value;
    // each takes the name under which the value stands, or its place in a list.
    template <class Out>
    class Encoder
    {
    public:
        Encoder(Out& out, ETypeNames names, bool withZeros = false) : out_(out), names_(names), withZeros_(withZeros) {}

        template <class Name>
        void Write(const Name& name, const Type& type, const void* value)
        {
            switch (type.Kind)
            {
            case EKind::Bool: return out_.Bool(name, *static_cast<const bool*>(value));
            case EKind::Int:
            // The last argument keeps the width of the type, which the widened number no longer
            // shows: an int16_t enum gives false, an int64_t gives true.
            case EKind::Enum: return out_.Integer(name, ReadInteger(type, value), type.Size > 4);
            case EKind::Real:
                return type.Size == sizeof(float) ? out_.Real(name, *static_cast<const float*>(value))
                                                  : out_.Real(name, *static_cast<const double*>(value));
            case EKind::Text: return out_.Text(name, *static_cast<const std::string*>(value));
            case EKind::Bytes: return out_.Bytes(name, *static_cast<const std::vector<uint8_t>*>(value));
            case EKind::Date: return out_.Date(name, *static_cast<const DateTime*>(value));
            case EKind::Record: return WriteRecord(name, type.AsRecord(), value);
            case EKind::Ref: return WriteRef(name, type, value);
            case EKind::Map: return WriteMap(name, type, value);
            case EKind::List: return WriteList(name, type, value);
            case EKind::Set: return WriteSet(name, type, value);
            case EKind::Optional:
                // A filled optional is written as its bare item under the same name; only an empty
                // one becomes null.
                if (const void* item =
                        static_cast<const OptionalOperations*>(type.Operations)->Get(const_cast<void*>(value)))
                    return Write(name, *type.Item, item);
                return out_.Null(name);
            case EKind::Other: break;
            }
            throw std::logic_error("a value of this kind does not travel");
        }

        // The members of a record. Values that are their type's zero are mostly left out.
        void WriteMembers(const Record& record, const void* object)
        {
            // Written before the members, so that the type name stands first in the object.
            if (names_ == ETypeNames::EveryObject)
                out_.Text(std::string_view("$type"), TypeName(record));
            // Only members are filtered. List items and map entries go straight to Write, so a
            // zero among them is kept and the later items keep their index.
            for (const auto& field : record.Fields())
                if (const void* value = field.In(object); withZeros_ || !IsZero(*field.Type, value))
                    Write(field.Name, *field.Type, value);
        }

        // The entries of a map, each under the text of its key.
        void WriteEntries(const Type& type, const void* value)
        {
            const auto& map = *static_cast<const MapOperations*>(type.Operations);
            // The view stays valid through the nested Write even if KeyText returns a temporary,
            // which lives until the full expression ends.
            for (size_t i = 0; i < map.Count(value); ++i)
                Write(std::string_view(KeyText(*type.Key, map.KeyAt(value, i))), *type.Item,
                      map.ValueAt(const_cast<void*>(value), i));
        }

        // The class and the start of the object that a reference leads to.
        static std::pair<const Record*, const void*> Behind(const Type& type, const void* value)
        {
            const auto& ref = *static_cast<const RefOperations*>(type.Operations);
            const void* object = ref.Get(value);
            if (!object)
                return {};
            const auto& dynamic = ref.DynamicType(object);
            // One cache per thread, so lookups need no lock.
            thread_local std::unordered_map<const void*, const Record*> known; // a type's own hash reads its whole name
            auto& record = known[&dynamic];
            // A new key starts as null. If Find fails, the null stays and the next call searches
            // again.
            if (!record)
                record = Record::Find(dynamic);
            if (!record)
                throw std::logic_error("not in any RECORDS line: a class derived from " + type.Item->AsRecord().Name());
            // Field access needs the start of the derived object, and with multiple inheritance
            // the pointer to the base can lie further in.
            return {record, ref.WholeObject(object)};
        }

    private:
        template <class Name>
        void WriteRecord(const Name& name, const Record& record, const void* object)
        {
            out_.BeginObject(name);
            WriteMembers(record, object);
            out_.EndObject();
        }

        template <class Name>
        void WriteRef(const Name& name, const Type& type, const void* value)
        {
            // The record is that of the object's actual class, so members added by a derived class
            // are written too.
            const auto [record, object] = Behind(type, value);
            record ? WriteRecord(name, *record, object) : out_.Null(name);
        }

        template <class Name>
        void WriteMap(const Name& name, const Type& type, const void* value)
        {
            out_.BeginObject(name);
            WriteEntries(type, value);
            out_.EndObject();
        }

        template <class Name>
        void WriteList(const Name& name, const Type& type, const void* value)
        {
            const auto& list = *static_cast<const ListOperations*>(type.Operations);
            out_.BeginList(name);
            for (size_t i = 0; i < list.Count(value); ++i)
                Write(i, *type.Item, list.At(const_cast<void*>(value), i));
            out_.EndList();
        }

        template <class Name>
        void WriteSet(const Name& name, const Type& type, const void* value)
        {
            // The callback captures nothing, so all it needs travels through the context pointer:
            // the encoder, the item type and the running index that numbers the items 0, 1, 2 in
            // the order of the walk.
            struct Walk
            {
                Encoder& Self;
                const Type& Item;
                size_t Index;
            } walk{*this, *type.Item, 0};
            out_.BeginList(name);
            static_cast<const SetOperations*>(type.Operations)
                ->Walk(value, &walk,
                       [](void* context, const void* item)
                       {
                           auto& at = *static_cast<Walk*>(context);
                           at.Self.Write(at.Index++, at.Item, item);
                       });
            out_.EndList();
        }

        Out& out_;
        ETypeNames names_;
        bool withZeros_;
    };
}
