/*
 * Answers touch signals for ground and scenery with an effect at the place that was hit. The
 * signals give only a kind of ground, so both handlers look under the finger again and go on only
 * if the collider there is of that kind. A ground tap may then also send somebody to the cell, and
 * its places go out in a further signal; scenery gets the effect alone. The cell helpers need an
 * active map.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Interaction.Ground;

/// <summary>Answers taps on the ground: a ring or a splash shows there, and where somebody can stand, somebody comes.</summary>
public sealed class GroundInteractionHandler : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>Shows the answer of this kind of ground at a place of the map.</summary>
    public void CreateTouchAnimation(Vector3 position, GroundColliderType type)
    {
        // A kind that the switch answers with null shows nothing.
        if (TemplateFor(position, type) is not { } template) return;
        var effect = template.Create(Transform, position);
        effect.Transform.Rotation = MapConstants.CameraLookRotation;
        if (type == GroundColliderType.Cloud && effect.Object.GetBelow<ParticleEmitter>() is { } particles)
            particles.StartColor = _mapLoadManager.GetActiveMap()!.MapDefinitions.CloudColor; // the tap hit its fog
    }

    protected override void OnEnable()
    {
        Listen<GroundTouchSuccessSignal>(OnGroundTouched);
        Listen<StaticItemTouchSuccessSignal>(OnStaticItemTouched);
    }

    /// <summary>
    /// The order counts: plain ground is tried as walkable first and falls to the blocked ring if
    /// either test fails. The group asked here is Accessible, while CanStandAt wants Reachable and
    /// no cloud. So a cell that is accessible but not reachable gets the walkable ring, and yet
    /// nobody is sent.
    /// </summary>
    private Template<GroundTouchEffect>? TemplateFor(Vector3 position, GroundColliderType type) => type switch
    {
        GroundColliderType.Ground when CellOf(position) is var cell && IsIn(NavigationGroupType.Accessible, cell) && CanStopAt(cell) =>
            GroundTouchEffects.Walkable,
        GroundColliderType.Ground or GroundColliderType.Ice => GroundTouchEffects.Blocked,
        GroundColliderType.Water or GroundColliderType.Ford => GroundTouchEffects.Water,
        GroundColliderType.Mountain => GroundTouchEffects.Mountain,
        GroundColliderType.Tree => GroundTouchEffects.Tree,
        GroundColliderType.Cloud => GroundTouchEffects.Cloud,
        _ => null,
    };

    private void OnGroundTouched(GroundTouchSuccessSignal signal)
    {
        // Under an open popup, or without map data, the tap is dropped whole: no effect, no walk,
        // no signal.
        if (_popupManager.IsAnyPopupOpen() || _mapPlacementDataManager.GetActiveMapDataModel() == null) return;
        // Without a GroundCollider the left side is null, which differs from every kind, so such a
        // hit is dropped too.
        if (!TryHit(out var hit) || hit.Collider.Object.Get<GroundCollider>()?.GroundColliderType != signal.GroundColliderType) return;

        CreateTouchAnimation(hit.Point, signal.GroundColliderType);
        var cell = CellOf(hit.Point);
        // The cell decides here, not the kind of ground that was tapped.
        if (CanStandAt(cell)) _characterMoveManager.MoveSomeoneToCell(cell, onComplete: null);
        var place = _cameraController.GetCamera().ScreenToWorld(_inputWrapper.GetTouchPosition());
        // Fired even if nobody was sent. It carries both the finger's place as the camera turns it
        // into the world and the point on the collider.
        _signalBus.Fire(new GroundTouchPositionsCalculatedSignal(signal.GroundColliderType, place, hit.Point, cell));
    }

    private void OnStaticItemTouched(StaticItemTouchSuccessSignal signal)
    {
        if (TryHit(out var hit)
            && hit.Collider.Object.Get<StaticItemCollider>()?.GroundColliderType == signal.GroundColliderType)
            CreateTouchAnimation(hit.Point, signal.GroundColliderType);
    }

    /// <summary>
    /// Takes the finger where it is now, not where it came down. Without a finger InputWrapper
    /// gives (0, 0), so ask only while the touch is still listed.
    /// </summary>
    private bool TryHit(out Hit hit) => _cameraController.GetCamera().TryHit(_inputWrapper.GetTouchPosition(), out hit);

    /// <summary>Only asked where there is ground, so a map is active.</summary>
    private Vector2I CellOf(Vector3 position) => _mapLoadManager.GetActiveMap()!.MapItemsController.Tilemap.WorldToCell(position);

    private bool CanStandAt(Vector2I cell) =>
        IsIn(NavigationGroupType.Reachable, cell) && !_cloudManager.IsCovered(cell) && CanStopAt(cell);

    private bool CanStopAt(Vector2I cell) => _mapLoadManager.GetActiveMap()!.GroundCollidersController.CanStopAt(cell);

    private bool IsIn(NavigationGroupType group, Vector2I cell) =>
        _navigationManager.IsCellInNavGroup(_mapLoadManager.GetActiveMapIndex()!, cell, group, allowDirtiedMap: true);
}
