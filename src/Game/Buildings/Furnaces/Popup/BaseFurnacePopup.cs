using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>A furnace: how much it still wants for its prize, and what it eats. While it rests it can be woken.</summary>
public abstract class BaseFurnacePopup : LockablePopup<BaseFurnacePopupData>
{
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly DynamicSpriteProvider _spriteProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly HashSet<string> _cachedSpritePointers = [];

    public FurnaceHomeScreen HomeScreen { get; set; } = null!; // set by the template
    public MapItem MapItem => Data.MapItem;

    /// <summary>It gives no prize until it has rested.</summary>
    public bool IsResting => _furnaceManager.IsPrizeTimerExist(Building.MapIndex, Building.Id!);

    /// <summary>It is won, but the bar is still on its way.</summary>
    public FurnacePrizeProgressionCompletedSignal? UnseenPrize { get; private set; }

    /// <summary>It is won, and the player hasn't taken it yet.</summary>
    public bool IsPrizeWaiting => CloseLockBin.ContainsLockHash(FurnacePopupLockConstants.REWARD_STATE_SHOW_NEEDED_LOCK);

    /// <summary>What is let go in here goes in.</summary>
    public abstract RectTransform DragArea { get; }

    /// <summary>Shows where something may be let go.</summary>
    public abstract void ShineDragArea(bool isOn);

    /// <summary>Something has arrived inside.</summary>
    public abstract void PlayIngredientConsumedEffect();

    /// <summary>Shows whether it rests, wherever that is to be seen beside the home screen.</summary>
    public virtual void ShowRest(bool isResting) { }

    /// <summary>It is won, but first the bar fills. Until they have taken the prize, the player can't close the window.</summary>
    public void AwaitReward(FurnacePrizeProgressionCompletedSignal won)
    {
        UnseenPrize = won;
        CloseLockBin.Add(FurnacePopupLockConstants.REWARD_STATE_SHOW_NEEDED_LOCK);
        HomeScreen.IngredientSelectArea.Refresh();
    }

    /// <summary>Shows the prize, and afterwards whatever the furnace does then.</summary>
    public void ShowRewardScreen(FurnacePrizeProgressionCompletedSignal won)
    {
        UnseenPrize = null;
        this.Frame().Window.Object.SetActive(false);
        PopupManager.Show(
            new FurnaceRewardPopupData(won.EarnedPrizeType, won.EarnedRewards, Building.ItemSubType) { Callback = ReturnFromReward });
        _signalBus.Fire(new FurnaceRewardStateShownSignal());
    }

    public override void OnClose()
    {
        base.OnClose();
        UnseenPrize?.EarnedRewards.KeepAll();
        ShineDragArea(false);
        foreach (var prize in _cachedSpritePointers)
            _spriteProvider.RemoveSpriteCache(DynamicSpriteBundleNames.FURNACE_PRIZE_IMAGES_BUNDLENAME, prize);
        _hudController.LeaveWindow(Object.Name);
        Data.Callback?.Invoke();
        OnPopupEnd();
        _signalBus.Fire(new FurnacePopupClosedSignal());
    }

    protected override void OnStart()
    {
        _hudController.ShowOverWindow(Object.Name, HudAreaType.Energy, HudAreaType.Coin, HudAreaType.Gem, HudAreaType.Level);
        if (!MapItem.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        _furnaceManager.CheckInitial(Building);
        this.Frame().Title.Text =
            _localizationManager.GetLocalizedString(_furnaceManager.GetFurnaceBuildingInfo(Building.ItemSubType).TranslationKey);
        OnPopupStart();
        HomeScreen.Init(this);
        ShowHomeScreen();
        LogManager.LogAction(LogConstants.FURNACE_POPUP_OPEN, 0);
        _signalBus.Fire(new FurnacePopupShownSignal());
    }

    /// <summary>Only if the furnace still stands.</summary>
    protected virtual void OnPopupStart() { }
    protected virtual void OnPopupEnd() { }

    private MapItemDefinition Building => MapItem.Definition;

    private void ShowHomeScreen()
    {
        HomeScreen.Refresh();
        var prize = _furnaceManager.GetFurnaceModel(Building)!.PrizeType;
        if (_cachedSpritePointers.Add(prize)) _spriteProvider.CacheSprite(DynamicSpriteBundleNames.FURNACE_PRIZE_IMAGES_BUNDLENAME, prize);
    }

    private void ReturnFromReward()
    {
        if (!this.IsAlive() || IsClosing) return;
        CloseLockBin.Remove(FurnacePopupLockConstants.REWARD_STATE_SHOW_NEEDED_LOCK);
        if (_furnaceManager.HasGivenAll(Building)) PopupManager.Hide(this);
        else
        {
            this.Frame().Window.Object.SetActive(true);
            ShowHomeScreen();
        }
        _signalBus.Fire(new FurnaceRewardStateHideSignal());
    }
}
