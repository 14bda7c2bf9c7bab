namespace BrindleCove.Game.Common.Moments;

/// <summary>Covers the island until the player can do something there.</summary>
public interface ILoadingScreen
{
    /// <summary>Everything behind it is ready, and the player hasn't begun yet.</summary>
    bool AwaitsPlayer { get; }

    /// <summary>It is gone, and every greeting was given.</summary>
    bool IsLoadingComplete();
}
