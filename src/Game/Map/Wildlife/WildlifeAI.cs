namespace BrindleCove.Game.Map.Wildlife;

/// <summary>How an animal moves, and what it does when somebody taps it.</summary>
public abstract class WildlifeAI : Component
{
    /// <summary>Who fades away isn't there any more.</summary>
    private const float LeastAlpha = 0.5f;

    /// <summary>Looks at the camera; set by the template.</summary>
    public SpriteRenderer Body { get; set; } = null!;

    /// <summary>In the atlas of the people.</summary>
    public string Picture { get; set; } = "";

    public abstract void Init(WildLifeInfo wildlifeData);

    /// <summary>Called right after <see cref="Init"/>. Who must not be seen at rest hides again when it starts.</summary>
    public virtual void Show() { }

    /// <summary>It goes nowhere any more: its object is destroyed next.</summary>
    public virtual void Hide() => Tween.Kill(this);

    /// <param name="onGone">Called when it has left.</param>
    /// <returns>False: it doesn't care, or is off already.</returns>
    public virtual bool Tap(Action onGone) => false;

    /// <summary>Somebody has clicked it, and now hears a word about it.</summary>
    public virtual void Greet() { }

    /// <summary>What one sees of it now.</summary>
    protected virtual SpriteRenderer Seen => Body;

    /// <summary>The top of what one sees.</summary>
    public Vector3 Crown => Seen.Transform.ToWorld(new(0, Seen.Sprite?.Area.YMax ?? 0, 0));

    /// <summary>Somebody who points there means this animal, though woods may hide it.</summary>
    public bool IsSeenAt(Camera camera, Vector2 pixels)
    {
        if (!Seen.Enabled || !Seen.Object.ActiveInHierarchy || Seen.Tint.A < LeastAlpha) return false;
        if (Seen.Sprite is not { Area: var area }) return false;
        var (low, high) = (OnScreen(area.X, area.Y), OnScreen(area.XMax, area.YMax));
        return pixels.X > Math.Min(low.X, high.X) && pixels.X < Math.Max(low.X, high.X)
            && pixels.Y > Math.Min(low.Y, high.Y) && pixels.Y < Math.Max(low.Y, high.Y);

        Vector2 OnScreen(float x, float y) => camera.WorldToScreen(Seen.Transform.ToWorld(new(x, y, 0)));
    }

    public virtual void Dress(SpriteAtlas? pictures) => Body.Sprite = pictures?.Get(Picture);
}
