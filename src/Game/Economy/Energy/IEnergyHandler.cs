using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>A resource that grows back by itself.</summary>
public interface IEnergyHandler
{
    /// <summary>Told whenever the amount has changed.</summary>
    Action? OnEnergyUpdate { get; set; }

    int ScoreType { get; }

    /// <summary>
    /// When this becomes unlimited, and when that ends, the player has just the maximum of the resource: what was above it is lost. 0:
    /// nothing does that.
    /// </summary>
    int UnlimitedType { get; }

    /// <summary>The reason given for what grows back.</summary>
    int TimerIncreaseLogConst { get; }

    int UnlimitedFinishLogConstant { get; }
    int MaxAmount { get; }

    /// <summary>Seconds for one unit.</summary>
    int EnergyAddPeriod { get; }

    bool IsReady();
    TimerIdentifier GetTimerIdentifier();

    /// <summary>There is room for more.</summary>
    bool CheckTimerConstraint();

    void TimeFinished(TimerIdentifier identifier, int callTimes);
}
