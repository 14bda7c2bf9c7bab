using System.Collections;
using BrindleCove.Framework.Core.Lifecycle;

namespace BrindleCove.Framework.Backend.Session;

/// <summary>Keeps one account from being played twice at a time: the game that started last wins, the other stops saving.</summary>
public sealed class SessionManager : Service
{
    /// <summary>What the player sees when another game has taken over.</summary>
    public static Action? onMultipleSession
    {
        get => GameLoop.Current.Get<SessionState>().OnMultipleSession;
        set => GameLoop.Current.Get<SessionState>().OnMultipleSession = value;
    }

    /// <summary>Reports that another game plays on this account.</summary>
    public static void TriggerMultipleSessionError(string? localSessionId, string? serverSessionId) => throw new NotImplementedException();

    protected override IEnumerator InitializeManager() => throw new NotImplementedException();
}

internal sealed class SessionState : EngineSystem
{
    public Action? OnMultipleSession { get; set; }
}
