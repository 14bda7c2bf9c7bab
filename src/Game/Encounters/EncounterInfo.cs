using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Encounters;

/// <summary>A kind of encounter. Its type is the sub-type of the map items.</summary>
public sealed class EncounterInfo
{
    /// <summary>For the log.</summary>
    public int Id;
    public string Type = "";
    public string Name = "";
    public PlayerActionType PlayerActionType;

    /// <summary>
    /// By this number saves know who has completed a Heal or SaveAnimals, so keep it: with another one nobody has. Those that stay would
    /// pay again, and those that have left can't be helped any more. What a turn brings can change.
    /// </summary>
    public int MaxHP;
    public int StartingHP;
    public EnergyBasedPlayerActionPool EnergyBasedPlayerActionPool = new();

    /// <summary>When it is completed.</summary>
    public List<ExchangeData> Rewards = [];

    /// <summary>It goes its way then.</summary>
    public bool RemoveAfterCompletion;
    public string NameTranslationKey = "";
    public string TaskTranslationKey = "";
    public string RewardHeaderTranslationKey = "";

    /// <summary>What the player does with the first thing, as the button says it. The other one has the same key with ".greater".</summary>
    public string DeedTranslationKey = "verb.help";

    /// <summary>An encounter with the same animal long ago. Whoever found out then what it likes is remembered.</summary>
    public string MetBefore = "";

    /// <summary>Icons of the two things that the player can give; empty: as usual for this kind of deed.</summary>
    public string Picture = "";
    public string GreaterPicture = "";

    /// <summary>Of the two they like the first one best. Nobody is helped less by the other.</summary>
    public bool LikesPlainThings;

    /// <summary>By this the player can guess what they like.</summary>
    public string HintTranslationKey => $"encounter.{Type}.hint";

    /// <summary>The same from somebody who remembers the player.</summary>
    public string ReunionTranslationKey => $"encounter.{Type}.again";

    /// <summary>Any turn is enough. What it draws is only what comes along with it.</summary>
    public bool TakesOneTurn => GoalHP is { } goal
        && EnergyBasedPlayerActionPool.EnergyBasedPlayerActionDetails.TrueForAll(detail =>
            detail.ActionAmount >= Math.Abs(goal - StartingHP));

    public string GreaterDeedTranslationKey => $"{DeedTranslationKey}.greater";

    /// <summary>Texts whose keys are made of its other fields.</summary>
    public IEnumerable<string> OwnTexts =>
    [
        HintTranslationKey, GreaterDeedTranslationKey, FindAnswerKey(isFavourite: true), FindAnswerKey(isFavourite: false),
        .. MetBefore == "" ? (string[])[] : [ReunionTranslationKey],
    ];

    public string FindAnswerKey(bool isFavourite) => isFavourite ? $"encounter.{Type}.liked" : $"encounter.{Type}.other";

    /// <summary>The hit points at which it is completed; none if the player can do nothing there.</summary>
    public int? GoalHP => PlayerActionType switch
    {
        PlayerActionType.Attack => 0,
        PlayerActionType.Heal or PlayerActionType.SaveAnimals => MaxHP,
        _ => null,
    };
}

/// <summary>What a turn costs and what it can bring.</summary>
public sealed class EnergyBasedPlayerActionPool
{
    /// <summary>As a positive amount.</summary>
    public ExchangeData Requirement = new();

    /// <summary>
    /// Each number stands once; beyond that they change nothing, for the player chooses what to give. The table's format has them.
    /// </summary>
    public List<int> PowerTiers = [];
    public List<EnergyBasedPlayerActionDetail> EnergyBasedPlayerActionDetails = [];
}

/// <summary>One outcome of a turn.</summary>
public sealed class EnergyBasedPlayerActionDetail
{
    /// <summary>Hit points, without a direction.</summary>
    public int ActionAmount;

    /// <summary>In percent.</summary>
    public int Probability;
    public bool IsBonusRewardAvailable;

    /// <summary>Coins or experience that come with it.</summary>
    public ExchangeData? BonusReward;
}
