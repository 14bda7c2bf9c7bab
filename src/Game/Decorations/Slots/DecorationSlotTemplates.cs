using System.Text.Json;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Decorations.Slots;

/// <summary>
/// The objects of places for decorations. Beyond <see cref="MapItemBuilder"/> their rows say at which height, in pixels, a
/// decoration stands ("top"), and by the number of the place for which island it waits ("expeditions"). A stand with a ring has a
/// second picture without it ("bare"), for all that isn't meant to be in the ring ("ringFor": how names of templates begin).
/// </summary>
public static class DecorationSlotTemplates
{
    public const string Kind = "MapItem.DecorationSlot";

    private static readonly ParticleEffect Sparkle = new()
    {
        Loops = true,
        Rate = 1.6f,
        Area = new(-0.4f, 0.3f, 0.8f, 0.5f),
        Life = new(0.9f, 1.5f),
        Direction = new(70, 110),
        Speed = new(0.15f, 0.35f),
        Size = new(0.35f, 0.6f),
        Spin = new(-40, 40),
    };

    public static void Register() => Templates.AddKind(Kind, New);

    private static MapItem New(Builder b, AssetRow row)
    {
        var item = b.NewMapItem(row);
        var slot = item.AddBehaviour<DecorationSlotItemBehaviour>();
        var height = row.Fields.TryGetProperty("top", out var top) ? top.GetSingle() / Sprite.WorldPixelsPerUnit : 0;
        slot.SlotContainer = b.New("Place", item.Transform).Transform;
        slot.SlotContainer.LocalPosition = new(0, height, 0);
        if (row.Fields.TryGetProperty("expeditions", out var islands))
            slot.ExpeditionRequirements = islands.Deserialize<Dictionary<string, string>>()!;

        if (row.Fields.TryGetProperty("bare", out var bare))
            slot.Ring = new((SpriteRenderer)item.Renderers[0], new(bare.GetString()!, MapItemBuilder.WorldAtlas),
                row.Fields.GetProperty("ringFor").GetString()!);

        slot.PedestalVFX = ClearingEffects.AddTo(b, slot.SlotContainer, Sparkle, "particle-sparkle").Object;
        return item;
    }
}
