using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Live.Islands;

/// <summary>Settings of the islands.</summary>
public static class EventKeys
{
    public const string MinLevelToShowIcon = "EventArea.MinLevelToShowIcon";
    public const string DaysOffsetToShowIcon = "EventArea.DaysOffsetToShowIcon";

    /// <summary>A preference: the event that staff have begun.</summary>
    public const string PLAYER_PREFS_EVENT_CHEAT = "EventCheat";
    public const int NoCheatedEvent = -1;

    /// <summary>From this level on the player hears of them.</summary>
    public static int MinLevel(ConfigurationManager settings) => settings.GetIntConfiguration(MinLevelToShowIcon, 5);

    /// <summary>So many days before it comes the next one is announced.</summary>
    public static int DaysAhead(ConfigurationManager settings) => settings.GetIntConfiguration(DaysOffsetToShowIcon, 7);
}
