using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>Who lives in the house, and one more for coins.</summary>
public sealed class AnimalPopupBuyArea : Component
{
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private MapItem _mapItem = null!; // both are set by Init
    private AnimalBuildingInfo _info = null!;

    public Label Title { get; set; } = null!; // all are set by the template
    public BuyCardParts Card { get; set; } = null!;
    public VelButton BuyButton { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;

    public void Init(MapItem mapItem, AnimalBuildingInfo info)
    {
        (_mapItem, _info) = (mapItem, info);
        Title.Text = _localizationManager.GetLocalizedString(info.TranslationKey);
        _thumbnailProvider.SetSprite(Card.Picture, "animal-thumbnails", Animal.AnimalType + "_Portrait_Thumbnail");
        Card.Name.Text = _localizationManager.GetLocalizedString(
            "animalpopup.buyarea.desc", "animal", _localizationManager.GetLocalizedString(Animal.TranslationKey));
        if (Animal.Requirement.SubType == ScoreType.Gem) BuyButton.Face().Icon!.Sprite = Pictures.Icon("gem");
        BuyButton.Face().Label.Text = string.Create(CultureInfo.InvariantCulture, $"{_localizationManager.GetLocalizedString("verb.buy")} {Animal.Requirement.Value}");
        Refresh();
    }

    public void Refresh()
    {
        var building = _mapItem.Definition;
        var isFull = _animalBuildingManager.IsFull(building);
        Card.Plus.SetActive(!isFull);
        BuyButton.Object.SetActive(!isFull);
        var (count, limit) = (_animalBuildingManager.GetCurrentAnimalCount(building), _animalBuildingManager.GetCurrentLimit(building));
        Card.Limit.Text = !isFull ? Text("animals.live", ("count", count), ("limit", limit))
            : _animalBuildingManager.GetNextAvailableLimitInfo(building) is { } next ? Text("animalpopup.nextlimit", ("level", next.Level), ("amount", next.Limit - limit))
            : _localizationManager.GetLocalizedString("animalpopup.maxamountreached");
    }

    protected override void OnStart()
    {
        BuyButton.Clicked.Add(Buy);
        CloseButton.Clicked.Add(() => _popupManager.Hide<AnimalPopup>());
    }

    private AnimalRecipe Animal => _info.Recipes[0];

    private void Buy()
    {
        if (_animalBuildingManager.TryPurchaseAnimal(_mapItem, Animal) is { } price)
            _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(BuyButton.Transform.Position, new(price), true, null, null, true);
    }

    private string Text(string key, params (string Name, int Value)[] values) => _localizationManager.GetLocalizedString(
        key, [.. values.SelectMany(value => new[] { value.Name, value.Value.ToString(CultureInfo.InvariantCulture) })]);
}
