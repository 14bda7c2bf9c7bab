using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Buildings.Products;

/// <summary>A call that hangs over something on the map.</summary>
public interface IProductUI;

/// <inheritdoc cref="IProductUI"/>
public abstract class BaseProductUI : Component, IProductUI
{
    [Inject] protected readonly ICameraController CameraController = null!;

    public RectTransform ParentOfChildren { get; set; } = null!; // what grows and shrinks with the view; set by the template
    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>Points to the thing. Of several calls in a row only one shows it.</summary>
    public RectTransform? Tail { get; set; }

    /// <summary>Its size by half the visible height. It never gets too small for a finger.</summary>
    public Curve ScaleCurve { get; set; } = Curve.Straight((6, 1.1f), (15, 0.75f));

    public virtual void SetZoomScale(float cameraOrthographicSize) =>
        ParentOfChildren.LocalScale = new(ScaleCurve.Evaluate(cameraOrthographicSize));
    public float GetXScale() => ParentOfChildren.LocalScale.X;

    protected virtual void OnZoomChanged(CameraOrthographicSizeChangedSignal signal) => SetZoomScale(signal.CameraOrthographicSize);

    protected override void OnEnable()
    {
        Listen<CameraOrthographicSizeChangedSignal>(OnZoomChanged);
        SetZoomScale(CameraController.CameraZoomController.GetZoom()); // the view may have changed while it was hidden
    }
}
