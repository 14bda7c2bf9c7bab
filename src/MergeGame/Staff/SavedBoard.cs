using System.Text.Json;
using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Staff;

/// <summary>The board as it lies there now: who sleeps goes on sleeping. The record of the game follows every change.</summary>
internal sealed class SavedBoard : IMiniGameTimerSubscriber
{
    private readonly string _things;

    /// <summary>Of whatever waits for something, by its number.</summary>
    private readonly Dictionary<long, float> _secondsLeft;

    public SavedBoard(TileMap map)
    {
        var things = map.GetSave();
        _things = JsonSerializer.Serialize(things);
        _secondsLeft = things.Where(tile => TileTimer.Exists(tile.InstanceId))
            .ToDictionary(tile => tile.InstanceId, tile => TileTimer.SecondsLeftOf(tile.InstanceId));
    }

    /// <summary>As far as the board has room: no timer is left of what doesn't fit.</summary>
    public void LayOutOn(TileMap map)
    {
        foreach (var cell in map.GetBoardValuesList()) cell.Item.ResetData();
        var things = JsonSerializer.Deserialize<List<TileElementSave>>(_things)!
            .FindAll(tile => tile.Position.x < map.BoardSize.X && tile.Position.y < map.BoardSize.Y);
        foreach (var tile in things)
        {
            if (!_secondsLeft.TryGetValue(tile.InstanceId, out var left)) continue;
            var seconds = (long)left + 1; // one that ends at once would do so before its thing hears of it
            if (tile.State == TileElementState.Timed) tile.EndTime = TileTimer.Now + seconds; // its bubble starts the timer itself
            else TileTimer.Start(tile.InstanceId, this, seconds);
        }

        map.InitBoard(things);
    }

    /// <summary>Nobody hears this: each thing takes its timer over as soon as it lies there.</summary>
    public void TimeFinished(string groupName, string keyName, int callTimes) { }
}
