/*
 * Lets no map item earn tokens: the check is false and the count is 0 however much energy is
 * spent, so the two agree.
 */
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Idle.Live;

/// <summary>Nobody counts energy.</summary>
public sealed class MapDesignerLeaderboardManager : IdleManager, IEnergyLeaderboardManager
{
    public bool CanGainToken(MapItemType mapItemType) => false;
    public int GetTokenCountToGive(MapItemType mapItemType, int spendEnergy) => 0;
}
