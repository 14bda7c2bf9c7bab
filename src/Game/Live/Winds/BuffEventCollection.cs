using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Winds;

/// <summary>
/// Weekends on which the wind helps. Their dates in the content are seconds from the start of a turn, see <see cref="WindTurns"/>.
/// </summary>
[ContentTable("BuffEvents")]
public sealed class BuffEventCollection
{
    public List<BuffEventData> BuffEvents = [];
}

public sealed class BuffEventData : ILiveRow
{
    public int EventID;
    public long StartDate;
    public long EndDate;
    public List<BuffData> Buffs = [];

    long ILiveRow.Start => StartDate;
    long ILiveRow.End => EndDate;
}

/// <summary>A wind of a weekend.</summary>
public sealed class BuffData
{
    /// <summary>The subtype of the reward that brings it.</summary>
    public int Id;

    /// <summary>Minutes: how long it blows, how long it rests before it comes again (0: it doesn't), and how late it begins.</summary>
    public int Lifetime;
    public int Cooldown;
    public int StartDelay;

    /// <summary>Only tells its timers apart.</summary>
    public float Value;

    public int LifetimeInSeconds => Lifetime * 60;
    public int CooldownInSeconds => Cooldown * 60;
    public int StartDelayInSeconds => StartDelay * 60;
}
