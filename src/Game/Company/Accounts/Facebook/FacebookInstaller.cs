namespace BrindleCove.Game.Company.Accounts.Facebook;

/// <summary>
/// Binds the vendor, for a program that has its library. The game as it is has none and doesn't install this, so no window offers such
/// an account.
/// </summary>
public sealed class FacebookInstaller(IFacebookPlatform platform) : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IFacebookPlatform>().AsInstance(platform);
        Container.Bind<bool>().AsInstance(true).Id("Is Friends Enabled").OnlyInto<FacebookApi>();
        Container.Bind<SocialApi>().To<FacebookApi>().AsObject().Single();
        Container.BindSelfAndInterfaces<AdvertiserTrackingUpdater>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<FacebookAvatarProvider>().AsComponent().Single().Eager();
    }
}
