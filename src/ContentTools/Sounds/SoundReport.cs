using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>Tells how long and how loud sounds are, for whoever writes a new one.</summary>
public static class SoundReport
{
    public static void Print(string folder, string[] partsOfNames, Action<string> say)
    {
        var wanted = SoundSource.In(folder)
            .Where(s => partsOfNames.Length == 0 || partsOfNames.Any(p => s.Key.Contains(p, StringComparison.OrdinalIgnoreCase)));
        say($"{"",-28}{"seconds",8}{"LUFS",8}{"moment",8}{"peak dB",9}");
        foreach (var line in wanted.AsParallel().AsOrdered().SelectMany(LinesOf))
        {
            say(line);
        }
    }

    private static IEnumerable<string> LinesOf(SoundSource source) =>
        source.Play().Select(s => LineOf(s.Name, s.Mix)).Concat(source.SourPlaces().Select(place => $"  sour? {place}"));

    private static string LineOf(string name, Stereo mix)
    {
        var loudness = Loudness.Of(mix);
        var seconds = mix.Length / (double)Tone.SampleRate;
        var peak = 20 * Math.Log10(mix.Peak());
        return FormattableString.Invariant(
            $"{name,-28}{seconds,8:0.00}{loudness.Integrated,8:0.0}{loudness.LoudestMoment,8:0.0}{peak,9:0.0}");
    }
}
