/*
 * Takes pictures of shop offers, of letters to a help desk and of a chain offer, each at two
 * window sizes. Each stop starts a new game per size and disposes of it before the next, so what
 * is bought, written or hidden at one size does not reach the other. HelpStop and GangwayStop
 * borrow Sizes, Speak and Show from OffersStop, so a change to these alters the pictures of all
 * three. The rhythm is the same throughout: act, let game seconds pass so that the window can
 * settle, then add a picture.
 */
using BrindleCove.Backend;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Company.Help;
using BrindleCove.Game.Company.Help.Popup;
using BrindleCove.Game.Company.Letters;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Reviews.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Baskets, presents and a neighbour's help.</summary>
public sealed class OffersStop : ITourStop
{
    /// <summary>
    /// Album.Size is read once, when this field is first set up, so a size from the command line
    /// has to be in place before a stop runs. If that size is itself 1024x768, both passes run at
    /// it and neither speaks German.
    /// </summary>
    internal static readonly (int, int)[] Sizes = [(1024, 768), Album.Size];

    /// <summary>
    /// The looks below pick from here by position: [2, 1] gives 60 of "2"/"3", then 12 of "2"/"2".
    /// A new thing belongs at the end, or the baskets change.
    /// </summary>
    private static readonly PackageItem[] Things =
        [Item("4", "3", 1), Item("2", "2", 12), Item("2", "3", 60), Item("3", "1200", 4), Item("3", "1210", 3), Item("6", "2031", 1)];

    public int Order => 720;

    public void Visit(Album album)
    {
        foreach (var size in Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsGemOffers) = (size, "Base", 20, true));
        game.TapTitleAway();
        Speak(game, size);
        var offers = game.Get<SpecialOfferManager>();
        // The packages are copied to a list first, so that activating one cannot disturb the loop.
        // Nothing is shown yet, because the first picture is of the button alone.
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        game.Seconds(1);
        album.Add(game, "offers-button");
        Show(game, album, new MultipleOfferPopupData(offers.GetActiveHudSpecialOffers(), offers.AllSpecialOffersPackages()[2]), "offers");
        (string Name, string Window, int[] Things, int? Price)[] looks =
        [
            ("One big bang", OfferTemplates.Small, [0], 32), ("Short rest", OfferTemplates.Small, [2, 1], null),
            ("Garden basket", OfferTemplates.Small, [1, 3, 4, 2], 10), ("For the beach", OfferTemplates.Decoration, [5, 1, 3], 18),
        ];
        foreach (var (name, window, things, price) in looks)
        {
            // A null price makes the basket free and leaves InGamePrice null, as in "Short rest";
            // "One big bang" with 32 is not free and costs 32 of "2"/"2". Things are added in the
            // order in which the look lists them.
            var package = new Package
            {
                Id = 1,
                AppReferenceId = name,
                Name = name,
                Items = [.. things.Select(thing => Things[thing])],
                IsInGame = true,
                IsFree = price == null,
                InGamePrice = price is { } gems ? new("2", "2", gems) : null,
                Attributes = new() { Title = name, PopupName = window },
            };
            var look = new Offer(package);
            offers.ActivateSpecialOffer(look);
            Show(game, album, new MultipleOfferPopupData([look]), "offer-look");
        }

        var gift = game.Get<PopOfferManager>().GetPopOffer("gift_sandwich")!;
        // This window asks something when it is left, so leaves adds a second picture,
        // "present-leave".
        Show(game, album, new OfferPopupData(OfferTemplates.Gift, gift), "present", leaves: true);
        ShowCard(game, album, new OfferPopupData(OfferTemplates.GiftCard, gift), "present-card");
        var parcel = game.Get<PopOfferManager>().GetPopOffer("gift_parcel")!;
        ShowCard(game, album, new OfferPopupData(OfferTemplates.GiftCard, parcel), "parcel-card");
        var help = game.Get<ComplementaryOfferManager>().GetOffer("help_wood")!;
        ShowCard(game, album, new ComplementaryOfferPopupData(OfferTemplates.HelpingHand, help, [new(3, 30, 30)], "Mill"), "help");
    }

    /// <summary>At the rim, and how the question lies over it.</summary>
    private static void ShowCard(TestGame game, Album album, OfferPopupData data, string name)
    {
        // Closing is done by the card's own button, found inside the window named by the data, and
        // this raises a ConfirmationPopup. Its red button has to be pressed at the end, or the
        // question would still lie over the next card. If no question came up, the stop ends here
        // with an exception.
        var popups = game.Get<PopupManager>();
        popups.Show(data);
        game.Seconds(1);
        album.Add(game, name);
        game.TapIn(data.Name, "CloseButton");
        game.Seconds(1);
        album.Add(game, name + "-leave");
        popups.GetActivePopup<ConfirmationPopup>()!.RedButton.OnSubmit();
        game.Seconds(1);
    }

    /// <summary>A small window speaks German, whose words are long.</summary>
    internal static void Speak(TestGame game, (int, int) size)
    {
        // The usual size keeps the language that the game started with.
        if (size != Album.Size) game.Get<LocalizationManager>().ChangeLanguage("de");
    }

    /// <summary>
    /// Shows a window, takes its picture and presses Escape. With leaves, whatever Escape has
    /// brought up is pictured too, as name-leave, and then all active windows are hidden; without
    /// it, Escape alone has to close the window.
    /// </summary>
    internal static void Show(TestGame game, Album album, BasePopupData data, string name, bool leaves = false)
    {
        game.Get<PopupManager>().Show(data);
        game.Seconds(1);
        album.Add(game, name);
        game.Press(Key.Escape);
        game.Seconds(1);
        if (!leaves) return;
        album.Add(game, name + "-leave");
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
    }

    private static PackageItem Item(string type, string subType, int amount) => new(type, subType, amount, 1, PackageItemOperationType.Add);
}

