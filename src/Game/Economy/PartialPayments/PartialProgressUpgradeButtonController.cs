using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>
/// The button that completes an upgrade, with its price if that is paid at the very end. Disabled it only looks so: a tap
/// still tells the player why.
/// </summary>
public sealed class PartialProgressUpgradeButtonController : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private bool _isActive = true;

    // Set by the template.
    public VelButton UpgradeButton { get; set; } = null!;
    public Image CoinImage { get; set; } = null!;
    public Image UpgradeUpArrow { get; set; } = null!;

    public VelButton GetUpgradeButton() => UpgradeButton;

    /// <param name="active">It can be done now.</param>
    /// <param name="lacksAny">But gems have to buy some goods or coins first, in another window.</param>
    public void SetButtonEnabled(bool active, bool lacksAny)
    {
        _isActive = active;
        UpgradeButton.ShowNeed(active && !lacksAny, canBuyRest: active);
        ShowPictures(CoinImage.Object.ActiveSelf);
    }

    public void ShowScoreAmount(ExchangeData exchangeData, string localizedString)
    {
        _inventoryInfoProvider.SetIcon(CoinImage, exchangeData);
        UpgradeButton.Face().Label.Text = string.Create(CultureInfo.InvariantCulture, $"{localizedString} {exchangeData.Value}");
        ShowPictures(hasPrice: true);
    }

    public void ShowTextOnly(string localizedString)
    {
        UpgradeButton.Face().Label.Text = localizedString;
        ShowPictures(hasPrice: false);
    }

    public void ClearButtonListener() => UpgradeButton.Clicked.RemoveAll();

    public void SetButtonClick(Action? action)
    {
        ClearButtonListener();
        if (action != null) UpgradeButton.Clicked.Add(action);
    }

    private void ShowPictures(bool hasPrice)
    {
        CoinImage.Object.SetActive(hasPrice);
        UpgradeUpArrow.Object.SetActive(_isActive && !hasPrice);
    }
}
