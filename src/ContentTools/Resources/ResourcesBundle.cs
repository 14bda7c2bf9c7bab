/*
 * Fills the one bundle that has to be there before the others. Recipes declares it with its
 * sources and the code it depends on, and Make writes into it the shipped files, the key art, the
 * skies, the data for an offline start and one text table per language. Files are checked on the
 * way in: an unknown type or a damaged picture raises a ContentException, so the mistake shows in
 * the build and not in the game.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Texts;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Game.Story.TitleCards;
using SkiaSharp;

namespace BrindleCove.ContentTools.Resources;

/// <summary>What the game needs before any other bundle, by path: "OfflineStart/Settings_Release".</summary>
public sealed class ResourcesBundle : IBundleSource
{
    internal const string Name = Assets.ResourceBundle;

    /// <summary>It fills the 1920 units of the interface with 2560 pixels.</summary>
    private const float KeyArtPixelsPerUnit = 2560 / 1920f;

    private const int KeyArtSmallWidth = 1280; // fills a new player's window
    private const int KeyArtSmallQuality = 92;

    /// <summary>
    /// A build remakes only bundles whose sources have changed. Whatever Make begins to read must
    /// therefore be named in these lists too, or a change to it could leave an old bundle in place.
    /// </summary>
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(Name, ["resources", "server", "texts", "art/posters/key-art.webp", "art/posters/skies"],
            ["src/ContentTools/Resources", "src/ContentTools/Texts", "src/Framework/Backend/Client/ApiClient.cs",
                "src/Framework/Backend/JsonTree", "src/Framework/Backend/Services/PaymentService",
                "src/Framework/Backend/Users/OfflineStartNames.cs", "src/Framework/Backend/Users/DevelopmentPlatform.cs",
                "src/Framework/Content/Bundles/IBundleNameProvider.cs", "src/Framework/Core/Files", "src/Framework/Data/SaveJson.cs",
                "src/Game/Shop/Payments/Package.cs",
                "src/Game/Shop/Payments/PackageExtensions.cs", "src/Game/Shop/Payments/PackageRequirement.cs",
                "src/Game/Shop/Payments/PaymentConstants.cs", "src/Game/Start/Preloading/PreloaderScene.cs",
                "src/Game/Story/TitleCards/FirstPicture.cs"],
            b => Make(b, folders))];

    private static string Make(BundleWriter bundle, ContentFolders folders)
    {
        // Counts the shipped files only; pictures, texts and server data are not in the number
        // that is reported.
        var files = CopyShipped(bundle, Path.Combine(folders.Sources, "resources"));
        AddKeyArt(bundle, Path.Combine(folders.Art, "posters", "key-art.webp"));
        AddSkies(bundle, Path.Combine(folders.Art, "posters", "skies"));
        OfflineStart.Add(bundle, Path.Combine(folders.Sources, "server"));

        // The texts of the loading screen are needed before the translations are there. The whole language is small enough.
        foreach (var language in Translations.Languages(folders))
        {
            // The language is appended to a fixed prefix, so each language has a table of its own.
            var name = BundleNameProvider.ResourceTextTable + language;
            ContentJson.Write(bundle.AddFile(name, BundleRowKind.Data, ".json"), Translations.Read(folders, language));
        }

        return $"{files} files and what an offline start needs";
    }

    /// <summary>The picture behind the loading bar, in both sizes.</summary>
    private static void AddKeyArt(BundleWriter bundle, string picture)
    {
        // Without the picture, neither size is made and the build goes on.
        if (!File.Exists(picture)) return;
        File.Copy(picture, bundle.AddFile(
            PreloaderScene.KeyArt, BundleRowKind.Sprite, ".webp", new { pixelsPerUnit = KeyArtPixelsPerUnit, passing = true }));
        // The large one is copied as it is; decoding it serves the small one and also finds a
        // damaged file.
        using var whole = Decode(picture, "art/posters");
        // Keeps the proportions: 2560 by 1440 becomes 1280 by 720. The multiplication has to come
        // first, since in whole numbers 1280 / 2560 would be 0.
        var size = new SKSizeI(KeyArtSmallWidth, KeyArtSmallWidth * whole.Height / whole.Width);
        using var small = whole.Resize(size, new SKSamplingOptions(SKCubicResampler.Mitchell));
        // Written straight to a path in the bundle, without the kind, extension and details that
        // AddFile takes for the large one.
        using var file = File.Create(bundle.PathOf(PreloaderScene.SmallKeyArt));
        small.Encode(file, SKEncodedImageFormat.Jpeg, KeyArtSmallQuality);
    }

    /// <summary>What somebody sees who comes to an island for the first time.</summary>
    private static void AddSkies(BundleWriter bundle, string folder)
    {
        if (!Directory.Exists(folder)) return;
        // An ordinal order doesn't depend on the culture or the file system, so the files are
        // added in the same sequence everywhere.
        foreach (var file in ContentFolders.FilesIn(folder, "*.webp").Order(StringComparer.Ordinal))
        {
            Decode(file, "art/posters/skies").Dispose(); // or only whoever comes to that island would notice
            var name = FirstPicture.Folder + Path.GetFileNameWithoutExtension(file);
            File.Copy(file, bundle.AddFile(name, BundleRowKind.Sprite, ".webp", new { passing = true }));
        }
    }

    /// <summary>
    /// SKBitmap.Decode returns null for data it can't read, which becomes an error that names the
    /// file. The caller owns the bitmap and has to dispose of it.
    /// </summary>
    private static SKBitmap Decode(string picture, string folder) => SKBitmap.Decode(picture)
        ?? throw new ContentException($"{folder}/{Path.GetFileName(picture)}: this is no picture, or it is damaged.");

    private static int CopyShipped(BundleWriter bundle, string folder)
    {
        var files = ContentFolders.FilesBelow(folder);
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            var extension = Path.GetExtension(file);
            // The name is the path below the folder without its extension, with forward slashes on
            // Windows too: "fonts\Title.ttf" becomes "fonts/Title". Two files that differ only in
            // their extension therefore ask for the same name.
            var name = Path.GetRelativePath(folder, file)[..^extension.Length].Replace('\\', '/');
            File.Copy(file, bundle.AddFile(name, KindOf(extension, file), extension));
        }

        return files.Length;
    }

    /// <summary>
    /// The comparison is exact, so ".JSON" is refused as well. One file of another type stops the
    /// whole bundle, stray files in the folder included.
    /// </summary>
    private static BundleRowKind KindOf(string extension, string file) => extension switch
    {
        ".json" => BundleRowKind.Data,
        ".txt" => BundleRowKind.Text,
        ".ttf" or ".otf" => BundleRowKind.Font,
        _ => throw new ContentException(
            $"{file}: resources are .json, .txt, .ttf or .otf files. Pictures belong into \"art\", sounds into \"sounds\"."),
    };
}
