using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Map.Model;

/// <summary>What players call an island.</summary>
public sealed class IslandNames
{
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <returns>Empty for one that nobody has described.</returns>
    public string Of(string? mapIndex) =>
        _localizationManager.GetLocalizedString(_mapInfoManager.GetMapInfo(mapIndex ?? "")?.TranslationKey);
}
