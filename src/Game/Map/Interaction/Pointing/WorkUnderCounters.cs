using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>
/// Counters come up at the upper edge of the screen, where beds and trees lie, too. Whoever goes there from one to the next means the next
/// one, and no counter. So does whoever has gone straight to a thing there and hasn't moved since the counter came up.
/// </summary>
public sealed class WorkUnderCounters : Component
{
    private const float SecondsToGoOn = 4;

    /// <summary>In cells, from one bed to the next but one. Whoever comes from afar wants the counter.</summary>
    private const float WayToNext = 5;

    [Inject] private readonly HudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private double _workedAt = double.NegativeInfinity;
    private Vector2 _place;
    private MapItemDefinition? _last;

    protected override void OnStart() => _hudController.IsItemUnderPointer = () => FindItem(Input.MousePosition) != null;

    protected override void OnUpdate()
    {
        if (Input.TouchCount == 1 && InputHelper.NewTouch is { Position: var place } && IsWork(place))
            (_workedAt, _place, _last) = (Time.UnscaledNow, place, FindItem(place));
        _hudController.IsWorkUnderPointer = Time.UnscaledNow < _workedAt + SecondsToGoOn
            && Input.HasMouse && QuietCounter.IsNearEdge(Input.MousePosition) && GoesOn();
    }

    /// <summary>The mouse is still there, or at the next one of the same kind.</summary>
    private bool GoesOn()
    {
        _last ??= FindItem(_place); // a bed that has just been harvested can't be found at once
        return _last is { } last
            && (Input.MousePosition == _place // what was clicked may have gone by now
                || (FindItem(Input.MousePosition) is { } next && IsNext(last, next)));
    }

    /// <summary>Meant for the island, or for a price over it.</summary>
    private bool IsWork(Vector2 place) =>
        EventSystem.TopUiAt(place) is not { } top || !(HudController.IsHudObject(top) || IsOfWindow(top));

    /// <summary>Also of the veil around it. Those without one hang over beds in which the player goes on working.</summary>
    private bool IsOfWindow(SceneObject top) =>
        top.Transform.IsWithin(_popupManager.DefaultContainer) && top.GetAbove<BasePopup>() is not { IsBlockerVisible: false };

    private static bool IsNext(MapItemDefinition last, MapItemDefinition next) =>
        (last.ItemType == next.ItemType || (last.ItemType.IsBasicMapItem() && next.ItemType.IsBasicMapItem()))
        && Vector3.Distance(last.GetRectCenterWorldPosition(), next.GetRectCenterWorldPosition()) < WayToNext;

    private MapItemDefinition? FindItem(Vector2 place) => _cameraController.GetCamera().ItemAt(place)?.Definition;
}
