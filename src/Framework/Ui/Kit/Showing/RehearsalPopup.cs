using System.Collections;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Showing;

/// <summary>
/// A window that nobody sees. The runtime links what is called at the first call, and all that takes part in the opening of a window is
/// called then: whoever opened the first one would notice.
/// </summary>
public sealed class RehearsalPopup : BrcBasePopup
{
    private const int Rows = 4;

    public override bool PlayOpenCloseSound => false;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(RehearsalPopup), b =>
    {
        var popup = b.Popup<RehearsalPopup>(640, 0, "ui.popup.settings.title", footer: false);
        for (var i = 0; i < Rows; i++)
        {
            var row = b.Slice(popup.Body, "list-row", 540, 86);
            b.Text(row, TextStyle.Heading.Sized(30), "ui.popup.settings.sound", 280, 42);
            b.Slider(row, 216);
            b.SettingsToggle(row);
        }

        popup.AcceptButton = b.Button(popup.Body, ButtonColor.Wood, "ui.popup.generic.text.ok");
        return popup;
    });

    /// <summary>Opens and closes it, behind something that hides everything.</summary>
    public static IEnumerator Run(PopupManager popupManager)
    {
        if (!App.IsSeen || popupManager.IsAnyPopupOpen() || popupManager.Show<RehearsalPopup>() is not { } popup) yield break;
        yield return null;
        yield return null; // only now it is drawn
        popupManager.Hide(popup);
        yield return null;
    }

    /// <summary>At once.</summary>
    public override void PlayHideAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        startCallback(0);
        endCallback();
    }
}
