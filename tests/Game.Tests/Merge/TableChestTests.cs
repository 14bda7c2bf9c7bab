/*
 * Checks Odda's chest at the end of the progress bar, the crates that open with it and the energy
 * from the shop of the table. Most tests hand out knack through the exchange as if an order had
 * brought it, wait for the gifts to show and close them with Escape, which is when they count as
 * taken. Bar, crates and list of gifts are then compared with each other or with what they were
 * before. Opening the table and counting crates is left to the helpers of TableGame.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.Game.Merge.Table;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;
using static BrindleCove.Game.Tests.Merge.TableGame;

namespace BrindleCove.Game.Tests.Merge;

public sealed class TableChestTests
{
    private const int Knack = 1400, Fluff = 201, OtherBoot = 602;

    [Fact]
    public void The_word_about_her_chest_leaves_in_sight_what_is_in_it()
    {
        using var game = Open();
        var (chest, word) = (Scenes.First<MergeProgressBar>()!.Gift.Peek, game.Get<TooltipComponent>());
        chest.ShowContainer();
        game.Seconds(1);
        Assert.True(word.IsShowing);
        // The remark begins where the container ends, give or take one, so it neither covers the
        // gifts nor floats far above them.
        Assert.Equal(UIUtils.GetWorldRect(chest.Container).YMax, UIUtils.GetWorldRect(word.Rect()).Y, tolerance: 1);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Her_chest_names_its_own_crates_also_while_the_order_that_earns_it_is_on_its_way()
    {
        using var game = Open();
        // Four are not yet enough for the chest; the order completed below earns it.
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 4), LogConstants.MERGE_ORDER_COMPLETE);
        for (var i = 0; i < 2; i++) TileGenerateManager.Instance.GenerateTile(OtherBoot);
        game.Seconds(2);
        game.Tap("MergeOrderCompleteButton");
        game.Get<CascadeInfoManager>().CalculateActiveTracks(); // as when the player's level rises in that moment
        var bar = Scenes.First<MergeProgressBar>()!;
        // No time passes after the order's button, so the chest is opened while the reward is
        // still on its way.
        game.Loop.Finger.Tap(new(bar.Gift.Transform.Position.X, bar.Gift.Transform.Position.Y));
        Assert.True(bar.Gift.Peek.IsOpen);
        // The bar still stands at chest 1, and the crates that open with it bear the number 2. Had
        // the new count already been used, the remark would name a later stage.
        Assert.Equal("1", bar.Plate.Text);
        Assert.StartsWith(game.Get<LocalizationManager>().GetLocalizedString("merge.chest.crates", "stage", "2"),
            game.Get<TooltipComponent>().Text.Text);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_knack_beside_the_bar_swells_as_long_as_the_bar_fills()
    {
        using var game = Open();
        var knack = Scenes.First<MergeProgressBar>()!.CascadeTokenIcon.Transform;
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 1), LogConstants.MERGE_ORDER_COMPLETE);
        var sizes = new List<float>();
        // The size is written down after each frame, because the swelling comes and goes and its
        // end alone would say nothing.
        for (var frame = 0; frame < 60; frame++)
        {
            game.Frames(1);
            sizes.Add(knack.LocalScale.X);
        }

        Assert.InRange(sizes.Max(), 1.35f, 1.46f);
        // Counts how often the size climbs past 1.2, that is the beats: 1.1 then 1.3 is one, 1.3
        // then 1.4 is none. The last size must be 1 again, or the icon would stay swollen.
        Assert.Equal(4, sizes.Zip(sizes.Skip(1)).Count(pair => pair.First < 1.2f && pair.Second >= 1.2f));
        Assert.Equal(1, sizes[^1], 0.001f);
        Assert.Empty(game.Errors);
    }

    /// <summary>A crate opens when its own number comes up there.</summary>
    [Fact]
    public void Her_chest_has_the_same_looks_and_number_on_the_bar_and_among_all_gifts_of_the_week()
    {
        using var game = Open();
        // The crates are one ahead of bar and card: they show the stage that begins once this
        // chest is taken. After the first chest all three go up by one.
        Assert.Equal(("1", "1", "2"), Numbers());
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        game.Seconds(2);
        // Takes the gifts. The numbers may change only after that, and the five seconds leave time
        // for the crates to open.
        game.Press(Key.Escape);
        game.Seconds(5);
        Assert.Equal(("2", "2", "3"), Numbers());
        Assert.Empty(game.Errors);

        (string Bar, string Card, string Crate) Numbers()
        {
            var bar = Scenes.First<MergeProgressBar>()!;
            bar.MilestoneRewardsButton.OnSubmit();
            game.Seconds(1);
            // Only the chest being worked on says what is still missing, so Single also proves
            // that there is just one.
            var card = Scenes.All<MilestoneRewardItem>().Single(card => card.MissingText.Object.ActiveInHierarchy);
            var number = card.MilestoneNumber.NumberText.Text;
            Assert.Same(bar.Gift.Peek.IconImage.Sprite, card.RewardArea.RewardChest.IconImage.Sprite);
            // Closes the list again, so that the next call finds the table as this one did.
            game.Press(Key.Escape);
            game.Seconds(1);
            // Many crates may show a number, but it has to be the same on all of them; Single
            // throws on two different ones or on none.
            return (bar.Plate.Text, number, Scenes.All<LockedTileAnimationView>().Select(view => view.lockedText)
                .Where(text => text.Object.ActiveInHierarchy && text.Text != "").Select(text => text.Text).Distinct().Single());
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Crates_open_when_the_gifts_of_the_stage_are_taken(bool looksElsewhereFirst)
    {
        using var game = Open();
        var shut = Shut();
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        if (looksElsewhereFirst)
        {
            // Another window gets in before the gifts and is closed again. The gifts must still
            // come afterwards and not be lost.
            var windows = game.Get<PopupManager>();
            windows.Show(new MergeItemChainPopupData(Fluff));
            game.Frames(2);
            windows.HideActivePopup();
            game.RunUntil(() => !windows.IsAnyPopupOpen());
        }

        game.Seconds(2);
        // The gifts are on show but not taken, so no crate may have opened yet.
        Assert.Equal(shut, Shut());
        var coins = game.Count(ExchangeType.Score, ScoreType.Coin);
        game.Press(Key.Escape);
        game.Seconds(5);
        // The 40 coins come with the taking, together with the crates: they were counted just
        // before Escape.
        Assert.Equal(coins + 40, game.Count(ExchangeType.Score, ScoreType.Coin));
        Assert.True(Shut() < shut);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_looks_into_her_chest_while_they_earn_it_sees_the_next_one()
    {
        using var game = Open();
        var chest = Scenes.First<MergeProgressBar>()!.Gift;
        // The chest stays open while the knack arrives, so its contents change before the player's
        // eyes.
        game.Loop.Finger.Tap(new(chest.Transform.Position.X, chest.Transform.Position.Y));
        game.Seconds(0.5f);
        Assert.True(chest.Peek.IsOpen);
        game.Get<ExchangeManagerWrapper>()
            .ProcessAtomic(new ExchangeData(ExchangeType.ResourceItem, Knack, 6), LogConstants.MERGE_ORDER_COMPLETE);
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(5);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // The peek must be back at its full size, or the next chest would be shown shrunken or
        // swollen.
        Assert.Equal(Vector3.One, chest.Peek.Transform.LocalScale);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_chat_in_the_shop_of_the_table_brings_energy_once(bool isKilled)
    {
        using var game = Open();
        game.Get<AdActivationManager>().SetCheatAds();
        // A known amount to start from, so that what is added can be told exactly.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.MergeEnergy, 99);
        game.Tap("PermanentStoreButton");
        game.Seconds(1);
        var film = Scenes.First<MergeShopAdItem>()!;
        // The label may have a plus or an x around the number, which int.Parse wouldn't take as it
        // is wanted here: x25 becomes 25.
        var brought = int.Parse(film.AmountText.Text.Trim('+', 'x'), CultureInfo.InvariantCulture);
        // Two taps with no time between them, as from an impatient player; only one may count.
        for (var click = 0; click < 2; click++) game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(film.WatchButton.RectTransform));
        game.Seconds(1);
        game.Press(Key.Enter); // "Thank you!"
        game.Seconds(2);
        // Here the game ends before the last window is confirmed. The energy must be there all the
        // same after the new start.
        if (isKilled) game.SaveAndKill();
        else game.Press(Key.Enter);
        game.Seconds(4);
        // One more than promised is allowed, but a second payment would be far above that.
        Assert.InRange(Energy(game), 99 + brought, 100 + brought);
        // Windows matter only in the game that went on; after a kill they are not looked at.
        Assert.False(!isKilled && game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }
}
