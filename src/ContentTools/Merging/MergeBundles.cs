using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Merging;

/// <summary>
/// What the merge table is made of: its things, the boards of the weeks, its pieces and rooms, and the pages of the album.
/// </summary>
public sealed class MergeBundles : IBundleSource
{
    private const string Art = "art/merge";
    private const string Themes = nameof(MergeThemeInfoCollection);

    /// <summary>Rooms fill the screen and are a little out of focus.</summary>
    private const float RoomScale = 1.2f;

    /// <summary>Little more than a whole page of the album: these are read while the player is at the merge table.</summary>
    private const int AlbumPage = 1152;

    private static readonly string[] Code = ["src/ContentTools/Merging", "src/ContentTools/Collections", .. AtlasWriter.Code];

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        !Directory.Exists(Path.Combine(folders.Sources, MergeRows.Folder)) ? [] :
    [
        new(MergeInfoManager.MERGE_BUNDLE_NAME,
            [MergeRows.Folder, Art, .. CollectionsBundle.SourcesOf(folders, MergeTables.Weeks, MergeTables.Things, MergeTables.Chains)],
            [.. Code, "src/Game/Merge/Content/MergeAtlasManager.cs", "src/MergeGame/Board/TileElementSave.cs"],
            bundle => MakeTable(bundle, folders)),
        new("merge", [Art, .. CollectionsBundle.SourcesOf(folders, MergeTables.Things)], Code,
            bundle => Bake(
                bundle, "merge", PicturesIn(folders, "").ExceptBy(ThingsIn(CollectionsBundle.Read(folders)), NameOf),
                InterfaceAtlases.Sharp)),
        new("merge-album", [Art + "/album", $"{MergeRows.Folder}/album.json"], Code,
            bundle =>
                AtlasWriter.Write(
                bundle, "merge-album", AlbumPages.Cut(PicturesIn(folders, "album"), MergeRows.FileOf(folders, "album")), AlbumPage)),
        // One by one, for only the room of the week is ever needed.
        .. PicturesIn(folders, "rooms")
            .Select(room => new BundleRecipe(NameOf(room), [$"{Art}/rooms/{Path.GetFileName(room)}"], Code,
            bundle => Bake(bundle, NameOf(room), [room], RoomScale))),
    ];

    private static string MakeTable(BundleWriter bundle, ContentFolders folders)
    {
        var collections = CollectionsBundle.Read(folders);
        var things = ThingsIn(collections).ToHashSet();
        var baked = Bake(
            bundle, MergeAtlasManager.TileAtlas, PicturesIn(folders, "").Where(picture => things.Contains(NameOf(picture))),
            InterfaceAtlases.Sharp);
        ContentJson.Write(bundle.AddFile(Themes, BundleRowKind.Data, ".json"), ContentJson.ReadObject(MergeRows.FileOf(folders, Themes)));
        var tables = new MergeTables(MergeRows.FileOf(folders, "tables"), collections);
        var boards = tables.All().ToList();
        foreach (var (board, lying) in boards) tables.DocumentOf(lying).Save(bundle.AddFile(board, BundleRowKind.Text, ".xml"));
        return $"{boards.Count} boards, {baked}";
    }

    private static string Bake(BundleWriter bundle, string atlas, IEnumerable<string> pictures, float scale) =>
        AtlasWriter.Write(bundle, atlas, [.. pictures.AsParallel().Select(picture => BakedSprite.Whole(SvgPicture.Load(picture), scale))]);

    /// <summary>The names of the things' pictures.</summary>
    private static IEnumerable<string> ThingsIn(Dictionary<string, JsonObject> collections) =>
        collections[MergeTables.Things]["TileDefinitionList"]!.AsArray().Select(thing => (string)thing!["TemplateName"]!);

    private static string[] PicturesIn(ContentFolders folders, string folder)
    {
        var path = Path.Combine(folders.Art, "merge", folder);
        return Directory.Exists(path) ? ContentFolders.FilesIn(path, "*.svg") : [];
    }

    private static string NameOf(string picture) => Path.GetFileNameWithoutExtension(picture);
}
