#pragma once

#include "runtime/events/Owner.h"

#include <functional>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
}

namespace game {

class KVNButton;

// Over a neighbour who visits the safehouse: a portrait, and under the pointer the choice whether he may help.
class VisitorsNPCTooltip : public rt::Owner {
public:
    using Callback = std::function<void()>;

    VisitorsNPCTooltip();
    ~VisitorsNPCTooltip() override;

    void setFBPortrait(const std::string& userId);
    void setAcceptCB(Callback callback) { mOnAccept = std::move(callback); }
    void setDismissCB(Callback callback) { mOnDismiss = std::move(callback); }
    void setMouseOverState();
    void setMouseOutState();
    void terminate();
    const std::shared_ptr<rt::MovieClip>& mc() const { return mClip; }

private:
    std::unique_ptr<KVNButton> makeButton(const char* name, const Callback& callback) const;

    std::shared_ptr<rt::MovieClip> mClip;
    Callback mOnAccept, mOnDismiss;
    std::unique_ptr<KVNButton> mAcceptButton, mDismissButton;
};

} // namespace game
