/*
 * Connects the game's manager interfaces with idle classes, so that game code in the designer
 * tools gets answers without running the real features. The first installer is listed for the
 * Design, Scenes and Islands tools and holds what they share. The other two add what differs: one
 * for Design alone, one for Scenes and Islands. Their tool lists do not overlap, which lets both
 * bind the stationary guide manager, each to its own class. A binding needed in each of the three
 * tools belongs in the first.
 */
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.RemoteItems;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Tools.Designer.Idle.Buildings;
using BrindleCove.Tools.Designer.Idle.Economy;
using BrindleCove.Tools.Designer.Idle.Live;
using BrindleCove.Tools.Designer.Idle.Story;

namespace BrindleCove.Tools.Designer.Idle;

/// <summary>Buildings, people and calendar leave whoever works on an island alone.</summary>
[OnlyInTool(DesignerTool.Design, DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class IdleInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // The interface that game code asks for stands on the left, the idle class that answers on
        // the right. A new idle manager takes effect only once it has such a line.
        Container.BindStandIn<ITreeFarmManager, MapDesignerTreeFarmManager>();
        Container.BindStandIn<ITavernManager, MapDesignerTavernManager>();
        Container.BindStandIn<ISailManager, MapDesignerSailManager>();
        Container.BindStandIn<IMineManager, MapDesignerMineManager>();
        Container.BindStandIn<IMerchantManager, MapDesignerMerchantManager>();
        Container.BindStandIn<IFurnaceManager, MapDesignerFurnaceManager>();
        Container.BindStandIn<IFarmManager, MapDesignerFarmManager>();
        Container.BindStandIn<IClaimableManager, MapDesignerClaimableBuildingManager>();
        Container.BindStandIn<ICargoPortManager, MapDesignerCargoPortManager>();
        Container.BindStandIn<IAnimalBuildingManager, MapDesignerAnimalBuildingManager>();

        Container.BindStandIn<IStoryQuestManager, MapDesignerStoryQuestManager>();
        // Goes through BindInstead and spells out AsObject and Single itself, unlike the
        // BindStandIn lines around it; keep the whole chain when copying or moving it.
        Container.BindInstead<IMapItemQuestVisibilityUpdater, MapDesignerMapItemQuestVisibilityUpdater>().AsObject().Single();
        Container.BindStandIn<ITutorialManager, MapDesignerTutorialManager>();
        Container.BindStandIn<IGuideManager, MapDesignerGuideManager>();

        // This one does more than stay silent: it runs the callbacks of tweens at once, so code
        // that waits for a reward to arrive can finish.
        Container.BindStandIn<ITweenManager, MapDesignerTweenManager>();
        Container.BindStandIn<IEnergyCapacityManager, MapDesignerEnergyCapacityManager>();
        Container.BindStandIn<IInventoryStageManager, MapDesignerInventoryStageManager>();
        Container.BindStandIn<IDecorationManager, MapDesignerDecorationManager>();
        Container.BindStandIn<IDecorationItemTemplateManager, MapDesignerDecorationItemPrefabManager>();
        Container.BindStandIn<IRespawnManager, DesignerRespawnManager>();
        Container.BindStandIn<IRemoteMapItemsManager, MapDesignerRemoteMapItemsManager>();
        Container.BindStandIn<IPeriodicQuestManager, MapDesignerPeriodicQuestManager>();
        Container.BindStandIn<IBuffExchangeManager, MapDesignerBuffExchangeManager>();
        Container.BindStandIn<IEarlyGameAbTestManager, MapDesignerEarlyGameAbTestManager>();
    }
}

/// <summary>
/// Runs beside IdleInstaller, which lists Design too, so an interface bound there should not be
/// bound here again.
/// </summary>
[OnlyInTool(DesignerTool.Design)]
public sealed class MapDesignerIdleInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindStandIn<IStationaryGuideManager, MapDesignerStationaryGuideManager>();
        // Bound for Design only. The installers here leave the map effects of Scenes and Islands
        // as they are.
        Container.BindStandIn<IMapFxManager, MapDesignerMapFxManager>();
    }
}

/// <summary>What could come in the way of a scene.</summary>
[OnlyInTool(DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class CutsceneEditorIdleInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        // The same interface as in MapDesignerIdleInstaller, but with a class of its own for
        // scenes. If a tool were added to both attributes, the interface would be bound twice
        // there.
        Container.BindStandIn<IStationaryGuideManager, CutsceneEditorStationaryGuideManager>();
        Container.BindStandIn<ICutscenePlayQueue, MapDesignerCutscenePlayQueue>();
        Container.BindStandIn<ISlotManager, MapDesignerSlotManager>();
        Container.BindStandIn<IEnergyLeaderboardManager, MapDesignerLeaderboardManager>();
        Container.BindStandIn<ITradeRaceManager, MapDesignerTradeRaceManager>();
        // Written with BindInstead, AsObject and Single, like the quest visibility updater in
        // IdleInstaller.
        Container.BindInstead<IGoldPassThemeProvider, MapDesignerGoldPassThemeProvider>().AsObject().Single();
    }
}
