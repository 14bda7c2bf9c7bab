using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Who hears of new texts, in whatever label.</summary>
public sealed class TextEvents : EngineSystem
{
    internal event Action<Label>? Changed;

    internal void RaiseChanged(Label label) => Changed?.Invoke(label);
}
