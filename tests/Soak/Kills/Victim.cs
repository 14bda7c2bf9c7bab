using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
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

    private readonly TestGame _game;
    private readonly Random _random;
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

    /// <summary>What grows again would look as if it had never been cleared.</summary>
    private static void StopRegrowth(TestContent content)
    {
        var settings = File.ReadAllText(Path.Combine(content.Folder, "collections", "Settings.json"));
        content.Add("collections", new() { ["Settings"] = settings.Replace("\"Respawn.MapItem.Count\",\"A\":\"12\"", "\"Respawn.MapItem.Count\",\"A\":\"0\"", StringComparison.Ordinal) });
    }

    private Books Begin()
    {
        _game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, EnergyAtFirst);
        _game.CloseFor(1);
        return Books.Open(_game);
    }

    private void TellWhatIsThere()
    {
        foreach (var fault in _books.FindFaults(_game).Concat(_game.Errors)) Console.WriteLine(Fault + fault.ReplaceLineEndings(" "));
        Console.WriteLine(Found + _books.CountCleared(_game));
    }

    private void DoSomething()
    {
        foreach (var item in _game.Get<ClearableItems>().GetRandomInteractableItems(3))
            _game.Get<IMapItemRemoveManager>().TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        if (_random.Next(4) == 0)
            _game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 20), Reason);
        if (_random.Next(3) == 0) Save();
        _game.Frames(_random.Next(200));
        if (_random.Next(10) == 0) CloseWindows();
        foreach (var error in _game.Errors) Console.WriteLine(Fault + error.ReplaceLineEndings(" "));
    }

    private void Save()
    {
        var cleared = _books.CountCleared(_game);
        _game.Get<DataManager>().SyncData(_random.Next(2) == 0, isSuccess => { if (isSuccess) Console.WriteLine(Safe + cleared); });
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
