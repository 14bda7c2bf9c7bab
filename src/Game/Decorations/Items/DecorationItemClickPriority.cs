namespace BrindleCove.Game.Decorations.Items;

/// <summary>Who is asked first when a decoration with several behaviours is tapped.</summary>
public static class DecorationItemClickPriority
{
    /// <summary>0 for all others.</summary>
    private static readonly Dictionary<Type, int> ClickPriorities = new()
    {
        [typeof(TellingDecorationItemBehaviour)] = 20,
        [typeof(ClaimableDecorationItemBehaviour)] = 10,
    };

    public static int GetPriority(Type behaviour) => ClickPriorities.GetValueOrDefault(behaviour);
}
