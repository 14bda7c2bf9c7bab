using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>The card of one day.</summary>
public sealed class DailyGiftPopupItem : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public int DayNumber { get; set; } // all of these are set by the template
    public Label DayText { get; set; } = null!;
    public GiftCard Card { get; set; } = null!;
    public VelButton ReadyStateButton { get; set; } = null!;
    public ClockParts Clock { get; set; } = null!;

    /// <summary>For a day of several gifts: one by one below the chest.</summary>
    public IReadOnlyList<AmountParts> Content { get; set; } = [];

    public void Init(IReadOnlyList<ExchangeData> rewards)
    {
        DayText.Text = _localizationManager.GetLocalizedString("dailygift.popup.day", "DayNumber", DayNumber.ToString(System.Globalization.CultureInfo.InvariantCulture));
        if (Content.Count == 0 && rewards.Count > 0) Show(Card.Gift, rewards[0]);
        for (var i = 0; i < Content.Count; i++)
        {
            Content[i].Root.Object.SetActive(i < rewards.Count);
            if (i < rewards.Count) Show(Content[i], rewards[i]);
        }
    }

    public void Show(GiftLook look)
    {
        Card.Show(look);
        if (Content.Count > 0) Card.Gift.Text.Object.SetActive(false);
        ReadyStateButton.Object.SetActive(look == GiftLook.Ready);
    }

    private void Show(AmountParts parts, ExchangeData reward)
    {
        _inventoryInfoProvider.SetIcon(parts.Icon, reward);
        parts.Text.Text = _tweenManager.GetTweenAmountText(reward);
    }
}
