/*
 * Checks the row of an upgrade that shows one required good and offers to use it, to buy what is
 * missing with gems, or to give a hint. A small stage table is put in before the game starts, then
 * wood, gems and coins are set. Tests press a row's button or call its handler, and compare a
 * short description of its visible parts with the expected one. The row and the capacity
 * controller share the progress of the upgrade, so what is paid in the row also counts there.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>A row of an upgrade that asks for 10 pieces of wood at 6 gems each, and for coins.</summary>
public sealed class RequirementRowTests
{
    private const int Reason = 210140;

    [Fact]
    public void A_row_offers_what_can_be_done()
    {
        using var game = Start(wood: 4, gems: 100);
        var row = RowFor(game, new(ExchangeType.ResourceItem, EconomyGame.Wood, 10));
        // Six pieces are missing at 6 gems each, which makes 36.
        Assert.Equal("4/10 gems 36 hint", Describe(row));
        var beside = row.Parts.HintButton.Rect().AnchoredPosition.X;
        Assert.Equal(row.HintBesidePrice!.Value.X, beside);
        row.TellObstacle = () => { };
        row.Refresh();
        Assert.Equal(("4/10 hint", true), (Describe(row), row.Parts.HintButton.Rect().AnchoredPosition.X > beside)); // no gap is left
        row.TellObstacle = null;
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 12);
        row.Refresh();
        Assert.Equal("12/10 use", Describe(row));
        var progress = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.False(progress.IsCompleted());

        row.Parts.UseButton.Clicked.Invoke();
        // Using the wood takes the 10 that are asked for out of 12 and leaves 2.
        Assert.Equal(("ready", 2), (Describe(row), game.Count(ExchangeType.ResourceItem, EconomyGame.Wood)));
        Assert.True(progress.IsCompleted()); // coins are paid at the end
        // For coins the row shows only the amounts, with no button, even though 60 are enough for
        // 50.
        Assert.Equal("60/50", Describe(RowFor(game, new(ExchangeType.Score, ScoreType.Coin, 50))));
    }

    [Fact]
    public void What_was_given_already_is_not_asked_for_again()
    {
        using var game = Start(wood: 4, gems: 100);
        var wood = new ExchangeData(ExchangeType.ResourceItem, EconomyGame.Wood, 10);
        // All 4 pieces are given in advance and count from then on. With 3 new ones the row shows
        // 4 + 3 = 7, and the missing 3 cost 18 gems. With 6 in store it reaches 10 and can be
        // used.
        game.Get<IInventoryCapacityController>().PartialGiveIngredients(null, wood);
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 3);
        var row = RowFor(game, wood);
        Assert.Equal("7/10 gems 18 hint", Describe(row));
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, 6);
        row.Refresh();
        Assert.Equal("10/10 use", Describe(row));
    }

    /// <summary>
    /// The missing 6 pieces cost 36 gems. With 40, the purchase leaves 4 and the wood in store is
    /// used up as well. With 35, nothing is taken and the game reports that gems are lacking.
    /// </summary>
    [Theory]
    [InlineData(40, "ready", 4, 0, null)]
    [InlineData(35, "4/10 gems 36 hint", 35, 4, ScoreType.Gem)]
    public void What_is_missing_can_be_bought_or_nothing_happens(int gems, string shown, int gemsLeft, int woodLeft, int? lacking)
    {
        using var game = Start(wood: 4, gems);
        var row = RowFor(game, new(ExchangeType.ResourceItem, EconomyGame.Wood, 10));
        row.OnGemSpendConfirmed();
        // A second confirmation must change nothing: a finished row may not charge again, and a
        // refused one may not take a part.
        row.OnGemSpendConfirmed();
        Assert.Equal(
            (shown, gemsLeft, woodLeft),
            (Describe(row), game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(ExchangeType.ResourceItem, EconomyGame.Wood)));
        Assert.Equal(lacking, game.ShortOf);
    }

    /// <summary>Gems buy the missing goods or the missing money, but not both at once.</summary>
    [Theory]
    [InlineData(10, 60, true)]
    [InlineData(4, 60, true)]
    [InlineData(10, 0, true)]
    [InlineData(4, 0, false)]
    public void An_upgrade_is_within_reach_if_one_kind_of_thing_is_missing(int wood, int coins, bool isWithinReach)
    {
        using var game = Start(wood, gems: 100);
        // Replaces the 60 coins from the start, so each case sets wood and coins independently.
        // With 4 wood and no coins both kinds are missing, and this is the only case out of reach.
        game.Set(ExchangeType.Score, ScoreType.Coin, coins);
        var progress = game.Get<IInventoryCapacityController>().GetPartialProgressModel(null)!;
        Assert.Equal(isWithinReach, game.Get<PartialProgressManager>().IsWithinReach(progress));
    }

    /// <summary>
    /// The table must be in place before the game starts, while the goods are set afterwards. Stage
    /// 1 asks for 10 wood and 50 coins, so the 60 coins set here are enough unless a test changes
    /// them.
    /// </summary>
    private static EconomyGame Start(int wood, int gems)
    {
        var game = new EconomyGame().With("InventoryStageInfos", """
            {"InventoryStageInfos":[{"Stage":1,"Capacity":75,"UpgradeRequirements":[{"t":3,"st":1001,"v":10},{"t":2,"st":1,"v":50}]},{"Stage":2,"Capacity":100}]}
            """).Start();
        game.Set(ExchangeType.ResourceItem, EconomyGame.Wood, wood);
        game.Set(ExchangeType.Score, ScoreType.Gem, gems);
        game.Set(ExchangeType.Score, ScoreType.Coin, 60);
        return game;
    }

    /// <summary>
    /// Builds the row in the default popup container, without the window around it, and ties it to
    /// the game's own capacity controller, so payments made through the row are real ones.
    /// </summary>
    private static PartialProgressRequiredItem RowFor(EconomyGame game, ExchangeData requirement)
    {
        var parent = game.Get<PopupManager>().DefaultContainer!;
        var row = new Template<PartialProgressRequiredItem>("Row", b => b.PartialRequirement(parent, 560)).Create(parent);
        row.Init(null, requirement, null, true, game.Get<IInventoryCapacityController>(), Reason);
        return row;
    }

    /// <summary>
    /// Joins the texts of the active parts in a fixed order, so a hidden button is simply absent,
    /// as in "4/10 gems 36 hint". Markup tags are cut from the amount, which keeps colours out of
    /// the comparison.
    /// </summary>
    private static string Describe(PartialProgressRequiredItem row)
    {
        var parts = row.Parts;
        (Component Part, string Text)[] all =
        [
            (parts.AmountText, System.Text.RegularExpressions.Regex.Replace(parts.AmountText.Text, "<.*?>", "")),
            (parts.ReadyIcon, "ready"),
            (parts.UseButton, "use"), (parts.GemButton, $"gems {parts.GemButton.Price}"), (parts.HintButton, "hint"),
        ];
        return string.Join(' ', all.Where(part => part.Part.Object.ActiveSelf).Select(part => part.Text));
    }
}
