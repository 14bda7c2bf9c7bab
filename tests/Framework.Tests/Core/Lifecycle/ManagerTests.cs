/*
 * Checks how a Manager starts, fails and saves, using small managers that the tests bind into the
 * container. A manager first runs PreloadAssets, then InitializeManager, and counts as ready once
 * it has called SetManagerReady. SaveData is called when the player leaves the game. The tests
 * read the outcome from a diary, the service state, the reported errors or the saved document.
 */
using System.Collections;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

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
        // UntilReady is half of the test: it can only return if the exception in the callback
        // didn't leave the manager waiting for its assets.
        using var framework = new StartedFramework(
            install: container => container.BindSelfAndInterfaces<Clumsy>().AsComponent().Single().Eager()).UntilReady();
        Assert.Contains(framework.Game.Errors, error => error.Contains("ink on the page", StringComparison.Ordinal));
    }

    [Fact]
    public void Without_the_table_that_it_needs_a_manager_fails()
    {
        using var framework = new StartedFramework(
            install: container => container.BindSelfAndInterfaces<Whaler>().AsComponent().Single().Eager());
        // Waits for any final state, because a manager that fails would never become ready.
        framework.Game.RunUntil(() => framework.Get<Whaler>().ServiceState.IsTerminalState(), maxSeconds: 30);
        Assert.Equal(ServiceState.Failed, framework.Get<Whaler>().ServiceState);
    }

    [Fact]
    public void One_that_cannot_save_does_not_keep_the_game_from_being_saved()
    {
        using var game = new SavedGame(container => container.BindSelf<Forgetful>().AsComponent().Eager()).Start();
        game.Game.RunUntil(() => game.Get<Forgetful>().IsReady());
        game.Data.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, new WispCommonData { Level = 6 });
        // The exception is wanted only for the save that minimizing sets off, so it is switched
        // off again right after it. The level of 6 must be in the document all the same.
        game.Get<Forgetful>().HasLostNotes = true;
        game.Game.Window.Minimize();
        game.Game.Frames(1);
        game.Get<Forgetful>().HasLostNotes = false;
        Assert.Equal(6, SaveJson.Read<PelkoDataModel>(game.Document()).Common.Level);
    }

    private sealed class Forgetful : Manager
    {
        public bool HasLostNotes { get; set; }

        protected override bool IsUseAssetLoader => false;

        public override void SaveData(bool isImmediate)
        {
            if (HasLostNotes) throw new InvalidOperationException("Where are my notes?");
        }
    }

    /// <summary>
    /// The content has no table of this name. ReadNeededTable therefore makes Whaler fail, whereas
    /// ReadCollection just hands null to Almanac.
    /// </summary>
    [ContentTable("Whales")]
    private sealed class Whales;

    private sealed class Whaler : Manager
    {
        public override IReadOnlyList<IService?> GetDependencies() => [];
        protected override IEnumerator PreloadAssets() => ReadNeededTable<Whales>(_ => { });
    }

    private sealed class Clumsy : Manager
    {
        public override IReadOnlyList<IService?> GetDependencies() => [];

        protected override IEnumerator PreloadAssets()
        {
            // The collection itself is there, and only the callback throws. WaitForAssets still
            // has to come to an end.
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
            // The calls above only ask for content and return at once, so something must still be
            // open here. WaitForAssets then holds back InitializeManager until all three have
            // answered.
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
