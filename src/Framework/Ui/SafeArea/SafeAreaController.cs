namespace BrindleCove.Framework.Ui.SafeArea;

/// <summary>The part of the screen that can be used has changed.</summary>
public sealed record SafeAreaHandlingNeededSignal;

/// <summary>Knows which part of the screen nothing covers, and tells when it changes. On a desktop that is the whole window.</summary>
public sealed class SafeAreaController : ITickable
{
    private const float NOTCH_EXISTENCE_THRESHOLD = 20;

    [Inject] private SignalBus _signalBus = null!;

    private Rect _basicSafeArea;
    private Vector2 _lastScreenSize;

    /// <summary>From the first frame on in which the screen has a size.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Decided once.</summary>
    public bool IsNotchedDevice { get; private set; }

    /// <summary>In pixels from the lower left corner.</summary>
    public Rect GetSafeArea(PaddingEqualizerStrategy strategy) => _basicSafeArea.Equalize(strategy, _lastScreenSize);

    public void Tick()
    {
        var (area, screen) = (Screen.SafeArea, Screen.Size);
        if (!IsReady)
        {
            if (screen.X < 1 || screen.Y < 1) return;
            IsReady = true;
            IsNotchedDevice = area.X > NOTCH_EXISTENCE_THRESHOLD;
        }

        if (area == _basicSafeArea && screen == _lastScreenSize) return;
        (_basicSafeArea, _lastScreenSize) = (area, screen);
        _signalBus.Fire(new SafeAreaHandlingNeededSignal());
    }
}
