using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>
/// A barrel that is painted into the ground looks like something all the same. Whoever clicks it hears a word about it, also while a
/// lesson keeps the ground shut.
/// </summary>
public sealed class SceneryRemarks : Manager
{
    /// <summary>A finger that goes farther moves the view; as a share of the height of the screen.</summary>
    private const float LongestTap = 0.02f;

    /// <summary>The word hangs so far over the place that was clicked, in pixels of a screen that is 1080 high.</summary>
    private const float Above = 60;

    /// <summary>Nobody expects it: they find it first, and then they read.</summary>
    private const float Seconds = 3.5f;

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SettlingMap _settlingMap = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private SceneryRemarkCollection _collection = new();
    private (Vector2 Place, bool IsForMap)? _touch;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    protected override IEnumerator PreloadAssets() => ReadTable<SceneryRemarkCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        Listen<AnyScreenInteractionStartedSignal>(signal => _touch ??= (signal.TouchedPos, IsMapFree));
        Listen<AnyScreenInteractionSignal>(OnReleased);
        SetManagerReady();
        yield break;
    }

    private bool IsMapFree =>
        !_inputWrapper.IsPointerOverUI() && !_settlingMap.IsDeaf && !_popupManager.IsAnyPopupOpen() && !_cutscenePlayer.IsPlaying();

    private void OnReleased()
    {
        var touch = _touch;
        _touch = null;
        if (touch is { IsForMap: true, Place: var place }
            && Vector2.Distance(place, _inputWrapper.GetTouchPosition()) <= LongestTap * Screen.Size.Y
            && FindAt(place) is { } remark) Say(remark);
    }

    /// <summary>None: something stands before it, or lies over it.</summary>
    private SceneryRemark? FindAt(Vector2 place)
    {
        var camera = _cameraController.GetCamera();
        if (_mapLoadManager.GetActiveMap() is not { } map || !Picking.Ray(camera.ScreenToWorld(place), camera.Forward, out var hit)
            || hit.Collider.Object.Get<GroundCollider>() == null
            || _cloudManager.IsCovered(map.MapItemsController.Tilemap.WorldToCell(hit.Point))) return null;
        var ground = new Vector2(hit.Point.X, hit.Point.Z);
        return _collection.Remarks.Where(remark => remark.MapIndex == map.MapDefinitions.Index)
            .OrderBy(remark => Vector2.Distance(remark.Place, ground))
            .FirstOrDefault(remark => Vector2.Distance(remark.Place, ground) <= remark.Reach);
    }

    private void Say(SceneryRemark remark) => _tooltip.ShowAt(
        () =>
        {
            var place = _cameraController.GetCamera().WorldToScreen(new(remark.Place.X, 0, remark.Place.Y));
            var above = Above * Screen.Size.Y / 1080;
            return new(place.X, place.Y - above, 0, 2 * above);
        },
        _localizationManager.GetLocalizedString(remark.TranslationKey), Seconds);
}
