using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>Shows a sprite on the plane of its object, with the sprite's pivot on the object's place.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Sprite? _sprite;
    private bool _flipX;

    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }
    public bool FlipX { get => _flipX; set => Change(ref _flipX, value); }

    public override Bounds Bounds => throw new NotImplementedException();
}
