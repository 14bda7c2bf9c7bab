using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input;

/// <summary>Takes what the player types.</summary>
public interface ITypist
{
    void OnText(string text);
    void OnKey(PlatformEvent.KeyChanged key);

    /// <summary>Letters that are still being chosen, as Chinese and Japanese need it.</summary>
    void OnEditing(string text);
}
