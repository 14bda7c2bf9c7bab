/*
 * Turns the program's arguments into named values, or throws an ArgumentException whose text says
 * what is wrong. Read is the only way to an instance: it checks each name and value as it goes,
 * and after the last one whether the options suit each other. Callers then ask by name, without
 * the dashes, through the indexer or Choice.
 */
namespace BrindleCove.Backend;

/// <summary>
/// What somebody asks of the backend's program. A mistyped option is refused: it would be ignored, and something else done than was meant.
/// </summary>
internal sealed class CommandLine
{
    private const string Prefix = "--";
    private const string Address = "Address";
    private static readonly string[] Settings = [Address, "StoreFolder", "TakesLogs"];

    /// <summary>Each with what goes with it. Without one of them the backend serves.</summary>
    private static readonly Dictionary<string, string[]> Commands = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Give"] = ["Goods", "Text"],
        ["Player"] = ["State", "Role"],
        ["Letters"] = [],
        ["Letter"] = ["Text"],
    };

    /// <summary>
    /// Keys have no prefix and ignore case, so "--text" and "--Text" count as the same option given
    /// twice.
    /// </summary>
    private readonly Dictionary<string, string> _values = new(StringComparer.OrdinalIgnoreCase);

    private CommandLine() { }

    public string? this[string name] => _values.GetValueOrDefault(name);

    /// <exception cref="ArgumentException">Says what is wrong with them.</exception>
    public static CommandLine Read(string[] args)
    {
        var line = new CommandLine();
        for (var i = 0; i < args.Length; i++)
        {
            // Splits at the first equals sign only: "--Text=a=b" gives "a=b", and "--Text=" gives
            // an empty value, which still counts as one.
            var (name, value) = args[i].Split('=', 2) is [var before, var after] ? (before, after) : (args[i], null);
            RefuseUnknown(name);
            // Takes the next argument as the value and skips it. One that starts with two dashes
            // is read as an option, so such a value has to be written with an equals sign.
            if (value == null && i + 1 < args.Length && !args[i + 1].StartsWith(Prefix, StringComparison.Ordinal)) value = args[++i];
            if (value == null) throw new ArgumentException($"{name} needs a value");
            // Cutting off the prefix can't fail here, since RefuseUnknown lets only names pass
            // that begin with it.
            if (!line._values.TryAdd(name[Prefix.Length..], value)) throw new ArgumentException($"{name} stands there twice");
        }
        // Waits for the last argument because options may come in any order.
        line.RefuseWhatDoesNotGoTogether();
        return line;
    }

    /// <returns>Whether the first of two words was chosen; none if nobody has named the option.</returns>
    public bool? Choice(string name, string first, string second)
    {
        if (this[name] is not { } word) return null;
        var isFirst = word.Equals(first, StringComparison.OrdinalIgnoreCase);
        return isFirst || word.Equals(second, StringComparison.OrdinalIgnoreCase)
            ? isFirst
            : throw new ArgumentException($"{Prefix}{name} can be {first} or {second}, not \"{word}\"");
    }

    private static void RefuseUnknown(string option)
    {
        // Distinct, as "Text" goes with two commands and would be listed twice in the error.
        var names = Settings.Concat(Commands.SelectMany(command => command.Value.Prepend(command.Key))).Distinct();
        string[] known = [.. names.Select(name => Prefix + name)];
        if (!known.Contains(option, StringComparer.OrdinalIgnoreCase))
            throw new ArgumentException($"There is no option {option}, only {string.Join(", ", known)}");
    }

    private void RefuseWhatDoesNotGoTogether()
    {
        // A second command is caught below: beside "Give", "Letters" is not among the suitable
        // names.
        var command = Commands.Keys.FirstOrDefault(_values.ContainsKey);
        // Address suits only a start without a command; the other settings go with both.
        string[] suitable = command == null ? Settings : [.. Settings.Where(name => name != Address), command, .. Commands[command]];
        if (_values.Keys.FirstOrDefault(name => !suitable.Contains(name, StringComparer.OrdinalIgnoreCase)) is { } other)
            throw new ArgumentException($"{Prefix}{other} can't stand {(command == null ? "alone" : $"beside {Prefix}{command}")}");
        // The command is spelled as in the table, not as typed, so a plain comparison also catches
        // "--player".
        if (command == "Player" && this["State"] == null && this["Role"] == null)
            throw new ArgumentException("--Player needs --State or --Role");
    }
}
