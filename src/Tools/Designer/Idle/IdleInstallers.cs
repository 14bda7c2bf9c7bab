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
        Rest<ITreeFarmManager, MapDesignerTreeFarmManager>();
        Rest<ITavernManager, MapDesignerTavernManager>();
        Rest<ISailManager, MapDesignerSailManager>();
        Rest<IMineManager, MapDesignerMineManager>();
        Rest<IMerchantManager, MapDesignerMerchantManager>();
        Rest<IFurnaceManager, MapDesignerFurnaceManager>();
        Rest<IFarmManager, MapDesignerFarmManager>();
        Rest<IClaimableManager, MapDesignerClaimableBuildingManager>();
        Rest<ICargoPortManager, MapDesignerCargoPortManager>();
        Rest<IAnimalBuildingManager, MapDesignerAnimalBuildingManager>();

        Rest<IStoryQuestManager, MapDesignerStoryQuestManager>();
        Rest<ITutorialManager, MapDesignerTutorialManager>();
        Rest<IGuideManager, MapDesignerGuideManager>();

        Rest<ITweenManager, MapDesignerTweenManager>();
        Rest<IEnergyCapacityManager, MapDesignerEnergyCapacityManager>();
        Rest<IInventoryStageManager, MapDesignerInventoryStageManager>();
        Rest<IDecorationManager, MapDesignerDecorationManager>();
        Rest<IDecorationItemTemplateManager, MapDesignerDecorationItemPrefabManager>();
        Rest<IRespawnManager, DesignerRespawnManager>();
        Rest<IRemoteMapItemsManager, MapDesignerRemoteMapItemsManager>();
        Rest<IPeriodicQuestManager, MapDesignerPeriodicQuestManager>();
        Rest<IEarlyGameAbTestManager, MapDesignerEarlyGameAbTestManager>();
    }

    private void Rest<TContract, T>() where T : TContract => Container.BindInstead<TContract, T>().AsComponent().Single().Eager();
}

[OnlyInTool(DesignerTool.Design)]
public sealed class MapDesignerArrowsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindInstead<IStationaryGuideManager, MapDesignerStationaryGuideManager>().AsComponent().Single().Eager();
        Container.BindInstead<IMapFxManager, MapDesignerMapFxManager>().AsComponent().Single().Eager();
    }
}

/// <summary>What could come in the way of a scene.</summary>
[OnlyInTool(DesignerTool.Scenes, DesignerTool.Islands)]
public sealed class CutsceneEditorIdleInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindInstead<IStationaryGuideManager, CutsceneEditorStationaryGuideManager>().AsComponent().Single().Eager();
        Container.BindInstead<ICutscenePlayQueue, MapDesignerCutscenePlayQueue>().AsComponent().Single().Eager();
        Container.BindInstead<ISlotManager, MapDesignerSlotManager>().AsComponent().Single().Eager();
        Container.BindInstead<IEnergyLeaderboardManager, MapDesignerLeaderboardManager>().AsComponent().Single().Eager();
        Container.BindInstead<ITradeRaceManager, MapDesignerTradeRaceManager>().AsComponent().Single().Eager();
        Container.BindInstead<IBuffExchangeManager, MapDesignerBuffExchangeManager>().AsComponent().Single().Eager();
        Container.BindInstead<IGoldPassThemeProvider, MapDesignerGoldPassThemeProvider>().AsObject().Single();
    }
}
