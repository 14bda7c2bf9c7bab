namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>What content is loaded, and a way to load it anew.</summary>
public sealed class CheatAssetBundles : BaseCheat
{
    public override string Icon => "storage";

    public override void Prepare()
    {
        this.SetButtonArgument("Clear AssetBundle Cache", Clear);
        this.SetButtonArgument("List Loaded AssetBundles", List);
    }

    public override void ApplyCheat() { }

    private static void Clear()
    {
        BundleStore.Clear();
        LogManager.sendLogEvent(BundleStore.Loaded.Count == 0 ? "AssetBundle cache is cleared!" : "AssetBundle cache could NOT be cleared!");
    }

    private static void List()
    {
        var names = BundleStore.Loaded.Order(StringComparer.Ordinal).ToList();
        LogManager.sendLogEvent($"{names.Count} bundles loaded: [ {string.Join(" ], [ ", names)} ]");
    }
}
