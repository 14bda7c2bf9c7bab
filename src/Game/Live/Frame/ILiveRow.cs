namespace BrindleCove.Game.Live.Frame;

/// <summary>A row of a table that begins and ends: a season, a week, a day, an island's visit. Both are server seconds.</summary>
public interface ILiveRow
{
    long Start { get; }

    /// <summary>The first second in which it is over.</summary>
    long End { get; }
}
