using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>The bubble over an item that can be cleared: says what it costs, and is a button itself.</summary>
public class BasicMapItemInteractionUI : Component
{
    private const float FaintAlpha = 0.6f;
    private const float ChangeSeconds = 0.25f;
    private const float TellSeconds = 0.15f;

    /// <summary>A share of their sizes: their edges may lie over each other.</summary>
    private const float Crowded = 0.8f;

    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly InventoryInfoProvider InventoryInfoProvider = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    private SceneObject[] _areas = [];
    private RectTransform? _shownArea;
    private BubbleFace? _face;
    private bool _firstInit = true;
    private int _energy;

    public MapItem MapItem { get; protected set; } = null!; // set by Init
    public VisualState CurrentVisualState { get; protected set; }

    /// <summary>Without the tail; it depends on the price.</summary>
    public virtual Vector2 Size => _shownArea?.Rect.Size ?? Vector2.Zero;

    /// <summary>What is seen of it, without the tail.</summary>
    public RectTransform Face => _shownArea ?? this.Rect();

    public PriceSight Sight { get; private set; }

    /// <summary>Not while its item is only outlined, or while it is folded: see <see cref="ItemBubbles.FoldChests"/>.</summary>
    public bool IsSeen =>
        Sight != PriceSight.None && !(CurrentVisualState == VisualState.Minimized && MapItem.Definition.ItemType.IsSpecialChest());

    /// <summary>A hand is all that it shows.</summary>
    public bool IsInvitation => Sight == PriceSight.Hand || HandArea.ActiveSelf;

    /// <summary>Over its item it would be in the way, see <see cref="BubblePlaces"/>.</summary>
    public bool HangsLow { get; set; }

    // Set by the template.
    public Label EnergyAmountText { get; set; } = null!;
    public Label DiscountEnergyAmountText { get; set; } = null!;
    public Label GemAmountText { get; set; } = null!;
    public Label RewardedAdRewardCount { get; set; } = null!;
    public Image RewardedAdRewardIcon { get; set; } = null!;
    public CanvasGroup CanvasGroup { get; set; } = null!;
    public CanvasGroup EnergySight { get; set; } = null!;
    public Button Button { get; set; } = null!;
    public SceneObject EnergyArea { get; set; } = null!;
    public SceneObject DiscountEnergyArea { get; set; } = null!;
    public SceneObject HandArea { get; set; } = null!;

    /// <summary>Hangs there in the place of a price in energy, see <see cref="PriceSight.Hand"/>.</summary>
    public BubbleFace Invitation { get; set; } = null!;
    public SceneObject ChestArea { get; set; } = null!;
    public SceneObject GemArea { get; set; } = null!;
    public SceneObject AdArea { get; set; } = null!;
    public ResourceItemRequirementBubble ResourceItemArea { get; set; } = null!;
    public SpecialChestInteractionUI SpecialChestArea { get; set; } = null!;

    /// <param name="mapItem">What it stands for.</param>
    /// <param name="requiredEnergy">What the player has to pay.</param>
    /// <param name="requiredEnergyNonBuffed">What it would be without their advantages.</param>
    /// <param name="requiredGems">0: it isn't paid with gems.</param>
    /// <param name="itemRequirement">Goods that it asks for, if any.</param>
    /// <param name="rewards">What it gives.</param>
    /// <param name="gemSpendReason">What the gems are for.</param>
    public virtual void Init(
        MapItem mapItem, int requiredEnergy, int requiredEnergyNonBuffed, int requiredGems, ExchangeData? itemRequirement,
        List<ExchangeData> rewards, GemSpendReasonType gemSpendReason)
    {
        MapItem = mapItem;
        Button.Clicked.Replace(() =>
        {
            _soundManager.PlaySoundIfExists(IMapInteractionManager.TapSound);
            SignalBus.Fire(new BasicMapItemUIClickedSignal(mapItem, this));
        });

        var type = mapItem.Definition.ItemType;
        DiscountEnergyArea.SetActive(false);
        Sight = PriceSight.Price;
        if (type.IsRewardedChest()) ShowFilm(rewards);
        else if (type.IsSpecialChest()) ShowSpecialChest(itemRequirement, rewards);
        else if (requiredGems >= 1) ShowGems(requiredGems);
        else if (itemRequirement != null) ShowGoods(itemRequirement);
        else ShowEnergy(type, requiredEnergy, requiredEnergyNonBuffed);

        BeginAnew();
        Listen();
    }

