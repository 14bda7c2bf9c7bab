namespace BrindleCove.Game.Hud;

/// <summary>The counters and buttons round the screen.</summary>
public interface IHudController
{
    /// <summary>While anybody holds a lock, nothing there can be touched.</summary>
    void AddInteractableLockToAll(string key);
    void RemoveInteractableLockFromAll(string key);

    /// <summary>While anybody holds a lock, they are out of sight.</summary>
    void AddHideLockToAll(string key);
    void RemoveHideLockFromAll(string key);

    /// <summary>It is one of them, or part of one.</summary>
    bool IsHudElement(SceneObject element);
}
