using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>The atlases that popups and the HUD draw from. A sprite bears the name of its picture's file.</summary>
public sealed class InterfaceAtlases : IBundleSource
{
    /// <summary>The interface grows with the window; half as large again keeps it sharp at 1620 lines.</summary>
    private const float Sharp = 1.5f;

    private static readonly (string Bundle, string Folder, float Scale)[] Atlases =
    [
        ("ui", "ui", Sharp),
        ("icons", "icons", Sharp),
        ("avatars", "avatars", Sharp),
        ("portraits", "characters/portraits", 1),
    ];

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => Atlases.Select(atlas => new BundleRecipe(
        atlas.Bundle,
        ["art/" + atlas.Folder],
        AtlasWriter.Code,
        bundle => Bake(bundle, atlas.Bundle, Path.Combine(folders.Art, atlas.Folder), atlas.Scale)));

    private static string Bake(BundleWriter bundle, string name, string folder, float scale)
    {
        var sprites = Directory.GetFiles(folder, "*.svg").AsParallel().Select(f => BakedSprite.Whole(SvgPicture.Load(f), scale)).ToList();
        return AtlasWriter.Write(bundle, name, sprites);
    }
}
