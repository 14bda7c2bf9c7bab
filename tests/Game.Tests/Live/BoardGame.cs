/*
 * Starts games with an active contest and offers the steps that the board tests share. Start has
 * to come first, as it sets the level, company and tournament options and then lets days pass
 * until a contest is on. Earn adds points on the player's side, and Join also enters the contest
 * and waits until no points are left to send.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Tests.Live;

/// <summary>Games in which a board is up.</summary>
internal static class BoardGame
{
    public const int Day = 86400;

    public static TestGame Start(
        Action<TestContent>? change = null, Action<string>? whileClosed = null, Func<HttpRequest, HttpAnswer?>? interceptor = null)
    {
        var game = TestGame.Start(options =>
        {
            (options.Content, options.WhileClosed, options.Interceptor) = (change, whileClosed, interceptor);
            (options.Island, options.Level, options.WantsCompany) = ("Base", 10, true);
            options.Settings["TournamentEnabled"] = "true";
        });
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        // Three days at most are skipped, with IsOn asked before each. The final assertion asks
        // once more, so the third day counts too.
        for (var day = 0; day < 3 && !IsOn(game); day++) game.CloseFor(Day);
        Assert.True(IsOn(game));
        return game;
    }

    /// <summary>Somebody who takes each gift comes to the result within a minute.</summary>
    public static bool IsTold(TestGame game, string window = "BoardRewardPopup")
    {
        for (var second = 0; second < 60; second++)
        {
            game.Seconds(1);
            if (game.IsShown(window)) return true;
            // These two windows are left with Escape, while Enter accepts whatever else is in
            // front, such as a gift.
            game.Press(game.IsShown("BuffEventInfoPopup") || game.IsShown("ChainOfferPopup") ? Key.Escape : Key.Enter);
        }

        return false;
    }

    public static void Join(TestGame game, int points)
    {
        Earn(game, points);
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0);
    }

    /// <summary>
    /// The assertion makes a refused booking fail here and not later as a puzzling score.
    /// </summary>
    public static void Earn(TestGame game, int points) =>
        Assert.True(game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.EnergyLeaderboardScore, points), 1));

    public static int Gems(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Gem);

    private static bool IsOn(TestGame game)
    {
        game.Seconds(5);
        var contests = game.Get<TournamentManager>();
        // More than a day has to be left, so that a test can skip some hours without running into
        // the end.
        return contests.IsTournamentActive(EventType.Default) && contests.GetRemainingTime(EventType.Default) > Day;
    }
}
