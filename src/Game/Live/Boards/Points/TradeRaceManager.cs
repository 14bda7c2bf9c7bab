/*
 * Plugs the trade race into the shared point counting of BoardPoints, giving it the score type,
 * the name and the kind of contest. Order rewards ask it whether to add points and which rewards
 * are such points.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Live.Boards.Points;

/// <summary>Who delivers most orders.</summary>
public sealed class TradeRaceManager : BoardPoints, ITradeRaceManager
{
    public const string Name = "TradeRace";

    public override int Token => ScoreType.TradeRaceScore;

    protected override string UsualName => Name;

    public override EventType GetEventType() => EventType.TradeRace;

    public bool IsEventJoinable() => IsJoinable;
    public bool CanGainToken() => IsJoinable;
    /// <summary>
    /// Both numbers must match, as the subtype says nothing without its exchange type.
    /// </summary>
    public bool IsEventToken(int exchangeType, int exchangeSubType) => exchangeType == ExchangeType.Score && exchangeSubType == Token;

    protected override IEnumerator InitializeManager()
    {
        // Runs only once the routine is stepped; the yield break then ends it in that same step.
        Begin("Leaderboard.TradeRace.Token.Join.Threshold");
        yield break;
    }
}
