using BrindleCove.Game.Buildings.HudShortcuts;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Buildings;

/// <summary>What all buildings share. Each kind has an installer in its own folder.</summary>
public sealed class BuildingsInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud) => ShortcutScene.AddTo(b, hud);

    public override void InstallBindings()
    {
        BindService<BuildingInfoManager>();
        BindService<ConfigurationWrapper>();
        Container.BindSelf<GoodsInReach>().AsObject().Single();
    }
}
