/*
 * Keeps what an entry asks and tells in its argumentDictionary, under prefix plus key, and reads
 * it back by type. Setters with a key go through Argument, which takes the object already stored,
 * or the one set aside by ResetArgumentDictionary, before it creates another; typed getters go
 * through Find. The only state held here is the open view, which RefreshView, ResetView and
 * ReprintView reach through FindView, so that an entry can't redraw the view of another.
 */
using System.Globalization;

namespace BrindleCove.Tools.Cheats.Arguments;

/// <summary>How entries write and read their arguments. Each kind has a prefix of its own: two kinds may share a key.</summary>
public static class CheatArgumentHelper
{
    /// <summary>
    /// Setter and getter of a kind must use the same prefix: the number "delay" is stored and
    /// sought as "int_delay", beside a possible "info_delay".
    /// </summary>
    public const string PREFIX_INT = "int_";
    public const string PREFIX_FLOAT = "float_";
    public const string PREFIX_STRING = "string_";
    public const string PREFIX_BOOL = "bool_";
    public const string PREFIX_BUTTON = "button_";
    public const string PREFIX_DROPDOWN = "dropdown_";
    public const string PREFIX_INFO = "info_";
    public const string PREFIX_DESCRIPTION = "desc_";
    public const string PREFIX_HIDDEN = "hidden_";
    public const string PREFIX_NON_ARGUMENT = "nonArg_";

    /// <summary>
    /// These share the "hidden_" prefix with whatever is passed to SetHiddenArgument, so an entry
    /// that used "isStarred" for something else would overwrite its star.
    /// </summary>
    public const string HIDDEN_ARG_IS_STARRED = "isStarred";
    public const string HIDDEN_ARG_INFO = "cheatInfo";
    public const string CHEAT_DEPARTMENT = "cheatDepartment";

    /// <summary>
    /// Null while no view is open; RefreshView and ResetView then do nothing.
    /// </summary>
    private static readonly PerGame<ICheatView?> OpenView = new();

    /// <summary>The view that was opened last, while it is open.</summary>
    public static ICheatView? CurrentCheatView { get => OpenView.Value; set => OpenView.Value = value; }

    /// <param name="onValueChanged">Kept from the first time on.</param>
    public static void SetIntArgument(this BaseCheat cheat, string key, int value, Action<int>? onValueChanged = null) =>
        cheat.Argument(PREFIX_INT, key, () => new CheatArgumentInt { Key = key, OnValueChanged = onValueChanged }).Value = value;

    /// <returns>If what was typed is no number: none, but 0 while the entry is pinned.</returns>
    /// <exception cref="KeyNotFoundException">The entry never set it; so with all of these.</exception>
    public static int? GetIntArgument(this BaseCheat cheat, string key) => cheat.Find<CheatArgumentInt>(PREFIX_INT, key)?.Value;

    /// <exception cref="FormatException">What was typed is no number. While the entry is pinned, that counts as 0.</exception>
    public static int GetNumber(this BaseCheat cheat, string key) =>
        cheat.GetIntArgument(key) ?? throw new FormatException($"\"{key}\" needs a number");

    public static void SetFloatArgument(this BaseCheat cheat, string key, float value) =>
        cheat.Argument(PREFIX_FLOAT, key, () => new CheatArgumentFloat { Key = key }).Value = value;
    public static float? GetFloatArgument(this BaseCheat cheat, string key) => cheat.Find<CheatArgumentFloat>(PREFIX_FLOAT, key)?.Value;

    /// <param name="callback">Kept from the first time on.</param>
    public static void SetStringArgument(this BaseCheat cheat, string key, string? value, Action<string>? callback = null) =>
        cheat.Argument(PREFIX_STRING, key, () => new CheatArgumentString { Key = key, OnInputChangeCallback = callback }).Value = value;
    public static string? GetStringArgument(this BaseCheat cheat, string key) => cheat.Find<CheatArgumentString>(PREFIX_STRING, key)?.Value;

