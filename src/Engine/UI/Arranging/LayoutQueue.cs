/*
 * Collects the roots whose layout is out of date and arranges them once a frame. Mark climbs to
 * the outermost group and queues it; Run empties the queue in rounds and hands each root to
 * Rebuild, which can also be called directly. Rebuild measures from the leaves up and places from
 * the root down, first for widths, then for heights. While measuring, groups and fitters ask
 * WantedBy for the room an object wants.
 */
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>
/// The layouts that have to be made again. A change marks the outermost group around it, up to the first parent that is
/// none; unmarked ones are never looked at.
/// </summary>
public sealed class LayoutQueue : EngineSystem
{
    /// <summary>A layout may ask for another one, but not for ever.</summary>
    private const int MaxRounds = 10;

    private readonly List<RectTransform> _dirty = [];
    private readonly List<RectTransform> _batch = [];
    /// <summary>
    /// Shared by all calls of WantedBy, so a source must not call that from Wants: it would change
    /// the list during the loop.
    /// </summary>
    private readonly List<ILayoutSource> _sources = [];
    private readonly Action<RectTransform> _rebuild;
    private RectTransform? _running;

    public LayoutQueue() => _rebuild = Rebuild;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Layout];

    /// <summary>After the canvases have been fitted to the window.</summary>
    public override int Order => ScreenCanvas.InterfaceOrder + 1;

    /// <summary>How many roots have been laid out so far.</summary>
    public int Count { get; private set; }

    public override void Run(FrameStep step)
    {
        // Marks made while a batch runs land in the emptied list and get the next round. What is
        // left after the last round waits for the next Run.
        for (var round = 0; _dirty.Count > 0 && round < MaxRounds; round++)
        {
            _batch.AddRange(_dirty);
            _dirty.Clear();
            foreach (var root in _batch) Guard.Run(root, _rebuild, static root => $"the layout of {root.Object}");
            _batch.Clear();
        }
    }

    internal void Mark(RectTransform rect)
    {
        var root = rect;
        while (root.Parent is RectTransform parent && parent.Object.Get<LayoutGroup>() is { Enabled: true }) root = parent;
        // Placing changes the root's own children, which would queue it again without end, so the
        // running root is skipped. So is a rectangle that has no group around it and arranges
        // nothing itself.
        if (root == _running || (root == rect && !IsController(root)) || _dirty.Contains(root)) return;
        _dirty.Add(root);
    }

    internal void Rebuild(RectTransform root)
    {
        if (!root.IsAlive() || !root.Object.ActiveInHierarchy) return;
        Count++;
        // A rebuild can start inside another one; the outer root must be known again afterwards.
        var outer = _running;
        _running = root;
        try
        {
            // Widths must be placed before heights are measured: a grid, for one, counts its rows
            // from its final width.
            for (var axis = 0; axis < 2; axis++)
            {
                Measure(root, axis);
                Place(root, axis);
            }
        }
        finally
        {
            _running = outer;
        }
    }

    internal RoomWanted WantedBy(RectTransform rect, int axis)
    {
        var (min, preferred) = (0f, 0f);
        _sources.Clear();
        rect.Object.GetAll(_sources);
        foreach (var source in _sources)
        {
            if (source is Component { Enabled: false }) continue;
            var wanted = source.Wants(axis);
            // The largest wish wins, separately for each part: (10, 50) and (30, 40) give (30,
            // 50).
            min = Math.Max(min, wanted.Min);
            preferred = Math.Max(preferred, wanted.Preferred);
        }

        var contents = new RoomWanted(min, preferred);
        var room = rect.Object.Get<LayoutElement>() is { Enabled: true } element ? element.Override(contents, axis) : contents;
        // An element may ask for a minimum of 200 where the contents prefer 120. Raising the
        // preferred size to 200 keeps the range valid for Math.Clamp in LineGroup.
        return room with { Preferred = Math.Max(room.Min, room.Preferred) };
    }

    private static bool IsController(RectTransform rect) =>
        rect.Object.Get<LayoutGroup>() is { Enabled: true } || rect.Object.Get<ContentFitter>() is { Enabled: true };

    private static void Measure(RectTransform rect, int axis)
    {
        for (var i = 0; i < rect.Below.Count; i++)
        {
            if (rect.Below[i] is RectTransform { Object.ActiveSelf: true } child) Measure(child, axis);
        }

        if (rect.Object.Get<LayoutElement>() is { Enabled: true } element) element.Measure(axis);
        if (rect.Object.Get<LayoutGroup>() is { Enabled: true } group) group.Measure(axis);
        // Comes after the group, whose fresh total it reads.
        if (rect.Object.Get<ContentFitter>() is { Enabled: true } fitter) fitter.Measure(axis);
    }

    private static void Place(RectTransform rect, int axis)
    {
        // Parents go first, since children divide the room they are given here.
        if (rect.Object.Get<LayoutGroup>() is { Enabled: true } group) group.Place(axis);
        for (var i = 0; i < rect.Below.Count; i++)
        {
            if (rect.Below[i] is RectTransform { Object.ActiveSelf: true } child) Place(child, axis);
        }
    }
}
