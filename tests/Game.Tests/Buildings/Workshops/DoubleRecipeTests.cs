/*
 * Covers a watermill whose Feed recipe can be doubled by a MultiplyRecipe buff, which NewMill
 * grants before each test. The first test starts doubled orders through the production manager and
 * follows the wheat and feed; the others open the window, where the doubled recipes have a list of
 * their own beside the single ones and a switch leads from one to the other.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Production.Popup;
using BrindleCove.Game.Common.Deeds;
using static BrindleCove.Game.Tests.Buildings.Workshops.WorkshopGame;

namespace BrindleCove.Game.Tests.Buildings.Workshops;

/// <summary>A mill that can make twice as much feed in a single go.</summary>
public sealed class DoubleRecipeTests
{
    [Fact]
    public void A_double_recipe_takes_and_gives_twice_as_much_and_all_of_it_comes_back()
    {
        using var mill = NewMill();
        // A copy, so that the mark for doubling doesn't stick to the recipe that the game itself
        // uses.
        var twice = mill.Recipe(Feed).Clone();
        twice.IsUpgradedRecipe = true;
        mill.Give(Wheat, 14);
        Assert.True(mill.Production.TryStartProduction(mill.Building, twice, out _));
        Assert.True(mill.Production.TryStartProduction(mill.Building, twice, out _));
        Assert.False(mill.Production.TryStartProduction(mill.Building, twice, out _)); // enough for a single one isn't enough
        // A doubled Feed costs 6 wheat instead of 3, so two take 12 of the 14, and the 2 left
        // don't pay for a third. The time isn't doubled: each still takes 60 seconds.
        Assert.Equal((2, "160 60, 160 120"), (mill.Count(Wheat), mill.Plan));

        // The highest start order is the one still waiting. Its 6 wheat come back, which makes 2 +
        // 6 = 8.
        mill.Production.RefreshCanceledOrder(mill.Building, mill.Model.Slots.MaxBy(slot => slot.ProducingStartOrder)!);
        Assert.Equal(8, mill.Count(Wheat));
        mill.Seconds(61);
        Assert.True(mill.Production.TryClaimClaimableSlot(mill.Building, -1));
        Assert.Equal((6, ""), (mill.Count(Feed), mill.Plan));
        Assert.Empty(mill.Game.Errors);
    }

    [Fact]
    public void A_mill_that_can_double_its_recipes_opens_on_what_was_chosen_last()
    {
        using var mill = NewMill();
        mill.Open();
        mill.Game.Tap($"Recipe_{Flour}");
        mill.Game.Press(Key.Escape);
        mill.Seconds(1);
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        // The doubled list holds only Feed, yet the window must open with the Flour that was
        // chosen among the single recipes.
        Assert.Equal((1, Flour), (popup.BuffedSelectArea.GetRecipeCount(), popup.SelectArea.GetSelectedItem()!.ItemType));
    }

    [Fact]
    public void Double_recipes_know_what_the_single_ones_have_used_up()
    {
        using var mill = NewMill();
        mill.Give(Wheat, 8);
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        var recipe = (ProductionSelectItem)popup.BuffedSelectArea.GetItems().Single();
        Assert.True(recipe.ReadyToProductionVFX.ActiveSelf);
        // A single Feed takes 3 of the 8 wheat. The 5 left are too few for a doubled one, which
        // needs 6, so its sign has to go out when the switch is turned.
        mill.Begin(Feed);
        popup.OnMultiplierRecipeButtonClicked();
        Assert.False(recipe.ReadyToProductionVFX.ActiveSelf);
    }

    [Fact]
    public void A_double_click_turns_the_switch_once()
    {
        using var mill = NewMill();
        mill.Open();
        var popup = mill.Game.Get<PopupManager>().GetActivePopup<ProductionPopup>()!;
        // A switch that obeyed both clicks would end where it began, with IsMultiplied false.
        for (var click = 0; click < 2; click++) mill.Game.Tap(popup.MultiplierSwitch.MultiplierRecipeButton.Object.Name);
        Assert.True(popup.MultiplierSwitch.IsMultiplied);
    }

    private static WorkshopGame NewMill()
    {
        var mill = new WorkshopGame();
        // Type, subtype and recipe narrow the buff to Feed in the watermill, so Flour stays
        // single.
        var target = KeyValueParameters.Of(
            ("MapItemType", "ProductionBuilding"), ("MapItemSubType", "Watermill"), ("RecipeItem", $"{Feed}"));
        mill.Game.Get<IBuffManager>().AddBuff("MultiplyRecipe", target, 2);
        return mill;
    }
}
