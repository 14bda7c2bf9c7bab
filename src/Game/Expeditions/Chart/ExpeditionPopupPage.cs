/*
 * Puts a page's islands at their fixed places and draws the way through them in two parts,
 * travelled and still ahead. Init fills the page and starts the entrance. DrawWay must wait until
 * the next page is filled too, because it reads the look of that page's first island.
 */
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>Some islands of the journey with the way between them.</summary>
public sealed class ExpeditionPopupPage : Component
{
    private const float PopSeconds = 0.3f;
    /// <summary>
    /// With five islands the last starts after 0.2 seconds and is full at 0.5, while the way begins
    /// at 0.3.
    /// </summary>
    private const float PopStep = 0.05f;
    private const float WaySeconds = 0.5f;

    private readonly List<ExpeditionPopupMapButton> _mapButtons = [];

    public DashedWay WaySoFar { get; set; } = null!; // both are set by the template
    public DashedWay WayAhead { get; set; } = null!;

    public IReadOnlyList<ExpeditionPopupMapButton> MapButtons => _mapButtons;

    /// <summary>So many have room on a page.</summary>
    public static int GetNumberOfMapButtons() => ExpeditionPopupTemplate.ExpeditionButtonPlaceHolders.Count;

    public void Init(IReadOnlyList<MapInfo> mapInfos)
    {
        // There must be no more maps than places, or the index fails; ExpeditionPopup.AddPages
        // cuts its list to that size.
        for (var i = 0; i < mapInfos.Count; i++)
        {
            var button = ExpeditionPopupTemplate.MapButton.Create(Transform);
            var place = ExpeditionPopupTemplate.ExpeditionButtonPlaceHolders[i];
            button.CenteredAt(Align.UpperLeft, place.X, -place.Y);
            button.Init(mapInfos[i]);
            _mapButtons.Add(button);
        }

        // The rays of a new island lie under its neighbours.
        _mapButtons.Find(button => button.Look == IslandLook.New)?.Transform.MoveToBack();
        // Each move goes behind the one before, so the travelled way lies over the way ahead, and
        // both lie under the islands.
        WaySoFar.Transform.MoveToBack();
        WayAhead.Transform.MoveToBack();
        Appear();
    }

    public bool HasMapIndex(string mapIndex) => GetMapButton(mapIndex) != null;
    public ExpeditionPopupMapButton? GetMapButton(string mapIndex) =>
        _mapButtons.Find(button => button.GetMapInfo().TemplateName == mapIndex);

    /// <param name="isFirst">The way comes from home, not from another page.</param>
    /// <param name="next">The page on which it goes on, if there is one.</param>
    public void DrawWay(bool isFirst, ExpeditionPopupPage? next)
    {
        List<Vector2> points = [.. ExpeditionPopupTemplate.ExpeditionButtonPlaceHolders.Take(_mapButtons.Count)];
        if (!isFirst) points.Insert(0, ExpeditionPopupTemplate.WayIn);
        if (next != null) points.Add(ExpeditionPopupTemplate.WayOut);
        var visited = _mapButtons.Concat(next?._mapButtons.Take(1) ?? [])
            .TakeWhile(button => button.Look is not (IslandLook.New or IslandLook.OutOfReach or IslandLook.Locked)).Count();
        // On a first page with three islands reached and the fourth new, visited is 3 and turn is
        // 2: the travelled way takes points 0 to 2 and the rest starts at 2 again, so no gap
        // shows. Later pages begin with WayIn, one point more, so there turn equals visited.
        var turn = Math.Max(0, isFirst ? visited - 1 : visited);
        WaySoFar.Points = [.. points.Take(turn + 1)];
        WayAhead.Points = [.. points.Skip(turn)];
    }

    private void Appear()
    {
        for (var i = 0; i < _mapButtons.Count; i++)
        {
            _mapButtons[i].Transform.LocalScale = Vector3.Zero;
            _mapButtons[i].Transform.ScaleTo(1, PopSeconds).Eased(Ease.OutBack).After(PopStep * i);
        }

        WaySoFar.Share = WayAhead.Share = 0;
        Tween.Value(0f, 1f, WaySeconds, share => WaySoFar.Share = share).On(this).After(PopSeconds)
            .OnComplete(() => Tween.Value(0f, 1f, WaySeconds, share => WayAhead.Share = share).On(this));
    }
}
