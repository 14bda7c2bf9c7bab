using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Placing;

/// <summary>
/// A thing that gets its place on the map, and shows whether it may stay where it is. The rest is up to its owner, who also calls
/// <see cref="Clear"/> before they destroy it.
/// </summary>
public sealed class MapItemDragItem() : FingerFollower("MapItemDrag")
{
    /// <summary>Its ground lies over that of others, but below the light round it: the first piece here, the others one higher.</summary>
    private const int OrderOfGround = GroundLight.OrderOnGround - 2;
    private const int OrderAboveLight = GroundLight.OrderOnGround + 1;
    private const float GlideSeconds = 0.3f;

    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;
    [Inject] private readonly MapMaterialReferences _mapMaterialReferences = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly MapItemOnClickTweenReferences _tweenReferences = null!;

    private readonly List<(Renderer Renderer, int Order)> _ordersBefore = [];
    private MapItemDefinition _mapItemDefinition = null!; // these three are set by Init
    private Func<List<Vector2I>, bool> _positionValidationFunc = null!;
    private MapItem _mapItemVisual = null!;
    private bool _isValid;

    public BoxCollider BoxCollider { get; set; } = null!; // these are set by the template
    public MapItemDragItemIndicator ValidPositionIndicator { get; set; } = null!;
    public MapItemDragItemIndicator InvalidPositionIndicator { get; set; } = null!;

    public static Template<MapItemDragItem> Template { get; } = new(nameof(MapItemDragItem), b =>
    {
        var item = b.New<MapItemDragItem>(nameof(MapItemDragItem));
        item.BoxCollider = item.Object.Add<BoxCollider>();
        item.ValidPositionIndicator = Indicator(GroundLight.Allowed);
        item.InvalidPositionIndicator = Indicator(GroundLight.Forbidden);
        item.BoxCollider.DrawnBy = item.ValidPositionIndicator.Base;
        return item;

        MapItemDragItemIndicator Indicator(Color color)
        {
            var indicator = MapItemDragItemIndicator.Template(color).Create(item.Transform);
            indicator.Transform.LocalPosition = MapConstants.TileCenterMargin;
            return indicator;
        }
    });

    /// <param name="mapItemDefinition">What is placed; it begins where this stands.</param>
    /// <param name="positionValidationFunc">Whether it may cover these cells.</param>
    public void Init(MapItemDefinition mapItemDefinition, Func<List<Vector2I>, bool> positionValidationFunc)
    {
        (_mapItemDefinition, _positionValidationFunc) = (mapItemDefinition, positionValidationFunc);
        var size = mapItemDefinition.Rect.Size;
        ValidPositionIndicator.Set(size.X, size.Y);
        InvalidPositionIndicator.Set(size.X, size.Y);
        (BoxCollider.Size, BoxCollider.Center) = (new(size.X, 0, size.Y), new(size.X / 2f, 0, size.Y / 2f));
        ShowVisual();
        SetPosition(mapItemDefinition.Rect.Position);
    }

    public bool GetIsValid() => _isValid;

    /// <summary>A copy. It still stands where it began.</summary>
    public MapItemDefinition GetMapItemDefinition() => _mapItemDefinition.Clone();

    public override void SetPosition(Vector2I cell)
    {
        Tween.Kill(Transform);
        base.SetPosition(cell);
        Transform.Position = new(cell.X, 0, cell.Y);
        Validate(cell);
    }

    /// <summary>As <see cref="SetPosition"/>, but the player sees the way.</summary>
    public void GlideTo(Vector2I cell)
    {
        var from = Transform.Position;
        SetPosition(cell);
        var to = Transform.Position;
        Transform.Position = from;
        Transform.MoveTo(to, GlideSeconds).Eased(Ease.OutSine);
    }

    /// <summary>Gives the picture back.</summary>
    public void Clear()
    {
        foreach (var (renderer, order) in _ordersBefore) renderer.Order = order;
        _ordersBefore.Clear();
        _mapItemVisual.EnableColliders();
        _mapItemTemplateManager.GetTemplate(_mapItemDefinition)!.Despawn(_mapItemVisual); // it was made from it
    }

    private void Validate(Vector2I corner)
    {
        var size = _mapItemDefinition.Rect.Size;
        var cells = new List<Vector2I>(size.X * size.Y);
        for (var i = 0; i < size.X; i++)
            for (var j = 0; j < size.Y; j++) cells.Add(new(corner.X + i, corner.Y + j));
        _isValid = _positionValidationFunc(cells);
        ValidPositionIndicator.Object.SetActive(_isValid);
        InvalidPositionIndicator.Object.SetActive(!_isValid);
    }

    private void ShowVisual()
    {
        var template = _mapItemTemplateManager.GetTemplate(_mapItemDefinition)
            ?? throw new InvalidOperationException($"No template for {_mapItemDefinition.GetTypeTuple()}");
        _mapItemVisual = template.Spawn(Transform);
        _mapItemVisual.Transform.LocalPosition = Vector3.Zero;
        _mapItemVisual.Transform.LocalScale = _mapItemDefinition.GetLocalScale();
        _mapItemVisual.Transform.LocalRotation = MapConstants.CameraLookRotation;
        _mapItemVisual.Init(_mapItemDefinition.Clone(), _mapMaterialReferences, _mapInteractionManager, _tweenReferences, 0);
        _mapItemVisual.DisableColliders();
        _mapItemVisual.Object.GetBelow<PlantedBed>()?.Clear();

        foreach (var renderer in _mapItemVisual.Shadows.Where(renderer => renderer.Order < OrderAboveLight))
        {
            _ordersBefore.Add((renderer, renderer.Order));
            renderer.Order = _ordersBefore.Count == 1 ? OrderOfGround : OrderOfGround + 1;
        }
    }
}
