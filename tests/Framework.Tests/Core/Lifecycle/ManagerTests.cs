using System.Collections;

namespace BrindleCove.Framework.Tests.Core.Lifecycle;

public sealed class ManagerTests
{
    [Fact]
    public void A_manager_starts_with_its_content_and_saves_when_the_player_leaves()
    {
        using var framework = new StartedFramework(
            install: container => container.BindSelfAndInterfaces<Almanac>().AsComponent().Single().Eager()).UntilReady();
        var almanac = framework.Get<Almanac>();

        // In the order in which it was asked for, and before it waits for others.
        Assert.Equal(["3 settings", "no Whales", "no bundle", "initialized"], almanac.Diary);

        framework.Game.Minimize(10);
        Assert.Equal("saved", almanac.Diary[^1]);
    }

    [Fact]
    public void One_broken_asset_holds_up_nobody()
    {
        using var framework = new StartedFramework(
            install: container => container.BindSelfAndInterfaces<Clumsy>().AsComponent().Single().Eager()).UntilReady();
        Assert.Contains(framework.Game.Errors, error => error.Contains("ink on the page", StringComparison.Ordinal));
    }

    private sealed class Clumsy : Manager
    {
        public override IReadOnlyList<IService?> GetDependencies() => [];

        protected override IEnumerator PreloadAssets()
        {
            ReadCollection<BrindleCove.Framework.Content.Configuration.ConfigurationCollection>(
                "Settings", _ => throw new InvalidDataException("ink on the page"));
            yield return WaitForAssets();
        }

        protected override IEnumerator InitializeManager()
        {
            SetManagerReady();
            yield break;
        }
    }

    private sealed class Almanac : Manager
    {
        public List<string> Diary { get; } = [];

        public override IReadOnlyList<IService?> GetDependencies() => [];
        public override void SaveData(bool isImmediate) => Diary.Add("saved");

        protected override IEnumerator PreloadAssets()
        {
            ReadCollection<BrindleCove.Framework.Content.Configuration.ConfigurationCollection>(
                "Settings", settings => Diary.Add($"{settings!.versionCode} settings"));
            ReadCollection<BrindleCove.Framework.Content.Configuration.ConfigurationCollection>(
                "Whales", whales => Diary.Add(whales == null ? "no Whales" : "whales"));
            PrefetchAssetBundle("whales", isThere => Diary.Add(isThere ? "bundle" : "no bundle"));
            Assert.True(IsWaitingAnyAsset());
            yield return WaitForAssets();
        }

        protected override IEnumerator InitializeManager()
        {
            Diary.Add("initialized");
            SetManagerReady();
            yield break;
        }
    }
}
