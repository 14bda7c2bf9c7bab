namespace BrindleCove.Game.Buffs;

/// <summary>
/// A buff is named after its handler: "SpeedUpProduction". One that came as a reward or with a wind bears marks behind its name, so that
/// each of several equal ones has its own end.
/// </summary>
public static class BuffName
{
    private const string Mark = "*";
    private const string HandlerSuffix = "BuffHandler";

    public static string Of<THandler>() where THandler : IBuffHandler => Of(typeof(THandler));
    public static string Of(Type handler) => handler.Name.Replace(HandlerSuffix, "", StringComparison.Ordinal);

    public static string Clean(string name) => name.Replace(Mark, "", StringComparison.Ordinal);
    public static bool IsMarked(string name) => name.Contains(Mark, StringComparison.Ordinal);
    public static string AddMark(string name) => name + Mark;

    /// <summary>The key of the text by which winds and the season pass say what it does. Other buffs have none.</summary>
    /// <param name="name">Of the buff; for some winds, texts have a shorter one.</param>
    public static string InfoTextOf(string name) => "buff.info." + Clean(name);
}
