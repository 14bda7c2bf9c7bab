using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Support;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Soak.Kills;

/// <summary>The game of one player between two kills, with the books that are kept of it.</summary>
internal sealed class Life : IDisposable
{
    /// <summary>Nothing of the live year is open to them: what it gives by itself, and takes with its turns, is in no books.</summary>
    private const int Level = 7;

    private const string Question = "DataSelectionPopup";
    private const string Play = "PlayButton";
    private const int LongestStart = 6000;

    /// <summary>Settings by which nothing comes but what they earn, however long they were away.</summary>
    private static readonly (string Name, string Value)[] Changed =
    [
        ("Respawn.MapItem.Count", "0"), ("specialchest.visible.level", "100"), ("Comeback.FirstInterval", "2000000000"),
        ("DailyGift.UnlockLevel", "100"),
        // Who lives long outgrows the level of the beginning
        ("EventArea.MinLevelToShowIcon", "100"), ("GoldPassArea.MinLevelToShowIcon", "100"),
    ];

    private static readonly string[] OfDamage =
    [
        "The preferences can't be read", "Json parse failed.", "Empty file validation failed.", "Cannot found save file.",
        "Local Data is not OK",
        "Loaded data not matching with current user.", "Same Device but Server time is further",
    ];

    private const int EnergyAtFirst = 3000;
    private const int GoodsAtFirst = 1000;

    private readonly Books _books;

    /// <param name="folder">Where the player and their books lie.</param>
    /// <param name="later">So many seconds later than at first the clock says it is.</param>
    /// <param name="seed">Where random numbers begin.</param>
    /// <param name="isReal">It works and saves on several threads, as on the desktop.</param>
    /// <param name="tell">Gets what the game says was lost, before the player has closed the window.</param>
    public Life(string folder, double later, int seed, bool isReal, Action<Loss> tell)
    {
        Game = TestGame.Start(options =>
        {
            (options.Save, options.Island, options.Seed) = (Path.Combine(folder, "player"), "Base", seed);
            (options.Later, options.IsMeasured, options.Content) = (later, isReal, LeaveThemAlone);
            (options.Level, options.Enters) = (Level, false);
            options.WantsCompany = true; // nobody else is told of lost neighbours
        });
        Enter();

        // Rewards of the last life that are still owed are paid now.
        Game.Seconds(5);
        foreach (var loss in Enum.GetValues<Loss>().Where(Game.Get<Losses>().IsNoted)) tell(loss);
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

    /// <summary>What they have cleared and done. It never becomes less.</summary>
    public int CountDone() => _books.CountCleared(Game) + DeedBook.Count(Game);

    /// <summary>What doesn't fit together, and what the game itself complains of.</summary>
    public IEnumerable<string> FindFaults() => _books.FindFaults(Game, Deeds).Concat(Errors).Select(fault => fault.ReplaceLineEndings(" "));

    /// <summary>That files were damaged is no news to who has damaged them.</summary>
    public IEnumerable<string> Errors =>
        Game.Errors.Where(error => !Array.Exists(OfDamage, known => error.Contains(known, StringComparison.Ordinal)));

    public void SailTo(string island)
    {
        if (Game.Get<MapLoadManager>().GetActiveMapIndex() == island) return;
        var isThere = false;
        Game.Get<IExpeditionManager>().StartChangeExpeditionPromise(island).Then(() => isThere = true);
        while (!isThere)
        {
            Game.Seconds(1);
            Game.Loop.Finger.Tap(new(30, 30)); // the name of the island stays until then, and elsewhere a gift may lie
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

    /// <summary>
    /// What grows again would look as if it had never been cleared, and a chest that the sea has moved as if it had been. A clock that was
    /// wrong leaves them with gifts of other weeks and seasons.
    /// </summary>
    private static void LeaveThemAlone(TestContent content)
    {
        foreach (var (name, value) in Changed) content.SetConfiguration(name, value);
        content.ChangeTable("GoldPassEvents", table => table["GoldPassEventData"] = new JsonArray());
        content.SetRemoteValue("periodic_quest_event_enabled", false);
    }

    /// <summary>
    /// Windows may come over the title at any moment: their clock is wrong, or, after some kinds of damage, they are asked which save they
    /// mean.
    /// </summary>
    private void Enter()
    {
        for (var seconds = 0; !Targets.CanTouch(Play); seconds++)
        {
            if (seconds >= LongestStart) Game.RunUntil(() => Targets.CanTouch(Play), 1); // tells what is there instead
            Game.Seconds(1);
            if (Game.IsShown(Question)) KeepSave();
            // With a clock so far back it heeds no keys
            else if (Scenes.First<PopupManager>()?.CurrentPopup.Alive() is { IsClosing: false } window) window.OnEscapePressed();
        }

        Game.Tap(Play);
        Game.RunUntil(() => Game.IsInMainScene && !Game.IsShown("Fade"), 1000);
    }

    /// <summary>They go on with the one that is here.</summary>
    private void KeepSave()
    {
        Game.Seconds(1);
        Scenes.First<DataSelectionPopup>()!.ChooseLocalButton.OnSubmit();
        Game.RunUntil(() => Game.IsShown(ConfirmationPopupData.PopupName), 1000);
        Game.Seconds(1);
        Scenes.First<ConfirmationPopup>()!.AcceptButton!.OnSubmit();
        Game.RunUntil(() => !Game.IsShown(Question), 1000);
    }

    private Books Begin()
    {
        Trades.Open();
        var inventory = Game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.Score, ScoreType.Energy, EnergyAtFirst);
        foreach (var score in (int[])[ScoreType.Coin, ScoreType.Gem]) inventory.SetValue(ExchangeType.Score, score, 10 * GoodsAtFirst);
        foreach (var info in Game.Get<ResourceItemManager>().GetAllResourceItemInfos()
            .Where(info => info.Category is not (ResourceItemCategory.Special or ResourceItemCategory.Hidden)))
            inventory.SetValue(ExchangeType.ResourceItem, info.Type, GoodsAtFirst);
        Game.CloseFor(1);
        Game.Seconds(5);
        return Books.Open(Game);
    }
}
