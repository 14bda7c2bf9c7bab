/*
 * Lets a write fail behind a blocked disk queue and closes the game before the failure is known,
 * then checks offline that the record was stored after all.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class FailedWriteTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;

    [Fact]
    public void Who_closes_the_game_before_it_knows_that_a_write_has_failed_loses_nothing()
    {
        using var game = new SavedGame { UsesWorkers = true }.Start();
        var isReady = false;
        game.Data.SyncData(true, null, _ => isReady = true);
        game.PlayUntil(() => isReady);

        using var slowDisk = new ManualResetEventSlim();
        // Holds up the queue. Behind it wait the write, which then meets a folder in the file's
        // place, and the removal of that folder. By the time closing needs the path, it is free
        // again.
        DiskQueue.Current.Run(() => slowDisk.Wait(Patience.Longest)).Forget();
        File.Delete(game.SaveFile);
        Directory.CreateDirectory(game.SaveFile); // no file can take its place
        var record = game.Record<WispCommonData>(Common);
        record.Level = 5;
        game.Data.SetData(Common, record);
        game.Data.Save();
        DiskQueue.Current.Run(() => Directory.Delete(game.SaveFile)).Forget();
        slowDisk.Set();
        game.Close();

        game.GoOffline();
        game.Start();
        Assert.Equal(5, game.Record<WispCommonData>(Common).Level);
    }
}
