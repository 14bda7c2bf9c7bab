/*
 * Decides which services, replacements and desk widgets each designer tool gets. OnlyInTool names
 * the tools of an installer: Design combines MakingInstaller, MapDesignerInstaller and
 * OpenSeaInstaller; Scenes has CutsceneEditorInstaller in place of MapDesignerInstaller; Islands
 * has the same as Scenes and IslandsFirstInstaller as well. Lasting installers hold what must
 * survive the loading of another island. The others put designer versions behind the game's
 * interfaces, so game code that asks for such an interface meets them without knowing, and
 * AddToHud sets the widgets on one canvas.
 */
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.TimerItems;
using BrindleCove.Tools.Designer.Island;
using BrindleCove.Tools.Designer.Island.Report;
using BrindleCove.Tools.Designer.Layers;
using BrindleCove.Tools.Designer.Layers.Gizmos;
using BrindleCove.Tools.Designer.Layers.Painting;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Designer.Start;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Designer;

/// <summary>Outlives an island that is loaded anew.</summary>
[OnlyInTool(DesignerTool.Design, DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class MakingInstaller : LastingFeatureInstaller
{
    /// <summary>
    /// State that has to be kept from island to island, such as the draft, belongs here and not in
    /// OpenSeaInstaller, which serves the same three tools but isn't lasting.
    /// </summary>
    public override void InstallBindings()
    {
        BindService<IslandMaker>();
        BindService<MapDesignerSceneRouter>();
        Container.BindSelf<DesignerView>().AsObject().Single();
        Container.BindSelf<IslandBrush>().AsObject().Single();
        Container.BindSelf<SceneDraft>().AsObject().Single();
    }
}

/// <summary>
/// Binds only the router: none of the replacements in the other installers names PlayTest, so a
/// play test runs without them.
/// </summary>
[OnlyInTool(DesignerTool.PlayTest)]
public sealed class PlayTestInstaller : LastingFeatureInstaller
{
    public override void InstallBindings() => BindService<MapPlayTestSceneRouter>();
}

/// <summary>An island without anybody's save or story, on which nobody pays.</summary>
[OnlyInTool(DesignerTool.Design)]
public sealed class MapDesignerInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => MapDesignerReportPopup.Register();

    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        // Comes first, as every widget below is hung on it.
        var canvas = DeskCanvas.AddTo(b, hud);
        IslandPlate.AddTo(b, canvas);
        LayerBoard.AddTo(b, canvas);
        CellReadout.AddTo(b, canvas);
        BrushBoard.AddTo(b, canvas);
        MapDesignerUI.AddTo(b, canvas);
    }

    public override void InstallBindings()
    {
        Container.BindStandIn<IRestorationManager, MapDesignerRestorationManager>();
        Container.BindInstead<IMapItemRemoveManager, MapDesignerMapItemRemoveManager>().AsObject().Single();
        Container.BindInstead<IMapItemRequirementChecker, MapDesignerMapItemRequirementChecker>().AsObject().Single();
        Container.BindStandIn<ICloudManager, MapDesignerCloudManager>();
        Container.BindStandIn<IProductionManager, MapDesignerProductionManager>();
        Container.BindStandIn<IEncounterManager, MapDesignerEncounterManager>();
        Container.Bind<IEncounterProgress>().AsResolve<IEncounterManager>();
        Container.BindStandIn<IEncounterInteractionHandler, MapDesignerEncounterInteractionHandler>();
        // Eager, so it is there without anyone having to ask for it first.
        Container.BindSelf<MapDesignBuildingInteractionHandler>().AsComponent().Single().Eager();
        Container.BindSelf<MapDesignerReportManager>().AsObject().Single();
        Container.BindSelf<ItemPrices>().AsObject().Single();
        Container.BindSelf<InstantRemoval>().AsObject().Single();
        Container.BindSelf<OpenIslandLayers>().AsObject().Single();
        Container.BindSelf<IslandGizmos>().AsObject().Single();
        Container.BindSelf<DesignerWalk>().AsComponent().Single().Eager();
    }
}

/// <summary>
/// Every island lies open as its files say, those of the calendar, too, and there is neither a journey nor an event.
/// </summary>
[OnlyInTool(DesignerTool.Design, DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class OpenSeaInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindStandIn<IMapPlacementDataManager, MapDesignerMapPlacementDataManager>();
        Container.BindStandIn<IMapItemCustomStateDataManager, CutsceneEditorMapItemCustomStateDataManager>();
        Container.BindStandIn<IExpeditionManager, CutsceneEditorExpeditionManager>();
        Container.BindStandIn<IMapEventManager, CutsceneEditorEventManager>();
        Container.BindSelf<TimelessIsland>().AsObject().Single();
        Container.BindSelf<QuestScenes>().AsObject().Single();
        // This and the next are made at once, as an object that waits for a first request would
        // miss whatever happens before it.
        Container.BindSelf<DesignerDesk>().AsComponent().Single().Eager();
        Container.BindSelf<UnsavedWork>().AsComponent().Single().Eager();
        BindService<EventInfoCollectionLoader>();
        BindService<MapDesignerSceneLoader>();
    }
}

/// <summary>An island without fog, on which one plays the scenes of the story.</summary>
[OnlyInTool(DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class CutsceneEditorInstaller : FeatureInstaller
{
    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        var canvas = DeskCanvas.AddTo(b, hud);
        IslandPlate.AddTo(b, canvas);
        // The selector is made first, then the UI, and a cell written by the one makes the other
        // show its steps.
        CutscenePositionSelector.AddTo(b, canvas).CellWritten.Add(CutsceneEditorUI.AddTo(b, canvas).ShowSteps);
    }

    public override void InstallBindings()
    {
        // MapDesignerInstaller binds ICloudManager to another class. The two don't meet, since no
        // tool is named by both installers; keep it so when adding a tool to either.
        Container.BindInstead<ICloudManager, CutsceneEditorCloudManager>().AsObject().Single();
        Container.BindInstead<IQuestRequirementSearcher, CutsceneQuestRequirementSearcher>().AsObject().Single();
        Container.BindStandIn<INavigationGroupCalculator, CutsceneReachableNavGroupCalculator>();
        Container.BindStandIn<IMapInteractionManager, CutsceneEditorMapInteractionManager>();
        Container.BindSelf<SceneTables>().AsObject().Single();
        Container.BindSelf<SceneSaver>().AsObject().Single();
    }
}

/// <summary>Nobody has said whose scenes they want.</summary>
[OnlyInTool(DesignerTool.Islands)]
public sealed class IslandsFirstInstaller : LastingFeatureInstaller
{
    /// <summary>
    /// Bound for Islands alone, so code that also runs under Scenes can't count on finding it.
    /// </summary>
    public override void InstallBindings() => Container.BindSelf<IslandsFirst>().AsObject().Single();
}

/// <summary>The islands to choose from come by themselves, but only once.</summary>
public sealed class IslandsFirst
{
    /// <summary>
    /// False at first. The lasting binding keeps a true when another island is loaded; otherwise
    /// the choice would be offered again after each one.
    /// </summary>
    public bool IsAsked { get; set; }
}
