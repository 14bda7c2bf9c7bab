/*
 * Plays the wanted number of merge weeks twice, first tidily and then carelessly, each time in a
 * new game with the same seed. Play moves the clock to just after the beginning of a week, then
 * plays week after week in that one game and returns their records with the game's errors. Run
 * prints the records and judges them.
 */
using BrindleCove.Game.Merge.Events;
using BrindleCove.Support;
using BrindleCove.Tools.Bot.Hands.MergeTable;

namespace BrindleCove.Soak.MergeTable;

/// <summary>Plays the weeks of the merge table one after the other on the real board.</summary>
public static class TableWeeks
{
    private const double WeekSeconds = 7 * 24 * 60 * 60;

    /// <summary>Weeks begin on Tuesdays at eight.</summary>
    private static readonly DateTime AnyBeginning = new(2024, 1, 2, 8, 0, 0, DateTimeKind.Utc);

    public static bool Run(int weeks, int seed)
    {
        var isFine = true;
        foreach (var isCareless in new[] { false, true })
        {
            Console.WriteLine(isCareless ? "Careless" : "Tidy");
            foreach (var (name, week) in Play(weeks, isCareless, seed, out var errors))
            {
                Console.WriteLine($"  {name}: {week}");
                // The errors belong to the whole game, not to one week, so a single error fails
                // the run whatever the records say.
                isFine &= errors.Count == 0 && week is { Sold: 0, StageDays.Count: >= 5 };
            }
        }

        return isFine;
    }

    public static List<(string Name, WeekRecord Week)> Play(int weeks, bool isCareless, int seed, out List<string> errors)
    {
        using var game = TestGame.Start(start => (start.Island, start.Seed) = ("Base", seed));
        // Waits for the rest of the week and one second more. At 100,000 seconds into a week that
        // is 504,801 seconds. The extra second keeps the rounding to float from landing just
        // before the week begins.
        game.Minimize((float)(WeekSeconds - ((Time.UtcNow - AnyBeginning).TotalSeconds % WeekSeconds)) + 1);
        game.Seconds(2);
        var played = new List<(string, WeekRecord)>();
        for (var i = 0; i < weeks; i++)
        {
            var name = game.Get<MergeEventManager>().GetActiveEvent()
                ?.BoardId ?? throw new InvalidOperationException("No week lies on the table");
            played.Add((name, game.PlayMergeWeek(isCareless)));
        }

        // Copied into a list here, while the game is still there; it is disposed when the method
        // returns.
        errors = [.. game.Errors.Distinct()];
        errors.ForEach(Console.WriteLine);
        return played;
    }
}
