/*
 * Drives entries of the cheat menu in a running test game and checks what they do to the clock,
 * the map, the camera, the disk, the stored preferences and the account. A test starts a game of
 * its own, fetches an entry with game.Cheat, fills in arguments by their labels, and then calls
 * ApplyCheat or presses a button by its text. Labels and button texts therefore have to match
 * those of the entries letter for letter. Many effects show only once the game has gone on, so
 * tests let frames or seconds pass, or run until a condition holds, before they look. Refused
 * input is expected as an exception from ApplyCheat, while game.Errors collects what went wrong
 * along the way.
 */
using System.Text;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Tools.Cheats.Entries.Company;
using BrindleCove.Tools.Cheats.Entries.Device;
using BrindleCove.Tools.Cheats.Entries.Economy;
using BrindleCove.Tools.Cheats.Entries.Live;
using BrindleCove.Tools.Cheats.Entries.Maps;
using BrindleCove.Tools.Cheats.Entries.Program;
using BrindleCove.Tools.Cheats.Entries.Shop;
using BrindleCove.Tools.Cheats.Overlay;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class EntryTests
{
    [Fact]
    public void A_setting_is_only_saved_while_it_is_shown()
    {
        using var game = Start();
        var settings = game.Cheat<CheatSettingsCollection>();
        settings.Choose("Dropdown", "Energy.Add.Duration");
        settings = game.Cheat<CheatSettingsCollection>(); // chosen from the list once more: it shows none again
        // With no setting chosen there is nothing to save, so the list in Desc has to stay empty.
        settings.Press("Save");
        Assert.Equal("", settings.GetDescriptionArgument("Desc"));
        settings.Choose("Dropdown", "Energy.Add.Duration");
        settings.SetStringArgument("Value", "7");
        settings.Press("Save");
        // Desc lists each saved name with a comma and a blank behind it, so a single saved setting
        // still ends in ", ".
        Assert.Equal("Energy.Add.Duration, ", settings.GetDescriptionArgument("Desc"));
        // Saving after a reset has to take the name off the list again, not keep it there with the
        // usual value.
        settings.Press("Reset");
        settings.Press("Save"); // what it shows by now is the usual value
        Assert.Equal("", settings.GetDescriptionArgument("Desc"));
    }

    [Fact]
    public void The_clock_moves_to_a_date_and_back()
    {
        using var game = Start();
        // The date is read before anything is moved, because the years below are counted from it.
        var (before, time) = (Timestamp.GetServerDateTime(), game.Cheat<CheatTime>());
        time.ApplyCheat(); // what it shows is what it is
        // The fields go down to whole seconds, so the date that is put back may lie a fraction
        // behind the clock: the offset may sink by up to 1 but not rise above 0.
        Assert.InRange(Timestamp.CheatTimeOffset, -1, 0);
        time.SetIntArgument("Year", before.Year + 1);
        time.ApplyCheat();
        Assert.Equal(before.Year + 1, Timestamp.GetServerDateTime().Year);
        // There is no month 13. The refusal must come before the clock is touched, so the year set
        // by the last good call still holds afterwards.
        time.SetIntArgument("Month", 13);
        Assert.Throws<ArgumentOutOfRangeException>(time.ApplyCheat);
        Assert.Equal(before.Year + 1, Timestamp.GetServerDateTime().Year);
        // Month still reads 13 in the entry. Taking the offset away has to fill the fields anew,
        // or the next ApplyCheat would throw again.
        time.ApplyOffset(0);
        time.ApplyCheat(); // the date has followed
        Assert.Equal(before.Year, Timestamp.GetServerDateTime().Year);
    }

    [Fact]
    public void The_clock_is_set_by_the_time_of_the_place()
    {
        using var game = Start();
        // The zone is five and a half hours ahead of UTC, with no summer time. The half hour and a
        // time soon after midnight bring out mistakes that whole hours within one day would hide.
        game.Loop.Clock.LocalZone = TimeZoneInfo.CreateCustomTimeZone("East", new(5, 30, 0), null, null);
        var time = game.Cheat<CheatTime>();
        foreach (var (part, value) in new[] { ("Year", 2040), ("Month", 3), ("Day", 2), ("Hour", 1), ("Minute", 15), ("Second", 0) })
            time.SetIntArgument(part, value);
        time.ApplyCheat();
        // 01:15 on 2 March, less 5:30, is 19:45 on 1 March for the server. Two seconds are allowed
        // because the clock runs on after it is set.
        Assert.Equal(new(2040, 3, 1, 19, 45, 0), Timestamp.GetServerDateTime(), TimeSpan.FromSeconds(2));
        // The entry itself goes on showing local time, so day and hour are still those that were
        // typed in.
        Assert.Equal((2, 1), (time.GetIntArgument("Day"), time.GetIntArgument("Hour")));
    }

    [Theory]
    [InlineData("None", false)]
    [InlineData("Accessible", true)]
    [InlineData("All", true)]
    public void An_island_is_cleared_as_far_as_one_wants(string reach, bool isBare)
    {
        using var game = Start();
        var clear = game.Cheat<CheatClearMapItems>();
        clear.Choose("Clear Type", reach);
        clear.ApplyCheat();
        var items = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values;
        // Both directions are checked: "None" has to leave at least one basic item, the other two
        // choices not a single one. Buildings must survive whichever is chosen.
        Assert.Equal(isBare, !items.Any(item => item.ItemType.IsBasicMapItem()));
        Assert.Contains(items, item => item.ItemType.IsBuilding());
        // Two more seconds let the game run on the changed map, so that errors from later frames
        // are caught as well.
        game.Seconds(2);
        Assert.Empty(game.Errors);
    }

    /// <summary>The altar needs what lies in a few things of the island, and nowhere else.</summary>
    [Fact]
    public void On_a_cleared_island_the_story_can_go_on()
    {
        using var game = TestGame.Start(start => start.IsStaff = true);
        game.JumpTo(2103);
        // The stock of both finds is emptied after the jump, so that nothing the jump brought is
        // counted below.
        foreach (var find in new[] { 1300, 1310 }) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, find, 0);
        var clear = game.Cheat<CheatClearMapItems>();
        clear.Choose("Clear Type", "All");
        clear.ApplyCheat();
        var left = game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values;
        Assert.Equal((4, 3), (CountInReach("SunTile", 1300), CountInReach("Lantern", 1310)));
        game.Seconds(2);
        Assert.Empty(game.Errors);

        // A thing still on the map counts the same as a find already in the stock. The sum
        // therefore comes out alike whether clearing spares a SunTile or hands over what lies in
        // it.
        int CountInReach(string thing, int find) => left.Count(item => item.ItemSubType == thing) + game.Count(find);
    }

    [Fact]
    public void Whoever_clears_an_island_for_a_test_finds_no_letters_by_it()
    {
        const string index = "TreasureIsland";
        // One LogBook is put on this small island, and start.Content adds the island to the tables
        // the game begins with.
        var island = new SmallIsland(index, 2).Square(20).With(MapItemType.Other, "LogBook", 10, 12);
        using var game = TestGame.Start(start =>
            (start.Island, start.Level, start.IsStaff, start.Content) = (index, 20, true, content => island.AddTo(content)));
        var clear = game.Cheat<CheatClearMapItems>();
        clear.Choose("Clear Type", "All");
        clear.ApplyCheat();
        // This shows that the LogBook really was cleared. Without it, the check for letters would
        // pass even if nothing had happened.
        Assert.Empty(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId);
        Assert.Empty(game.Get<LetterReader>().GetRead(index));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_nearest_view_is_never_farther_away_than_the_farthest()
    {
        using var game = Start();
        game.Cheat<CheatCameraParameters>().ApplyCheat();
        game.Frames(2);
        var zoom = game.Get<CameraController>().CameraZoomController;
        // The farthest limit is noted before the slider is touched, since it is what the nearest
        // one has to stop at.
        var farthest = zoom.zoomHardLimits.Y;
        Scenes.All<CameraParametersArea>().Single().Rows.Single(row => row.Label.Text.StartsWith("ZoomHardMin", StringComparison.Ordinal))
            .Slider.Value = 1;
        zoom.Push(1.1f);
        // With its slider at 1 the nearest limit may reach the farthest but not pass it, so both
        // halves hold the same number, and a push of the zoom leaves them so.
        Assert.Equal(new(farthest, farthest), zoom.zoomHardLimits);

        var limits = game.Cheat<CheatMapZoom>();
        foreach (var nearest in (float[])[12, 0]) // a pinned field that is emptied counts as 0
        {
            limits.SetFloatArgument("BaseZoomMin", nearest);
            Assert.Throws<ArgumentException>(limits.ApplyCheat);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_sliders_of_the_camera_say_what_it_takes_a_touch_for()
    {
        using var game = Start();
        game.TapTitleAway();
        game.Cheat<CheatCameraParameters>().ApplyCheat();
        game.Frames(2);
        var area = Scenes.First<CameraParametersArea>()!;
        // The text before the first touch is kept too, as the list of phases is expected to begin
        // with an empty one.
        List<string> seen = [area.DebugText.Text];

        Touch(TouchPhase.Began, 0);
        Touch(TouchPhase.Moved, 60);
        Touch(TouchPhase.Ended, 60);
        // The second gesture uses two fingers, mirrored around the middle of the screen: from 50
        // to 90 on each side, so their distance grows from 100 to 180.
        Touch(TouchPhase.Began, 50, 1);
        Touch(TouchPhase.Moved, 90, 1);
        Touch(TouchPhase.Ended, 90, 1);

        // A phase may stay on the label for several frames, so a text equal to the one before it
        // is dropped. The empty one between drag and pinch shows that the label is cleared once
        // the finger is lifted.
        Assert.Equal(
            ["", "Touch Began", "TouchDrag", "Touch Ended", "", "Pinch Began", "Pinch Drag", "Pinch End", ""],
            seen.Where((phase, i) => i == 0 || phase != seen[i - 1]));
        Assert.Empty(game.Errors);

        void Touch(TouchPhase phase, float away, int lastFinger = 0)
        {
            // All fingers are reported before a frame runs. The pinch thus begins as a pinch, with
            // no "Touch Began" from the first finger in between.
            for (var finger = 0; finger <= lastFinger; finger++)
                game.Loop.Window.Report(new PlatformEvent.Pointer(
                    finger, phase, (Screen.Size / 2) + new Vector2(finger == 0 ? away : -away, 0)));
            // The text is read after each of three frames, so that a phase shown for one frame
            // only isn't missed.
            for (var i = 0; i < 3; i++, seen.Add(area.DebugText.Text)) game.Frames(1);
        }
    }

    [Fact]
    public void The_time_in_which_the_frame_rate_was_hidden_is_no_slow_frame()
    {
        using var game = Start();
        void Show(bool isShown)
        {
            var cheat = game.Cheat<CheatFrameRateMonitor>();
            cheat.SetBoolArgument("Enabled", isShown);
            cheat.ApplyCheat();
        }
        Show(true);
        game.Frames(1);
        var monitor = Scenes.All<FrameRateMonitor>().Single();
        // One frame is not enough for a figure yet, so the text is still empty. After the 60
        // frames below it is taken as the yardstick.
        Assert.Equal("", monitor.FramesText.Text);
        game.Frames(60);
        var usual = monitor.FramesText.Text;
        Show(false);
        game.Seconds(20);
        Show(true);
        game.Frames(1);
        // If the 20 hidden seconds were counted as one long frame, the figures would differ from
        // those noted before.
        Assert.Equal(usual, monitor.FramesText.Text);
    }

    [Fact]
    public void The_disk_is_filled_up_to_a_limit_and_emptied()
    {
        using var game = Start();
        var fill = game.Cheat<CheatDiskFill>();
        // 3 << 20 is 3145728 bytes, or 3 MiB.
        fill.Limit = 3 << 20;
        fill.ApplyCheat();
        // So many KB come to about 2 TiB, and their number of bytes doesn't fit into an int. The
        // fill has to stop at Limit all the same.
        fill.SetIntArgument("Block Size KB", int.MaxValue);
        fill.ApplyCheat();
        // The disk is emptied in between, so the sum below is the work of a single fill that
        // starts from nothing with the huge block.
        fill.Press("Clear Disk Fill");
        fill.ApplyCheat();
        Assert.Equal(3 << 20, Directory.GetFiles(Files.DataFolder, "disk_fill_*").Sum(file => new FileInfo(file).Length));
        fill.Press("Clear Disk Fill");
        Assert.Empty(Directory.GetFiles(Files.DataFolder, "disk_fill_*"));
        // buffer_file lies in the same folder but is none of the fill's files, so clearing must
        // leave it alone.
        Assert.True(File.Exists(Path.Combine(Files.DataFolder, "buffer_file")));
    }

    [Fact]
    public void Nobody_is_waited_for_while_one_plays()
    {
        using var game = Start();
        game.Cheat<CheatLoading>().Press("List Waiting Managers");
        // The answer comes in a confirmation window, which gets a second to open.
        game.Seconds(1);
        Assert.Equal("All ready", game.Get<PopupManager>().GetActivePopup<ConfirmationPopup>()!.InformationLabel.GetText());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_uninstalled_game_begins_anew_unless_the_account_is_kept(bool isProtected)
    {
        using var game = Start();
        game.Cheat<CheatScores>().SetIntArgument("Coin", 4321);
        // Applied through the entry in the game's own list, which has to hold the 4321 filled in
        // above.
        game.Get<Tools.Cheats.Access.CheatList>().GetCheatList().OfType<CheatScores>().Single().ApplyCheat();
        game.CloseFor(1); // the cloud has it
        var uninstall = game.Cheat<CheatUninstall>();
        uninstall.SetBoolArgument("Enable Account Protection", isProtected);
        uninstall.ApplyCheat();
        Assert.DoesNotContain("Vel.Session.Info", Preferences.All().Keys); // how often and how long the last player has played
        // The consent window tells that the game has started like a fresh installation, in both
        // cases.
        game.RunUntil(() => game.IsShown("ConsentPopup"), maxSeconds: 30);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Enter();
        // With protection the 4321 coins have to come back. Without it any other number will do,
        // since the check only asks whether it is 4321.
        Assert.Equal(isProtected, Coins(game) == 4321);
        Assert.Empty(game.Errors);
    }

    /// <summary>The coins of everybody who begins, and those that the window names.</summary>
    [Fact]
    public void Nobody_who_begins_anew_is_paid_for_what_lay_on_the_merge_table()
    {
        using var game = Start();
        game.CloseWindows();
        // The visit leaves things on the merge table. Were they paid out at the reset, the coins
        // below would come to more than 3650.
        game.PlayMergeVisit();
        game.Cheat<CheatSoftDataReset>().ApplyCheat();
        game.RunUntil(() => game.IsShown("SoftDataResetPopup"), maxSeconds: 60);
        Assert.Equal(3650, Coins(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>Its jobs would pay once more: whoever begins has none of its tokens.</summary>
    [Fact]
    public void Nobody_who_begins_anew_is_paid_for_an_event_that_they_have_played()
    {
        using var game = Start();
        game.Cheat<CheatEvent>().ApplyCheat();
        game.RunUntil(() => game.Get<MapEventManager>().GetCurrentEventInfo() != null, maxSeconds: 30);
        var (quests, arrived) = (game.Get<EventQuests>(), false);
        // A copy is walked, because completing and claiming may change the quests while the loop
        // runs.
        foreach (var quest in quests.GetPopupQuests().ToList())
        {
            quests.CheatCompleteQuest(quest);
            quests.ClaimQuest(quest, submitRewards: true);
        }

        // There must be tokens to lose, or the 0 at the end would prove nothing.
        Assert.True(game.Count(ExchangeType.Score, ScoreType.EventToken) > 50);
        game.CloseWindows();
        // The reset is to happen away from home, on the event's own map, so the journey there has
        // to be over first.
        game.Get<IExpeditionManager>().StartChangeExpedition(game.Get<MapEventManager>().GetCurrentEventMapName()!, _ => arrived = true);
        game.RunUntil(() => arrived, maxSeconds: 30);
        game.Cheat<CheatSoftDataReset>().ApplyCheat();
        game.RunUntil(() => game.IsShown("SoftDataResetPopup"), maxSeconds: 60);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(1);
        game.Enter();
        game.Seconds(5);
        Assert.Equal((3650, 0), (Coins(game), game.Count(ExchangeType.Score, ScoreType.EventToken)));
        Assert.Null(game.Get<MapEventManager>().GetCurrentEventInfo());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Secrets_stay_covered_in_what_is_copied()
    {
        using var game = Start();
        string[] secrets = ["PelkoUserDetail", "FB_LIMITED_CACHED_NONCE", "AccessToken", "Secret", "Password"];
        foreach (var key in secrets) Preferences.Set(key, "open");
        var text = new List<string>();
        // The listener is in place before the button is pressed. Everything has to arrive as one
        // message, or Assert.Single fails.
        App.LogMessage += line => text.Add(line.Text);
        game.Cheat<CheatPlayerPrefs>().Press("Print and Copy All");
        var all = Assert.Single(text);
        // A covered key keeps its name, with three stars on the next line in place of the value.
        // WispUniqueIdentifier isn't set by this test: the game has stored it itself.
        Assert.All([.. secrets, "WispUniqueIdentifier"], key => Assert.Contains(key + "\n***\n", all, StringComparison.Ordinal));
        // The stars alone aren't enough: the identifier must not turn up under another key either,
        // and the same goes for the installation's key.
        Assert.DoesNotContain(Preferences.GetText("WispUniqueIdentifier"), all, StringComparison.Ordinal);
        Assert.DoesNotContain(Encoding.ASCII.GetString(InstallationSecrets.Current.Key), all, StringComparison.Ordinal);
    }

    [Fact]
    public void Numbers_with_which_nothing_would_come_or_all_would_stand_still_are_refused()
    {
        using var game = Start();
        var speed = game.Cheat<CheatTimeScale>();
        speed.SetFloatArgument("Custom Time Scale: ", 1e9f);
        Assert.Throws<ArgumentException>(speed.ApplyCheat);
        foreach (var (field, number) in new[] { ("Duration As Second", 0), ("Interval As Second", 0), ("BeginRepeatingStage", 12) })
        {
            // A new entry is fetched for each number, so that a refusal is due to the field just
            // set.
            var offer = game.Cheat<CheatChainOffer>();
            offer.SetIntArgument(field, number);
            Assert.StartsWith("The offer needs", Assert.Throws<ArgumentException>(offer.ApplyCheat).Message, StringComparison.Ordinal);
            // A refused offer must leave nothing in the preferences, where a later start could
            // find it.
            Assert.Equal("", Preferences.GetText(ChainOfferManager.CheatCollectionPlayerPrefKey));
        }
        // Start and duration are in minutes: (-90, 60) began 90 minutes ago and ended 30 minutes
        // ago.
        foreach (var (start, duration) in new[] { (0, 0), (10, 0), (-90, 60) }) // the last one is over already
        {
            var season = game.Cheat<CheatGoldPassEventData>();
            season.SetBoolArgument("Override Data", true);
            season.SetIntArgument("Start In Minute", start);
            season.SetIntArgument("Duration As Minute", duration);
            Assert.Throws<ArgumentException>(season.ApplyCheat);
        }

        // After all the refusals time still runs at its usual speed and the game hasn't left its
        // main scene.
        Assert.Equal((1f, true), (Time.Scale, game.IsInMainScene));
        Assert.Empty(game.Errors);
    }

    /// <summary>As soon as the player looks away, the game plans reminders of its own.</summary>
    [Theory]
    [InlineData("Custom")]
    [InlineData("Hour4")]
    [InlineData("Day5")]
    public void A_reminder_comes_when_it_was_ordered(string preset)
    {
        using var game = Start();
        game.Get<NotificationManager>().NotificationEnabled = true;
        var (cheat, reminders) = (game.Cheat<CheatNotification>(), 0);
        // The counter listens before the reminder is ordered, so none can slip by.
        game.Get<SignalBus>().Subscribe<NotificationReceivedSignal>(() => reminders++);
        cheat.Choose("presets", preset);
        cheat.ApplyCheat();
        game.Loop.Window.Report(new PlatformEvent.Focused(false));
        game.Seconds(10);
        // None would mean that the ordered reminder was lost when the window lost its focus; two,
        // that one of the game's own came along.
        Assert.Equal(1, reminders);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Settings_are_found_while_one_types()
    {
        using var game = Start();
        game.Press(Key.F1);
        game.Seconds(1);
        game.Loop.Type("user settings");
        game.Seconds(0.5f);
        var view = game.Get<PopupManager>().GetActivePopup<CheatPopup>()!.CheatView;
        view.Object.GetBelow<InputField>()!.Focus();
        // The name is typed in three pieces with pauses, so the list is filtered anew while the
        // field is in use. Focus and letters have to outlast that.
        game.Loop.Type("RewardedAds");
        game.Loop.Type("Enab");
        game.Seconds(1);
        game.Loop.Type("led");
        game.Seconds(1);
        Assert.Equal("RewardedAdsEnabled", view.Object.GetBelow<InputField>()!.Text);
        var shown = Arguments();
        // Each argument is written as its type name joined to its key. The setting found stands
        // second, behind the first argument of the entry.
        Assert.Equal(nameof(CheatArgumentInfo) + "RewardedAdsEnabled", shown[1]);
        view.SetCheat(view.Cheat!);
        Assert.Equal(shown, Arguments()); // the lines between them, too, when it is chosen once more
        Assert.Empty(game.Errors);

        List<string> Arguments() => [.. view.Cheat!.argumentDictionary.Values.Select(argument => argument.GetType().Name + argument.Key)];
    }

    /// <summary>
    /// Starts on the home island as staff. Tests that need other content or another beginning call
    /// TestGame.Start themselves.
    /// </summary>
    private static TestGame Start() => TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));
    private static int Coins(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Coin);
}
