using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Economy.Coins;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>Seeds under the finger: every empty bed that they cross is sown, as long as there are coins.</summary>
public sealed class FarmRecipeDragStartArea : BaseDragStartArea
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private bool _hasSown;
    private bool _lacksCoins;

    public override void Init(MapItem mapItem, int resourceItemType, RectTransform canvasRT, RectTransform? dragEndArea, Transform draggableItemRoot)
    {
        base.Init(mapItem, resourceItemType, canvasRT, dragEndArea, draggableItemRoot);
        DraggableItem.Init(new()
        {
            OnBeginDrag = BeginDrag,
            OnDragHit = DragHit,
            OnCancelCollect = CancelDrag,
            OnCancelDestroy = CancelDestroy,
            CanDestroy = () => _hasSown,
            CanDrag = CanDrag,
            CanContinueDrag = () => CanDrag() && !_lacksCoins,
            OnDraggableItemInstantiated = OnDraggableItemInstantiated,
        });
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (SelectItem.IsLevelLocked)
            _tooltip.AnimateShow("top.tooltip.productionitemlocked", SelectItem.TellLevel(SelectItem.UnlockLevel));
        else if (SelectItem.IsQuestRequirementLocked) TellQuest();
    }

    protected override void CancelDrag(SceneObject? copy, Action clear)
    {
        SignalBus.Fire<FarmRecipeDragEndedSignal>();
        AnimateMoveBackItems(copy, clear, () => ShowWindow(true));
    }

    private FarmRecipe Recipe => ((FarmRecipeSelectItem)SelectItem).Recipe;

    private void TellQuest()
    {
        var missing = Recipe.RequiredQuestIds.Find(quest => !_storyQuestManager.IsFinished(quest));
        if (_storyQuestManager.GetStoryQuestInfo(missing) is { } quest)
            _tooltip.AnimateShow("top.tooltip.productionquestlocked.extra", ["questname", _localizationManager.GetLocalizedString(quest.TranslationKey)]);
    }

    private void BeginDrag()
    {
        (_hasSown, _lacksCoins) = (false, false);
        SelectItem.SetSelected(selectedByHint: false);
        SelectItem.HideIcon();
        ShowWindow(false);
        SignalBus.Fire<FarmRecipeDragStartedSignal>();
    }

    private void DragHit(Hit hit)
    {
        if (hit.Collider.Object.Get<MapItemCollider>()?.MapItem is not { } bed || bed.GetTypeTuple() != MapItem.GetTypeTuple()) return;
        if (_farmManager.GetFarmModel(bed.Definition).State != FarmState.Empty) return;
        if (_lacksCoins) return;
        if (!_farmManager.IsRecipeReady(Recipe))
        {
            _lacksCoins = true;
            _coinShortage.ShowWay(Recipe.SeedPrice);
            return;
        }
        _farmManager.StartFarm(bed.Definition, Recipe);
        _hasSown = true;
    }

    private void CancelDestroy()
    {
        SignalBus.Fire<FarmRecipeDragEndedSignal>();
        Close();
    }

    private void ShowWindow(bool isShown) => PopupManager.GetActivePopup<FarmPopup>()?.ShowContent(isShown);

    private void Close()
    {
        if (PopupManager.IsOpen<FarmPopup>()) PopupManager.Hide<FarmPopup>();
    }
}
