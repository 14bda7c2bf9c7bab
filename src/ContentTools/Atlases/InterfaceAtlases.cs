using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>The atlases that popups and the HUD draw from. A sprite bears the name of its picture's file.</summary>
public sealed class InterfaceAtlases : IBundleSource
{
    /// <summary>The interface grows with the window; half as large again keeps it sharp at 1620 lines.</summary>
    internal const float Sharp = 1.5f;

    internal const string Portraits = "portraits";

    private const int PixelsOfLarge = 600_000;

    private static readonly string[] Atlases = ["ui", "icons", "avatars", Portraits];

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => Atlases.Select(atlas => new BundleRecipe(
        atlas,
        [.. ContentFolders.PicturesOf(atlas).Select(folder => "art/" + folder)],
        AtlasWriter.Code,
        bundle => Bake(bundle, atlas, folders)));

    /// <summary>Pixels for one unit of the interface. Portraits are drawn larger than they are shown.</summary>
    public static float ScaleOf(string atlas) => atlas == Portraits ? 1 : Sharp;

    private static string Bake(BundleWriter bundle, string name, ContentFolders folders)
    {
        var files = ContentFolders.PicturesOf(name)
            .SelectMany(folder => ContentFolders.FilesIn(Path.Combine(folders.Art, folder), "*.svg"));
        var sprites = files.AsParallel().Select(file => BakedSprite.Whole(SvgPicture.Load(file), ScaleOf(name))).ToList();
        return AtlasWriter.Write(bundle, name, sprites, partyOf: name == Portraits ? PersonOf : LargeOf);
    }

    /// <summary>The moods of somebody are seen by turns; the small faces that are named after nobody's mood, side by side.</summary>
    private static string? PersonOf(BakedSprite portrait) =>
        portrait.Name.LastIndexOf('-') is > 0 and var end ? portrait.Name[..end] : null;

    /// <summary>What fills a window is seen in that one alone.</summary>
    private static string? LargeOf(BakedSprite piece) => piece.Pixels.Width * piece.Pixels.Height >= PixelsOfLarge ? piece.Name : null;
}
