#include <array>
#include <memory>

#include <bson/bson.h>

#include "common/protocol/Decoder.h"
#include "common/protocol/Encoder.h"

namespace Trelvane::Common::Codec
{
    namespace
    {
        // Documents within documents: the innermost open one takes the next value.
        class BsonOut
        {
        public:
            BsonOut() : root_(bson_new()) { open_.push_back(root_); }
            ~BsonOut() { bson_destroy(root_); }
            BsonOut(const BsonOut&) = delete;

            std::vector<uint8_t> Take() const
            {
                const auto* data = bson_get_data(root_);
                return {data, data + root_->len};
            }

            template <class Name>
            void Bool(const Name& name, bool value)
            {
                With(name, [&](auto... key) { return bson_append_bool(open_.back(), key..., value); });
            }

            template <class Name>
            void Integer(const Name& name, int64_t value, bool isLong)
            {
                With(name,
                     [&](auto... key)
                     {
                         return isLong ? bson_append_int64(open_.back(), key..., value)
                                       : bson_append_int32(open_.back(), key..., static_cast<int32_t>(value));
                     });
            }

            template <class Name>
            void Real(const Name& name, double value)
            {
                With(name, [&](auto... key) { return bson_append_double(open_.back(), key..., value); });
            }

            template <class Name>
            void Text(const Name& name, const std::string& value)
            {
                With(name, [&](auto... key)
                     { return bson_append_utf8(open_.back(), key..., value.data(), static_cast<int>(value.size())); });
            }

            template <class Name>
            void Bytes(const Name& name, const std::vector<uint8_t>& value)
            {
                With(name,
                     [&](auto... key)
                     {
                         return bson_append_binary(open_.back(), key..., BSON_SUBTYPE_BINARY, value.data(),
                                                   static_cast<uint32_t>(value.size()));
                     });
            }

            template <class Name>
            void Date(const Name& name, DateTime value)
            {
                const int64_t milliseconds = (value.Ticks - DateTime::UnixStart) / 10'000;
                With(name, [&](auto... key) { return bson_append_date_time(open_.back(), key..., milliseconds); });
            }

            template <class Name>
            void Null(const Name& name)
            {
                With(name, [&](auto... key) { return bson_append_null(open_.back(), key...); });
            }

            template <class Name>
            void BeginObject(const Name& name)
            {
                auto* child = Child();
                With(name, [&](auto... key) { return bson_append_document_begin(open_.back(), key..., child); });
                open_.push_back(child);
            }

            void EndObject()
            {
                auto* child = open_.back();
                open_.pop_back();
                bson_append_document_end(open_.back(), child);
            }

            template <class Name>
            void BeginList(const Name& name)
            {
                auto* child = Child();
                With(name, [&](auto... key) { return bson_append_array_begin(open_.back(), key..., child); });
                open_.push_back(child);
            }

            void EndList()
            {
                auto* child = open_.back();
                open_.pop_back();
                bson_append_array_end(open_.back(), child);
            }

        private:
            template <class Append>
            void With(std::string_view name, Append append)
            {
                Check(append(name.data(), static_cast<int>(name.size())));
            }

            template <class Append>
            void With(size_t index, Append append)
            {
                char digits[16];
                const char* key;
                const auto length = bson_uint32_to_string(static_cast<uint32_t>(index), &key, digits, sizeof(digits));
                Check(append(key, static_cast<int>(length)));
            }

            static void Check(bool appended)
            {
                if (!appended)
                    throw std::length_error("the document is larger than BSON allows");
            }

            // One place for each depth, kept for the next document at that depth.
            bson_t* Child()
            {
                while (children_.size() < open_.size())
                    children_.push_back(std::make_unique<bson_t>());
                return children_[open_.size() - 1].get();
            }

            bson_t* root_;
            std::vector<bson_t*> open_;
            std::vector<std::unique_ptr<bson_t>> children_;
        };

        class BsonIn
        {
        public:
            // The document itself, as the value at which the reading starts.
            explicit BsonIn(const bson_t& root) : isRoot_(true) { bson_iter_init(&at_, &root); }
            explicit BsonIn(const bson_iter_t& at) : at_(at) {}

            bool IsNull() const { return Is(BSON_TYPE_NULL) || Is(BSON_TYPE_UNDEFINED); }
            bool IsObject() const { return isRoot_ || Is(BSON_TYPE_DOCUMENT); }
            bool IsList() const { return Is(BSON_TYPE_ARRAY); }

