namespace BrindleCove.Game.Company.Clans.Popup.Home;

/// <summary>One of the rooms in a clan's house. It is built when somebody enters it for the first time.</summary>
public abstract class ClanPopupTab : Component
{
    /// <summary>Closes what lies over the room. False: there is nothing.</summary>
    public virtual bool CloseMenu() => false;
}
