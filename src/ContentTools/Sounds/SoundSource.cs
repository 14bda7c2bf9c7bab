/*
 * Finds the text sources of tunes and effects and turns each into finished mixes. Tunes go through
 * Score and Performance and give one mix, effects give one for each variant, and all pass the
 * limiter. The text is read anew on each call, and the public methods that read it do so inside
 * Explained, which adds the file to complaints about its content.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds.Music;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>The text of one tune or effect. The file's name is the sound's key in the game.</summary>
public sealed record SoundSource(string File, bool IsTune)
{
    private const double LoudestPeak = 0.88; // -1.1 dBFS

    public string Key => Path.GetFileNameWithoutExtension(File);

    public static IEnumerable<SoundSource> In(string folder) =>
        TextsIn(folder, "music").Select(f => new SoundSource(f, IsTune: true))
            .Concat(TextsIn(folder, "effects").Select(f => new SoundSource(f, IsTune: false)));

    /// <summary>One for each variant: they are the takes of this sound.</summary>
    public IReadOnlyList<string> Names() =>
        Explained(() => Enumerable.Range(0, IsTune ? 1 : Effect.Read(File).Variants).Select(NameOf).ToList());

    /// <summary>
    /// The lists here are filled before Explained returns; a lazy sequence would throw later,
    /// outside its catch.
    /// </summary>
    public IReadOnlyList<(string Name, Stereo Mix)> Play() => Explained(() =>
    {
        var mixes = IsTune ? [PlayTune()] : PlayEffect();
        Array.ForEach(mixes, mix => Limiter.Apply(mix, LoudestPeak));
        return mixes.Select((mix, variant) => (NameOf(variant), mix)).ToList();
    });

    /// <summary>Places in a tune that may sound sour.</summary>
    public IReadOnlyList<string> SourPlaces() => Explained(() =>
    {
        var tune = IsTune ? Tune.Read(File) : null;
        return tune == null ? [] : Clashes.In(tune, Score.Of(tune)).ToList();
    });

    /// <summary>
    /// Variants count from 0, takes from 1.
    /// </summary>
    private string NameOf(int variant) => Takes.NameOf(Key, variant + 1);

    private static IEnumerable<string> TextsIn(string folder, string kind)
    {
        var texts = Path.Combine(folder, kind);
        // A missing folder simply has no sounds. Ordinal order is the same on every machine,
        // whatever its language.
        return Directory.Exists(texts) ? ContentFolders.FilesIn(texts, "*.txt").Order(StringComparer.Ordinal) : [];
    }

    private Stereo PlayTune()
    {
        var tune = Tune.Read(File);
        return Performance.Render(tune, Score.Of(tune));
    }

    private Stereo[] PlayEffect()
    {
        var effect = Effect.Read(File);
        // Made from the letters because string.GetHashCode differs from run to run, and the effect
        // would with it. "ab" gives (7 * 31 + 97) * 31 + 98 = 9832; long names just wrap round.
        // Renaming a file therefore changes its seed.
        var seed = Key.Aggregate(7, (sum, letter) => unchecked((sum * 31) + letter));
        return [.. Enumerable.Range(0, effect.Variants).Select(variant => effect.Render(variant, seed))];
    }

    /// <summary>
    /// Only FormatException counts as the author's mistake; anything else passes through unchanged.
    /// </summary>
    private T Explained<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException mistake)
        {
            throw new ContentException(AuthorMistakes.At(File, mistake.Message));
        }
    }
}
