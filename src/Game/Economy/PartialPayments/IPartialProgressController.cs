using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>Owns requirements that are paid in parts, so that one row of buttons serves them all.</summary>
public interface IPartialProgressController
{
    /// <summary>Hands over as much of this as the player holds and is still missing, and saves.</summary>
    /// <param name="mapItemDefinition">The building; none for owners with a single requirement.</param>
    /// <param name="givenIngredients">Only what it is counts, not the amount.</param>
    void PartialGiveIngredients(MapItemDefinition? mapItemDefinition, ExchangeData givenIngredients);

    /// <summary>None where nobody has begun to count. Where nothing is asked for, it may be empty.</summary>
    PartialProgressModel? GetPartialProgressModel(MapItemDefinition? mapItemDefinition);
}
