using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>How a season works, in four lines.</summary>
public sealed class GoldPassInfoPopup : BrcBasePopup
{
    public Button CloseButton { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => OnEscapePressed();

    protected override void OnStart() => CloseButton.Clicked.Add(() => PopupManager.Hide(this));
}