    public static void SetBoolArgument(this BaseCheat cheat, string key, bool value) =>
        cheat.Argument(PREFIX_BOOL, key, () => new CheatArgumentBool { Key = key }).Value = value;
    /// <summary>
    /// Value itself can't be null, so null only means that Find met another type.
    /// </summary>
    public static bool? GetBoolArgument(this BaseCheat cheat, string key) => cheat.Find<CheatArgumentBool>(PREFIX_BOOL, key)?.Value;

    /// <summary>
    /// The callback is replaced each time, so a button that outlasts a reset calls the newest one.
    /// </summary>
    public static void SetButtonArgument(this BaseCheat cheat, string key, Action? callback) =>
        cheat.Argument(PREFIX_BUTTON, key, () => new CheatArgumentButton { Key = key }).Callback = callback;

    /// <summary>Setting it again also chooses <paramref name="defaultValue"/> again.</summary>
    public static void SetDropdownArgument(
        this BaseCheat cheat, string key, IReadOnlyList<string> options, int defaultValue = 0, Action<string>? onValueChanged = null)
    {
        // Only the key is given on creation; the rest is written on each call, so a reused
        // argument gets the new options and listener too.
        var argument = cheat.Argument(PREFIX_DROPDOWN, key, () => new CheatArgumentDropdown { Key = key });
        argument.Options = options;
        argument.OnValueChanged = onValueChanged;
        // Set directly and not by Choose, so the listener isn't called: an entry that depends on
        // the choice has to act on the default itself.
        argument.Selected = defaultValue;
    }

    /// <summary>
    /// Gives the text of the option, not its index, and null if the index lies outside: 3 with
    /// three options, for example.
    /// </summary>
    public static string? GetDropdownArgument(this BaseCheat cheat, string key) =>
        cheat.Find<CheatArgumentDropdown>(PREFIX_DROPDOWN, key)?.GetSelected();

    public static void SetInfo(this BaseCheat cheat, string key, string? value) =>
        cheat.Argument(PREFIX_INFO, key, () => new CheatArgumentInfo { Key = key }).Value = value;

    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5" on devices that would write "1,5".
    /// </summary>
    public static void SetInfo(this BaseCheat cheat, string key, IFormattable value) =>
        cheat.SetInfo(key, value.ToString(null, CultureInfo.InvariantCulture));

    /// <summary>
    /// A bool isn't IFormattable, so it needs its own overload.
    /// </summary>
    public static void SetInfo(this BaseCheat cheat, string key, bool value) => cheat.SetInfo(key, value.ToString());
    public static void DeleteInfo(this BaseCheat cheat, string key) => cheat.argumentDictionary.Remove(PREFIX_INFO + key);

    /// <summary>
    /// The key isn't shown but must differ for each text, as a second text under the same key
    /// replaces the first.
    /// </summary>
    public static void SetDescription(this BaseCheat cheat, string key, string? value) =>
        cheat.Argument(PREFIX_DESCRIPTION, key, () => new CheatArgumentDescription { Key = key }).Value = value;
    public static string? GetDescriptionArgument(this BaseCheat cheat, string key) =>
        cheat.Find<CheatArgumentDescription>(PREFIX_DESCRIPTION, key)?.Value;

    /// <summary>
    /// ResetArgumentDictionary leaves these in place, so setting them once in a constructor is
    /// enough.
    /// </summary>
    public static void SetHiddenArgument(this BaseCheat cheat, string key, object? value) =>
        cheat.Argument(PREFIX_HIDDEN, key, () => new CheatArgumentHidden { Key = key }).Value = value;

    /// <summary>None if it was never set, too.</summary>
    public static object? GetHiddenArgument(this BaseCheat cheat, string key) =>
        cheat.argumentDictionary.ContainsKey(PREFIX_HIDDEN + key) ? cheat.Find<CheatArgumentHidden>(PREFIX_HIDDEN, key)?.Value : null;

