using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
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
    public const string Told = "told ";

    private const int Reason = 1;
    private static readonly string[] Islands = ["TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake"];

    private readonly Life _life;
    private readonly TestGame _game;
    private readonly Random _random;
    private bool _isSaving;

    private Victim(string folder, double later, int seed)
    {
        _random = new(seed);
        _life = new(folder, later, seed, isReal: true, loss => Console.WriteLine(Told + loss));
        _game = _life.Game;
    }

    public static int Play(string folder, double later, int seed)
    {
        // Code that reads and writes each property of a record would be made at every start, and they don't live long enough to gain by it.
        AppContext.SetSwitch("System.Runtime.CompilerServices.RuntimeFeature.IsDynamicCodeSupported", false);
        try
        {
            var victim = new Victim(folder, later, seed);
            victim.TellWhatIsThere();
            while (true) victim.DoSomething();
        }
        catch (Exception error)
        {
            Console.WriteLine(Fault + error.ToString().ReplaceLineEndings(" "));
            return 1;
        }
    }

    private void TellWhatIsThere()
    {
        foreach (var fault in _life.FindFaults()) Console.WriteLine(Fault + fault);
        Console.WriteLine(Found + _life.CountDone());
    }

    private void DoSomething()
    {
        // A chest that wants a film only asks a question.
        foreach (var item in _game.Get<ClearableItems>().GetRandomInteractableItems(3)
            .Where(item => !item.Definition.ItemType.IsRewardedChest()))
            _game.Get<IMapItemRemoveManager>().TryRemoveMapItem(item, isApplicationQuiting: false, partialRemovable: true);
        Func<bool>[] trades = [_life.Trades.Serve, _life.Trades.Cook, _life.Trades.Ship];
        _life.Deeds.Do(_game, trades[_random.Next(trades.Length)]);
        if (_random.Next(4) == 0)
            _game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Experience, 20), Reason);
        if (_random.Next(3) == 0) Save();
        _game.Frames(_random.Next(200));
        if (_random.Next(10) == 0) _life.CloseWindows();
        if (_random.Next(30) == 0) Travel();
        foreach (var error in _life.Errors) Console.WriteLine(Fault + error.ReplaceLineEndings(" "));
    }

    /// <summary>Each report is of another file: two who ask at once share one.</summary>
    private void Save()
    {
        if (_isSaving) return;
        _isSaving = true;
        var done = _life.CountDone();
        _game.Get<DataManager>().SyncData(_random.Next(2) == 0, isSuccess =>
        {
            _isSaving = false;
            if (isSuccess) Console.WriteLine(Safe + done);
        });
    }

    /// <summary>Elsewhere they only look round: the books are about the cove.</summary>
    private void Travel()
    {
        _life.SailTo(Islands[_random.Next(Islands.Length)]);
        _game.Frames(_random.Next(200));
        _life.SailTo(MapTypeHelper.BaseMapIndex);
    }
}
