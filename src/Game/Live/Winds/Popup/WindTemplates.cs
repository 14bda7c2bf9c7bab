/*
 * Builds the popup that explains the winds and hands its parts to the components that work with
 * them. Register only stores a builder under the popup path and the class name, the same name that
 * BuffInfoPopupData gives to its base. When it runs, it makes the frame, the page and the pager,
 * and AddPage fills the page from top to bottom.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Live.Winds.Popup;

/// <summary>How the winds are explained.</summary>
public static class WindTemplates
{
    /// <summary>
    /// Three fields of 182 take 546 of the page's 660; a fourth would make 728 and stick out.
    /// </summary>
    private const int Examples = 3;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(BuffEventInfoPopup), b =>
    {
        var popup = b.Popup<BuffEventInfoPopup>(720, 730, "winds.title", RibbonColor.Teal, footer: false);
        var window = popup.Frame().Window;
        var page = b.Group(window, "Page").Sized(660, 620).At(Align.UpperCenter, 0, -70);
        // What AddPage builds belongs to this group, so the popup slides all of it by moving one
        // rect, while the pager hangs on the window and stays.
        popup.Page = page.Object.Add<BuffEventInfoItem>();
        AddPage(b, popup.Page);
        popup.Pager = b.Pager(window).HearKeys();
        popup.Pager.Dots.At(Align.LowerCenter, 0, 44);
        return popup;
    });

    private static void AddPage(Builder b, BuffEventInfoItem page)
    {
        b.Glow(page, 160).CenteredAt(Align.UpperCenter, 0, -128);
        page.BuffIcon = b.Icon(page, "tailwind", 224).CenteredAt(Align.UpperCenter, 0, -126);
        var ribbon = b.Slice(page, "ribbon-small-gold", 380, 76, 0.85f).CenteredAt(Align.UpperCenter, 0, -246);
        page.BuffAmount = b.Label(ribbon, TextStyle.On(Ink.OnGold, 28).OneLine, "", 274, 42).At(Align.MiddleCenter, 0, 6);
        page.Header = b.Label(page, TextStyle.Heading.Sized(42).OneLine, "", 600, 54).CenteredAt(Align.UpperCenter, 0, -322);
        page.BuffDescription = b.Label(page, TextStyle.Body, "", 600, 44).CenteredAt(Align.UpperCenter, 0, -378);
        var row = b.Row(page, 20).CenteredAt(Align.UpperCenter, 0, -446);
        page.ExamplesRoot = row.Rect();
        page.ExampleParts = [.. Enumerable.Range(0, Examples).Select(_ =>
        {
            var field = b.Inset(row, 182, 70, 0.62f);
            var icon = b.Icon(field, "energy", 50).CenteredAt(Align.MiddleLeft, 32, 0);
            var before = b.Label(field, TextStyle.Number.Sized(29).Colored(Ink.Hint).OneLine, "", 44, 44)
                .CenteredAt(Align.MiddleLeft, 76, 0);
            b.Icon(field, "arrow-right", 26).CenteredAt(Align.MiddleLeft, 115, 0);
            var after = b.Label(field, TextStyle.Number.Sized(31).Colored(Ink.Enough).OneLine, "", 44, 44)
                .CenteredAt(Align.MiddleLeft, 155, 0);
            // The arrow isn't handed over: only the icon and the two numbers differ between
            // examples.
            return new BuffExample(field.RectTransform, icon, before, after);
        })];
        page.RemainingTime = b.Stay(page, 216);
        page.RemainingTime.Root.CenteredAt(Align.UpperCenter, 0, -536);
    }
}
