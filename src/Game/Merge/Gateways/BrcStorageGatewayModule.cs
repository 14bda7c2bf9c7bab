/*
 * Carries the merge board between the play model and the WispMergeGameData record in the player's
 * save, with the order count and active orders going through MergeOrderManager alongside. Loading
 * remembers the record it read, and keeping writes back into that one only while DataManager still
 * holds it. So a load has to come before the first save; until then, boards handed in are dropped.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>Keeps the board and its orders in the player's save.</summary>
public sealed class BrcStorageGatewayModule : IStorageGateway
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;
    [Inject] private readonly TableMemory _tableMemory = null!;

    /// <summary>What the board was laid out from. Another one in its place means that the week is over, and so is this board.</summary>
    private WispMergeGameData? _record;

    private WispMergeGameData? LiveRecord => _dataManager.GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME);

    public T? LoadWispData<T>()
    {
        _record = LiveRecord;
        // No record, or one with IsInitial 0, counts as a week not yet begun: the board then gets
        // an empty model.
        var isSaved = _record is { IsInitial: not 0 };
        // Both calls are made for a fresh week too, with 0 and an empty list, so that the order
        // manager is told to start over.
        _mergeOrderManager.LoadTotalCompletedOrderCount(isSaved ? _record!.CompletedOrderCount : 0);
        _mergeOrderManager.LoadActiveOrders(isSaved ? _record!.ActiveOrderList : []);
        var model = isSaved ? Read(_record!) : new();
        // Can only switch the flag on: a new week's model starts without it, but a player who has
        // had the lesson before isn't taught again.
        model.IsTutorialComplete |= _tableMemory.HasHadLesson;
        return model is T wanted ? wanted : default;
    }

    public void SaveWispData<T>(T data, bool isSync)
    {
        KeepWispData(data);
        _dataManager.Save();
    }

    public void KeepWispData<T>(T data)
    {
        if (data is not MergeGameDataModel model)
        {
            LogManager.sendLogErrorEvent("Can't save data!", LogPriority.HIGH, nameof(BrcStorageGatewayModule));
            return;
        }

        // When a week ends with the board still open, ResetEventData puts in a new record. A late
        // save of the old board stops here; otherwise things that Odda has already paid for would
        // turn up in the next week.
        if (_record == null || LiveRecord != _record) return;
        _record.MergeTileElements = model.Board.ConvertAll(Write);
        _record.DiscoveredItems = [.. model.DiscoveredItems];
        _record.CompletedOrderCount = _mergeOrderManager.GetTotalCompletedOrderCount();
        // Copied, so that orders changed later reach the record only with the next call.
        _record.ActiveOrderList = [.. _mergeOrderManager.GetActiveOrders()];
        _record.IsTutorialComplete = model.IsTutorialComplete ? 1 : 0;
        if (model.IsTutorialComplete) _tableMemory.NoteLesson();
        _record.IsInitial = (int)model.IsInitial;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME, _record);
    }

    private static MergeGameDataModel Read(WispMergeGameData record) => new()
    {
        Board = record.MergeTileElements.ConvertAll(Read),
        DiscoveredItems = [.. record.DiscoveredItems],
        IsTutorialComplete = record.IsTutorialComplete == 1,
        IsInitial = (MergeGameDataState)record.IsInitial,
    };

    private static TileElementSave Read(WispMergeTileElementData tile) => new()
    {
        InstanceId = tile.InstanceId,
        DefinitionId = tile.DefinitionId,
        Position = new(tile.PositionX, tile.PositionY),
        State = (TileElementState)tile.State,
        Type = (TileElementType)tile.Type,
        EndTime = tile.EndTime,
        Count = tile.Count,
        RequirementCounts =
            tile.MergeTileExchanges.ConvertAll(collected => new TileExchangeData { TileId = collected.TileId, Count = collected.Count }),
    };

    /// <summary>
    /// Mirrors Read field by field: whatever is added to one has to be added to the other, or it is
    /// lost between visits.
    /// </summary>
    private static WispMergeTileElementData Write(TileElementSave tile) => new()
    {
        InstanceId = (int)tile.InstanceId,
        DefinitionId = tile.DefinitionId,
        PositionX = tile.Position.x,
        PositionY = tile.Position.y,
        State = (int)tile.State,
        Type = (int)tile.Type,
        EndTime = tile.EndTime,
        Count = tile.Count,
        MergeTileExchanges = tile.RequirementCounts.ConvertAll(collected =>
            new WispMergeTileExchangeData { TileId = collected.TileId, Count = collected.Count }),
    };
}
