namespace BrindleCove.Game.Economy.Rewards;

/// <summary>Goods of which the player needs only so many.</summary>
public interface IResourceCaps : IService
{
    /// <summary>The most a player may gather, by resource item.</summary>
    IReadOnlyDictionary<int, int> GetResourceCaps();
}
