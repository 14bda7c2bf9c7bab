namespace BrindleCove.Game.Map.Wildlife;

/// <summary>How an animal moves, and what it does when somebody taps it.</summary>
public abstract class WildlifeAI : Component
{
    /// <summary>Looks at the camera; set by the template.</summary>
    public SpriteRenderer Body { get; set; } = null!;

    /// <summary>In the atlas of the people.</summary>
    public string Picture { get; set; } = "";

    public abstract void Init(WildLifeInfo wildlifeData);
    public virtual void Show() { }
    public virtual void Hide() => Tween.Kill(this);

    /// <param name="onGone">Called when it has left.</param>
    /// <returns>False: it doesn't care, or has seen it coming.</returns>
    public virtual bool Tap(Action onGone) => false;

    public virtual void Dress(SpriteAtlas? pictures) => Body.Sprite = pictures?.Get(Picture);
}
