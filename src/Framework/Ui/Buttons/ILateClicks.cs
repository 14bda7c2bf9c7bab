namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>On an object above buttons that others hold still for a moment, although they stay in sight.</summary>
public interface ILateClicks
{
    /// <summary>The player has clicked it, and it could do nothing.</summary>
    void Keep(VelButton button);
}
