/*
 * Ties the presents into the game: it registers their popup templates, puts the daily gift's
 * button into the dock, named by the same key as its popup's title, and binds the two managers as
 * services.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Presents.Popup;

namespace BrindleCove.Game.Live.Presents;

public sealed class PresentsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => PresentTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) =>
        b.DockButton<DailyGiftArea>(hud, HudAreaType.DailyGift, "sun-loaf", order: 5).NameKey = "dailygift.popup.title";

    public override void InstallBindings()
    {
        BindService<ComebackManager>();
        BindService<DailyGiftManager>();
    }
}
