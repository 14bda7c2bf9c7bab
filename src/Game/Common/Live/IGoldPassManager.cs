namespace BrindleCove.Game.Common.Live;

/// <summary>The season and its rewards.</summary>
public interface IGoldPassManager : IService
{
    bool IsEventActive();

    /// <summary>Seconds until the season ends.</summary>
    float GetRemainingTime() => 0;
}
