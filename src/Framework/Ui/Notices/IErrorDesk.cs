using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Where players write to while the game lies broken.</summary>
public interface IErrorDesk
{
    /// <summary>The desk can be reached. Only if the player is logged in will a letter arrive.</summary>
    bool IsOpen { get; }

    /// <summary>
    /// Opens a letter, with which the error goes along. Once it has arrived, <see cref="ExceptionPopup.ForgetMishap"/> is called.
    /// </summary>
    /// <returns>None if it can't be shown.</returns>
    BasePopup? WriteAbout(string error);
}
