using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>Gives back memory that nothing uses.</summary>
public sealed class CheatGarbageCollect : BaseCheat
{
    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;

    public CheatGarbageCollect() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "trash";

    public override void Prepare()
    {
        this.SetButtonArgument("GC Collect", GC.Collect);
        this.SetButtonArgument("Unload Unused Assets", BundleStore.Clear);
        this.SetButtonArgument("Unload Unused Asset Bundles", _assetBundleManager.UnloadUnusedAssetBundles);
    }

    public override void ApplyCheat()
    {
        BundleStore.Clear();
        GC.Collect();
    }
}
