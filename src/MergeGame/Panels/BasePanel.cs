using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Panels;

/// <summary>A panel over a view that its template has built.</summary>
public abstract class BasePanel<TView> : Component, IBasePanel where TView : BaseView
{
    private bool _isInitialized;

    public TView View { get; set; } = null!; // set by the template
    public bool IsVisible => _isInitialized && View.Root.Object.ActiveSelf;

    public static TPanel Create<TPanel>(BasePanelData panelData) where TPanel : BasePanel<TView>
    {
        var parent = SceneResourceManager.Instance.GetObject(panelData.GetHieratchyPath())
            ?? throw new InvalidOperationException($"No \"{panelData.GetHieratchyPath()}\" to put a panel below");
        var panel = MergeHost.Templates.InstantiatePrefab<TPanel>(panelData.GetResourcePath(), Vector3.Zero, parent.Transform);
        panel.InitOnce();
        return panel;
    }

    public virtual void SetData(BasePanelData data) { }

    public void Show()
    {
        InitOnce();
        OnShow();
    }

    public void Hide() => OnHide();
    public void SetVisible(bool isVisible) => View.Root.Object.SetActive(isVisible);

    /// <summary>Once, before it is first shown.</summary>
    protected abstract void OnInit();
    protected virtual void OnShow() { }
    protected virtual void OnHide() { }

    private void InitOnce()
    {
        if (_isInitialized) return;
        _isInitialized = true;
        OnInit();
    }
}

/// <summary>Holds the parts that a template has built.</summary>
public class BaseView : Component
{
    /// <summary>What is shown and hidden: the object itself, unless the template says otherwise.</summary>
    public Transform Root { get => field ?? Transform; set; }
}
