using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <param name="closeGame">Without a connection the game can't go on.</param>
public sealed class NoConnectionPopupData(bool closeGame) : PopupData("NoConnectionPopup")
{
    public bool CloseGame => closeGame;
}
