/*
 * Shows on one card how many tree beds there are, how many are allowed and what the next one
 * costs. The window calls Init once, which looks up the post's info, hooks up both buttons and
 * ends in Refresh. Later the window calls Refresh alone, after a purchase, a change of coins or a
 * new level. Count, limit and price are asked anew each time and not kept.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>How many tree beds the orchard has, and what one more costs.</summary>
public sealed class TreeFarmPostInfoItem : Component
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;
    [Inject] private readonly TreeFarmPlacement _placement = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private MapItemDefinition _post = null!; // both are set by Init
    private TreeFarmPostInfo _treeFarmPostInfo = null!;

    public BuyCardParts Card { get; set; } = null!; // all are set by the template

    /// <summary>The card itself: it answers while no bed is for sale.</summary>
    public Button ItemButton { get; set; } = null!;
    public VelButton PurchaseButton { get; set; } = null!;

    public void Init(MapItemDefinition post, Action onPurchase)
    {
        (_post, _treeFarmPostInfo) = (post, _buildingInfoManager.GetTreeFarmPostInfo(post.ItemSubType));
        PurchaseButton.Clicked.Add(onPurchase);
        ItemButton.Clicked.Add(() => _soundManager.PlaySoundIfExists(MomentSounds.FailedSound));
        Card.Name.Write("orchard.add");
        _thumbnailProvider.SetSprite(Card.Picture, TreeFarmPostInfoCollection.LIMIT_THUMBNAILS_BUNDLE_NAME, post.ItemSubType);
        Refresh();
    }

    public void Refresh()
    {
        var (count, limit) = (_treeFarmManager.GetTreeFarmBedCount(_treeFarmPostInfo), _treeFarmManager.GetCurrentLimit(_post));
        var hasRoom = _placement.MayHaveMore(_post);
        PurchaseButton.Object.SetActive(hasRoom);
        // Just one of the two buttons answers: with room the purchase button is shown, without
        // room the card takes the tap and plays the failed sound.
        ItemButton.Interactable = !hasRoom;
        var price = _placement.PriceOf(_post);
        _coinShortage.Label(PurchaseButton, _localizationManager.BuildFor(price), price);
        Card.PlusSignArea.SetActive(hasRoom);
        // With room, 3 beds of 5 are told as both numbers. Without it the text gives the current
        // limit and what is known of the next one. The choice follows the placement's answer, not
        // a comparison of count and limit.
        Card.Limit.Text = hasRoom ? _localizationManager.CountOf("orchard.beds", count, limit)
            : _localizationManager.NextLimit("treefarm.bed", limit, _treeFarmManager.GetNextAvailableLimitInfo(_post));
    }
}
