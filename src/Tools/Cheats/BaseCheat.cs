namespace BrindleCove.Tools.Cheats;

/// <summary>
/// One entry of the cheats: a class named "Cheat" and its topic. It is found by itself, needs a constructor without parameters,
/// and gets its services whenever it is chosen.
/// </summary>
public abstract class BaseCheat
{
    private readonly Dictionary<string, CheatArgumentBase> _former = new(StringComparer.Ordinal);

    /// <summary>What it asks and tells, in the order in which it is shown. <see cref="CheatArgumentHelper"/> reads and writes it.</summary>
    public OrderedDictionary<string, CheatArgumentBase> argumentDictionary { get; } = new(StringComparer.Ordinal);

    /// <summary>The picture beside its name.</summary>
    public virtual string Icon => "settings";

    /// <summary>Writes the arguments from what the game is like now. Those of the last time are gone, but for hidden ones.</summary>
    public abstract void Prepare();

    public abstract void ApplyCheat();

    public virtual string GetCheatName() => GetType().Name.Replace("Cheat", "", StringComparison.Ordinal);

    /// <summary>
    /// Forgets all that is shown. What is written again afterwards is the same argument: a widget that shows it can stay, and be clicked.
    /// </summary>
    public void ResetArgumentDictionary()
    {
        foreach (var (key, argument) in argumentDictionary.ToList())
        {
            if (argument is CheatArgumentHidden) continue; // whom the entry is for, and that it has a star, was said once and for all
            if (argument is not CheatArgumentSeperator) _former[key] = argument; // lines get a new name each time, and would pile up
            argumentDictionary.Remove(key);
        }
    }

    internal CheatArgumentBase? FindFormer(string key) => _former.GetValueOrDefault(key);
}
