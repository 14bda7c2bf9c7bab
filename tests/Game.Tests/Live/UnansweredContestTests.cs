/*
 * Lets one part of the backend fail for minutes and checks that the contests catch up when it
 * answers again. The interceptor reads _broken at each request, so Break and Mend switch the
 * failure while the game runs. Both then play on for a while, since the game has to ask again by
 * itself.
 */
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Tests.Bank;
using static BrindleCove.Game.Tests.Live.BoardGame;

namespace BrindleCove.Game.Tests.Live;

/// <summary>The backend can't answer for minutes. The connection lasts, so that no new one brings the game to ask again.</summary>
public sealed class UnansweredContestTests : IDisposable
{
    private readonly TestGame _game;
    private string _broken = "";

    public UnansweredContestTests() => _game = BoardGame.Start(interceptor: request =>
        _broken != "" && request.Url.Contains(_broken, StringComparison.Ordinal) ? GatewayAnswer.Broken : null);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_contest_that_began_is_seen()
    {
        _game.CloseFor(Contests.GetNextStartRemainingTime(EventType.Default) - 60);
        _game.Seconds(30);
        // About half a minute is left, so the contest begins within the 120 seconds in which the
        // game can't learn of it.
        Break("events");
        Assert.False(Contests.IsTournamentActive(EventType.Default));
        Mend();
        Assert.True(Contests.IsTournamentActive(EventType.Default));
    }

    [Fact]
    public void Points_reach_the_board_and_its_result_the_player()
    {
        Join(_game, points: 12);
        Break("leaderboard", () => Earn(_game, 30));
        Assert.Equal(30, Contests.GetUnSyncScore(EventType.Default));
        Mend();
        Assert.Equal(0, Contests.GetUnSyncScore(EventType.Default));

        // The game starts an hour after the end, gets no answer and still has to know that a
        // result is owed.
        Break("leaderboard", () => _game.CloseFor(Contests.GetRemainingTime(EventType.Default) + 3600));
        Assert.True(Contests.IsResultOwed(EventType.Default));
        Mend();
        Assert.True(IsTold(_game));
    }

    private TournamentManager Contests => _game.Get<TournamentManager>();

    private void Break(string part, Action? meanwhile = null)
    {
        _broken = part;
        meanwhile?.Invoke();
        _game.Seconds(120);
    }

    private void Mend()
    {
        _broken = "";
        _game.Seconds(90);
    }
}
