using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Support;

/// <summary>The whole game on a small home island with its four beds, and with whatever else a test puts there.</summary>
public sealed class FarmGame : IDisposable
{
    public const int Wheat = 80;
    public const int Carrot = 100;
    public const int Compost = 1200;
    private const string Index = "Base";

    /// <summary>In the order of a sweep from one to the next.</summary>
    public static readonly int[] AllBeds = [0, 1, 3, 2];

    public FarmGame(Action<SmallIsland>? fill = null, Action<TestContent>? change = null, (int, int)? picture = null,
        Action<TestGameOptions>? more = null)
    {
        var island = new SmallIsland(Index).Sorted();
        foreach (var cell in new RectI(10, 77, 4, 8)) island.WithMeta(MetaType.FarmZone, cell.X, cell.Y, "Main");
        fill?.Invoke(island);
        Whole = TestGame.Start(options =>
        {
            (options.Island, options.Picture) = (Index, picture);
            options.Content = content =>
            {
                Add(island, content);
                change?.Invoke(content);
            };
            more?.Invoke(options);
        });
        LookAtBeds();
    }

    public TestGame Whole { get; }
    public IFarmManager Farms => Get<IFarmManager>();
    public int Coins => Whole.Count(ExchangeType.Score, ScoreType.Coin);
    public int Gems => Whole.Count(ExchangeType.Score, ScoreType.Gem);
    public int Experience => Whole.Count(ExchangeType.Score, ScoreType.Experience);

    public T Get<T>() => Whole.Get<T>();
    public static string Bed(int number) => $"PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-{number}";
    public MapItem ItemOf(int bed) =>
        Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().Single(item => item.Definition.Id == Bed(bed));
    public FarmState StateOf(int bed) => Farms.GetFarmModel(ItemOf(bed).Definition).State;
    public FarmState[] States => [.. Enumerable.Range(0, 4).Select(StateOf)];
    public void Give(int type, int subType, int value) => Get<InventoryManager>().SetValue(type, subType, value);

    public void LookAtBeds()
    {
        Get<ICameraController>().SetPositionAndZoom(new(12, 80), 0.1f);
        Whole.Frames(2);
    }

    /// <summary>Opens the window of a bed. A click on a ripe one would harvest them all.</summary>
    public void Open(int bed)
    {
        if (Whole.IsShown("FarmPopup")) Whole.Press(Key.Escape); // after a harvest it offers seeds
        Whole.RunUntil(() => !Whole.IsShown("FarmPopup"));
        if (StateOf(bed) == FarmState.Complete) Get<PopupManager>().Queue(new FarmPopupData(ItemOf(bed)));
        else Whole.Tap(Bed(bed));
        Whole.Seconds(0.8f);
    }

    /// <summary>With the mouse, which has read what it costs.</summary>
    public void Click(string thing)
    {
        Whole.Loop.Window.Report(new PlatformEvent.MouseMoved(Whole.PlaceOf(thing)));
        Whole.Tap(thing);
    }

    /// <summary>Takes something out of the window and leads it over beds.</summary>
    public void Sweep(string thing, int[] beds, float secondsForEach = 0.2f)
    {
        Whole.Sweep(thing, [.. beds.Select(bed => Whole.PlaceOnMap(Bed(bed)))], secondsForEach);
        Whole.Seconds(1);
    }

    public void Dispose() => Whole.Dispose();

    private static void Add(SmallIsland island, TestContent content)
    {
        island.AddTo(content, withFarms: true);
        island.AddGroundTo(content);
    }
}
