/*
 * Two stops that picture live events, each in a fresh game per picture size. CaveStop opens the
 * cave, makes one call and photographs it at set moments, then goes through the song, the shop,
 * the explanation and the cards, closing most popups with Escape before the next. WindsStop cannot
 * open its event directly, so it lets days pass until the event's popup appears by itself. Both
 * depend on the waits between steps, because a picture shows whatever the screen holds at that
 * moment.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Live.Winds.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The cave, its song, its shop and its cards.</summary>
public sealed class CaveStop : ITourStop
{
    private const int Week = 604800;

    public int Order => 720;

    public void Visit(Album album)
    {
        foreach (var size in ((int, int)[])[Album.Size, (1280, 720)]) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsGemOffers) =
                (size, "Base", 20, true));
        // A week is skipped only if no cascade track is active yet. This comes before the title is
        // tapped away and the language is changed, so those steps act on the game that is running
        // afterwards.
        if (game.Get<Game.Live.Cascades.CascadeInfoManager>().ActiveTracks.Count == 0) game.CloseFor(Week);
        game.TapTitleAway();
        if (size != Album.Size) game.Get<LocalizationManager>().ChangeLanguage("de"); // whose words are long
        // Whatever the game wants to show at the start is let through and then hidden, so it can't
        // cover the cave.
        game.RunUntil(() => game.Get<PopupManager>().IsQueueEmpty());
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        // The tokens are set before the popup opens, so that there is something to play with.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.SlotToken, 23);
        var popups = game.Get<PopupManager>();
        popups.Show(new SlotPopupData(null));
        game.Seconds(1.5f);
        album.Add(game, "cave");
        game.Tap("MultiplierButton");
        game.Seconds(0.5f);
        album.Add(game, "cave-loud");
        game.Press(Key.Space);
        // The three pictures follow one press of Space, at 0.25, 1.1 and 2.2 seconds after it.
        // Changing one wait moves all the later ones too.
        game.Seconds(0.25f);
        album.Add(game, "cave-call");
        game.Seconds(0.85f);
        album.Add(game, "cave-echo");
        game.Seconds(1.1f);
        album.Add(game, "cave-answer");
        game.Seconds(4);
        popups.Show(new MilestoneRewardsPopupData("Slot", "cave.song.title", Pictures.Icon("gift-chest")));
        game.Seconds(1);
        album.Add(game, "cave-song");
        game.Press(Key.Escape);
        game.Seconds(1);
        popups.Show<SlotShopPopup>();
        game.Seconds(1);
        album.Add(game, "cave-more");
        game.Press(Key.Escape);
        game.Seconds(1);
        popups.Show<SlotInfoPopup>();
        game.Seconds(1);
        album.Add(game, "cave-howto");
        // The scroll view sits two parents above ChancesRoot, so moving either in the hierarchy
        // breaks this line. The position 0.35 brings the chances into view.
        popups.GetActivePopup<SlotInfoPopup>()!.ChancesRoot.Parent!.Parent!.Object.Get<ScrollView>()!.NormalizedPosition = new(0, 0.35f);
        game.Seconds(1);
        album.Add(game, "cave-chances");
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Get<ISlotManager>().StartHeist(1);
        game.Seconds(1.5f);
        album.Add(game, "cards");
        // Cards are grouped by what they hide, in the order in which each reward first turns up.
        var cards = popups.GetActivePopup<HeistPopup>()!.GetAllUICardItems().GroupBy(card => card.Reward).ToList();
        // Two cards of the first reward and one of the second are turned, so there must be at
        // least two groups. The last card of the first group is kept for the next picture; it is a
        // new one only if that group has three or more.
        foreach (var card in cards[0].Take(2).Append(cards[1].First()))
        {
            card.Button.OnSubmit();
            game.Seconds(0.6f);
        }

        album.Add(game, "cards-turned");
        cards[0].Last().Button.OnSubmit();
        game.Seconds(1.6f);
        album.Add(game, "cards-flying");
        game.Seconds(1.6f);
        album.Add(game, "cards-won");
    }
}

/// <summary>The winds of a long weekend.</summary>
public sealed class WindsStop : ITourStop
{
    private const int Day = 86400;

    public int Order => 730;

    public void Visit(Album album)
    {
        foreach (var size in OffersStop.Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (size, "Base", 20));
        OffersStop.Speak(game, size);
        // At most 14 days are tried, with up to eight seconds in each for the popup to appear. Any
        // other popup is closed with Escape, since it may stand in the way; the check just before
        // keeps the wanted one from being closed.
        for (var day = 0; day < 14 && !game.IsShown(nameof(BuffEventInfoPopup)); day++)
        {
            game.CloseFor(Day);
            for (var i = 0; i < 8 && !game.IsShown(nameof(BuffEventInfoPopup)); i++)
            {
                game.Seconds(1);
                if (!game.IsShown(nameof(BuffEventInfoPopup)) && game.Get<PopupManager>().IsAnyPopupOpen()) game.Press(Key.Escape);
            }
        }

        game.Seconds(1);
        album.Add(game, "wind");
        game.Press(Key.Right);
        game.Seconds(1);
        album.Add(game, "wind-other");
        game.Press(Key.Escape);
        game.Seconds(1);
        album.Add(game, "wind-button");
    }
}
