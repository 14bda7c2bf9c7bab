using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Moving;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>
/// Everything that stands on the maps. It all fits on one page or two, so the islands share an atlas: nothing is kept twice, and
/// sailing from one to the other loads no pictures.
/// </summary>
public sealed class WorldAtlas : IBundleSource
{
    private const string Name = "world";

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(Name, ["art/world"], [.. AtlasWriter.Code, "src/ContentTools/Moving/MovingPictures.cs", "src/ContentTools/Moving/PaintedGradients.cs"], bundle => Bake(bundle, Path.Combine(folders.Art, Name)))];

    private static string Bake(BundleWriter bundle, string folder)
    {
        var moving = MovingPictures.Of(folder);
        return AtlasWriter.Write(bundle, Name, [.. Directory.GetFiles(folder, "*.svg").AsParallel().SelectMany(file => Bake(SvgPicture.Load(file), moving))]);
    }

    private static IEnumerable<BakedSprite> Bake(SvgPicture picture, MovingPictures moving) =>
        WorldSprites.Bake(picture, isReflected: moving.IsReflected(picture.Name)).Select(sprite => moving.Describe(sprite, picture));
}
