/*
 * Fills the side panel of the animal window with the name of the house and a single card for
 * buying an animal, and closes that window by its button.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>Who lives in the house, and one more to buy.</summary>
public sealed class AnimalPopupBuyArea : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public Label Title { get; set; } = null!; // all are set by the template
    public AnimalBuildingItem Animal { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;
    public VelButton BuyButton => Animal.PurchaseButton;

    /// <summary>
    /// Builds the sprite name from the animal type: "Cow" gives "Cow_Portrait_Thumbnail".
    /// </summary>
    internal static string PortraitOf(string animal) => animal + "_Portrait_Thumbnail";

    public void Init(MapItem mapItem, AnimalBuildingInfo info)
    {
        Title.Text = _localizationManager.GetLocalizedString(info.TranslationKey);
        // Only the first recipe is offered here, so the house must have at least one: an empty
        // list would throw.
        Animal.Init(info.Recipes[0], mapItem, Refresh, PortraitOf(info.Recipes[0].AnimalType));
    }

    public void Refresh() => Animal.Refresh();

    protected override void OnStart() => CloseButton.Clicked.Add(() => _popupManager.Hide<AnimalPopup>());
}
