/*
 * Two installers bind what linking accounts needs. The lasting one binds the platform, the social
 * API, the vendor handler and the linker; the scene's one registers the templates and adds the
 * settings row and the automatic login, which inject SocialApiManager from the first.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Accounts.Book;

namespace BrindleCove.Game.Company.Accounts;

public sealed class SocialModuleInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        // Both flags are bare bools, so the id tells them apart, and OnlyInto keeps them from
        // other classes that inject a bool.
        Container.Bind<bool>().AsInstance(true).Id("AllowCreate").OnlyInto<AccountLinker>();
        Container.Bind<bool>().AsInstance(true).Id("OnlyLocalMergeIsOK").OnlyInto<AccountLinker>();
        Container.Bind<IVendorHandler>().To<VendorHandler>().AsObject().Single();
        Container.Bind<IGamesPlatform>().To<HarbourBook>().AsObject().Single();
        Container.Bind<SocialApi>().To<GoogleApi>().AsObject().Single();
        Container.BindSelf<NewGameWish>().AsObject().Single();
        Container.BindSelf<AccountLinker>().AsObject().Single();
        BindService<SocialApiManager>();
    }
}

public sealed class AccountsSceneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => AccountTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<HarbourBookInSettings>().AsObject().Single();
        BindService<VendorAutoLoginHelper>();
    }
}
