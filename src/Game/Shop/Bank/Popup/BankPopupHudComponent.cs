/*
 * Writes one score of the player into a label and keeps it up to date. Enabling writes the amount
 * at once, so the template's values must be set by then; later changes roll towards the new
 * amount. Each number goes through Write, which keeps it in _shown, and a new roll starts from
 * there, even in the middle of another.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>What the player has, in a window that covers the counters. The number rolls.</summary>
public sealed class BankPopupHudComponent : Component
{
    private const float RollSeconds = 0.5f;
    private const int MaxEnergy = Framework.Data.ScoreType.MaxEnergy;

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Tweener? _textValueTween;
    private int _shown;

    public int ScoreType { get; set; } // both are set by the template
    public Label AmountText { get; set; } = null!;

    private bool IsEnergy => ScoreType == Framework.Data.ScoreType.Energy;
    private int Amount => _inventoryManager.GetValue(ExchangeType.Score, ScoreType);

    protected override void OnEnable()
    {
        Listen<InventoryUpdatedSignal>(signal =>
        {
            // Energy is written against its maximum, so a change of that alone has to rewrite the
            // text, too.
            if (signal.Type == ExchangeType.Score && (signal.SubType == ScoreType || (IsEnergy && signal.SubType == MaxEnergy))) Roll();
        });
        Write(Amount);
    }

    private void Roll()
    {
        _textValueTween?.Kill();
        _textValueTween = Tween.Value((float)_shown, Amount, RollSeconds, value => Write((int)value)).Eased(Ease.Linear).On(this)
            .OnComplete(() => Write(Amount));
    }

    private void Write(int amount)
    {
        _shown = amount;
        var most = IsEnergy ? _inventoryManager.GetValue(ExchangeType.Score, MaxEnergy) : 0;
        // With a maximum of 100, an amount of 30 reads 30/100, while 100 or 120 reads as a plain
        // number.
        AmountText.Text = most > amount
            ? string.Create(CultureInfo.InvariantCulture, $"{amount}/{most}")
            : _localizationManager.GetLocalizedNumber(amount);
    }
}