            bool Get(bool& value) const
            {
                if (!Is(BSON_TYPE_BOOL))
                    return false;
                value = bson_iter_bool_unsafe(&at_);
                return true;
            }

            bool Get(int64_t& value) const
            {
                if (Is(BSON_TYPE_INT32))
                    value = bson_iter_int32_unsafe(&at_);
                else if (Is(BSON_TYPE_INT64))
                    value = bson_iter_int64_unsafe(&at_);
                else
                    return false;
                return true;
            }

            bool Get(double& value) const
            {
                int64_t number;
                if (Is(BSON_TYPE_DOUBLE))
                    value = bson_iter_double_unsafe(&at_);
                else if (Get(number))
                    value = static_cast<double>(number);
                else
                    return false;
                return true;
            }

            bool Get(std::string& value) const
            {
                std::string_view text;
                if (!GetText(text) || !IsUtf8(text))
                    return false;
                value = text;
                return true;
            }

            bool Get(std::vector<uint8_t>& value) const
            {
                if (!Is(BSON_TYPE_BINARY))
                    return false;
                uint32_t length = 0;
                const uint8_t* data = nullptr;
                bson_iter_binary(&at_, nullptr, &length, &data);
                value.assign(data, data + length);
                return true;
            }

            bool Get(DateTime& value) const
            {
                if (!Is(BSON_TYPE_DATE_TIME))
                    return false;
                constexpr int64_t LastMillisecond = 253'402'300'799'999; // of the year 9999
                const int64_t milliseconds = bson_iter_date_time(&at_);
                if (milliseconds < -DateTime::UnixStart / 10'000 || milliseconds > LastMillisecond)
                    return false;
                value.Ticks = DateTime::UnixStart + milliseconds * 10'000;
                return true;
            }

            // The type's name, which mostly stands first.
            bool GetTypeName(std::string_view& name) const
            {
                bson_iter_t member;
                if (!Enter(member))
                    return false;
                while (bson_iter_next(&member))
                    if (KeyOf(member) == "$type")
                        return BsonIn(member).GetText(name);
                return false;
            }

            template <class Visit>
            bool EachMember(Visit visit) const
            {
                bson_iter_t member;
                if (!Enter(member))
                    return false;
                while (bson_iter_next(&member))
                    if (!visit(KeyOf(member), BsonIn(member)))
                        return false;
                return member.err_off == 0;
            }

            template <class Visit>
            bool EachItem(Visit visit) const
            {
                return EachMember([&](std::string_view, const BsonIn& item) { return visit(item); });
            }

        private:
            bool Is(bson_type_t type) const { return !isRoot_ && bson_iter_type_unsafe(&at_) == type; }

            bool GetText(std::string_view& text) const
            {
                if (!Is(BSON_TYPE_UTF8))
                    return false;
                uint32_t length = 0;
                const char* data = bson_iter_utf8(&at_, &length);
                text = {data, length};
                return true;
            }

            static bool IsUtf8(std::string_view text)
            {
                const auto isAscii = [](char sign) { return static_cast<signed char>(sign) >= 0; };
                return std::ranges::all_of(text, isAscii) || bson_utf8_validate(text.data(), text.size(), true);
            }

            static std::string_view KeyOf(const bson_iter_t& at)
            {
                return {bson_iter_key_unsafe(&at), bson_iter_key_len(&at)};
            }

            bool Enter(bson_iter_t& member) const
            {
                if (isRoot_)
                    member = at_;
                return isRoot_ || bson_iter_recurse(&at_, &member);
            }

            bson_iter_t at_;
            bool isRoot_ = false;
        };
    }

    std::vector<uint8_t> WriteBson(const Type& type, const void* value)
    {
        BsonOut out;
        Encoder encoder(out, ETypeNames::EveryObject);
        if (type.Kind == EKind::Record)
            encoder.WriteMembers(type.AsRecord(), value);
        else if (type.Kind == EKind::Map)
            encoder.WriteEntries(type, value);
        else if (type.Kind != EKind::Ref)
            throw std::logic_error("the root of a BSON document is a record or a map");
        else if (const auto [record, object] = Encoder<BsonOut>::Behind(type, value); record)
            encoder.WriteMembers(*record, object);
        return out.Take();
    }

    std::optional<Failure> ReadBson(std::span<const uint8_t> document, const Type& type, void* value, size_t mostMemory)
    {
        bson_t root;
        if (document.empty() || !bson_init_static(&root, document.data(), document.size()))
            return Failure{"no BSON document"};
        return Decoder<BsonIn>(mostMemory).Read(BsonIn(root), type, value);
    }
}
