namespace BrindleCove.MergeGame.Panels;

/// <summary>A part of the screen that is shown and hidden by name.</summary>
public interface IBasePanel
{
    void SetData(BasePanelData data) { }
    void Show();
    void Hide();
    void SetVisible(bool isVisible);
}

/// <summary>Where a panel's template lies, and below which object it is put.</summary>
public class BasePanelData
{
    /// <summary>The object of the scene that panels usually hang below.</summary>
    public const string Root = "UI Root";

    public virtual string GetResourcePath() => "Panels/BasePanel";
    public virtual string GetHieratchyPath() => Root;
}
