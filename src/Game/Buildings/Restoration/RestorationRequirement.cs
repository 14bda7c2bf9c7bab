using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>What one stage of a restoration asks for and gives.</summary>
public sealed class RestorationRequirement
{
    public List<ExchangeData> Ingredients { get; set; } = [];
    public List<ExchangeData> Rewards { get; set; } = [];

    /// <summary>What the button says: build, mend, light.</summary>
    public string RestoreButtonTranslationKey { get; set; } = "";

    /// <summary>Coins alone buy the plan of the building; the ruin looks the same afterwards.</summary>
    public bool IsBlueprintRequirement() => Ingredients is [{ Type: ExchangeType.Score, SubType: ScoreType.Coin }];
}
