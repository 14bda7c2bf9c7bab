using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Drawing;
using SkiaSharp;

namespace BrindleCove.Engine.UI;

/// <summary>
/// Draws the interface below it over the world. What changes every frame deserves a canvas of its own inside the
/// large one: only the canvas in which something changed is recorded anew.
/// </summary>
[NeedsRect]
public sealed class Canvas : Component
{
    /// <summary>Width to height. Interfaces are made to fit this one, too.</summary>
    public const float NarrowestShape = 4 / 3f;

    private readonly CanvasRecording _recording = new();
    private bool _overridesOrder;

    /// <summary>The higher one is drawn in front; among equals the one that was switched on last.</summary>
    public int Order
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            System.ForgetOrder();
        }
    }

    /// <summary>
    /// Lets an inner canvas leave its place among its siblings and follow its own <see cref="Order"/>. It still moves with what it lies in,
    /// but nothing above it masks or fades it any more.
    /// </summary>
    public bool OverridesOrder
    {
        get => _overridesOrder;
        set
        {
            if (_overridesOrder == value) return;
            _overridesOrder = value;
            System.ForgetOrder();
            NoteAbove();
        }
    }

    /// <summary>What lies in it belongs to the things of the world over which it hangs: the wheel there turns for the world.</summary>
    public bool HangsOverWorld { get => field || Outer is { HangsOverWorld: true }; set; }

    /// <summary>
    /// Holds what never moves, such as a picture behind everything: it is painted once and copied from then on, also
    /// where no graphics card makes drawing cheap. To be set before it is first drawn.
    /// </summary>
    public bool IsBackdrop { get; set; }

    /// <summary>
    /// Holds a window that grows, shrinks and fades as a whole with what it lies in. While it does so, a picture of it is stretched.
    /// </summary>
    public bool IsOnePiece { get; set; }

    /// <summary>The camera whose world is incomplete without this canvas: the pictures that it takes show both.</summary>
    public Camera? Camera { get; set; }

    /// <summary>
    /// The size the interface is designed for. The window is fitted by height, but in one that is narrower than <see
    /// cref="NarrowestShape"/> everything keeps the width that it has there: it finds its room above and below.
    /// </summary>
    public Vector2 ReferenceSize
    {
        get;
        set
        {
            field = value;
            if (IsRunning) FitWindow(Screen.Size);
        }
    } = new(1920, 1080);

    /// <summary>Pixels per unit of the interface.</summary>
    public float ScaleFactor => Outer?.ScaleFactor ?? RectTransform.LocalScale.X;

    /// <summary>Its letters have been made ahead, before anybody saw it.</summary>
    internal bool HasLetters { get; set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>How often this canvas has been recorded.</summary>
    public int RecordCount => _recording.Count;

    /// <summary>The canvas that holds this one.</summary>
    internal Canvas? Outer
    {
        get
        {
            for (var above = Transform.Parent; above != null; above = above.Parent)
            {
                if (above is RectTransform { Canvas: { } canvas }) return canvas;
            }

            return null;
        }
    }

    protected override void OnCreate() => RectTransform.Canvas = this;

    protected override void OnDestroy()
    {
        _recording.Dispose();
        if (RectTransform.Canvas == this) RectTransform.Canvas = null;
        System.ForgetOrder();
    }

    internal override void OnSwitched()
    {
        System.Note(this);
        NoteAbove();
    }

    /// <summary>Fits an outermost canvas to the window.</summary>
    internal void FitWindow(Vector2 pixels)
    {
        if (Outer != null) return;
        var leastWidth = Math.Min(ReferenceSize.Y * NarrowestShape, ReferenceSize.X);
        var scale = Math.Min(pixels.Y / ReferenceSize.Y, pixels.X / leastWidth);
        var rect = RectTransform;
        rect.LocalScale = new Vector3(scale);
        rect.LocalPosition = new Vector3(pixels / 2, 0);
        rect.SizeDelta = pixels / scale;
    }

    /// <inheritdoc cref="CanvasRecording.StaysEmpty"/>
    internal bool StaysEmpty => _recording.StaysEmpty(RectTransform);

    /// <inheritdoc cref="CanvasRecording.Extent"/>
    internal SKRect? Extent => _recording.Extent;

    /// <inheritdoc cref="CanvasRecording.Reach"/>
    internal SKRect Reach => _recording.Reach;

    /// <inheritdoc cref="CanvasRecording.Refresh"/>
    internal int Refresh(float pixelsPerUnit, float rootScale) => _recording.Refresh(RectTransform, pixelsPerUnit, rootScale);

    /// <param name="place">From the space of this canvas' rectangle to the pixels of the window.</param>
    internal void Draw(InterfacePainter painter, in Matrix3x2 place, float pixelsPerUnit, float rootScale) =>
        _recording.Draw(painter, RectTransform, place, pixelsPerUnit, rootScale);

    /// <summary>It will be recorded anew.</summary>
    internal void TellChange() => System.NoteChange();

    internal bool ShowsAnything(float pixelsPerUnit, float rootScale) => _recording.ShowsAnything(RectTransform, pixelsPerUnit, rootScale);

    private CanvasSystem System => World.Loop.Get<CanvasSystem>();

    private void NoteAbove() => (Transform.Parent as RectTransform)?.NoteContent();
}
