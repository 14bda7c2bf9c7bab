using BrindleCove.Game.Live.Cave.Calls;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Who comes back to the cave finds its echoes as they left them, until the game ends.</summary>
public sealed class SlotPopupSessionStateSaver
{
    private IReadOnlyList<SlotRewardInfo>? _slotStates;

    /// <param name="states">From left to right.</param>
    public void SaveSlotPopupState(IReadOnlyList<SlotRewardInfo> states) => _slotStates = states;
    public IReadOnlyList<SlotRewardInfo>? GetSlotPopupState() => _slotStates;
}
