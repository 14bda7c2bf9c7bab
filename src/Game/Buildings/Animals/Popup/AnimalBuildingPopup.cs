/*
 * Shows a card for each recipe of an animal house while the camera rests on that house and the HUD
 * keeps only level, coins and gems. OnStart takes the locks, notes the view, moves the camera and
 * fills the list; OnClose gives the locks back and returns to the noted view. Both use Object.Name
 * as the key of their locks, so it has to stay the same in between. The window's data says which
 * house it is and which animal is clicked again at the end.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals.Popup;

/// <summary>All kinds of animals that may live in a house, each with its price. The window stays for the next one.</summary>
public sealed class AnimalBuildingPopup : LockablePopup<AnimalBuildingPopupData>
{
    private const float CameraSeconds = 0.5f;
    private const float Zoom = 0.2f;

    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<AnimalBuildingItem> _items = [];
    private (Vector3 Place, float Zoom) _previousView; // set by OnStart

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    public ScrollView ItemList { get; set; } = null!; // set by the template
    /// <summary>
    /// Hands out the live list, which is empty until OnStart has created the cards.
    /// </summary>
    public IReadOnlyList<AnimalBuildingItem> GetItems() => _items;

    public void Refresh()
    {
        foreach (var item in _items) item.Refresh();
    }

    public override void OnClose()
    {
        base.OnClose();
        _cameraController.UnlockMove(Object.Name);
        _hudController.RemoveHideLockFromAll(Object.Name);
        _signalBus.Fire<AnimalBuildingPopupClosedSignal>();
        // The callback runs even when the window is being destroyed; the camera's return and the
        // click on the animal below do not.
        Data.Callback?.Invoke();
        if (IsDestroying) return;
        _cameraController.ReturnTo(_previousView);
        // Without a slot in the data the player is simply back at the old view.
        if (Data.AnimalBuildingSlot is { } slot)
            _animalBuildingManager.GetAnimalBuildingItemBehaviour(Data.MapItem)?.TriggerClickOn(slot);
    }

    protected override void OnStart()
    {
        _animalBuildingManager.CheckInitial(Data.MapItem.Definition);
        _hudController.AddHideLockToOthers(Object.Name, HudAreaType.Level, HudAreaType.Coin, HudAreaType.Gem);
        _cameraController.LockMove(Object.Name);
        // Noted before the camera moves, otherwise OnClose would return to the house and not to
        // where the player was.
        _previousView = _cameraController.NoteView();
        _cameraController.MoveAndNormalizedZoom(
            Data.MapItem.GetRectCenterWorldPosition() + new Vector3(-2, 0, -2), CameraSeconds, Zoom, null);
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(Data.BuildingInfo.TranslationKey);
        foreach (var recipe in Data.BuildingInfo.Recipes)
        {
            var item = AnimalPopupTemplates.Item.Create(ItemList.Content);
            _items.Add(item);
            // Each card gets the Refresh of the whole window, so a change reported by one updates
            // them all.
            item.Init(recipe, Data.MapItem, Refresh);
        }
        _signalBus.Fire(new AnimalBuildingPopupShownSignal(Data.MapItem.Definition));
    }
}

/// <summary>
/// The base gets the class name of the window, which is also the name that its template is
/// registered under.
/// </summary>
public sealed class AnimalBuildingPopupData(
    MapItem mapItem, AnimalBuildingInfo buildingInfo, AnimalBuildingSlot? animalBuildingSlot, AnimalSlotModel? animalSlotModel)
        : PopupData(nameof(AnimalBuildingPopup))
{
    /// <summary>The house.</summary>
    public MapItem MapItem => mapItem;
    public AnimalBuildingInfo BuildingInfo => buildingInfo;

    /// <summary>Whoever closes the window comes back to this animal.</summary>
    public AnimalBuildingSlot? AnimalBuildingSlot => animalBuildingSlot;
    public AnimalSlotModel? AnimalSlotModel => animalSlotModel;
}

public sealed record AnimalBuildingPopupShownSignal(MapItemDefinition MapItemDefinition);
public sealed record AnimalBuildingPopupClosedSignal;
