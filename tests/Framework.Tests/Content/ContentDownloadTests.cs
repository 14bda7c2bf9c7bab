/*
 * Plays the fetching of content with a whole started game and a folder that stands for the content
 * server. Publish fills that folder with the bundles greeting and extra, Start begins a game that
 * was shipped with the old greeting only, and Read loads a bundle and runs the loop until its text
 * is there. The device folder lasts through a test, so a second Start finds what the first has
 * fetched. Interceptor can answer a request in the server's place, and null lets it through.
 * Publishing comes before starting.
 */
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Content;

/// <summary>A content server has a newer greeting than the game, and one bundle more.</summary>
public sealed class ContentDownloadTests : IDisposable
{
    private readonly string _server = Directory.CreateTempSubdirectory("cove-server-content-").FullName;
    private readonly DeviceFolder _device = new();

    public void Dispose()
    {
        _device.Dispose();
        Directory.Delete(_server, recursive: true);
    }

    [Fact]
    public void Newer_content_is_fetched_once_and_kept()
    {
        Publish("newer");
        // A setting of "{}" under the plain version makes a start fail, as a test further down
        // shows. That this one gets ready proves that a player's game passes over the key with
        // "-staff".
        using (var first = Start(settings: new() { [Version.Parse(App.Version).ToString(2) + "-staff"] = "{}" })) // not for players
        {
            first.UntilReady();
            Assert.Equal(AssetBundleManagerState.Ready, first.Get<AssetBundleManager>().Status.State);
            Assert.Equal(("newer", "newer"), (Read(first, "greeting"), Read(first, "extra")));
            Assert.True(first.Get<AssetBundleManager>().Status.RealDownloadedFileSize > 0);
            var times = (IReadOnlyDictionary<string, float>)TimerHelper.GetTimesAsExtra(
                includeDetails: ["AssetBundleInit"])["AssetBundleInit_Details"]!;
            Assert.All(["WaitConnectionCheck", "GetDownloaderBundle", "AssetUpdate"], phase => Assert.Contains(phase, times.Keys));
        }

        using var second = Start();
        second.UntilReady();
        Assert.Equal("newer", Read(second, "greeting"));
        // Nothing was downloaded, so the newer greeting came from the device folder that the first
        // game had filled.
        Assert.Equal(0, second.Get<AssetBundleManager>().Status.RealDownloadedFileSize);
    }

    [Fact]
    public void Without_a_connection_the_game_goes_on_with_what_came_last_time()
    {
        Publish("newer");
        using (var first = Start()) first.UntilReady();
        using var second = Start();
        // Set before the loop runs on, so that this start reaches no server at all.
        second.Interceptor = _ => OrderlyHttp.Unreachable;
        second.UntilReady();
        Assert.Equal("newer", Read(second, "greeting"));
    }

    /// <summary>As after somebody has had their game deleted. Until it is fetched anew, the older content has to do.</summary>
    [Fact]
    public void A_game_that_starts_again_without_what_was_fetched_reads_what_came_with_it()
    {
        Publish("newer");
        using var game = Start();
        game.UntilReady();
        Assert.Equal("newer", Read(game, "greeting"));

        QuitHelper.GetInstance().RestartGame("test", "Test");
        // The restart is asked for first, and what was stored goes before the next frames run. The
        // game then begins anew without the fetched bundles.
        StoredPlayer.Wipe();
        var text = "";
        Assets.Load<Greeting>("greeting", "greeting", greeting => text = greeting?.Text);
        // Two frames are enough for the shipped bundle but come before the new download, hence
        // "old" here and "newer" after UntilReady.
        game.Game.Frames(2);
        Assert.Equal("old", text);
        game.UntilReady();
        Assert.Equal("newer", Read(game, "greeting"));
    }

