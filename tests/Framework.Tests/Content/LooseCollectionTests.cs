/*
 * Reads collections from loose JSON files under dynamicbundles/collections while the static switch
 * IsDynamicLoadEnabled is on. The tests start a framework with the loader bound into it, turn the
 * switch on and ask for a collection by name and type; the answer comes through a callback. A
 * sound file, a broken one and a missing one are tried in turn.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Tests.Framework.Content;

public sealed class LooseCollectionTests
{
    [Fact]
    public void Authors_try_a_collection_without_building_it()
    {
        using var framework = Start();
        // The file bears the collection's name in lower case: "OpeningHours" is looked up as
        // openinghours.json.
        Files.WriteText("dynamicbundles/collections/openinghours.json", """{"ClosedOn":"Monday"}""");
        Files.WriteText("dynamicbundles/collections/settings.json", """{"Settings":[{"Name":"size","A":"1"},{"Name":"size","A":"2"}]}""");
        DynamicCollectionAssetLoader.IsDynamicLoadEnabled = true;

        var loader = framework.Get<DynamicCollectionAssetLoader>();
        OpeningHours? read = null;
        loader.ReadCollection<OpeningHours>("OpeningHours", hours => read = hours);
        // No frame runs between the request and this check, so the callback must have been called
        // before ReadCollection returned.
        Assert.Equal(DayOfWeek.Monday, read?.ClosedOn);

        loader.ReadCollection<ConfigurationCollection>("Settings", settings => Assert.True(settings?.HasKey("size")));
        Assert.Contains("Setting \"size\" is given twice, the first one counts", framework.Game.Errors);
    }

    [Fact]
    public void A_slip_in_a_loose_file_is_told_and_keeps_nobody_waiting()
    {
        using var framework = Start();
        Files.WriteText("dynamicbundles/collections/openinghours.json", """{"ClosedOn":"Monday",,}""");
        DynamicCollectionAssetLoader.IsDynamicLoadEnabled = true;
        List<OpeningHours?> answers = [];
        framework.Get<DynamicCollectionAssetLoader>().ReadCollection<OpeningHours>("OpeningHours", answers.Add);
        // A broken file still gives exactly one answer, and it is null, so a caller that waits for
        // the callback can go on.
        Assert.Null(Assert.Single(answers));
        Assert.Contains("openinghours.json can't be read", Assert.Single(framework.Game.Errors), StringComparison.Ordinal);
    }

    /// <summary>Else no game would start any more before the file is there.</summary>
    [Fact]
    public void A_missing_loose_file_ends_the_game_and_the_next_one_does_without_loose_files()
    {
        using var framework = Start();
        DynamicCollectionAssetLoader.IsDynamicLoadEnabled = true;
        framework.Get<DynamicCollectionAssetLoader>().ReadCollection<OpeningHours>("OpeningHours", _ => Assert.Fail("There is none"));
        // The loader has turned the static switch off itself.
        Assert.Equal((true, false), (framework.Game.Loop.IsQuitting, DynamicCollectionAssetLoader.IsDynamicLoadEnabled));
    }

    private static StartedFramework Start() =>
        new StartedFramework(install: container => container.BindSelf<DynamicCollectionAssetLoader>().AsObject().Single()).UntilReady();

    private sealed class OpeningHours
    {
        public DayOfWeek ClosedOn { get; set; }
    }
}
