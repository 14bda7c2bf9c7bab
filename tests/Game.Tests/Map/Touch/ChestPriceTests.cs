/*
 * Checks that the price shown for a locked chest is brought up to date when the chest gets the
 * focus again after its bubble was folded.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class ChestPriceTests
{
    [Fact]
    public void A_chest_that_is_looked_at_again_knows_of_the_key_that_was_found_meanwhile()
    {
        using var game = new TouchGame(TouchGame.Island().With(MapItemType.SpecialChest, "Strongbox", 6, 6));
        var chest = game.ItemAt(6, 6)!;
        // Taken once and read again after the key is given, so a refresh has to reach these same
        // texts.
        var price = game.Handler.ShowFocusedBasicMapItemUI(chest)!.SpecialChestArea;
        Assert.Equal(("0", false), Held());

        game.Bubbles.FoldChests();
        game.Loop.Seconds(1);
        game.Give(ExchangeType.ResourceItem, TouchGame.Key, 1);
        game.Bubbles.ChangeFocus(chest);

        Assert.Equal(("1", true), Held());

        // What isn't enough is red.
        (string Number, bool IsWhite) Held() =>
            (price.ResourceItemInventoryAmountText.Text, price.ResourceItemInventoryAmountText.Style.Color == Color.White);
    }
}
