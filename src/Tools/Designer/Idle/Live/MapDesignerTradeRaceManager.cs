using BrindleCove.Game.Live.Boards.Points;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>There is a race, and nobody in it.</summary>
public sealed class MapDesignerTradeRaceManager : IdleManager, ITradeRaceManager
{
    public bool CanGainToken() => true;
}
