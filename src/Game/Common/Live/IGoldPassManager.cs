namespace BrindleCove.Game.Common.Live;

/// <summary>The season and its rewards.</summary>
public interface IGoldPassManager : IService
{
    /// <summary>The player has the pass of this season.</summary>
    bool IsGoldPassActivated => false;

    /// <summary>Of this season; 0: none runs.</summary>
    int CurrentGoldPassId => 0;

    bool IsEventActive();

    /// <summary>Seconds until the season ends.</summary>
    float GetRemainingTime() => 0;
}
