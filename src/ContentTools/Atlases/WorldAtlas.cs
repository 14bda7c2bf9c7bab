using System.Collections.Concurrent;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Moving;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>
/// Everything that stands on the maps. It all fits on a few pages, so the islands share an atlas: nothing is kept twice, and
/// sailing from one to the other loads no pictures.
/// </summary>
public sealed class WorldAtlas : IBundleSource
{
    internal const string Name = MapItemBuilder.WorldAtlas;

    /// <summary>Painting takes nearly all of the time, and somebody who works on the pictures changes one after the other.</summary>
    private readonly ConcurrentDictionary<string, (DateTime Written, bool IsReflected, List<BakedSprite> Sprites)> _painted =
        new(StringComparer.Ordinal);

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(Name, ["art/world"],
            [.. AtlasWriter.Code, "src/ContentTools/Moving/MovingPictures.cs", "src/ContentTools/Moving/PaintedGradient.cs",
                "src/Engine/Graphics/Motion.cs", "src/Game/Map/Items/Looks/MapItemPicture.cs"],
            bundle => Bake(bundle, Path.Combine(folders.Art, Name))) { Seconds = 30 }];

    private string Bake(BundleWriter bundle, string folder)
    {
        var moving = MovingPictures.Of(folder);
        return AtlasWriter.WriteKept(bundle, Name,
            [.. ContentFolders.FilesIn(folder, "*.svg").AsParallel().SelectMany(file => Bake(file, moving))]);
    }

    private IEnumerable<BakedSprite> Bake(string file, MovingPictures moving)
    {
        var (written, picture) = (File.GetLastWriteTimeUtc(file), SvgPicture.Load(file));
        var isReflected = moving.IsReflected(picture.Name);
        if (!_painted.TryGetValue(file, out var known) || known.Written != written || known.IsReflected != isReflected)
            _painted[file] = known = (written, isReflected, [.. WorldSprites.Bake(picture, isReflected: isReflected)]);
        return known.Sprites.Select(sprite => moving.Describe(sprite, picture));
    }
}
