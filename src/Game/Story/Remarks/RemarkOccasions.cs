using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Decorations;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Story.Remarks;

/// <summary>Finds a remark that fits the moment; none if nothing does.</summary>
public sealed class RemarkOccasions
{
    /// <summary>Then what was covered before anybody could notice it is said once more.</summary>
    private const double SecondsUntilRepeated = 60;

    private const string ToldPrefix = "Told";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;
    [Inject] private readonly InventoryUpgradeController _upgradeController = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly HeardRemarks _heardRemarks = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly IFreeStands _freeStands = null!;

    /// <summary>When each remark that is said once in a player's life was last begun in this run.</summary>
    private readonly Dictionary<string, double> _saidAt = new(StringComparer.Ordinal);

    public IdleSpeechBubbleCollection Remarks { get; set; } = new();

    public void NoteSaid(IdleSpeechBubbleInfo info)
    {
        if (IsSaidOnce(info)) _saidAt[info.IdleSpeechBubbleName] = Time.Now;
        else _heardRemarks.Note(info.IdleSpeechBubbleName);
    }

    /// <summary>What is said once in a player's life is said again if something came over it at once.</summary>
    public void NoteSeen(IdleSpeechBubbleInfo info)
    {
        if (IsSaidOnce(info)) _unlockManager.SetUnlocked(ToldPrefix, info.IdleSpeechBubbleName);
    }

    /// <summary>What the player hasn't heard yet: first what they hold and may not know, then the oldest.</summary>
    public IdleSpeechBubbleInfo? FindNews(string characterName) =>
        FindUntold(characterName, IdleSpeechReason.FirstDecoration) is { } hint && _freeStands.HasDecorationToPlace ? hint
            : FindUntold(characterName, IdleSpeechReason.News);

    /// <summary>
    /// Their own about everyday things, or in answer to a tap: then they would rather repeat what is longest ago than be silent.
    /// </summary>
    public IdleSpeechBubbleInfo? FindOf(string characterName, IdleSpeechReason reason)
    {
        var fitting = Remarks.InfosByCharacter[characterName].Where(info => info.ReasonId == reason && IsAvailable(info)).ToList();
        return FindNext(fitting, mayRepeat: reason == IdleSpeechReason.CharacterClick);
    }

    /// <summary>What it points at, such as a slab on which nothing stands yet. None: none is in sight.</summary>
    public MapItem? FindInSight(IdleSpeechBubbleInfo info)
    {
        if (info.PointsAt == MapItemType.None) return null;
        var camera = _cameraController.GetCamera();
        return _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems().Find(item =>
            item.Definition.ItemType == info.PointsAt && (info.PointsAtSubType == "" || item.Definition.ItemSubType == info.PointsAtSubType)
            && item.IsThere && IsSeen(item, item.GetRectCenterWorldPosition())
            && (info.PointsAt != MapItemType.DecorationSlot || _freeStands.IsFree(item.Definition)));

        bool IsSeen(MapItem item, Vector3 place) => _goalView.IsInSight(place) && !_cloudManager.IsCovered(item.Definition.Rect.Position)
            && (camera.ItemAt(camera.WorldToScreen(place)) ?? item) == item;
    }

    public IdleSpeechBubbleInfo? FindForFullStorage() =>
        _capacityController.IsFull && _upgradeController.CanUpgradeInventory()
        && _capacityController.GetPartialProgressModel(null) is { } progress && _partialProgressManager.IsModelCompletable(progress)
            ? FindAny(IdleSpeechReason.InventoryUpgrade)
            : null;

    /// <param name="threshold">From this energy on it is low.</param>
    public IdleSpeechBubbleInfo? FindForLowEnergy(int threshold) =>
        _energyManager.GetEnergy(ScoreType.Energy) <= threshold
            && _furnaceManager.FindOpenFishingCabin() is { } cabin && _furnaceManager.IsFullyRefillable(cabin)
            ? FindAny(IdleSpeechReason.EnergyLowAndFurnace)
            : null;

