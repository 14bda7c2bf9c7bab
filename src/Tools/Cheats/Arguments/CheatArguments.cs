namespace BrindleCove.Tools.Cheats.Arguments;

/// <summary>Something that an entry asks or tells.</summary>
public abstract class CheatArgumentBase
{
    /// <summary>What is written beside it.</summary>
    public string Key { get; init; } = "";
}

public sealed class CheatArgumentInt : CheatArgumentBase
{
    /// <summary>None: what was typed is no number. While the entry is pinned, that counts as 0.</summary>
    public int? Value { get; set; }

    /// <summary>Hears what was typed, not what the entry itself has set.</summary>
    public Action<int>? OnValueChanged { get; init; }
}

public sealed class CheatArgumentFloat : CheatArgumentBase
{
    /// <inheritdoc cref="CheatArgumentInt.Value"/>
    public float? Value { get; set; }
}

public sealed class CheatArgumentString : CheatArgumentBase
{
    public string? Value { get; set; }

    /// <summary>Hears every keystroke. <see cref="Value"/> only changes when the field is left, unless the entry is pinned.</summary>
    public Action<string>? OnInputChangeCallback { get; init; }
}

public sealed class CheatArgumentBool : CheatArgumentBase
{
    public bool Value { get; set; }
}

public sealed class CheatArgumentButton : CheatArgumentBase
{
    public Action? Callback { get; set; }
}

public sealed class CheatArgumentDropdown : CheatArgumentBase
{
    public IReadOnlyList<string> Options { get; set; } = [];
    public int Selected { get; set; }
    public Action<string>? OnValueChanged { get; set; }

    /// <summary>By hand: whoever listens is told.</summary>
    public void Choose(int index)
    {
        if (index == Selected) return;
        Selected = index;
        OnValueChanged?.Invoke(Options[index]);
    }

    /// <summary>None where there is nothing to choose.</summary>
    public string? GetSelected() => Options.ElementAtOrDefault(Selected);
}

/// <summary>A line to read: name and value.</summary>
public sealed class CheatArgumentInfo : CheatArgumentBase
{
    public string? Value { get; set; }
}

/// <summary>A text to read, without a name.</summary>
public sealed class CheatArgumentDescription : CheatArgumentBase
{
    public string? Value { get; set; }
}

/// <summary>Says something about the entry itself, and is never shown.</summary>
public sealed class CheatArgumentHidden : CheatArgumentBase
{
    public object? Value { get; set; }
}

public sealed class CheatArgumentSeperator : CheatArgumentBase;
