using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>What can be done with a bed: sow it, wait for it, or harvest it.</summary>
public sealed class FarmPopup : MapItemPopup
{
    /// <summary>In cells: what hangs round the middle of a larger field would leave the screen.</summary>
    private const float FurthestFromBed = 4;

    /// <summary>From end to end. Beds beyond that belong to another one.</summary>
    private const float LargestField = 12;

    /// <summary>From the field to the middle of what hangs beside it.</summary>
    private const float GapToTools = 128;

    /// <summary>For each step up or down.</summary>
    private const float MostAside = 0.7f;

    private const float CallScale = 0.2f;
    private const float CallSeconds = 0.35f;

    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly SweepHint _sweepHint = null!;
    [Inject] private readonly FieldRound _round = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    private readonly SecondClick _clickOnBasket = new();

    /// <summary>Whoever clicks a bed twice out of habit means its harvest or the seeds, and not what comes next there.</summary>
    private readonly SecondClick _clickOnBed = new();
    private MapItemDefinition? _servedBed;
    private Vector3 _middleOfField; // these are set by OnStart
    private Vector3 _topOfField;
    private Vector3 _footOfField;

    public FarmPopupRecipeSelectArea RecipeSelectArea { get; set; } = null!; // all are set by the template
    public FarmPopupCollectArea CollectArea { get; set; } = null!;
    public FarmPopupProducingArea ProductionInfoArea { get; set; } = null!;

    /// <summary>Even if it comes by itself: the player sees the field all the time, and means what they click there.</summary>
    public override bool HeedsFirstClickBeside => true;

