using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Common.Timers;

/// <summary>One running timer. It counts on the server's clock, whether or not the game runs.</summary>
public sealed class Timer
{
    private const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    internal Timer(string subscribeKey, TimerIdentifier identifier, TimerTerm term)
    {
        SubscribeKey = subscribeKey;
        Identifier = identifier;
        Term = term;
        BeginDate = Timestamp.GetServerDateTime();
    }

    /// <exception cref="FormatException">The date can't be read.</exception>
    public Timer(string subscribeKey, WispTimeEntryInfoData entry)
    {
        SubscribeKey = subscribeKey;
        Identifier = new(entry.ClientName ?? "", entry.ClientObjectKey ?? "");
        Term = new(entry.DurationSeconds, entry.IsRepeating != 0);
        BeginDate = DateTime.Parse(entry.BeginDate ?? "", CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
    }

    /// <summary>Its key in the save.</summary>
    public string SubscribeKey { get; }
    public TimerIdentifier Identifier { get; }

    /// <summary>When the present period began.</summary>
    public DateTime BeginDate { get; internal set; }
    public bool IsRepeating => Term.IsRepeating;
    public float DurationSeconds => Term.SecondsFrom(BeginDate);
    public ITimerSubscriber? BoundedSubscriber { get; internal set; }

    public double ElapsedSeconds => (Timestamp.GetServerDateTime() - BeginDate).TotalSeconds;
    public bool IsDue => ElapsedSeconds >= DurationSeconds;
    public float SecondsToFinish => (float)Math.Max(0, DurationSeconds - ElapsedSeconds);

    /// <summary>A save keeps only the time: who started it until a moment says so again after the next start.</summary>
    internal TimerTerm Term { get; set; }
    internal Routine? WaitingRoutine { get; set; }

    public WispTimeEntryInfoData ToWispData() => new()
    {
        ClientName = Identifier.GroupName,
        ClientObjectKey = Identifier.KeyName,
        DurationSeconds = DurationSeconds,
        IsRepeating = IsRepeating ? 1 : 0,
        BeginDate = BeginDate.ToString(DateFormat, CultureInfo.InvariantCulture),
    };

    internal void StopWaiting()
    {
        WaitingRoutine?.Stop();
        WaitingRoutine = null;
    }
}
