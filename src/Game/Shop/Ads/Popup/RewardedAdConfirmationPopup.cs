using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Shop.Ads.Popup;

/// <param name="reward">What the film pays, where that is known.</param>
/// <param name="title">A text key.</param>
public sealed class RewardedAdConfirmationPopupData(ExchangeData? reward, string title, Action acceptCallback, Action? declineCallback)
    : PopupData(nameof(RewardedAdConfirmationPopup))
{
    public ExchangeData? Reward => reward;
    public string Title => title;
    public Action AcceptCallback => acceptCallback;
    public Action? DeclineCallback => declineCallback;
}

/// <summary>
/// Pella asks to be let in, and shows what she has brought. The cross and Escape say no; a click beside it only puts the question away.
/// </summary>
public sealed class RewardedAdConfirmationPopup : GamePopup<RewardedAdConfirmationPopupData>
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public LocalizedLabelUI TitleLabel { get; set; } = null!; // all of these are set by the template
    public VelButton WatchButton { get; set; } = null!;
    public RectTransform RewardArea { get; set; } = null!;
    public Image RewardIcon { get; set; } = null!;
    public Label RewardText { get; set; } = null!;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(RewardedAdConfirmationPopup), b =>
    {
        var popup = b.Popup<RewardedAdConfirmationPopup>(600, 0, ribbon: RibbonColor.Teal);
        b.PerchHen(popup);
        popup.TitleLabel = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        popup.RewardArea = b.Inset(popup.Body, 480, 200).RectTransform;
        b.Glow(popup.RewardArea, 110).CenteredAt(Align.MiddleCenter, -70, 0);
        popup.RewardIcon = b.Picture(popup.RewardArea, null, 160).CenteredAt(Align.MiddleCenter, -74, 0);
        popup.RewardText = b.Label(popup.RewardArea, TextStyle.Number.Sized(66).Aligned(Align.MiddleLeft).OneLine, "", 160, 80)
            .CenteredAt(Align.MiddleCenter, 100, 0);
        b.Text(popup.Body, TextStyle.Hint, "ui.popup.confirmation.rewarded.ad.definition");
        popup.AcceptButton = popup.WatchButton = b.FilmButton<VelButton>(
            popup.Footer, 340, 88, "ui.popup.confirmation.rewarded.ad.button.accept");
        return popup;
    });

    public override void OnCrossPressed() => Decline();
    public override void OnEscapePressed() => Decline();
    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        TitleLabel.SetLocalizationTextKey(Data.Title);
        RewardArea.Object.SetActive(Data.Reward != null);
        if (Data.Reward is { } reward)
        {
            _inventoryInfoProvider.SetIcon(RewardIcon, reward);
            RewardText.Text = reward.Value.ToString(CultureInfo.InvariantCulture);
        }

        WatchButton.Clicked.Add(Accept);
    }

    private void Accept()
    {
        PopupManager.Hide(this);
        Data.AcceptCallback();
    }

    private void Decline()
    {
        PopupManager.Hide(this);
        Data.DeclineCallback?.Invoke();
    }
}
