using System.Text.Json;
using BrindleCove.Framework.Core.Lifecycle;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Widgets;
using BrindleCove.Game.Economy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Handlers;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.StandIns;
using BrindleCove.Game.Start;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>A small island under a real finger, on a device that outlives the game.</summary>
internal sealed class TouchGame : IDisposable
{
    public const int Wood = 30;
    public const int Key = 1040;
    private const string Index = "TreasureIsland";

    /// <summary>Trees cost 10, oaks want a key, thickets cost more than anybody has at first, boulders need level 12.</summary>
    private static readonly Dictionary<string, string> Collections = new()
    {
        ["Settings"] = """{"Settings":[{"Name":"Energy.Base.Max.Value","A":"50"},{"Name":"Energy.Add.Duration","A":"100000"}]}""",
        ["MapItems"] = """
            {"MapItemInfos":[
            {"Type":50,"SubType":"Pine","EnergyRequirement":10,"BaseRewards":[{"t":2,"st":1,"v":7},{"t":3,"st":30,"v":3}]},
            {"Type":50,"SubType":"Oak","InventoryRequirement":{"t":3,"st":1040,"v":1},"BaseRewards":[{"t":3,"st":30,"v":5}]},
            {"Type":60,"SubType":"Bramble","EnergyRequirement":100,"BaseRewards":[{"t":3,"st":30,"v":10}]},
            {"Type":70,"SubType":"Daisies","BaseRewards":[{"t":3,"st":30,"v":1}]},
            {"Type":80,"SubType":"Granite","EnergyRequirement":1,"LevelRequirement":12},
            {"Type":100,"SubType":"Sea-Chest","BaseRewards":[{"t":2,"st":1,"v":20}]}]}
            """,
        ["ExperienceTargets"] = """{"ExperienceTargets":[{"Level":1,"Experience":100,"RewardGroups":[{}]}]}""",
        ["ResourceItems"] = """{"ResourceItemInfos":[{"Type":30,"Category":"Raw"},{"Type":1040,"Category":"Raw"}]}""",
        ["ResourceItemRewardConvertInfos"] = "{}",
        ["RanchItems"] = "{}",
        ["RewardPacks"] = """{"RewardPacks":[]}""",
        ["EnergyCapacityStageInfos"] = """{"EnergyCapacityStageInfos":[{"Stage":1,"CapacityIncrease":5,"UpgradeRequirements":[]}]}""",
        ["InventoryStageInfos"] = """{"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[]}]}""",
        ["CharacterInfos"] = """
            {"CharacterInfos":[{"Id":1,"TemplateName":"Maren","Preferences":["Chest"]},{"Id":2,"TemplateName":"Arlen","Preferences":["Chest"]},
            {"Id":3,"TemplateName":"Tobo","Preferences":["Chest"]},{"Id":4,"TemplateName":"DreamMaren"}]}
            """,
        ["CharacterItemInfos"] = """{"CharacterItemInfos":[]}""",
        ["MapInfos"] = """{"Maps":[{"TemplateName":"Tutorial","Order":0},{"TemplateName":"Base","Order":1},{"TemplateName":"TreasureIsland","Order":2,"IsPlayable":true}]}""",
    };

    private readonly SmallIsland _island;
    private readonly Vector2I? _picture;
    private DeviceFolder _device = new();
    private StartedFramework? _framework;
    private double _away;

    /// <param name="island">Where everybody is.</param>
    /// <param name="picture">The size of the picture to draw; none draws nothing.</param>
    public TouchGame(SmallIsland island, Vector2I? picture = null)
    {
        (_island, _picture) = (island, picture);
        foreach (var cell in island.Definitions.MapRect) island.Definitions.MapCellItemSortDataList.Add(new(cell, -cell.X - cell.Y));
    }

    public TestLoop Loop => _framework!.Game;
    public SignalBus Signals => _framework!.Project.Signals;
    public CameraController Camera => Get<CameraController>();
    public IMapItemRemoveManager Removals => Get<IMapItemRemoveManager>();
    public ItemBubbles Bubbles => Get<BasicMapItemInteractionHandler>().Bubbles;
    public int Energy => Get<InventoryManager>().GetValue(ExchangeType.Score, ScoreType.Energy);
    public int Coins => Get<InventoryManager>().GetValue(ExchangeType.Score, ScoreType.Coin);

    /// <summary>An empty island of 20 by 20 cells, where every walk begins at (1, 1).</summary>
    public static SmallIsland Island()
    {
        var island = new SmallIsland(Index, 2);
        var map = island.Definitions;
        map.MapRect = map.CameraRect = map.CloudRect = new(0, 0, 20, 20);
        return island;
    }

