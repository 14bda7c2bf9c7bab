using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Lets what the cave has answered rain over its window.</summary>
public sealed class SlotParticleController : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public ParticleEmitter Shower { get; set; } = null!; // set by the template

    public void PlayShowerFX(ExchangeData reward)
    {
        if (_inventoryInfoProvider.GetInventoryIcon(reward) is not { } sprite) return;
        Shower.Effect = Shower.Effect with { Sprites = [sprite] };
        Shower.Play();
    }
}
