/*
 * Answers the hint helper with a flag that is false and methods with empty bodies, so a caller may
 * ask for a hint at any time and the game goes on unchanged. The methods return nothing, so a
 * caller who must know whether a hint will appear has to read CanShowHints beforehand.
 */
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Hints;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.StandIns;

/// <summary>No hints; their buttons are hidden.</summary>
public sealed class NoTaskHints : StandIn<ITaskHintHelper>, ITaskHintHelper
{
    public bool CanShowHints => false;

    public void ShowPosition(string mapIndex, Vector2I cell) { }
    public void ShowExpedition(string mapIndex) { }
    public void ShowScoreItem(int scoreType) { }
    public void ShowResourceItem(int resourceItemType, string? mapIndex = null, TaskType? taskType = null) { }
    public void ShowDecorationItem(int decorationType, string? mapIndex = null) { }
    public void ShowDecorationSlot(string mapItemDefinitionId) { }
    public void ShowAnyClearableMapItem(string mapIndex) { }
    /// <summary>
    /// The filter is never invoked here, so nothing may depend on it having run.
    /// </summary>
    public void ShowMapItem(string mapIndex, MapItemType type, string subType, Func<MapItemDefinition, bool>? filter = null) { }
    public void ShowMapItem(string mapIndex, MapItemType type, string subType, string mapItemDefinitionId) { }
    public void ShowMapItem(MapItemType type, string? subType, Func<MapItemDefinition, bool>? filter = null) { }
    public void ShowMapItem(IReadOnlyList<MapItemTypeTuple> kinds, string? mapIndex = null) { }
    public void ShowInventoryUpgrade() { }
}
