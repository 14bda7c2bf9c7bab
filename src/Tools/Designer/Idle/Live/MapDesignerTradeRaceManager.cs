using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>Nobody asks here whether the race gives points.</summary>
public sealed class MapDesignerTradeRaceManager : IdleManager, ITradeRaceManager
{
    public bool CanGainToken() => true;
}
