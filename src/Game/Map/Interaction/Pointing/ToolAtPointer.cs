namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>
/// A small tool beside the mouse says that clicks clear what lies there. Elsewhere a click only asks what a thing is, and nobody
/// sees from a mossy column which of the two it will be.
/// </summary>
public sealed class ToolAtPointer : Component
{
    /// <summary>From the tip of the arrow, so that it covers neither that nor what it points at.</summary>
    private static readonly Vector2 Beside = new(40, -34);

    public PriceUnderPointer Pointer { get; set; } = null!; // all three are set by whoever builds the scene
    public RectTransform Canvas { get; set; } = null!;
    public Image Tool { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var isShown = Input.HasMouse && Pointer.WouldClear;
        if (Tool.Enabled != isShown) Tool.Enabled = isShown;
        if (isShown) this.Rect().AnchoredPosition = (Input.MousePosition / Screen.Size * Canvas.Rect.Size) + Beside;
    }
}
