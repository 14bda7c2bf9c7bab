using BrindleCove.Game.Features;

namespace BrindleCove.Game.Ads;

/// <summary>Films that pay, as long as the main scene lives.</summary>
public sealed class AdsInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<RewardedAdInfoManager>();
}
