using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Decorations;

/// <summary>What the player could still adorn, and whether they have anything for it.</summary>
public interface IFreeStands
{
    /// <summary>Something lies in storage.</summary>
    bool HasDecorationToPlace { get; }

    /// <summary>
    /// Nothing stands there, and it isn't known to wait for another island. That is only known of the island on which one is.
    /// </summary>
    bool IsFree(MapItemDefinition stand);
}
