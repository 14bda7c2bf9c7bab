namespace BrindleCove.Game.Hud;

/// <summary>Lies over the island as a whole, not only where it has buttons.</summary>
public interface ICoversIsland
{
    RectTransform Extent { get; }
}
