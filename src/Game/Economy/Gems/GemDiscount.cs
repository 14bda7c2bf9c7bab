using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Economy.Gems;

/// <summary>A buff lowers the prices on gem buttons.</summary>
public sealed class GemDiscount
{
    [Inject] private readonly IBuffManager _buffManager = null!;

    public int Reduce(int price)
    {
        var share = _buffManager.ShareToPay(BuffType.GemRequirement);
        return share < 1 ? (int)MathF.Ceiling(share * price) : price;
    }
}
