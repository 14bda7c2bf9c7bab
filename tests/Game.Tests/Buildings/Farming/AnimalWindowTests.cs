/*
 * Plays a whole game through taps, Escape and window sizes to check how an animal house's popup
 * opens, closes and lays itself out. Each test builds its own game with NewGame, finds the hen's
 * spot on screen with PlaceOf and taps there. Simulated time has to run after an input, or the
 * assertions would look at a popup that is still on its way.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Hud.Tweens;
using static BrindleCove.Game.Tests.Buildings.Farming.AnimalGame;

namespace BrindleCove.Game.Tests.Buildings.Farming;

/// <summary>When the window of a house comes, and what it leaves free.</summary>
public sealed class AnimalWindowTests
{
    /// <summary>The hen has just given her last egg, or isn't there any more, or there is no feed for her.</summary>
    [Theory]
    [InlineData(AnimalState.ReadyToClaim, 1, AnimalState.Depleted)]
    [InlineData(AnimalState.ReadyToClaim, 2, AnimalState.Waiting)]
    [InlineData(AnimalState.Depleted, 0, AnimalState.Empty)]
    public void A_double_click_on_an_animal_does_no_more_than_one_click(AnimalState before, int eggsLeft, AnimalState after)
    {
        using var game = NewGame();
        var (house, animals) = (House(game).Definition, game.Get<IAnimalBuildingManager>());
        var kind = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        Assert.True(animals.AddToSlot(house, kind));
        // The slot is set by hand so that eggsLeft decides the outcome: with 1 left the claim
        // takes the last egg and the hen is Depleted, with 2 one remains and she is Waiting.
        var hen = animals.GetSlotModels(house)[0];
        (hen.State, hen.CompletedAmount) = (before, kind.ProductTotalAmount - eggsLeft);
        game.Give(ExchangeType.ResourceItem, Feed, 0);
        game.Whole.Loop.Finger.BeforePress = null; // their second click comes at once
        for (var click = 0; click < 2; click++)
        {
            game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
            game.Whole.Seconds(0.2f);
        }

        // A window that the second click had opened wrongly gets a second to appear, so that its
        // absence below means something.
        game.Whole.Seconds(1);
        Assert.Equal((after, false), (hen.State, game.Whole.IsShown("AnimalPopup")));
    }

    [Fact]
    public void Feed_falls_on_the_animals_while_the_view_leaves_their_house()
    {
        using var game = NewGame();
        var hen = game.Get<IBuildingInfoManager>().GetAnimalBuildingInfo("Poultry").Recipes[0];
        Assert.True(game.Get<IAnimalBuildingManager>().AddToSlot(House(game).Definition, hen));
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        game.Whole.Tap("AnimalFeedActionItem");
        // PlaceOf gives a place on the screen, which shifts with the camera, so it is noted before
        // Escape sends the view back.
        var before = PlaceOf(game, 0);
        game.Whole.Press(Key.Escape);
        // Checked frame by frame, because a feed picture that lags behind and catches up later
        // would pass a single check at the end. Single also demands that exactly one tween is
        // alive in each of the 20 frames.
        for (var frame = 0; frame < 20; frame++)
        {
            game.Whole.Frames(1);
            Assert.InRange(Scenes.All<UseTween>().Single().RectTransform.Position.X - PlaceOf(game, 0).X, -1, 1);
        }

        Assert.True(Math.Abs(before.X - PlaceOf(game, 0).X) > 20); // or nothing would have been seen of it
    }

    [Fact]
    public void A_game_that_gets_narrower_keeps_the_tools_free_of_the_animal_that_is_for_sale()
    {
        using var game = NewGame();
        game.Whole.Loop.Finger.Tap(PlaceOf(game, 0));
        game.Whole.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<AnimalPopup>()!;
        // The popup stays open through all three sizes: 4:3, then taller than wide, then 16:9, so
        // it has to rearrange itself both ways.
        foreach (var size in (Vector2I[])[new(1000, 750), new(800, 900), new(1280, 720)])
        {
            game.Whole.Loop.Window.Resize(size);
            game.Whole.Seconds(1);
            var card = UIUtils.GetWorldRect(popup.BuyArea.Rect());
            Assert.All(popup.AnimalActionSelectArea.AnimalActionItems, tool =>
                Assert.False(card.Overlaps(UIUtils.GetWorldRect(tool.ActionItem.Icon.Rect())), $"{tool} at {size}"));
        }
    }
}
