namespace BrindleCove.Framework.Ui.Popups;

/// <summary>The veil beneath the top popup and the shield over a moving one.</summary>
internal sealed class PopupBlockers(PopupManager popups, PopupTemplateManager templates)
{
    private BackgroundBlocker? _backgroundBlocker;
    private InteractionBlocker? _interactionBlocker;
    private int _undimmedIn = -1; // that frame

    /// <summary>The top popup still comes or already goes.</summary>
    public bool IsShielded => _interactionBlocker.Alive() is { IsEnabled: true };

    /// <summary>Puts the veil directly beneath this popup, in the look that the popup asks for.</summary>
    public void DimBehind(BasePopup popup)
    {
        var isNew = !_backgroundBlocker.IsAlive();
        if (isNew) _backgroundBlocker = templates.BackgroundBlockerTemplate.Create(popup.Transform.Parent);
        _backgroundBlocker!.Init(popups);
        _backgroundBlocker.SetVisibility(popup.IsBlockerVisible);
        _backgroundBlocker.SetTransparency(popup.BlockerTransparency);
        _backgroundBlocker.SetColor(popup.BlockerColor);
        if (isNew && _undimmedIn != Time.Frame) _backgroundBlocker.FadeIn(); // between two windows it stays dark
        MoveDimBehind(popup);
    }

    /// <summary>The veil as it is, if there is one.</summary>
    public void MoveDimBehind(BasePopup popup)
    {
        if (!_backgroundBlocker.IsAlive()) return;
        _backgroundBlocker.Transform.MoveToFront();
        _backgroundBlocker.Transform.SiblingIndex = popup.Transform.SiblingIndex;
    }

    /// <summary>While it is on, it takes the touches on the popup.</summary>
    public void ShieldTouches(BasePopup popup, bool on)
    {
        if (!_interactionBlocker.IsAlive())
        {
            if (!on) return;
            _interactionBlocker = templates.InteractionBlockerTemplate.Create(popup.Transform.Parent);
            _interactionBlocker.Pressed = popups.OnPointerDownToBlocker;
        }

        _interactionBlocker.Blocker.Enabled = on;
        if (!on) return;
        if (popup.Transform is RectTransform window) _interactionBlocker.Cover(window);
        _interactionBlocker.Transform.MoveToFront();
    }

    public void RemoveShield()
    {
        _interactionBlocker.Alive()?.Object.Destroy();
        _interactionBlocker = null;
    }

    public void RemoveDim()
    {
        if (_backgroundBlocker.IsAlive()) _undimmedIn = Time.Frame;
        _backgroundBlocker.Alive()?.Object.Destroy();
        _backgroundBlocker = null;
    }
}
