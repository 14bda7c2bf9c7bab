/*
 * Lets dynamite be moved over the map and shows at each place whether it can be lit there and what
 * would go. Init gives it its kind and first cell. FindPlace turns the finger's cell into the
 * nearest reachable one; SetPosition works out IsValid and Cleared, which the popup reads for its
 * button and hints, and renews frame and highlights. Two signals from the map make it check its
 * place again. A hand bobs beside the stick until a drag begins.
 */
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Blast;

namespace BrindleCove.Game.PowerUps.Popup;

/// <summary>Dynamite that looks for its place on the map, and shows what it would clear there.</summary>
public sealed class PowerUpDragItem() : FingerFollower("PowerUpDrag")
{
    private const float TouchCells = 3;

    /// <summary>Where grass looks free and nobody gets, or on the rock itself, it goes to the nearest place within so many cells.</summary>
    private const int NearCells = 3;

    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    private int _powerUpType;
    /// <summary>
    /// The cell the finger last asked for, which needn't be the one where the dynamite lies. Null
    /// makes the next FindPlace search again.
    /// </summary>
    private Vector2I? _finger;

    /// <summary>Somebody can walk here to light it.</summary>
    public bool IsValid { get; private set; }

    /// <summary>So many things would go if it was lit here.</summary>
    public int Cleared { get; private set; }
    public bool IsOfUse => Cleared > 0;

    public BlastSquare ValidPositionIndicator { get; set; } = null!; // these are set by the template
    public BlastSquare InvalidPositionIndicator { get; set; } = null!;
    public SpriteRenderer Stick { get; set; } = null!;

    public static Template<PowerUpDragItem> Template { get; } = new(nameof(PowerUpDragItem), b =>
    {
        var item = b.New<PowerUpDragItem>(nameof(PowerUpDragItem));
        item.ValidPositionIndicator = Square("ValidPositionIndicator");
        item.InvalidPositionIndicator = Square("InvalidPositionIndicator");
        item.Stick = b.New<SpriteRenderer>("Stick", item.Transform);
        item.Stick.SortingLayer = MapLayers.MapUI;
        item.Stick.Transform.LocalRotation = MapConstants.CameraLookRotation;
        item.Stick.Transform.LocalScale = new(BarrelBomb.StickScale);
        var hand = b.New<SpriteRenderer>("Hand", item.Stick.Transform);
        (hand.Sprite, hand.SortingLayer, hand.Order) = (Pictures.Ui("hand-point"), MapLayers.MapUI, 1);
        hand.Transform.LocalPosition = new(0.85f, 0.2f, 0);
        // Makes the hand 1.15 high within the stick's scale, whatever the sprite measures, so the
        // sprite has to be set before.
        hand.Transform.LocalScale = new(1.15f / hand.Sprite.Area.Height);
        hand.Object.Add<FadingHint>();

        var touch = item.Object.Add<BoxCollider>();
        (touch.Size, touch.DrawnBy) = (new(TouchCells, 0, TouchCells), item.Stick);
        return item;

        BlastSquare Square(string name) => b.New<BlastSquare>(name, item.Transform);
    });

    /// <summary>
    /// The manager must know the grid size by now, since SetPosition draws the frame from it.
    /// SetPosition also asks with the stored kind, so that is set before.
    /// </summary>
    public void Init(int powerUpType, Vector2I cell)
    {
        _powerUpType = powerUpType;
        Stick.Sprite = _templateManager.GetSprite(new(Dynamites.PictureOf(powerUpType), MapItemBuilder.WorldAtlas));
        SetPosition(cell);
    }

    public override void SetPosition(Vector2I cell)
    {
        base.SetPosition(cell);
        Transform.Position = CellPlaces.CenterOf(cell);
        IsValid = _powerUpManager.IsPositionSelfReachable(_powerUpType, cell);
        // Zero wherever it can't be lit, so IsOfUse implies IsValid.
        Cleared = IsValid ? _powerUpManager.GetPowerUpAffectedMapItems(_powerUpType, cell).Count : 0;
        ValidPositionIndicator.Object.SetActive(IsValid);
        InvalidPositionIndicator.Object.SetActive(!IsValid);
        (IsValid ? ValidPositionIndicator : InvalidPositionIndicator).Show(_powerUpManager.ActiveGridSize, IsValid);
        if (IsValid) _powerUpManager.HighlightAffectedMapItems(_powerUpType, cell);
        else _powerUpManager.ClearHighlights();
    }

    /// <summary>People go on clearing: the way may be free by now, what should go has gone, or more has come out of the fog.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<MapItemRemoveProcessEndedSignal>(LookAgain);
        Listen<CloudRefreshMapItemsEndSignal>(LookAgain);
    }

    protected override void BeginDrag(Vector3 grip)
    {
        base.BeginDrag(grip);
        Object.GetBelow<FadingHint>()?.Fade();
    }

    protected override Vector2I FindPlace(Vector2I wanted, RectI map)
    {
        // While the finger stays on one cell, the 49 cells around it aren't searched again.
        if (wanted == _finger) return GetPosition();
        _finger = wanted;
        // XMax is the first column past the map: with X 0 and XMax 40, a finger at 43 counts as
        // 39.
        return FindNear(new(Math.Clamp(wanted.X, map.X, map.XMax - 1), Math.Clamp(wanted.Y, map.Y, map.YMax - 1)));
    }

    private void LookAgain()
    {
        // Forgotten on purpose, or a finger that holds still would keep the old place although a
        // nearer one may be free now.
        _finger = null;
        SetPosition(GetPosition());
    }

    private Vector2I FindNear(Vector2I wanted)
    {
        // Distances stay squared, as only their order matters. The wanted cell has distance 0 and
        // wins if it will do; of equally near ones the first found stays. If none will do, the
        // wanted cell comes back and gets the red frame.
        var (nearest, shortest) = (wanted, int.MaxValue);
        for (var x = -NearCells; x <= NearCells; x++)
        {
            for (var y = -NearCells; y <= NearCells; y++)
            {
                var (cell, distance) = (new Vector2I(wanted.X + x, wanted.Y + y), (x * x) + (y * y));
                if (distance < shortest && _powerUpManager.IsPositionSelfReachable(_powerUpType, cell))
                    (nearest, shortest) = (cell, distance);
            }
        }

        return nearest;
    }
}

/// <summary>The hand that shows what to do, until somebody does it.</summary>
public sealed class FadingHint : Component
{
    private const float Seconds = 0.25f;

    private Vector3 _rest;

    public void Fade()
    {
        // Only the colour goes; the hand keeps bobbing unseen.
        if (Object.Get<SpriteRenderer>() is { } hand) hand.ColorTo(Color.White.WithAlpha(0), Seconds).On(this);
    }

    protected override void OnEnable()
    {
        // Kept so that OnDisable can put the hand back. Otherwise it would start the next time
        // from somewhere on its way and wander off.
        _rest = Transform.LocalPosition;
        Transform.LocalMoveTo(_rest + new Vector3(0, -0.25f, 0), 0.5f).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo).On(this);
    }

    protected override void OnDisable()
    {
        Tween.Kill(this);
        Transform.LocalPosition = _rest;
    }
}
