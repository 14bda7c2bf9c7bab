using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Quests.Side;

/// <param name="island">Its name, as the player knows it.</param>
/// <param name="wishes">The texts of those that are open.</param>
/// <param name="onLeaveClick">They go all the same.</param>
/// <param name="isThere">They stand on that island; else they set out from elsewhere, and "Stay" would sound like a way there.</param>
public sealed class MapSideQuestsRemainsPopupData(string island, IReadOnlyList<string> wishes, Action onLeaveClick, bool isThere)
    : PopupData(nameof(MapSideQuestsRemainsPopup))
{
    public bool IsThere => isThere;
    public string Island => island;
    public IReadOnlyList<string> Wishes => wishes;
    public Action OnLeaveClick => onLeaveClick;
}

/// <summary>Before the player sails on although the chest of an island is still shut.</summary>
public sealed class MapSideQuestsRemainsPopup : GamePopup<MapSideQuestsRemainsPopupData>
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label OpenText { get; set; } = null!; // all are set by the template
    public Label WishesText { get; set; } = null!;
    public Button StayButton { get; set; } = null!;
    public Button LeaveButton { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        OpenText.Text = _localizationManager.GetLocalizedString("sidequests.leave.open", "island", Data.Island);
        WishesText.Text = string.Join('\n', Data.Wishes);
        if (!Data.IsThere) StayButton.Face().Label.Object.Get<LocalizedLabelUI>()!.SetLocalizationTextKey("verb.notnow");
        StayButton.Clicked.Add(OnOutsideClick);
        LeaveButton.Clicked.Add(() =>
        {
            if (IsClosing) return;
            PopupManager.Hide(this);
            Data.OnLeaveClick();
        });
        AcceptButton = StayButton;
    }
}
