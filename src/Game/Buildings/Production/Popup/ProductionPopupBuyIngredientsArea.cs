using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>A bubble that rises when something lacks: buy it and begin, or find out where it is.</summary>
public sealed class ProductionPopupBuyIngredientsArea : Component
{
    private const float RiseSeconds = 0.25f;

    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    private MapItem _mapItem = null!; // set by Init
    private ProductionRecipe? _recipe;
    private Routine? _clock;
    private List<ExchangeData> _lacking = [];

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public RectTransform Tail { get; set; } = null!;
    public Label LackText { get; set; } = null!;
    public Label HintText { get; set; } = null!;
    public GemButton BuyButton { get; set; } = null!;
    public Button SearchButton { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;
    public bool IsShown { get; private set; }

    public void Init(MapItem mapItem)
    {
        _mapItem = mapItem;
        AnimateHide();
    }

    public void Show(ProductionRecipe recipe)
    {
        _recipe = recipe;
        if (!Offer(recipe)) return;
        IsShown = true;
        Object.SetActive(true);
        _clock?.Stop();
        _clock = StartRoutine(FollowTime());
        AnimateContent();
    }

    /// <summary>The player's things have changed: they are offered what lacks now, or nothing any more.</summary>
    public void Refresh()
    {
        if (!IsShown || _recipe is not { } recipe) return;
        Popup.IngredientArea.DisableHighlights();
        if (!Offer(recipe)) AnimateHide();
    }

    /// <summary>For the staff: what is missing comes for nothing.</summary>
    public void CheatAddNeededResource(ProductionRecipe recipe) =>
        _exchangeManagerWrapper.ProcessAtomic(_productionManager.GetMissingIngredients(recipe, _mapItem.Definition),
            LogConstants.CHEAT_APPLY);

    public void AnimateHide()
    {
        Object.SetActive(false);
        if (!IsShown) return;
        IsShown = false;
        Popup.IngredientArea.DisableHighlights();
    }

    protected override void OnStart()
    {
        CancelButton.Clicked.Add(AnimateHide);
        SearchButton.Clicked.Add(() => Popup.IngredientArea.GetNotEnoughIngredientItems()[0].OnHintClick());
    }

    private void AnimateContent()
    {
        Tween.Kill(Transform);
        Transform.LocalScale = new(0.05f, 0.05f, 1);
        Transform.ScaleTo(1, RiseSeconds).Eased(Ease.OutBack);
    }

    /// <summary>False if nothing is missing.</summary>
    private bool Offer(ProductionRecipe recipe)
    {
        var missing = Popup.IngredientArea.GetNotEnoughIngredientItems();
        if (missing.Count == 0) return false;
        var price = _productionManager.GetMissingIngredientGemAmount(recipe, _mapItem.Definition);
        var isForSale = price > 0;
        var marked = isForSale ? Popup.IngredientArea.HighlightBuyIngredients() : Popup.IngredientArea.HighlightSearchIngredients();
        PointAt(marked);

        _lacking = _productionManager.GetMissingIngredients(recipe, _mapItem.Definition)
            .Where(item => marked.Exists(shown => shown.GetProductionIngredient().SubType == item.SubType)).ToList();
        WriteLack();
        var notForSale = missing.FindAll(item => !item.IsBuyableWithGem()).Select(item => _goodsNames.Of(item.GetProductionIngredient()));
        HintText.Text = !isForSale ? _localizationManager.GetLocalizedString("workshop.onisland")
            : _productionManager.AllIngredientsAvailableForPurchase(recipe, _mapItem.Definition)
                ? _localizationManager.GetLocalizedString("workshop.buystart")
            : _localizationManager.GetLocalizedString("missingitems.notforsale", "goods", string.Join(", ", notForSale));
        BuyButton.Object.SetActive(isForSale);
        SearchButton.Object.SetActive(!isForSale);
        BuyButton.Init(price, OnBuyButtonClick, GemSpendReasonType.BuyInsufficientResources);
        return true;
    }

    /// <summary>What is being made already only takes a little longer, and what is done must only be fetched.</summary>
    private void WriteLack()
    {
        var goods = _goodsNames.Count(_lacking);
        var waits = _lacking.FindAll(item => !_productionManager.IsProductCompletedInAnyBuilding(item.SubType))
            .ConvertAll(item => _productionManager.FindSecondsToNext(item.SubType));
        LackText.Text = waits.Contains(null) ? _localizationManager.GetLocalizedString("workshop.lack", "goods", goods)
            : waits.Max() is not { } longest ? _localizationManager.GetLocalizedString("workshop.ready", "goods", goods)
            : _localizationManager.GetLocalizedString("workshop.making", "goods", goods,
                "time", LocalizedTimeHelper.DescribeWait(longest, _localizationManager));
    }

    private IEnumerator FollowTime()
    {
        while (IsShown)
        {
            yield return Wait.Seconds(1);
            WriteLack();
        }
    }

    private void PointAt(List<ProductionIngredientItem> lacking)
    {
        var middle = lacking.Average(item => Transform.Parent!.ToLocal(item.Transform.Position).X);
        Tail.LocalPosition = Tail.LocalPosition with { X = middle - Transform.LocalPosition.X }; // it may still rise
    }

    private void OnBuyButtonClick()
    {
        if (!IsShown || _recipe is not { } recipe) return;
        if (_gemPurse.Ask(BuyButton.Price, BankPopupShowSource.ProductionFillIngredients) is not { } price
            || !_productionManager.BuyMissingAndStart(recipe, _mapItem.Definition, -price.Value, out var isStarted)) return;
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(BuyButton.Transform.Position, new(price));
        AnimateHide();
        if (isStarted) Popup.IngredientArea.CreateIngredientSpendTweens();
    }
}
