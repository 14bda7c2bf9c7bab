/*
 * Gives the season tests a game with a season running and the steps they share. Start builds the
 * game, Give and Clear change what the player has, and the clock methods carry it over the turn to
 * the next season. OpenTrack and CloseWindows let the windows settle before they return, so a test
 * can read or press at once. Nothing is kept here between calls; the game is handed in.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Live;

/// <summary>A season with its pass.</summary>
internal static class SeasonGame
{
    public const int Day = LiveCalendar.Day;

    public static TestGame Start(Action<TestContent>? content = null) =>
        TestGame.Start(options => (options.Island, options.Level, options.Content, options.WantsGemOffers) = ("Base", 12, content, true));

    public static GoldPassManager Season(TestGame game) => game.Get<GoldPassManager>();
    public static int Gems(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Gem);
    public static void Give(TestGame game, ExchangeData thing) => game.Get<ExchangeManagerWrapper>().ProcessAtomic(thing, 0);

    /// <summary>As if the player had cleared for so much energy.</summary>
    public static void Clear(TestGame game, int energy)
    {
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemType.IsBasicMapItem());
        // The same amount is given first and then spent, so the balance ends where it was and the
        // spending can't fail for want of energy.
        Give(game, new(ExchangeType.Score, ScoreType.Energy, energy));
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Energy, -energy), 0,
            exchangeTransactionInfo: new Dictionary<string, object?> { [SpendGainInfoConstants.MAP_ITEM] = item });
    }

    public static int SecondsToNextSeason()
    {
        var now = Timestamp.GetServerTimeInSeconds();
        // Measured by the server's time and the calendar's turn, so the number is out of date as
        // soon as the clock moves.
        return (int)(LiveCalendar.Ours.TurnAt(LiveRows.Season, now).End - now);
    }

    public static void GoToNextSeason(TestGame game)
    {
        // Lands a minute inside the new season rather than on the turn itself.
        game.Loop.Clock.Skip(SecondsToNextSeason() + 60);
        game.Seconds(2);
    }

    /// <summary>The way with its gifts, in the season's window.</summary>
    public static GoldPassPopupScrollView OpenTrack(TestGame game)
    {
        game.TapTitleAway();
        Season(game).ShowEventPopup();
        game.Seconds(3);
        return game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track;
    }

    public static void CloseWindows(TestGame game)
    {
        // Closing one window may bring up another. After twenty rounds it gives up, so a window
        // that won't close can't hang the test.
        for (var i = 0; i < 20 && game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            game.Press(Key.Escape);
            game.Seconds(2);
        }
        game.Seconds(3); // what they gave has flown to its counter
    }
}
