namespace BrindleCove.Backend.Boards;

/// <summary>A contest that comes round with the calendar.</summary>
/// <param name="Type">The game's name for it.</param>
/// <param name="Row">Its row of the calendar.</param>
/// <param name="FirstId">Of the turn with number 0; the others follow.</param>
/// <param name="TopScore">What the best rival has at the end, more or less.</param>
/// <param name="Board">The name under which the game shows its board.</param>
internal sealed record EventKind(string Type, string Row, int FirstId, int TopScore, string Board)
{
    public static readonly EventKind Energy = new("Default", LiveRows.EnergyBoard, 1_000_000, 1500, "Energy");
    public static readonly EventKind TradeRace = new("TradeRace", LiveRows.TradeRace, 3_000_000, 90, "TradeRace");

    public static readonly IReadOnlyList<EventKind> All = [Energy, TradeRace];
}

/// <summary>One turn of a contest.</summary>
internal sealed record LiveEvent(EventKind Kind, Turn Turn)
{
    public int Id => Kind.FirstId + Turn.Number;

    /// <summary>None between two turns.</summary>
    public static LiveEvent? Running(EventKind kind, long now) =>
        LiveCalendar.Ours.TurnAt(kind.Row, now) is var turn && turn.IsRunning(now) ? new(kind, turn) : null;

    /// <summary>The first that begins after now.</summary>
    public static LiveEvent Next(EventKind kind, long now) =>
        new(kind, LiveCalendar.Ours.Turn(kind.Row, LiveCalendar.Ours.TurnAt(kind.Row, now).Number + 1));

    /// <summary>None if it was never announced or is long over.</summary>
    public static LiveEvent? Find(int id, long now)
    {
        if (EventKind.All.Where(kind => id >= kind.FirstId).MaxBy(kind => kind.FirstId) is not { } kind) return null;
        var turn = LiveCalendar.Ours.Turn(kind.Row, id - kind.FirstId);
        return turn.Start <= Next(kind, now).Turn.Start && turn.End > OldestEnd(now) ? new LiveEvent(kind, turn) : null;
    }

    /// <summary>Turns that ended by then are forgotten.</summary>
    public static long OldestEnd(long now) => now - (LiveCalendar.DaysOfResults * LiveCalendar.Day);
}
