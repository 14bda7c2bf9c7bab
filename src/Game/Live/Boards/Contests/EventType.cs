namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>The kinds of contests. Backend and saves know them by these names.</summary>
public enum EventType
{
    /// <summary>Who spends most energy on clearing.</summary>
    Default = 0,

    /// <summary>Only a time, without a board.</summary>
    Buff = 1,

    /// <summary>Who delivers most orders.</summary>
    TradeRace = 2,
}
