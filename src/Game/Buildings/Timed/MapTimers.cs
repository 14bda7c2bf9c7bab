using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>
/// Lets timers run for the map that the player sees. What runs out on another one ends as soon as they are back there. Which signals
/// move it on is up to the owner.
/// </summary>
/// <param name="owner">Hears of the ends.</param>
/// <param name="groupOf">The group of timers that belongs to a map.</param>
internal sealed class MapTimers(TimerManager timers, MapLoadManager maps, ITimerSubscriber owner, Func<string, string> groupOf)
{
    private string? _group;

    /// <summary>None if no map is there.</summary>
    public string? Bind()
    {
        Unbind();
        if (maps.GetActiveMapIndex() is not { } mapIndex) return null;
        _group = groupOf(mapIndex);
        timers.BindAllUnboundedTimers(owner, _group);
        return mapIndex;
    }

    public void Unbind()
    {
        if (_group != null) timers.UnbindGroup(_group);
        _group = null;
    }
}
