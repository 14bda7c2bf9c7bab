/*
 * Plays a farm game across the second at which Unix time passes int.MaxValue. The backend's clock
 * starts a few minutes earlier, beds are sown, and closing the game for an hour carries the time
 * over the limit. Afterwards the test joins a clan, writes the save's records as JSON, searches
 * them for wrapped times, and checks that season pass and cascades are active.
 */
using System.Text.RegularExpressions;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Tests.Company;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Start;

/// <summary>At 3:14:07 on 19 January 2038 the seconds since 1970 outgrow an int.</summary>
public sealed partial class LateDateTests
{
    /// <summary>
    /// This is 247 seconds before the limit, enough for the first sowing, while an hour's closing
    /// is sure to pass it.
    /// </summary>
    private static readonly DateTime MinutesBefore = new(2038, 1, 19, 3, 10, 0, DateTimeKind.Utc);

    [Fact]
    public void The_game_goes_on_when_seconds_outgrow_an_int()
    {
        using var game = new FarmGame(more: options =>
        {
            options.WantsCompany = true;
            options.Settings["TournamentEnabled"] = options.Settings["IsClanServiceActive"] = "true";
            options.Backend = (clock, own) =>
            {
                clock.Start = MinutesBefore;
                return new BackendInMemory(clock, own);
            };
        });
        Sow(game);
        // Guards the premise: if starting and sowing took too long, no crop would grow across the
        // limit.
        Assert.InRange(Timestamp.GetServerTimeInSeconds(), 0, int.MaxValue);
        // The first round ripens crops sown before the limit, the second those sown after it.
        for (var harvest = 0; harvest < 2; harvest++)
        {
            game.Whole.CloseFor(3600);
            game.LookAtBeds();
            Assert.All(game.States, state => Assert.Equal(FarmState.Complete, state));
            Sow(game);
            game.Whole.Seconds(70); // the cloud has it, too
        }

        game.Whole.JoinClan(ClanGame.LanternRow);
        var save = WispDataConstants.dataDict.Values.Select(Write).ToList();
        // A time one second too late for an int wraps to -2147483648 and matches, while small
        // negatives such as -1 do not.
        Assert.DoesNotContain(save, record => TooSmall().IsMatch(record));
        Assert.True(game.Get<DataManager>().GetData<WispAppInfoData>("AppInfo")!.LastUpdateTime > int.MaxValue);
        Assert.True(game.Get<GoldPassManager>().IsEventActive());
        Assert.NotEmpty(game.Get<CascadeInfoManager>().ActiveTracks);
        Assert.Empty(game.Whole.Errors);
    }

    /// <summary>Harvests all beds first.</summary>
    private static void Sow(FarmGame game)
    {
        game.Whole.Loop.Finger.Tap(game.Whole.PlaceOnMap(FarmGame.Bed(0)));
        game.Whole.Seconds(1);
        game.Click("Crop_100");
        game.Whole.Seconds(1);
        Assert.All(game.States, state => Assert.Equal(FarmState.Producing, state));
    }

    private static string Write(SerializableData record)
    {
        record.Serialize();
        return SaveJson.Write<object>(record);
    }

    /// <summary>A moment that found no room.</summary>
    [GeneratedRegex(@"-\d{9,}")]
    private static partial Regex TooSmall();
}
