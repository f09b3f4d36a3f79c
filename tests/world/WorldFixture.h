/*
 * Sets up a world of four rooms by writing its XML and JSON into shared, after PlayerTest's
 * constructor has run. Tests can call hear on a manager and then compare heard with the events
 * they expect, in the order they arrived.
 */
#pragma once

#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "items/PlayerFixture.h"

// A player in a small world. Keeps the names of the managers' events.
class WorldTest : public PlayerTest {
protected:
    WorldTest()
    {
        // The private room is 24 by 24 in cells of 6, so four cells each way. Three start open,
        // and 3x0 is the one with a price.
        shared["rooms/rooms.xml"] = R"(<Rooms>
            <room name="Vesk_Bakery" minLevel="2"><interactiveObjects>
              <object id="oven" steps="2" xp="4" time="5" activityDisplay="Baking">
                <preconditions><condition itemId="axe" count="1" removePreconditionItems="0"/>
                  <condition itemId="wood" count="2"/></preconditions>
                <costs><item id="energy" count="3"/></costs></object>
            </interactiveObjects></room>
            <room name="Slnt_TrainStation" dependsQuest="nowhere"/>
            <room name="Slnt_Lair" type="boss"/>
            <room name="Private" width="24" length="24" cellSize="6" openCells="0x0,1x0,2x0">
              <expansionCosts><cell id="3x0"><cost itemId="currency" basePrice="100" costFactor="0.5"/></cell></expansionCosts>
            </room></Rooms>)";
        shared["rooms/depletables.xml"] = R"(<Depletables>
            <object id="oak" depletable_cat="trees"/><object id="fir" depletable_cat="trees"/></Depletables>)";
        shared["rooms/mapRooms.json"] = R"({"MapRooms": ["Vesk_Bakery", "Slnt_TrainStation"]})";
    }

    template <class Manager>
    void hear(Manager* manager, std::initializer_list<const char*> types)
    {
        // An event that fires twice is recorded twice. Events from before this call are missed.
        for (const char* type : types)
            manager->listen(type, &owner, [this](rt::Event& event) { heard.push_back(event.type()); });
    }
    std::vector<std::string> heard;
};
