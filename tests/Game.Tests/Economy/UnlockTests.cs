/*
 * Covers what the game remembers of unlocked items, lifted fog and features already introduced,
 * and how it explains a feature that is still locked. The tests write to a manager, then restart
 * the game, show a popup or forget a map, and ask again. After a restart the managers are fetched
 * anew, so the answers come from the game that runs now.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Economy;

public sealed class UnlockTests
{
    [Fact]
    public void What_is_noted_of_a_map_goes_with_it_and_only_with_it()
    {
        using var game = new EconomyGame().Start();
        var unlocks = game.Get<UnlockManager>();
        // One map's name begins with the other's, so removing by a plain prefix would take the
        // second map's data along.
        var spring = Item("Event_Spring");
        var second = Item("Event_Spring_2");
        unlocks.SetMapItemUnlocked(spring);
        unlocks.SetMapItemUnlocked(second);
        foreach (var map in (string[])["Event_Spring", "Event_Spring_2"]) unlocks.SetFogLifted(map);
        unlocks.SetUnlocked("Clan", "ClanJoinReward");
        game.Close().Start();

        unlocks = game.Get<UnlockManager>();
        // The result tells whether there was something to remove, so the second call for the same
        // map returns false.
        Assert.True(unlocks.RemoveMapData("Event_Spring"));
        Assert.False(unlocks.RemoveMapData("Event_Spring"));
        Assert.Equal((false, false), (unlocks.IsMapItemUnlocked(spring), unlocks.IsFogLifted("Event_Spring")));
        Assert.Equal((true, true), (unlocks.IsMapItemUnlocked(second), unlocks.IsFogLifted("Event_Spring_2")));
        Assert.True(unlocks.IsUnlocked("Clan", "ClanJoinReward"));
    }

    [Fact]
    public void An_island_that_is_forgotten_lies_in_its_fog_again()
    {
        const string Island = "TreasureIsland";
        using var game = TestGame.Start(options => options.Island = Island);
        game.Get<ICloudManager>().LiftForGood(0.1f, () => { });
        game.CloseFor(60);
        Assert.True(game.Get<CloudsController>().IsLifted);
        // The fog is looked at after one more start, as it is the saved note that has to be gone.
        game.Get<UnlockManager>().RemoveMapData(Island);
        game.CloseFor(60);
        Assert.False(game.Get<CloudsController>().IsLifted);
    }

    [Fact]
    public void What_the_player_has_found_before_it_came_doesnt_introduce_itself()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (introductions, popups) = (game.Get<Introductions>(), game.Get<PopupManager>());
        Assert.True(introductions.Queue(new MapComingSoonPopupData()));
        // The window is shown directly and not by way of the introduction. That takes the waiting
        // one out of the queue and counts as having seen it, so a later Queue returns false.
        popups.Show(new MapComingSoonPopupData());
        game.Frames(2);
        Assert.False(popups.IsInQueue<MapComingSoonPopup>());
        popups.HideActivePopups();
        game.Seconds(1);
        Assert.False(introductions.Queue(new MapComingSoonPopupData()));
    }

    /// <summary>One island has left before the player had a moment for it, and they know the next one from its last visit.</summary>
    [Fact]
    public void What_had_no_moment_introduces_itself_next_time_whatever_its_window_speaks_of_meanwhile()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (introductions, popups) = (game.Get<Introductions>(), game.Get<PopupManager>());
        introductions.End("Known");
        Assert.True(introductions.Queue(new MapComingSoonPopupData(), "Missed"));
        // Taken off the queue unseen, "Missed" stays unknown. Showing the same kind of window
        // without that name doesn't mark it either, so it can be queued again at the end.
        popups.RemoveAllPopupTypeFromQueue<MapComingSoonPopup>();
        Assert.False(introductions.Queue(new MapComingSoonPopupData(), "Known"));
        popups.Show(new MapComingSoonPopupData());
        game.Frames(2);
        popups.HideActivePopups();
        game.Seconds(1);
        Assert.True(introductions.Queue(new MapComingSoonPopupData(), "Missed"));
    }

    /// <summary>The story may come to something after its level.</summary>
    [Theory]
    [InlineData(13, "Later in the story")]
    [InlineData(14, "16")]
    [InlineData(15, "16")]
    [InlineData(17, "Later in the story")]
    public void A_level_is_named_only_shortly_before_it(int level, string said)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        // The mine is said to open at 16. Levels 14 and 15 are near enough to name it; 13 is too
        // early, and at 17 that level is already past, so naming it would explain nothing.
        game.Get<LockedFeatures>().Explain(FeatureType.Mine, 16);
        var window = (FeatureUnlockPopupData)game.Get<PopupManager>().GetActivePopup<FeatureUnlockPopup>()!.Data;
        Assert.Contains(said, window.ShortDescText);
    }

    // The same id on each map, as two islands may have it.
    private static MapItemDefinition Item(string mapIndex) =>
        new(mapIndex, MapItemType.MerchantBuilding, "Merchant", default) { Id = "Merchant_1_1" };
}
