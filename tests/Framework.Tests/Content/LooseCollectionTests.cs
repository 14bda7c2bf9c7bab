using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Tests.Framework.Content;

public sealed class LooseCollectionTests
{
    [Fact]
    public void Authors_try_a_collection_without_building_it()
    {
        using var framework =
            new StartedFramework(install: container => container.BindSelf<DynamicCollectionAssetLoader>().AsObject().Single());
        framework.UntilReady();
        Files.WriteText("dynamicbundles/collections/openinghours.json", """{"ClosedOn":"Monday"}""");
        Files.WriteText("dynamicbundles/collections/settings.json", """{"Settings":[{"Name":"size","A":"1"},{"Name":"size","A":"2"}]}""");
        DynamicCollectionAssetLoader.IsDynamicLoadEnabled = true;

        var loader = framework.Get<DynamicCollectionAssetLoader>();
        OpeningHours? read = null;
        loader.ReadCollection<OpeningHours>("OpeningHours", hours => read = hours);
        Assert.Equal(DayOfWeek.Monday, read?.ClosedOn);

        loader.ReadCollection<ConfigurationCollection>("Settings", settings => Assert.True(settings?.HasKey("size")));
        Assert.Contains("Setting \"size\" is given twice, the first one counts", framework.Game.Errors);
    }

    private sealed class OpeningHours
    {
        public DayOfWeek ClosedOn { get; set; }
    }
}
