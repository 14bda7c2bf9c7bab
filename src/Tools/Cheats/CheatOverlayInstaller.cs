using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Tools.Cheats.Entries.Story;
using BrindleCove.Tools.Cheats.Overlay;
using BrindleCove.Tools.Reports;

namespace BrindleCove.Tools.Cheats;

/// <summary>What the makers see over the game: the cheats, the tools of the merge table, reports, and buttons that skip lessons.</summary>
public sealed class CheatOverlayInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        CheatTemplates.Register();
        TableTools.Register();
        ReportPopup.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud) => SkipTutorialComponent.AddTo(b, hud);

    public override void InstallBindings() => Container.BindSelf<Belongings>().AsObject().Single();
}
