/*
 * Feeds three tables with doubled keys through the ordinary asset loading and checks which value
 * wins and what is logged. The tables are written as a "collections" bundle into a temporary
 * content folder, loaded side by side with workers on, and awaited by running frames. Only when
 * all three are done are the values and the logged errors compared.
 */
using BrindleCove.Framework.Content.Configuration;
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
                ["Settings"] = """{"Settings":[{"Name":"size","A":"1"},{"Name":"size","A":"2"}]}""",
            });
        using var game = TestLoop.Start(new HeadlessOptions { ContentFolder = content.Folder, UsesWorkers = true });
        SoundAssetCollection? sounds = null;
        Translation? texts = null;
        ConfigurationCollection? settings = null;
        var first = Assets.Load<SoundAssetCollection>("collections", "Sounds", found => sounds = found);
        var second = Assets.Load<Translation>("collections", "Texts", found => texts = found);
        var third = Assets.Load<ConfigurationCollection>("collections", "Settings", found => settings = found);
        // The workers run in real time, so frames are run one by one until all three loads report
        // that they are done.
        Patience.Until(() =>
        {
            game.Frames(1);
            return first.IsDone && second.IsDone && third.IsDone;
        }, "all are read");

        Assert.Equal(("first", "1"), (sounds?.GetSoundAssetByKey("tap")?.AssetName, texts?.Find("a")));
        Assert.Equal(1, settings?.GetIntConfiguration("size", default, 0));
        // The errors are sorted because the workers may finish in any order. The sound table names
        // the asset it drops, "second", while the text table also reports its third entry, whose
        // key is empty.
        Assert.Equal(
            [
                "Same Key -->second", "Setting \"size\" is given twice, the first one counts",
                "Translation --> Same Key -->a  LanguageId-->en", "Translation --> key is null or empty",
            ],
            game.Errors.Order(StringComparer.Ordinal));
    }
}
