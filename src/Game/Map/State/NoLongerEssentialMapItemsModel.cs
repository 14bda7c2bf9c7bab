namespace BrindleCove.Game.Map.State;

/// <summary>The essential items of one map that the player has really removed.</summary>
public sealed class NoLongerEssentialMapItemsModel
{
    public HashSet<string> NoLongerEssentialMapItemDefinitionIds { get; init; } = new(StringComparer.Ordinal);
    public bool IsEmpty => NoLongerEssentialMapItemDefinitionIds.Count == 0;
}
