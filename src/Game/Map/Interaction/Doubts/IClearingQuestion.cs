using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>Something is to be known before a thing is cleared, since there is no way back.</summary>
public interface IClearingQuestion
{
    /// <summary>Asks the player, if there is anything to ask; or refuses, and then never calls <paramref name="clear"/>.</summary>
    /// <param name="item">They want to clear it.</param>
    /// <param name="clear">Called if they still want to.</param>
    /// <returns>False: it can be cleared at once.</returns>
    bool TryAsk(MapItem item, Action clear);

    /// <summary>It must stay for now, whatever the player wants. If it is essential, an explosion spares it, too.</summary>
    bool Refuses(MapItem item) => false;
}
