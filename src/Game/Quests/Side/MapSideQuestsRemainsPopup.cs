using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Quests.Side;

/// <param name="onLeave">He goes all the same.</param>
public sealed class MapSideQuestsRemainsPopupData(Action onLeave) : PopupData(nameof(MapSideQuestsRemainsPopup))
{
    public Action OnLeave => onLeave;
}

/// <summary>Before the player leaves an island whose chest is still shut.</summary>
public sealed class MapSideQuestsRemainsPopup : GamePopup<MapSideQuestsRemainsPopupData>
{
    public Button StayButton { get; set; } = null!; // both are set by the template
    public Button LeaveButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        StayButton.Clicked.Add(OnOutsideClick);
        LeaveButton.Clicked.Add(() =>
        {
            if (IsClosing) return;
            PopupManager.Hide(this);
            Data.OnLeave();
        });
        AcceptButton = StayButton;
    }
}
