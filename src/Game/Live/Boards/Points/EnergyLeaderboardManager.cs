/*
 * Turns energy spent on the map into tokens for the energy contest. InitializeManager reads the
 * multiplier and the divider, then hands over to Begin of the base class, which follows the
 * token's count in the inventory and passes each change on as score. GetTokenCountToGive only
 * works out an amount; paying it is up to the caller.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>Who spends most energy on clearing. On islands of the calendar it counts more.</summary>
public sealed class EnergyLeaderboardManager : BoardPoints, IEnergyLeaderboardManager
{
    public const string Name = "Energy";

    private const int UsualDivider = 3;

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private float _eventMultiplier = 1;
    private int _divider = UsualDivider;

    public override int Token => ScoreType.EnergyLeaderboardScore;

    protected override string UsualName => Name;

    public override EventType GetEventType() => EventType.Default;

    public bool IsEnergyEventJoinable() => IsJoinable;
    /// <summary>
    /// If the contest names no counted type, the item's own type is compared with itself, so every
    /// type counts.
    /// </summary>
    public bool CanGainToken(MapItemType mapItemType) => IsJoinable && (AppData?.CountedType ?? mapItemType) == mapItemType;

    public int GetTokenCountToGive(MapItemType mapItemType, int spendEnergy)
    {
        if (!CanGainToken(mapItemType)) return 0;
        var tokens = Math.Abs(spendEnergy) / (float)_divider;
        // Rounds up once, after the multiplier. 10 energy with divider 3 gives 4 tokens; with a
        // multiplier of 2 on an event map it gives 7, not 8.
        return (int)MathF.Ceiling(MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex()) ? tokens * _eventMultiplier : tokens);
    }

    protected override IEnumerator InitializeManager()
    {
        // A setting below 1 is raised to 1, so event maps never bring less than others.
        _eventMultiplier = Math.Max(1, ConfigurationManager.GetFloatConfiguration("Leaderboard.Event.Token.Multiplier", 1));
        var divider = ConfigurationManager.GetIntConfiguration("Leaderboard.energy.divider", UsualDivider);
        // Zero or a negative number falls back to 3, as the divider must stay positive for the
        // division above.
        _divider = divider > 0 ? divider : UsualDivider;
        // Comes last because it marks the manager as ready, and by then both values must be set.
        Begin("Leaderboard.Token.Join.Threshold");
        yield break;
    }
}
