using BrindleCove.Game.Buildings.Production;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Whether workshops sell places for gems, until the next start.</summary>
public sealed class CheatProduction : BaseCheat
{
    private const string GEM_PURCHASABLE_TOGGLE_NAME = "Purchase Slots with Gems";

    [Inject] private readonly ProductionManager _productionManager = null!;

    public override string Icon => "task-craft";

    /// <summary>It begins unticked, also while they do.</summary>
    public override void Prepare() => this.SetBoolArgument(GEM_PURCHASABLE_TOGGLE_NAME, false);

    public override void ApplyCheat() =>
        _productionManager.SetSlotsAreGemPurchasable(this.GetBoolArgument(GEM_PURCHASABLE_TOGGLE_NAME) == true);
}
