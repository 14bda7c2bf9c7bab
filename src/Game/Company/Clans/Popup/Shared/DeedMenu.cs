/*
 * Opens a bubble with one row for each deed over a window, and takes it away again. Open builds
 * the parts through Make, lets Place choose a spot and hang the tail through PointAt, and then
 * lets the bubble grow. The component sits on a clear surface around the bubble, whose button
 * calls Hide when a tap lands beside it. Place and PointAt read _bubble, so they can only run
 * after Make has set it.
 */
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <param name="Key">The word beside the icon.</param>
public sealed record Deed(string Icon, string Key, Action Do);

/// <summary>A bubble with what can be done to somebody. It goes after a choice, with a tap beside it, or with Escape.</summary>
public sealed class DeedMenu : Component
{
    private const float RowHeight = 70;
    private const float Width = 366;
    private const float Rim = 14;
    private const float Gap = 26;
    private const float GrowSeconds = 0.2f;
    private static readonly Color Line = Color.FromHex("#ecc894");

    private RectTransform _bubble = null!; // set by Open

    /// <param name="window">It stays within this.</param>
    /// <param name="thing">To which its tail points.</param>
    /// <param name="isBeside">It stands on the right of the thing, not below or above it.</param>
    public static DeedMenu Open(RectTransform window, RectTransform thing, bool isBeside, IReadOnlyList<Deed> deeds)
    {
        var menu = new Template<DeedMenu>(nameof(DeedMenu), b => Make(b, deeds)).Create(window);
        // The menu must already be under the window here, because Place turns world corners into
        // the menu's own coordinates.
        menu.Place(window, thing, isBeside);
        menu._bubble.LocalScale = new(0.4f);
        menu._bubble.ScaleTo(1, GrowSeconds).Eased(Ease.OutBack);
        return menu;
    }

    /// <summary>
    /// A second call does nothing, since the object is destroyed only while it is alive.
    /// </summary>
    public void Hide()
    {
        if (this.IsAlive()) Object.Destroy();
    }

    private static DeedMenu Make(Builder b, IReadOnlyList<Deed> deeds)
    {
        var outside = b.New<Image>(nameof(DeedMenu)).Sized(4000, 4000);
        outside.Color = Color.Clear;
        outside.CenteredAt(Align.MiddleCenter);
        var menu = outside.Object.Add<DeedMenu>();
        outside.Object.Add<Button>().Clicked.Add(menu.Hide);

        // There is a rim above and below the rows: three deeds give 3 * 70 + 2 * 14 = 238.
        var height = (RowHeight * deeds.Count) + (2 * Rim);
        menu._bubble = b.Slice(outside, "bubble", Width, height).CenteredAt(Align.MiddleCenter).RectTransform;
        for (var i = 0; i < deeds.Count; i++)
        {
            // The first row has no line above it. The second row and its line start at -14 - 70 =
            // -84.
            if (i > 0) menu.AddLine(b, -Rim - (i * RowHeight));
            menu.AddRow(b, deeds[i], -Rim - (i * RowHeight));
        }
        return menu;
    }

    private void AddLine(Builder b, float y)
    {
        // It lies across the seam of two rows, so it lets touches through to the rows' buttons.
        var line = b.New<Image>("Line", _bubble).Sized(Width - 56, 2).CenteredAt(Align.UpperCenter, 0, y);
        (line.Color, line.TakesTouches) = (Line, false);
    }

    private void AddRow(Builder b, Deed deed, float y)
    {
        var row = b.New<Image>(deed.Key, _bubble).Sized(Width - 20, RowHeight).At(Align.UpperCenter, 0, y);
        row.Color = Color.Clear;
        b.Icon(row, deed.Icon, 46).CenteredAt(Align.MiddleLeft, 46, 0);
        b.Text(row, TextStyle.Heading.Sized(29).Aligned(Align.MiddleLeft).OneLine, deed.Key, Width - 122, 42).At(Align.MiddleLeft, 86, 0);
        row.Object.Add<VelButton>().Clicked.Add(() =>
        {
            // The menu is dismissed before the deed runs, so the deed doesn't have to close it.
            Hide();
            deed.Do();
        });
    }

    private void Place(RectTransform window, RectTransform thing, bool isBeside)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        thing.WorldCorners(corners);
        // Thing and window are both measured in the menu's coordinates, where the bubble is placed
        // too. Corner 0 serves as the low one, corner 2 as the high one.
        var ground = (RectTransform)Transform;
        var (low, high) = (ground.ToLocal(corners[0]), ground.ToLocal(corners[2]));
        window.WorldCorners(corners);
        var (from, to) = (ground.ToLocal(corners[0]), ground.ToLocal(corners[2]));
        var half = _bubble.Rect.Size / 2;
        var middle = new Vector2((low.X + high.X) / 2, (low.Y + high.Y) / 2);
        // Below is preferred. The bubble goes above if its lower edge would pass the window's:
        // with two deeds it is 168 high and needs 168 + 26 = 194 under the thing.
        var isAbove = !isBeside && low.Y - Gap - (2 * half.Y) < from.Y;
        var wanted = isBeside ? new(high.X + Gap + half.X, middle.Y)
            : new Vector2(middle.X - (half.X * 0.62f), isAbove ? high.Y + Gap + half.Y : low.Y - Gap - half.Y);
        // Keeps the bubble within the window. If the window is smaller than the bubble, the upper
        // bound is raised to the lower one, so the left and lower edges win.
        var place = Vector2.Clamp(wanted, new Vector2(from.X, from.Y) + half,
            Vector2.Max(new Vector2(from.X, from.Y) + half, new Vector2(to.X, to.Y) - half));
        _bubble.AnchoredPosition = place;
        PointAt(middle - place, isBeside, isAbove);
    }

    private void PointAt(Vector2 way, bool isBeside, bool isAbove)
    {
        // The tail follows the thing even where the bubble was pushed aside, but only up to these
        // limits: 183 - 40 = 143 to either side, and for a single deed 49 - 36 = 13 up or down.
        var (wide, high) = ((Width / 2) - 40, (_bubble.Rect.Height / 2) - 36);
        new Template<Image>("Tail", b => isBeside
            ? b.Tail(_bubble, Align.MiddleLeft, Math.Clamp(way.Y, -high, high))
            : b.Tail(_bubble, isAbove ? Align.LowerCenter : Align.UpperCenter, Math.Clamp(way.X, -wide, wide))).Create(_bubble);
    }
}
