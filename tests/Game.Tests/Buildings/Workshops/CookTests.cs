/*
 * Covers the nut stove on the Base island and the animated cook who belongs to it. Each test
 * starts the game with the fog lifted, reveals the stove and mends it through the restoration
 * manager, and most then wait ten seconds before they look. The cook's state is read from the
 * first track of his skeleton animation: which animation plays and whether it loops. The last two
 * tests turn to the player instead, to the guide at the mended stove and the way to missing nuts.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

public sealed class CookTests
{
    /// <summary>
    /// Names the food's button in the window as well, as Food_2080.
    /// </summary>
    private const int Hazelnut = 2080;

    [Fact]
    public void A_cook_whom_the_story_hid_does_what_he_was_told_and_still_listens()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        var stove = game.Reveal("FurnaceBuilding_NutFurnace_1_1");
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", stove.Definition);
        game.Seconds(10);
        var cook = stove.GetMapItemBehaviour<SkeletonAnimatedItemBehaviour>()!;
        // Taken before the stove is hidden and read to the end, so the same track has to carry the
        // animations after the stove is shown again.
        var moves = cook.AnimationRoots.Single().Track0;
        stove.Object.SetActive(false);
        // Set while the object is inactive; the order must be remembered and played once the stove
        // is active again.
        cook.SetAnimation("Idle", isLooping: true);
        stove.Object.SetActive(true);
        Assert.Equal("Idle", moves.Current?.Name);

        // With this set, an animation that plays once gives way to a looping Idle. Hence Producing
        // comes first and Idle after ten seconds.
        cook.LoopingOnIdle = true;
        game.Get<SignalBus>().Fire(new MapItemAnimationChangedSignal(stove.Definition, "Producing", IsLoop: false));
        Assert.Equal("Producing", moves.Current?.Name);
        game.Seconds(10);
        Assert.Equal(("Idle", true), (moves.Current?.Name, moves.Loops));
    }

    [Fact]
    public void The_squirrel_is_at_his_stove_again_after_a_pause_of_the_game()
    {
        const string stove = "FurnaceBuilding_NutFurnace_1_1";
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", game.Reveal(stove).Definition);
        game.Seconds(10);
        AssertIsBusy();
        game.CloseFor(60);
        AssertIsBusy();

        // Reveals the stove anew each time, because the objects found before the restart belong to
        // the game that was closed. The cook must be visible as well as busy, since an inactive
        // one could still have an animation set.
        void AssertIsBusy()
        {
            var cook = game.Reveal(stove).GetMapItemBehaviour<SkeletonAnimatedItemBehaviour>()!.AnimationRoots.Single();
            Assert.Equal((true, "Producing"), (cook.Object.ActiveInHierarchy, cook.Track0.Current?.Name));
        }
    }

    /// <summary>The other one is ready while the stove still looks like a ruin.</summary>
    [Fact]
    public void Whoever_mends_the_stove_right_after_another_building_sees_its_cook_at_work()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        var (stove, jetty) = (game.Reveal("FurnaceBuilding_NutFurnace_1_1"), game.Reveal("RestorableBuilding_Jetty_1_1"));
        var restoration = game.Get<IRestorationManager>();
        restoration.AutoCompleteRestoration("Base", jetty.Definition);
        // Only 1.5 seconds lie between the two, so the stove's restoration begins while the
        // jetty's may still be running its course.
        game.Seconds(1.5f);
        restoration.AutoCompleteRestoration("Base", stove.Definition);
        game.Seconds(10);
        var cook = stove.GetMapItemBehaviour<SkeletonAnimatedItemBehaviour>()!;
        Assert.Equal("Producing", cook.AnimationRoots.Single().Track0.Current?.Name);
    }

    [Fact]
    public void A_stove_that_is_mended_calls_whoever_has_the_nuts_for_it_and_no_ruin_begins_with_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        var (stove, furnaces) = (game.Reveal("FurnaceBuilding_NutFurnace_1_1"), game.Get<IFurnaceManager>());
        // The nuts are there before the stove is mended, so that the guide has a reason to appear.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Hazelnut, 99);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", stove.Definition);
        game.Seconds(10);
        Assert.True(game.Get<IStationaryGuideManager>().HasStationaryGuide(stove));
        // Mending this stove must not create a model for the fishing furnace, which has not been
        // mended here.
        Assert.False(furnaces.IsFurnaceModelPresent(furnaces.GetFishingFurnaceMapItemDefinition()!));
    }

    [Fact]
    public void The_stove_leads_the_player_to_the_nuts_that_it_lacks()
    {
        const string stove = "FurnaceBuilding_NutFurnace_1_1";
        using var game = TestGame.Start(options => (options.Island, options.Content) = ("Base", content => content.LiftFog("Base")));
        var building = game.Reveal(stove);
        game.Get<IRestorationManager>().AutoCompleteRestoration("Base", building.Definition);
        // Without a single nut the food's entry offers the button that leads to them.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Hazelnut, 0);
        game.Get<PopupManager>().Show(new ZoomedFurnacePopupData(building));
        game.Seconds(1);
        game.TapIn($"Food_{Hazelnut}", "FindButton");
        game.Seconds(1);
        // The window has to make way, as it would cover the place on the map that the player is
        // led to.
        Assert.False(game.IsShown(nameof(ZoomedFurnacePopup)));
        Assert.Empty(game.Errors);
    }
}
