using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Tools.Bot.Hands.MergeTable;

/// <summary>The open merge table, for a player without eyes: what lies there, and what a finger could do with it.</summary>
internal sealed class TableVisit(PlayerHands hands, WeekRecord week) : IDisposable
{
    /// <summary>It looks up in between, as gifts lie over the table.</summary>
    private const float LongestLook = 2.5f;

    public MergeOrderManager Orders => hands.Get<MergeOrderManager>();
    public int Energy => hands.Get<MergeEnergyManager>().Energy;
    public int EmptyCells => TileMap.Instance.GetEmptyCells().Count;

    /// <summary>All that can be seen and isn't on its way.</summary>
    public List<TileElement> Things =>
        [.. TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item)
            .Where(element => element is { SaveData.State: not TileElementState.SpecialLocked, IsFlying: false })];

    /// <summary>How many of each thing open orders ask for.</summary>
    public Dictionary<int, int> CountWanted()
    {
        var wanted = new Dictionary<int, int>();
        foreach (var order in Orders.GetActiveOrders())
        {
            foreach (var (thing, count) in Orders.GetRequirements(Orders.GetMergeOrderInfo(order)))
                wanted[thing] = wanted.GetValueOrDefault(thing) + count;
        }

        return wanted;
    }

    public static int LevelOf(TileElement element) =>
        TileDefinitionManager.Instance.GetLevelForTileDefinition(element.SaveData!.DefinitionId);

    /// <summary>What a thing gives when it is used up; none if it can't be.</summary>
    public ExchangeData? UseOf(TileElement element) =>
        element.SaveData is { State: TileElementState.None, Type: TileElementType.Consumable } tile
        ? hands.Get<MergeInfoManager>().MergeConsumableInfoDictionary.GetValueOrDefault(tile.DefinitionId)?.Reward
        : null;

    /// <summary>One thing out of the trunk. False: no energy, or no room.</summary>
    public bool TryDraw()
    {
        var trunk = hands.Get<MergeEventManager>().GetActiveEvent()!.GeneratorId;
        if (TileMap.Instance.DrawFromGenerator(trunk, TileMap.Instance.BoardContainer) != DrawResult.Drawn) return false;
        week.Draws++;
        return true;
    }

    public void Drop(TileElement moved, TileElement target)
    {
        if (moved.SaveData!.DefinitionId == target.SaveData!.DefinitionId) week.Merges++;
        moved.MoveToLocation(target);
    }

    public bool TryHandIn()
    {
        foreach (var order in Orders.GetActiveOrders().ToList())
        {
            if (Orders.TryHandIn(Orders.GetMergeOrderInfo(order)) == null) continue;
            week.Orders++;
            return true;
        }

        return false;
    }

    public void Sell(TileElement element)
    {
        hands.Get<ThingSale>().Sell(element.SaveData!);
        week.Sold++;
    }

    public async ValueTask Pass(float seconds)
    {
        for (; seconds > 0; seconds -= LongestLook)
        {
            await hands.Linger(Math.Min(seconds, LongestLook));
            if (hands.Get<PopupManager>().CurrentPopup.Alive() is { IsClosing: false } gifts) gifts.OnEscapePressed();
        }
    }

    public async ValueTask Open()
    {
        hands.Get<IMergeLaunchManager>().StartMerge();
        await hands.Until(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded(), "the table is open");
        await hands.PlayMergeLesson();
        hands.Get<SignalBus>().Subscribe<ExchangeTransactionSignal>(Note);
        hands.Get<SignalBus>().Subscribe<CascadeMultipleProgressEndedSignal>(NoteStages);
    }

    public async ValueTask Leave()
    {
        Dispose(); // what comes on the way out isn't of the table
        await hands.Seconds(2);
        hands.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        await hands.Until(() => !Scenes.IsLoaded(MergeTableScene.Name), "the table is cleared away");
        await hands.Seconds(2);
    }

    /// <summary>Notes nothing any more. Whoever is stopped in the middle of a visit never leaves.</summary>
    public void Dispose()
    {
        hands.Get<SignalBus>().TryUnsubscribe<ExchangeTransactionSignal>(Note);
        hands.Get<SignalBus>().TryUnsubscribe<CascadeMultipleProgressEndedSignal>(NoteStages);
    }

    private void Note(ExchangeTransactionSignal signal) => week.Note(signal.ExchangeDatas);

    private void NoteStages(CascadeMultipleProgressEndedSignal signal) =>
        week.StageDays.AddRange(signal.CascadeProgressEndedSignals.Select(_ => week.Today));
}