    /// <summary>Else the bar would run backwards after each bundle.</summary>
    [Fact]
    public void What_has_arrived_counts_while_it_is_unpacked()
    {
        Publish("newer");
        using var game = Start();
        var status = game.Get<AssetBundleManager>().Status;
        game.Game.RunUntil(() => status.State == AssetBundleManagerState.UpdatingAssets, 60);
        var (before, shares) = (status.RealDownloadedFileSize, new List<float>());
        while (status.State == AssetBundleManagerState.UpdatingAssets)
        {
            // Noted only in frames where the downloaded size has grown while the state is still
            // UpdatingAssets, which is when bundles are unpacked.
            if (status.RealDownloadedFileSize > before) shares.Add(status.GetProgress());
            game.Game.Frames(1);
        }
        // Assert.All passes on an empty list, so without this line the test would hold even if no
        // such frame was ever seen.
        Assert.NotEmpty(shares);
        Assert.All(shares, share => Assert.Equal(1, share, tolerance: 0.01f)); // both come in the same frame
    }

    [Fact]
    public void What_the_new_index_no_longer_lists_is_deleted()
    {
        Publish("newer");
        using (var first = Start()) first.UntilReady();
        var before = Versions();
        Publish("newest");
        using var second = Start();
        second.UntilReady();
        // The old folders may go only after the game is ready, so it gets a second for it.
        second.Game.Seconds(1);
        Assert.Equal("newest", Read(second, "greeting"));
        Assert.Equal(before.Length, Versions().Length);
        // The same number of folders with no name in common: each old one was replaced, and none
        // was left behind.
        Assert.Empty(before.Intersect(Versions()));
    }

    /// <summary>The first tries fail or bring something damaged.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(99, false)]
    public void A_bundle_is_tried_four_times(int failures, bool arrives)
    {
        Publish("newer");
        using var game = Start();
        var log = RecordingLogger.Add(isMain: false);
        var tries = 0;
        // The count goes up only for requests for extra, because && stops before it for others. It
        // has already gone up when the answer is chosen: tries 1 and 3 bring damaged bytes with
        // 200, tries 2 and 4 a 500. With 3 failures the fourth try gets through, and with 99 it is
        // the last, which is why the log has 500.
        game.Interceptor = request => request.Url.Contains("/extra_", StringComparison.Ordinal) && tries++ < failures
            ? new HttpAnswer(HttpEnd.Finished, tries % 2 == 0 ? 500 : 200, "", "damaged"u8.ToArray(), new Dictionary<string, string>())
            : null;
        var manager = game.Get<AssetBundleManager>();
        game.Game.RunUntil(() => manager.Status.State is AssetBundleManagerState.Ready or AssetBundleManagerState.Error, 60);
        Assert.Equal((arrives, 4), (manager.IsReady(), tries));
        var failure = log.Dev("Cannot load requested bundle").SingleOrDefault();
        // A bundle that arrives leaves no record, so failure is null and so is each value read
        // from it.
        Assert.Equal(arrives ? null : "Internet", failure?.Extra?["internetStatus"]);
        Assert.Equal(arrives ? null : "AssetBundleManager.Internal_GetBundle", failure?.Source);
        Assert.Equal(arrives ? null : (object)500, failure?.Extra?["responseCode"]);
    }

    [Fact]
    public void What_is_not_needed_yet_comes_when_it_is_asked_for()
    {
        Publish("newer", entry =>
        {
            if (entry.Name != "extra") return;
            // Both have to be false to keep extra out of the start: Requirement alone would still
            // let it be fetched ahead, as the next test shows.
            entry.Requirement = entry.PrefetchRequirement = new Requirement((int)RequirementType.AlwaysFalse, 0, 0);
        });
        using var game = Start(container => container.Bind<IRequirementController>().To<NothingHolds>().AsObject().Single());
        game.UntilReady();
        var manager = game.Get<AssetBundleManager>();
        Assert.True(manager.IsDownloadRequired("extra"));
        Assert.Equal(["greeting"], manager.GetAssetBundleNamesWithHash().Keys);
        Assert.Contains("extra", manager.GetNonCachedAssetBundleNamesWithHash().Keys);
        // No frame runs between this and the next line, so the load is still waiting and can be
        // seen in the list. Read then runs the loop until it is done.
        game.Get<IAssetLoader>().LoadAsset<Greeting>("extra", "extra", _ => { });
        Assert.Equal(["extra"], manager.GetLoadingBundleRequirements().Keys);
        Assert.Equal("newer", Read(game, "extra"));
        Assert.False(manager.IsDownloadRequired("extra"));
        Assert.Equal((true, false), (manager.IsBundleCached("extra"), manager.IsStreamingHaveBundle("extra")));
        Assert.Empty(manager.GetLoadingBundleRequirements());
        // A bundle that no index knows still calls back, with null. Otherwise Read would wait in
        // vain.
        Assert.Null(Read(game, "nowhere"));
    }

