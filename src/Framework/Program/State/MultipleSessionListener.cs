using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Framework.Program.State;

/// <summary>Covers the game when the same player has begun to play elsewhere.</summary>
public sealed class MultipleSessionListener : IInitializable, IDisposable
{
    public void Initialize() => SessionManager.onMultipleSession = OnMultipleSession;
    public void Dispose() => SessionManager.onMultipleSession = null;

    // Outside the popup service: nothing may lie over it.
    private static void OnMultipleSession() => Templates.Get(MultipleSessionPopup.TemplatePath)?.Create();
}
