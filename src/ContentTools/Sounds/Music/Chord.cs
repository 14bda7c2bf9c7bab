namespace BrindleCove.ContentTools.Sounds.Music;

/// <param name="Steps">Its notes as semitones above C, from 0 to 11, root first.</param>
/// <param name="Bass">The note the bass plays: the root, unless the name says otherwise ("G/B").</param>
public sealed record Chord(int[] Steps, int Bass)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["add9"] = [0, 4, 7, 2],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
    };

    public int Fifth => Steps.Length > 2 ? Steps[2] : Steps[^1];

    public static Chord Named(string name)
    {
        var parts = name.Split('/', 2);
        var root = Pitch.Step(parts[0], out var kind);
        if (!Kinds.TryGetValue(kind, out var steps))
        {
            throw new FormatException($"No chord \"{name}\"; after the root may stand {string.Join(" ", Kinds.Keys)}");
        }

        var rest = "";
        var bass = parts.Length > 1 ? Pitch.Step(parts[1], out rest) : root;
        if (rest != "")
        {
            throw new FormatException($"No chord \"{name}\"; after \"/\" stands one note for the bass, as in G/B");
        }

        return new([.. steps.Select(step => (root + step + 12) % 12)], bass);
    }

    /// <summary>
    /// The way to play this chord within a range that moves its voices least from the chord before. The first one lies in the middle.
    /// </summary>
    public int[] Voiced(int low, int high, int voices, int[]? before)
    {
        var notes = Enumerable.Range(low, Math.Max(0, high - low + 1)).Where(note => Steps.Contains(note % 12)).ToArray();
        var ways = Enumerable.Range(0, Math.Max(1, notes.Length - voices + 1))
            .Select(start => notes.Skip(start).Take(voices).ToArray())
            .Where(way => way.Length == voices)
            .ToArray();
        if (ways.Length == 0)
        {
            throw new FormatException($"Between {Pitch.Name(low)} and {Pitch.Name(high)} is no room for {voices} voices of every chord");
        }

        var goal = before ?? [.. Enumerable.Repeat((low + high) / 2, voices)];
        return ways.MinBy(way => way.Zip(goal, (now, then) => Math.Abs(now - then)).Sum())!;
    }
}
