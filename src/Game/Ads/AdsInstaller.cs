namespace BrindleCove.Game.Ads;

/// <summary>Films that pay, as long as the main scene lives.</summary>
public sealed class AdsInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<RewardedAdInfoManager>().AsComponent().Single().Eager();
}
