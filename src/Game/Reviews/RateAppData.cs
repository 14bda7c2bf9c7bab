namespace BrindleCove.Game.Reviews;

public enum RateAppType
{
    /// <summary>The store shows it over the game.</summary>
    InAppReview = 0,

    /// <summary>Two questions of our own, which lead to the page of the game.</summary>
    StoreReview = 1,
}

/// <summary>A deed that counts towards a question. Its names and those of <see cref="RateAppData"/> are a file format.</summary>
public sealed class RateTriggerAction
{
    /// <summary>So many points of this action alone must be there.</summary>
    public int minReq;
    public int total;
    public string type = "";

    /// <summary>Points for each time.</summary>
    public int value;

    internal RateTriggerAction Fresh() => new() { minReq = minReq, type = type, value = value };
}

/// <summary>What it takes until the question is asked.</summary>
public sealed record RateAppTriggerData(IReadOnlyList<RateTriggerAction> actionList, int totalPointReq);

/// <summary>How long it isn't asked again: so many seconds, or until that has been done.</summary>
public sealed record RateAppCooldownData(IReadOnlyList<RateTriggerAction> actionList, int cooldownTime, int totalPointReq);

/// <summary>Where one kind of review stands.</summary>
public sealed class RateAppData
{
    public bool isInitialized;

    /// <summary>The player went to the page of the game. Nobody asks them again.</summary>
    public bool isRateAccepted;
    public bool isActivatedOnce;
    public Dictionary<string, RateTriggerAction>? triggerDict = [];
    public int triggerPointReq;
    public int triggerPointTotal;
    public int tasktriggerPointTotal;
    public Dictionary<string, RateTriggerAction>? cooldownDict = [];
    public int cooldownIndex;
    public int cooldownPointReq;
    public int cooldownPointTotal;
    public int cooldownTime;
    public long cooldownTimeEnd;
    public bool isInCooldown;

    internal void EnterTriggerMode(RateAppTriggerData parameters)
    {
        (triggerDict, triggerPointReq, triggerPointTotal, isInCooldown) =
            (ByType(parameters.actionList), parameters.totalPointReq, 0, false);
    }

    internal void EnterCooldownMode(RateAppCooldownData parameters, long now)
    {
        (cooldownDict, cooldownPointReq, cooldownPointTotal) = (ByType(parameters.actionList), parameters.totalPointReq, 0);
        (cooldownTime, cooldownTimeEnd, isInCooldown) = (parameters.cooldownTime, now + parameters.cooldownTime, true);
        cooldownIndex++;
    }

    internal void Accept()
    {
        (triggerDict, triggerPointReq, triggerPointTotal) = ([], 0, 0);
        (cooldownDict, cooldownPointReq, cooldownPointTotal, cooldownTime, cooldownTimeEnd) = ([], 0, 0, 0, 0);
        isRateAccepted = true;
    }

    /// <summary>One that begins in the future was begun by a wrong clock.</summary>
    internal bool IsCooldownOver(long now) => now >= cooldownTimeEnd || now < cooldownTimeEnd - cooldownTime
        || (IsReached(cooldownDict) && cooldownPointTotal >= cooldownPointReq);

    internal bool IsTriggerReady() => !isInCooldown && IsReached(triggerDict) && triggerPointTotal >= triggerPointReq;

    internal void Count(string type)
    {
        if ((isInCooldown ? cooldownDict : triggerDict)?.GetValueOrDefault(type) is not { } action) return;
        action.total += action.value;
        tasktriggerPointTotal += triggerDict?.GetValueOrDefault(type)?.value ?? 0;
        if (isInCooldown) cooldownPointTotal += action.value;
        else triggerPointTotal += action.value;
    }

    private static bool IsReached(Dictionary<string, RateTriggerAction>? actions) =>
        actions?.Values.All(action => action.total >= action.minReq) != false;

    private static Dictionary<string, RateTriggerAction> ByType(IReadOnlyList<RateTriggerAction> actions)
    {
        var byType = new Dictionary<string, RateTriggerAction>();
        foreach (var action in actions) byType[action.type] = action.Fresh();
        return byType;
    }
}
