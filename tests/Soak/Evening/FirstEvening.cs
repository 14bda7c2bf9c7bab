using BrindleCove.Framework.Data;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak.Evening;

/// <summary>
/// The first hours of a quick hand, as players have them, and a line for all that came without being asked for: windows, moves of the view,
/// lessons and what they lock, new buttons. At its end stands how much of each there was before the evening is over.
/// </summary>
internal static class FirstEvening
{
    /// <summary>So long a newcomer is to have nothing but the island and its story.</summary>
    private const int CalmMinutes = 90;

    public static bool Run(int minutes, int seed)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Seed, options.IsInvited) = (seed, true);
            foreach (var (key, seconds) in UsualWaits) options.Settings[key] = seconds;
        });
        var witness = new SceneObject("Witness").Add<Witness>();
        witness.Begin(game);
        var (player, start) = (new PatientPlayer(game) { IsHuman = true }, Time.RealNow);
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60) player.Play(60);

        foreach (var note in witness.Notes) Console.WriteLine(note);
        Console.WriteLine($"\nIn the first {CalmMinutes} minutes:");
        foreach (var kind in witness.Notes.Where(note => note.At < CalmMinutes * 60).GroupBy(note => note.Kind).OrderBy(kind => kind.Key))
            Console.WriteLine($"{kind.Count(),4} {kind.Key}, {kind.Sum(note => note.Seconds):0} s");
        foreach (var fault in game.Errors.Distinct()) Console.WriteLine(fault);
        return !game.Errors.Any();
    }

    /// <summary>Tests don't wait for what comes by itself. Players do.</summary>
    private static readonly (string Key, string Seconds)[] UsualWaits =
    [
        (UnaskedWindows.SecondsAloneKey, "4"), (UnaskedWindows.SecondsBetweenKey, "75"), (UnaskedWindows.SecondsAfterGreetingKey, "600"),
        (UnaskedWindows.SecondsOfRestKey, "25"), (UnaskedWindows.SecondsOfArrivalKey, "20"),
        (UnaskedWindows.SecondsOfEveningKey, "28800"),
    ];
}
