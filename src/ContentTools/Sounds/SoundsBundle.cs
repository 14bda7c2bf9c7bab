using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>Plays all tunes and effects into files.</summary>
public sealed class SoundsBundle : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new("sounds", ["sounds"], ["src/ContentTools/Sounds"], bundle => Make(bundle, folders.Sounds))];

    private static string Make(BundleWriter bundle, string folder)
    {
        var sounds = SoundSource.In(folder).AsParallel().AsOrdered().SelectMany(source => source.Play()).ToList();
        foreach (var (name, _) in sounds)
        {
            bundle.AddFile(name, BundleRowKind.Sound, ".ogg");
        }

        Parallel.ForEach(sounds, sound => OggFile.Write(bundle.PathOf(sound.Name + ".ogg"), sound.Mix));
        return $"{sounds.Count} sounds";
    }
}
