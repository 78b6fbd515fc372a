#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/protocol/Serialization.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    class Documents;

    // A stored record is damaged. It stays as it is, for somebody to look at.
    struct UnreadableDocument : std::runtime_error
    {
        using runtime_error::runtime_error;
    };

    // One record in memory and the rows in which it is stored. It is read when it is first asked for. A row is marked
    // when the record is handed out for writing, and only marked rows are looked at when a request ends.
    class Document : public std::enable_shared_from_this<Document>
    {
    public:
        Document(Documents& store, std::string owner, const std::vector<std::string>& rows);
        Document(const Document&) = delete;
        virtual ~Document() = default;

    protected:
        const std::string& Owner() const { return owner_; }
        void Mark(size_t row);

        // None when there is no such row. One that cannot be read throws, and is named.
        template <class T>
        Ref<T> ReadRow(size_t row)
        {
            const auto bytes = Fetch(row);
            auto record = bytes ? Common::Serialization::FromBson<Ref<T>>(*bytes) : Ref<T>();
            if (!record || (bytes && !*record))
                FailToRead(row, record ? "it is empty" : record.Error());
            return *std::move(record);
        }
        void OnLoaded(); // after the rows were read and mended

        virtual bool IsLoaded() const = 0;
        virtual Bytes Write(size_t row) = 0; // empty: there is nothing to store
        virtual void Forget() = 0;           // it is read anew when it is asked for again
        virtual void OnSaved() {}

    private:
        friend class Documents;

        struct Row
        {
            std::string Name;
            size_t Fingerprint = 0; // of what is stored; 0: nothing is
            bool IsMarked = false;
        };

        std::optional<Bytes> Fetch(size_t row);
        [[noreturn]] void FailToRead(size_t row, const std::string& why) const;

        Documents& store_;
        std::string owner_;
        std::vector<Row> rows_;
        bool isListed_ = false; // among the store's marked ones
    };

    // The records of players, and those that players share. One that somebody holds is the same object for everybody.
    class Documents
    {
    public:
        explicit Documents(Database& database) : database_(database) {}

        // Tests let every request end with a look at all rows: a change that nobody has marked throws.
        bool IsStrict = false;

        template <class D, class... Values>
        Ref<D> Open(const std::string& owner, const std::string& name, Values&&... values)
        {
            if (auto held = Held(owner, name))
                return std::static_pointer_cast<D>(held);
            auto document = MakeRef<D>(*this, owner, name, std::forward<Values>(values)...);
            held_[{owner, name}] = document;
            return document;
        }

        bool Has(const std::string& owner, const std::string& name);

        // The end of a request, inside the caller's transaction: what is marked is written, taken back, or known to
        // be unchanged.
        void Save();
        void Revert();
        void Unmark();

        // The end of that transaction. When it has failed, everything that was saved in it is read anew.
        void OnCommitted() { saved_.clear(); }
        void OnRolledBack();

    private:
        friend class Document;

        Ref<Document> Held(const std::string& owner, const std::string& name);
        void Save(Document& document);
        void ClearMarks();
        void CheckUnmarked();

        Database& database_;
        std::map<std::pair<std::string, std::string>, std::weak_ptr<Document>> held_;
        size_t sweepAt_ = 0; // size of held_ at which those that nobody holds are dropped
        std::vector<Ref<Document>> marked_, saved_;
    };

    // A stored record. `->` and `*` hand it out for writing; who only looks says Read().
    template <class T>
    class Stored
    {
    public:
        struct Rules
        {
            std::function<void(T&)> Make;  // fills a new one, where none is stored
            std::function<void(T&)> Mend;  // after reading
            std::function<void(T&)> Saved; // after writing, in the same transaction
        };

        Stored(Documents& store, const std::string& owner, const std::string& name, Rules rules = {})
            : single_(store.Open<Single>(owner, name, std::move(rules)))
        {
        }

        const T& Read() const { return *single_->Get(); }
        const Ref<T>& Peek() const { return single_->Get(); } // for rules that only look, and take no const
        const Ref<T>& Edit() const { return single_->Edit(); }
        T* operator->() const { return Edit().get(); }
        T& operator*() const { return *Edit(); }
        void Replace(Ref<T> record) const { single_->Replace(std::move(record)); }

    private:
        class Single : public Document
        {
        public:
            Single(Documents& store, const std::string& owner, const std::string& name, Rules rules)
                : Document(store, owner, {name}), rules_(std::move(rules))
            {
            }

            const Ref<T>& Get()
            {
                if (record_)
                    return record_;
                auto record = ReadRow<T>(0);
                const auto& prepare = record ? rules_.Mend : rules_.Make;
                if (!record)
                    record = MakeRef<T>();
                if (prepare)
                    prepare(*record);
                record_ = std::move(record);
                OnLoaded();
                return record_;
            }

            const Ref<T>& Edit()
            {
                Get();
                Mark(0);
                return record_;
            }

            void Replace(Ref<T> record)
            {
                record_ = std::move(record);
                Mark(0);
            }

        private:
            bool IsLoaded() const override { return record_ != nullptr; }
            Bytes Write(size_t) override { return Common::Serialization::ToBson(*record_); }
            void Forget() override { record_ = nullptr; }
            void OnSaved() override
            {
                if (rules_.Saved)
                    rules_.Saved(*record_);
            }

            Rules rules_;
            Ref<T> record_;
        };

        Ref<Single> single_;
    };
}
