using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.List;

/// <summary>Keeps in view what has just been done while the list celebrates it.</summary>
public sealed class DeedView
{
    /// <summary>Between the panel and the middle of the deed's place, as the interface counts: there is room for a house.</summary>
    private const float Distance = 150;

    /// <summary>So long what was done is still worth a look.</summary>
    private const double FreshSeconds = 20;

    [Inject] private readonly ICameraController _cameraController = null!;

    private IReadOnlyList<MapItemDefinition> _deed = [];
    private double _doneAt;

    /// <summary>The same for the next quest: neither its goal nor what was done for the last one hides behind its panel.</summary>
    /// <inheritdoc cref="Uncover"/>
    /// <param name="goal">What the quest is about, if that is one thing on this island.</param>
    /// <returns>The island had to give way.</returns>
    public bool UncoverNext(MapItemDefinition? goal, RectTransform list, float panelWidth)
    {
        List<MapItemDefinition> places = Time.Now < _doneAt + FreshSeconds ? [.. _deed] : [];
        if (goal != null) places.Add(goal);
        return MoveAside(places, list, panelWidth);
    }

    /// <summary>Moves the island aside where a panel at the left would cover one of the places.</summary>
    /// <param name="places">What was cleared or mended.</param>
    /// <param name="list">The panel opens to its right.</param>
    /// <param name="panelWidth">As the interface counts.</param>
    public void Uncover(IReadOnlyList<MapItemDefinition> places, RectTransform list, float panelWidth)
    {
        (_deed, _doneAt) = (places, Time.Now);
        MoveAside(places, list, panelWidth);
    }

    private bool MoveAside(IReadOnlyList<MapItemDefinition> places, RectTransform list, float panelWidth)
    {
        var camera = _cameraController.GetCamera();
        var free = list.ToWorld(new(list.Rect.XMax + panelWidth + Distance, 0, 0)).X;
        var covered = places.Select(place => camera.WorldToScreen(place.GetRectCenterWorldPosition()))
            .Where(place => place.X > 0 && place.X < free && place.Y > 0 && place.Y < camera.PixelSize.Y).ToList();
        if (covered.Count == 0) return false;
        var unitsPerPixel = 2 * camera.OrthographicSize / camera.PixelSize.Y;
        _cameraController.CameraPositionController.GiveRoom(new((covered.Min(place => place.X) - free) * unitsPerPixel, 0));
        return true;
    }
}