    public override void OnClose()
    {
        if (MapItem is not null) _farmManager.SetSelectedFarm(MapItem, false);
        base.OnClose();
        SignalBus.Fire<FarmPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        if (Data is not FarmPopupData { MapItem: var bed } data || !bed.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        _middleOfField = FindMiddleOfField(bed);
        HangOver(bed);
        var field = FindField();
        _topOfField = field.ConvertAll(TopOf).MaxBy(corner => corner.X + corner.Z);
        _footOfField = FindBedsLike(bed).FindAll(other => WayTo(other) <= LargestField).ConvertAll(FootOf)
            .MinBy(corner => corner.X + corner.Z); // paper below it would cover beds that lie further off
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<FarmCompletedSignal>(OnCompleted);
        Listen<FarmClaimedSignal>(OnHarvested);
        Listen<FarmStartedSignal>(signal => NoteServed(signal.MapItemDefinition));
        ShowArea();
        _farmManager.SetSelectedFarm(bed, true);
        _sweepHint.Watch(this);
        SignalBus.Fire<FarmPopupShownSignal>();
        if (data.IsClicked) HarvestIfRipe();
    }

    /// <inheritdoc cref="MapItemPopup.Of"/>
    public static new FarmPopup Of(Component part) => (FarmPopup)MapItemPopup.Of(part);

    /// <summary>From each of the seeds towards the field, but never across their neighbours.</summary>
    public Vector2 WayFromSeeds
    {
        get
        {
            var way = WayToThing - new Vector2(0, RowOfTools);
            var aside = MathF.Abs(way.Y) * MostAside;
            return way with { X = Math.Clamp(way.X, -aside, aside) };
        }
    }

    /// <summary>How high seeds and tools hang over the middle of the field: below it if there is no room above.</summary>
    public float RowOfTools { get; private set; }

    /// <summary>Those that are chosen; none while something else hangs there.</summary>
    public FarmRecipeDragStartArea? Seeds =>
        RecipeSelectArea.Object.ActiveSelf ? RecipeSelectArea.GetSelectedItem()?.DragStartArea as FarmRecipeDragStartArea : null;

    /// <summary>
    /// The basket is back in reach as long as something ripe lies there, then the seeds are, but for a lesson: that leads on by itself.
    /// </summary>
    public bool TryGoOn()
    {
        if (IsClosing) return false;
        if (FindBeds(FarmState.Complete).Count > 0) CollectArea.Init();
        else if (IsLesson) return false;
        else if (_farmManager.GetFarmModel(MapItem.Definition).State == FarmState.Empty) ShowArea();
        else return false;
        ShowContent(true);
        return true;
    }

    /// <summary>All that was to be done with what hangs there is done: the window goes on with what comes next, or closes.</summary>
    public void EndWork()
    {
        if (CollectArea.Place.Object.ActiveSelf ? !TryGoOn() : FindBeds(FarmState.Empty).Count == 0) CloseIfOpen();
    }

    /// <summary>Where what hangs there is led first. This bed may have had its turn.</summary>
    public MapItem NextBed => Wanted is { } state && FindBeds(state) is [var next, ..] ? next : MapItem;

    /// <summary>The beds of the kind that are in this state, however large the field: the nearest first.</summary>
    public List<MapItem> FindBeds(FarmState state) =>
        [.. FindBedsLike(MapItem).Where(bed => _farmManager.GetFarmModel(bed.Definition).State == state).OrderBy(WayTo)];

    /// <summary>A click too many on the basket is none on the seeds, which hang there next.</summary>
    public bool HasJustHarvested => CollectArea.WasClicked && _clickOnBasket.IsDue;

    /// <summary>The beds get their turn by themselves.</summary>
    public bool IsRoundOn => _round.IsOn;

    /// <summary>Seeds and tools are for all beds, so they hang beside the field and cover none.</summary>
    protected override Vector3 Middle => _middleOfField;

    protected override void OnShift()
    {
        CollectArea.PointAt(WayToThing);
        ProductionInfoArea.PointAt(WayToThing);
        RecipeSelectArea.PointArrows();
    }

    protected override Vector3 Top => _topOfField;
    protected override Vector3 Foot => _footOfField;
    protected override bool HangsBelow => RowOfTools < 0;

    /// <summary>
    /// While the basket hangs there, each click on a ripe bed brings its harvest. While the seeds do, a click on an empty one only draws
    /// attention to them: it says nothing of what shall grow there. Whoever misses them and hits the soil may try again.
    /// </summary>
    protected override bool TryUse(Hit hit)
    {
        if (FindBed(hit) is not { } bed) return Wanted != null && IsBareSoil(hit);
        if (IsRoundOn || (bed.Definition == _servedBed && _clickOnBed.IsDue)) return true;
        if (!IsWanted(bed))
        {
            if (Wanted == null || bed != MapItem) return false;
            ShowArea();
            HarvestIfRipe(); // as the click on any other bed does
        }
        else if (Seeds is { } seeds) Call(seeds.Transform);
        else CollectArea.Harvest(bed);
        return true;
    }

    /// <summary>A click on a ripe bed is for the whole field.</summary>
    private void HarvestIfRipe()
    {
        if (!CollectArea.Place.Object.ActiveSelf || IsLesson) return;
        ShowContent(false); // nobody needs the basket, unless there is no room for the harvest
        _round.Harvest(this);
    }

    private static void Call(Transform seeds)
    {
        Tween.Kill(seeds);
        seeds.LocalScale = Vector3.One;
        seeds.Punch(Vector3.One * CallScale, CallSeconds, vibrato: 1);
    }

    /// <summary>The beds that what hangs there is for. None while it is for none.</summary>
    private FarmState? Wanted =>
        CollectArea.Place.Object.ActiveSelf ? FarmState.Complete : Seeds?.CanDrag() == true ? FarmState.Empty : null;

    private bool IsWanted(MapItem bed) => _farmManager.GetFarmModel(bed.Definition).State == Wanted;

    /// <summary>What the finger is on. A tree or a plant before a bed takes nothing from whoever works there.</summary>
    public MapItem? FindBed(Hit hit)
    {
        var touched = hit.Collider.Object.Get<MapItemCollider>()?.MapItem;
        var isBed = IsBed(touched);
        if (isBed && IsWanted(touched!)) return touched;
        if (touched == null || isBed || touched.Definition.ItemType.IsPlantOrRock())
        {
            var behind = _mapLoadManager.ItemAt(CellBehind(hit));
            if (IsBed(behind) && IsWanted(behind!)) return behind;
        }

        return isBed ? touched : null;
    }

    private bool IsBed(MapItem? item) => item?.GetTypeTuple() == MapItem.GetTypeTuple();

    private bool IsBareSoil(Hit hit) => hit.Collider.Object.Get<MapItemCollider>() == null
        && _metaManager.HasMetaType(MapItem.Definition.MapIndex, CellBehind(hit), MetaType.FarmZone);

    private Vector2I CellBehind(Hit hit)
    {
        var camera = CameraController.GetCamera();
        return _mapLoadManager.GetActiveMap()!.MapItemsController.Tilemap.WorldToCell(camera.OnGround(camera.WorldToScreen(hit.Point)));
    }

    private bool IsLesson => _tutorialManager.IsTutorialActive<IFarmLesson>();

    private List<MapItem> FindBedsLike(MapItem bed) =>
        _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems()
            .FindAll(item => item.GetTypeTuple() == bed.GetTypeTuple()) ?? [];

    /// <summary>This bed, and those round it.</summary>
    private List<MapItem> FindField() => FindBedsLike(MapItem).FindAll(bed => WayTo(bed) <= FurthestFromBed);

    private float WayTo(MapItem bed) => Vector3.Distance(bed.GetRectCenterWorldPosition(), MapItem.GetRectCenterWorldPosition());

    private Vector3 FindMiddleOfField(MapItem bed)
    {
        var here = bed.GetRectCenterWorldPosition();
        var places = FindBedsLike(bed).ConvertAll(other => other.GetRectCenterWorldPosition());
        var way = ((places.Aggregate(here, Vector3.Min) + places.Aggregate(here, Vector3.Max)) / 2) - here;
        return here + (way * Math.Min(1, FurthestFromBed / Math.Max(way.Length(), 1)));
    }

    private float FindRowOfTools()
    {
        var (top, middle, foot) = (PlaceOf(_topOfField).Y, PlaceOf(_middleOfField).Y, PlaceOf(_footOfField).Y);
        var (above, below) = (RoomOnCanvas.YMax - top, foot - RoomOnCanvas.Y);
        return above >= Math.Min(below, GapToTools + (ArcBuilders.ItemSize / 2)) ? top + GapToTools - middle : foot - GapToTools - middle;
    }

    protected override void HangTools()
    {
        RowOfTools = FindRowOfTools();
        ProductionInfoArea.HangAt(RowOfTools);
        CollectArea.HangAt(RowOfTools);
        RecipeSelectArea.PlaceItems();
    }

    private void ShowArea()
    {
        HangTools();
        var bed = MapItem.Definition;
        _farmManager.CheckInitial(bed);
        var model = _farmManager.GetFarmModel(bed);
        RecipeSelectArea.Object.SetActive(model.State == FarmState.Empty);
        ProductionInfoArea.Place.Object.SetActive(model.State == FarmState.Producing);
        CollectArea.Place.Object.SetActive(model.State == FarmState.Complete);
        switch (model.State)
        {
            case FarmState.Empty:
                RecipeSelectArea.Init(MapItem, _buildingInfoManager.GetFarmBuildingInfo(bed.ItemSubType));
                break;
            case FarmState.Producing:
                ProductionInfoArea.Init(MapItem, model);
                break;
            default:
                CollectArea.Init();
                break;
        }

        KeepContentInside();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.ResourceItem && RecipeSelectArea.Object.ActiveSelf) RecipeSelectArea.Refresh();
    }

    private void OnHarvested(FarmClaimedSignal signal)
    {
        _clickOnBasket.Await();
        NoteServed(signal.MapItemDefinition);
    }

    private void NoteServed(MapItemDefinition bed)
    {
        _servedBed = bed;
        _clickOnBed.Await();
    }

    /// <summary>By itself: there is something else to do now, unless the player sows other beds.</summary>
    private void OnCompleted(FarmCompletedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition && signal is { IsGemCompleted: false, IsFertilizzerCompleted: false }
            && !IsClosing && !RecipeSelectArea.Object.ActiveSelf)
            PopupManager.Hide(this);
    }
}

public sealed class FarmPopupData(MapItem mapItem) : PopupData(nameof(FarmPopup))
{
    /// <summary>The bed.</summary>
    public MapItem MapItem { get; } = mapItem;

    /// <summary>The player has clicked on it, and if it is ripe, that was for its harvest.</summary>
    public bool IsClicked { get; init; }
}
