using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Accounts;

/// <param name="callback">Called when the player closes it, in whatever way. The end of the game is no answer.</param>
public sealed class UserCloudDataFoundPopupData(IReadOnlyDictionary<string, SerializableData> found, Action callback)
    : PopupData(nameof(UserCloudDataFoundPopup), callback)
{
    public IReadOnlyDictionary<string, SerializableData> Found => found;
}

/// <summary>Somebody who has hardly begun here finds the game that they had before.</summary>
public sealed class UserCloudDataFoundPopup : GamePopup<UserCloudDataFoundPopupData>
{
    [Inject] private readonly IPlayerFaces _playerFaces = null!;

    public Image Face { get; set; } = null!; // all of these are set by the template
    public Label NameText { get; set; } = null!;
    public Label LevelText { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        var player = Data.Found.GetValueOrDefault(WispDataConstants.WISPDATA_KEYWORD_COMMON) as WispCommonData;
        _playerFaces.Show(player, Face, NameText, LevelText);
        AcceptButton!.Clicked.Add(() => PopupManager.Hide(this));
    }
}
