/*
 * Measures how many minutes of a finished playthrough each level lasts, and yields a mistake for
 * those outside their range.
 */
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>New levels come neither too fast nor too slowly.</summary>
internal static class LevelPace
{
    private const double Shortest = 1;
    private const double Longest = 9;

    /// <summary>From here on levels may take longer.</summary>
    private const int FirstLate = 10;
    private const double LongestLate = 15;

    public static IEnumerable<Mistake> Faults(Playthrough play)
    {
        // Level 1 isn't judged, nor is the last level they reach, as it has no end.
        for (var level = 2; play.MinuteOf(level + 1) is { } end; level++)
        {
            var minutes = end - play.MinuteOf(level)!.Value;
            // Twelve minutes are too long for level 9, but not for level 10.
            var longest = level >= FirstLate ? LongestLate : Longest;
            if (minutes < Shortest || minutes > longest)
                yield return Mistake.InTable<ExperienceTargetCollection>(
                    $"Level {level}",
                    $"it takes about {minutes:0.0} minutes of the story, and {Shortest} to {longest} are good. Change \"Experience\", or what quests pay.");
        }
    }
}
