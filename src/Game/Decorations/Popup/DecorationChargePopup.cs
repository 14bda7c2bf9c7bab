/*
 * Plays a short scene in which a charge falls into a decoration, then closes on the next tap.
 * OnStart fills in the texts and the icon and starts the entry delay. The button, a click outside
 * and escape lead to OnTap, which _canTap and _isCharged steer: the first accepted tap calls
 * DropCharge, a later one hides the popup.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Decorations.Items;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>One more of a kind that gives gifts: the first one is charged anew. A tap drops the charge into it.</summary>
public sealed class DecorationChargePopup : GamePopup<DecorationChargePopupData>
{
    private const float EntrySeconds = 0.8f;
    private const float TapSeconds = 0.6f;

    [Inject] private readonly DecorationItemIconProvider _iconProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// False during the entry and while the charge falls, so taps in those times are ignored.
    /// </summary>
    private bool _canTap;
    private bool _isCharged;

    public Label AfterTapChargeText { get; set; } = null!; // all of these are set by the template
    public RectTransform Charge { get; set; } = null!;
    public Label DecorationName { get; set; } = null!;
    public Image DecorationItemIcon { get; set; } = null!;
    public Button TapButton { get; set; } = null!;

    public override bool CanFreezeCamera => false;

    public override void OnOutsideClick() => OnTap();
    public override void OnEscapePressed() => OnTap();

    protected override void OnStart()
    {
        var info = Data.DecorationItemInfo;
        // A limit of 5 reads "+5".
        AfterTapChargeText.Text = "+" + info.Limit.ToString(CultureInfo.InvariantCulture);
        DecorationName.Text = _localizationManager.GetLocalizedString(info.NameTranslationKey);
        _iconProvider.SetAndCacheIcon(DecorationItemIcon, info.ThumbnailName);
        TapButton.Clicked.Add(OnTap);
        // Unscaled, so the popup can still be tapped when game time is slowed or stopped.
        Tween.Delay(EntrySeconds, OnEntryFinished).Unscaled().On(this);
    }

    private void OnEntryFinished() => _canTap = true;

    private void OnTap()
    {
        if (!_canTap || IsClosing) return;
        if (_isCharged) PopupManager.Hide(this);
        else DropCharge();
    }

    private void DropCharge()
    {
        _canTap = false;
        Charge.MoveTo(DecorationItemIcon.Transform.Position, TapSeconds).Eased(Ease.InBack).Unscaled();
        Charge.ScaleTo(0.2f, TapSeconds).Eased(Ease.InBack).Unscaled();
        // Lasts as long as the two tweens above, so the charge is hidden just when it reaches the
        // icon.
        Tween.Delay(TapSeconds, OnTapAnimFinished).Unscaled().On(this);
    }

    private void OnTapAnimFinished()
    {
        Charge.Object.SetActive(false);
        DecorationItemIcon.Transform.Punch(new(0.2f, 0.2f, 0), 0.4f, 4).Unscaled();
        (_canTap, _isCharged) = (true, true);
    }
}
