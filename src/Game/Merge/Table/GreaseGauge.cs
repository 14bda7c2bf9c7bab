using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Merge.Events;

namespace BrindleCove.Game.Merge.Table;

/// <summary>
/// How much elbow grease is left. Like the counters over the islands it is only seen when that is little, when some arrives, or when the
/// mouse comes looking for it. Where there is no mouse it is always seen.
/// </summary>
public sealed class GreaseGauge : Component
{
    private const float StaysSeconds = 4;
    private const float FadeSeconds = 0.3f;

    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;

    private double _leavesAt;

    public CanvasGroup Sight { get; set; } = null!; // both are set by the scene

    /// <summary>The mouse looks for it here.</summary>
    public RectTransform Surroundings { get; set; } = null!;

    /// <summary>The player has reason to wonder what it is.</summary>
    public bool IsNews => Input.HasMouse && IsNeeded;

    protected override void OnStart()
    {
        Show(IsNeeded ? 1 : 0);
        Listen<InventoryUpdatedSignal>(signal =>
        {
            var isGift = signal.Current > signal.Old + 1; // single ones grow back by themselves
            if (isGift && signal is { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy })
                _leavesAt = Time.UnscaledNow + StaysSeconds;
        });
    }

    protected override void OnUpdate()
    {
        var wanted = IsNeeded || Time.UnscaledNow < _leavesAt ? 1 : 0;
        if (Sight.Alpha != wanted) Show(Sight.Alpha.Toward(wanted, Time.UnscaledDelta / FadeSeconds));
    }

    /// <summary>Fingers can't ask for it by coming near.</summary>
    private bool IsNeeded => !Input.HasMouse || EnergyShortage.IsNear(_mergeEnergyManager.Energy, _mergeEnergyManager.GetMaxEnergy())
        || UIUtils.GetWorldRect(Surroundings).Contains(Input.MousePosition);

    private void Show(float alpha) => (Sight.Alpha, Sight.BlocksTouches) = (alpha, alpha == 1);
}
