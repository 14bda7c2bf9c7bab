/*
 * Opens one short-lived thing after another, such as a bubble on the map or the news of a level,
 * and checks that Escape closes it before the game asks whether to leave. Each test brings its
 * thing up in its own way and hands AssertClosedFirst a function that tells whether it is still
 * open. That method does the pressing and waiting, so the timing is the same for all of them.
 */
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Map.TimerItems;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tests.Voyages;

namespace BrindleCove.Game.Tests.Map.Touch;

/// <summary>Escape closes what a click elsewhere would close, and only then asks whether to leave.</summary>
public sealed class FleetingThingTests
{
    [Fact]
    public void Escape_closes_the_bubble_of_a_well()
    {
        using var trade = new TradeGame();
        // The claim has to succeed, since it is what brings up the bubble with its cooldown, which
        // the check then looks for.
        Assert.True(trade.Get<IClaimableManager>().ClaimFromMapItem(trade.Building(TradeGame.Well)));
        AssertClosedFirst(trade.Whole, () => Scenes.All<ClaimableMapItemInteractionUI>()
            .Any(bubble => bubble.CooldownState.Object.ActiveInHierarchy));
    }

    [Fact]
    public void Escape_closes_the_bubble_of_a_decoration()
    {
        const int LetterBox = 2023;
        using var game = DecorationGame.Start(LetterBox);
        game.TapTitleAway();
        var decorations = game.Get<IDecorationManager>();
        // The slot and the claim want the id of the item, which is looked up here from its type.
        var box = decorations.GetDecorationItemModelByType(LetterBox)!.DecorationItemDefinitionId;
        // The box must stand in a slot before its reward can be claimed from the map.
        decorations.ReplaceDecorationItemInSlot(game.Reveal(DecorationGame.Plinth), box);
        game.Seconds(1);
        decorations.ClaimDecorationItemReward(box, LetterBox, default);
        AssertClosedFirst(game, () => Scenes.All<DecorationClaimInteractionUI>().Any(bubble => bubble.CooldownState.ActiveInHierarchy));
    }

    [Fact]
    public void Escape_closes_the_bubble_of_a_tide_chest()
    {
        using var game = TestGame.Start(options => options.Island = "BramsDen");
        game.TapTitleAway();
        game.Reveal("TimerMapItem_TideChest_4_1");
        game.Seconds(1);
        var bubble = Scenes.All<TimerMapItemInteractionUI>().Single(bubble => bubble.MapItem.Definition.Id == "TimerMapItem_TideChest_4_1");
        // Invokes the button directly, so no place on the screen has to be found for it.
        bubble.SmallButton.Clicked.Invoke();
        AssertClosedFirst(game, () => bubble.Whole.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Escape_closes_what_stands_below_the_star_of_the_level_and_its_news()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 22));
        game.TapTitleAway();
        game.Seconds(1);
        game.Tap(nameof(ExperienceArea));
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(LevelNewsPopup)));
        // One tap opened both the area below the star and the news. Joined by "or", they count as
        // closed only when both have gone, so a single Escape must close the two.
        AssertClosedFirst(game, () => game.Get<ExperienceArea>().InfoArea.ActiveInHierarchy || game.IsShown(nameof(LevelNewsPopup)));
    }

    /// <summary>
    /// Expects the thing to be open after a second. The first Escape closes it and a second, half a
    /// second later, does nothing more; only a third, a full second after that one, brings up the
    /// question.
    /// </summary>
    private static void AssertClosedFirst(TestGame game, Func<bool> isOpen)
    {
        game.Seconds(1);
        // Without this, something that never opened would pass as closed.
        Assert.True(isOpen());
        for (var i = 0; i < 2; i++) // the second press may have been meant for the same thing
        {
            game.Press(Key.Escape);
            game.Seconds(0.5f);
            Assert.Equal((false, false), (isOpen(), game.IsShown("ConfirmationPopup")));
        }

        game.Seconds(0.5f);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.True(game.IsShown("ConfirmationPopup"));
        Assert.Empty(game.Errors);
    }
}
