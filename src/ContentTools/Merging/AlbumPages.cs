using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Merging;

/// <summary>
/// The pages of Odda's album, each whole ("album-1"), its cuts alone ("album-1-cuts") and in pieces: "album-1-0-2" is the one in the first
/// column and the third row. The pivot of a piece is the middle of its place, without the knobs.
/// </summary>
internal static class AlbumPages
{
    public static List<BakedSprite> Cut(string[] pictures, string plan)
    {
        var cuts = ContentJson.ReadObject(plan);
        return [.. pictures.AsParallel().SelectMany(file => SvgPicture.Load(file) is var page && cuts[page.Name] is { } cut
            ? new TornPage(page, (int)cut[0]!, (int)cut[1]!).Sprites()
            : throw new ContentException($"{plan}: into how many columns and rows is \"{page.Name}\" torn?"))];
    }
}
