/*
 * Takes one save through the game's whole list of patches, once version by version and once in a
 * single start that is cut off after one patch after another. Begin creates a played save of an
 * old version, the tests restart it under newer ones, and AssertKept looks for what Play put in.
 * The versions come from VersionPatchesInstaller.Order by way of PatchCases.VersionOf.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Data.Patches;

/// <summary>Somebody who has played since the first version, and a machine that loses power all the time.</summary>
public sealed class LongLivedSaveTests
{
    private static readonly Version Today = Version.Parse(App.Version);
    /// <summary>
    /// Must be one of the listed patch versions, or the first test would not play again after the
    /// resets and AssertKept would find nothing.
    /// </summary>
    private static readonly Version AfterTheLastEarlyReset = new(0, 4, 13);

    [Fact]
    public void A_save_follows_every_version_even_if_the_game_is_killed_after_each()
    {
        using var game = Begin("0.1.0");
        // Sorted, because the list itself is not in rising order: 1.32.0 comes after 1.32.1 there.
        foreach (var version in VersionPatchesInstaller.Order.Select(PatchCases.VersionOf).Order())
        {
            game.Updater.InstalledVersion = version;
            game.Start();
            Assert.Equal(version.ToString(), game.Record<WispCommonData>("Common").Version);
            if (version == AfterTheLastEarlyReset) Play(game);
            // The third number decides: 0.9.10 is closed and 0.7.21 killed. 0.4.13 would be killed
            // too, but what Play has just stored must reach the disk.
            if (version == AfterTheLastEarlyReset || version.Build % 2 == 0) game.Close();
            else game.Kill();
        }

        game.Updater.InstalledVersion = Today;
        game.Start();
        Assert.Equal(
            VersionPatchesInstaller.Order.Select(PatchCases.VersionOf).Order(),
            game.Record<WispAppInfoData>("AppInfo").PatchHistory.Keys.Select(Version.Parse).Order());
        AssertKept(game);
        Assert.Empty(game.Updater.Prompts);
        Assert.Empty(game.Game.Errors);
    }

    /// <summary>All patches in one start, and again and again none of them counts.</summary>
    [Fact]
    public void A_save_that_was_away_for_years_survives_a_kill_between_any_two_patches()
    {
        using var game = Begin("0.5.0");
        var before = File.ReadAllText(game.SaveFile);
        // Version(0, 5) lies below 0.5.0. A stop after 1.32.0 would not come, since that patch has
        // nothing to do here.
        foreach (var last in VersionPatchesInstaller.Order.Select(PatchCases.VersionOf)
            .Where(version => version > new Version(0, 5) && version != new Version(1, 32, 0)))
        {
            game.Updater.StopsAfter = last;
            game.Start(waitUntilReady: false);
            game.Game.Seconds(0.5f);
            Assert.False(game.Data.IsReady());
            game.Kill();
            Assert.Equal(before, File.ReadAllText(game.SaveFile));
        }

        game.Updater.StopsAfter = null;
        game.Start();
        Assert.Equal(Today.ToString(), game.Record<WispCommonData>("Common").Version);
        // Two are older, and 1.32.0 has nothing to do after 1.32.1
        Assert.Equal(53, game.Record<WispAppInfoData>("AppInfo").PatchHistory.Count);
        AssertKept(game);
    }

    private static SavedGame Begin(string version)
    {
        SavedGame game = null!;
        // The lambda reads the variable when it runs, so it must not run before the constructor
        // has returned.
        game = new(container => game.Updater.Fill(container));
        game.Updater.InstalledVersion = Version.Parse(version);
        game.Start();
        Play(game);
        game.Close();
        game.GoOffline();
        game.Updater.InstalledVersion = Today;
        return game;
    }

    private static void Play(SavedGame game)
    {
        AdvancedPlayer.Fill(WispDataConstants.dataDict, game.Data.SetData);
        var common = game.Record<WispCommonData>("Common");
        // Set after the fill, which could otherwise replace both values.
        common.Level = 22;
        common.Version = game.Updater.InstalledVersion.ToString();
        game.Data.SetData("Common", common);
        var quests = game.Record<WispStoryQuestsData>("StoryQuests");
        quests.FinishedQuestsDict.Clear(); // nobody knew it then
        quests.FinishedQuests = [66, 70];
        game.Data.SetData("StoryQuests", quests);
    }

    private static void AssertKept(SavedGame game)
    {
        Assert.Equal(22, game.Record<WispCommonData>("Common").Level);
        // Play does not set this 41 itself; it must match what AdvancedPlayer.Fill stores.
        Assert.Equal(41, game.Record<WispInventoryData>("Inventory").ResourceItem["1002"]);
        Assert.Equal([66, 70], game.Record<WispStoryQuestsData>("StoryQuests").FinishedQuestsDict.Values);
    }
}
