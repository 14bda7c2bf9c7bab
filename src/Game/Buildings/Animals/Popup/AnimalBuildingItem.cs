/*
 * Shows one kind of animal for a house and sells another of it. Init binds recipe, house and a
 * shared refresh action, has the cards drawn, and listens for score and level changes, which
 * redraw this card alone. Refresh asks the manager whether the house is full and switches between
 * a card for buying and one for a full house. Buy leaves the purchase to the manager and then runs
 * the shared action, because count and limit belong to the house and not to one kind of animal.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>A kind of animal that may live in the house: how many do, and one more to buy.</summary>
public sealed class AnimalBuildingItem : Component
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private readonly SecondClick _secondClick = new();
    private AnimalRecipe _recipe = null!; // these are set by Init
    private MapItem _mapItem = null!;
    private Action _refresh = null!;

    public BuyCardParts Card { get; set; } = null!; // all are set by the template

    /// <summary>How much the next one will give before she leaves, and where she goes then.</summary>
    public Label LifeText { get; set; } = null!;
    /// <summary>
    /// Can be clicked only while the house is full, and then just plays the failure sound.
    /// </summary>
    public Button ItemButton { get; set; } = null!;
    public VelButton PurchaseButton { get; set; } = null!;

    internal static string LifeKeyOf(string animal) => "animals.life." + animal;

    /// <param name="recipe">The animal.</param>
    /// <param name="mapItem">The house.</param>
    /// <param name="refresh">Shows all cards of the house anew.</param>
    /// <param name="picture">In the place of the one that the recipe names.</param>
    public void Init(AnimalRecipe recipe, MapItem mapItem, Action refresh, string? picture = null)
    {
        (_recipe, _mapItem, _refresh) = (recipe, mapItem, refresh);
        _thumbnailProvider.SetSprite(
            Card.Picture, DynamicSpriteBundleNames.ANIMAL_THUMBNAILS_BUNDLENAME, picture ?? recipe.ThumbnailName);
        // A price in gems gets the gem icon and AsksForGems; for other prices the button stays as
        // the template made it.
        if (recipe.Requirement.SubType == ScoreType.Gem)
        {
            PurchaseButton.Face().Icon!.Sprite = Pictures.Icon("gem");
            PurchaseButton.Object.Add<AsksForGems>();
        }

        LifeText.Text = _localizationManager.GetLocalizedString(
            LifeKeyOf(recipe.AnimalType), "count", recipe.ProductTotalAmount.ToString(CultureInfo.InvariantCulture));
        // Comes after the fields are set, since drawing this card reads them in Refresh.
        refresh();
        Listen<InventoryUpdatedSignal>(signal =>
        {
            // The score decides how a price in coins is labelled, so other kinds of inventory
            // change are ignored.
            if (signal.Type == ExchangeType.Score) Refresh();
        });
        Listen<LevelChangedSignal>(Refresh); // there may be room for more
    }

    public void Refresh()
    {
        var building = _mapItem.Definition;
        var isFull = _animalBuildingManager.IsFull(building);
        Card.PlusSignArea.SetActive(!isFull);
        PurchaseButton.Object.SetActive(!isFull);
        LifeText.Object.SetActive(!isFull);
        ShowPrice(_recipe.Requirement);
        ItemButton.Interactable = isFull;
        var (count, limit) = (_animalBuildingManager.GetCurrentAnimalCount(building), _animalBuildingManager.GetCurrentLimit(building));
        // In a full house the name line tells of the next limit instead of the animal for sale.
        Card.Name.Text = isFull
            ? _localizationManager.NextLimit("animalpopup", limit, _animalBuildingManager.GetNextAvailableLimitInfo(building))
            : _localizationManager.GetLocalizedString("animalpopup.buyarea.desc", "animal",
                _localizationManager.GetLocalizedString(_recipe.TranslationKey));
        Card.Limit.Text = _localizationManager.CountOf("animals.live", count, limit);
    }

    protected override void OnStart()
    {
        PurchaseButton.Clicked.Add(Buy);
        ItemButton.Clicked.Add(() => _soundManager.PlaySoundIfExists(MomentSounds.FailedSound));
    }

    /// <summary>Without gems the bank opens, where there are some.</summary>
    private void ShowPrice(ExchangeData price)
    {
        var text = string.Create(CultureInfo.InvariantCulture, $"{_localizationManager.GetLocalizedString("verb.buy")} {price.Value}");
        // CoinShortage gets the price as a number beside the finished text. For 250 that text is
        // the word for buying, a space and 250; other currencies show it as it is.
        if (price.SubType == ScoreType.Coin) _coinShortage.Label(PurchaseButton, text, price.Value);
        else PurchaseButton.Face().Label.Text = text;
    }

    private void Buy()
    {
        // IsDue is tested first, so a held-back click never reaches the purchase. A null price
        // means that nothing was bought: no wait begins, and the cards stay as they are.
        if (_secondClick.IsDue || _animalBuildingManager.TryPurchaseAnimal(_mapItem, _recipe) is not { } price) return;
        _secondClick.Await();
        // Takes the button's position before _refresh, which hides the button if this purchase has
        // filled the house. The amount shown is the price that the manager returned.
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price));
        _refresh();
    }
}
