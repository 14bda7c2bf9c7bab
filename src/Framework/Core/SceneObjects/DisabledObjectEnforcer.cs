namespace BrindleCove.Framework.Core.SceneObjects;

/// <summary>Keeps the object that it sits on switched off.</summary>
public sealed class DisabledObjectEnforcer : Component
{
    protected override void OnEnable() => Object.SetActive(false);
}
