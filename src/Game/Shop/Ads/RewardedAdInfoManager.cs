using System.Collections;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>What designers say about the places that offer a film.</summary>
public sealed class RewardedAdInfoManager : Manager
{
    private RewardedAdInfoCollection _infos = new();

    /// <summary>None: nobody offers a film there.</summary>
    public RewardedAdInfo? GetRewardedAdInfo(string adType) => _infos.InfosByType.GetValueOrDefault(adType);

    protected override IEnumerator PreloadAssets() => ReadTable<RewardedAdInfoCollection>(infos => _infos = infos);
}
