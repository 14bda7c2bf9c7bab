/*
 * Lets the player place, buy, remove or flip a decoration on one slot and walk from slot to slot.
 * OnStart locks the HUD and camera, wires the controls and calls Init, which the arrows of the
 * header call again for each further slot. RefreshEntries reads the data into _placed and
 * _entries, OnDecorationItemSelected sets the choice, and Refresh draws from these fields. The
 * choice is held twice, as _current and as an index in _context, and the two must change together.
 * OnClose undoes the locks and keeps tab and scroll place in _filters for the next time.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Decorations.Slots;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Decorations.Popup;

/// <summary>
/// Adorns one place: what stands there, what else could, and the one deed for the chosen one. The place shows at once what the player
/// has or could buy.
/// </summary>
public sealed class DecorationPopup : LockablePopup<DecorationPopupData>
{
    private const string LockName = nameof(DecorationPopup);
    private const int Placed = DecorationItemViewContext.PLACED_INDEX;
    private const int Nothing = DecorationItemViewContext.NothingIndex;
    private const float CameraSeconds = 0.5f;
    private const float SELECT_JUMP_DURATION = 0.2f;

    [Inject] private readonly IDecorationManager _decorationManager = null!;
    [Inject] private readonly DecorationFilters _filters = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;

    private readonly DecorationItemViewContext _context = new();
    /// <summary>
    /// Positions in _entries, not types, so the list must be filled before SetInteractable is
    /// called. Only SelectCell heeds them.
    /// </summary>
    private readonly HashSet<int> _lockedIndexes = [];
    private MapItem _slot = null!; // set by OnStart
    private List<DecorationItemViewData> _entries = [];
    /// <summary>
    /// What stands on _slot, or null. It is left out of _entries and chosen by the index Placed
    /// instead.
    /// </summary>
    private DecorationItemViewData? _placed;
    private DecorationItemViewData? _current;
    private (Vector3 Place, float Zoom) _previousView;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    /// <summary>Whoever has placed one thing goes on to the next.</summary>
    public override IEnumerable<RectTransform> LikelyNext =>
        [DecorationPopupScrollView.Rect(), DecorationHeaderArea.LeftArrow.RectTransform, DecorationHeaderArea.RightArrow.RectTransform];

    public DecorationHeaderArea DecorationHeaderArea { get; set; } = null!; // this and the following: set by the template
    public DecorationInfoArea DecorationInfoArea { get; set; } = null!;
    public Tabs DecorationFilterArea { get; set; } = null!;
    public VirtualList<DecorationItemViewData, DecorationItemViewContext> DecorationPopupScrollView { get; set; } = null!;
    public DecorationPlacedItemView DecorationPlacedItem { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public VelButton FlipButton { get; set; } = null!;
    public VelButton RemoveButton { get; set; } = null!;
    public VelButton PlaceButton { get; set; } = null!;
    public GemButton GemButton { get; set; } = null!;
    public SceneObject NoItemText { get; set; } = null!;

    /// <summary>The type of what is chosen; none: nothing.</summary>
    public int? ChosenType => _current?.DecorationItemInfo.Type;

    public override void OnOutsideClick()
    {
        // The click is passed on only if the popup really hides, and with the slot it showed last,
        // which needn't be the one it was opened for.
        if (TryHide()) _clickBeside.Repeat(_slot);
    }

    public override void OnClose()
    {
        base.OnClose();
        (_filters.Place, _filters.Tab) = (DecorationPopupScrollView.NormalizedPosition.X, DecorationFilterArea.Chosen);
        // Releases the HUD lock taken in OnStart; both sides must use the same LockName, as must
        // the camera lock below.
        _hudController.RemoveHideLockFromAll(LockName);
        Data.Callback?.Invoke();
        // Goes back to the view noted in OnStart, before any slot was approached. This is skipped
        // when the popup is being destroyed, but the camera lock is released either way.
        if (!IsDestroying) _cameraController.ReturnTo(_previousView, staysThere: true);
        _cameraController.UnlockMove(LockName);
        _signalBus.Fire<DecorationPopupClosedSignal>();
    }

    /// <summary>The cards in sight.</summary>
    public IEnumerable<DecorationSelectItemView> GetSelectItems() =>
        Enumerable.Range(0, _entries.Count).Select(DecorationPopupScrollView.CellOf).OfType<DecorationSelectItemView>();

    /// <summary>The card of a decoration, if it is in sight.</summary>
    public DecorationSelectItemView? FindCard(int type) =>
        GetSelectItems().FirstOrDefault(card => _entries[card.Index].DecorationItemInfo.Type == type);

    /// <summary>
    /// For lessons, though none needs it now: of the cards only those of this type can be chosen, and nothing leads away from them.
    /// </summary>
    public void SetInteractable(bool isInteractable, int type)
    {
        List<Selectable> others =
        [
            this.Frame().CloseButton, InfoButton, FlipButton, PlaceButton, DecorationHeaderArea.LeftArrow, DecorationHeaderArea.RightArrow,
        ];
        DecorationFilterArea.Object.GetAll(others, below: true);
        foreach (var control in others) control.Interactable = isInteractable;
        DecorationPopupScrollView.CanDrag = isInteractable;
        // Emptied first, so that making the popup interactable again frees all cards. With types
        // 7, 9, 7 in the list and type 7 allowed, only index 1 gets locked.
        _lockedIndexes.Clear();
        if (!isInteractable)
            _lockedIndexes.UnionWith(Enumerable.Range(0, _entries.Count).Where(i => _entries[i].DecorationItemInfo.Type != type));
    }

    protected override void OnStart()
    {
        _hudController.AddHideLockToAll(LockName);
        // Must be noted before Init moves the camera to the slot, or OnClose would return to the
        // slot itself.
        _previousView = _cameraController.NoteView(staysThere: true);
        _cameraController.LockMove(LockName);
        (DecorationPopupScrollView.Context, _context.OnCellClicked) = (_context, SelectCell);
        // Only hands over the popup's own Init for later steps by arrow; the first slot is set up
        // by the call further down.
        DecorationHeaderArea.Init(Data.TouchedSlot, Init);
        var wanted = _decorationManager.GetDecorationSlotItemBehaviour(Data.TouchedSlot)?.FindWanted();
        // A wanted decoration opens the tab with everything, as the remembered tab might filter
        // its card out. The tab is set before WireButtons listens to changes, so RefreshViewData
        // can't run while _slot is still null.
        DecorationFilterArea.Chosen = wanted == null ? _filters.Tab : (int)DecorationFilterType.All;
        WireButtons();
        _signalBus.Fire<DecorationPopupOpenedSignal>();
        Init(Data.TouchedSlot);
        if (wanted != null) DecorationPopupScrollView.JumpTo(_entries.FindIndex(entry => entry.DecorationItemInfo.Type == wanted), 0.5f);
        else if (_entries.Count > 0) DecorationPopupScrollView.NormalizedPosition = new(_filters.Place, 1);
        // Heard only from here on, when _slot and the entries are in place.
        Listen<DecorationItemEarnedSignal>(() => RefreshViewData());
        Listen<LevelChangedSignal>(ShowWhatIsForSale);
    }

    protected override void OnUpdate()
    {
        if (!(Input.KeyDown(Key.Left) || Input.KeyDown(Key.Right)) || !PopupManager.Hears(this)) return;
        // Placed (-99) and Nothing (-1) both become -1, so Right leads to card 0 from either. Left
        // on card 0 goes to what is placed, if there is something; otherwise it asks for -1, which
        // SelectCell ignores.
        var chosen = Math.Max(_context.SelectedIndex, Nothing); // what stands there comes before all others
        if (Input.KeyDown(Key.Right)) SelectCell(chosen + 1);
        if (!Input.KeyDown(Key.Left)) return;
        if (chosen == 0 && _placed != null) OnDecorationItemSelected(Placed);
        else SelectCell(chosen - 1);
    }

    private DecorationItemSlotModel SlotModel => _decorationManager.GetSlotModel(_slot.Definition.Id!);
    private DecorationFilterType SelectedFilter => (DecorationFilterType)DecorationFilterArea.Chosen;
    private DecorationSlotItemBehaviour? Stand => _decorationManager.GetDecorationSlotItemBehaviour(_slot);

    /// <summary>
    /// Called once, from OnStart. Init runs for each slot, and adding the handlers there would make
    /// one click act several times.
    /// </summary>
    private void WireButtons()
    {
        DecorationPlacedItem.Button.Clicked.Add(() => OnDecorationItemSelected(Placed));
        PlaceButton.Clicked.Add(Place);
        RemoveButton.Clicked.Add(Remove);
        FlipButton.Clicked.Add(Flip);
        InfoButton.Clicked.Add(OpenInfo);
        DecorationFilterArea.Changed.Add(_ => RefreshViewData());
    }

    /// <summary>Turns to a slot of the island.</summary>
    private void Init(MapItem slot)
    {
        // Set first, because SlotModel and Stand look everything up by it.
        _slot = slot;
        _cameraController.MoveAndNormalizedZoom(slot.GetRectCenterWorldPosition(), CameraSeconds, 0, null);
        ClearSelectedIndex();
        RefreshEntries();
        // Selecting draws the popup too, so Refresh is needed only when the slot is empty.
        if (_placed != null) OnDecorationItemSelected(Placed);
        else Refresh();
        _signalBus.Fire<DecorationItemsInitSignal>();
    }

    /// <summary>
    /// Changes data only. Indexes chosen earlier may then point to other cards, so callers must
    /// select anew or clear the choice before Refresh.
    /// </summary>
    private void RefreshEntries()
    {
        var model = _decorationManager.GetDecorationItemModel(SlotModel.DecorationItemDefinitionId);
        _placed = model != null && _decorationManager.GetDecorationItemInfoByType(model.Type) is { } info ? new(info, model) : null;
        _entries = _filters.Find(SelectedFilter, _placed?.DecorationItemModel);
    }

    /// <summary>Other cards are there now. What was chosen stays chosen if it is among them.</summary>
    private void RefreshViewData()
    {
        if (IsClosing) return;
        RefreshEntries();
        if (_context.SelectedIndex == Placed && _placed != null)
        {
            OnDecorationItemSelected(Placed);
            return;
        }

        // Looked up by type, since positions shift: if a card before index 4 goes, the chosen one
        // is now at 3. Selecting it again also picks up a model that has been added since. With
        // nothing chosen there is no match, and the result is -1.
        var index = _entries.FindIndex(entry => entry.DecorationItemInfo.Type == _current?.DecorationItemInfo.Type);
        if (index >= 0)
        {
            OnDecorationItemSelected(index);
            return;
        }

        ClearSelectedIndex();
        _signalBus.Fire(new DecorationItemSelectionCleared(_slot));
        if (_placed != null) OnDecorationItemSelected(Placed);
        else Refresh();
    }

    private void ClearSelectedIndex() => (_current, _context.SelectedIndex) = (null, Nothing);

    private void SelectCell(int index)
    {
        // Clicks and arrow keys come through here, so indexes outside the list, the card already
        // chosen and locked cards end without effect.
        if (index < 0 || index >= _entries.Count || index == _context.SelectedIndex || _lockedIndexes.Contains(index)) return;
        DecorationPopupScrollView.ScrollTo(index, SELECT_JUMP_DURATION, Ease.OutCubic, 0.5f);
        OnDecorationItemSelected(index);
    }

    /// <summary>
    /// Takes Placed or a valid position in _entries and doesn't check it; SelectCell and the
    /// searches do that beforehand.
    /// </summary>
    private void OnDecorationItemSelected(int index)
    {
        (_current, _context.SelectedIndex) = (index == Placed ? _placed : _entries[index], index);
        Refresh();
        if (_current is { DecorationItemInfo: var info, DecorationItemModel: var model })
            _signalBus.Fire(new DecorationItemSelectedSignal(_slot, info.Type, info.TemplateName, model));
    }

    /// <summary>A new level brings more. Whoever is about to buy what is chosen isn't disturbed.</summary>
    private void ShowWhatIsForSale()
    {
        // Only the cards are drawn again, while the info and the gem button stay as the player
        // sees them.
        if (GemButton.Object.ActiveSelf) DecorationPopupScrollView.SetItems(_entries);
        else Refresh();
    }

    private void Refresh()
    {
        DecorationPlacedItem.Show(_placed, isSelected: _context.SelectedIndex == Placed);
        NoItemText.SetActive(_entries.Count == 0);
        DecorationPopupScrollView.SetItems(_entries);
        DecorationInfoArea.Show(_current, _entries.Count > 0);
        ShowDeed();
    }

    /// <summary>There is only one at a time.</summary>
    private void ShowDeed()
    {
        // An owned copy on the slot offers Remove, an owned one from the list Place, and one
        // without a copy the gem button if it is for sale now. If none of these holds, no deed is
        // shown. Flip is decided apart from them, by what the slot can preview.
        var (info, hasCopy) = (_current?.DecorationItemInfo, _current?.DecorationItemModel != null);
        var isPlaced = _context.SelectedIndex == Placed;
        RemoveButton.Object.SetActive(hasCopy && isPlaced);
        PlaceButton.Object.SetActive(hasCopy && !isPlaced);
        GemButton.Object.SetActive(info != null && !hasCopy && _decorationManager.IsForSaleNow(info));
        FlipButton.Object.SetActive(info != null && Stand?.CheckCanPreviewItem(info.Type) == true);
        if (info != null)
        {
            GemButton.Goods = [new(ExchangeType.DecorationItem, info.Type, 1)];
            GemButton.Init(info.GemValue, BuyWithGem, GemSpendReasonType.BuyDecorationItem);
        }
        // Only placing counts as accepting. Buying and removing need a click on their own buttons.
        AcceptButton = PlaceButton.Object.ActiveSelf ? PlaceButton : null;
    }

    private void Place()
    {
        // Without a model there is no copy to put down, so nothing happens and the popup stays
        // open.
        if (IsClosing || _current?.DecorationItemModel is not { } model) return;
        _decorationManager.ReplaceDecorationItemInSlot(_slot, model.DecorationItemDefinitionId);
        SoundManager.PlaySoundIfExists(IMapInteractionManager.DropSound);
        PopupManager.Hide(this);
    }

    private void Remove()
    {
        // Read once, so that both ids come from the same model. The popup stays open afterwards,
        // and the choice is cleared because Placed no longer stands for anything.
        var slot = SlotModel;
        _decorationManager.RemoveDecorationItemToSlot(slot.MapItemDefinitionId, slot.DecorationItemDefinitionId);
        ClearSelectedIndex();
        RefreshEntries();
        Refresh();
    }

    private void Flip() => Stand?.Flip();
    private void OpenInfo() => PopupManager.Show<DecorationInfoPopup>();

    /// <summary>The new copy comes into the list while it is bought, and is placed at once.</summary>
    private void BuyWithGem()
    {
        if (_current is not { DecorationItemInfo: var info }) return;
        // Stops if the purse gives no price or the purchase fails, so nothing flies and nothing is
        // placed. The sign is turned for the purchase: a value of -50 is passed as 50.
        if (_gemPurse.Ask(GemButton.Price, BankPopupShowSource.DecorationItem) is not { } price
            || !_decorationManager.BuyDecorationItemWithGem(info.Type, -price.Value)) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(GemButton.Transform.Position, new(price));
        // Works on _current, which has a model only after RefreshViewData has chosen the bought
        // type again. Until then Place would do nothing.
        Place();
    }
}

/// <summary>
/// Holds the slot the popup was opened with. Steps by arrow change only _slot in the popup, never
/// this one.
/// </summary>
public sealed class DecorationPopupData(MapItem touchedSlot) : PopupData(nameof(DecorationPopup))
{
    public MapItem TouchedSlot => touchedSlot;
}

/// <summary>One more copy gives more gifts.</summary>
public sealed class DecorationChargePopupData(DecorationItemInfo decorationItemInfo) : PopupData(nameof(DecorationChargePopup))
{
    /// <summary>
    /// Gives DecorationChargePopup the limit, name and thumbnail that it shows in OnStart.
    /// </summary>
    public DecorationItemInfo DecorationItemInfo => decorationItemInfo;
}
