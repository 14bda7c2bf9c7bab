using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>A screen from which no way leads back into the game.</summary>
public abstract class BaseGameStatePopup : BrcBasePopup
{
    /// <summary>A click that was meant for the game doesn't end it: nobody would know why.</summary>
    public override bool ComesByItself => true;

    /// <summary>A journey closes all windows, this one as well. Then it comes again.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) PopupManager.Queue(Data);
    }
}
