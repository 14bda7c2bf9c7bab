using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>Leads the player to what a task needs, or says in a sentence where it will come from.</summary>
public interface ITaskHintHelper
{
    void ShowPosition(string mapIndex, Vector2I cell);
    void ShowExpedition(string mapIndex);

    /// <summary>Opens the bank for the money or energy that a building still asks for.</summary>
    void ShowScoreItem(int scoreType);

    /// <param name="resourceItemType">What is missing.</param>
    /// <param name="mapIndex">Only there; none: anywhere.</param>
    /// <param name="taskType">What shall be done with it.</param>
    /// <param name="chain">What else the same building needs: then the player is led from one to the next.</param>
    /// <param name="wanted">Once there are so many, nothing points there any more; 0: nobody has said.</param>
    void ShowResourceItem(int resourceItemType, string? mapIndex = null, TaskType? taskType = null, ChainResourceHintData? chain = null,
        int wanted = 0);
    void ShowDecorationItem(int decorationType, string? mapIndex = null);

    /// <param name="mapItemDefinitionId">A stand on the home island.</param>
    /// <param name="isFree">Whether something can be put on a stand now. If not on this one, the nearest other is shown.</param>
    void ShowDecorationSlot(string mapItemDefinitionId, Func<MapItemDefinition, bool> isFree);
    void ShowAnyClearableMapItem(string mapIndex);
    void ShowMapItem(string mapIndex, MapItemType type, string subType);
    void ShowMapItem(string mapIndex, MapItemType type, string subType, string mapItemDefinitionId);

    /// <summary>On any map. Without a subtype any of the kind will do.</summary>
    void ShowMapItem(MapItemType type, string? subType, Func<MapItemDefinition, bool>? filter = null);
    void ShowMapItem(IReadOnlyList<MapItemTypeTuple> kinds, string? mapIndex);

    /// <summary>False: none that eats this is hungry.</summary>
    bool TryShowHungryAnimal(int feed);
    void ShowInventoryUpgrade();
}