    /// <summary>What anybody here could say about a wish that has come true.</summary>
    public IEnumerable<IdleSpeechBubbleInfo> FindThanks() =>
        Remarks.InfosByReasonId[IdleSpeechReason.WishGranted].Where(info => IsAvailable(info) && IsFresh(info));

    /// <summary>What anybody here could say about land that they see for the first time.</summary>
    public IEnumerable<IdleSpeechBubbleInfo> FindForNewLand() =>
        Remarks.InfosByReasonId[IdleSpeechReason.NewLand].Where(info => IsAvailable(info) && !IsToldOrJustSaid(info));

    private IdleSpeechBubbleInfo? FindUntold(string characterName, IdleSpeechReason reason) => Remarks.InfosByReasonId[reason]
        .Where(info => info.CharacterName == characterName && IsAvailable(info)
            && !FindSameNews(info).Any(IsToldOrJustSaid))
        .OrderBy(info => info.Explains == 0).ThenBy(info => info.LevelRequirement).FirstOrDefault();

    /// <summary>Whoever strolls first explains a thing for all.</summary>
    private IEnumerable<IdleSpeechBubbleInfo> FindSameNews(IdleSpeechBubbleInfo info) =>
        info.Explains == 0 ? [info] : Remarks.InfosByReasonId[info.ReasonId].Where(other => other.Explains == info.Explains);

    private bool IsToldOrJustSaid(IdleSpeechBubbleInfo info) => _unlockManager.IsUnlocked(ToldPrefix, info.IdleSpeechBubbleName)
        || (_saidAt.TryGetValue(info.IdleSpeechBubbleName, out var at) && Time.Now - at < SecondsUntilRepeated);

    private static bool IsSaidOnce(IdleSpeechBubbleInfo info) =>
        info.ReasonId is IdleSpeechReason.News or IdleSpeechReason.FirstDecoration or IdleSpeechReason.NewLand;

    private IdleSpeechBubbleInfo? FindAny(IdleSpeechReason reason) =>
        FindNext(Remarks.InfosByReasonId[reason].Where(IsAvailable).ToList(), mayRepeat: false);

    /// <summary>
    /// One that the player doesn't know; when they know them all, what they heard longest ago, unless that was this evening and
    /// mustn't be repeated.
    /// </summary>
    private IdleSpeechBubbleInfo? FindNext(List<IdleSpeechBubbleInfo> fitting, bool mayRepeat)
    {
        var unknown = fitting.FindAll(info => TurnOf(info) < 0);
        if (unknown.Count > 0) return unknown[Chance.Life.Next(0, unknown.Count)];
        return fitting.MinBy(TurnOf) is { } oldest && (mayRepeat || IsFresh(oldest)) ? oldest : null;
    }

    private int TurnOf(IdleSpeechBubbleInfo info) => _heardRemarks.TurnOf(info.IdleSpeechBubbleName);
    private bool IsFresh(IdleSpeechBubbleInfo info) => _heardRemarks.IsFresh(info.IdleSpeechBubbleName);

    private bool IsAvailable(IdleSpeechBubbleInfo info) =>
        info.MapIndex == _mapLoadManager.GetActiveMapIndex() && _levelManager.GetLevel() >= info.LevelRequirement
        && CheckQuestBoundaries(info.RequiredQuestStart, info.RequiredQuestEnd) && (info.Answer == "" || _givenAnswers.Has(info.Answer))
        && IsThere(info.About)
        && (info.Explains == 0 || _inventoryManager.GetValue(ExchangeType.ResourceItem, info.Explains) > 0)
        && (info.PointsAt == MapItemType.None || FindInSight(info) != null);

    private bool IsThere(RemarkSubject subject) => subject switch
    {
        RemarkSubject.Company => _companySwitch.IsOn,
        RemarkSubject.GemOffers => _gemOffers.AreOn,
        RemarkSubject.PossibleCompany => _companySwitch.IsUndecided,
        RemarkSubject.HidingCounters => Input.HasMouse,
        _ => true,
    };

    private bool CheckQuestBoundaries(int startQuest, int endQuest) =>
        (startQuest == 0 && endQuest == 0) || (_storyQuestManager.IsFinished(startQuest) && !_storyQuestManager.IsFinished(endQuest));
}
