using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Frame;

/// <summary>
/// Remembers how far the player was in turns that are over. A clock that was wrong for a while brings one back when it is put right: then
/// it goes on where it was, with everything that they have bought, and pays nothing twice.
/// </summary>
/// <param name="feature">Whose turns. Saves know it by this name.</param>
public sealed class FormerTurns<TRecord>(DataManager dataManager, string feature) where TRecord : SerializableData
{
    /// <summary>
    /// So many of each feature stay because a clock may have begun them too early: they are still to come, and mustn't pay again then.
    /// </summary>
    private const int LatestKept = 2;

    /// <summary>
    /// So many that were left last stay beside the one that is left now: the right one, and that of the wrong clock. Whoever sits down at
    /// the merge table when a week is nearly over begins the next, so a wrong clock can bring two.
    /// </summary>
    private const int LastLeftKept = 2;
    private const char Separator = ' ';

    /// <summary>Call it in the same breath in which the last of its gifts are booked.</summary>
    /// <param name="number">Rises from turn to turn.</param>
    /// <param name="record">With everything marked as paid that was paid.</param>
    /// <param name="score">What the player held of its points; of the merge table, what they were paid for it.</param>
    public void Keep(long number, TRecord record, int score)
    {
        if (Saved is not { } saved) return;
        record.Serialize();
        var others = saved.Turns.Keys.Where(key => IsOurs(key) && key != KeyOf(number)).ToList();
        var lastLeft = others.OrderByDescending(key => saved.Turns[key].Order).Take(LastLeftKept);
        var latest = others.OrderByDescending(NumberOf).Take(LatestKept);
        foreach (var old in others.Except(lastLeft).Except(latest).ToList()) saved.Turns.Remove(old);
        var order = saved.Turns.Values.Select(turn => turn.Order).DefaultIfEmpty().Max() + 1;
        saved.Turns[KeyOf(number)] = new() { Record = SaveJson.Write(record), Score = score, Order = order };
        Save(saved);
    }

    public bool Has(long number) => Saved?.Turns.ContainsKey(KeyOf(number)) == true;

    /// <summary>It runs again, and is forgotten here. None: the player has never had it, or too many others since.</summary>
    public (TRecord Record, int Score)? TakeUp(long number)
    {
        if (Saved is not { } saved || !saved.Turns.Remove(KeyOf(number), out var turn)) return null;
        Save(saved);
        return ((TRecord)SaveJson.ReadRecord(turn.Record, typeof(TRecord)), turn.Score);
    }

    /// <summary>For the makers: the player has never had any of them.</summary>
    public void Forget()
    {
        if (Saved is not { } saved) return;
        foreach (var key in saved.Turns.Keys.Where(IsOurs).ToList()) saved.Turns.Remove(key);
        Save(saved);
    }

    private WispFormerTurnsData? Saved => dataManager.GetData<WispFormerTurnsData>(WispDataConstants.WISPDATA_KEYWORD_FORMERTURNS);

    private void Save(WispFormerTurnsData saved) => dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_FORMERTURNS, saved);
    private string KeyOf(long number) => string.Create(CultureInfo.InvariantCulture, $"{feature}{Separator}{number}");
    private bool IsOurs(string key) => key.StartsWith(feature + Separator, StringComparison.Ordinal);
    private static long NumberOf(string key) => long.Parse(key.AsSpan(key.LastIndexOf(Separator) + 1), CultureInfo.InvariantCulture);
}
