using System.Collections;
using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>Reads what the cave may answer.</summary>
public sealed class SlotInfoManager : Manager
{
    public const string SLOT_INFO_COLLECTION_PATH = "SlotInfoCollection";

    private SlotRewardPoolInfoCollection _pools = new();

    /// <summary>None: nobody of this level may call.</summary>
    public IReadOnlyList<SlotRewardInfo>? GetSlotRewardInfos(int level) =>
        _pools.SlotRewardPoolInfos.Find(pool => pool.CountsAt(level))?.SlotRewardInfos;

    protected override IEnumerator PreloadAssets() => ReadTable<SlotRewardPoolInfoCollection>(pools => _pools = pools);
}
