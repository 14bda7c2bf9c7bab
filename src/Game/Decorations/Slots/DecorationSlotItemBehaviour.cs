/*
 * Shows one decoration on a map place and keeps up to three figures for it: the placed one, a
 * preview while the player chooses, and a faint one that a quest waits for. Init starts SetUp,
 * which waits for the managers, reads the slot's model and places what is stored; until it has set
 * IsInitialized, taps and LeaveChoice do nothing. From then on signals about the window, placed
 * decorations and quests drive the changes. Figures come from Spawn and go back through Release,
 * which also takes them out of the MapItem's renderers and shadows, so the two must stay in step.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Decorations.Items;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Decorations.Slots;

/// <summary>
/// A place for one decoration: shows what stands there, or what the player is looking at while they choose. What a quest wants there is
/// seen faintly, for many places look alike. A tap goes to the decoration, or opens the window for an empty place.
/// </summary>
public sealed class DecorationSlotItemBehaviour : MapItemBehaviour
{
    public const string DECORATION_ENABLE_CONDITION = "decoration.enable.condition";
    /// <summary>
    /// Serves twice: as the required quest until SetUp has run, and as the fallback when the
    /// configuration is read.
    /// </summary>
    private const int EnableQuest = 798;
    private const float FaintAlpha = 0.6f;

    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly IDecorationItemTemplateManager _templateManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IslandNames _islandNames = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;
    [Inject] private readonly MapItemTemplateManager _mapItemTemplateManager = null!;

    /// <summary>
    /// SetUp fetches the model once, and OnPlaced and OnRemoved don't replace it. State and Flipped
    /// are read from this very object later on, so it has to be the one the manager updates.
    /// </summary>
    private DecorationItemSlotModel _slotModel = new("");
    /// <summary>
    /// Stays spawned but hidden during a preview, so that ClearPreview can simply show it again.
    /// </summary>
    private DecorationItem? _placedDecorationItem;
    private DecorationItem? _previewDecorationItem;
    private DecorationItem? _awaitedDecorationItem;
    private Routine? _setUp;
    private int _requiredQuestId = EnableQuest;

    /// <summary>Shines while nothing stands there.</summary>
    public SceneObject? PedestalVFX { get; set; }

    public StandRing? Ring { get; set; }

    /// <summary>Where decorations stand.</summary>
    public Transform SlotContainer { get; set; } = null!; // set by the template

    /// <summary>By the number of the slot: the island that must be passed before it opens.</summary>
    public IReadOnlyDictionary<string, string> ExpeditionRequirements { get; set; } = new Dictionary<string, string>();

    /// <summary>Empty if it waits for none.</summary>
    public string ExpeditionRequirement => ExpeditionRequirements.GetValueOrDefault(MapItem.Definition.Id?.Split('_')[^1] ?? "", "");

    /// <summary>
    /// May be called again while SetUp is still waiting: the earlier routine is stopped, so two of
    /// them never place the decoration twice.
    /// </summary>
    public override void Init()
    {
        if (IsInitialized) return;
        _setUp?.Stop();
        _setUp = StartRoutine(SetUp());
    }

    public override void Dispose()
    {
        ClearPreview();
        DeSpawnDecorationItem();
        // Has to come after ClearPreview, whose RefreshAwaited may bring the faint figure back on
        // an empty place.
        ShowAwaited(null);
        base.Dispose();
    }

    public override bool MapItemOnClickHandler()
    {
        if (!TryApproach()) return false;
        if (_placedDecorationItem is { } placed) placed.OnClick();
        else OpenPopup();
        return true;
    }

    /// <summary>
    /// Opens the window even where something stands, whereas a tap there goes to the decoration
    /// itself.
    /// </summary>
    public override bool MapItemOnHoldHandler()
    {
        if (!TryApproach()) return false;
        OpenPopup();
        return true;
    }

    /// <summary>Mirrors what is seen there; what stands there remembers it.</summary>
    public void Flip()
    {
        // Turning a preview saves nothing; GetPreviewDecorationItemFlipStatus tells how it is
        // turned. Only a placed decoration is written back through the manager.
        if (_previewDecorationItem is { } preview) preview.Flip();
        else if (_placedDecorationItem is { } placed)
        {
            placed.Flip();
            _decorationManager.SetFlipped(_slotModel.MapItemDefinitionId, placed.Flipped);
        }
    }

    public bool GetPreviewDecorationItemFlipStatus() => _previewDecorationItem?.Flipped ?? false;
    public void SetPedestalVFXVisible(bool isVisible) => PedestalVFX?.SetActive(isVisible);
    public bool Locked() => QuestLocked() || ExpeditionLocked();

    /// <summary>The player has it, or can buy it, if perhaps only at a higher level.</summary>
    public bool CheckCanPreviewItem(int type) => _decorationManager.IsDecorationItemBought(type)
        || _decorationManager.GetDecorationItemInfoByType(type)?.DecorationItemCategory == DecorationItemCategory.Sale;

    /// <summary>What the player has for a quest of now: rather what it wants just here, though any stand will do.</summary>
    public int? FindWanted() => FindTasks().OrderByDescending(IsForHere).Select(TypeOf).Where(_decorationManager.IsAnyUnPlacedItemExist)
        .Cast<int?>().FirstOrDefault();

    protected override void OnEnable()
    {
        Listen<DecorationItemSelectedSignal>(OnSelected);
        Listen<DecorationItemPlacedSignal>(OnPlaced);
        Listen<DecorationItemRemovedSignal>(OnRemoved);
        // Every place hears this, not just the touched one, so all sparkles go out while the
        // window is open.
        Listen<DecorationPopupOpenedSignal>(() => LeaveChoice(isOpen: true));
        Listen<DecorationPopupClosedSignal>(() => LeaveChoice(isOpen: false));
        Listen<DecorationPopupSlotChangedSignal>(signal =>
        {
            if (signal.OldDecorationSlot == MapItem) LeaveChoice(isOpen: false);
        });
        Listen<DecorationItemSelectionCleared>(signal =>
        {
            if (signal.SlotMapItem == MapItem) ClearPreview();
        });
        // Starting or finishing a quest changes which tasks are open, and so what is awaited here.
        Listen<StoryQuestActivatedSignal>(RefreshAwaited);
        Listen<StoryQuestFinishedSignal>(RefreshAwaited);
        Listen<MapItemSortingsRefreshedSignal>(SortAwaited);
    }

    private bool QuestLocked() => !_storyQuestManager.IsFinished(_requiredQuestId);

    /// <summary>
    /// A place that is already full is not locked by an island, and neither is one whose
    /// requirement GetMapInfo doesn't know. The requirement is looked up by the last part of the
    /// map item's id: an id ending in "_7" finds the entry "7".
    /// </summary>
    private bool ExpeditionLocked() => _slotModel.State != DecorationItemSlotState.Full
        && _mapInfoManager.GetMapInfo(ExpeditionRequirement) != null && !ExpeditionPassed();

    private bool ExpeditionPassed() =>
        _expeditionManager.GetExpeditionState(ExpeditionRequirement) is ExpeditionState.Completed or ExpeditionState.Finished
        || _expeditionManager.IsTransitionExpedition(ExpeditionRequirement);

    /// <summary>
    /// Checks once a frame until both managers are ready. If the model or the info for its type is
    /// missing, the place stays bare but is set up all the same.
    /// </summary>
    private IEnumerator SetUp()
    {
        while (!_decorationManager.IsReady() || !_configurationManager.IsReady()) yield return null;
        _requiredQuestId = _configurationManager.GetIntConfiguration(DECORATION_ENABLE_CONDITION, EnableQuest);
        _slotModel = _decorationManager.GetSlotModel(MapItem.Definition.Id!);
        if (_decorationManager.GetDecorationItemModel(_slotModel.DecorationItemDefinitionId) is { } model
            && _decorationManager.GetDecorationItemInfoByType(model.Type) is { } info) PlaceDecorationItem(
                info.Type, info.TemplateName, model);
        RefreshPedestalVFX();
        // Must be set before RefreshAwaited, which returns at once while it is false.
        IsInitialized = true;
        RefreshAwaited();
    }

    /// <summary>
    /// Gives null if there is no template or nothing could be spawned, and callers carry on without
    /// a figure. The MapItem's lists are left alone here; SpawnDecorationItem adds to them.
    /// </summary>
    private DecorationItem? Spawn(int type, string templateName)
    {
        if (_templateManager.GetTemplate(type, templateName)?.Spawn(SlotContainer) is not { } item) return null;
        item.Type = type;
        item.StandOn(MapItem);
        item.SetVisibility(true);
        return item;
    }

    /// <summary>It is part of the stand from now on: pale at the edge of the fog, for example.</summary>
    private DecorationItem? SpawnDecorationItem(int type, string templateName)
    {
        if (Spawn(type, templateName) is not { } item) return null;
        // Whatever is added here must be removed in Release, or the stand would keep renderers of
        // a figure that has gone back to its template.
        MapItem.Renderers.Add(item.Renderer);
        if (item.Figure != null) MapItem.Renderers.Add(item.Figure.Rig);
        MapItem.Shadows.Add(item.Shadow);
        MapItem.RefreshSortings();
        return item;
    }

    private void PlaceDecorationItem(int type, string templateName, DecorationItemModel model)
    {
        // The old figure has to be released before the field is overwritten, as nothing else
        // refers to it for giving it back.
        DeSpawnDecorationItem();
        _placedDecorationItem = SpawnDecorationItem(type, templateName);
        // Release turns figures back before it returns them, so a single Flip gives the saved
        // side.
        if (_slotModel.Flipped) _placedDecorationItem?.Flip();
        _placedDecorationItem?.SetInteractable(true);
        _placedDecorationItem?.Init(model, _mapInteractionManager);
        RefreshRing();
    }

    private void PreviewDecorationItem(int type, string templateName)
    {
        // What is chosen anew because it has just been bought stays as the player has turned it.
        if (_previewDecorationItem?.Type == type) return;
        // Both other figures give way to the preview: the placed one is only hidden, the awaited
        // one is released.
        ShowPlaced(false);
        ShowAwaited(null);
        Release(ref _previewDecorationItem);
        _previewDecorationItem = SpawnDecorationItem(type, templateName);
        _previewDecorationItem?.SetInteractable(false);
        RefreshRing();
    }

    private void DeSpawnDecorationItem()
    {
        Release(ref _placedDecorationItem);
        RefreshRing();
    }

    private void ClearPreview()
    {
        // The field must be null before the next two steps: the ring prefers a preview to the
        // placed figure, and RefreshAwaited does nothing while there is one.
        Release(ref _previewDecorationItem);
        ShowPlaced(true);
        RefreshAwaited();
    }

    private void RefreshAwaited()
    {
        if (!IsInitialized || _previewDecorationItem != null) return;
        // FindAwaited casts to int?, so having no task gives null and not type 0. Null then takes
        // away a faint figure that is no longer wanted.
        ShowAwaited(_slotModel.State == DecorationItemSlotState.Empty && FindAwaited() is { } type
            ? _decorationManager.GetDecorationItemInfoByType(type) : null);
    }

    /// <summary>What a quest of now wants to stand just here.</summary>
    private int? FindAwaited() => FindTasks().Where(IsForHere).Select(TypeOf).Cast<int?>().FirstOrDefault();

    /// <summary>
    /// Looks through the active quests anew on each call and keeps the parameters of unfinished
    /// tasks for placing a decoration, wherever they want it.
    /// </summary>
    private IEnumerable<KeyValueParameters> FindTasks() => _storyQuestManager.GetActiveQuests().SelectMany(quest => quest.TaskModels)
        .Where(task => task.TaskInfo.Type == nameof(TaskType.PlaceDecoration) && !task.IsProgressComplete())
        .Select(task => task.TaskInfo.TaskParameters);

    /// <summary>
    /// FindWanted sorts by this in descending order, which puts true first. With type 5 wanted
    /// elsewhere and type 8 here, 8 is tried first, and 5 is taken only if no 8 is in storage.
    /// </summary>
    private bool IsForHere(KeyValueParameters task) => task.GetParam(TaskParameterConstants.DECORATION_SLOT_ID) == MapItem.Definition.Id;
    private static int TypeOf(KeyValueParameters task) => task.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE);

    /// <summary>It is no part of the stand, which would show it as firmly as itself when it comes out of the fog.</summary>
    /// <param name="awaited">None: nothing is.</param>
    private void ShowAwaited(DecorationItemInfo? awaited)
    {
        // Also true if both are null. Without this, each quest signal would release the same
        // figure and spawn it again.
        if (_awaitedDecorationItem?.Type == awaited?.Type) return;
        Release(ref _awaitedDecorationItem);
        // If spawning fails the field stays null, so the next refresh tries again.
        if (awaited == null || Spawn(awaited.Type, awaited.TemplateName) is not { } item) return;
        item.SetInteractable(false);
        item.SetTint(Color.White.WithAlpha(FaintAlpha));
        item.Shadow.Enabled = false;
        _awaitedDecorationItem = item;
        SortAwaited();
    }

    /// <summary>
    /// As the figure is not among the MapItem's renderers, it needs its own order whenever theirs
    /// are refreshed. With a base value of 400 and 3 renderers it gets 403.
    /// </summary>
    private void SortAwaited() =>
        _awaitedDecorationItem?.SetSortingOrder(MapItem.Definition.BaseSortingValue + MapItem.Renderers.Count);

    private void ShowPlaced(bool isShown)
    {
        _placedDecorationItem?.SetVisibility(isShown);
        _placedDecorationItem?.SetInteractable(isShown);
        RefreshRing();
    }

    /// <summary>
    /// Fits the ring to the preview or else to the visible placed figure; a faint awaited one
    /// doesn't count. It has to run after each change to either of them, as it reads the fields and
    /// IsVisible.
    /// </summary>
    private void RefreshRing()
    {
        var shown = _previewDecorationItem ?? (_placedDecorationItem is { IsVisible: true } placed ? placed : null);
        Ring?.MakeRoomFor(shown == null ? null : _decorationManager.GetDecorationItemInfoByType(shown.Type)?.TemplateName,
            _mapItemTemplateManager.GetSprite);
    }

    /// <summary>
    /// Takes the field by reference and clears it, so no caller holds on to a figure that was given
    /// back. Null is fine, which spares callers the check. For an awaited figure the removals find
    /// nothing, as it was never added.
    /// </summary>
    private void Release(ref DecorationItem? item)
    {
        if (item is null) return;
        MapItem.Renderers.Remove(item.Renderer);
        if (item.Figure != null) MapItem.Renderers.Remove(item.Figure.Rig);
        MapItem.Shadows.Remove(item.Shadow);
        // A figure whose object is already destroyed can't go back to its template; it is only
        // dropped from the lists.
        if (item.IsAlive() && _decorationManager.GetDecorationItemInfoByType(item.Type) is { } info)
        {
            // Whoever takes it next wants it as it was drawn
            if (item.Flipped) item.Flip();
            // Undoes the paleness of an awaited figure, which could otherwise turn up as a placed
            // one.
            item.SetTint(Color.White);
            _templateManager.GetTemplate(info.Type, info.TemplateName)?.Despawn(item);
            item.Leave();
        }

        item = null;
        MapItem.RefreshMapItemColliderList();
    }

    private void RefreshPedestalVFX() => SetPedestalVFXVisible(_slotModel.State == DecorationItemSlotState.Empty);

    private void LeaveChoice(bool isOpen)
    {
        if (!IsInitialized) return;
        ClearPreview();
        if (isOpen) SetPedestalVFXVisible(false);
        else RefreshPedestalVFX();
    }

    private void OnSelected(DecorationItemSelectedSignal signal)
    {
        if (signal.SlotMapItem != MapItem) return;
        // Compares the single copy, not its type: choosing the one that stands here shows it
        // again, while another copy of the same type is previewed.
        if (_placedDecorationItem is { } placed && signal.DecorationItemModel?.DecorationItemDefinitionId == placed.DecorationItemId)
            ClearPreview();
        else if (CheckCanPreviewItem(signal.Type)) PreviewDecorationItem(signal.Type, signal.TemplateName);
        else
        {
            ClearPreview();
            // Must follow ClearPreview, which makes the placed figure visible again. The place
            // then looks bare for a decoration that still has to be earned.
            ShowPlaced(false);
        }
    }

    private void OnPlaced(DecorationItemPlacedSignal signal)
    {
        if (signal.DecorationItemSlotModel.MapItemDefinitionId != MapItem.Definition.Id) return;
        // Gives the preview back before the real figure is spawned, so the two never stand there
        // together.
        ClearPreview();
        PlaceDecorationItem(signal.DecorationItemInfo.Type, signal.DecorationItemInfo.TemplateName, signal.DecorationItemModel);
        RefreshPedestalVFX();
    }

    private void OnRemoved(DecorationItemRemovedSignal signal)
    {
        if (signal.DecorationItemSlotModel.MapItemDefinitionId != MapItem.Definition.Id) return;
        DeSpawnDecorationItem();
        RefreshPedestalVFX();
        RefreshAwaited();
    }

    /// <summary>False, and the player knows why, if it still waits for an island.</summary>
    private bool TryApproach() =>
        IsInitialized && !_popupManager.IsAnyPopupOpen() && !CheckExpeditionLocked() && !CheckQuestLocked();

    /// <summary>
    /// OpenFeatureUnlockPopup returns true each time, so the result is just whether the place is
    /// locked, and the explanation is a side effect. TryApproach asks this one first, so a place
    /// locked in both ways explains only the island.
    /// </summary>
    private bool CheckExpeditionLocked() => ExpeditionLocked() && OpenFeatureUnlockPopup(ExpeditionRequirement);
    private bool CheckQuestLocked() => QuestLocked()
        && OpenFeatureUnlockPopup(_storyQuestManager.GetStoryQuestInfo(_requiredQuestId)?.MapIndex ?? "");

    /// <summary>Tells the player which island it waits for.</summary>
    private bool OpenFeatureUnlockPopup(string mapIndex)
    {
        _lockedFeatures.Explain(FeatureType.Decoration, "expedition", _islandNames.Of(mapIndex));
        return true;
    }

    private void OpenPopup() => _popupManager.Show<DecorationPopup>(new DecorationPopupData(MapItem));
}
