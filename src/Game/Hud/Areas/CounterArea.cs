using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>How much of a currency the player has. The number rolls, and a tap leads to the bank or tells what brings more.</summary>
public abstract class CounterArea(int scoreType, BankPopupShowSource source) : HudAreaBaseComponent
{
    private const float RollSeconds = 0.5f;

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;

    private Tweener? _textValueTween;
    private int _shown;
    private int _rollsSince; // that frame
    private bool _awaitsTweens;

    /// <summary>Everything that can be seen of it.</summary>
    public RectTransform Content = null!; // all of these are set by the scene
    public Label CountText = null!;
    public Button Button = null!;

    private int Count => _inventoryManager.GetValue(ExchangeType.Score, scoreType);

    public override bool IsCounter => true;

    public override bool Takes(ExchangeData exchange) => exchange.Type == ExchangeType.Score && exchange.SubType == scoreType;

    public override void RefreshView()
    {
        _awaitsTweens = false;
        Write(Count);
    }

    /// <summary>What was booked in this frame isn't here yet: it is counted when it arrives.</summary>
    public override void AwaitTweens()
    {
        base.AwaitTweens();
        if (_textValueTween == null || _rollsSince != Time.Frame) return;
        _textValueTween.Kill();
        (_textValueTween, _awaitsTweens) = (null, true);
    }

    public override void AnimateTweenReach()
    {
        if (_awaitsTweens) RefreshWithAnimate();
        base.AnimateTweenReach();
    }

    /// <summary>Rolls from the number that is seen to what the player has.</summary>
    public void RefreshWithAnimate()
    {
        (_rollsSince, _awaitsTweens) = (Time.Frame, false);
        _textValueTween?.Kill();
        _textValueTween = Tween.Value((float)_shown, Count, RollSeconds, RollTo).Eased(Ease.Linear).On(this)
            .OnComplete(() =>
            {
                _textValueTween = null;
                RefreshView(); // large amounts have lost their last digits on the way
            });
    }

    protected override void OnEnable() => StartRoutine(Activate());

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }

    private IEnumerator Activate()
    {
        while (!_inventoryManager.IsReady() || !_popupManager.IsReady()) yield return null;
        ListenWhileEnabled<InventoryUpdatedSignal>(OnInventoryUpdated);
        ListenWhileEnabled<LanguageChangedSignal>(RefreshView);
        Button.Clicked.Replace(() => _bankPopupOpener.Ask(source, scoreType));
        RefreshView();
    }

    /// <summary>The player got or gave some.</summary>
    protected virtual void OnChange()
    {
        if (Count < _shown) SpeakUp(); // it comes by itself for what flies here
        RefreshWithAnimate();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.Score && signal.SubType == scoreType) OnChange();
    }

    private void RollTo(float count)
    {
        if ((int)count != _shown) Write((int)count);
    }

    private void Write(int count)
    {
        _shown = count;
        CountText.Text = _localizationManager.GetLocalizedNumber(count);
    }
}

public sealed class CoinArea() : CounterArea(ScoreType.Coin, BankPopupShowSource.CoinHud);
