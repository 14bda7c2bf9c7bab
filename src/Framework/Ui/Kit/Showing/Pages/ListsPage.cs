/*
 * Fills a gallery page with a window of tabs, cards and pager dots, and beside it a list of 500
 * names with a scroll thumb. Gallery calls Build with the root it made. The list makes its rows
 * through NameRow.Build and later hands each its text through UpdateContent.
 */
namespace BrindleCove.Framework.Ui.Kit.Showing.Pages;

/// <summary>Tabs, pages and long lists.</summary>
internal static class ListsPage
{
    public static void Build(Builder b, Component canvas)
    {
        var window = b.Popup<SampleWindow>(900, 640, footer: false).At(Align.UpperLeft, 60, -200);
        // The title is the label inside the ribbon, so its parent must be switched off for the
        // ribbon to go as well.
        window.Frame().Title.Transform.Parent!.Object.SetActive(false);
        b.Tabs(window.Frame().Window, "=Crops", "=Animals", "=Tools");
        string[] icons = ["wheat", "fibre", "egg", "stone"];
        var grid = b.Grid(window.Body, 4, 186, 190);
        for (var i = 0; i < icons.Length; i++)
        {
            var card = i == 1 ? b.ChosenCard(grid, 186, 190) : b.Card(grid, 186, 190);
            b.Icon(card, icons[i], 110).CenteredAt(Align.MiddleCenter, 0, 14);
        }

        var pager = b.Pager(window.Body);
        // The second dot is the lit one.
        for (var i = 0; i < 4; i++) pager.AddDot().Show(i == 1);

        var names = b.VirtualList<string, object?>(canvas, 520, 640, cells => cells.New<NameRow>("Row").Build(cells));
        names.At(Align.UpperLeft, 1100, -200);
        names.SetItems([.. Enumerable.Range(1, 500).Select(number => $"Lamp keeper {number}")]);
        // The thumb needs the list. About 640 of 50,000 units are seen, so it falls back on its
        // shortest length.
        b.ScrollThumb(names);
    }

    private sealed class NameRow : Cell<string, object?>
    {
        private Label _name = null!; // set by Build

        /// <summary>
        /// Must run before UpdateContent, as it sets the label.
        /// </summary>
        public NameRow Build(Builder b)
        {
            this.Sized(500, 100);
            b.Slice(this, "list-row", 500, 100).Filling();
            b.Picture(this, Pictures.Ui("medal-1"), 88).CenteredAt(Align.MiddleLeft, 56, 2);
            _name = b.Label(this, TextStyle.Heading.Aligned(Align.MiddleLeft), "", 340, 44).At(Align.MiddleLeft, 116, 2);
            return this;
        }

        public override void UpdateContent(string item) => _name.Text = item;
    }
}
