/*
 * Prints a table with a line for each take of the wanted sounds, followed by the places in a tune
 * that may sound sour. Print picks the sources by parts of their names, and LinesOf plays each of
 * them in full to measure it. Nothing is written to disk here.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>Tells how long and how loud sounds are, for whoever writes a new one.</summary>
public static class SoundReport
{
    public static void Print(string folder, string[] partsOfNames, Action<string> say)
    {
        var sources = SoundSource.In(folder).ToList();
        // Each part must fit at least one sound, or a typing error would just give a shorter
        // table.
        if (Array.Find(partsOfNames, part => !sources.Exists(source => IsIn(part, source))) is { } unknown)
            throw new ContentException($"No sound has \"{unknown}\" in its name.");
        var wanted = sources.Where(source => partsOfNames.Length == 0 || Array.Exists(partsOfNames, part => IsIn(part, source)));
        say($"{"",-28}{"seconds",8}{"LUFS",8}{"moment",8}{"peak dB",9}");
        // Sounds are played on several threads but come out in the order of the sources, and say
        // is called only from this one.
        foreach (var line in wanted.AsParallel().AsOrdered().SelectMany(LinesOf))
        {
            say(line);
        }
    }

    private static bool IsIn(string part, SoundSource source) => source.Key.Contains(part, StringComparison.OrdinalIgnoreCase);

    private static IEnumerable<string> LinesOf(SoundSource source) =>
        source.Play().Select(s => LineOf(s.Name, s.Mix)).Concat(source.SourPlaces().Select(place => $"  sour? {place}"));

    private static string LineOf(string name, Stereo mix)
    {
        var loudness = Loudness.Of(mix);
        var seconds = mix.Length / (double)Tone.SampleRate;
        // A silent mix has a peak of 0 and gives minus infinity; 0.88 gives -1.1.
        var peak = 20 * Math.Log10(mix.Peak());
        return FormattableString.Invariant(
            $"{name,-28}{seconds,8:0.00}{loudness.Integrated,8:0.0}{loudness.LoudestMoment,8:0.0}{peak,9:0.0}");
    }
}
