namespace BrindleCove.MergeGame.Panels;

/// <summary>A part of the screen that is shown and hidden by name.</summary>
public interface IBasePanel
{
    /// <summary>Comes before <see cref="Show"/>, where whoever shows it has something to say.</summary>
    void SetData(BasePanelData data);
    void Show();
    void Hide();
    void SetVisible(bool isVisible);
}

/// <summary>Where a panel's template lies, and below which object it is put. The host has to bring both.</summary>
public class BasePanelData
{
    /// <summary>The object of the scene that panels usually hang below.</summary>
    public const string Root = "UI Root";

    public virtual string GetResourcePath() => "Panels/BasePanel";
    public virtual string GetHieratchyPath() => Root;
}
