using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>The bubbles over what the player can clear.</summary>
public interface IBasicMapItemInteractionHandler
{
    /// <summary>Shows the bubble of this item and no other. None for an item that can't be cleared.</summary>
    BasicMapItemInteractionUI? ShowFocusedBasicMapItemUI(MapItem? mapItem);

    /// <summary>The bubble of this item, and as many over others that can be cleared as the settings allow.</summary>
    void ShowRandomInteractionUIs(MapItem mapItem);

    /// <summary>The same round what stands nearest to this item.</summary>
    void ShowNearestNeighborInteractionUI(MapItem nearestOf);

    /// <summary>Clears this item, if the player has what it takes. For clicks that were surely meant for it.</summary>
    void OnRemoveItemClick(MapItem item);
    void ClearAll();

    /// <summary>Nobody needs any more what a guide has marked. Prices that the player has asked for stay.</summary>
    void LetGo();

    /// <summary>What lies in a chest isn't told any more until the player taps it again. Prices stay.</summary>
    void FoldChests();
    BasicMapItemInteractionUI? GetFocusedInteractionUI();

    /// <summary>The player sees a bubble that they could close.</summary>
    bool IsAnyOpen { get; }
}
