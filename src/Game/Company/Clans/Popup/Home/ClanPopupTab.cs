using BrindleCove.Game.Company.Clans.Popup.Shared;

namespace BrindleCove.Game.Company.Clans.Popup.Home;

/// <summary>One of the rooms in a clan's house. It is built when somebody enters it for the first time.</summary>
public abstract class ClanPopupTab : Component
{
    /// <summary>The bubble that was last opened over the room.</summary>
    protected virtual DeedMenu? Menu => null;

    /// <summary>False: none is open.</summary>
    public bool CloseMenu()
    {
        if (Menu.Alive() is not { } menu) return false;
        menu.Hide();
        return true;
    }
}
