#pragma once

#include "runtime/events/EventDispatcher.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace game {

// Remembers the listeners that a window adds, so that closing it takes them all off again.
class EventListenerManager {
public:
    // Nothing for a missing target.
    template <class O, class M>
    void addEvent(rt::EventDispatcher* target, const std::string& type, O* owner, M method,
                  rt::ListenerOptions options = {})
    {
        if (!target) return;
        target->addEventListener(type, owner, method, options);
        mRecords.push_back(std::make_unique<Added<O, M>>(target, type, options.capture, owner, method));
    }

    template <class O, class M>
    void removeEvent(rt::EventDispatcher* target, const std::string& type, O* owner, M method)
    {
        if (target) target->removeEventListener(type, owner, method); // also one added elsewhere
        std::erase_if(mRecords, [&](const std::unique_ptr<Record>& record) {
            const auto* added = dynamic_cast<const Added<O, M>*>(record.get());
            if (!added || added->target != target || added->type != type) return false;
            if (added->owner != owner || added->method != method) return false;
            added->remove();
            return true;
        });
    }

    void releaseAll()
    {
        for (const auto& record : std::exchange(mRecords, {}))
            if (!record->targetLife.expired()) record->remove();
    }

private:
    struct Record {
        Record(rt::EventDispatcher* target_, std::string type_, bool capture_)
            : target(target_), targetLife(target_->life()), type(std::move(type_)), capture(capture_)
        {
        }
        virtual ~Record() = default;
        virtual void remove() const = 0;

        rt::EventDispatcher* target;
        std::weak_ptr<const void> targetLife;
        std::string type;
        bool capture;
    };
    template <class O, class M>
    struct Added : Record {
        Added(rt::EventDispatcher* target_, std::string type_, bool capture_, O* owner_, M method_)
            : Record(target_, std::move(type_), capture_), owner(owner_), method(method_)
        {
        }
        void remove() const override { target->removeEventListener(type, owner, method, capture); }

        O* owner;
        M method;
    };

    std::vector<std::unique_ptr<Record>> mRecords;
};

} // namespace game
