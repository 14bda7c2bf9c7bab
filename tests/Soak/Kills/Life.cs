using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;

namespace BrindleCove.Soak.Kills;

/// <summary>The game of one player between two kills, with the books that are kept of it.</summary>
internal sealed class Life : IDisposable
{
    private const double SecondsBetweenLives = 1000;
    private const int EnergyAtFirst = 3000;
    private const int GoodsAtFirst = 1000;

    private readonly Books _books;

    /// <param name="folder">Where the player and his books lie.</param>
    /// <param name="round">The number of this life. Each begins later than the one before.</param>
    /// <param name="seed">Where random numbers begin.</param>
    /// <param name="isReal">It works and saves on several threads, as on the desktop.</param>
    public Life(string folder, int round, int seed, bool isReal)
    {
        Game = TestGame.Start(options =>
        {
            (options.Save, options.Island, options.Seed) = (Path.Combine(folder, "player"), "Base", seed);
            (options.Later, options.IsMeasured, options.Content) = (round * SecondsBetweenLives, isReal, StopRegrowth);
        });

        // Rewards of the last life that are still owed are paid now.
        Game.Seconds(5);
        CloseWindows();
        SailTo(MapTypeHelper.BaseMapIndex);
        (Trades, Deeds) = (new(Game), new(Path.Combine(folder, "deeds.txt")));
        var books = Path.Combine(folder, "books.json");
        if (File.Exists(books)) _books = Books.Read(books);
        else (_books = Begin()).Write(books);
    }

    public TestGame Game { get; }
    public Trades Trades { get; }
    public DeedBook Deeds { get; }

    public int CountCleared() => _books.CountCleared(Game);

    /// <summary>What doesn't fit together, and what the game itself complains of.</summary>
    public IEnumerable<string> FindFaults() => _books.FindFaults(Game, Deeds).Concat(Game.Errors).Select(fault => fault.ReplaceLineEndings(" "));

    public void SailTo(string island)
    {
        if (Game.Get<MapLoadManager>().GetActiveMapIndex() == island) return;
        var isThere = false;
        Game.Get<IExpeditionManager>().StartChangeExpeditionPromise(island).Then(() => isThere = true);
        while (!isThere)
        {
            Game.Seconds(1);
            Game.Loop.Finger.Tap(Screen.Size * 0.5f); // the name of the island stays until then
        }
    }

    public void CloseWindows()
    {
        for (var i = 0; i < 20 && Game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            Game.Press(Key.Escape);
            Game.Seconds(1);
        }
    }

    public void Dispose() => Game.Dispose();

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
        Trades.Open();
        var inventory = Game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, EnergyAtFirst);
        foreach (var score in (int[])[ScoreType.Coin, ScoreType.Gem]) inventory.SetValue(ExchangeType.Score, score, 10 * GoodsAtFirst);
        foreach (var info in Game.Get<ResourceItemManager>().GetAllResourceItemInfos().Where(info => info.Category != ResourceItemCategory.Special))
            inventory.SetValue(ExchangeType.ResourceItem, info.Type, GoodsAtFirst);
        Game.CloseFor(1);
        Game.Seconds(5);
        return Books.Open(Game);
    }
}
