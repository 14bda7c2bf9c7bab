using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>
/// Knows which goods a kind of building can bring. Every service of the main scene that has this interface is asked when the player is
/// led to some goods.
/// </summary>
public interface IGoodsSource
{
    /// <summary>False for buildings of other kinds.</summary>
    bool Brings(MapItemDefinition building, int goods);
}
