using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Knows how many of its things the player's level allows at a building.</summary>
public interface ILimitableManager
{
    int GetCurrentLimit(MapItemDefinition mapItemDefinition);

    /// <summary>No level allows more.</summary>
    bool IsMaxLimitReached(MapItemDefinition mapItemDefinition);

    /// <summary>The next level that allows more; none if there is none.</summary>
    LimitInfo? GetNextAvailableLimitInfo(MapItemDefinition mapItemDefinition);
}

/// <summary>The same for each kind of thing there.</summary>
public interface IItemLimitableManager
{
    int GetItemCurrentLimit(MapItemDefinition mapItemDefinition, int itemType);
    bool IsItemMaxLimitReached(MapItemDefinition mapItemDefinition, int itemType);
    LimitInfo? GetItemNextAvailableLimitInfo(MapItemDefinition mapItemDefinition, int itemType);
}
