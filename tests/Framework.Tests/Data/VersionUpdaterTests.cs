/*
 * Starts closed games whose save bears a chosen version and follows what the updater does with it.
 * SavedBy makes the save, Add registers patches that note their run in _ran and then succeed, fail
 * or throw, and Start sets the updater going. The tests then compare the patches that ran, the
 * prompts, the noted losses and the files left behind. The last one leaves patches aside and
 * checks the server's limits on the installed version.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data;

public sealed class VersionUpdaterTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;

    /// <summary>
    /// Versions in the order in which their patches ran. xUnit makes a new instance for each case,
    /// so it begins empty.
    /// </summary>
    private readonly List<string> _ran = [];

    [Fact]
    public void A_save_goes_through_the_patches_it_still_needs_in_their_order()
    {
        using var game = SavedBy("1.31.3");
        game.Updater.InstalledVersion = new(1, 33, 8);
        // Added out of order on purpose. The save is at 1.31.3, so 1.31.0 and 1.31.1 are behind
        // it, and 1.40.0 lies beyond the installed 1.33.8. That limit itself still counts, so
        // 1.33.8 runs.
        foreach (var version in new[] { "1.31.1", "1.32.1", "1.31.0", "1.33.5", "1.33.8", "1.40.0" }) Add(game, version);
        game.Start();

        Assert.Equal(["1.32.1", "1.33.5", "1.33.8"], _ran);
        // Each entry has the patch's version as its key and the save's version before that patch
        // as its value. The chain 1.31.3, 1.32.1, 1.33.5 shows that the save's version moves on
        // after each patch, not once at the end.
        var history = game.Record<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO).PatchHistory;
        Assert.Equal(["1.32.1 from 1.31.3", "1.33.5 from 1.32.1", "1.33.8 from 1.33.5"],
            history.Select(entry => $"{entry.Key} from {entry.Value.DataVersion}"));
        Assert.Equal("1.33.8", game.Record<WispCommonData>(Common).Version);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_patch_that_fails_leaves_the_save_as_it_was(bool throws, bool hasEmptyCloud)
    {
        using var game = SavedBy("1.0.0");
        if (hasEmptyCloud)
        {
            game.User.PelkoStatus = PelkoStatus.Online;
            game.Cloud.BeginEmpty();
        }
        Add(game, "1.1.0");
        // The middle patch fails: the one before it has already changed the data in memory, and
        // the one after it must not run.
        Add(game, "1.2.0", fails: true, throws);
        Add(game, "1.3.0");
        var before = File.ReadAllText(game.SaveFile);
        // The failed patch ends in a prompt, so the test plays a fixed time instead of waiting for
        // the game to be ready.
        game.Start(waitUntilReady: false);
        game.Game.Seconds(2);

        Assert.Equal(["1.1.0", "1.2.0"], _ran);
        Assert.Equal(["the save can't be updated"], game.Updater.Prompts);
        Assert.False(game.Get<Losses>().IsNoted(Loss.Save));
        game.Close();
        // Compared only after closing, so a save written on the way out would be noticed too.
        Assert.Equal(before, File.ReadAllText(game.SaveFile));
    }

    /// <summary>A mended patch could still save it, wherever it was found.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_save_that_cannot_be_patched_is_kept(bool isFileDamaged)
    {
        using var game = SavedBy("1.0.0");
        // With the main file unreadable, the save of 1.0.0 must come from another copy on the
        // device.
        if (isFileDamaged) File.WriteAllText(game.SaveFile, "no save at all");
        Add(game, "1.1.0", fails: true);
        game.Start(waitUntilReady: false);
        game.Game.Seconds(2);

        var kept = Assert.Single(Directory.GetFiles(Path.Combine(game.Folder, "Damaged"), "last_*"));
        // The kept copy still bears 1.0.0, so it is the save from before the patch and can be
        // patched again.
        Assert.Equal("1.0.0", SaveJson.Read<PelkoDataModel>(JsonSupport.Decrypt(File.ReadAllText(kept))).Common.Version);
    }

    /// <summary>The window of the failed patch says nothing of it, so the next start does.</summary>
    [Fact]
    public void A_save_in_the_cloud_takes_the_place_of_one_that_cannot_be_patched()
    {
        using var game = SavedBy("1.0.0");
        game.User.PelkoStatus = PelkoStatus.Online;
        game.Cloud.BeginEmpty();
        // The cloud's save differs from the local one in its device and its level, 7 against 20,
        // so the level tells afterwards which of them was taken.
        game.Cloud.Records![WispDataConstants.WISPDATA_KEYWORD_APPINFO] = new WispAppInfoData { LastDevice = "another" };
        ((WispCommonData)game.Cloud.Records[Common]).Level = 7;
        Add(game, "1.1.0", fails: true);
        game.Start();
        game.Game.Seconds(2);
        Assert.Equal(7, SaveJson.Read<PelkoDataModel>(game.Document()).Common.Level);
        Assert.True(game.Get<Losses>().IsNoted(Loss.Save));
    }

    [Fact]
    public void A_save_that_cannot_be_patched_follows_its_player_to_their_new_account()
    {
        using var game = SavedBy("1.0.0");
        game.User.IsOfflineStart = true;
        Add(game, "1.1.0", fails: true);
        game.Start(waitUntilReady: false);
        game.Game.Seconds(2);
        // The user has the new id before the signal is fired, so whoever hears it finds the new
        // account in place.
        game.User.AppUserId = "99.cove";
        game.Project.Signals.Fire(new RealUserCreatedSignal("17.cove", "99.cove"));

        Assert.Equal("1.0.0", SaveJson.Read<PelkoDataModel>(game.Document()).Common.Version);
    }

    [Theory]
    [InlineData("nothing", false)]
    [InlineData("an unreadable setting", false)]
    [InlineData("unreadable versions", false)]
    [InlineData("a minimum", true)]
    [InlineData("this version", true)]
    [InlineData("this version above level 20", false)]
    [InlineData("this version above level 19", true)]
    public void Who_may_not_play_on_with_this_version_is_told_so(string forbidden, bool isTold)
    {
        // The save is at level 20. A row for this version with minLevel 20 lets the player go on
        // and one with 19 doesn't, so the level must be above the limit. Settings or versions that
        // can't be read keep nobody out.
        using var game = SavedBy("1.0.0");
        var installed = game.Updater.InstalledVersion;
        game.Updater.Constraints = forbidden switch
        {
            "an unreadable setting" => null,
            "unreadable versions" =>
                new() { minVer = "0.1", forbiddenVer = ["soon"], conditionedVersionConstraints = [new() { version = "1.x" }] },
            "a minimum" => new() { minVer = "2.0" },
            "this version" => new() { minVer = "0.1", forbiddenVer = [installed.ToString()] },
            "this version above level 20" => Above(20),
            "this version above level 19" => Above(19),
            _ => new() { minVer = "0.1" },
        };
        game.Start(waitUntilReady: false);
        game.Game.Seconds(2);

        Assert.Equal(isTold ? ["update the game"] : [], game.Updater.Prompts);
        Assert.Equal(!isTold, game.Data.IsReady());

        // As the server says it. Only the first row for this version counts.
        VersionConstraints Above(int level) => JsonSupport.LoadFromString<VersionConstraints>($$"""
            {"minVer":"0.1","conditionedVersionConstraints":[
                {"version":"0.1","minLevel":1},{"version":"{{installed}}","minLevel":{{level}}},{"version":"{{installed}}","minLevel":1}]}
            """);
    }

    /// <summary>A closed game at level 20 whose save was last played with this version.</summary>
    private static SavedGame SavedBy(string version)
    {
        // The first start makes a save, and closing puts the changed version and level into its
        // file. The game is offline from then on, so tests that need the cloud set the user online
        // themselves.
        var game = new SavedGame().Start();
        var record = game.Record<WispCommonData>(Common);
        (record.Version, record.Level) = (version, 20);
        game.Data.SetData(Common, record);
        game.Close();
        game.GoOffline();
        return game;
    }

    /// <summary>
    /// The version is noted before the outcome is decided, so patches that fail or throw appear in
    /// _ran as well.
    /// </summary>
    private void Add(SavedGame game, string version, bool fails = false, bool throws = false) =>
        game.Updater.Patches.Add(new Patch(Version.Parse(version), () =>
        {
            _ran.Add(version);
            if (throws) throw new InvalidOperationException("broken patch");
            return !fails;
        }));

    private sealed class Patch(Version version, Func<bool> run) : VersionPatchBase
    {
        public override Version PatchVersion => version;

        /// <summary>
        /// Waits a frame first, so an exception comes from within the running routine and not from
        /// the call that made it. Failure has no signal of its own: the routine ends without
        /// calling success.
        /// </summary>
        public override IEnumerator UpdateRoutine(Action success)
        {
            yield return null;
            if (run()) success();
        }
    }
}
