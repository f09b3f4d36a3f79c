#pragma once

#include "runtime/loop/Loop.h"
#include "runtime/net/Http.h"

#include <memory>

namespace rt {

// One request on its way. What the game handed in is called and destroyed on the loop only:
// whoever works on a transfer gives it back through deliver().
struct Transfer {
    HttpRequest request;
    std::weak_ptr<const void> ownerLife;
    Http::Done done;
    Http::Progress progress;
    std::shared_ptr<int> pending;
    HttpResponse response;

    bool wanted() const { return !ownerLife.expired(); }

    static void deliver(Loop& loop, std::shared_ptr<Transfer> transfer)
    {
        loop.post([transfer = std::move(transfer)] {
            --*transfer->pending;
            if (transfer->done && transfer->wanted()) transfer->done(transfer->response);
        });
    }
    static void reportProgress(Loop& loop, const std::shared_ptr<Transfer>& transfer, double loaded, double total)
    {
        loop.post([transfer, loaded, total] {
            if (transfer->progress && transfer->wanted()) transfer->progress(loaded, total);
        });
    }
};

} // namespace rt
