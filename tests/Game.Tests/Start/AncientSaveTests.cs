/*
 * Checks what becomes of saves written by much older versions. The tests start a usual game, put
 * an old version into its Common record and start again, so that the game has to bring the save up
 * to date or give it up. The records are then read back through DataManager.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Start;

public sealed class AncientSaveTests
{
    [Fact]
    public void Who_comes_back_after_years_plays_on()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("TreasureIsland", 20));
        var common = Record<WispCommonData>(game, "Common");
        common.Version = "0.12.5";
        // The changed record is handed back, and only SyncData below brings it to the disk.
        game.Get<DataManager>().SetData("Common", common);
        var ground = Record<WispMapClearDictData>(game, "MapClearDict");
        // Seven energy spent on a place only half cleared. The same seven must come back in the
        // letter.
        ground.MapClears["Desert"] = new() { PartiallyClearedPositions = [new() { SpentEnergy = 7 }] };
        game.Get<DataManager>().SetData("MapClearDict", ground);
        var isSaved = false;
        // Saving ends in a callback. A kill before that could lose the old version just written.
        game.Get<DataManager>().SyncData(false, _ => isSaved = true);
        game.RunUntil(() => isSaved);
        game.Kill(); // or everybody would write down what they know today
        // The patches applied on the way are noted in the save, and the level must come through
        // them unharmed.
        Assert.Equal(49, Record<WispAppInfoData>(game, "AppInfo").PatchHistory.Count);
        Assert.Equal(20, Record<WispCommonData>(game, "Common").Level);

        // The energy of what they had half cleared comes in a letter.
        game.RunUntil(() => game.IsShown("SupportPopup"));
        var gift = Assert.Single(game.Get<IMessageManager>().GetMessages(WispMessageType.SupportMessage)).Message as WispSupportMessage;
        Assert.Equal(7, Assert.Single(gift!.rewardList).Value);

        // It isn't enough that the save can be read: the player must also be able to clear
        // something with it.
        var player = new PatientPlayer(game);
        player.Play(600);
        Assert.Empty(game.Errors);
        Assert.True(player.Cleared > 0);
    }

    /// <summary>
    /// Version 0.1.0 is too old to be carried over, while 0.12.5 above still is. The player begins
    /// at level 1 and gets something in return.
    /// </summary>
    [Fact]
    public void Who_must_begin_anew_is_told_and_gets_something_for_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("TreasureIsland", 20));
        var common = Record<WispCommonData>(game, "Common");
        common.Version = "0.1.0";
        game.Get<DataManager>().SetData("Common", common);
        for (var start = 0; start < 2; start++) // whoever leaves in front of the window hasn't been told yet
        {
            // The start ends at the window, so the game can't be entered yet. The second round
            // shows that seeing the window without confirming it doesn't use it up.
            game.CloseFor(3600, enters: false);
            game.RunUntil(() => game.IsShown("SoftDataResetPopup"), 60);
        }

        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(1);
        game.Enter();
        Assert.Equal((1, 3650), (Record<WispCommonData>(game, "Common").Level, game.Count(2, 1)));
        Assert.Empty(game.Errors);
    }

    /// <summary>A save without one would pass for a save of whatever version comes next.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_save_knows_its_version_from_the_first_minute(bool isOnline)
    {
        // Nothing is played or saved by hand here: the version must be there right after the
        // start, with or without a connection.
        using var game = TestGame.Start(options => options.IsOnline = isOnline);
        Assert.Equal(App.Version, Record<WispCommonData>(game, "Common").Version);
    }

    /// <summary>
    /// Reads the record anew at each call, so after a restart it gives what was loaded then. A
    /// missing record isn't expected.
    /// </summary>
    private static T Record<T>(TestGame game, string keyword) where T : SerializableData => game.Get<DataManager>().GetData<T>(keyword)!;
}
