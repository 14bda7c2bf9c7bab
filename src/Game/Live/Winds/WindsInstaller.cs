/*
 * Ties the winds into the game: registers the template of their popup, puts a dock button on the
 * HUD and binds BuffExchangeManager and BuffEventManager as services.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Winds.Popup;

namespace BrindleCove.Game.Live.Winds;

public sealed class WindsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => WindTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) =>
        b.DockButton<BuffEventArea>(hud, HudAreaType.BuffEvent, "tailwind", 70);

    public override void InstallBindings()
    {
        BindService<BuffExchangeManager>();
        BindService<BuffEventManager>();
    }
}
