using System.Collections;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Panels;

/// <summary>Knows the panels of a small game. The merge board has only one, for its makers: its host builds the screen.</summary>
public sealed class UIManager : MiniGameBaseManager<UIManager>
{
    private Dictionary<string, IBasePanel> _uiPanels = [];

    /// <summary>Makes the panels.</summary>
    public Func<IReadOnlyDictionary<string, IBasePanel>>? SetGamePanels { get; set; }

    public override IEnumerator Init()
    {
        CreatePanels();
        return base.Init();
    }

    /// <summary>Happens by itself when the service starts.</summary>
    public void CreatePanels()
    {
        if (SetGamePanels != null) _uiPanels = new(SetGamePanels());
    }

    /// <summary>One more, beside those of the host.</summary>
    public void AddPanel(string type, IBasePanel panel) => _uiPanels.Add(type, panel);

    /// <exception cref="KeyNotFoundException">There is no such panel.</exception>
    public IBasePanel GetPanel(string type) => _uiPanels[type];
    public bool HasPanel(string type) => _uiPanels.ContainsKey(type);

    public IBasePanel ShowPanel(string type, BasePanelData? data = null)
    {
        var panel = GetPanel(type);
        if (data != null) panel.SetData(data);
        panel.Show();
        panel.SetVisible(true);
        return panel;
    }

    public IBasePanel HidePanel(string type)
    {
        var panel = GetPanel(type);
        panel.SetVisible(false);
        panel.Hide();
        return panel;
    }

    public IBasePanel ActivatePanel(string type, bool enable, BasePanelData? data = null) =>
        enable ? ShowPanel(type, data) : HidePanel(type);
}
