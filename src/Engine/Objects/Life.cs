using System.Diagnostics.CodeAnalysis;

namespace BrindleCove.Engine.Objects;

/// <summary>Asks whether something still exists. Both questions are safe on null.</summary>
public static class Life
{
    public static bool IsAlive([NotNullWhen(true)] this EngineObject? o) => o is { IsGone: false };

    /// <summary>The object itself, or null once it is gone: <c>view.Alive()?.Refresh()</c>.</summary>
    public static T? Alive<T>(this T? o) where T : EngineObject => o.IsAlive() ? o : null;
}
