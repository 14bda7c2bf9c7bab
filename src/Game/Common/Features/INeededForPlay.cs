namespace BrindleCove.Game.Common.Features;

/// <summary>
/// A service of the main scene without which nobody can play: the loading screen waits until it is Ready. It signs itself in
/// by having this interface.
/// </summary>
public interface INeededForPlay : IService
{
    /// <summary>Puts right what has to be right before the player sees the island. It stands, and all who are needed are Ready.</summary>
    void PrepareForPlay() { }
}
