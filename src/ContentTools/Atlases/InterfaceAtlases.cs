using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>The atlases that popups and the HUD draw from. A sprite bears the name of its picture's file.</summary>
public sealed class InterfaceAtlases : IBundleSource
{
    /// <summary>The interface grows with the window; half as large again keeps it sharp at 1620 lines.</summary>
    private const float Scale = 1.5f;

    private static readonly string[] Names = ["ui", "icons", "avatars"];

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        Names.Select(name => new BundleRecipe(
            name,
            [$"art/{name}"],
            AtlasWriter.Code,
            bundle => Bake(bundle, name, Path.Combine(folders.Art, name))));

    private static string Bake(BundleWriter bundle, string name, string folder)
    {
        var sprites = Directory.GetFiles(folder, "*.svg").AsParallel().Select(f => BakedSprite.Whole(SvgPicture.Load(f), Scale)).ToList();
        return AtlasWriter.Write(bundle, name, sprites);
    }
}
