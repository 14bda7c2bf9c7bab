/*
 * Registers the journey with the container in two halves: the state and rules of the islands, then
 * the windows, buttons and helpers around a voyage. The classes find each other through injected
 * fields, so one that is dropped here is missing wherever it is asked for: ExpeditionRepair, for
 * one, needs the log, the progress and the cutscene maps.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Expeditions;

/// <summary>
/// The journey from island to island. The scene must hold a <see cref="TransitionUI"/>; <see cref="TransitionScreen"/> builds it.
/// </summary>
public sealed class ExpeditionsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<MainExpeditionManager>();
        // One instance for all, since it holds the islands in memory and Save writes its whole
        // list: a second log would overwrite the first one's changes.
        Container.BindSelf<ExpeditionLog>().AsObject().Single();
        Container.BindSelf<ExpeditionProgress>().AsObject().Single();
        Container.BindSelf<ExpeditionRepair>().AsObject().Single();
        Container.BindSelf<ExpeditionJourney>().AsObject().Single();
        Container.BindSelf<ExpeditionArrival>().AsObject().Single();
        Container.BindSelf<FirstView>().AsObject().Single();
        Container.BindSelf<JourneyLocks>().AsObject().Single();
        Container.BindSelf<CutsceneMaps>().AsObject().Single();
        Container.BindSelf<IslandRewards>().AsObject().Single();
    }
}

/// <summary>What the player sees of it: the chart, its buttons, and the windows between two islands.</summary>
public sealed class SeaChartInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        ExpeditionPopupTemplate.Register();
        FarewellTemplates.Register();
    }

    public override void AddToHud(SceneBuilder b, HudController hud) => TravelHud.AddTo(b, hud);

    public override void InstallBindings()
    {
        BindService<ExpeditionIconManager>();
        BindService<ExpeditionCompletedListener>();
        BindService<ShipInSight>();
        Container.BindSelf<Crew>().AsObject().Single();
        // Eager, as it must already listen when the ship leaves the first island: the chests there
        // are emptied on that signal, and its own update later unloads them.
        Container.BindSelf<ChestsOnBoard>().AsComponent().Single().Eager();
        Container.BindSelf<Departure>().AsObject().Single();
        Container.BindSelfAndInterfaces<LastGoodbye>().AsObject().Single();
        Container.BindSelf<ScriptedReveals>().AsObject().Single();
    }
}
