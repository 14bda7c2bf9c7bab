namespace BrindleCove.Game.Common.Moments;

/// <summary>Covers the island until the player can do something there.</summary>
public interface ILoadingScreen
{
    /// <summary>It is gone, and every greeting was given.</summary>
    bool IsLoadingComplete();
}
