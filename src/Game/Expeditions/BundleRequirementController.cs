/*
 * Answers whether a requirement of some content is met, from the save, the language and the
 * server's clock. CheckRequirement picks the test by type and calls itself through AND and OR, so
 * requirements can be nested. Nothing is kept between calls: each check reads the present state.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Scripts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions;

/// <summary>Judges which content a player needs. It is asked before any feature has loaded, so it reads the save itself.</summary>
public sealed class BundleRequirementController : IRequirementController
{
    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>
    /// Ask this first: missing data counts as level 1 and as no expedition, so an early answer may
    /// differ from a later one.
    /// </summary>
    public bool IsReady() => _dataManager.IsReady();

    /// <summary>
    /// No requirement at all is met, while an unknown type isn't. What SubType means depends on the
    /// type: a comparison for levels, the start for dates, a hash for fonts and languages.
    /// </summary>
    public bool CheckRequirement(Requirement? requirement) => requirement == null || (RequirementType)requirement.Type switch
    {
        RequirementType.AlwaysTrue => true,
        RequirementType.Level => Compare(Level, (RequirementSubType)requirement.SubType, requirement.Value),
        RequirementType.Expedition => IsExpeditionActive(requirement.Value),
        RequirementType.Date => IsDateActive(requirement.SubType, requirement.Value),
        RequirementType.FontFamily =>
            FontHelper.GetConfig(Language) is { } font && requirement.SubType == Requirement.HashOf(font.BundleName),
        RequirementType.Language => requirement.SubType == Requirement.HashOf(Language),
        RequirementType.AND => CheckAndRequirements(requirement.SubRequirements ?? []),
        RequirementType.OR => CheckOrRequirements(requirement.SubRequirements ?? []),
        _ => false,
    };

    public string ToString(Requirement requirement) => $"{(RequirementType)requirement.Type} {requirement.SubType} {requirement.Value}";

    /// <summary>
    /// An empty list is met here, but not in the OR below. Both stop at the first requirement that
    /// decides.
    /// </summary>
    private bool CheckAndRequirements(Requirement[] requirements) => requirements.All(CheckRequirement);
    private bool CheckOrRequirements(Requirement[] requirements) => requirements.Any(CheckRequirement);

    /// <summary>
    /// Read anew at each check, so a change of language can change the answers for fonts and
    /// languages.
    /// </summary>
    private static string Language => LocalizationManager.GetActiveLanguageCode();

    /// <summary>Nothing is noted for a new player: they have the first.</summary>
    private int Level => Math.Max(1, _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)?.Level ?? 0);

    /// <summary>
    /// The player's value is on the left: GreaterThan with 5 needs level 6. An unknown comparison
    /// isn't met.
    /// </summary>
    private static bool Compare(int left, RequirementSubType comparison, int right) => comparison switch
    {
        RequirementSubType.LessThan => left < right,
        RequirementSubType.EqualsOrLessThan => left <= right,
        RequirementSubType.EqualTo => left == right,
        RequirementSubType.EqualsOrGreaterThan => left >= right,
        RequirementSubType.GreaterThan => left > right,
        RequirementSubType.NotEqualTo => left != right,
        _ => false,
    };

    /// <summary>The moment of the end doesn't count any more.</summary>
    private static bool IsDateActive(int start, int end) =>
        Timestamp.GetServerTimeInSeconds() is var now && now >= start && now < TimeUtils.EndOf(end);

    /// <summary>
    /// Only the first expedition with this map order is judged. It must be neither on a base map
    /// nor on a tutorial map, and still be to play; without saved expeditions the answer is false.
    /// </summary>
    private bool IsExpeditionActive(int mapOrder) =>
        _dataManager.GetData<WispExpeditionsData>(WispDataConstants.WISPDATA_KEYWORD_EXPEDITIONS)?.Expeditions.Values
            .FirstOrDefault(expedition => expedition.MapOrder == mapOrder) is { } expedition
        && !MapTypeHelper.IsBaseMap(expedition.MapIndex) && !MapTypeHelper.IsTutorialMap(expedition.MapIndex)
        && ((ExpeditionState)expedition.State).IsStillToPlay();
}
