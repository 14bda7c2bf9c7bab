namespace BrindleCove.Game.Common.Features;

/// <summary>Every class of the game that can be made, for whatever is found by its kind.</summary>
internal static class GameTypes
{
    public static IReadOnlyList<Type> All { get; } =
    [
        .. typeof(GameTypes).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false }),
    ];
}