    public T Get<T>() => Contexts.Of("Test").Resolve<T>();
    public int Count(int resourceItem) => Get<InventoryManager>().GetValue(ExchangeType.ResourceItem, resourceItem);
    public void Give(int type, int subType, int value) => Get<InventoryManager>().SetValue(type, subType, value);
    public MapItem? ItemAt(int x, int y) => Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetMapItemAtCell(new(x, y));

    /// <summary>Starts the game with somebody on the island.</summary>
    public TouchGame Start(params string[] people)
    {
        SmallIsland[] islands = [new("Tutorial", 0), new("Base"), _island];
        _framework = new StartedFramework(
            _device.Path,
            content: content =>
            {
                content.WithBuilt(["world", "ground_base", "ground_tutorial", "ground_treasureisland", "characters", "character-item-prefabs", "inventory-thumbnails"]);
                content.WithBuilt([.. CharacterManager.CharacterList.Select(CharacterManager.BundleOf)]);
                foreach (var island in islands) island.AddTo(content);
                content.AddRow(BundleHelper.GetMapBundleName(Index), new("ProcessedMap" + Index, BundleRowKind.Template)
                {
                    Use = MapTemplates.Map,
                    Arguments = new() { ["ground"] = JsonSerializer.SerializeToElement(new[] { new { kind = "Ground", rects = new[] { new[] { 0, 0, 20, 20 } } } }) },
                });
                content.Add("collections", Collections);
            },
            install: Installer.Install<EconomyInstaller>,
            scene: Build, picture: _picture);
        Loop.PaintOnlyPictures();
        Loop.Clock.Skip(_away);
        _framework.UntilReady();
        Run(Get<MapLoadManager>().LoadMap(Index));
        for (var i = 0; i < people.Length; i++) Spawn(people[i], 1 + i, 1);
        Signals.Fire(new MainSceneVisibleSignal(Index));
        Camera.SetPositionAndZoom(new(6, 6), 0);
        Loop.Frames(2);
        return this;
    }

    public CharacterController Spawn(string name, int x, int y)
    {
        CharacterController? character = null;
        Get<ICharacterManager>().SpawnCharacter(new(name, new(x, y), 180), spawned => character = spawned);
        Loop.RunUntil(() => character != null);
        return character!;
    }

    /// <summary>The middle of the item that stands there, or of the bare cell, in pixels.</summary>
    public Vector2 PlaceOf(int x, int y) => Camera.GetCamera().WorldToScreen(ItemAt(x, y)?.Renderers[0].Bounds.Center ?? new(x + 0.5f, 0, y + 0.5f));

    public void Tap(int x, int y) => Loop.Finger.Tap(PlaceOf(x, y));

    /// <summary>Until nobody works and nothing waits.</summary>
    public void UntilCleared(float maxSeconds = 40)
    {
        Loop.RunUntil(Removals.IsQueueEmpty, maxSeconds);
        Loop.Seconds(3);
    }

    /// <summary>Waits until everything that has changed is on the disk.</summary>
    public void Save()
    {
        var isSaved = false;
        Get<DataManager>().SyncData(false, _ => isSaved = true);
        Loop.RunUntil(() => isSaved);
    }

    /// <summary>Nobody gets to save: what goes on is the disk as it is now.</summary>
    public TouchGame Kill()
    {
        var left = _device;
        _device = left.Copy();
        _away = Loop.Clock.Real;
        _framework!.Dispose();
        _framework = null;
        left.Dispose();
        return this;
    }

    public void Dispose()
    {
        _framework?.Dispose();
        _device.Dispose();
    }

    private void Run(System.Collections.IEnumerator body)
    {
        var routine = Routine.Start(body);
        Loop.RunUntil(() => !routine.IsRunning, maxSeconds: 30);
        if (routine.Error != null) throw new InvalidOperationException(routine.Error.Message, routine.Error);
    }

    private static void Build(SceneBuilder builder)
    {
        MapLayers.Define();
        MapTemplates.Register();
        CharacterTemplates.Register();
        MapTouchScene.AddTo(builder);
        TransitionScreen.AddTo(builder);
        builder.Container.BindSelf<TooltipComponent>().AsInstance(builder.Tooltip(builder.New<Canvas>("Tooltip")));
        Installer.Install<EconomySceneInstaller>(builder.Container);
        Installer.Install<MapSceneInstaller>(builder.Container);
        Installer.Install<MapTouchInstaller>(builder.Container);
        Installer.Install<NavigationInstaller>(builder.Container);
        Installer.Install<CloudsInstaller>(builder.Container);
        Installer.Install<CharactersInstaller>(builder.Container);
        Installer.Install<TasksInstaller>(builder.Container);
        Installer.Install<ExpeditionsInstaller>(builder.Container);
        Installer.Install<SceneStandInsInstaller>(builder.Container);
        builder.Container.DeclareSignal<MainSceneVisibleSignal>();
    }
}
