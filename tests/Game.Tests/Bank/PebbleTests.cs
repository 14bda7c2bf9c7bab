/*
 * Checks the toy shop's pocket of pebbles: what a pack costs, when the pocket is too empty, and
 * how days refill it. Pebbles reads the pocket through the store, while OpenBank and Buy bring a
 * purchase up to the shop's window or to its refusal. Time moves in three ways: CloseFor restarts
 * the game after a pause, Clock.Skip lets time pass while it runs, and a new Clock.Start changes
 * the date under it. Expected amounts are multiples of PebblePocket.PebblesADay, so they follow
 * that constant.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>A shop without money gives a treat a day, and no riches.</summary>
public sealed class PebbleTests
{
    /// <summary>
    /// In seconds, as CloseFor and Clock.Skip take them: 24 × 60 × 60.
    /// </summary>
    private const int Day = 86_400;

    [Fact]
    public void A_pocket_buys_small_packs_and_fills_a_little_each_day()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        OpenBank(game);
        // This pack costs more than the pocket holds, so the click must not even open the shop's
        // window.
        Buy(game, pack: 5);
        Assert.False(game.IsShown(nameof(ToyStorePopup)));
        for (var purchase = 1; purchase <= 2; purchase++)
        {
            Buy(game, pack: 0);
            Assert.False(game.IsShown("DeclineButton")); // it is for those who work on the game
            game.TapIn(nameof(ToyStorePopup), "BuyButton");
            game.RunUntil(() => game.IsShown(nameof(PaymentSuccessPopup)));
            game.Press(Key.Enter);
            game.Seconds(1);
        }
        // Two small packs have emptied the pocket, so the third click opens nothing. The total is
        // 100 gems, 50 from each of the two, with 0 pebbles left.
        Buy(game, pack: 0);
        Assert.False(game.IsShown(nameof(ToyStorePopup)));
        Assert.Equal((100, 0), (game.Count(ExchangeType.Score, ScoreType.Gem) - gems, Pebbles(game)));

        game.Kill();
        // A restart on the same day brings nothing, otherwise closing the game would be a way to
        // fill the pocket.
        Assert.Equal(0, Pebbles(game));
        game.CloseFor(Day);
        Assert.Equal(PebblePocket.PebblesADay, Pebbles(game));
        // Thirty days away count as one: the pocket goes from one daily portion to two, not to
        // thirty-one.
        game.CloseFor(30 * Day);
        Assert.Equal(2 * PebblePocket.PebblesADay, Pebbles(game)); // the sea doesn't wait for whoever stays away
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_price_tells_the_pebbles_that_it_takes_and_is_grey_for_whoever_has_fewer()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        OpenBank(game);
        var pebbles = Pebbles(game);
        Assert.Equal(PebblePocket.Digits(pebbles), Scenes.First<PebblePurse>()!.AmountText.Text);
        var packs = game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems();
        // Distinct and Order give false before true, so this holds if at least one pack can be
        // paid for and at least one can't. Without it the colour check below could pass and have
        // seen one colour alone.
        Assert.Equal([false, true], packs.Select(pack => PebblePocket.PriceOf(pack.Package) > pebbles).Distinct().Order());
        Assert.All(packs.Where(pack => !pack.Package.IsInGame), pack =>
        {
            var (face, price) = (pack.BuyButton.Face(), PebblePocket.PriceOf(pack.Package));
            Assert.Equal((PebblePocket.Digits(price), true), (face.Label.Text, face.Icon!.Object.ActiveSelf));
            // The comparison is strict: a pack that costs exactly what is in the pocket is still
            // green.
            Assert.Equal(price > pebbles ? ButtonColor.Grey : ButtonColor.Green, face.Color);
        });
    }

    /// <summary>One for each dollar, and one more for 250 coins.</summary>
    [Theory]
    [InlineData(ExchangeType.Score, ScoreType.Gem, 2)]
    [InlineData(ExchangeType.Score, ScoreType.Coin, 6)]
    [InlineData(ExchangeType.ResourceItem, ScoreType.Coin, 2)] // only its number is that of coins
    public void A_pack_of_coins_takes_more_pebbles(int type, int subType, int price)
    {
        // The price of 1.99 counts as 2 pebbles, and 1000 coins add 1000 / 250 = 4, which makes 6.
        // Gems add nothing, nor does the last case, which shares the subtype with coins but not
        // the type.
        var package = new Package
        {
            PelkoVendorInfo = new() { LocalizedPrice = 1.99m },
            Items = [new(PebblePocket.Digits(type), PebblePocket.Digits(subType), 1000, 1, PackageItemOperationType.Add)],
        };
        Assert.Equal(price, PebblePocket.PriceOf(package));
    }

    [Fact]
    public void Whoever_is_short_of_pebbles_late_in_the_day_is_told_roughly_when_more_come()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        OpenBank(game);
        // Goes to one minute before the day ends. If 10,000 seconds of it have passed, the clock
        // skips 86,400 − 60 − 10,000 = 76,340 seconds.
        game.Loop.Clock.Skip(Day - 60 - (Timestamp.GetServerTimeInSeconds() % Day));
        Buy(game, pack: 5);
        Assert.Contains("new ones in 1 minute.", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    /// <summary>Nobody gets pebbles by playing with the clock, and nobody waits for months because theirs was wrong.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(300, PebblePocket.PebblesADay)]
    public void A_clock_that_is_set_back_takes_and_brings_nothing(int days, int nextDay)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var pebbles = Pebbles(game);
        // With 2 days back, the next move is still a day short of where the clock began and brings
        // nothing, and the last one lands a day beyond it and brings one portion. With 300 days
        // back, counting begins again from the earlier date, so both moves bring a portion.
        Move(-days);
        Assert.Equal(pebbles, Pebbles(game));
        Move(1);
        Assert.Equal(pebbles + nextDay, Pebbles(game));
        Move(2);
        Assert.Equal(pebbles + nextDay + PebblePocket.PebblesADay, Pebbles(game));

        // Shifts the date and lets a second pass, so that the running game has met the new time
        // before the pocket is read.
        void Move(int days)
        {
            game.Loop.Clock.Start = game.Loop.Clock.Start.AddDays(days);
            game.Seconds(1);
        }
    }

    [Fact]
    public void Each_day_of_play_brings_pebbles_once_whoever_looks_and_whatever_the_clock_does()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var pebbles = Pebbles(game);
        for (var day = 0; day < 3; day++) game.CloseFor(Day);
        game.Loop.Clock.Skip(Day); // the game stays open
        game.Seconds(12);
        // A restart without any time between must not pay for the open day again. Three days
        // closed and one day open make four portions.
        game.CloseFor(0);
        Assert.Equal(pebbles + (4 * PebblePocket.PebblesADay), Pebbles(game));

        var right = game.Loop.Clock.Start;
        // The date jumps three times to 20 days ahead and back. The first jump brings the fifth
        // portion; the returns and the later jumps to the same date bring nothing.
        foreach (var days in (int[])[20, 0, 20, 0, 20, 0])
        {
            game.Loop.Clock.Start = right.AddDays(days);
            game.Seconds(12);
        }
        Assert.Equal(pebbles + (5 * PebblePocket.PebblesADay), Pebbles(game));
    }

    private static int Pebbles(TestGame game) => game.Get<IStore>().Pocket!.Count;

    private static void OpenBank(TestGame game)
    {
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        // Until the shop is available a click on a pack would be turned away for that reason, and
        // not for the lack of pebbles.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Seconds(1);
    }

    /// <summary>
    /// Takes the pack by its index in the bank's list and calls its click handler directly. The
    /// bank has to be open, so OpenBank comes first.
    /// </summary>
    private static void Buy(TestGame game, int pack)
    {
        game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()[pack].OnBuyButtonClick();
        game.Seconds(1);
    }
}
