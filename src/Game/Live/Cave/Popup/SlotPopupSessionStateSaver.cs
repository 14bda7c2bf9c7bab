using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Who comes back to the cave finds its reels as they left them, until the game ends.</summary>
public sealed class SlotPopupSessionStateSaver
{
    private IReadOnlyList<IReadOnlyList<SlotRewardInfo>>? _slotStates;

    /// <param name="states">For each reel its symbols, the lowest first.</param>
    public void SaveSlotPopupState(IReadOnlyList<IReadOnlyList<SlotRewardInfo>> states) => _slotStates = states;
    public IReadOnlyList<IReadOnlyList<SlotRewardInfo>>? GetSlotPopupState() => _slotStates;
}
