using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Support.Headless;

namespace BrindleCove.Tests.Framework.Content;

public sealed class TableMistakeTests
{
    /// <summary>As in play, where tables are read beside the game. Whoever could log nothing there would lose the whole table.</summary>
    [Fact]
    public void A_key_that_stands_twice_is_told_and_keeps_its_first_value()
    {
        using var content = new TestContent()
            .Add("collections", new()
            {
                ["Sounds"] = """{"Sounds":[{"Key":"tap","AssetName":"first"},{"Key":"tap","AssetName":"second"}]}""",
                ["Texts"] = """{"LanguageCode":"en","KeyValueList":[{"Key":"a","Value":"1"},{"Key":"a","Value":"2"},{"Key":""}]}""",
            });
        using var game = TestLoop.Start(new HeadlessOptions { ContentFolder = content.Folder, UsesWorkers = true });
        SoundAssetCollection? sounds = null;
        Translation? texts = null;
        var first = Assets.Load<SoundAssetCollection>("collections", "Sounds", found => sounds = found);
        var second = Assets.Load<Translation>("collections", "Texts", found => texts = found);
        Patience.Until(() =>
        {
            game.Frames(1);
            return first.IsDone && second.IsDone;
        }, "both are read");

        Assert.Equal(("first", "1"), (sounds?.GetSoundAssetByKey("tap")?.AssetName, texts?.Find("a")));
        Assert.Equal(
            ["Same Key -->second", "Translation --> Same Key -->a  LanguageId-->en", "Translation --> key is null or empty"],
            game.Errors.Order(StringComparer.Ordinal));
    }
}
