using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>What a figure wears in its slots, whichever side is seen.</summary>
internal sealed class Wardrobe(SpriteAtlas pictures)
{
    private readonly Dictionary<string, Slot> _slots = [];

    internal sealed class Slot
    {
        public bool HasOwnSprite;
        public Sprite? OwnSprite;
        public string? LookOfClip;
        public bool IsHiddenByClip;

        /// <summary>While a clip plays, its choice goes before all others. Answers whether that changed anything.</summary>
        public bool SetByClip(string? look, bool isHidden)
        {
            if (LookOfClip == look && IsHiddenByClip == isHidden) return false;
            (LookOfClip, IsHiddenByClip) = (look, isHidden);
            return true;
        }
    }

    public void SetSprite(string slot, Sprite? sprite)
    {
        var known = SlotOf(slot);
        (known.HasOwnSprite, known.OwnSprite) = (true, sprite);
    }

    public Sprite? SpriteIn(RigShape.SlotShape slot)
    {
        _slots.TryGetValue(slot.Name, out var known);
        if (known is { IsHiddenByClip: true }) return null;
        if (known is { HasOwnSprite: true, LookOfClip: null }) return known.OwnSprite;
        var look = known?.LookOfClip ?? slot.FirstLook;

        // Not every side of a figure has every look: from behind, no mood is to be seen.
        return slot.Looks.TryGetValue(look, out var name) || slot.Looks.TryGetValue(slot.FirstLook, out name) ? pictures.Get(name) : null;
    }

    public Slot SlotOf(string name)
    {
        if (!_slots.TryGetValue(name, out var slot)) _slots.Add(name, slot = new());
        return slot;
    }
}
