/*
 * Starts the game against a bundle server that is only a folder on the disk. A test changes a copy
 * of the game's content, lets BundlePublisher write it to a DeviceFolder, and hands that path to
 * TestGame as options.Bundles. The changes have to be made before Publish, and Publish has to run
 * before the start, since the game compares what it finds there with what it came with. Two tests
 * also cut off a single bundle through an interceptor, to see what the player is told and that a
 * second try works.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Start;

public sealed class ContentServerTests
{
    /// <summary>Only what has changed is fetched, and the player sees it.</summary>
    [Fact]
    public void The_game_starts_with_newer_texts_from_a_server()
    {
        using var server = new DeviceFolder();
        using var newer =
            new TestContent(new Dictionary<string, Dictionary<string, string>> { ["en"] = new() { ["quest.1141"] = "A chest from afar" } });
        using var content = new TestContent(ContentFolder.Find());
        var texts = Path.Combine(content.Folder, "translation_en");
        // The old texts must go first, because Directory.Move throws if its target exists. After
        // that the copy has only the one English text of the other folder.
        Directory.Delete(texts, recursive: true);
        Directory.Move(Path.Combine(newer.Folder, "translation_en"), texts);
        content.Add("far_island", new() { ["far_island"] = "{}" });
        BundlePublisher.Publish(content.Folder, server.Path, bundle =>
        {
            // With a requirement of AlwaysFalse the start doesn't need this bundle, so the game
            // gets to Ready although requests for it fail. It takes the explicit prefetch further
            // down to ask for it.
            if (bundle.Name == "far_island")
                bundle.Requirement = bundle.PrefetchRequirement = new Requirement((int)RequirementType.AlwaysFalse, 0, 0);
        });

        // The interceptor reads this variable at each request, so changing it later repairs the
        // connection of the running game without a new start.
        var isBroken = true;
        using var game = TestGame.Start(options =>
        {
            options.Bundles = server.Path;
            options.Interceptor = request =>
                isBroken && request.Url.Contains("/far_island", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null;
        });
        var manager = game.Get<AssetBundleManager>();
        Assert.Equal(AssetBundleManagerState.Ready, manager.Status.State);
        Assert.Equal("A chest from afar", game.Get<LocalizationManager>().GetLocalizedString("quest.1141"));
        // At least one byte shows that the new texts really came over the wire. The upper bound
        // shows that unchanged bundles were not fetched with them.
        Assert.InRange(manager.Status.RealDownloadedFileSize, 1, 5_000_000);
        Assert.Empty(game.Errors);

        // Every finished prefetch adds its result here, so the count tells when one is over and
        // the order tells which one failed: false while the server can't be reached, then true.
        var answers = new List<bool>();
        manager.PrefetchAssetBundle("far_island", answers.Add);
        game.RunUntil(() => answers.Count == 1);
        game.Seconds(1);
        Assert.True(game.IsShown("DownloadingPopup")); // it says that something is missing, until the player has read it
        game.Press(Key.Escape);
        game.Seconds(1);
        isBroken = false;
        manager.PrefetchAssetBundle("far_island", answers.Add);
        game.RunUntil(() => answers.Count == 2);
        game.Seconds(1);
        Assert.Equal([false, true], answers);
        Assert.False(game.IsShown("DownloadingPopup"));
    }

    /// <summary>The build leaves notes in the folders of its bundles, and players get these without them.</summary>
    [Fact]
    public void Nobody_fetches_what_came_with_the_game()
    {
        using var server = new DeviceFolder();
        using var content = new TestContent(ContentFolder.Find());
        Add(content);
        // Only the published copy gets this note, while the game's own content gets the same
        // bundle without it. If notes counted as content, the two would differ and the bundle
        // would be requested.
        File.WriteAllText(Path.Combine(content.Folder, "far_island", ".made-from"), "the code of that day");
        BundlePublisher.Publish(content.Folder, server.Path, BundlePublisher.DescribeNeeds);
        using var game = TestGame.Start(options => (options.Bundles, options.Content) = (server.Path, Add));
        Assert.DoesNotContain(game.Loop.Http.Requests, request => request.Url.Contains("/far_island", StringComparison.Ordinal));
        Assert.Empty(game.Errors);

        static void Add(TestContent content) => content.Add("far_island", new() { ["far_island"] = "{}" });
    }

    /// <summary>The loading screen shows icons before any are fetched, and at the second start none are.</summary>
    [Fact]
    public void A_new_icon_from_a_server_is_there_at_every_start()
    {
        using var server = new DeviceFolder();
        using var content = new TestContent(ContentFolder.Find());
        var icons = JsonNode.Parse(File.ReadAllText(Path.Combine(content.Folder, "icons", "icons.json")))!;
        // A JsonNode can have only one parent, so putting the same node under a second name would
        // throw. The clone gives the new icon the picture data of the apple.
        icons["sprites"]!["apple-from-afar"] = icons["sprites"]!["apple"]!.DeepClone();
        content.Add("icons", new() { ["icons"] = icons.ToJsonString() })
            .AddRow("icons", new("icons", BundleRowKind.Atlas) { File = "icons.json" });
        BundlePublisher.Publish(content.Folder, server.Path, BundlePublisher.DescribeNeeds);

        using var game = TestGame.Start(options => options.Bundles = server.Path);
        Assert.NotNull(Pictures.FindIcon("apple-from-afar"));
        // The second look comes after a restart, so the icon has to be found from what the first
        // start has stored.
        game.CloseFor(60);
        Assert.NotNull(Pictures.FindIcon("apple-from-afar"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody waits for texts that they don't read.</summary>
    [Fact]
    public void Another_language_is_fetched_when_the_player_chooses_it()
    {
        using var server = new DeviceFolder();
        using var newer = new TestContent(
            new Dictionary<string, Dictionary<string, string>> { ["de"] = new() { ["quest.1141"] = "Eine Kiste von weit her" } });
        using var content = new TestContent(ContentFolder.Find());
        var texts = Path.Combine(content.Folder, "translation_de");
        Directory.Delete(texts, recursive: true);
        Directory.Move(Path.Combine(newer.Folder, "translation_de"), texts);
        BundlePublisher.Publish(content.Folder, server.Path, BundlePublisher.DescribeNeeds);

        var isBroken = true;
        using var game = TestGame.Start(options =>
        {
            options.Bundles = server.Path;
            options.Interceptor = request =>
                isBroken && request.Url.Contains("/translation_de", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null;
        });
        var (manager, language) = (game.Get<AssetBundleManager>(), game.Get<LocalizationManager>());
        // The game has started in English and knows of newer German texts, but has left them on
        // the server.
        Assert.True(manager.IsDownloadRequired("translation_de"));

        language.ChangeLanguage("de");
        game.RunUntil(() => manager.Status.IsDownloadQueueFailed);
        game.Seconds(1);
        Assert.True(game.IsShown("DownloadingPopup"));
        // The language changes only once its texts are there. A failed download leaves the player
        // with the one they can read.
        Assert.Equal("en", language.ActiveLanguage);
        game.Press(Key.Escape);
        game.Seconds(1);

        isBroken = false;
        // The choice is made anew after the failure. The text then proves that the fetched bundle
        // is used and not the one that came with the game.
        language.ChangeLanguage("de");
        game.RunUntil(() => language.ActiveLanguage == "de");
        Assert.Equal("Eine Kiste von weit her", language.GetLocalizedString("quest.1141"));
    }
}