/// <summary>Help: its ways, a tip, a letter and its answer.</summary>
public sealed class HelpStop : ITourStop
{
    public int Order => 730;

    public void Visit(Album album)
    {
        foreach (var size in OffersStop.Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (size, "Base"));
        game.TapTitleAway();
        OffersStop.Speak(game, size);
        game.Get<ZendeskManager>().Write("Who ate my carrots? They were there yesterday, in a row, and they had names.", _ => { });
        game.Get<ZendeskManager>().Write("And how do I get the boat off the beach?", _ => { });
        game.Seconds(2);
        // The two seconds before this let the questions reach the desk, for ReadQuestions()[0]
        // needs at least one. Only that one is answered, so the answers show one question with a
        // reply and one without.
        using (var desk = game.OpenDesk())
            desk.AnswerQuestion(desk.ReadQuestions()[0].Id, "The goat. She is sorry, and says they were delicious.");
        game.Minimize(5);
        game.Seconds(2);
        OffersStop.Show(game, album, new SettingsPopupData(), "settings-help");
        game.Get<PopupManager>().Show<ZendeskSupportPopup>();
        game.Seconds(1);
        album.Add(game, "help");
        game.Press(Key.Escape);
        game.Seconds(1);
        // Each name serves twice, as the window to open and as the name of its picture.
        foreach (var name in (string[])[nameof(TipsPopup), nameof(WriteLetterPopup), nameof(AnswersPopup)])
            OffersStop.Show(game, album, new PopupData(name), name);
        OffersStop.Show(game, album, new HousePagePopupData("ui.popup.privacy"), "privacy");
        game.Get<PopupManager>().Show<WriteLetterPopup>();
        game.Seconds(1);
        // The number can be read only while the letter window is open, and it is kept because the
        // desk needs it after that window is hidden.
        var player = game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!.OwnNumber.PlayerIdText.Text;
        game.Get<PopupManager>().GetActivePopup<WriteLetterPopup>()!.Field.Focus();
        game.Frames(1);
        // The text goes to the field that has the focus, so Focus and a frame come first. Seven
        // times 64 characters make a letter of 448, enough to show how a long one lies in the
        // field.
        game.Loop.Window.Report(new PlatformEvent.TextTyped(
            string.Concat(Enumerable.Repeat("There is a goat on the roof, and nobody knows how it got there. ", 7))));
        game.Seconds(0.5f);
        album.Add(game, "letter");
        game.Get<PopupManager>().HideActivePopups();
        // The goods are given while the game runs, but it is closed and opened again before the
        // wait of up to 60 seconds for the window that brings them.
        using (var desk = game.OpenDesk())
            desk.Give(player, new("", [Goods.Parse("2:2:50"), Goods.Parse("3:1200:2")]));
        game.CloseFor(60);
        game.RunUntil(() => game.IsShown(nameof(SupportPopup)), 60);
        game.Seconds(1);
        album.Add(game, "letter-with-goods");
    }
}

/// <summary>The gangway and the two questions about the game.</summary>
public sealed class GangwayStop : ITourStop
{
    public int Order => 725;

    public void Visit(Album album)
    {
        foreach (var size in OffersStop.Sizes) Visit(album, size);
    }

    private static void Visit(Album album, (int, int) size)
    {
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsGemOffers) = (size, "Base", 20, true));
        game.TapTitleAway();
        OffersStop.Speak(game, size);
        game.Get<ChainOfferManager>().SetOffer(1, 259200, 2419200);
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)), 10);
        game.Seconds(1);
        // The last stage is pressed first, for a picture of its cover; the claim comes after it.
        Scenes.All<ChainOfferStageView>().Last().Cover.OnSubmit();
        game.Seconds(0.6f);
        album.Add(game, "gangway");
        game.Tap("ClaimButton");
        game.Seconds(1.7f); // what was taken flies first
        album.Add(game, "gangway-step");
        // With the wait above, this picture comes 4.7 seconds after the tap on the claim.
        game.Seconds(3);
        album.Add(game, "gangway-next");
        game.Press(Key.Escape);
        game.Seconds(1);
        album.Add(game, "gangway-button");
        // Both answers do nothing, since only the look of the question matters here.
        OffersStop.Show(game, album, new LikeAppConfirmationPopupData(() => { }, () => { }), "like");
        OffersStop.Show(game, album, new RateAppConfirmationPopupData(() => { }, () => { }), "rate");
    }
}
