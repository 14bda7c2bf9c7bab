using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Support.Saves;

namespace BrindleCove.Game.Tests.Start;

public sealed class ContentServerTests
{
    /// <summary>Only what has changed is fetched, and the player sees it.</summary>
    [Fact]
    public void The_game_starts_with_newer_texts_from_a_server()
    {
        using var server = new DeviceFolder();
        using var newer = new TestContent(new Dictionary<string, Dictionary<string, string>> { ["en"] = new() { ["quest.1141"] = "A chest from afar" } });
        using var content = new TestContent(ContentFolder.Find());
        var texts = Path.Combine(content.Folder, "translation_en");
        Directory.Delete(texts, recursive: true);
        Directory.Move(Path.Combine(newer.Folder, "translation_en"), texts);
        BundlePublisher.Publish(content.Folder, server.Path);

        using var game = TestGame.Start(options => options.Bundles = server.Path);
        var manager = game.Get<AssetBundleManager>();
        Assert.Equal(AssetBundleManagerState.Ready, manager.Status.State);
        Assert.Equal("A chest from afar", game.Get<LocalizationManager>().GetLocalizedString("quest.1141"));
        Assert.InRange(manager.Status.RealDownloadedFileSize, 1, 5_000_000);
        Assert.Empty(game.Errors);
    }
}
