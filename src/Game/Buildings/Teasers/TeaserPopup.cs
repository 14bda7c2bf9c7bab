using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Buildings.Teasers;

/// <summary>Says that there will be more to do here.</summary>
public sealed class TeaserPopup : BrcBasePopup
{
    public VelButton GreenButton { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        AcceptButton = GreenButton;
        GreenButton.Clicked.Add(() => PopupManager.Hide(this));
    }
}
