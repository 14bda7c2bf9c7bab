/*
 * Adds the balloon to the HUD; AddInfoBalloon binds the manager itself, so InstallBindings is
 * empty.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Rewards.Balloon;

public sealed class BalloonInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud) => b.AddInfoBalloon();
    public override void InstallBindings() { }
}
