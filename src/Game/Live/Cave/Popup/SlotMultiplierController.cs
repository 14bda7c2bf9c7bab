using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// How loud the next call is: so many tokens it costs, and so many times it pays. Nobody is asked: whoever wants to be louder touches the
/// price.
/// </summary>
public sealed class SlotMultiplierController : Component
{
    internal const string MultipliersKey = "Slot.Token.Multipliers";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ISlotManager _slotManager = null!;
    [Inject] private readonly CheatManager _cheatManager = null!;

    private List<int> _slotMultipliers = [];
    private List<int> _availableMultipliers = [1];
    private int _selectedMultiplierIndex;
    private int _multiplierCoefficient = 1;

    public VelButton MultiplierButton { get; set; } = null!; // set by the template

    /// <summary>Called whenever it may have become louder or softer.</summary>
    public Action? Changed { get; set; }

    /// <summary>The player has chosen how loud.</summary>
    public Action? Chosen { get; set; }

    /// <summary>0 is the usual voice.</summary>
    public int Loudness => _selectedMultiplierIndex;

    public int GetMultiplier() => _availableMultipliers[_selectedMultiplierIndex] * _multiplierCoefficient;

    public void Init(int rewardMultiplierCoefficient)
    {
        _multiplierCoefficient = _cheatManager.IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY) ? Math.Max(1, rewardMultiplierCoefficient) : 1;
        _slotMultipliers = [.. _configurationManager.GetStringConfiguration(MultipliersKey, "")
            .Split(';', StringSplitOptions.RemoveEmptyEntries).Select(text => int.Parse(text, CultureInfo.InvariantCulture))];
        MultiplierButton.Clicked.Add(Toggle);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal is { Type: ExchangeType.Score, SubType: ScoreType.SlotToken }) Refresh();
        });
        Refresh();
    }

    private void Toggle()
    {
        _selectedMultiplierIndex = (_selectedMultiplierIndex + 1) % _availableMultipliers.Count;
        Refresh();
        Chosen?.Invoke();
    }

    /// <summary>Only what the player could pay, or else the first one.</summary>
    private void Refresh()
    {
        var tokens = _slotManager.GetTokens();
        _availableMultipliers = _slotMultipliers.Count == 0 ? [1] : _slotMultipliers.FindAll(multiplier => multiplier <= tokens);
        if (_availableMultipliers.Count == 0) _availableMultipliers = [_slotMultipliers[0]];
        _selectedMultiplierIndex = Math.Min(_selectedMultiplierIndex, _availableMultipliers.Count - 1);
        MultiplierButton.Interactable = _availableMultipliers.Count > 1;
        MultiplierButton.Face().Label.Text = string.Create(CultureInfo.InvariantCulture, $"x{GetMultiplier()}");
        Changed?.Invoke();
    }
}
