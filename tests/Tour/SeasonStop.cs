/*
 * Pictures the season pass in two games. The small one shows how a point is won and the windows in
 * German; the other moves its clock through four seasons and pictures each from its button to the
 * taken gifts. Scores, energy and the pass itself are booked straight through
 * ExchangeManagerWrapper, so nothing has to be played or paid for. Within a season the order
 * matters: the offer and the bank are pictured before the pass is given, and gifts are taken only
 * after it.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Four seasons, their gifts, their pass, and how they end.</summary>
public sealed class SeasonStop : ITourStop
{
    /// <summary>Seasons of the year, one of each look.</summary>
    private static readonly int[] Looks = [2, 5, 8, 11];
    /// <summary>
    /// A season's look is its number modulo 13: number 28 has look 2, as 15 has.
    /// </summary>
    private const int SeasonsOfYear = 13;

    public int Order => 710;

    public void Visit(Album album)
    {
        // The block ends the small game before the second one starts.
        using (var small = Start((1280, 720)))
        {
            Clear(small);
            small.Seconds(0.5f);
            album.Add(small, "season-point");
            small.Seconds(2);
            Walk(small, 31);
            small.Get<GoldPassManager>().ShowEventPopup();
            small.Seconds(7);
            album.Add(small, "season-small");
            small.Get<LocalizationManager>().ChangeLanguage("de");
            small.Seconds(1);
            album.Add(small, "season-de");
            small.Get<GoldPassManager>().ShowOffer(0);
            small.Seconds(1.5f);
            album.Add(small, "season-offer-de");
            small.Get<PopupManager>().Hide<GoldPassOfferPopup>();
            small.Seconds(1);
            small.Get<PopupManager>().Show<GoldPassInfoPopup>();
            small.Seconds(1.5f);
            album.Add(small, "season-howto-de");
            small.Get<PopupManager>().Hide<GoldPassInfoPopup>();
            small.Get<PopupManager>().Show<GoldPassSkipTierPopup>();
            small.Seconds(1.5f);
            album.Add(small, "season-skip-de");
        }

        using var game = Start(Album.Size);
        // Where the calendar stands now is the start of the search. From season 20, say, the loop
        // goes on to 28, 31, 34 and 37 for looks 2, 5, 8 and 11; as Looks rises, none lies more
        // than 12 seasons after the last.
        var turn = LiveCalendar.Ours.TurnAt(LiveRows.Season, Timestamp.GetServerTimeInSeconds());
        foreach (var look in Looks)
        {
            while (turn.Number % SeasonsOfYear != look) turn = LiveCalendar.Ours.Turn(LiveRows.Season, turn.Number + 1);
            // The clock is moved by the difference between now and 3600 seconds after the season's
            // start, so that the season has surely begun.
            game.Loop.Clock.Skip(turn.Start + 3600 - Timestamp.GetServerTimeInSeconds());
            game.Seconds(3);
            // The farewell to a past season need not come each time, so it is pictured only if it
            // is there.
            if (game.IsShown(nameof(GoldPassFinishPopup))) album.Add(game, "season-over");
            // The queue is emptied before the windows are hidden, or a waiting one could take
            // their place.
            game.Get<PopupManager>().ClearQueue();
            game.Get<PopupManager>().HideActivePopups();
            game.Seconds(3);
            ShowSeason(album, game);
        }
    }

    /// <summary>
    /// Whoever calls this owns the game and has to dispose of it.
    /// </summary>
    private static TestGame Start((int, int) size)
    {
        var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsGemOffers) =
                (size, "Base", 12, true));
        game.TapTitleAway();
        game.Seconds(2);
        return game;
    }

    private static void ShowSeason(Album album, TestGame game)
    {
        Walk(game, 33);
        game.Seconds(2.5f);
        album.Add(game, "season-button");
        game.Get<GoldPassManager>().ShowEventPopup();
        game.Seconds(1.5f);
        album.Add(game, "season-opens");
        game.Seconds(6);
        album.Add(game, "season");
        game.Tap("PassGift");
        game.Seconds(1);
        album.Add(game, "season-later");
        game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1.5f);
        album.Add(game, "season-offer");
        game.Get<PopupManager>().Hide<GoldPassOfferPopup>();
        game.Get<PopupManager>().Show<GoldPassInfoPopup>();
        game.Seconds(1.5f);
        album.Add(game, "season-howto");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1.5f);
        game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.ScrollRect.NormalizedPosition = new(1, 1);
        game.Seconds(1);
        album.Add(game, "season-bank");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);

        // From here on the player holds the pass, which the gifts of its own row need.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.GoldPass, 0, 1), 0);
        // These 100 come on top of the 33 above, so the track is pictured once near its beginning
        // and once much further on.
        Walk(game, 100);
        game.Get<GoldPassManager>().ShowEventPopup();
        game.Seconds(9);
        album.Add(game, "season-end");
        TakeMost(game);
        album.Add(game, "season-taken");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Farm));
        game.Seconds(1.5f);
        album.Add(game, "season-storage");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        album.Add(game, "season-counters");
    }

    /// <summary>
    /// Needs the pass window to be open, as its track is refreshed at the end. The last three
    /// stages are left out: of 10 stages, the first 7 are tried, each for the pass gift and the
    /// free one, which makes 14 claims. The claims go past the window, so it has to be told to draw
    /// the track again.
    /// </summary>
    private static void TakeMost(TestGame game)
    {
        foreach (var stage in game.Get<GoldPassManager>().CurrentGoldPassEventData!.Stages.SkipLast(3))
            foreach (var isGoldPassGift in (bool[])[true, false]) game.Get<GoldPassGifts>().TryClaimGift(stage, isGoldPassGift, default);
        game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track.Refresh();
        game.Seconds(3);
    }

    /// <summary>As if a tree in sight had taken all the energy that a point takes.</summary>
    private static void Clear(TestGame game)
    {
        // The nearest item to (640, 360) is taken, the middle of a 1280x720 picture, so this fits
        // only a game of that size.
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Where(item => item.Definition.ItemType.IsBasicMapItem())
            .MinBy(item => Vector2.Distance(game.PlaceOnMap(item.Definition.Id!), new(640, 360)))!;
        // The item goes along with the 25 energy spent, so that the spending is tied to a place on
        // the map.
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Energy, -25), 0,
            exchangeTransactionInfo: new Dictionary<string, object?> { [SpendGainInfoConstants.MAP_ITEM] = item });
    }

    private static void Walk(TestGame game, int score) =>
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, score), 0);
}