    /// <summary>The same with what clearing it costs and gives now.</summary>
    public void Init(MapItem mapItem, MapItemInfo info, IMapItemRemoveManager prices) => Init(
        mapItem, prices.GetRequiredEnergy(mapItem.Definition), prices.GetRequiredEnergyNonBuffed(mapItem.Definition), info.GemRequirement,
        info.NeededGoods, _mapItemInfoManager.GetItemFilteredRewards(info), info.GemSpendReason);

    /// <summary>The price has changed while it was on the screen. What has just cost nothing may have one again.</summary>
    public void RefreshEnergy(IMapItemRemoveManager prices)
    {
        var item = MapItem.Definition;
        if (EnergyArea.ActiveSelf || HandArea.ActiveSelf || ChestArea.ActiveSelf)
            ShowEnergy(item.ItemType, prices.GetRequiredEnergy(item), prices.GetRequiredEnergyNonBuffed(item));
    }

    /// <summary>Other prices than energy are always seen. Of energy a hand says enough as long as there is plenty.</summary>
    public void ShowPrice(PriceSight sight) =>
        Show(!EnergyArea.ActiveSelf ? PriceSight.Price : sight == PriceSight.Price && !IsPriceOfNote ? PriceSight.Hand : sight);

    /// <summary>Somebody asks for it. While there is plenty of energy nothing has to be told.</summary>
    /// <param name="isMeant">They ask for the price itself, and hear it however much they have.</param>
    public void TellPrice(bool isMeant = false)
    {
        if (Sight == PriceSight.Price || !(isMeant || IsPriceOfNote)) return;
        Show(PriceSight.Price);
        EnergySight.Alpha = 0;
        EnergySight.FadeTo(1, TellSeconds).On(EnergySight);
    }

    /// <summary>The player has clicked on it, and must see that it was heard.</summary>
    public void Answer()
    {
        TellPrice();
        if (Sight == PriceSight.None) ShowPrice(PriceSight.Hand);
    }

    /// <param name="place">Of the tip of its tail, on the canvas.</param>
    /// <param name="isBelow">Its item stands above it.</param>
    public void PutAt(Vector2 place, bool isBelow)
    {
        this.Rect().AnchoredPosition = place;
        _face?.Hang(isBelow);
        Invitation.Hang(isBelow);
    }

    /// <summary>Both would be hard to read.</summary>
    public bool Overlaps(BasicMapItemInteractionUI other)
    {
        if (!IsSeen || !other.IsSeen) return false;
        var way = Vector2.Abs(Middle - other.Middle);
        var room = (Size + other.Size) * (Crowded / 2);
        return way.X < room.X && way.Y < room.Y;
    }

    public virtual void ChangeState(VisualState state)
    {
        if (state == CurrentVisualState) return;
        if (CurrentVisualState == VisualState.Minimized && SpecialChestArea.Object.ActiveSelf) SpecialChestArea.SetVisibilityState(true);
        CurrentVisualState = state;
        switch (state)
        {
            case VisualState.Minimized when MapItem.Definition.ItemType.IsSpecialChest():
                Grow(0, Ease.OutQuad, 0.2f).OnComplete(() => SpecialChestArea.SetVisibilityState(false));
                break;
            case VisualState.Minimized:
                Grow(0.5f, Ease.OutBack);
                CanvasGroup.Alpha = FaintAlpha;
                break;
            case VisualState.Unfocused:
                Grow(0.8f, Ease.OutBack);
                CanvasGroup.Alpha = FaintAlpha;
                break;
            case VisualState.Focused:
                Grow(1, Ease.OutBack);
                CanvasGroup.Alpha = 1;
                break;
        }
    }

