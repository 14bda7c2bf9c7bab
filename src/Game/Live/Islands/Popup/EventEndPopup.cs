using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Islands.Popup;

/// <summary>The island has sailed on, and the player is home again.</summary>
public sealed class EventEndPopup : GamePopup<EventEndPopupData>
{
    public override bool ComesByItself => true;

    public Image MapIcon { get; set; } = null!; // these are set by the template
    public Label DescriptionText { get; set; } = null!;
    public VelButton OkayButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        MapIcon.Sprite = Pictures.Icon(Data.ThumbnailName);
        DescriptionText.Text = Data.DescriptionText;
        OkayButton.Clicked.Add(() => PopupManager.Hide(this));
        AcceptButton = OkayButton;
    }
}
