/*
 * Builds a window that lists the names held by ThanksTo between an introduction and a note on
 * licences, and hides it on a click outside.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Story.Thanks;

/// <summary>Names those on whose work the game stands. Their licences lie beside the program.</summary>
public sealed class ThanksPopup : BrcBasePopup
{
    /// <summary>
    /// Shared by all the texts, and 100 less than the 700 given to the popup: change both together.
    /// </summary>
    private const float Width = 600;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ThanksPopup), b =>
    {
        var popup = b.Popup<ThanksPopup>(700, 0, "thanks.title", footer: false);
        popup.Body.Object.Get<Column>()!.Spacing = 6;
        b.Text(popup.Body, TextStyle.Body, "thanks.text", Width, 90);
        // The crafts are flattened into one list without their own headings: [A, B] and [C] become
        // "A, B, C".
        b.Label(popup.Body, TextStyle.Heading, string.Join(", ", ThanksTo.People.SelectMany(craft => craft.People)), Width, 250);
        b.Label(popup.Body, TextStyle.Body, string.Join(", ", ThanksTo.Names), Width, 190);
        b.Text(popup.Body, TextStyle.Hint.Sized(27), "thanks.licences", Width, 80);
        return popup;
    });

    public override void OnOutsideClick() => PopupManager.Hide(this);
}
