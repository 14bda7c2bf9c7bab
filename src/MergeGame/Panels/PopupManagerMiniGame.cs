using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Panels;

/// <summary>What a popup says, and what its buttons do.</summary>
public class BasePopupDataMiniGame
{
    public string HeaderText { get; init; } = "";
    public string InnerText { get; init; } = "";
    public string AcceptButtonText { get; init; } = "";
    public string CancelButtonText { get; init; } = "";
    public Action? OnAcceptCallback { get; init; }
    public Action? OnCancelCallback { get; init; }

    /// <summary>Of a template that the host has to bring.</summary>
    public virtual string GetResourcePath() => "Popups/BasePopup";
}

public class BasePopupView : BaseView
{
    public Label? HeaderText { get; set; }
    public Label? InnerText { get; set; }
    public MiniBaseButton? AcceptButton { get; set; }
    public MiniBaseButton? CancelButton { get; set; }
}

/// <summary>A question over a small game. Either answer closes it.</summary>
public class BasePopupMiniGame : Component
{
    public BasePopupView View { get; set; } = null!; // set by the template
    protected BasePopupDataMiniGame DataMiniGame { get; private set; } = null!; // set by Show

    public void Show(BasePopupDataMiniGame data)
    {
        DataMiniGame = data;
        View.HeaderText?.Text = data.HeaderText;
        View.InnerText?.Text = data.InnerText;
        Bind(View.AcceptButton, data.AcceptButtonText, data.OnAcceptCallback);
        Bind(View.CancelButton, data.CancelButtonText, data.OnCancelCallback);
        OnShow();
    }

    /// <summary>For <see cref="PopupManagerMiniGame.Hide"/>.</summary>
    internal void Leave()
    {
        OnHide();
        Object.Destroy();
    }

    protected virtual void OnShow() { }
    protected virtual void OnHide() { }

    private void Bind(MiniBaseButton? button, string text, Action? answer)
    {
        if (button == null) return;
        button.setText(text);
        button.Clicked.Replace(() =>
        {
            answer?.Invoke();
            PopupManagerMiniGame.Hide(this);
        });
    }
}

/// <summary>The popups that are open, the oldest first.</summary>
public static class PopupManagerMiniGame
{
    private static readonly PerGame<List<BasePopupMiniGame>> _displayedPopups = new(() => []);

    public static TPopup Show<TPopup>(BasePopupDataMiniGame dataMiniGame) where TPopup : BasePopupMiniGame
    {
        var canvas =
            SceneResourceManager.Instance.GetObject(SceneResourceManager.Canvas)
                ?? throw new InvalidOperationException("No canvas to show a popup on");
        var popup = MergeHost.Templates.InstantiatePrefab<TPopup>(dataMiniGame.GetResourcePath(), Vector3.Zero, canvas.Transform);
        popup.Show(dataMiniGame);
        _displayedPopups.Value.RemoveAll(open => !open.IsAlive()); // they went with their board
        _displayedPopups.Value.Add(popup);
        return popup;
    }

    /// <summary>Nothing happens if an answer has closed it already, or it went with its board.</summary>
    public static void Hide(BasePopupMiniGame popup)
    {
        if (_displayedPopups.Value.Remove(popup) && popup.IsAlive()) popup.Leave();
    }

    public static void HideForeMost()
    {
        if (_displayedPopups.Value.FindLast(popup => popup.IsAlive()) is { } last) Hide(last);
    }
}
