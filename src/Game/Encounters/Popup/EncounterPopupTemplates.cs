/*
 * Builds the widget trees of the encounter popup and the potion shop popup, and fills in the
 * properties that the popups work with. Register files one factory for each under its class name.
 * Make lays out the encounter: first what hangs on the body, then the play widgets under
 * PlayStateRoot, then the info and reward panels, which are groups of their own. The order matters
 * where a helper reads a property that an earlier step has set. PlaceName stands apart, as it
 * needs the real size of the body.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.PowerUps.Popup;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>The encounter in a round of light, below it whatever there is to choose from.</summary>
public static class EncounterPopupTemplates
{
    // All from the middle of the screen: what belongs together stays so in a narrow window, which is higher.
    private const float NameHeight = 412;
    /// <summary>
    /// Taken from half the height of the body, because the name is placed from the middle: a body
    /// 900 high gives 450 - 212 = 238.
    /// </summary>
    private const float HighestNameBelowCounters = 212; // from the upper edge
    /// <summary>
    /// The light, the pane of the animal and the target of the gifts are all placed by this, so
    /// they move together when it changes.
    /// </summary>
    private const float LightHeight = 146;
    private const float BarHeight = -90;
    private const float ClothHeight = -272;
    private const float ButtonHeight = -444;

    private const float PriceSize = 27;

    /// <summary>In a narrower one the counter of the energy reaches over the name.</summary>
    private const float WidthForBoth = 1800;

    /// <summary>By the picture of what helps.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyList<Template<EncounterPotionShopItem>>> Packs { get; } =
        EncounterPotions.AllPictures.ToDictionary(icon => icon, PowerUpPacks.Templates<EncounterPotionShopItem>);

    /// <summary>
    /// The shop's key ends in the same nameof that EncounterPotionShopPopupData hands to its base
    /// class, so a new class name reaches both.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(EncounterPopup), Make);
        Templates.Add(PopupTemplateManager.Path + nameof(EncounterPotionShopPopup), b =>
        {
            // The title stays empty here; OnStart of the popup writes it, since it depends on the
            // picture.
            var popup = b.Popup<EncounterPotionShopPopup>(600, 536, "", footer: false);
            popup.InfoText = b.Label(popup.Body, TextStyle.Hint.Sized(28), "", 500, 40);
            popup.ItemRoot = PowerUpPacks.AddRow(b, popup.Body);
            return popup;
        });
    }

    /// <summary>Where it doesn't hide how soon there is more energy.</summary>
    internal static void PlaceName(EncounterPopup popup)
    {
        // Measured at the time of the call, so the name has to be placed again when the window
        // changes its size.
        var room = popup.Body.Rect.Size;
        // Only a body narrower than 1800 can lower the name. At 1600 x 900 it is min(412, 450 -
        // 212) = 238; at 1600 x 1400 half the height leaves 488, and 412 stays.
        var height = room.X < WidthForBoth ? Math.Min(NameHeight, (room.Y / 2) - HighestNameBelowCounters) : NameHeight;
        ((RectTransform)popup.NameText.Transform.Parent!).CenteredAt(Align.MiddleCenter, 0, height);
    }

    /// <summary>
    /// The popup comes out without its encounter: name, title and thanks are still empty texts.
    /// </summary>
    private static EncounterPopup Make(Builder b)
    {
        var popup = b.Overlay<EncounterPopup>();
        popup.CircleFadeImage = b.New<Spotlight>("Light", popup.Body).Filling();
        // The same point as the middle of the pane below, so the light surrounds the animal.
        popup.CircleFadeImage.Place = new(0, LightHeight);
        popup.EncounterPaneOnPlayState = b.Group(popup.Body, "Pane").Sized(340, 250).CenteredAt(Align.MiddleCenter, 0, LightHeight);
        b.New<Image>("Animal", popup.EncounterPaneOnPlayState.Transform).Filling().Color = Color.Clear; // a click on it isn't one beside it
        popup.EnergyPlace = b.Group(popup.Body, "EnergyPlace").Filling();

        // Hiding this root leaves the light, the pane, the energy place and the close button
        // alone, as those hang on the body.
        popup.PlayStateRoot = b.Group(popup.Body, "Play").Filling();
        popup.NameText = b.Ribbon(popup.PlayStateRoot, RibbonColor.Teal, "", 500);
        popup.HealthBar = AddHealthBar(b, popup.PlayStateRoot);
        popup.SpinWheel = AddCloth(b, popup.PlayStateRoot);
        // A child of the cloth, so AddCloth has to come first. Its 850 leave 65 free at each side
        // of the 980 wide cloth, and a longer text may shrink from 29 to 20.
        popup.Thanks = b.Label(popup.SpinWheel, TextStyle.Heading.Sized(29).OneLine, "", 850, 40).CenteredAt(Align.LowerCenter, 0, 34);
        popup.Thanks.FitFontSize = (20, 29);
        popup.SpinWheel.SpinItemsRoot.AnchoredPosition = new(0, 20); // above those words
        AddButtons(b, popup);
        popup.CloseButton = b.CloseButton<VelButton>(popup.Body, 92).CenteredAt(Align.UpperRight, -88, -78);
        AddInfo(b, popup);
        AddRewards(b, popup);
        return popup;
    }

    /// <summary>
    /// The component sits on the object of the bar itself, so both are switched on and off
    /// together.
    /// </summary>
    private static EncounterHealthBar AddHealthBar(Builder b, Component parent)
    {
        var bar = b.GoalBar(parent, 520, 60, BarLook.Map).CenteredAt(Align.MiddleCenter, 0, BarHeight);
        bar.Text.Style = TextStyle.On(Ink.OnCounter, 34);
        var health = bar.Object.Add<EncounterHealthBar>();
        health.Bar = bar;
        health.Icon = b.Icon(bar, "heart", 92).CenteredAt(Align.MiddleLeft, 2, 2);
        // The bar reaches 30 above its middle and this label begins at 62 - 35 = 27, so the number
        // stands just over the bar.
        health.HPChangeText = b.Label(bar, TextStyle.On(Ink.OnGreen, 56), "", 160, 70).CenteredAt(Align.MiddleCenter, 0, 62);
        // On the object of the label, so that fading the number leaves the bar and the heart as
        // they are.
        health.HPChange = health.HPChangeText.Object.Add<CanvasGroup>();
        return health;
    }

    private static SpinWheel AddCloth(Builder b, Component parent)
    {
        var cloth = b.New<PicnicCloth>("Cloth", parent.Transform).Sized(980, 216).CenteredAt(Align.MiddleCenter, 0, ClothHeight);
        var wheel = cloth.Object.Add<SpinWheel>();
        // SpinWheel shares this width among its things, with steps of 230 at most: three lie 230
        // apart, five only 860 / 5 = 172.
        wheel.SpinItemsRoot = b.New<Canvas>("Things", cloth.Transform).Sized(860, 200).CenteredAt(Align.MiddleCenter).RectTransform;
        // From the middle of the cloth up to the light: 146 - (-272) = 418. Derived from both
        // heights, so it follows when either changes.
        wheel.Guest = new(0, LightHeight - ClothHeight);
        return wheel;
    }

    /// <summary>
    /// The green button reaches 240 to each side. Info ends at -326 + 48 = -278 and the potions
    /// begin at 336 - 58 = 278, which leaves a gap of 38 on both sides; a new width needs new
    /// places.
    /// </summary>
    private static void AddButtons(Builder b, EncounterPopup popup)
    {
        var root = popup.PlayStateRoot;
        popup.InfoButton = b.RoundButton<VelButton>(root, "info", 96).CenteredAt(Align.MiddleCenter, -326, ButtonHeight);
        popup.EnergySpendButton = b.Button<VelButton>(root, ButtonColor.Green, 480, 104).CenteredAt(Align.MiddleCenter, 0, ButtonHeight)
            .Named("EnergySpendButton");
        b.Verb(popup.EnergySpendButton, "=");
        // Without a range to fit into, the price keeps its one size however long it is.
        var price = popup.EnergySpendButton.Face().Label;
        (price.Style, price.FitFontSize) = (price.Style.Sized(PriceSize), null);
        b.AddIcon(popup.EnergySpendButton, "energy");
        popup.Potions = AddPotions(b, root);
    }

    private static EncounterPotions AddPotions(Builder b, Component parent)
    {
        var button = b.PictureButton<VelButton>(parent, Pictures.Ui("round"), 116).CenteredAt(Align.MiddleCenter, 336, ButtonHeight)
            .Named("PotionButton");
        // On the object of the button, because EncounterPotions.Show switches its own object and
        // the whole button must go with it.
        var potions = button.Object.Add<EncounterPotions>();
        potions.Button = button;
        potions.Icon = b.Icon(button, "potion", 70).CenteredAt(Align.MiddleCenter, 0, 4);
        potions.PotionCountText = b.Badge(button, "", 48);
        // The parent of the number, so that hiding the badge takes its background along.
        potions.Badge = potions.PotionCountText.Transform.Parent!.Object;
        // Takes turns with the badge: Show has the plus at zero potions and the badge above zero.
        potions.Plus = b.Picture(button, Pictures.Ui("plus"), 48).CenteredAt(Align.UpperRight, -14, -14).Object;
        return potions;
    }

    private static void AddInfo(Builder b, EncounterPopup popup)
    {
        popup.InfoViewRoot = b.Group(popup.Body, "Info").Sized(590, 760).CenteredAt(Align.MiddleCenter);
        b.Slice(popup.InfoViewRoot, "panel", 590, 760, 1.1f).At(Align.MiddleCenter);
        popup.InfoTitle = b.Ribbon(popup.InfoViewRoot, RibbonColor.Teal, "", 500);
        var column = b.Column(popup.InfoViewRoot, 14).At(Align.UpperCenter, 0, -92);
        b.HowTo(column, "energy", "encounter.howto.1");
        // Only the second and third rows are kept for the popup to change; the energy row above
        // them stays as it is built.
        popup.InfoPictures = [b.HowTo(column, "heart", "encounter.howto.2"), b.HowTo(column, "heart-big", "encounter.howto.3")];
        popup.InfoOkButton = b.Button(popup.InfoViewRoot, ButtonColor.Green, "verb.gotit").At(Align.LowerCenter, 0, 42);
    }

    /// <summary>
    /// The panel reaches from -305 + 225 = -80 downwards, while the pane ends at 146 - 125 = 21, so
    /// the two stay 101 apart.
    /// </summary>
    private static void AddRewards(Builder b, EncounterPopup popup)
    {
        // Who says thanks is seen above it
        popup.RewardStateRoot = b.Group(popup.Body, "Thanks").Sized(560, 450).CenteredAt(Align.MiddleCenter, 0, -305);
        b.Slice(popup.RewardStateRoot, "panel", 560, 450, 1.1f).At(Align.MiddleCenter);
        popup.RewardStateText = b.Ribbon(popup.RewardStateRoot, RibbonColor.Gold, "", 504);
        popup.LastAnswer = b.Label(popup.RewardStateRoot, TextStyle.Hint, "", 480, 72).At(Align.UpperCenter, 0, -56);
        var row = b.Row(popup.RewardStateRoot, 15).At(Align.MiddleCenter, 0, 4);
        popup.RewardsAreaRectTransform = row.RectTransform;
        popup.ClaimButton = b.Button(popup.RewardStateRoot, ButtonColor.Green, "encounter.welcome", 320).At(Align.LowerCenter, 0, 36)
            .Named("ClaimButton");
        popup.Confetti = b.ConfettiShower(popup).CenteredAt(Align.UpperCenter, 0, -40);
    }
}
