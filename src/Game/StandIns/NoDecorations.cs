/*
 * Answers that no decoration is bought and none waits to be placed, whatever the type.
 */
using BrindleCove.Game.Decorations;

namespace BrindleCove.Game.StandIns;

/// <summary>The player owns none.</summary>
public sealed class NoDecorations : StandIn<IDecorationManager>, IDecorationManager
{
    public bool IsDecorationItemBought(int type) => false;
    public bool IsAnyUnPlacedItemExist(int type) => false;
}
