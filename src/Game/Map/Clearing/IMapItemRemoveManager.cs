using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Clears items: finds somebody to do it, takes the price and pays the reward.</summary>
public interface IMapItemRemoveManager
{
    /// <summary>What is still owed for it, after what was paid in part.</summary>
    int GetRequiredEnergy(MapItemDefinition mapItemDefinition);

    /// <summary>The same without the player's advantages.</summary>
    int GetRequiredEnergyNonBuffed(MapItemDefinition mapItemDefinition);

    /// <summary>
    /// False: this call has begun nothing. It waits or is being cleared already, there is too little energy, or the player is asked first.
    /// </summary>
    /// <param name="mapItem">What shall go.</param>
    /// <param name="isApplicationQuiting">The game ends: save instead of showing. Only for encounters.</param>
    /// <param name="partialRemovable">Too little energy may pay for a part of it.</param>
    bool TryRemoveMapItem(MapItem mapItem, bool isApplicationQuiting, bool partialRemovable);

    /// <summary>Takes an item away whose time is over. Nobody works on it, and it pays nothing.</summary>
    void RemoveMapItemWithNoAction(MapItem mapItem);

    /// <summary>Lets the player touch everything again that waits to be cleared. It still waits.</summary>
    void MakeInteractableAllQueuedItems();

    /// <summary>All of them at once. They cost no energy, and give what they still owe.</summary>
    void RemoveMapItemsWithPowerUp(List<MapItem> mapItems);

    /// <summary>Nothing waits, and nobody works or is on their way.</summary>
    bool IsQueueEmpty();

    /// <summary>They clear something or are on their way to it, or somebody else needs them just now.</summary>
    bool IsBusy(CharacterController character);

    /// <summary>False as soon as somebody is on their way.</summary>
    bool IsMapItemInQueue(MapItem mapItem);
}
