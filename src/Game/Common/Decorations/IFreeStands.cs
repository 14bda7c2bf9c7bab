using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Decorations;

/// <summary>What the player could still adorn, and whether they have anything for it.</summary>
public interface IFreeStands
{
    /// <summary>Something lies in storage.</summary>
    bool HasDecorationToPlace { get; }

    bool IsFree(MapItemDefinition stand);
}
