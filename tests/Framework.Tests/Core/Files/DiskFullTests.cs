/*
 * Checks what happens when the disk has no room: the player is told, saving stops in time, and
 * deeds done meanwhile are kept once there is room again. DiskUtils holds a reserve of blocks in
 * buffer_file, and a write without room takes from it. Tests call FreeBlock to act out such a
 * write, or put a directory where a file belongs so that it can't be written. At half the reserve
 * JsonSupport.EnableWrite goes off, and a DiskFullPopup tells the player. Tests about keeping
 * progress open a second framework on the same folder to see what really reached the disk.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core.Files;

public sealed class DiskFullTests
{
    [Fact]
    public void A_write_without_room_is_told_and_saving_stops_at_half_the_reserve()
    {
        using var framework = new StartedFramework().UntilReady();
        framework.Game.Frames(2);
        Assert.Equal((DiskUtils.DefaultBlockCount, false), (DiskUtils.AllocatedBlockCount(), IsTold(framework)));

        // One block less is enough for the notice, yet saving goes on.
        DiskUtils.FreeBlock();
        framework.Game.Frames(3);
        Assert.Equal((true, true), (IsTold(framework), JsonSupport.EnableWrite));

        while (DiskUtils.AllocatedBlockCount() > DiskUtils.DefaultBlockCount / 2) DiskUtils.FreeBlock();
        // The write that needed the last block may still end.
        Assert.True(JsonSupport.EnableWrite);
        framework.Game.Frames(2);
        // Writing is switched off in a later frame and not by FreeBlock itself. The local sync is
        // then locked along with it.
        Assert.Equal((false, true), (JsonSupport.EnableWrite, framework.Get<DataManager>().ForceDisableLocalSync.IsLocked()));
    }

    [Fact]
    public void A_game_that_finds_no_room_at_its_start_says_so()
    {
        using var folder = new DeviceFolder();
        // A directory with this name keeps the reserve from being created, just as a full disk
        // would.
        Directory.CreateDirectory(Path.Combine(folder.Path, "buffer_file"));
        using var framework = new StartedFramework(folder.Path);

        framework.Game.RunUntil(() => IsTold(framework));
        // The bundles can't be had without room either, and this must end in a service state
        // rather than in an exception.
        framework.Game.RunUntil(() => framework.Get<AssetBundleManager>().ServiceState == ServiceState.DependenciesFailed);

        Assert.DoesNotContain(framework.Game.Log, line => line.Kind == LogKind.Exception);
        Assert.False(JsonSupport.EnableWrite);

        framework.Set("LatePopupDisconnectTimer", "30"); // as long as no backend has said otherwise
        framework.Project.Signals.Fire(new ConnectionLostSignal(30)); // the one on this machine can't write either
        framework.Game.Seconds(1);
        // The notice about the lost connection must not cover the one about the disk, which is the
        // real cause.
        Assert.IsType<DiskFullPopup>(framework.Get<PopupManager>().Uppermost);
    }

    [Fact]
    public void A_save_that_finds_no_room_takes_from_the_reserve_and_the_player_hears_of_it()
    {
        using var folder = new DeviceFolder();
        using var framework = new StartedFramework(folder.Path).UntilReady();
        framework.Game.Seconds(1);
        // Single also makes sure that the run so far has written exactly one save.
        var save = Directory.GetFiles(Path.Combine(folder.Path, "PelkoSave")).Single();
        File.Delete(save);
        Directory.CreateDirectory(save); // for the game as good as a full disk: no file can take its place
        framework.Get<BadgeManager>().AddBadge("Deed");
        framework.Get<DataManager>().Save();
        framework.Game.RunUntil(() => IsTold(framework), maxSeconds: 5);
        // Compared with "less than" because several writes may each have taken a block.
        Assert.True(DiskUtils.AllocatedBlockCount() < DiskUtils.DefaultBlockCount);
    }

    /// <summary>On Windows whoever searches a file for viruses or packs it keeps others from writing to it.</summary>
    [Theory]
    [InlineData(DiskUtils.DefaultBlockCount)]
    [InlineData(DiskUtils.DefaultBlockCount - 1)] // it can't be filled up meanwhile
    public void A_reserve_that_somebody_else_reads_is_no_full_disk(int blocks)
    {
        using var folder = new DeviceFolder();
        // The first run only creates the reserve, so that there is a file to hold on to.
        using (new StartedFramework(folder.Path).UntilReady())
        {
        }
        // FileShare.None keeps the framework below from opening the file until the test is over.
        using var reader = new FileStream(Path.Combine(folder.Path, "buffer_file"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // The second case leaves the file one block short, so the start would want to fill it up
        // but can't.
        reader.SetLength(blocks * DiskUtils.BlockSize);
        using var framework = new StartedFramework(folder.Path).UntilReady();
        framework.Game.Frames(2);
        Assert.False(IsTold(framework));
    }

    [Fact]
    public void Who_plays_on_unsaved_is_told_again_what_it_costs()
    {
        using var folder = new DeviceFolder();
        Directory.CreateDirectory(Path.Combine(folder.Path, "buffer_file"));
        using var framework = new StartedFramework(folder.Path);
        framework.Game.RunUntil(() => IsTold(framework));
        framework.Game.Seconds(1);

        // Escape closes the notice and the game goes on without saving.
        framework.Get<PopupManager>().CurrentPopup!.OnEscapePressed();
        framework.Game.Seconds(1);
        Assert.False(IsTold(framework));
        // The reminder has to come within two and a half minutes without any further failed write.
        framework.Game.RunUntil(() => IsTold(framework), maxSeconds: 150);
    }

    [Theory]
    [InlineData(true, "ui.popup.diskfull.text")]
    [InlineData(false, "ui.popup.diskfull.unsaved")]
    public void The_notice_says_whether_the_game_is_still_saved(bool isSaved, string text)
    {
        using var framework = new StartedFramework().UntilReady();
        // Set before the notice opens, since its text depends on it. Setting it directly spares
        // freeing half the reserve.
        JsonSupport.EnableWrite = isSaved;
        DiskUtils.FreeBlock();
        framework.Game.RunUntil(() => IsTold(framework));
        framework.Game.Seconds(1);
        Assert.Contains(text, Scenes.All<LocalizedLabelUI>().Select(label => label.GetText()));
    }

    [Fact]
    public void Who_plays_on_unsaved_does_not_end_the_game_with_the_enter_key()
    {
        using var framework = new StartedFramework().UntilReady();
        // An empty scene gives a quit somewhere to go, so that one would show in IsQuitting
        // instead of failing for lack of the scene.
        Scenes.Define("Quit", _ => { });
        while (DiskUtils.AllocatedBlockCount() > DiskUtils.DefaultBlockCount / 2) DiskUtils.FreeBlock();
        // Half the reserve is gone, so this is the notice for a game that is no longer saved, and
        // Enter must not choose to quit here.
        framework.Game.RunUntil(() => IsTold(framework));
        framework.Game.Seconds(1);
        framework.Game.Press(Key.Enter);
        Assert.Equal((true, false), (IsTold(framework), framework.Get<QuitHelper>().IsQuitting));
    }

    [Fact]
    public void Whoever_wants_to_quit_unsaved_is_not_told_that_their_game_is_saved()
    {
        using var framework = new StartedFramework().UntilReady();
        while (DiskUtils.AllocatedBlockCount() > DiskUtils.DefaultBlockCount / 2) DiskUtils.FreeBlock();
        framework.Game.RunUntil(() => IsTold(framework));
        framework.Game.Seconds(1);
        // The notice has to be closed first, so that the back button asks about quitting.
        framework.Get<PopupManager>().CurrentPopup!.OnEscapePressed();
        framework.Game.Seconds(1);
        framework.Get<BackButtonHelper>().OnBackButtonClick();
        // The question about quitting carries the same text as the notice for an unsaved game.
        Assert.Equal("ui.popup.diskfull.unsaved", framework.Get<PopupManager>().GetActivePopup<ConfirmationPopup>()!.Data.Message);
    }

    [Fact]
    public void Whoever_clicks_on_in_the_game_does_not_end_it_before_they_have_read_the_notice()
    {
        using var framework = new StartedFramework().UntilReady();
        Scenes.Define("Quit", _ => { });
        DiskUtils.FreeBlock();
        framework.Game.RunUntil(() => IsTold(framework));
        // The same tap is tried twice. About one second after the notice opens it is ignored, as
        // it may have been meant for the game, and about a second later it quits.
        foreach (var hasBeenRead in (bool[])[false, true])
        {
            framework.Game.Seconds(1.1f);
            framework.Game.Finger.Tap(new Vector2(20, 20));
            Assert.Equal(hasBeenRead, framework.Get<QuitHelper>().IsQuitting);
        }
    }

    [Fact]
    public void Who_starts_again_over_the_notice_is_told_in_the_new_run_too()
    {
        using var framework = new StartedFramework().UntilReady();
        DiskUtils.FreeBlock();
        framework.Game.RunUntil(() => IsTold(framework));

        framework.Get<QuitHelper>().RestartGame("Test", "Test");
        framework.Game.Frames(5);
        framework.UntilReady();
        // The restart stays in the same process, so anything that remembers the notice as open or
        // already told would keep this one from appearing.
        DiskUtils.FreeBlock();
        framework.Game.RunUntil(() => IsTold(framework), maxSeconds: 5);
    }

    [Fact]
    public void Who_makes_room_and_starts_again_is_saved_again()
    {
        using var folder = new DeviceFolder();
        var obstacle = Path.Combine(folder.Path, "buffer_file");
        Directory.CreateDirectory(obstacle);
        using var framework = new StartedFramework(folder.Path);
        framework.Game.RunUntil(() => IsTold(framework));

        // Room is made while the game still runs, but the restart is what tries the reserve anew.
        Directory.Delete(obstacle);
        framework.Get<QuitHelper>().RestartGame("Test", "Test");
        framework.Game.Frames(5);
        framework.UntilReady();
        Assert.True(JsonSupport.EnableWrite);
    }

    /// <summary>
    /// Playing on needs 130 seconds, because the game has to notice by itself that there is room
    /// again. Quitting and restarting save on the way out, so one second will do.
    /// </summary>
    [Theory]
    [InlineData("plays on", 130)]
    [InlineData("quits", 1)]
    [InlineData("starts again", 1)]
    public void Who_makes_room_keeps_what_they_have_done_without_it(string way, float seconds)
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            while (DiskUtils.AllocatedBlockCount() > DiskUtils.DefaultBlockCount / 2) DiskUtils.FreeBlock();
            framework.Game.Frames(2);
            Assert.False(JsonSupport.EnableWrite);
            // Added while writing is off, so it reaches the disk only if saving is taken up again.
            framework.Get<BadgeManager>().AddBadge("Deed");

            Scenes.Define("Quit", _ => { });
            if (way == "quits") framework.Get<QuitHelper>().QuitGame("Test");
            if (way == "starts again") framework.Get<QuitHelper>().RestartGame("Test", "Test");
            framework.Game.Seconds(seconds);
        }

        // A fresh framework knows only what is in the folder.
        using var next = new StartedFramework(folder.Path).UntilReady();
        Assert.True(next.Get<BadgeManager>().HasBadge("Deed"));
    }

    [Fact]
    public void Who_plays_on_with_a_part_of_the_reserve_keeps_their_last_deeds_when_they_quit()
    {
        using var folder = new DeviceFolder();
        var reserve = Path.Combine(folder.Path, "buffer_file");
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            // A single block leaves more than half the reserve, so saving is still allowed here.
            DiskUtils.FreeBlock();
            framework.Game.RunUntil(() => IsTold(framework));
            framework.Game.Seconds(1);
            framework.Get<PopupManager>().CurrentPopup!.OnEscapePressed();
            framework.Game.Seconds(1);
            File.Delete(reserve);
            // The quit must therefore save without first restoring the reserve to its full size.
            Directory.CreateDirectory(reserve); // it can't be filled up again
            framework.Get<BadgeManager>().AddBadge("Deed");

            Scenes.Define("Quit", _ => { });
            framework.Get<QuitHelper>().QuitGame("Test");
            framework.Game.Seconds(1);
        }

        // Removed so that the next run can create its reserve and start normally.
        Directory.Delete(reserve);
        using var next = new StartedFramework(folder.Path).UntilReady();
        Assert.True(next.Get<BadgeManager>().HasBadge("Deed"));
    }

    [Fact]
    public void What_could_not_be_told_between_two_scenes_is_told_the_next_time()
    {
        using var framework = new StartedFramework().UntilReady();
        var place = Scenes.Find("PopupContainer")!;
        // Under another name the container for popups can't be found, much as between two scenes.
        place.Name = "Nowhere";
        DiskUtils.FreeBlock();
        framework.Game.Frames(3);
        Assert.False(IsTold(framework));

        place.Name = "PopupContainer";
        // The failed attempt must not count as told, or this second block would bring no notice.
        DiskUtils.FreeBlock();
        framework.Game.Frames(3);
        Assert.True(IsTold(framework));
    }

    /// <summary>
    /// Told means that the notice is open now, so it turns false again once the player closes it.
    /// </summary>
    private static bool IsTold(StartedFramework framework) => framework.Get<PopupManager>().IsOpen<DiskFullPopup>();
}
