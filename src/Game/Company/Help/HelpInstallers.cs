using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Help.Popup;

namespace BrindleCove.Game.Company.Help;

/// <summary>An answer may come at any time, so the desk lasts as long as the process.</summary>
public sealed class HelpDeskInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<UnsentLetters>().AsObject().Single();
        BindService<ZendeskManager>();
    }
}

public sealed class HelpSceneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => HelpTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<HelpInSettings>().AsObject().Single();
        Container.BindSelf<ZendeskNetworkListener>().AsComponent().Single().Eager();
    }
}
