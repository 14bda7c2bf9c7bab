using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>A buff lowers the price on every gem button. What is paid for without one costs the same as ever.</summary>
public sealed class GemDiscount
{
    [Inject] private readonly IBuffManager _buffManager = null!;

    public int Reduce(int price) => _buffManager.Reduce(BuffType.GemRequirement, price);
}
