using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.UI.Text;

/// <summary>What all labels of a running game share.</summary>
public sealed class TextEvents : EngineSystem
{
    internal IReadOnlyList<Sprite> Sprites { get; set; } = [];
    internal event Action<Label>? Changed;

    internal void RaiseChanged(Label label) => Changed?.Invoke(label);
}
