/*
 * Opens the merge table, offers a player's moves as methods and notes in a WeekRecord what they
 * bring. The constructor returns once the table is loaded and the lesson is over; Dispose closes
 * the table again, so a visit belongs in a using block. Moves act on the board at once and take no
 * time by themselves: the caller lets it go by with Pass. Exchanges and finished stages reach the
 * record through two signals, subscribed for the length of the visit.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Support.MergeTable;

/// <summary>The open merge table, for a player without eyes: what lies there, and what a finger could do with it.</summary>
internal sealed class TableVisit : IDisposable
{
    /// <summary>Waiting goes in steps of that many seconds, so that a week takes seconds.</summary>
    private const float Step = 2.5f;

    /// <summary>A frame never counts for more.</summary>
    private const float LongestFrame = 0.25f;

    private readonly TestGame _game;
    private readonly WeekRecord _week;
    private readonly SignalBus _signals;

    public TableVisit(TestGame game, WeekRecord week)
    {
        (_game, _week) = (game, week);
        // The order matters: the lesson needs a loaded table, and since the subscriptions come
        // after it, its exchanges aren't noted in the week.
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded(), what: "the table is open");
        game.PlayMergeLesson();
        _signals = game.Get<SignalBus>();
        _signals.Subscribe<ExchangeTransactionSignal>(Note);
        _signals.Subscribe<CascadeMultipleProgressEndedSignal>(NoteStages);
    }

    /// <summary>
    /// These are looked up at each call, so they show the state after the latest move.
    /// </summary>
    public MergeOrderManager Orders => _game.Get<MergeOrderManager>();
    public int Energy => _game.Get<MergeEnergyManager>().Energy;
    public int EmptyCells => TileMap.Instance.GetEmptyCells().Count;

    /// <summary>All that can be seen and isn't on its way.</summary>
    public List<TileElement> Things => [.. TileMap.Instance.Cells.Select(cell => cell.Item).Where(element => element is { SaveData.State: not TileElementState.SpecialLocked, IsFlying: false })];

    public static int LevelOf(TileElement element) => TileDefinitionManager.Instance.GetLevelForTileDefinition(element.SaveData!.DefinitionId);

    /// <summary>What a thing gives when it is used up; none if it can't be.</summary>
    public ExchangeData? UseOf(TileElement element) => element.SaveData is { State: TileElementState.None, Type: TileElementType.Consumable } tile
        ? _game.Get<MergeInfoManager>().MergeConsumableInfoDictionary.GetValueOrDefault(tile.DefinitionId)?.Reward
        : null;

    /// <summary>One thing out of the trunk. False: no energy, or no room.</summary>
    public bool TryDraw()
    {
        // The trunk is told of its use only after a thing was really placed, so a full table
        // doesn't count as a draw.
        var (trunk, generator) = (_game.Get<MergeEventManager>().GetActiveEvent()!.GeneratorId, GatewayService.Instance.GetModule<IMergeGeneratorGateway>()!);
        if (!generator.IsGeneratorAbleToGenerate(trunk) || !TileMap.Instance.GenerateNewTile(trunk, TileMap.Instance.BoardContainer)) return false;
        generator.GeneratorUsed(trunk);
        _week.Draws++;
        return true;
    }

    public void Drop(TileElement moved, TileElement target)
    {
        // Compared before the move, while both things are as they were. Feeding a basket of
        // another definition isn't counted as a merge.
        if (moved.SaveData!.DefinitionId == target.SaveData!.DefinitionId) _week.Merges++;
        moved.MoveToLocation(target);
    }

    public bool TryHandIn()
    {
        // Goes through a copy, as handing in may change the active orders. It stops at the first
        // success, so each call hands in one order at most.
        foreach (var order in Orders.GetActiveOrders().ToList())
        {
            if (Orders.TryHandIn(Orders.GetMergeOrderInfo(order)) == null) continue;
            _week.Orders++;
            return true;
        }

        return false;
    }

    public void Sell(TileElement element)
    {
        // The value is read while the thing still lies on the board; the coins follow its removal.
        var coins = MergeInfoManager.GetMergeItemCoinValue(element.SaveData!.DefinitionId);
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(element.Cell.Position.x, element.Cell.Position.y);
        _game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.Coin, coins), LogConstants.MERGE_ITEM_REMOVED);
        _week.Sold++;
    }

    public void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= Step)
        {
            // A frame counts for 0.25 seconds at most, so the scale makes up the rest. A step of
            // 2.5 gives scale 10 and skips 2.5 seconds; 0.12 gives scale 0.48 and skips 0.25, of
            // which 0.12 count. Passing 4 seconds takes two frames, of 2.5 and 1.5.
            Time.Scale = Math.Min(seconds, Step) / LongestFrame;
            _game.Loop.Clock.Skip(Math.Max(LongestFrame, Math.Min(seconds, Step)));
            _game.Frames(1);
            if (_game.Get<PopupManager>().CurrentPopup.Alive() is { IsClosing: false } gifts) gifts.OnEscapePressed();
        }
    }

    public void Dispose()
    {
        // Pass leaves its last scale behind, so normal speed comes back first. Unsubscribing
        // before the table closes keeps later exchanges out of the record.
        Time.Scale = 1;
        _signals.TryUnsubscribe<ExchangeTransactionSignal>(Note);
        _signals.TryUnsubscribe<CascadeMultipleProgressEndedSignal>(NoteStages);
        _game.Seconds(2);
        _game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        _game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name), what: "the table is cleared away");
        _game.Seconds(2);
    }

    private void Note(ExchangeTransactionSignal signal) => _week.Note(signal.ExchangeDatas);

    /// <summary>
    /// Adds the day once for each progress that ended: two in one signal on day 3 add 3 twice.
    /// Today has to be set before the visit.
    /// </summary>
    private void NoteStages(CascadeMultipleProgressEndedSignal signal) =>
        _week.StageDays.AddRange(signal.CascadeProgressEndedSignals.Select(_ => _week.Today));
}
