using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>What the player wanted needs the server.</summary>
public sealed class NoConnectionPopup : BrcBasePopup
{
    [Inject] private QuitHelper _quitHelper = null!;

    /// <summary>Whatever the player does with it.</summary>
    public void OnInteract()
    {
        if (Data is NoConnectionPopupData { CloseGame: true }) _quitHelper.QuitGame(nameof(NoConnectionPopup));
        else PopupManager.Hide(this);
    }

    public override void OnEscapePressed() => OnInteract();
    public override void OnOutsideClick() => OnInteract();

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }
}

/// <param name="closeGame">Without a connection the game can't go on.</param>
public sealed class NoConnectionPopupData(bool closeGame) : PopupData(nameof(NoConnectionPopup))
{
    public bool CloseGame => closeGame;
}
