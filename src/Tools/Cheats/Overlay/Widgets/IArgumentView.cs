namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>The widget of one argument.</summary>
public interface IArgumentView
{
    /// <summary>Shows what the argument holds now.</summary>
    void RefreshView();
}

public abstract class CheatArgumentView<T> : Component, IArgumentView where T : CheatArgumentBase
{
    public Label? Label { get; set; }
    protected T Target { get; private set; } = null!; // set before it is shown

    public virtual void SetTarget(T argument)
    {
        Target = argument;
        RefreshView();
    }

    public virtual void RefreshView()
    {
        if (Label.IsAlive()) Label.Text = Target.Key;
    }
}
