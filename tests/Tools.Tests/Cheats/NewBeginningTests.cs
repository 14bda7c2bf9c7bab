/*
 * Plays a game up to a paid clan energy request, begins the story anew, and checks that energy and
 * the wait for the daily gift are what a single payment leaves. The two cases differ only in the
 * middle: a direct jump, or a soft reset confirmed in its popup. The managers checked afterwards
 * are fetched again from the game.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Tools.Cheats.Entries.Program;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>What a player keeps who begins anew, by a reset or by a jump back in the story.</summary>
public sealed class NewBeginningTests
{
    /// <summary>For two days the backend goes on saying that the clan is to pay.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_is_paid_twice_by_their_clan_or_waits_longer_for_the_gift_of_the_day(bool isJump)
    {
        using var game = TestGame.Start(start => (start.Island, start.Level, start.IsStaff) = ("Base", 14, true));
        var (clans, help, isPaid) = (game.Get<ClanManager>(), game.Get<ClanHelpManager>(), false);
        game.RunUntil(() => clans.ServiceState == ServiceState.Ready);
        // A refused join is thrown, so the test ends with its cause instead of waiting for a clan
        // that never comes.
        clans.JoinAClan(1, _ => { }, error => throw error);
        game.RunUntil(() => clans.HasClan && help.IsHelpReady());
        help.CreateLifeRequest(() => { }, error => throw error);
        help.SetCheckPeriod(5, checkNow: true);
        game.Seconds(600);
        var me = game.Get<UserManager>().GetWispAppUID();
        help.AcceptEnergyRequest(help.GetActiveClanCounters().Single(request => request.CreatorId == me), _ => isPaid = true, () => { });
        game.RunUntil(() => isPaid);
        // Taken before the new beginning as the upper bound for the last check: the wait may
        // shrink, but must not start over.
        var wait = game.Get<DailyGiftManager>().GetRemainingTimeInSeconds();

        if (isJump) game.JumpTo(25);
        else
        {
            game.Cheat<CheatSoftDataReset>().ApplyCheat();
            game.RunUntil(() => game.IsShown("SoftDataResetPopup"), maxSeconds: 60);
            game.Seconds(1);
            game.Press(Key.Enter);
            game.Seconds(1);
            game.Enter();
        }

        game.RunUntil(() => game.Get<ClanHelpManager>().AreHelpsLoaded());
        game.Seconds(5);
        // A second payment would lift the energy above this amount.
        Assert.Equal(isJump ? game.Get<IEnergyCapacityManager>().GetEnergyCapacity() : 550,
            game.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.InRange(game.Get<DailyGiftManager>().GetRemainingTimeInSeconds(), 1, wait);
        Assert.Empty(game.Errors);
    }
}
