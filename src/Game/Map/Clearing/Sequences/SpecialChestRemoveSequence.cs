namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>A chest that wants a key.</summary>
public sealed class SpecialChestRemoveSequence : FullMapItemRemoveWithResourceSequence
{
    public override int GetMapItemRewardLogConstant() => LogConstants.SPECIAL_CHEST_CLAIMED;
}
