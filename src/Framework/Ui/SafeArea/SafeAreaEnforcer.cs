namespace BrindleCove.Framework.Ui.SafeArea;

/// <summary>Stretches its rectangle over the part of the screen that nothing covers.</summary>
public sealed class SafeAreaEnforcer : Component
{
    [Inject] private SafeAreaController _safeAreaController = null!;

    public PaddingEqualizerStrategy PaddingEqualizerStrategy;

    /// <summary>Uses the whole width or height of the screen.</summary>
    public bool IgnoreX;
    public bool IgnoreY;

    protected override void OnStart()
    {
        Listen<SafeAreaHandlingNeededSignal>(ApplySafeArea); // also told as soon as the screen has a size
        if (_safeAreaController.IsReady) ApplySafeArea();
    }

    private void ApplySafeArea()
    {
        var (area, screen) = (_safeAreaController.GetSafeArea(PaddingEqualizerStrategy), Screen.Size);
        if (IgnoreX) area = area with { X = 0, Width = screen.X };
        if (IgnoreY) area = area with { Y = 0, Height = screen.Y };

        var root = (RectTransform)Transform;
        root.AnchorMin = area.Position / screen;
        root.AnchorMax = (area.Position + area.Size) / screen;
        root.OffsetMin = root.OffsetMax = Vector2.Zero;
    }
}
