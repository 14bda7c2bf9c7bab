/*
 * Sets up one scene for the pointer tests and turns what its objects hear into text. Square and
 * Solid each place an object, add the component that is asked for and pass it through Listen,
 * which gives a Listener the board's Stage. From then on Note appends the object's name and the
 * event to that shared story, and a test compares the story as a whole. The Stage exists before
 * the constructor builds the canvas, because property initializers run first.
 */
namespace BrindleCove.Tests.Engine.Pointers;

/// <summary>A screen of 1280 x 720 with named squares of 100 pixels that write down what the finger does to them.</summary>
public sealed class Board : IDisposable
{
    public Board()
    {
        Canvas = new SceneObject("Canvas").Add<Canvas>();
        Canvas.ReferenceSize = new(1280, 720);
        Stage.Game.Frames(1);
    }

    public Stage Stage { get; } = new();
    public Canvas Canvas { get; }

    /// <summary>A square of the interface with its middle at that pixel.</summary>
    public T Square<T>(string name, float x, float y, Component? parent = null) where T : Component
    {
        var image = new SceneObject(name, (parent ?? Canvas).Transform).Add<Image>();
        image.Transform.Position = new(x, y, 0);
        return Listen(image.Object.Add<T>());
    }

    /// <summary>A square of the world that a camera without turn shows at that pixel.</summary>
    public T Solid<T>(string name, float x, float y, float depth = 5) where T : Component
    {
        // The first solid brings the camera, later ones share it. Half the height of 720 is 360,
        // so a unit of the world is a pixel, and pixel (200, 300) lies at (-440, -60).
        if (Camera.Main == null) new SceneObject("Camera").Add<Camera>().OrthographicSize = 360;
        var solid = new SceneObject(name);
        solid.Transform.Position = new(x - 640, y - 360, depth);
        solid.Add<BoxCollider>().Size = new(100, 100, 0);
        return Listen(solid.Add<T>());
    }

    public void Dispose() => Stage.Dispose();

    private T Listen<T>(T component) where T : Component
    {
        if (component is Listener listener) listener.Stage = Stage;
        return component;
    }
}

public abstract class Listener : Component
{
    public Stage Stage { get; set; } = null!; // set by the board
    public Action<PointerEvent>? Also { get; set; }

    /// <summary>
    /// The entry is written before Also runs, so a callback that hides or destroys the object comes
    /// after its own entry in the story.
    /// </summary>
    protected void Note(string what, PointerEvent e = default)
    {
        Stage.Note($"{Object.Name} {what}");
        Also?.Invoke(e);
    }
}

public sealed class Pressed : Listener, IPointerDown, IPointerUp, IPointerClick
{
    public void OnPointerDown(PointerEvent e) => Note("down", e);
    public void OnPointerUp(PointerEvent e) => Note("up", e);
    public void OnPointerClick(PointerEvent e) => Note("click", e);
}

public sealed class Dragged : Listener, IPointerDown, IPointerUp, IBeginDrag, IDrag, IEndDrag
{
    public void OnPointerDown(PointerEvent e) => Note("down", e);
    public void OnPointerUp(PointerEvent e) => Note("up", e);
    public void OnBeginDrag(PointerEvent e) => Note("begin", e);
    public void OnDrag(PointerEvent e) => Note("drag", e);
    public void OnEndDrag(PointerEvent e) => Note("end", e);
}

public sealed class Held : Listener, IPointerHeld, IDrag
{
    public void OnPointerHeld(PointerEvent e) => Note("held", e);
    public void OnDrag(PointerEvent e) => Note("drag", e);
}

public sealed class DropPlace : Listener, IDrop
{
    /// <summary>
    /// Names the object that was pressed, not the one that is dropped on.
    /// </summary>
    public void OnDrop(PointerEvent e) => Note($"gets {e.Pressed?.Name}", e);
}
