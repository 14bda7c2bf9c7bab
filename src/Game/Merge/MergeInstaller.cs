/*
 * Registers the merge feature with the rest of the game: its scene and popup templates, its button
 * on the HUD and its bindings in the container. The three overrides are separate steps of the
 * installer, and what is bound here is what the injected fields of the merge classes ask for.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Story.Guides;
using BrindleCove.MergeGame.Defaults;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge;

public sealed class MergeInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        // The board's own code finds these looks under the template folder, and reaches them only
        // as IBoardLooks.
        BoardTemplates.Add(MergeUtils.TemplateFolder, new MergeBoardLooks());
        Scenes.Define(MergeTableScene.Name, MergeTableScene.Build);
        NetLoft.Register();
        MergePopupTemplates.Register();
        AlbumPopup.Register();
    }

    /// <summary>
    /// The button is counted in merge energy, the same score type whose inventory changes make
    /// MergeArea redraw.
    /// </summary>
    public override void AddToHud(SceneBuilder b, HudController hud) =>
        b.DockButton<MergeArea>(hud, HudAreaType.Merge, "merge-token", 60, ScoreType.MergeEnergy).NameKey = "merge.help.title";

    public override void InstallBindings()
    {
        BindService<MergeInfoManager>();
        BindService<MergeAtlasManager>();
        BindService<MergeEnergyManager>();
        BindService<MergeEventManager>();
        BindService<MergeCascadeSignalManager>();
        // It names MergeInfoManager in its dependencies, because its orders are read from there.
        BindService<MergeOrderManager>();
        BindService<SceneInterruptManager>();
        BindService<MiniGameManager>();
        BindService<MergeLaunchManager>();
        BindService<MiniGamesInfoManager>();
        Container.BindSelf<AlbumManager>().AsObject().Single();
        Container.BindSelf<MergePraise>().AsObject().Single();
        Container.BindSelf<ThingSale>().AsObject().Single();
        Container.BindSelf<TableMemory>().AsObject().Single();
        Container.BindSelf<TweenSettings>().AsInstance(MergeTween.Settings);
        Container.BindSelf<TweenSettings>().AsInstance(PraiseTween.Settings);
        Container.BindSelf<MergeGameController>().AsObject().Single();
        // Unlike the single objects above, a guide is made anew for each use, so it must not be
        // relied on to carry state from one to the next.
        Container.Bind<IMergeGuide>().To<MergeGuide>().AsObject().PerUse();
    }
}
