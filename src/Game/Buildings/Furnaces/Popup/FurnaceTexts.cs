namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>The keys of what each kind of furnace says in its window.</summary>
internal static class FurnaceTexts
{
    public static string[] AllOf(string kind) => [Question(kind), Feed(kind), Soon(kind), Resting(kind)];
    public static string Question(string kind) => "furnace.question." + kind;
    public static string Feed(string kind) => "furnace.feed." + kind;
    public static string Soon(string kind) => "furnace.soon." + kind;
    public static string Resting(string kind) => "ui.popup.furnace.v2.ingredient.press.cooldown." + kind;
}
