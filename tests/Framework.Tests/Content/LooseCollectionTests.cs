using BrindleCove.Framework.Content.Bundles;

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
        DynamicCollectionAssetLoader.IsDynamicLoadEnabled = true;

        OpeningHours? read = null;
        framework.Get<DynamicCollectionAssetLoader>().ReadCollection<OpeningHours>("OpeningHours", hours => read = hours);
        Assert.Equal(DayOfWeek.Monday, read?.ClosedOn);
    }

    private sealed class OpeningHours
    {
        public DayOfWeek ClosedOn { get; set; }
    }
}
