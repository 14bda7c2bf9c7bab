using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Soak.Kills;

/// <summary>
/// Plays in a process of its own until somebody kills it. It tells on its output what it found in the save and what it was
/// told is safe.
/// </summary>
internal sealed class Victim
{
    public const string Found = "found ";
    public const string Safe = "safe ";
    public const string Fault = "fault ";

    private const double SecondsBetweenLives = 1000;
    private const int Reason = 1;
    private const int EnergyAtFirst = 3000;
    private const int GoodsAtFirst = 1000;
    private static readonly string[] Islands = ["TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake"];

    private readonly TestGame _game;
    private readonly Random _random;
    private readonly Trades _trades;
    private readonly DeedBook _deeds;
    private readonly Books _books;

    private Victim(string folder, int round, int seed)
    {
        _random = new(seed);
        _game = TestGame.Start(options =>
        {
            (options.Save, options.Island, options.Seed) = (Path.Combine(folder, "player"), "Base", seed);
            (options.Later, options.IsMeasured, options.Content) = (round * SecondsBetweenLives, true, StopRegrowth);
        });

        // Rewards of the last life that are still owed are paid now.
        _game.Seconds(5);
        CloseWindows();
        SailTo(MapTypeHelper.BaseMapIndex);
        (_trades, _deeds) = (new(_game), new(Path.Combine(folder, "deeds.txt")));
        var books = Path.Combine(folder, "books.json");
        if (File.Exists(books)) _books = Books.Read(books);
        else (_books = Begin()).Write(books);
    }

    public static int Play(string folder, int round, int seed)
    {
        try
        {
            var victim = new Victim(folder, round, seed);
            victim.TellWhatIsThere();
            while (true) victim.DoSomething();
        }
        catch (Exception error)
        {
            Console.WriteLine(Fault + error.ToString().ReplaceLineEndings(" "));
            return 1;
        }
    }

    /// <summary>What grows again would look as if it had never been cleared, and a chest that the sea has moved as if it had been.</summary>
    private static void StopRegrowth(TestContent content)
    {
        var settings = File.ReadAllText(Path.Combine(content.Folder, "collections", "Settings.json"));
        content.Add("collections", new()
        {
            ["Settings"] = settings.Replace("\"Respawn.MapItem.Count\",\"A\":\"12\"", "\"Respawn.MapItem.Count\",\"A\":\"0\"", StringComparison.Ordinal)
                .Replace("\"specialchest.visible.level\",\"A\":\"10\"", "\"specialchest.visible.level\",\"A\":\"100\"", StringComparison.Ordinal),
        });
    }

    private Books Begin()
    {
        _trades.Open();
        var inventory = _game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, EnergyAtFirst);
        foreach (var score in (int[])[ScoreType.Coin, ScoreType.Gem]) inventory.SetValue(ExchangeType.Score, score, 10 * GoodsAtFirst);
        foreach (var info in _game.Get<ResourceItemManager>().GetAllResourceItemInfos().Where(info => info.Category != ResourceItemCategory.Special))
            inventory.SetValue(ExchangeType.ResourceItem, info.Type, GoodsAtFirst);
        _game.CloseFor(1);
        _game.Seconds(5);
        return Books.Open(_game);
    }

    private void TellWhatIsThere()
    {
        foreach (var fault in _books.FindFaults(_game, _deeds).Concat(_game.Errors)) Console.WriteLine(Fault + fault.ReplaceLineEndings(" "));
        Console.WriteLine(Found + _books.CountCleared(_game));
    }

    private void DoSomething()
    {
        // A chest that wants a film only asks a question.
        foreach (var item in _game.Get<ClearableItems>().GetRandomInteractableItems(3).Where(item => !item.Definition.ItemType.IsRewardedChest()))
            _game.Get<IMapItemRemoveManager>().TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        Func<bool>[] trades = [_trades.Serve, _trades.Cook, _trades.Ship];
        _deeds.Do(_game, trades[_random.Next(trades.Length)]);
        if (_random.Next(4) == 0)
            _game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 20), Reason);
        if (_random.Next(3) == 0) Save();
        _game.Frames(_random.Next(200));
        if (_random.Next(10) == 0) CloseWindows();
        if (_random.Next(30) == 0) Travel();
        foreach (var error in _game.Errors) Console.WriteLine(Fault + error.ReplaceLineEndings(" "));
    }

    private void Save()
    {
        var cleared = _books.CountCleared(_game);
        _game.Get<DataManager>().SyncData(_random.Next(2) == 0, isSuccess => { if (isSuccess) Console.WriteLine(Safe + cleared); });
    }

    /// <summary>Elsewhere he only looks round: the books are about the cove.</summary>
    private void Travel()
    {
        SailTo(Islands[_random.Next(Islands.Length)]);
        _game.Frames(_random.Next(200));
        SailTo(MapTypeHelper.BaseMapIndex);
    }

    private void SailTo(string island)
    {
        if (_game.Get<MapLoadManager>().GetActiveMapIndex() == island) return;
        var isThere = false;
        _game.Get<IExpeditionManager>().StartChangeExpeditionPromise(island).Then(() => isThere = true);
        while (!isThere)
        {
            _game.Seconds(1);
            _game.Loop.Finger.Tap(Screen.Size * 0.5f); // the name of the island stays until then
        }
    }

    private void CloseWindows()
    {
        for (var i = 0; i < 20 && _game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            _game.Press(Key.Escape);
            _game.Seconds(1);
        }
    }
}