    /// <summary>
    /// The key is new each time, so there is no former argument to look for. The indexer replaces
    /// on a clash, where Add would throw.
    /// </summary>
    public static void SetSeperator(this BaseCheat cheat) => cheat.argumentDictionary[GetNonArgumentKey()] = new CheatArgumentSeperator();
    /// <summary>
    /// Folds a random GUID into 32 bits: equal keys are unlikely, but possible.
    /// </summary>
    public static string GetNonArgumentKey() => PREFIX_NON_ARGUMENT + Guid.NewGuid().GetHashCode().ToString(CultureInfo.InvariantCulture);
    /// <summary>
    /// Hidden arguments count too: a starred entry isn't empty, even if it shows nothing.
    /// </summary>
    public static bool IsArgumentDictionaryEmpty(this BaseCheat cheat) => cheat.argumentDictionary.Count == 0;

    /// <summary>Lists it first.</summary>
    public static void MarkAsStarred(this BaseCheat cheat) => cheat.SetHiddenArgument(HIDDEN_ARG_IS_STARRED, true);
    public static bool IsStarred(this BaseCheat cheat) => cheat.GetHiddenArgument(HIDDEN_ARG_IS_STARRED) is true;

    /// <summary>What the entry does, for whoever works on it: the overlay doesn't show it.</summary>
    public static void SetCheatInfo(this BaseCheat cheat, string info) => cheat.SetHiddenArgument(HIDDEN_ARG_INFO, info);
    public static string? GetCheatInfo(this BaseCheat cheat) => cheat.GetHiddenArgument(HIDDEN_ARG_INFO) as string;

    public static void SetCheatDepartment(this BaseCheat cheat, CheatForDepartment department) =>
        cheat.SetHiddenArgument(CHEAT_DEPARTMENT, department);
    /// <summary>
    /// General also stands for an entry that never named a department.
    /// </summary>
    public static CheatForDepartment GetCheatDepartment(this BaseCheat cheat) =>
        cheat.GetHiddenArgument(CHEAT_DEPARTMENT) is CheatForDepartment department ? department : CheatForDepartment.General;

    /// <summary>Shows what the arguments hold, unless another entry is chosen; so with the next two. Pinned ones follow anyway.</summary>
    public static void RefreshView(this BaseCheat cheat) => cheat.FindView()?.RefreshView();
    public static void ResetView(this BaseCheat cheat) => cheat.FindView()?.ResetView();

    /// <summary>Has the arguments written anew, and shows them.</summary>
    public static void ReprintView(this BaseCheat cheat, Action argBuilder)
    {
        // The reset comes first, so that the builder sets the order anew and gets the former
        // objects back. The view comes last, as it makes its widgets from what the dictionary then
        // holds.
        cheat.ResetArgumentDictionary();
        argBuilder();
        cheat.ResetView();
    }

    private static ICheatView? FindView(this BaseCheat cheat) => CurrentCheatView?.Cheat == cheat ? CurrentCheatView : null;

    private static T Argument<T>(this BaseCheat cheat, string prefix, string key, Func<T> create) where T : CheatArgumentBase
    {
        // The cast throws if another kind was stored under this prefix.
        if (cheat.argumentDictionary.TryGetValue(prefix + key, out var known)) return (T)known;
        // A missing former argument and one of another type both give null, and only then does
        // create run. This is why listeners passed to create are kept from the first time on.
        var argument = cheat.FindFormer(prefix + key) as T ?? create();
        // Adds at the end: the order of the first calls after a reset is the order shown.
        cheat.argumentDictionary.Add(prefix + key, argument);
        return argument;
    }

    private static T? Find<T>(this BaseCheat cheat, string prefix, string key) where T : CheatArgumentBase
    {
        // The indexer throws for a key that was never set; only a wrong type is logged and gives
        // null.
        if (cheat.argumentDictionary[prefix + key] is T argument) return argument;
        LogManager.sendLogErrorEvent("Invalid type", LogPriority.NORMAL, nameof(CheatArgumentHelper), nameof(Find));
        return null;
    }
}
