namespace BrindleCove.Engine.Input;

/// <summary>Buttons or keys: which are held, and which changed in this frame.</summary>
internal sealed class Switches
{
    private readonly HashSet<int> _held = [];
    private readonly HashSet<int> _down = [];
    private readonly HashSet<int> _up = [];

    public bool Held(int code) => _held.Contains(code);
    public bool Down(int code) => _down.Contains(code);
    public bool Up(int code) => _up.Contains(code);

    public void StartFrame()
    {
        _down.Clear();
        _up.Clear();
    }

    public void Change(int code, bool down)
    {
        if (down && _held.Add(code)) _down.Add(code);
        else if (!down && _held.Remove(code)) _up.Add(code);
    }

    /// <summary>The window lost the keyboard: nobody will report the releases.</summary>
    public void ReleaseAll()
    {
        _up.UnionWith(_held);
        _held.Clear();
    }
}