    /// <summary>It will grow out of nothing, whatever it was before.</summary>
    protected void BeginAnew()
    {
        Tween.Kill(Transform);
        (Transform.LocalRotation, Transform.LocalScale) = (Quaternion.Identity, Vector3.Zero);
        (CanvasGroup.Alpha, CurrentVisualState) = (1, VisualState.None);
    }

    /// <summary>Of the layouts for different prices.</summary>
    protected void ActivateOnly(params SceneObject[] areas)
    {
        if (_areas.Length == 0)
            _areas = [EnergyArea, HandArea, ChestArea, AdArea, GemArea, SpecialChestArea.Object, ResourceItemArea.Object];
        foreach (var area in _areas) area.SetActive(areas.Contains(area));
        _shownArea = areas[0].Transform as RectTransform;
        _face = areas[0].Get<BubbleFace>();
        if (!EnergyArea.ActiveSelf) ShowPrice(PriceSight.Price);
    }

    /// <summary>Always for fingers, which can't see beforehand what lies under them, and always that of a treasure.</summary>
    private bool IsPriceOfNote => !Input.HasMouse || _mapItemInfoManager.GetInfo(MapItem.Definition) is { IsTreasure: true }
        || EnergyShortage.Follows(
            _energy, _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Energy),
            _inventoryManager.GetValue(ExchangeType.Score, ScoreType.MaxEnergy));

    /// <summary>Of its face, on the canvas: one bubble may hang over its item and the next below.</summary>
    private Vector2 Middle => this.Rect().AnchoredPosition + new Vector2(0, (_shownArea?.AnchoredPosition.Y ?? 0) + (Size.Y / 2));

    private void Show(PriceSight sight)
    {
        Sight = sight;
        Invitation.Object.SetActive(Sight == PriceSight.Hand);
        CanvasGroup.BlocksTouches = Sight != PriceSight.None; // what can't be seen must not cover what lies behind
        EnergySight.BlocksTouches = Sight == PriceSight.Price;
        Tween.Kill(EnergySight);
        EnergySight.Alpha = Sight == PriceSight.Price ? 1 : 0;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private Tweener Grow(float scale, Ease ease, float seconds = ChangeSeconds)
    {
        Tween.Kill(Transform);
        return Transform.ScaleTo(scale, seconds).Eased(ease).On(Transform);
    }

    private void ShowFilm(List<ExchangeData> rewards)
    {
        if (rewards is [var first, ..])
        {
            InventoryInfoProvider.SetIcon(RewardedAdRewardIcon, first);
            RewardedAdRewardCount.Text = "+" + Text(first.Value);
        }

        ActivateOnly(AdArea);
    }

    private void ShowSpecialChest(ExchangeData? itemRequirement, List<ExchangeData> rewards)
    {
        ActivateOnly(SpecialChestArea.Object);
        SpecialChestArea.Init(itemRequirement, rewards);
    }

    private void ShowGems(int gems)
    {
        ActivateOnly(GemArea);
        GemAmountText.Text = Text(gems);
    }

    private void ShowGoods(ExchangeData itemRequirement)
    {
        ActivateOnly(ResourceItemArea.Object);
        ResourceItemArea.Init(itemRequirement);
        ResourceItemArea.RefreshInventoryAmountText();
    }

    private void ShowEnergy(MapItemType type, int energy, int energyNonBuffed)
    {
        var isChest = type is MapItemType.Chest or MapItemType.DynamicChest;
        ActivateOnly(energy > 0 ? EnergyArea : isChest ? ChestArea : HandArea);
        _energy = energy;
        ShowPrice(Sight);
        EnergyAmountText.Text = Text(energy);
        DiscountEnergyArea.SetActive(energy < energyNonBuffed);
        DiscountEnergyAmountText.Text = Text(energyNonBuffed);
    }

    /// <summary>Once in its life: bubbles rest and come back.</summary>
    private void Listen()
    {
        if (!_firstInit) return;
        _firstInit = false;
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal update)
    {
        ResourceItemArea.RefreshInventoryWrapper(update);
        if (SpecialChestArea.IsVisible) SpecialChestArea.Refresh();
    }
}
