namespace BrindleCove.Game.Live.Islands;

/// <summary>Settings of the islands.</summary>
public static class EventKeys
{
    /// <summary>From this level on the player hears of them.</summary>
    public const string MinLevelToShowIcon = "EventArea.MinLevelToShowIcon";
    public const int DefaultMinLevel = 5;

    /// <summary>So many days before it comes the next one is announced.</summary>
    public const string DaysOffsetToShowIcon = "EventArea.DaysOffsetToShowIcon";
    public const int DefaultDaysOffset = 7;

    /// <summary>A preference: the event that staff have begun.</summary>
    public const string PLAYER_PREFS_EVENT_CHEAT = "EventCheat";
    public const int NoCheatedEvent = -1;
}
