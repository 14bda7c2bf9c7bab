using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Controls;

/// <summary>Toggles of which one is on at a time.</summary>
public class ToggleGroup : Component
{
    internal List<Toggle> Toggles { get; } = [];

    internal void SwitchOffOthers(Toggle chosen)
    {
        foreach (var toggle in Toggles.ToArray())
        {
            if (toggle != chosen && toggle.IsOn) toggle.Switch(false);
        }
    }
}
