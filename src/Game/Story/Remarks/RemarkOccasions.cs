using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>Finds a remark that fits the moment; none if nothing does.</summary>
public sealed class RemarkOccasions
{
    /// <summary>So long nobody wants to hear the same again.</summary>
    private const double RestSeconds = 3600;

    /// <summary>Then what nobody could read to its end is said once more.</summary>
    private const double SecondsUntilRepeated = 60;

    private const string ToldPrefix = "Told";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;
    [Inject] private readonly InventoryUpgradeController _upgradeController = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private readonly Dictionary<string, double> _saidAt = new(StringComparer.Ordinal);

    public IdleSpeechBubbleCollection Remarks { get; set; } = new();

    public void NoteSaid(IdleSpeechBubbleInfo info) => _saidAt[info.IdleSpeechBubbleName] = Time.Now;

    /// <summary>What is said once in a player's life is said again if something came over it.</summary>
    public void NoteRead(IdleSpeechBubbleInfo info)
    {
        if (info.ReasonId is IdleSpeechReason.News or IdleSpeechReason.FirstDecoration)
            _unlockManager.SetUnlocked(ToldPrefix, info.IdleSpeechBubbleName);
    }

    /// <summary>What the player hasn't heard yet: first what they hold and may not know, then the oldest.</summary>
    public IdleSpeechBubbleInfo? FindNews(string characterName) =>
        FindUntold(characterName, IdleSpeechReason.FirstDecoration) is { } hint && HasDecoration ? hint
            : FindUntold(characterName, IdleSpeechReason.News);

    /// <summary>
    /// Their own about everyday things, or in answer to a tap: then they would rather repeat what is longest ago than be silent.
    /// </summary>
    public IdleSpeechBubbleInfo? FindOf(string characterName, IdleSpeechReason reason)
    {
        var fitting = Remarks.InfosByCharacter[characterName].Where(info => info.ReasonId == reason && IsAvailable(info)).ToList();
        return fitting.FindAll(IsFresh).GetRandomElement()
            ?? (reason == IdleSpeechReason.CharacterClick ? fitting.MinBy(info => _saidAt[info.IdleSpeechBubbleName]) : null);
    }

    public IdleSpeechBubbleInfo? FindForFullStorage() =>
        _capacityController.FilledCapacity >= _capacityController.Capacity && _upgradeController.CanUpgradeInventory()
        && _upgradeController.IsUpgradeRequirementsMet()
            ? FindAny(IdleSpeechReason.InventoryUpgrade)
            : null;

    /// <param name="threshold">From this energy on it is low.</param>
    public IdleSpeechBubbleInfo? FindForLowEnergy(int threshold) =>
        _energyManager.GetEnergy(ScoreType.Energy) <= threshold
            && _furnaceManager.IsFullyRefillable(_furnaceManager.GetFishingFurnaceMapItemDefinition())
            ? FindAny(IdleSpeechReason.EnergyLowAndFurnace)
            : null;

    /// <summary>What anybody here could say about a wish that has come true.</summary>
    public IEnumerable<IdleSpeechBubbleInfo> FindThanks() =>
        Remarks.InfosByReasonId[IdleSpeechReason.WishGranted].Where(info => IsAvailable(info) && IsFresh(info));

    private bool HasDecoration =>
        _inventoryManager.GetInventoryOfType(ExchangeType.DecorationItem)?.Values.Any(count => count > 0) == true;

    private IdleSpeechBubbleInfo? FindUntold(string characterName, IdleSpeechReason reason) => Remarks.InfosByReasonId[reason]
        .Where(info => info.CharacterName == characterName && IsAvailable(info)
            && !IsTold(info) && !(_saidAt.TryGetValue(info.IdleSpeechBubbleName, out var at) && Time.Now - at < SecondsUntilRepeated))
        .OrderBy(info => info.Explains == 0).ThenBy(info => info.LevelRequirement).FirstOrDefault();

    /// <summary>Whoever strolls first explains a thing for all.</summary>
    private bool IsTold(IdleSpeechBubbleInfo info) => _unlockManager.IsUnlocked(ToldPrefix, info.IdleSpeechBubbleName)
        || (info.Explains != 0 && Remarks.InfosByReasonId[info.ReasonId].Any(other =>
            other.Explains == info.Explains && _unlockManager.IsUnlocked(ToldPrefix, other.IdleSpeechBubbleName)));

    private IdleSpeechBubbleInfo? FindAny(IdleSpeechReason reason) =>
        Remarks.InfosByReasonId[reason].Where(info => IsAvailable(info) && IsFresh(info)).ToList().GetRandomElement();

    private bool IsFresh(IdleSpeechBubbleInfo info) =>
        !_saidAt.TryGetValue(info.IdleSpeechBubbleName, out var at) || Time.Now - at > RestSeconds;

    private bool IsAvailable(IdleSpeechBubbleInfo info) =>
        info.MapIndex == _mapLoadManager.GetActiveMapIndex() && _levelManager.GetLevel() >= info.LevelRequirement
        && CheckQuestBoundaries(info.RequiredQuestStart, info.RequiredQuestEnd) && (info.Answer == "" || _givenAnswers.Has(info.Answer))
        && IsThere(info.About)
        && (info.Explains == 0 || _inventoryManager.GetValue(ExchangeType.ResourceItem, info.Explains) > 0);

    private bool IsThere(RemarkSubject subject) => subject switch
    {
        RemarkSubject.Company => _companySwitch.IsOn,
        RemarkSubject.GemOffers => _gemOffers.AreOn,
        _ => true,
    };

    private bool CheckQuestBoundaries(int startQuest, int endQuest) =>
        (startQuest == 0 && endQuest == 0) || (_storyQuestManager.IsFinished(startQuest) && !_storyQuestManager.IsFinished(endQuest));
}
