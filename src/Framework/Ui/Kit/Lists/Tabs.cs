using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Framework.Ui.Kit.Lists;

/// <summary>Tabs on the upper edge of a window, one of which is in front.</summary>
public sealed class Tabs : Component
{
    private readonly List<Toggle> _toggles = [];

    public int Chosen
    {
        get => _toggles.FindIndex(toggle => toggle.IsOn);
        set => _toggles[value].IsOn = true;
    }

    /// <summary>Told of the number of the tab in front.</summary>
    public CallList<int> Changed { get; } = new();

    internal void Add(Toggle toggle)
    {
        var number = _toggles.Count;
        _toggles.Add(toggle);
        toggle.Changed.Add(isOn =>
        {
            if (isOn) Changed.Invoke(number);
        });
    }
}

/// <summary>Heard when the player turns to it, and silent when the window does.</summary>
internal sealed class Tab : Toggle
{
    /// <summary>None where widgets are only looked at.</summary>
    [Inject(Optional = true)] private readonly SoundManager? _soundManager = null;

    public override void OnPointerClick(PointerEvent e)
    {
        var wasOn = IsOn;
        base.OnPointerClick(e);
        if (IsOn && !wasOn) _soundManager?.PlaySoundIfExists(TabBuilders.TabSound);
    }
}

public static class TabBuilders
{
    public const string TabSound = "tabSwitch";

    private const float Width = 226;
    private const float Step = 216;

    /// <summary>Off the frame on both sides.</summary>
    private const float TextWidth = Width - 72;

    private const float Rise = 66;

    /// <summary>How much of a tab behind the window can be seen.</summary>
    private const float Visible = 71;

    /// <summary>The tab in front also covers the line between the window and its frame.</summary>
    private const float Front = 97;

    /// <summary>Stands on the window that is its parent.</summary>
    public static Tabs Tabs(this Builder b, Component window, params string[] keys)
    {
        var tabs = b.New<Tabs>("Tabs", window.Transform).Sized(Step * keys.Length, 93).At(Align.UpperLeft, 50, Rise);
        var group = tabs.Object.Add<ToggleGroup>();
        for (var i = 0; i < keys.Length; i++) tabs.Add(b.Tab(tabs, group, keys[i], i));
        return tabs;
    }

    private static Tab Tab(this Builder b, Tabs tabs, ToggleGroup group, string key, int number)
    {
        var toggle = b.New<Tab>("Tab", tabs.Transform).Sized(Width, 93).At(Align.UpperLeft, number * Step, 0);
        toggle.OffLook = b.New<RectMask>("Behind", toggle.Transform).Sized(Width, Visible).At(Align.UpperLeft).Object;
        var behind = b.Slice(toggle.OffLook.Transform, "tab-inactive", Width, 110).At(Align.UpperLeft);
        b.Label(behind, TextStyle.On(Ink.OnWood, 32), "", TextWidth, 44).At(Align.UpperCenter, 0, -25).Write(key);

        var front = b.Slice(toggle, "tab-active", Width, Front).At(Align.UpperLeft);
        b.Label(front, TextStyle.Heading.Sized(32), "", TextWidth, 44).At(Align.UpperCenter, 0, -21).Write(key);
        toggle.OnLook = front.Object;
        toggle.SetQuietly(number == 0);
        toggle.Group = group;
        return toggle;
    }
}
