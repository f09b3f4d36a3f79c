/*
 * Creates the game's windows, together with the controllers for animations and for missing items,
 * in one go and gathers them in a single list. Everything here is made when WindowComponents is
 * constructed, not when a window is first opened, so whatever these constructors use has to be
 * ready by then. A new window needs its header included above and an entry in the list.
 */
#include "game/Application/WindowComponents.h"

#include "game/Animations/AnimationsController.h"
#include "game/Components/AvatarCustomizationComp/AvatarCustomization.h"
#include "game/Components/CloseConfirmComp/CloseConfirmWindow.h"
#include "game/Components/EmailUpdateComp/EmailUpdate.h"
#include "game/Components/EndChapterComp/EndChapter.h"
#include "game/Components/EndOfContentComp/EndOfContent.h"
#include "game/Components/ExploreAreaComp/ExploreAreaWindow.h"
#include "game/Components/HardCurrencyStoreComp/HardCurrencyStore.h"
#include "game/Components/InAppPurchaseResult/InAppPurchaseResultWindow.h"
#include "game/Components/InteractionProgressComp/InteractionProgress.h"
#include "game/Components/InventoryComp/Inventory.h"
#include "game/Components/LevelUpWindowComp/LevelUpWindow.h"
#include "game/Components/MapComp/Map.h"
#include "game/Components/MiningWindowComp/CraftingWindow.h"
#include "game/Components/NewsComp/News.h"
#include "game/Components/NotEnoughItemsComp/NeedMoreItems.h"
#include "game/Components/NotEnoughItemsComp/NeedMoreRenewableItem.h"
#include "game/Components/OptionsComp/Options.h"
#include "game/Components/ProfileComp/Profile.h"
#include "game/Components/QuestAssistanceComp/QuestAssistance.h"
#include "game/Components/QuestDetailsComp/QuestDetails.h"
#include "game/Components/QuestStepDialogComp/QuestStepDialog.h"
#include "game/Components/SpeedUpComp/SpeedUpWindow.h"
#include "game/Controllers/NotEnoughItemsController.h"

namespace game {

// A braced list is evaluated from left to right, so the components are built in the order written,
// HardCurrencyStore first and EmailUpdate last, and moving an entry changes when its constructor
// runs. mComponents itself is filled only after the last one is made, so no constructor can find
// the others through it. The text layer goes to AnimationsController alone and is moved, which
// leaves the parameter empty for any entry after it.
WindowComponents::WindowComponents(std::shared_ptr<rt::Sprite> textLayer)
    : mComponents{
          std::make_shared<HardCurrencyStore>(),
          std::make_shared<Profile>(),
          std::make_shared<LevelUpWindow>(),
          std::make_shared<Map>(),
          std::make_shared<Inventory>(),
          std::make_shared<QuestDetails>(),
          std::make_shared<AvatarCustomization>(),
          std::make_shared<AnimationsController>(std::move(textLayer)),
          std::make_shared<NotEnoughItemsController>(),
          std::make_shared<CraftingWindow>(),
          std::make_shared<QuestAssistance>(),
          std::make_shared<InteractionProgress>(),
          std::make_shared<NeedMoreRenewableItem>(),
          std::make_shared<NeedMoreItems>(),
          std::make_shared<ExploreAreaWindow>(),
          std::make_shared<News>(),
          std::make_shared<Options>(),
          std::make_shared<EndOfContent>(),
          std::make_shared<EndChapter>(),
          std::make_shared<InAppPurchaseResultWindow>(),
          std::make_shared<QuestStepDialog>(),
          std::make_shared<SpeedUpWindow>(),
          std::make_shared<CloseConfirmWindow>(),
          std::make_shared<EmailUpdate>(),
      }
{
}

} // namespace game
