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