    /// <summary>Nobody is kept from playing by what they need only later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_fetched_ahead_comes_before_play_if_it_can(bool isMissing)
    {
        Publish("newer", entry =>
        {
            // PrefetchRequirement stays as it was published, so extra isn't needed for the start
            // but is fetched during it if the server can be reached.
            if (entry.Name == "extra") entry.Requirement = new Requirement((int)RequirementType.AlwaysFalse, 0, 0);
        });
        using var game = Start(container => container.Bind<IRequirementController>().To<NothingHolds>().AsObject().Single());
        game.Interceptor = request =>
            isMissing && request.Url.Contains("/extra_", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null;
        game.UntilReady();
        Assert.Equal(isMissing, game.Get<AssetBundleManager>().IsDownloadRequired("extra"));
    }

    /// <summary>The network changes just when it is known what has to be fetched.</summary>
    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "extra greeting")]
    public void A_start_that_needs_more_waits_to_hear_whether_it_is_online(bool isOnline, string missed)
    {
        Publish("newer");
        using var game = Start();
        var log = RecordingLogger.Add(isMain: false);
        var status = game.Get<AssetBundleManager>().Status;
        // The signal comes in the middle of the start. Cutting the network and asking for a new
        // check right here puts the change between finding out what is needed and fetching it.
        game.Project.Signals.Subscribe<AssetBundleManager.StatusInfo>(_ =>
        {
            if (status.State != AssetBundleManagerState.CheckingAssets) return;
            if (!isOnline) game.Interceptor = _ => OrderlyHttp.Unreachable;
            game.Get<ConnectionManager>().CheckInternetConnection(resetState: true);
        });
        game.Game.RunUntil(() => status.State is AssetBundleManagerState.Ready or AssetBundleManagerState.Error, 60);
        Assert.Equal(isOnline, status.State == AssetBundleManagerState.Ready);
        var failure = log.Dev("Bundle download required. No internet connection").SingleOrDefault();
        // When online there is no record, and the empty list joins to "". When offline the record
        // names both bundles, as neither could be fetched.
        Assert.Equal(missed, string.Join(' ', failure?.Extra?["requiredBundles"] as List<string> ?? []));
    }

    [Fact]
    public void A_deleted_bundle_is_fetched_anew()
    {
        Publish("newer");
        using var game = Start();
        game.UntilReady();
        var manager = game.Get<AssetBundleManager>();
        Assert.Equal("newer", Read(game, "greeting"));
        // Read has loaded the bundle, so it is let go before its files are deleted.
        manager.UnloadUnusedAssetBundles();
        Assert.True(manager.DeleteAssetBundle("greeting"));
        Assert.Equal((false, true), (manager.IsBundleCached("greeting"), manager.IsBundleCached("extra")));
        // Nobody starts the game anew here. Asking for the deleted bundle is enough to fetch it
        // again.
        Assert.Equal("newer", Read(game, "greeting"));
        Assert.True(manager.IsBundleCached("greeting"));
    }

    [Fact]
    public void A_bundle_gets_what_it_needs_also_if_that_waits_behind_it()
    {
        Publish("newer", entry =>
        {
            entry.Requirement = entry.PrefetchRequirement = new Requirement((int)RequirementType.AlwaysFalse, 0, 0);
            if (entry.Name == "extra") entry.Dependencies = ["greeting"];
        });
        using var game = Start(container => container.Bind<IRequirementController>().To<NothingHolds>().AsObject().Single());
        game.UntilReady();
        var here = new List<string>();
        // The order matters: extra is asked for first, and the greeting it depends on stands
        // behind it in the queue. If extra just waited for its turn to end, neither would arrive.
        foreach (var name in new[] { "extra", "greeting" })
        {
            game.Get<AssetBundleManager>().PrefetchAssetBundle(name, isHere =>
            {
                if (isHere) here.Add(name);
            });
        }
        game.Game.RunUntil(() => here.Count == 2);
        Assert.False(game.Get<AssetBundleManager>().Status.IsDownloadQueueFailed);
    }

    [Fact]
    public void An_index_can_write_nowhere_else()
    {
        Publish("newer", entry =>
        {
            // Bundles lie in a folder per version below "bundles". Two steps up from there lead to
            // the device folder itself, which is where the last line looks.
            if (entry.Name == "extra") entry.Name = "../../elsewhere";
        });
        using var game = Start();
        game.UntilReady();
        // One entry with such a name doesn't keep the other bundles from being fetched.
        Assert.Equal("newer", Read(game, "greeting"));
        Assert.False(Directory.Exists(Path.Combine(_device.Path, "elsewhere")));
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("newest")]
    public void A_start_that_cannot_learn_which_content_counts_says_so(string setting)
    {
        Publish("newer");
        using var game = Start(settings: new() { [Version.Parse(App.Version).ToString(2)] = setting });
        var log = RecordingLogger.Add(isMain: false);
        var status = game.Get<AssetBundleManager>().Status;
        // Neither "{}" nor "newest" names an index that was published. The start has to end in
        // Error and not carry on with the shipped content.
        game.Game.RunUntil(() => status.State == AssetBundleManagerState.Error, 60);
        Assert.Single(log.Dev("Cannot found main downloader hash"));
        Assert.Equal(ServiceState.Failed, game.Get<AssetBundleManager>().ServiceState);
    }

    [Fact]
    public void Where_the_server_names_no_content_that_of_the_build_counts()
    {
        Publish("newer");
        // The part after the last underscore of the index's file name is its hash. Single holds
        // because Publish leaves one index only.
        var index = Path.GetFileNameWithoutExtension(Directory.GetFiles(_server, "android-assetdownloader_*").Single());
        // The empty setting names no content, so the hash that the build carries in
        // EmbeddedBundleConfig has to lead to the index.
        using var game = Start(
            settings: new() { [Version.Parse(App.Version).ToString(2)] = "" },
            look: content => content.Add("resources", new() { ["EmbeddedBundleConfig"] = index[(index.LastIndexOf('_') + 1)..] }));
        game.UntilReady();
        Assert.Equal("newer", Read(game, "greeting"));
    }

    [Fact]
    public void A_start_that_has_lost_the_content_of_the_last_one_asks_for_the_latest()
    {
        Publish("newer");
        using (var first = Start()) first.UntilReady();
        // Only the bundles go. The rest of what the first game stored on the device stays.
        Directory.Delete(Path.Combine(_device.Path, "bundles"), recursive: true);
        var nothing = new Dictionary<string, string> { [Version.Parse(App.Version).ToString(2)] = "{}" };
        Assert.Equal("Cannot found main downloader hash", FailureOf(isOnline: true).Text);
        var failure = FailureOf(isOnline: false);
        Assert.Equal(("Cannot found latest main downloader hash", "AssetBundleManager.InitNormalMode"), (failure.Text, failure.Source));

        // Starts a game on the same device folder, runs it into Error and returns the last record
        // that begins with "Cannot found". Its text tells the two cases apart: online the server's
        // setting is no use, offline not even the latest hash can be asked for.
        RecordingLogger.Record FailureOf(bool isOnline)
        {
            using var game = Start(settings: nothing);
            if (!isOnline) game.Interceptor = _ => OrderlyHttp.Unreachable;
            var log = RecordingLogger.Add(isMain: false);
            var status = game.Get<AssetBundleManager>().Status;
            game.Game.RunUntil(() => status.State == AssetBundleManagerState.Error, 60);
            return log.Records.Last(record => record.Text.StartsWith("Cannot found", StringComparison.Ordinal));
        }
    }

    [Fact]
    public void A_shipped_bundle_that_another_program_holds_is_fetched_anew_and_told()
    {
        // The same greeting as the shipped one, so what is fetched here can't come from a
        // difference in content.
        Publish("old");
        var shipped = "";
        using var game = Start(look: content => shipped = content.Folder);
        var log = RecordingLogger.Add(isMain: false);
        // FileShare.None keeps the game from reading the shipped file, and the file stays held
        // until the start is over.
        using (File.Open(Path.Combine(shipped, "greeting", "greeting.json"), FileMode.Open, FileAccess.Read, FileShare.None))
            game.UntilReady();
        Assert.Single(log.Dev("Shipped bundles can't be compared, so they are fetched anew"));
        // A greeting folder below "bundles" shows that it was downloaded, as the shipped one lies
        // in another folder.
        Assert.Single(Directory.GetDirectories(Path.Combine(_device.Path, "bundles"), "greeting", SearchOption.AllDirectories));
        Assert.Equal("old", Read(game, "greeting"));
    }

    private string[] Versions() =>
        [.. Directory.GetDirectories(Path.Combine(_device.Path, "bundles")).Select(folder => Path.GetFileName(folder)!)];

    /// <summary>
    /// Puts both bundles with the given text on the server. The describe callback may change an
    /// entry of the index, such as its name, requirements or dependencies, before the game sees it.
    /// </summary>
    private void Publish(string greeting, Action<AssetDownloader>? describe = null)
    {
        using var content = Greet(new TestContent(), greeting);
        content.Add("extra", new() { ["extra"] = $$"""{"Text":"{{greeting}}"}""" });
        BundlePublisher.Publish(content.Folder, _server, describe);
        // Publishing twice would leave two indexes in the folder. All but the one written last are
        // deleted.
        foreach (var index in Directory.GetFiles(_server, "android-assetdownloader_*").OrderBy(File.GetLastWriteTimeUtc).SkipLast(1))
            File.Delete(index);
    }

    /// <summary>
    /// The old greeting is put in first, then look may add to the shipped content or note its
    /// folder. It runs while the content is being made, so what it adds is there when the game
    /// starts.
    /// </summary>
    private StartedFramework Start(
        Action<Container>? install = null, Dictionary<string, string>? settings = null, Action<TestContent>? look = null) => new(
        _device.Path, content: content =>
        {
            Greet(content, "old");
            look?.Invoke(content);
        }, install: install,
        backend: new BackendOptions { ContentFolder = _server, Settings = settings ?? [] });

    private static TestContent Greet(TestContent content, string greeting) =>
        content.Add("greeting", new() { ["greeting"] = $$"""{"Text":"{{greeting}}"}""" });

    private static string? Read(StartedFramework game, string bundle)
    {
        // Whether the callback came is kept apart from the text, since null is a valid result and
        // would otherwise look like waiting.
        var (isDone, text) = (false, default(string));
        game.Get<IAssetLoader>().LoadAsset<Greeting>(bundle, bundle, greeting => (isDone, text) = (true, greeting?.Text));
        game.Game.RunUntil(() => isDone);
        return text;
    }

    private sealed class Greeting
    {
        public string Text = "";
    }

    /// <summary>
    /// Says no to any requirement it is asked about, but is ready at once, so that the start
    /// doesn't wait for it.
    /// </summary>
    private sealed class NothingHolds : IRequirementController
    {
        public bool IsReady() => true;
        public bool CheckRequirement(Requirement requirement) => false;
        public string ToString(Requirement requirement) => "";
    }
}
