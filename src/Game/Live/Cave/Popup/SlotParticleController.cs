using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Lets what the cave has answered rain over its window.</summary>
public sealed class SlotParticleController : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public ParticleEmitter Shower { get; set; } = null!; // set by the template

    /// <summary>Of several rewards: the score of which there is most, or else the first.</summary>
    public void PlayShowerFX(IReadOnlyList<ExchangeData> rewards)
    {
        if (rewards.Count == 0) return;
        var chosen = rewards[0];
        foreach (var reward in rewards)
            if (reward.Type == ExchangeType.Score && reward.Value > chosen.Value) chosen = reward;
        if (_inventoryInfoProvider.GetInventoryIcon(chosen) is not { } sprite) return;
        Shower.Effect = Shower.Effect with { Sprites = [sprite] };
        Shower.Play();
    }
}
