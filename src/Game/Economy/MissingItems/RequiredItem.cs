using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>One thing that a deed costs: how much of it there is, and the way to more.</summary>
public sealed class RequiredItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private ExchangeData _requirement = null!; // set by Init
    private Action? _onHintClick;
    private bool _canShowHint;
    private bool _canShowComplete;

    public NeedRowParts Parts { get; set; } = null!; // set by the template

    /// <param name="requirement">A positive amount.</param>
    /// <param name="onHintClick">Called before the player is led away from here.</param>
    /// <param name="canShowHint">The player may ask where to find it.</param>
    /// <param name="canShowComplete">What is there gets a tick.</param>
    public void Init(ExchangeData requirement, Action? onHintClick, bool canShowHint, bool canShowComplete)
    {
        (_requirement, _onHintClick, _canShowHint, _canShowComplete) = (requirement, onHintClick, canShowHint, canShowComplete);
        _inventoryInfoProvider.SetIcon(Parts.Icon, requirement);
        Parts.Name.Text = _goodsNames.Of(requirement);
        foreach (var button in (Button[])[Parts.HintButton, Parts.HintButtonBackground])
        {
            button.Clicked.RemoveAll();
            if (canShowHint) button.Clicked.Add(OnHintClick);
        }

        Refresh();
    }

    /// <summary>The owner calls it whenever the player's things have changed.</summary>
    public void Refresh()
    {
        var held = _inventoryManager.GetValue(_requirement.Type, _requirement.SubType);
        var isEnough = held >= _requirement.Value;
        Parts.AmountText.Text = _requirement.Type == ExchangeType.Score
            ? HeldText.Colored(_requirement.Value, HeldText.ColorOf(isEnough)) // of money only the price is written
            : HeldText.Of(held, _requirement.Value);
        Parts.Show(isEnough);
        var hasHint = !isEnough && _requirement.Type != ExchangeType.Score && (_canShowHint || !_canShowComplete);
        Parts.HintButton.Object.SetActive(hasHint);
        Parts.HintButtonBackground.Object.SetActive(hasHint);
        Parts.ReadyIcon.Object.SetActive(isEnough && _canShowComplete);
    }

    /// <summary>The whole amount floats away.</summary>
    public void CreateSpendTween()
    {
        var spent = _requirement.Negative();
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(Parts.Icon.Transform.Position, new(spent));
    }

    public ExchangeData GetExchangeData() => _requirement;
    public static string GetColorString(bool isReady) => HeldText.HexOf(HeldText.ColorOf(isReady));

    public void SetInteractions(bool on) => (Parts.HintButton.Interactable, Parts.HintButtonBackground.Interactable) = (on, on);

    public void OnHintClick()
    {
        _onHintClick?.Invoke();
        _popupManager.HideActivePopups();
        _taskHintHelper.ShowResourceItem(_requirement.SubType, wanted: _requirement.Value);
    }
}
