/*
 * Plugs restoration into the game in two steps: one registers the templates of the ruins and of
 * the popup, the other binds the manager, rewards, reports and crossings, the last of them as a
 * component.
 */
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Restoration;

public sealed class RestorationInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        RestorableTemplates.Register();
        RestorationPopupTemplate.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainRestorationManager>();
        Container.BindSelf<RestorationRewards>().AsObject().Single();
        Container.BindSelf<RestorationReports>().AsObject().Single();
        Container.BindSelf<Crossings>().AsComponent().Single();
    }
}
