using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Hud;

/// <summary>Where on the screen neither a button nor an open panel lies.</summary>
public sealed class HudRoom
{
    /// <summary>Buttons come and go, but not in each frame.</summary>
    private const double SecondsBetweenLooks = 0.25;

    /// <summary>Off one button, it may come to lie on the next.</summary>
    private const int MostSteps = 4;

    /// <summary>Further away it would seem to speak of something else.</summary>
    private const float LongestWayOff = 140;

    /// <summary>Of the screen's width: what begins there stands at its edge.</summary>
    private const float EdgeShare = 0.1f;

    /// <summary>
    /// Between a button and what keeps off it, as a share of the screen's height. Right beside a quest it would seem to belong to that.
    /// </summary>
    private const float Gap = 0.013f;

    [Inject] private readonly HudController _hudController = null!;

    private readonly List<Button> _buttons = [];
    private readonly List<ICoversIsland> _panels = [];
    private readonly List<Graphic> _pieces = [];
    private readonly List<Rect> _taken = [];
    private double _nextLook;

    /// <param name="thing">What it takes up, in pixels.</param>
    public bool IsFree(Rect thing)
    {
        Look();
        foreach (var button in _taken)
        {
            if (button.Overlaps(thing)) return false;
        }

        return true;
    }

    /// <param name="thing">What it takes up, from the middle of its canvas.</param>
    /// <param name="canvas">Its size.</param>
    public bool IsFree(Rect thing, Vector2 canvas) => IsFree(UIUtils.CanvasToScreen(thing, canvas));

    /// <summary>
    /// Quests and buttons stand at the edges, some in a row: where it would cover any, it may begin or end beside them all.
    /// </summary>
    /// <param name="thing">What it takes up, in pixels.</param>
    public (float Left, float Right) FindRoom(Rect thing)
    {
        Look();
        return (FindLeftEdge(thing, place => place), Screen.Size.X - FindLeftEdge(Mirror(thing), Mirror));
    }

    /// <summary>The shortest way off all buttons, towards the middle of the screen.</summary>
    /// <param name="thing">What it takes up, in pixels.</param>
    public Vector2 FindWayOff(Rect thing)
    {
        Look();
        var (room, way) = (WithGap(thing), Vector2.Zero);
        for (var i = 0; i < MostSteps; i++)
        {
            var step = StepOff(room.MovedBy(way));
            if (step == Vector2.Zero) break;
            way += step;
        }

        return way;
    }

    /// <summary>The same for what hangs over something on the map: it stays near that, or where it is.</summary>
    /// <param name="thing">What it takes up, from the middle of its canvas.</param>
    /// <param name="canvas">Its size.</param>
    public Vector2 FindWayOff(Rect thing, Vector2 canvas)
    {
        var way = FindWholeWayOff(thing, canvas);
        return way.Length() <= LongestWayOff ? way : Vector2.Zero;
    }

    /// <summary>The same however long it is, for what would rather leave its place than lie on a button.</summary>
    /// <param name="thing">What it takes up, from the middle of its canvas.</param>
    /// <param name="canvas">Its size.</param>
    public Vector2 FindWholeWayOff(Rect thing, Vector2 canvas) => FindWayOff(UIUtils.CanvasToScreen(thing, canvas)) * canvas / Screen.Size;

    /// <summary>The same to the left or to the right, for what must stay above or below something.</summary>
    /// <param name="thing">What it takes up, from the middle of its canvas.</param>
    /// <param name="canvas">Its size.</param>
    public float FindWayAside(Rect thing, Vector2 canvas)
    {
        Look();
        var (pixels, way) = (WithGap(UIUtils.CanvasToScreen(thing, canvas)), 0f);
        for (var i = 0; i < MostSteps; i++)
        {
            var step = StepAside(pixels.MovedBy(new(way, 0)));
            if (step == 0) break;
            way += step;
        }

        return way * canvas.X / Screen.Size.X;
    }

    private static Rect Mirror(Rect place) => place with { X = Screen.Size.X - place.XMax };

    /// <param name="thing">What it takes up, in pixels.</param>
    /// <param name="turn">Where a button lies, seen from this edge.</param>
    private float FindLeftEdge(Rect thing, Func<Rect, Rect> turn)
    {
        var (edge, gap) = (0f, Gap * Screen.Size.Y);
        for (var i = 0; i < MostSteps; i++)
        {
            var former = edge;
            foreach (var taken in _taken)
            {
                var button = turn(taken);
                var isAtEdge = button.X < Math.Max(EdgeShare * Screen.Size.X, former + (2 * gap));
                if (isAtEdge && button.Overlaps(thing)) edge = Math.Max(edge, button.XMax + gap);
            }

            if (edge == former) break;
            thing = thing with { X = Math.Max(thing.X, edge) };
        }

        return edge;
    }

    private static Rect WithGap(Rect thing)
    {
        var gap = new Vector2(Gap * Screen.Size.Y);
        return Rect.Between(thing.Position - gap, thing.Position + thing.Size + gap);
    }

    private float StepAside(Rect thing)
    {
        foreach (var button in _taken)
        {
            if (button.Overlaps(thing)) return AcrossFrom(button, thing);
        }

        return 0;
    }

    private static float AcrossFrom(Rect button, Rect thing) =>
        button.Center.X > Screen.Size.X / 2 ? button.X - thing.XMax : button.XMax - thing.X;

    private Vector2 StepOff(Rect thing)
    {
        foreach (var button in _taken)
        {
            if (!button.Overlaps(thing)) continue;
            var across = AcrossFrom(button, thing);
            var along = button.Center.Y > Screen.Size.Y / 2 ? button.Y - thing.YMax : button.YMax - thing.Y;
            return MathF.Abs(across) < MathF.Abs(along) ? new(across, 0) : new(0, along);
        }

        return Vector2.Zero;
    }

    private void Look()
    {
        if (Time.UnscaledNow < _nextLook) return;
        _nextLook = Time.UnscaledNow + SecondsBetweenLooks;
        _buttons.Clear();
        _panels.Clear();
        _taken.Clear();
        _hudController.Object.GetAll(_panels, below: true);
        foreach (var panel in _panels) _taken.Add(UIUtils.GetWorldRect(panel.Extent));
        _hudController.Object.GetAll(_buttons, below: true);
        foreach (var button in _buttons)
        {
            if (button.Object.GetAbove<HudAreaBaseComponent>()?.IsShown() == true) _taken.Add(PlaceOf(button));
        }
    }

    /// <summary>With what hangs from it and can be touched, too, such as a ribbon with a level.</summary>
    private Rect PlaceOf(Button button)
    {
        var (from, to) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        _pieces.Clear();
        button.Object.GetAll(_pieces, below: true);
        foreach (var piece in _pieces)
        {
            if (!piece.TakesTouches) continue;
            var place = UIUtils.GetWorldRect(piece.RectTransform);
            (from, to) = (Vector2.Min(from, place.Position), Vector2.Max(to, place.Position + place.Size));
        }

        return from.X > to.X ? UIUtils.GetWorldRect(button.RectTransform) : Rect.Between(from, to);
    }
}
