using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Soak.Evening;

/// <summary>
/// The first hours of a quick hand, as players have them, and a line for all that came without being asked for: windows, moves of the view,
/// lessons and what they lock, new buttons. At its end stands how much of each there was before the evening is over.
/// </summary>
public static class FirstEvening
{
    /// <summary>So long a newcomer is to have nothing but the island and its story.</summary>
    private const int CalmMinutes = 90;
    private const double SecondsBetweenWindows = 600;
    private const double MostLockedSeconds = 20;
    private const double MostTiredSeconds = 60;

    public static bool Run(int minutes, int seed)
    {
        var (notes, errors) = Watch(minutes, seed);
        foreach (var note in notes) Console.WriteLine(note);
        Console.WriteLine($"\nIn the first {CalmMinutes} minutes:");
        foreach (var kind in notes.Where(note => note.At < CalmMinutes * 60).GroupBy(note => note.Kind).OrderBy(kind => kind.Key))
            Console.WriteLine($"{kind.Count(),4} {kind.Key}, {kind.Sum(note => note.Seconds):0} s");
        string[] faults = [.. errors, .. FindUnrest(notes)];
        foreach (var fault in faults) Console.WriteLine(fault);
        return faults.Length == 0;
    }

    /// <summary>What takes more of the player's view, time or freedom than it may. Empty: the hand and the view were theirs.</summary>
    public static IEnumerable<string> FindUnrest(IReadOnlyList<Note> notes)
    {
        var calm = notes.Where(note => note.At < CalmMinutes * 60).ToList();
        foreach (var move in calm.Where(note => note.Kind.StartsWith("view", StringComparison.Ordinal)))
            yield return $"The view moves by itself: {move}";
        foreach (var clock in calm.Where(note => note.Kind.StartsWith("button with", StringComparison.Ordinal)))
            yield return $"A button that only says later: {clock}";
        foreach (var crowd in notes.Where(note => note.Kind == Witness.Crowd)) yield return $"Too much on the screen: {crowd}";

        var tired = calm.Where(note => note.Kind == Witness.Tired).Sum(note => note.Seconds);
        if (tired > MostTiredSeconds) yield return $"{tired:0} s without energy";

        var windows = calm.Where(note => (note.Kind.StartsWith("window", StringComparison.Ordinal)
            && !note.What.StartsWith(nameof(LevelUpPopup), StringComparison.Ordinal)) || note.Kind == "card").ToList();
        foreach (var (window, next) in windows.Zip(windows.Skip(1)))
            if (next.At - window.At < SecondsBetweenWindows) yield return $"Two windows by themselves: {window}\n{next}";

        var locked = calm.Where(note => note.Kind == "lock" && note.Level > 1).Sum(note => note.Seconds);
        if (locked > MostLockedSeconds) yield return $"{locked:0} s locked after the first island";
    }

    /// <summary>Plays for so long, and notes all that comes by itself.</summary>
    public static (IReadOnlyList<Note> Notes, IReadOnlyList<string> Errors) Watch(int minutes, int seed)
    {
        using var game = TestGame.Start(options => (options.Seed, options.IsInvited, options.HasUsualWaits) = (seed, true, true));
        var (player, start) = (new PatientPlayer(game) { IsHuman = true, Curiosity = 3 }, Time.RealNow);
        var witness = new SceneObject("Witness").Add<Witness>();
        witness.Begin(game, player.Hands);
        while (!player.IsDone && !game.Errors.Any() && Time.RealNow - start < minutes * 60) player.Play(60);
        return (witness.Notes, [.. game.Errors.Distinct()]);
    }
}
