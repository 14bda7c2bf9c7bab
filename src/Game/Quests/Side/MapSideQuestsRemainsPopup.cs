using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Quests.Side;

/// <param name="island">Its name, as the player knows it.</param>
/// <param name="findWishes">The texts of those that are open by then.</param>
/// <param name="onLeaveClick">They go all the same.</param>
/// <param name="isThere">They stand on that island; else they set out from elsewhere, and "Stay" would sound like a way there.</param>
public sealed class MapSideQuestsRemainsPopupData(string island, Func<IReadOnlyList<string>> findWishes, Action onLeaveClick, bool isThere)
    : PopupData(nameof(MapSideQuestsRemainsPopup))
{
    public bool IsThere => isThere;
    public string Island => island;
    public IReadOnlyList<string> FindWishes() => findWishes();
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
        Listen<MapSideQuestCompletedSignal>(ShowWishes); // people go on with their work
        ShowWishes();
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

    /// <summary>With the last one the chest opens, and nothing is left behind.</summary>
    private void ShowWishes()
    {
        var wishes = Data.FindWishes();
        if (wishes.Count == 0) CloseIfOpen();
        else WishesText.Text = string.Join('\n', wishes);
    }
}
