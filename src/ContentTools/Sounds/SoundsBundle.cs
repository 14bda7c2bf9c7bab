using System.Collections.Concurrent;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds;

/// <summary>Plays all tunes and effects into files.</summary>
public sealed class SoundsBundle : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new("sounds", ["sounds"], ["src/ContentTools/Sounds", "src/Engine/Audio/Takes.cs"],
            bundle => Make(bundle, folders.Sounds)) { Seconds = 110 }];

    private static string Make(BundleWriter bundle, string folder)
    {
        var sources = SoundSource.In(folder).ToList();
        var names = sources.SelectMany(source => source.Names()).ToList();
        names.ForEach(name => bundle.AddFile(name, BundleRowKind.Sound, ".ogg"));

        // Each is written as soon as it has been played: together they would fill half a gigabyte.
        Parallel.ForEach(Partitioner.Create(sources, EnumerablePartitionerOptions.NoBuffering), source =>
        {
            foreach (var (name, mix) in source.Play())
            {
                OggFile.Write(bundle.PathOf(name + ".ogg"), mix);
            }
        });
        return $"{names.Count} sounds";
    }
}
