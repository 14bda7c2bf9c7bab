using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>
/// For authors: reads collections from loose files below the data folder, "dynamicbundles/bundle/collection.json", with the collection in
/// small letters. Whoever wants that sets the preference "DynamicLoadEnabledVersion" to the version of the game, and starts it again.
/// </summary>
public sealed class DynamicCollectionAssetLoader : AssetLoader
{
    private const string EnabledVersionKey = "DynamicLoadEnabledVersion";
    private const string Folder = "dynamicbundles";

    private static readonly DataReader Reader = new(ContentFormat.Options);

    public static bool IsDynamicLoadEnabled
    {
        get => Preferences.GetText(EnabledVersionKey) == App.Version;
        set => Preferences.Set(EnabledVersionKey, value ? App.Version : "");
    }

    public override void Initialize()
    {
        App.Log(LogKind.Warning, "<color=yellow>Dynamic collection asset loader is enabled</color>");
        base.Initialize();
    }

    /// <summary>A missing file switches loose files off and ends the game: half of them would be worse than none.</summary>
    public override void ReadCollection<T>(string collectionName, Action<T?> callback) where T : class
    {
        if (!IsDynamicLoadEnabled)
        {
            base.ReadCollection(collectionName, callback);
            return;
        }

        var bundle = _collectBundleNameProvider.GetBundleName(collectionName);
        var path = $"{Folder}/{bundle}/{collectionName.ToLowerInvariant()}.json";
        if (Engine.Disk.Files.Exists(path))
        {
            callback(Read<T>(new AssetRow(bundle, collectionName, Reader.Kind, Engine.Disk.Files.FullPath(path), default)));
            return;
        }
        IsDynamicLoadEnabled = false;
        App.Log(LogKind.Error, "Missing dynamic asset file " + path);
        App.Log(LogKind.Error, "Dynamic assets are incomplete. Update assets before enabling dynamic assets!");
        App.Quit();
    }

    /// <summary>As from a bundle: mistakes in it are told, and none comes from a file that can't be read.</summary>
    private static T? Read<T>(AssetRow row) where T : class
    {
        try
        {
            return (T?)Reader.ReadNow(row, typeof(T));
        }
        catch (Exception error)
        {
            App.Log(LogKind.Error, $"{row.Path} can't be read: {error.Message}");
            return null;
        }
    }
}
